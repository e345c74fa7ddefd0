#include "engine/audio/AudioClip.h"

#include <SDL_mixer.h>

#include "engine/audio/AudioOutput.h"
#include "engine/device/Console.h"

namespace engine {
namespace {

// Seconds of sound that are unpacked within a small part of a frame.
constexpr float Short = 3;

SDL_RWops* Open(const std::string& bytes) {
    return SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
}

}  // namespace

void AudioClip::FreeChunk::operator()(Mix_Chunk* chunk) const {
    Mix_FreeChunk(chunk);
}

std::shared_ptr<AudioClip> AudioClip::Read(std::string bytes, std::string file) {
    if (!AudioOutput::Open()) return nullptr;
    // As music it is only opened: that tells its length without unpacking it.
    Mix_Music* music = bytes.empty() ? nullptr : Mix_LoadMUS_RW(Open(bytes), 1);
    const double length = music ? Mix_MusicDuration(music) : -1;
    Mix_FreeMusic(music);
    if (length <= 0) {
        Console::Error(fmt::format("{}: this sound can't be played: {}", file,
                                   bytes.empty() ? "the file is empty" : Mix_GetError()));
        return nullptr;
    }
    auto clip = std::make_shared<AudioClip>();
    clip->m_file = std::move(file);
    clip->m_length = static_cast<float>(length);
    clip->m_unpacking.emplace([bytes = std::move(bytes)] { return Unpack(bytes); });
    if (length > Short) clip->m_unpacking->Begin();
    return clip;
}

AudioClip::Chunk AudioClip::Unpack(const std::string& bytes) {
    return Chunk(Mix_LoadWAV_RW(Open(bytes), 1));
}

Mix_Chunk* AudioClip::GetChunk() {
    if (m_unpacking) {
        m_chunk = m_unpacking->Take();
        m_unpacking.reset();
        if (!m_chunk) Console::Error(m_file + ": this sound is damaged");
    }
    return m_chunk.get();
}

}  // namespace engine
