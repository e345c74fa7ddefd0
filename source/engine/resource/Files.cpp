#include "engine/resource/Files.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <fstream>
#include <sstream>

#include "engine/device/Console.h"

namespace engine {
namespace {

bool Failed(std::string_view doing, const std::filesystem::path& path) {
    Console::Error(fmt::format("{} {} failed: {}", doing, path.string(), std::strerror(errno)));
    return false;
}

bool WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) return false;
        bytes.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

}  // namespace

std::optional<std::string> Files::Read(const std::filesystem::path& path) {
    std::error_code missing;
    if (!std::filesystem::is_regular_file(path, missing)) return std::nullopt;
    std::ifstream file(path, std::ios::binary);
    std::ostringstream bytes;
    if (!file || !(bytes << file.rdbuf()).good() || file.bad()) {
        // An empty file leaves the output stream failed, too.
        if (std::filesystem::file_size(path, missing) == 0) return std::string();
        Failed("Reading", path);
        return std::nullopt;
    }
    return std::move(bytes).str();
}

namespace {

bool Replace(const std::filesystem::path& path, std::string_view bytes, bool bringToDisk) {
    std::error_code error;
    std::filesystem::create_directories(path.parent_path(), error);
    const std::filesystem::path draft = path.string() + ".new";
    const int file = open(draft.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (file < 0) return Failed("Writing", path);
    const bool written = WriteAll(file, bytes) && (!bringToDisk || fsync(file) == 0);
    const int problem = errno;
    close(file);
    errno = problem;
    if (!written || rename(draft.c_str(), path.c_str()) != 0) {
        Failed("Writing", path);
        unlink(draft.c_str());
        return false;
    }
    return true;
}

}  // namespace

bool Files::Write(const std::filesystem::path& path, std::string_view bytes) {
    return Replace(path, bytes, true);
}

bool Files::WriteCopy(const std::filesystem::path& path, std::string_view bytes) {
    return Replace(path, bytes, false);
}

bool Files::Delete(const std::filesystem::path& path) {
    std::error_code error;
    std::filesystem::remove(path, error);
    if (!error) return true;
    errno = error.value();
    return Failed("Deleting", path);
}

}  // namespace engine
