#include "engine/audio/AudioOutput.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>

#include "engine/device/Console.h"
#include "engine/routine/Clock.h"

namespace engine {
namespace {

constexpr int ChannelCount = 48;

struct Channel {
    std::uint32_t number = 0;  // of the sound that has it
    bool isPaused = false;
};

struct State {
    std::array<Channel, ChannelCount> channels;
    std::uint32_t count = 0;
    bool isSuspended = false;
    double suspendedAt = 0;
    double suspendedFor = 0;
};

State& The() {
    static State state;
    return state;
}

bool OpenDevice() {
    constexpr int Rate = 44100, Stereo = 2, BufferLength = 1024;
    return Mix_OpenAudioDevice(Rate, AUDIO_S16SYS, Stereo, BufferLength, nullptr,
                               SDL_AUDIO_ALLOW_FREQUENCY_CHANGE) == 0;
}

// Open while the program runs: sounds may be held longer than one engine lives.
struct Device {
    Device() {
        isOpen = OpenDevice();
        if (!isOpen) {
            Console::Warning(fmt::format("There is no sound: {}", Mix_GetError()));
            SDL_QuitSubSystem(SDL_INIT_AUDIO);
            SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
            isOpen = OpenDevice();
        }
        if (isOpen) Mix_AllocateChannels(ChannelCount);
    }
    ~Device() {
        if (isOpen) Mix_CloseAudio();
    }
    bool isOpen = false;
};

Channel* Find(const AudioOutput::Voice& voice) {
    if (voice.channel < 0) return nullptr;
    Channel& channel = The().channels[static_cast<std::size_t>(voice.channel)];
    return channel.number == voice.number ? &channel : nullptr;
}

int ToVolume(float volume) {
    return static_cast<int>(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME + 0.5f);
}

}  // namespace

bool AudioOutput::Open() {
    static const Device device;
    return device.isOpen;
}

SoundForm AudioOutput::Form() {
    SoundForm form;
    Mix_QuerySpec(&form.rate, &form.format, &form.channels);
    return form;
}

namespace {

// Plays a chunk so many times more, or for so many milliseconds; -1 for without end.
AudioOutput::Voice Play(Mix_Chunk& chunk, int repeats, int milliseconds, float volume) {
    const int free = Mix_GroupAvailable(-1);
    if (free < 0) return {};
    Mix_Volume(free, ToVolume(volume));
    if (Mix_PlayChannelTimed(free, &chunk, repeats, milliseconds) < 0) return {};
    State& state = The();
    state.channels[static_cast<std::size_t>(free)] = {++state.count};
    if (state.isSuspended) Mix_Pause(free);
    return {free, state.count};
}

// What a channel plays while a stream puts its own samples in the place of these.
Mix_Chunk& Silence() {
    static std::array<Uint8, 16384> samples{};
    static Mix_Chunk* const chunk = Mix_QuickLoad_RAW(samples.data(), samples.size());
    return *chunk;
}

}  // namespace

AudioOutput::Voice AudioOutput::Start(Mix_Chunk& chunk, bool loop, float volume) {
    return Play(chunk, loop ? -1 : 0, -1, volume);
}

AudioOutput::Voice AudioOutput::Start(std::unique_ptr<SoundStream> stream, double seconds,
                                      float volume) {
    constexpr int Rest = 100;  // milliseconds until the device has played the last samples
    const Voice voice =
        Play(Silence(), -1, seconds < 0 ? -1 : static_cast<int>(seconds * 1000) + Rest, volume);
    if (voice.channel < 0) return voice;
    const auto fill = [](int, void* samples, int length, void* self) {
        static_cast<SoundStream*>(self)->Read(static_cast<std::uint8_t*>(samples),
                                              static_cast<std::size_t>(length));
    };
    const auto end = [](int, void* self) { delete static_cast<SoundStream*>(self); };
    if (Mix_RegisterEffect(voice.channel, fill, end, stream.get())) stream.release();
    return voice;
}

void AudioOutput::SetVolume(const Voice& voice, float volume) {
    if (Find(voice)) Mix_Volume(voice.channel, ToVolume(volume));
}

void AudioOutput::SetPaused(const Voice& voice, bool paused) {
    Channel* channel = Find(voice);
    if (!channel) return;
    channel->isPaused = paused;
    if (The().isSuspended) return;  // all of them rest until that ends
    if (paused)
        Mix_Pause(voice.channel);
    else
        Mix_Resume(voice.channel);
}

void AudioOutput::Stop(const Voice& voice) {
    Channel* channel = Find(voice);
    if (!channel) return;
    *channel = {};
    Mix_HaltChannel(voice.channel);
}

void AudioOutput::SetSuspended(bool suspended) {
    State& state = The();
    if (std::exchange(state.isSuspended, suspended) == suspended) return;
    if (suspended) {
        state.suspendedAt = Clock::RealTime();
        // To pause one a second time would make its end forget the first.
        for (int i = 0; i < ChannelCount; ++i)
            if (!state.channels[static_cast<std::size_t>(i)].isPaused) Mix_Pause(i);
        return;
    }
    state.suspendedFor += Clock::RealTime() - state.suspendedAt;
    for (int i = 0; i < ChannelCount; ++i)
        if (!state.channels[static_cast<std::size_t>(i)].isPaused) Mix_Resume(i);
}

double AudioOutput::Time() {
    const State& state = The();
    return (state.isSuspended ? state.suspendedAt : Clock::RealTime()) - state.suspendedFor;
}

void AudioOutput::Reset() {
    The() = State();
}

}  // namespace engine
