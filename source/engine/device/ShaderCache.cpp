/*
 * Allocates the whole index file of Mesa's shader cache on disk ahead of the driver, and turns
 * that cache off through the environment when the file can't be opened or its blocks can't be had.
 */
#include "engine/device/ShaderCache.h"

#include <fcntl.h>
#include <pwd.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

namespace engine {
namespace {

constexpr off_t IndexSize = 8 + 65536 * 20;

// The driver looks for it in the same order.
std::filesystem::path Folder() {
    for (const char* variable : {"MESA_SHADER_CACHE_DIR", "XDG_CACHE_HOME"})
        if (const char* given = std::getenv(variable)) return given;
    const passwd* user = getpwuid(getuid());
    return std::filesystem::path(user ? user->pw_dir : "/") / ".cache";
}

}  // namespace

void ShaderCache::Reserve() {
    const std::filesystem::path folder = Folder() / "mesa_shader_cache";
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    const int index = open((folder / "index").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    // posix_fallocate gives back the error number itself, 0 for success, and leaves what the file
    // already holds alone, so a filled index outlives this.
    const bool hasRoom = index >= 0 && posix_fallocate(index, 0, IndexSize) == 0;
    if (index >= 0) close(index);
    if (!hasRoom) setenv("MESA_SHADER_CACHE_DISABLE", "true", 1);
}

}  // namespace engine
