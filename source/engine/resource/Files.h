#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Files as a whole. A failure is logged with the file's name and reported by the result.
class Files {
public:
    // None when the file is missing or unreadable.
    static std::optional<std::string> Read(const std::filesystem::path& path);
    // Written beside the target, brought to the disk and renamed over it: whenever the power goes,
    // either the old or the new contents are there, whole. Makes missing folders.
    static bool Write(const std::filesystem::path& path, std::string_view bytes);
    // The same without waiting for the disk: for what can be made again.
    static bool WriteCopy(const std::filesystem::path& path, std::string_view bytes);
    static bool Delete(const std::filesystem::path& path);
    // Brings the names of a folder's new files to the disk.
    static bool KeepNames(const std::filesystem::path& folder);
};

}  // namespace engine
