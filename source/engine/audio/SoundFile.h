#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// What a sound device takes: how its samples are written, how many channels, how many a second.
struct SoundForm {
    std::uint16_t format = 0;
    int channels = 0;
    int rate = 0;
};

// The bytes of an OGG or WAV file. They are read here rather than by the mixer, which would hold
// the device back meanwhile: everything else would fall silent. Can be called from any core.
class SoundFile {
public:
    // In seconds; 0 when the bytes aren't a sound.
    static double Length(const std::string& bytes);
    // Its samples; none when it is damaged.
    static std::vector<std::uint8_t> Unpack(const std::string& bytes, const SoundForm& form);
};

}  // namespace engine
