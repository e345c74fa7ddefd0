#pragma once

#include <cstdint>
#include <filesystem>
#include <glm/glm.hpp>
#include <map>
#include <nlohmann/json.hpp>
#include <string>
#include <utility>
#include <vector>

#include "../Palette.h"
#include "Figure.h"

namespace models {

using Json = nlohmann::ordered_json;

inline Json Numbers(const Colour& colour) {
    return {colour.r, colour.g, colour.b, colour.a};
}
// As a file of its own.
void WriteText(const Json& json, const std::filesystem::path& target);

// A binary glTF 2.0 file in the making: its tables, and the bytes that they speak of.
class Gltf {
public:
    Gltf();

    Json& Root() { return m_Root; }
    // Appends to a table of the file and gives the place there.
    int Add(const char* table, const Json& entry);
    int AddNode(const Json& node, int parent = -1);
    // The bones as the first nodes, in their own order.
    void AddBones(const Figure& figure);

    int AddBytes(const std::vector<std::uint8_t>& bytes);
    int AddTimes(const std::vector<float>& times);
    int AddValues(const std::vector<glm::vec2>& values);
    int AddValues(const std::vector<glm::vec3>& values);
    int AddValues(const std::vector<glm::vec4>& values);
    int AddValues(const std::vector<glm::mat4>& values);
    // Directions need little room: a byte for each axis.
    int AddDirections(const std::vector<glm::vec3>& values);
    // With the box around them, which readers want for positions.
    int AddPlaces(const std::vector<glm::vec3>& places);
    // Four bytes for each vertex; shares are read as 0..1.
    int AddFours(const std::vector<std::uint8_t>& values, bool shares);
    int AddIndices(const std::vector<std::uint32_t>& indices);

    void Save(const std::filesystem::path& target);

private:
    int AddView(const void* data, std::size_t size);
    int AddAccessor(const void* data, std::size_t size, int component, const char* type,
                    std::size_t count);

    Json m_Root;
    std::vector<std::uint8_t> m_Bytes;
    // Lists of numbers that are there already: most bones of a clip share theirs, and readers need
    // their time for each list.
    std::map<std::pair<std::string, std::string>, int> m_Lists;
};

}  // namespace models
