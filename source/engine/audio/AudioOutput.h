#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/audio/SoundFile.h"

namespace engine {

// The device's channels, for the sources. Where there is no sound device, the same happens in
// silence.
class AudioOutput {
public:
    // A sound that was started. Its channel may since have gone to another one.
    struct Voice {
        int channel = -1;
        std::uint32_t number = 0;
    };

    // Starts the device at the first call; false when even silence can't be played.
    static bool Open();
    // What it takes, once it is open.
    static SoundForm Form();

    static Voice Start(std::shared_ptr<const std::vector<std::uint8_t>> samples, bool loop,
                       float volume);
    // For so many seconds; below 0 for without end.
    static Voice Start(std::unique_ptr<SoundStream> stream, double seconds, float volume);
    static void SetVolume(const Voice& voice, float volume);
    static void SetPaused(const Voice& voice, bool paused);
    // What is heard fades for a moment, some hundredths of a second.
    static void Stop(const Voice& voice);

    // While the application is in the background nothing sounds, and no time passes for sounds.
    static void SetSuspended(bool suspended);
    // While something else is to be heard, all sounds run on unheard, also those that begin.
    static void SetSilent(bool silent);
    // Seconds that have passed for sounds: real time, as frames see it.
    static double Time();
    static void Reset();
};

}  // namespace engine
