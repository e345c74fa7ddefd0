#pragma once

#include <cstdint>
#include <map>

#include "presentation/assets/AssetBundle.h"

namespace game {

// The bundles that were downloaded before, also in earlier games, each by its address and version.
class BundleStore {
public:
    // With more bytes than the limit, those go that have not been asked for the longest.
    explicit BundleStore(std::filesystem::path folder, std::uintmax_t sizeLimit = 256u << 20)
        : m_folder(std::move(folder)), m_sizeLimit(sizeLimit) {}

    // None when that version isn't here.
    BundlePtr Find(const std::string& url, int version);
    // None when the bytes are no bundle.
    BundlePtr Add(const std::string& url, int version, std::string_view bytes);
    // Bundles in use stay.
    void Clear() { Shrink(0); }

private:
    std::filesystem::path PathOf(const std::string& url, int version) const;
    void Shrink(std::uintmax_t sizeLimit);

    std::filesystem::path m_folder;
    std::uintmax_t m_sizeLimit;
    std::map<std::filesystem::path, std::weak_ptr<AssetBundle>> m_inUse;
};

}  // namespace game
