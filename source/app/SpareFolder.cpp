/*
 * Makes temporary folders that last as long as the program, each marked as taken by a lock on the
 * folder itself. Make first clears away those whose lock is free, then creates and locks a new
 * one. Held ties lock and removal together, and a static list keeps the folders until the program
 * ends normally.
 */
#include "app/SpareFolder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <string>
#include <utility>
#include <vector>

namespace game {
namespace {

namespace fs = std::filesystem;

constexpr const char* Prefix = "wedding-day-spare-";

// A folder that this process alone has, until it ends.
class Held {
public:
    explicit Held(fs::path folder)
        : m_path(std::move(folder)),
          m_file(open(m_path.c_str(), O_RDONLY | O_DIRECTORY | O_NOFOLLOW | O_CLOEXEC)) {
        // Another start may have cleared it away just before.
        m_isMine = m_file >= 0 && flock(m_file, LOCK_EX | LOCK_NB) == 0 && fs::exists(m_path);
    }
    // The emptied one must neither delete the folder nor close the file.
    Held(Held&& other) noexcept
        : m_path(std::move(other.m_path)),
          m_file(std::exchange(other.m_file, -1)),
          m_isMine(std::exchange(other.m_isMine, false)) {}
    ~Held() {
        std::error_code ignored;
        // Removed while the lock still holds, so that no other start takes the folder halfway.
        if (m_isMine) fs::remove_all(m_path, ignored);
        if (m_file >= 0) close(m_file);
    }

    bool IsMine() const { return m_isMine; }
    const fs::path& Path() const { return m_path; }

private:
    fs::path m_path;
    int m_file;
    bool m_isMine = false;
};

void ClearAbandoned() {
    std::error_code ignored;
    // The temporary Held removes the folder at once if it gets the lock. A folder in use refuses
    // it, even one of this same process, since flock goes by the open file.
    for (const auto& entry : fs::directory_iterator(fs::temp_directory_path(ignored), ignored))
        if (entry.path().filename().string().starts_with(Prefix)) Held(entry.path());
}

}  // namespace

std::optional<fs::path> SpareFolder::Make() {
    static std::vector<Held> held;
    ClearAbandoned();
    std::error_code ignored;
    for (int attempt = 0; attempt < 3; ++attempt) {
        std::string name = fs::temp_directory_path(ignored) / (std::string(Prefix) + "XXXXXX");
        if (!mkdtemp(name.data())) return std::nullopt;
        Held made(name);
        // Another start that is clearing up may grab the new folder before it is locked; then a
        // further one is tried.
        if (made.IsMine()) return held.emplace_back(std::move(made)).Path();
    }
    return std::nullopt;
}

}  // namespace game
