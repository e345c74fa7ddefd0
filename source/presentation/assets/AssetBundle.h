#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "kernel/services/IAssetManager.h"

namespace game {

// Resources that came together from the asset server, unpacked in a folder of their own.
//
// As a file "X.engine3d", a bundle begins with a line of JSON that lists what is in it,
// {"files": [{"name": "Popups/settings.template.json", "size": 120}]}, and goes on with the bytes
// of these files, one after the other.
class AssetBundle {
public:
    explicit AssetBundle(std::filesystem::path folder) : m_folder(std::move(folder)) {}

    // Writes a bundle's files below the folder; false, with a warning, when it isn't a whole one.
    static bool Unpack(std::string_view bytes, const std::filesystem::path& folder);

    // By name without ending; none when it is missing or of another type.
    ResourcePtr LoadAsset(const std::string& name, std::type_index type) const;

private:
    std::filesystem::path m_folder;
};

using BundlePtr = std::shared_ptr<AssetBundle>;

}  // namespace game
