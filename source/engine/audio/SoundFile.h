#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

// What a sound device takes: how its samples are written, how many channels, how many a second.
struct SoundForm {
    std::uint16_t format = 0;
    int channels = 0;
    int rate = 0;
};

// The bytes of an OGG or WAV file. They are unpacked before the device hears of them: it must never
// wait, or everything else would fall silent.
class SoundFile {
public:
    static bool IsOgg(const std::string& bytes);
    // In seconds; 0 when the bytes aren't a sound.
    static double Length(const std::string& bytes);
    // All of its samples; none when it is damaged.
    static std::vector<std::uint8_t> Unpack(const std::string& bytes, const SoundForm& form);
};

// An OGG file that is unpacked while it is heard, so that it begins at once and takes no room.
class SoundStream {
public:
    SoundStream(std::shared_ptr<const std::string> ogg, const SoundForm& form, bool loops);
    ~SoundStream();

    // The next samples; silence after the end.
    void Read(std::uint8_t* samples, std::size_t size);

private:
    struct Parts;
    std::unique_ptr<Parts> m_parts;
};

}  // namespace engine
