#pragma once

#include <filesystem>

#include "engine/resource/Resource.h"

namespace engine {

// A film of the game's own, to be played by a VideoPlayer.
class VideoClip : public Resource {
public:
    explicit VideoClip(std::filesystem::path file) : m_file(std::move(file)) {}
    const std::filesystem::path& GetFile() const { return m_file; }

private:
    std::filesystem::path m_file;
};

}  // namespace engine
