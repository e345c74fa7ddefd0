/*
 * Turns the packets of a film into coloured pictures, one for each call of Next. Next lets Unpack
 * fill the planes, gives them their time, drops those before the wanted time and converts just the
 * one it returns. Begin makes a fresh decoder and sets both counters to 0, at construction and
 * again for each turn of a looping film, while m_start holds the length of the turns already
 * played. The stop token is looked at before each packet, so an unwanted reader ends without a
 * picture.
 */
#include "engine/video/FilmReader.h"

#include <wels/codec_api.h>

#include <algorithm>
#include <stdexcept>

namespace engine {

// Brightness, and two of colour in half the size, as the decoder holds them.
struct FilmReader::Planes {
    // These point into memory of the decoder, so Convert has to copy the picture out before the
    // next call to the decoder.
    unsigned char* bytes[3] = {};
    SBufferInfo info = {};

    bool IsPicture() const { return info.iBufferStatus == 1 && bytes[0]; }
    Picture Convert() const;
};

namespace {

// How much of the two colours makes red, green and blue, in 1/256.
struct Mix {
    int red, greenBlue, greenRed, blue;
};
constexpr Mix Small{409, 100, 208, 516}, Large{459, 55, 136, 541};
constexpr int LargeHeight = 720;  // from here on films are coloured for large screens

std::uint8_t Clamp(int value) {
    return static_cast<std::uint8_t>(std::clamp(value >> 8, 0, 255));
}

}  // namespace

FilmReader::Picture FilmReader::Planes::Convert() const {
    const SSysMEMBuffer& form = info.UsrData.sSystemBuffer;
    Picture picture{0, form.iWidth, form.iHeight, {}};
    picture.pixels.resize(static_cast<std::size_t>(picture.width) * picture.height);
    const Mix& mix = picture.height < LargeHeight ? Small : Large;
    Color32* pixel = picture.pixels.data();
    // The planes begin with the upper row and a Picture with the lower one, so the rows are taken
    // in reverse.
    for (int y = picture.height - 1; y >= 0; --y) {
        const unsigned char* light = bytes[0] + static_cast<std::ptrdiff_t>(y) * form.iStride[0];
        // One colour sample serves two by two pixels, and both colours share the second stride.
        const std::ptrdiff_t half = static_cast<std::ptrdiff_t>(y / 2) * form.iStride[1];
        for (int x = 0; x < picture.width; ++x) {
            // The 128 rounds, as Clamp shifts by 8 bits: brightness 16 gives 128 >> 8 = 0, and 235
            // gives 65390 >> 8 = 255.
            const int l = 298 * (light[x] - 16) + 128;
            const int b = bytes[1][half + x / 2] - 128, r = bytes[2][half + x / 2] - 128;
            *pixel++ =
                Color32(Clamp(l + mix.red * r), Clamp(l - mix.greenBlue * b - mix.greenRed * r),
                        Clamp(l + mix.blue * b));
        }
    }
    return picture;
}

void FilmReader::Release::operator()(ISVCDecoder* decoder) const {
    decoder->Uninitialize();
    WelsDestroyDecoder(decoder);
}

FilmReader::FilmReader(std::string bytes, std::stop_token unwanted)
    : m_film(std::move(bytes)), m_unwanted(std::move(unwanted)) {
    Begin();
}

void FilmReader::Begin() {
    m_packet = m_picture = 0;
    ISVCDecoder* decoder = nullptr;
    m_decoder.reset();
    if (WelsCreateDecoder(&decoder) != 0) throw std::runtime_error("there is no decoder");
    // Owned before it is initialized, so that a throw further down still releases it.
    m_decoder.reset(decoder);
    int quiet = WELS_LOG_QUIET;
    decoder->SetOption(DECODER_OPTION_TRACE_LEVEL, &quiet);
    SDecodingParam param = {};
    param.eEcActiveIdc = ERROR_CON_SLICE_COPY;
    param.sVideoProperty.eVideoBsType = VIDEO_BITSTREAM_AVC;
    if (decoder->Initialize(&param) != 0) throw std::runtime_error("the decoder fails");
}

// Feeds packets until one yields a picture. Once they have run out, each call fetches one of the
// pictures held back, and false means that none is left or that a stop was asked for.
bool FilmReader::Unpack(Planes& planes) {
    while (m_packet < m_film.CountPackets()) {
        if (m_unwanted.stop_requested()) return false;
        const std::string packet = m_film.GetPacket(m_packet++);
        planes = {};
        m_decoder->DecodeFrameNoDelay(reinterpret_cast<const unsigned char*>(packet.data()),
                                      static_cast<int>(packet.size()), planes.bytes, &planes.info);
        if (planes.IsPicture()) return true;
    }
    // Pictures that were waiting for others.
    planes = {};
    m_decoder->FlushFrame(planes.bytes, &planes.info);
    return planes.IsPicture();
}

std::optional<FilmReader::Picture> FilmReader::Next(double from, bool loops) {
    Planes planes;
    while (true) {
        if (!Unpack(planes)) {
            // A turn without a single picture ends the film even when it loops, or this would go
            // round forever.
            if (!loops || m_picture == 0 || m_unwanted.stop_requested()) return std::nullopt;
            m_start += m_film.GetLength();
            Begin();
            continue;
        }
        const std::vector<double>& times = m_film.GetTimes();
        // Skipped pictures are counted too, which keeps the index in step with the times. Should
        // the decoder give more pictures than there are times, the rest get the last time. In the
        // second turn of a film of 10 seconds, the picture at 0.5 is due at 10.5.
        const double time = m_start + times[std::min(m_picture++, times.size() - 1)];
        if (time < from) continue;
        Picture picture = planes.Convert();
        picture.time = time;
        return picture;
    }
}

}  // namespace engine
