/*
 * Keeps unpacked bundles on disk, one folder for each address and version, and shares one
 * AssetBundle per folder for as long as someone holds it. Add unpacks the bytes, has Find make the
 * object and then calls Shrink, which deletes folders until the size limit is met. The weak
 * pointers in m_inUse tell Shrink which folders have to stay.
 */
#include "presentation/assets/BundleStore.h"

#include <fmt/format.h>

#include <functional>
#include <system_error>

namespace game {
namespace {

namespace fs = std::filesystem;

std::uintmax_t SizeOf(const fs::path& folder) {
    std::uintmax_t size = 0;
    std::error_code error;
    for (auto it = fs::recursive_directory_iterator(folder, error);
         !error && it != fs::recursive_directory_iterator(); it.increment(error))
        if (it->is_regular_file(error)) size += it->file_size(error);
    return size;
}

}  // namespace

// Addresses hold names that a server made up, so they are no names for folders.
fs::path BundleStore::PathOf(const std::string& url, int version) const {
    return m_folder / fmt::format("{:016x}-{}", std::hash<std::string>()(url), version);
}

BundlePtr BundleStore::Find(const std::string& url, int version) {
    const fs::path path = PathOf(url, version);
    std::error_code error;
    if (!fs::is_directory(path, error)) return nullptr;
    // The folder's time serves as the time of last use, by which Shrink picks what goes first.
    fs::last_write_time(path, fs::file_time_type::clock::now(), error);
    BundlePtr bundle = m_inUse[path].lock();
    if (!bundle) m_inUse[path] = bundle = std::make_shared<AssetBundle>(path);
    return bundle;
}

BundlePtr BundleStore::Add(const std::string& url, int version, std::string_view bytes) {
    // Another download of the same one may have ended meanwhile.
    if (BundlePtr known = Find(url, version)) return known;
    const fs::path path = PathOf(url, version);
    // Find takes a folder with the final name for a whole bundle, so the files are written beside
    // it and only the rename puts them in place. Leftovers of an interrupted attempt are removed
    // first.
    fs::path unfinished = path;
    unfinished += ".part";
    std::error_code error;
    fs::remove_all(unfinished, error);
    if (AssetBundle::Unpack(bytes, unfinished))
        fs::rename(unfinished, path, error);
    else
        fs::remove_all(unfinished, error);
    // Has to come before Shrink: the pointer held here marks the new folder as in use, so it isn't
    // deleted at once.
    BundlePtr bundle = Find(url, version);
    Shrink(m_sizeLimit);
    return bundle;
}

// Folders in use count towards the size but stay, so the total can remain above the limit. With a
// limit of 100 and unused folders of 60, 50 and 40, oldest first, the 60 goes and 90 are left.
void BundleStore::Shrink(std::uintmax_t sizeLimit) {
    std::erase_if(m_inUse, [](const auto& entry) { return entry.second.expired(); });
    // A multimap, because two folders can have the same time.
    std::multimap<fs::file_time_type, fs::path> unused;
    std::uintmax_t size = 0;
    std::error_code error;
    for (const fs::path& path : fs::directory_iterator(m_folder, error)) {
        size += SizeOf(path);
        if (!m_inUse.contains(path)) unused.emplace(fs::last_write_time(path, error), path);
    }
    for (const auto& [time, path] : unused) {
        if (size <= sizeLimit) return;
        size -= SizeOf(path);
        fs::remove_all(path, error);
    }
}

}  // namespace game
