/*
 * Reads and writes whole files through the system's own calls. Write and WriteCopy share one
 * routine that fills a draft beside the target and renames it over; they differ only in whether
 * the draft reaches the disk first. Logged failures take their reason from errno, so nothing that
 * may change it can come between a failing call and its report.
 */
#include "engine/resource/Files.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

#include "engine/device/Console.h"

namespace engine {
namespace {

bool Failed(std::string_view doing, const std::filesystem::path& path) {
    Console::Error(fmt::format("{} {} failed: {}", doing, path.string(), std::strerror(errno)));
    return false;
}

// write may take only a part: if it takes 4 of 10 bytes, the next round offers the other 6. A call
// interrupted by a signal is repeated.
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
    struct stat facts {};
    // A folder or a device counts as missing too, and neither is logged.
    if (stat(path.c_str(), &facts) != 0 || !S_ISREG(facts.st_mode)) return std::nullopt;
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    // One byte more, to see its end.
    std::string bytes(static_cast<std::size_t>(facts.st_size) + 1, '\0');
    std::size_t size = 0;
    ssize_t count = -1;
    while (file >= 0) {
        count = read(file, bytes.data() + size, bytes.size() - size);
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) break;
        size += static_cast<std::size_t>(count);
        // A file of 10 bytes gets room for 11, so a further read returns 0 and ends the loop. If
        // 11 bytes came, the room grows to 22: with none left, read would return 0 and look like
        // the end.
        if (size == bytes.size()) bytes.resize(2 * size);  // it has grown meanwhile
    }
    // Comes before close, which may change errno. The count is still -1 when open failed, so that
    // is reported here as well.
    if (count < 0) Failed("Reading", path);
    if (file >= 0) close(file);
    if (count < 0) return std::nullopt;
    bytes.resize(size);
    return bytes;
}

namespace {

bool Replace(const std::filesystem::path& path, std::string_view bytes, bool bringToDisk) {
    std::error_code error;
    std::filesystem::create_directories(path.parent_path(), error);
    const std::filesystem::path draft = path.string() + ".new";
    const int file = open(draft.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (file < 0) return Failed("Writing", path);
    const bool written = WriteAll(file, bytes) && (!bringToDisk || fsync(file) == 0);
    // The report below needs the errno of the failed write, not one left by close.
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

// Syncing a file doesn't cover its entry in the folder, so a rename lasts through a power cut only
// after this.
bool Files::KeepNames(const std::filesystem::path& folder) {
    const int opened = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (opened < 0) return Failed("Opening", folder);
    const bool isKept = fsync(opened) == 0;
    if (!isKept) Failed("Keeping the names in", folder);
    close(opened);
    return isKept;
}

bool Files::Delete(const std::filesystem::path& path) {
    std::error_code error;
    std::filesystem::remove(path, error);
    if (!error) return true;
    errno = error.value();
    return Failed("Deleting", path);
}

}  // namespace engine
