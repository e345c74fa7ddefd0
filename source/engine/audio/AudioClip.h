#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/device/Prepared.h"
#include "engine/resource/Resource.h"

struct Mix_Chunk;

namespace engine {

// A sound, whole in memory once it has been unpacked: short ones when they are first played, long
// ones meanwhile in the background.
class AudioClip : public Resource {
public:
    // From the bytes of an OGG or WAV file. None, with a message, when they can't be played.
    static std::shared_ptr<AudioClip> Read(std::string bytes, std::string file);

    // In seconds.
    float GetLength() const { return m_length; }

private:
    friend class AudioSource;

    struct FreeChunk {
        void operator()(Mix_Chunk* chunk) const;
    };
    // False while it is still being unpacked.
    bool IsReady() const { return !m_unpacking || m_unpacking->IsReady(); }
    // None, with a message at the first time, when it turned out to be damaged.
    Mix_Chunk* GetChunk();

    std::string m_file;
    float m_length = 0;
    std::optional<Prepared<std::vector<std::uint8_t>>> m_unpacking;
    std::vector<std::uint8_t> m_samples;
    std::unique_ptr<Mix_Chunk, FreeChunk> m_chunk;  // what the mixer knows of them
};

}  // namespace engine
