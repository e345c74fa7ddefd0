/*
 * Mixes up to 48 sounds at a time into one SDL audio device. Both Start overloads prepare a
 * Channel, and Play puts it into a free slot and returns the slot's index with a number as the
 * Voice. SDL calls Mix on its own thread, which reads a piece from each running channel, adds it
 * to the output and frees channels that have ended. Other threads change channels only under a
 * Hold, and reach a sound again through Find, which compares the number.
 */
#include "engine/audio/AudioOutput.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cstring>

#include "engine/device/Console.h"
#include "engine/routine/Clock.h"

namespace engine {
namespace {

using Samples = std::vector<std::uint8_t>;

constexpr SDL_AudioFormat Format = AUDIO_S16SYS;
// Two bytes for each 16-bit sample, so a stereo frame has 4 bytes.
constexpr int Stereo = 2, FrameSize = 2 * Stereo;

struct Channel {
    std::uint32_t number = 0;  // of the sound that has it; 0 while it is free
    bool isPaused = false;
    // Tells Stop whether any of the sound has been heard and so needs a fade.
    bool wasMixed = false;
    bool isEnding = false;  // fades within the next piece
    int volume = 0;
    // Either of these.
    std::shared_ptr<const Samples> samples;
    std::unique_ptr<SoundStream> stream;
    std::size_t place = 0;  // in the samples
    std::int64_t left = 0;  // bytes until its end; below 0 for without end

    // Samples start over at their end, which is what makes loops work: with 1000 bytes in all and
    // place at 900, a request for 300 copies 100 and then 200, leaving place at 200. The samples
    // must not be empty.
    void Read(std::uint8_t* target, std::size_t size) {
        if (stream) return stream->Read(target, size);
        while (size > 0) {
            const std::size_t part = std::min(size, samples->size() - place);
            std::memcpy(target, samples->data() + place, part);
            place = (place + part) % samples->size();
            target += part;
            size -= part;
        }
    }
};

// The device's own thread reads it.
struct State {
    std::array<Channel, 48> channels;
    Samples piece;  // what one of them gives, until it is mixed with the others
    std::uint32_t count = 0;
    bool isSuspended = false;
    bool isSilent = false;
    double suspendedAt = 0;
    double suspendedFor = 0;
};

State& The() {
    static State state;
    return state;
}

// Down to silence: a sound that breaks off clicks.
void MixFading(Uint8* target, const Samples& piece, std::size_t size, int volume) {
    // The volume falls every 8 frames, in proportion to what is left: for 4096 bytes at volume 128
    // it is 128 at first, 64 in the middle and 1 in the last step.
    constexpr std::size_t Step = 8 * FrameSize;
    for (std::size_t at = 0; at < size; at += Step) {
        const std::size_t left = size - at;
        SDL_MixAudioFormat(target + at, piece.data() + at, Format,
                           static_cast<Uint32>(std::min(Step, left)),
                           volume * static_cast<int>(left) / static_cast<int>(size));
    }
}

void Mix(void*, Uint8* target, int length) {
    // SDL_MixAudioFormat adds to what is there, so the buffer has to begin as silence. It is also
    // what remains where a sound ends early.
    std::memset(target, 0, static_cast<std::size_t>(length));
    if (The().isSuspended) return;
    Samples& piece = The().piece;
    piece.resize(static_cast<std::size_t>(length));
    for (Channel& channel : The().channels) {
        if (channel.number == 0 || channel.isPaused) continue;
        // With 10000 bytes left and pieces of 4096, the sound gives 4096, 4096 and then 1808,
        // after which its channel is freed.
        const auto size = channel.left < 0 ? length : std::min<std::int64_t>(length, channel.left);
        channel.Read(piece.data(), static_cast<std::size_t>(size));
        // Silent channels are still read and counted down, so sounds end at the same time as if
        // they were heard.
        if (!The().isSilent) {
            if (channel.isEnding)
                MixFading(target, piece, static_cast<std::size_t>(size), channel.volume);
            else
                SDL_MixAudioFormat(target, piece.data(), Format, static_cast<Uint32>(size),
                                   channel.volume);
        }
        channel.wasMixed = true;
        if (channel.isEnding || (channel.left >= 0 && (channel.left -= size) == 0)) channel = {};
    }
}

// Stays 0 when not even the dummy driver opens; then Open is false and Hold has nothing to lock.
SDL_AudioDeviceID deviceId = 0;  // once it is open

// Open while the program runs: sounds may be held longer than one engine lives.
class Device {
public:
    // Falls back to SDL's dummy driver, which keeps calling Mix, so sounds run and end without
    // being heard. The subsystem is shut down first because the driver is chosen when it starts.
    Device() {
        // Statics are destroyed in the reverse order of their completion. With the state complete
        // first, the device is closed while the channels that Mix reads still exist.
        The();  // goes after this one
        if (Open()) return;
        Console::Warning(fmt::format("There is no sound: {}", SDL_GetError()));
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
        Open();
    }
    ~Device() {
        if (deviceId != 0) SDL_CloseAudioDevice(std::exchange(deviceId, 0));
    }
    int Rate() const { return m_form.freq; }

private:
    bool Open() {
        SDL_AudioSpec wanted{};
        wanted.freq = 44100;
        wanted.format = Format;
        wanted.channels = Stereo;
        wanted.samples = 1024;
        wanted.callback = &Mix;
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
        // The device may choose another rate than 44100, which Rate then tells; format and channel
        // count stay as wanted, with SDL converting if it must.
        deviceId =
            SDL_OpenAudioDevice(nullptr, 0, &wanted, &m_form, SDL_AUDIO_ALLOW_FREQUENCY_CHANGE);
        // SDL opens devices paused, so without this Mix would not be called.
        if (deviceId != 0) SDL_PauseAudioDevice(deviceId, 0);
        return deviceId != 0;
    }

    SDL_AudioSpec m_form{};
};

const Device& TheDevice() {
    static const Device device;
    return device;
}

// While one of these exists, the device doesn't look at the channels.
class Hold {
public:
    Hold() {
        if (m_id != 0) SDL_LockAudioDevice(m_id);
    }
    ~Hold() {
        if (m_id != 0) SDL_UnlockAudioDevice(m_id);
    }
    Hold(const Hold&) = delete;
    Hold& operator=(const Hold&) = delete;

private:
    const SDL_AudioDeviceID m_id = deviceId;
};

// A channel is used again under a new number, so a voice whose sound has ended finds nothing
// instead of steering the next sound in that slot. Call it under a Hold, as Mix may free the
// channel.
Channel* Find(const AudioOutput::Voice& voice) {
    if (voice.channel < 0) return nullptr;
    Channel& channel = The().channels[static_cast<std::size_t>(voice.channel)];
    return channel.number == voice.number ? &channel : nullptr;
}

int ToVolume(float volume) {
    // The half rounds to the nearest step of SDL's range of 0 to 128: 0.3 gives 38.9, cut to 38.
    return static_cast<int>(std::clamp(volume, 0.0f, 1.0f) * SDL_MIX_MAXVOLUME + 0.5f);
}

AudioOutput::Voice Play(Channel sound, float volume) {
    // Has to come before the Hold, which takes the device's id as it stands and would lock nothing
    // if the device weren't open yet.
    if (!AudioOutput::Open()) return {};
    const Hold hold;
    State& state = The();
    const auto free = std::find_if(state.channels.begin(), state.channels.end(),
                                   [](const Channel& channel) { return channel.number == 0; });
    // With all channels taken the new sound is dropped; the empty voice it gets is ignored by the
    // other calls.
    if (free == state.channels.end()) return {};
    *free = std::move(sound);
    free->number = ++state.count;
    free->volume = ToVolume(volume);
    return {static_cast<int>(free - state.channels.begin()), free->number};
}

}  // namespace

bool AudioOutput::Open() {
    TheDevice();
    return deviceId != 0;
}

SoundForm AudioOutput::Form() {
    return {Format, Stereo, TheDevice().Rate()};
}

AudioOutput::Voice AudioOutput::Start(std::shared_ptr<const Samples> samples, bool loop,
                                      float volume) {
    // Channel::Read divides by the size of the samples, so empty ones must not get a channel.
    if (samples->empty()) return {};
    Channel sound;
    sound.left = loop ? -1 : static_cast<std::int64_t>(samples->size());
    sound.samples = std::move(samples);
    return Play(std::move(sound), volume);
}

AudioOutput::Voice AudioOutput::Start(std::unique_ptr<SoundStream> stream, double seconds,
                                      float volume) {
    Channel sound;
    sound.stream = std::move(stream);
    // Adding one frame before the cut to a whole number keeps a fraction of a frame from being
    // lost: 2.5 seconds at 44100 give 110251 frames, 441004 bytes. A negative length plays until
    // it is stopped.
    sound.left =
        seconds < 0 ? -1 : static_cast<std::int64_t>(seconds * Form().rate + 1) * FrameSize;
    return Play(std::move(sound), volume);
}

void AudioOutput::SetVolume(const Voice& voice, float volume) {
    if (voice.channel < 0) return;
    const Hold hold;
    if (Channel* channel = Find(voice)) channel->volume = ToVolume(volume);
}

void AudioOutput::SetPaused(const Voice& voice, bool paused) {
    if (voice.channel < 0) return;
    const Hold hold;
    if (Channel* channel = Find(voice)) channel->isPaused = paused;
}

void AudioOutput::Stop(const Voice& voice) {
    if (voice.channel < 0) return;
    const Hold hold;
    Channel* channel = Find(voice);
    if (!channel) return;
    // Only a sound that is being heard gets a fade, which Mix carries out in its next piece before
    // freeing the channel. A paused or suspended one would not be mixed and would keep its
    // channel, so it is dropped at once.
    if (channel->wasMixed && !channel->isPaused && !The().isSuspended)
        channel->isEnding = true;
    else
        *channel = {};
}

void AudioOutput::SetSuspended(bool suspended) {
    State& state = The();
    // A repeated call must not move suspendedAt or add the same pause twice.
    if (state.isSuspended == suspended) return;
    if (suspended)
        state.suspendedAt = Clock::RealTime();
    else
        state.suspendedFor += Clock::RealTime() - state.suspendedAt;
    const Hold hold;
    state.isSuspended = suspended;
    for (Channel& channel : state.channels)
        if (channel.isEnding) channel = {};  // it would be heard again afterwards
}

void AudioOutput::SetSilent(bool silent) {
    const Hold hold;
    The().isSilent = silent;
}

// Stands still while suspended and leaves out past suspensions: suspended at 10 and resumed at 15,
// it says 10 in between and 15 when the real time is 20.
double AudioOutput::Time() {
    const State& state = The();
    return (state.isSuspended ? state.suspendedAt : Clock::RealTime()) - state.suspendedFor;
}

// The device stays open. Samples and streams held by channels are let go, and the count of sounds
// begins again.
void AudioOutput::Reset() {
    const Hold hold;
    The() = State();
}

}  // namespace engine
