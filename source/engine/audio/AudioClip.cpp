/*
 * Holds a sound as packed file bytes and decides at each start whether to stream it or play it
 * from unpacked samples. Read only measures the length; the cost of unpacking comes with the first
 * Start that needs it. From then on m_samples takes the place of m_bytes and is shared by later
 * starts.
 */
#include "engine/audio/AudioClip.h"

#include <set>

#include "engine/device/Console.h"
#include "engine/resource/Resources.h"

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

// The set of reported paths lives as long as the program, so a missing sound that is asked for
// again and again is announced once.
std::shared_ptr<AudioClip> AudioClip::Find(const std::string& path) {
    static std::set<std::string> reported;
    auto found = Resources::Load<AudioClip>(path);
    // Without a device that plays them, there are sounds that can't be had.
    if (!found && !Resources::Exists(path, typeid(AudioClip)) && reported.insert(path).second)
        Console::Warning(fmt::format("The sound {} is missing", path));
    return found;
}

void AudioClip::Unpack() {
    // The exchange empties m_bytes, so this runs once per clip; the packed bytes stay alive until
    // Unpack has returned.
    m_samples = std::make_shared<std::vector<std::uint8_t>>(
        SoundFile::Unpack(*std::exchange(m_bytes, nullptr), AudioOutput::Form()));
    if (m_samples->empty()) Console::Error(m_file + ": this sound is damaged");
}

AudioOutput::Voice AudioClip::Start(bool loop, float volume) {
    // A 3-second OGG is streamed, while a 3-second WAV or a 0.5-second OGG is unpacked whole.
    if (m_bytes && m_length > Short && SoundFile::IsOgg(*m_bytes)) {
        const SoundForm form = AudioOutput::Form();
        return AudioOutput::Start(std::make_unique<SoundStream>(m_bytes, form, loop),
                                  loop ? -1 : m_length, volume);
    }
    if (m_bytes) Unpack();
    return AudioOutput::Start(m_samples, loop, volume);
}

}  // namespace engine
