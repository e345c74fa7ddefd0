#include "engine/audio/AudioClip.h"

#include "engine/device/Console.h"

namespace engine {
namespace {

// Seconds of sound that are unpacked within a small part of a frame.
constexpr float Short = 1;

}  // namespace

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
    clip->m_bytes = std::make_shared<std::string>(std::move(bytes));
    return clip;
}

void AudioClip::Unpack() {
    m_samples = std::make_shared<std::vector<std::uint8_t>>(
        SoundFile::Unpack(*std::exchange(m_bytes, nullptr), AudioOutput::Form()));
    if (m_samples->empty()) Console::Error(m_file + ": this sound is damaged");
}

AudioOutput::Voice AudioClip::Start(bool loop, float volume, double from) {
    if (m_bytes && m_length > Short && SoundFile::IsOgg(*m_bytes)) {
        const SoundForm form = AudioOutput::Form();
        return AudioOutput::Start(std::make_unique<SoundStream>(m_bytes, form, loop, from),
                                  loop ? -1 : std::max(m_length - from, 0.0), volume);
    }
    if (m_bytes) Unpack();
    return AudioOutput::Start(m_samples, loop, volume);
}

}  // namespace engine
