#include "engine/audio/AudioClip.h"

#include <SDL_mixer.h>

#include "engine/audio/AudioOutput.h"
#include "engine/audio/SoundFile.h"
#include "engine/device/Console.h"

namespace engine {
namespace {

// Seconds of sound that are unpacked within a small part of a frame.
constexpr float Short = 3;
// What is longer is music. Unpacked, a minute of it would take ten megabytes.
constexpr float Longest = 30;

}  // namespace

void AudioClip::Free::operator()(Mix_Chunk* chunk) const {
    Mix_FreeChunk(chunk);
}

void AudioClip::Free::operator()(Mix_Music* music) const {
    Mix_FreeMusic(music);
}

std::shared_ptr<AudioClip> AudioClip::Read(std::string bytes, std::string file) {
    if (!AudioOutput::Open()) return nullptr;
    const double length = SoundFile::Length(bytes);
    if (length <= 0) {
        Console::Error(fmt::format("{}: this sound can't be played", file));
        return nullptr;
    }
    auto clip = std::make_shared<AudioClip>();
    clip->m_file = std::move(file);
    clip->m_length = static_cast<float>(length);
    if (length > Longest) {
        clip->m_bytes = std::move(bytes);
        clip->m_music.reset(Mix_LoadMUS_RW(
            SDL_RWFromConstMem(clip->m_bytes.data(), static_cast<int>(clip->m_bytes.size())), 1));
        if (clip->m_music) return clip;
        bytes = std::move(clip->m_bytes);
    }
    clip->m_unpacking.emplace([bytes = std::move(bytes), form = AudioOutput::Form()] {
        return SoundFile::Unpack(bytes, form);
    });
    if (length > Short) clip->m_unpacking->Begin();
    return clip;
}

Mix_Chunk* AudioClip::GetChunk() {
    if (m_unpacking) {
        m_samples = m_unpacking->Take();
        m_unpacking.reset();
        if (m_samples.empty())
            Console::Error(m_file + ": this sound is damaged");
        else
            m_chunk.reset(
                Mix_QuickLoad_RAW(m_samples.data(), static_cast<Uint32>(m_samples.size())));
    }
    return m_chunk.get();
}

}  // namespace engine
