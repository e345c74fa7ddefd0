#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/audio/AudioOutput.h"
#include "engine/resource/Resource.h"

namespace engine {

// A sound. Short ones are unpacked when they are first played, and stay so; others are unpacked
// while they are heard.
class AudioClip : public Resource {
public:
    // From the bytes of an OGG or WAV file. None, with a message, when they can't be played.
    static std::shared_ptr<AudioClip> Read(std::string bytes, std::string file);
    // By its path among the resources. None, with a message at the first time, when there is no
    // such sound.
    static std::shared_ptr<AudioClip> Find(const std::string& path);

    // In seconds.
    float GetLength() const { return m_length; }

private:
    friend class AudioSource;

    AudioOutput::Voice Start(bool loop, float volume);
    void Unpack();

    std::string m_file;
    float m_length = 0;
    std::shared_ptr<const std::string> m_bytes;
    std::shared_ptr<const std::vector<std::uint8_t>> m_samples;
};

}  // namespace engine
