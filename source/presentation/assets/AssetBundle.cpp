/*
 * Unpacks a downloaded bundle into a folder and later loads single resources from there. Unpack
 * reads the index in the first line, then cuts the remaining bytes into files by the sizes listed
 * in it. LoadAsset works on the folder alone and doesn't need the index again. Both check names
 * with StaysInside before they use them as paths.
 */
#include "presentation/assets/AssetBundle.h"

#include <algorithm>
#include <cstdint>
#include <vector>

#include "core/logging/ModuleLog.h"
#include "engine/object/JsonFields.h"
#include "engine/resource/Files.h"
#include "engine/resource/Resources.h"

namespace game {
namespace {

const ModuleLog Log(LoggerModules::AssetManager);

struct File {
    std::string name;
    std::int64_t size = -1;
    void Describe(Fields& fields) {
        fields("name", name);
        fields("size", size);
    }
};

struct Index {
    std::vector<File> files;
    void Describe(Fields& fields) { fields("files", files); }
};

// Names come from a server: they may lead nowhere but into the bundle's own folder.
bool StaysInside(const std::string& name) {
    // The test for ".." goes by whole parts of the path, so "a/../b" is refused while "a..b"
    // passes.
    const std::filesystem::path path(name);
    return !name.empty() && path.is_relative() && name.find('\\') == std::string::npos &&
           name.find('\0') == std::string::npos &&
           std::find(path.begin(), path.end(), "..") == path.end();
}

// The reader reports trouble through the callback, and a single report is enough to fail the whole
// line.
bool ReadIndex(std::string_view line, Index& index) {
    const Json json = ParseJson(line);
    bool isWhole = json.is_object();
    if (isWhole)
        JsonReader(json, [&](const std::string&, std::string_view) {
            isWhole = false;
        }).Read(index);
    return isWhole;
}

// Each has to reach the disk before the next frame.
constexpr std::size_t MostFiles = 500;

// Files are written as they are reached, so a false result can leave some behind for the caller to
// remove. With sizes 3 and 5, exactly 8 bytes must follow the newline: with 7 the second file
// fails the size check, with 9 the last line returns false.
bool UnpackFiles(std::string_view bytes, const std::filesystem::path& folder) {
    const std::size_t end = bytes.find('\n');
    Index index;
    if (end == std::string_view::npos || !ReadIndex(bytes.substr(0, end), index)) return false;
    if (index.files.size() > MostFiles) return false;
    bytes.remove_prefix(end + 1);
    for (const File& file : index.files) {
        const auto size = static_cast<std::size_t>(file.size);
        if (file.size < 0 || size > bytes.size() || !StaysInside(file.name)) return false;
        if (!Files::Write(folder / file.name, bytes.substr(0, size))) return false;
        bytes.remove_prefix(size);
    }
    return bytes.empty();
}

}  // namespace

bool AssetBundle::Unpack(std::string_view bytes, const std::filesystem::path& folder) {
    if (UnpackFiles(bytes, folder)) return true;
    Log.Warning("what came for {} is no bundle", folder.string());
    return false;
}

ResourcePtr AssetBundle::LoadAsset(const std::string& name, std::type_index type) const {
    return StaysInside(name) ? Resources::LoadFrom(m_folder, name, type) : nullptr;
}

}  // namespace game
