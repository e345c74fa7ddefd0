#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/device/Prepared.h"
#include "engine/resource/Resource.h"

struct Mix_Chunk;
typedef struct _Mix_Music Mix_Music;

namespace engine {

// A sound, whole in memory once it has been unpacked: short ones when they are first played, long
// ones meanwhile in the background. Music is read while it plays.
class AudioClip : public Resource {
public:
    // From the bytes of an OGG or WAV file. None, with a message, when they can't be played.
    static std::shared_ptr<AudioClip> Read(std::string bytes, std::string file);

    // In seconds.
    float GetLength() const { return m_length; }
    // Longer than any sound that is no music.
    bool IsMusic() const { return m_music != nullptr; }

private:
    friend class AudioSource;

    struct Free {
        void operator()(Mix_Chunk* chunk) const;
        void operator()(Mix_Music* music) const;
    };
    // False while it is still being unpacked.
    bool IsReady() const { return !m_unpacking || m_unpacking->IsReady(); }
    // None, with a message at the first time, when it turned out to be damaged.
    Mix_Chunk* GetChunk();

    std::string m_file;
    float m_length = 0;
    std::optional<Prepared<std::vector<std::uint8_t>>> m_unpacking;
    std::vector<std::uint8_t> m_samples;
    std::unique_ptr<Mix_Chunk, Free> m_chunk;  // what the mixer knows of them

    std::string m_bytes;  // what the music is read from
    std::unique_ptr<Mix_Music, Free> m_music;
};

}  // namespace engine
