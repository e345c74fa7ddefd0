#pragma once

#include <filesystem>
#include <vector>

// Sound as samples from -1 to 1: one channel, or two taking turns.
struct Samples {
    static constexpr int Rate = 44100;
    int channels = 1;
    std::vector<float> values;

    std::size_t Frames() const { return values.size() / static_cast<std::size_t>(channels); }
};

// Writes an OGG Vorbis file that has exactly the given frames, so that loops have no seam. Throws
// std::runtime_error when it can't.
void WriteOgg(const std::filesystem::path& target, const Samples& samples, float quality);
