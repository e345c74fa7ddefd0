/*
 * Gathers a glTF scene as a JSON tree and one run of bytes, then writes both as a single GLB.
 * Lists of numbers pass through AddAccessor, which has AddView append the bytes and then describes
 * them in the tables; the index that comes back is what other entries refer to. AddBones needs a
 * node table that is still empty, because it uses bone numbers as node indices. Save comes last:
 * it pads the bytes and enters their length in the tree before it writes.
 */
#include "Gltf.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <stdexcept>

namespace models {
namespace {

constexpr int Byte = 5121, Short = 5123, Long = 5125, Float = 5126;

}  // namespace

void WriteText(const Json& json, const std::filesystem::path& target) {
    std::ofstream file(target);
    file << json.dump(1) << '\n';
    // A stream that failed to open stays failed, so this one test after the flush covers opening
    // as well as writing.
    if (!file.flush()) throw std::runtime_error("can't write");
}

Gltf::Gltf() {
    m_Root["asset"] = {{"version", "2.0"}, {"generator", "content builder"}};
    m_Root["scene"] = 0;
    m_Root["scenes"] = Json::array({{{"nodes", Json::array()}}});
}

int Gltf::Add(const char* table, const Json& entry) {
    m_Root[table].push_back(entry);
    return static_cast<int>(m_Root[table].size()) - 1;
}

int Gltf::AddNode(const Json& node, int parent) {
    const int index = Add("nodes", node);
    (parent < 0 ? m_Root["scenes"][0]["nodes"] : m_Root["nodes"][parent]["children"])
        .push_back(index);
    return index;
}

void Gltf::AddBones(const Figure& figure) {
    for (int i = 0; i < BoneCount; ++i) {
        const Bone bone = static_cast<Bone>(i);
        // Joints are given in the space of the model, but a node's translation counts from its
        // parent: a joint at height 1.5 under one at 1.2 gets 0.3. A parent needs a lower number
        // than its child, so that its node is there already.
        const glm::vec3 place =
            figure.Joint(bone) - (i ? figure.Joint(Parent(bone)) : glm::vec3(0));
        AddNode({{"name", BoneName(bone)}, {"translation", {place.x, place.y, place.z}}},
                i ? static_cast<int>(Parent(bone)) : -1);
    }
}

int Gltf::AddView(const void* data, std::size_t size) {
    // Rounds up to a multiple of four, since floats and 32-bit indices must be aligned: 5 bytes
    // become 8. The offset is read after this and before the new bytes go in.
    m_Bytes.resize((m_Bytes.size() + 3) / 4 * 4);
    const int view =
        Add("bufferViews", {{"buffer", 0}, {"byteOffset", m_Bytes.size()}, {"byteLength", size}});
    const auto* bytes = static_cast<const std::uint8_t*>(data);
    m_Bytes.insert(m_Bytes.end(), bytes, bytes + size);
    return view;
}

int Gltf::AddAccessor(const void* data, std::size_t size, int component, const char* type,
                      std::size_t count) {
    const auto add = [&] {
        return Add("accessors", {{"bufferView", AddView(data, size)},
                                 {"componentType", component},
                                 {"count", count},
                                 {"type", type}});
    };
    // Only lists of floats are shared. Callers set flags or a stride on byte lists afterwards,
    // which would change a shared one for its other users too.
    if (component != Float) return add();
    // The key is the type with the raw bytes, so twelve floats as SCALAR and as VEC3 stay two
    // lists. The 0 only holds the place until add() gives the real index.
    const auto [known, isNew] =
        m_Lists.try_emplace({type, std::string(static_cast<const char*>(data), size)}, 0);
    if (isNew) known->second = add();
    return known->second;
}

int Gltf::AddBytes(const std::vector<std::uint8_t>& bytes) {
    return AddView(bytes.data(), bytes.size());
}

int Gltf::AddTimes(const std::vector<float>& times) {
    const int index =
        AddAccessor(times.data(), times.size() * sizeof(float), Float, "SCALAR", times.size());
    // The ends serve as bounds, so the times must ascend and there must be at least one.
    m_Root["accessors"][index]["min"] = {times.front()};
    m_Root["accessors"][index]["max"] = {times.back()};
    return index;
}

int Gltf::AddValues(const std::vector<glm::vec2>& values) {
    return AddAccessor(values.data(), values.size() * sizeof values[0], Float, "VEC2",
                       values.size());
}
int Gltf::AddValues(const std::vector<glm::vec3>& values) {
    return AddAccessor(values.data(), values.size() * sizeof values[0], Float, "VEC3",
                       values.size());
}
int Gltf::AddValues(const std::vector<glm::vec4>& values) {
    return AddAccessor(values.data(), values.size() * sizeof values[0], Float, "VEC4",
                       values.size());
}
int Gltf::AddValues(const std::vector<glm::mat4>& values) {
    return AddAccessor(values.data(), values.size() * sizeof values[0], Float, "MAT4",
                       values.size());
}

int Gltf::AddDirections(const std::vector<glm::vec3>& values) {
    std::vector<std::int8_t> bytes;
    for (const glm::vec3& value : values) {
        // Axes must lie within -1..1 to fit a signed byte: 1 becomes 127, and 0.5 becomes 64,
        // which is read back as 64/127 or about 0.504.
        for (int axis = 0; axis < 3; ++axis)
            bytes.push_back(static_cast<std::int8_t>(std::lround(value[axis] * 127)));
        bytes.push_back(0);  // each begins at a multiple of four
    }
    constexpr int Signed = 5120;
    const int index = AddAccessor(bytes.data(), bytes.size(), Signed, "VEC3", values.size());
    m_Root["accessors"][index]["normalized"] = true;
    // Without a stride, a reader would take the padding byte for the x of the next direction.
    m_Root["bufferViews"][m_Root["accessors"][index]["bufferView"].get<int>()]["byteStride"] = 4;
    m_Root["extensionsUsed"] = m_Root["extensionsRequired"] = {"KHR_mesh_quantization"};
    return index;
}

int Gltf::AddPlaces(const std::vector<glm::vec3>& places) {
    const int index = AddValues(places);
    glm::vec3 low = places.front(), high = places.front();
    for (const glm::vec3& place : places) {
        low = glm::min(low, place);
        high = glm::max(high, place);
    }
    m_Root["accessors"][index]["min"] = {low.x, low.y, low.z};
    m_Root["accessors"][index]["max"] = {high.x, high.y, high.z};
    return index;
}

int Gltf::AddFours(const std::vector<std::uint8_t>& values, bool shares) {
    const int index = AddAccessor(values.data(), values.size(), Byte, "VEC4", values.size() / 4);
    if (shares) m_Root["accessors"][index]["normalized"] = true;
    return index;
}

int Gltf::AddIndices(const std::vector<std::uint32_t>& indices) {
    // glTF keeps 65535 out of 16-bit indices, as it can mean a restart: a highest index of 65534
    // still takes two bytes, 65535 takes four. The list must not be empty.
    if (*std::max_element(indices.begin(), indices.end()) > 65534)
        return AddAccessor(indices.data(), indices.size() * 4, Long, "SCALAR", indices.size());
    const std::vector<std::uint16_t> small(indices.begin(), indices.end());
    return AddAccessor(small.data(), small.size() * 2, Short, "SCALAR", small.size());
}

void Gltf::Save(const std::filesystem::path& target) {
    m_Bytes.resize((m_Bytes.size() + 3) / 4 * 4);
    // A skeleton alone has no binary half, and readers refuse an empty one.
    const std::size_t binary = m_Bytes.empty() ? 0 : 8 + m_Bytes.size();
    if (binary) m_Root["buffers"] = Json::array({{{"byteLength", m_Bytes.size()}}});
    std::string text = m_Root.dump();
    // Padded with spaces, which JSON ignores at its end, where zeros would break the parse.
    text.resize((text.size() + 3) / 4 * 4, ' ');

    std::ofstream file(target, std::ios::binary);
    const auto number = [&file](std::size_t value) {
        const auto word = static_cast<std::uint32_t>(value);
        file.write(reinterpret_cast<const char*>(&word), sizeof word);
    };
    number(0x46546C67);  // "glTF"
    number(2);
    // The file header takes 12 bytes and each chunk header 8: 100 bytes of text and 40 of data
    // make 12 + 8 + 100 + 48 = 168.
    number(12 + 8 + text.size() + binary);
    number(text.size());
    number(0x4E4F534A);  // "JSON"
    file.write(text.data(), static_cast<std::streamsize>(text.size()));
    if (binary) {
        number(m_Bytes.size());
        number(0x004E4942);  // "BIN"
        file.write(reinterpret_cast<const char*>(m_Bytes.data()),
                   static_cast<std::streamsize>(m_Bytes.size()));
    }
    if (!file.flush()) throw std::runtime_error("can't write");
}

}  // namespace models
