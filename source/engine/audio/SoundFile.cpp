/*
 * Unpacks OGG files through vorbisfile and WAV files through SDL, and converts the samples to the
 * form asked for with an SDL audio stream. SoundFile does this for a whole file at once.
 * SoundStream keeps the decoder and the converter in its Parts and unpacks only about as much as
 * each Read needs. Samples go from Ogg or Wave into Converter::Put and come out through Take;
 * Finish must follow the last Put, or the converter may keep back its tail.
 */
#include "engine/audio/SoundFile.h"

#include <SDL.h>
#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <memory>

namespace engine {
namespace {

constexpr int PieceLength = 4096;

// An OGG file that is being read.
class Ogg {
public:
    // Only a reference to the bytes is kept, so they must outlive this object. The library holds
    // on to this address for its callbacks, which is why an Ogg can't be copied.
    explicit Ogg(const std::string& bytes) : m_source{bytes} {
        const ov_callbacks callbacks{&Ogg::Read, &Ogg::Seek, nullptr, &Ogg::Tell};
        m_isOpen = ov_open_callbacks(this, &m_file, nullptr, 0, callbacks) == 0;
    }
    ~Ogg() {
        if (m_isOpen) ov_clear(&m_file);
    }
    Ogg(const Ogg&) = delete;
    Ogg& operator=(const Ogg&) = delete;

    bool IsOpen() const { return m_isOpen; }
    double Length() { return ov_time_total(&m_file, -1); }
    SoundForm Form() {
        const vorbis_info* info = ov_info(&m_file, -1);
        return {AUDIO_S16SYS, info->channels, static_cast<int>(info->rate)};
    }
    bool GoTo(double seconds) { return ov_time_seek(&m_file, seconds) == 0; }
    // The bytes of the next samples; none at the end, and where it can't be read on.
    int Next(char* piece, int length) {
        // Signed 16-bit samples in the machine's own byte order, as Form declares them.
        constexpr int BigEndian = SDL_BYTEORDER == SDL_BIG_ENDIAN, Width = 2, Signed = 1;
        int part = 0;
        long count = 0;
        // A hole is a gap in the data, after which reading can go on. Other errors are negative
        // too and become 0, the same as the end.
        do count = ov_read(&m_file, piece, length, BigEndian, Width, Signed, &part);
        while (count == OV_HOLE);
        return static_cast<int>(std::max(count, 0l));
    }

private:
    static std::size_t Read(void* target, std::size_t size, std::size_t count, void* self) {
        auto& [bytes, place] = static_cast<Ogg*>(self)->m_source;
        const std::size_t length = std::min(size * count, bytes.size() - place);
        std::memcpy(target, bytes.data() + place, length);
        place += length;
        // Like fread, it counts whole items, not bytes.
        return size ? length / size : 0;
    }
    static int Seek(void* self, ogg_int64_t offset, int from) {
        auto& [bytes, place] = static_cast<Ogg*>(self)->m_source;
        const auto size = static_cast<ogg_int64_t>(bytes.size());
        if (from == SEEK_CUR) offset += static_cast<ogg_int64_t>(place);
        if (from == SEEK_END) offset += size;
        // Keeps place within the bytes; Read subtracts it from their size, which would wrap around
        // otherwise.
        if (offset < 0 || offset > size) return -1;
        place = static_cast<std::size_t>(offset);
        return 0;
    }
    static long Tell(void* self) {
        return static_cast<long>(static_cast<Ogg*>(self)->m_source.place);
    }

    struct Source {
        const std::string& bytes;
        std::size_t place = 0;  // from where it is read on
    };
    Source m_source;
    OggVorbis_File m_file{};
    bool m_isOpen = false;
};

// A WAV file's samples.
struct Wave {
    explicit Wave(const std::string& bytes) {
        if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1,
                            &spec, &samples, &length))
            samples = nullptr;
    }
    ~Wave() { SDL_FreeWAV(samples); }
    Wave(const Wave&) = delete;
    Wave& operator=(const Wave&) = delete;

    SDL_AudioSpec spec{};
    Uint8* samples = nullptr;
    Uint32 length = 0;
};

// Puts samples into another form.
class Converter {
public:
    // When SDL can't make a stream for the two forms, nothing goes in and nothing comes out.
    Converter(const SoundForm& from, const SoundForm& to)
        : m_stream(SDL_NewAudioStream(from.format, static_cast<Uint8>(from.channels), from.rate,
                                      to.format, static_cast<Uint8>(to.channels), to.rate),
                   &SDL_FreeAudioStream) {}

    void Put(const void* samples, int length) {
        if (m_stream) SDL_AudioStreamPut(m_stream.get(), samples, length);
    }
    // That was all.
    void Finish() {
        if (m_stream) SDL_AudioStreamFlush(m_stream.get());
    }
    std::size_t Ready() const {
        const int ready = m_stream ? SDL_AudioStreamAvailable(m_stream.get()) : 0;
        return static_cast<std::size_t>(std::max(ready, 0));
    }
    std::size_t Take(std::uint8_t* samples, std::size_t size) {
        const int taken =
            m_stream ? SDL_AudioStreamGet(m_stream.get(), samples, static_cast<int>(size)) : 0;
        return static_cast<std::size_t>(std::max(taken, 0));
    }

private:
    std::unique_ptr<SDL_AudioStream, void (*)(SDL_AudioStream*)> m_stream;
};

}  // namespace

bool SoundFile::IsOgg(const std::string& bytes) {
    return bytes.starts_with("OggS");
}

double SoundFile::Length(const std::string& bytes) {
    if (IsOgg(bytes)) {
        Ogg file(bytes);
        return file.IsOpen() ? std::max(file.Length(), 0.0) : 0;
    }
    const Wave wave(bytes);
    // Bytes in one sample of all channels: 16 bits in stereo make 4, so 176400 bytes at 44100 a
    // second last 1 second. It can be 0 for a file that failed to load, so samples is checked
    // before dividing.
    const int frame = SDL_AUDIO_BITSIZE(wave.spec.format) / 8 * wave.spec.channels;
    return wave.samples ? static_cast<double>(wave.length) / frame / wave.spec.freq : 0;
}

std::vector<std::uint8_t> SoundFile::Unpack(const std::string& bytes, const SoundForm& form) {
    const auto finish = [](Converter& converter) {
        converter.Finish();
        std::vector<std::uint8_t> samples(converter.Ready());
        samples.resize(converter.Take(samples.data(), samples.size()));
        return samples;
    };
    if (IsOgg(bytes)) {
        Ogg file(bytes);
        if (!file.IsOpen()) return {};
        Converter converter(file.Form(), form);
        char piece[PieceLength];
        while (const int length = file.Next(piece, PieceLength)) converter.Put(piece, length);
        return finish(converter);
    }
    const Wave wave(bytes);
    if (!wave.samples) return {};
    Converter converter({wave.spec.format, wave.spec.channels, wave.spec.freq}, form);
    converter.Put(wave.samples, static_cast<int>(wave.length));
    return finish(converter);
}

// The order of the fields matters: file reads from the string that bytes keeps alive, and
// converter asks file for its form. A file that didn't open counts as ended from the start, so
// Read gives only zeros.
struct SoundStream::Parts {
    Parts(std::shared_ptr<const std::string> source, const SoundForm& form, bool repeats)
        : bytes(std::move(source)),
          file(*bytes),
          converter(file.IsOpen() ? file.Form() : form, form),
          loops(repeats),
          hasEnded(!file.IsOpen()) {}

    void ReadOn() {
        char piece[PieceLength];
        int length = file.Next(piece, PieceLength);
        // At the end a loop goes back and reads on at once, without finishing the converter
        // between rounds. If even the beginning yields nothing, the stream ends; otherwise Read
        // would circle forever.
        if (length == 0 && loops && file.GoTo(0)) length = file.Next(piece, PieceLength);
        if (length > 0) return converter.Put(piece, length);
        converter.Finish();
        hasEnded = true;
    }

    std::shared_ptr<const std::string> bytes;
    Ogg file;
    Converter converter;
    bool loops;
    bool hasEnded;
};

SoundStream::SoundStream(std::shared_ptr<const std::string> ogg, const SoundForm& form, bool loops)
    : m_parts(std::make_unique<Parts>(std::move(ogg), form, loops)) {}
SoundStream::~SoundStream() = default;

// Unpacks until size bytes are ready or the file has ended; what a piece gives beyond that waits
// in the converter for the next call.
void SoundStream::Read(std::uint8_t* samples, std::size_t size) {
    while (!m_parts->hasEnded && m_parts->converter.Ready() < size) m_parts->ReadOn();
    const std::size_t taken = m_parts->converter.Take(samples, size);
    std::fill(samples + taken, samples + size, 0);
}

}  // namespace engine
