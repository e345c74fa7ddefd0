/*
 * Registers the sound component and the loaders for clips and mixers, then puts the output into
 * its starting state and ties it to the application's pause. Unreadable files give null before any
 * parsing.
 */
#include "engine/audio/Audio.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioOutput.h"
#include "engine/audio/AudioSource.h"
#include "engine/device/Application.h"
#include "engine/resource/Files.h"
#include "engine/resource/Resources.h"

namespace engine {

void InstallAudio() {
    Types::Add<AudioSource>();

    for (const char* ending : {".ogg", ".wav"})
        Resources::AddLoader(
            typeid(AudioClip), ending,
            [](const std::filesystem::path& file, const std::string&) -> std::shared_ptr<Resource> {
                auto bytes = Files::Read(file);
                return bytes ? AudioClip::Read(std::move(*bytes), file.string()) : nullptr;
            });
    Resources::AddLoader(
        typeid(AudioMixer), ".mixer.json",
        [](const std::filesystem::path& file, const std::string&) -> std::shared_ptr<Resource> {
            const auto text = Files::Read(file);
            return text ? AudioMixer::Parse(*text, file.string()) : nullptr;
        });

    // The output's state is static and outlives an engine, so channels, suspension and clock of an
    // earlier one are cleared before this one plays.
    AudioOutput::Reset();
    Application::PauseChanged().Add(
        Handler<bool>([](bool paused) { AudioOutput::SetSuspended(paused); }));
}

}  // namespace engine
