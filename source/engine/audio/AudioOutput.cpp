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
constexpr int MusicChannel = ChannelCount;

struct Channel {
    std::uint32_t number = 0;  // of the sound that has it
    bool isPaused = false;
};

struct State {
    std::array<Channel, ChannelCount + 1> channels;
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

void Pause(int channel) {
    if (channel == MusicChannel)
        Mix_PauseMusic();
    else
        Mix_Pause(channel);
}

void Resume(int channel) {
    if (channel == MusicChannel)
        Mix_ResumeMusic();
    else
        Mix_Resume(channel);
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

AudioOutput::Voice AudioOutput::Start(Mix_Chunk& chunk, bool loop, float volume) {
    const int free = Mix_GroupAvailable(-1);
    if (free < 0) return {};
    Mix_Volume(free, ToVolume(volume));
    if (Mix_PlayChannel(free, &chunk, loop ? -1 : 0) < 0) return {};
    State& state = The();
    state.channels[static_cast<std::size_t>(free)] = {++state.count};
    if (state.isSuspended) Mix_Pause(free);
    return {free, state.count};
}

AudioOutput::Voice AudioOutput::Start(Mix_Music& music, bool loop, float volume, double from) {
    Mix_VolumeMusic(ToVolume(volume));
    if (Mix_PlayMusic(&music, loop ? -1 : 1) < 0) return {};
    if (from > 0) Mix_SetMusicPosition(from);
    State& state = The();
    state.channels[MusicChannel] = {++state.count};
    if (state.isSuspended) Mix_PauseMusic();
    return {MusicChannel, state.count};
}

void AudioOutput::SetVolume(const Voice& voice, float volume) {
    if (!Find(voice)) return;
    if (voice.channel == MusicChannel)
        Mix_VolumeMusic(ToVolume(volume));
    else
        Mix_Volume(voice.channel, ToVolume(volume));
}

void AudioOutput::SetPaused(const Voice& voice, bool paused) {
    Channel* channel = Find(voice);
    if (!channel) return;
    channel->isPaused = paused;
    if (paused)
        Pause(voice.channel);
    else if (!The().isSuspended)
        Resume(voice.channel);
}

void AudioOutput::Stop(const Voice& voice) {
    Channel* channel = Find(voice);
    if (!channel) return;
    *channel = {};
    if (voice.channel == MusicChannel)
        Mix_HaltMusic();
    else
        Mix_HaltChannel(voice.channel);
}

void AudioOutput::SetSuspended(bool suspended) {
    State& state = The();
    if (std::exchange(state.isSuspended, suspended) == suspended) return;
    if (suspended) {
        state.suspendedAt = Clock::RealTime();
        for (int i = 0; i <= MusicChannel; ++i) Pause(i);
        return;
    }
    state.suspendedFor += Clock::RealTime() - state.suspendedAt;
    for (int i = 0; i <= MusicChannel; ++i)
        if (!state.channels[static_cast<std::size_t>(i)].isPaused) Resume(i);
}

double AudioOutput::Time() {
    const State& state = The();
    return (state.isSuspended ? state.suspendedAt : Clock::RealTime()) - state.suspendedFor;
}

void AudioOutput::Reset() {
    The() = State();
}

}  // namespace engine
