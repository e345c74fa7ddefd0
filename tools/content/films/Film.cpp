/*
 * Encodes cairo pictures as H.264 and wraps them in an MP4 put together by hand. Add turns a
 * picture into planes, has them compressed and keeps one packet for each call, with the parameter
 * sets apart. Write puts the packets first and after them the index from Movie. That index takes
 * the profile from the sequence's parameter set, so at least one picture must have been added.
 */
#include "Film.h"

#include <wels/codec_api.h>

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace {

// Big-endian, as MP4 wants it: Number(640, 2) gives the bytes 2 and 128. Bits that don't fit the
// size are dropped.
std::string Number(std::uint64_t number, int size = 4) {
    std::string bytes;
    for (int i = size - 1; i >= 0; --i) bytes += static_cast<char>(number >> 8 * i);
    return bytes;
}

std::string Box(const std::string& name, const std::string& content) {
    return Number(content.size() + 8) + name + content;
}

std::string Zeros(int count) {
    return std::string(static_cast<std::size_t>(count), '\0');
}

// Sizes are stretched and turned by nothing.
std::string PlainMatrix() {
    // 0x10000 is 1 in 16.16 fixed point; the last entry has 30 bits for the fraction, so there 1
    // is 0x40000000.
    return Number(0x10000) + Zeros(12) + Number(0x10000) + Zeros(12) + Number(0x40000000);
}

// Brightness for each pixel, colours for each four, as films have them.
std::vector<unsigned char> Planes(cairo_surface_t* picture, int width, int height) {
    cairo_surface_flush(picture);
    const unsigned char* pixels = cairo_image_surface_get_data(picture);
    const int stride = cairo_image_surface_get_stride(picture);
    std::vector<unsigned char> planes;
    const auto add = [&](int x, int y, int red, int green, int blue, int base) {
        const unsigned char* pixel = pixels + static_cast<std::ptrdiff_t>(y) * stride + 4 * x;
        // On little-endian machines blue is the first byte of a pixel. White sums to 220 * 255 =
        // 56100, which makes 219 after rounding and 235 with the base, the top of the video range.
        const int sum = red * pixel[2] + green * pixel[1] + blue * pixel[0];
        planes.push_back(static_cast<unsigned char>(std::clamp((sum + 128) / 256 + base, 0, 255)));
    };
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) add(x, y, 66, 129, 25, 16);
    // The upper left pixel of four gives the colour for them all. The weights add up to 0, so
    // greys come out as 128.
    for (const auto& [red, green, blue] : {std::tuple(-38, -74, 112), std::tuple(112, -94, -18)})
        for (int y = 0; y < height; y += 2)
            for (int x = 0; x < width; x += 2) add(x, y, red, green, blue, 128);
    return planes;
}

}  // namespace

Film::Film(int width, int height, int picturesPerSecond)
    : m_width(width), m_height(height), m_rate(picturesPerSecond) {
    if (WelsCreateSVCEncoder(&m_encoder) != 0) throw std::runtime_error("no encoder for films");
    SEncParamExt param;
    m_encoder->GetDefaultParams(&param);
    param.iPicWidth = width;
    param.iPicHeight = height;
    param.fMaxFrameRate = static_cast<float>(picturesPerSecond);
    // Without rate control the fixed iDLayerQp below decides the quality. Skipping is off as well,
    // since a picture left out would still count as a packet.
    param.iRCMode = RC_OFF_MODE;
    param.bEnableFrameSkip = false;
    param.iMultipleThreadIdc = 1;
    SSpatialLayerConfig& layer = param.sSpatialLayers[0];
    layer.iVideoWidth = width;
    layer.iVideoHeight = height;
    layer.fFrameRate = param.fMaxFrameRate;
    layer.iDLayerQp = 26;
    if (m_encoder->InitializeExt(&param) != 0) throw std::runtime_error("the encoder fails");
}

Film::~Film() {
    if (!m_encoder) return;
    m_encoder->Uninitialize();
    WelsDestroySVCEncoder(m_encoder);
}

void Film::Add(cairo_surface_t* picture) {
    std::vector<unsigned char> planes = Planes(picture, m_width, m_height);
    SSourcePicture source = {};
    source.iColorFormat = videoFormatI420;
    source.iPicWidth = m_width;
    source.iPicHeight = m_height;
    source.iStride[0] = m_width;
    source.iStride[1] = source.iStride[2] = m_width / 2;
    source.pData[0] = planes.data();
    source.pData[1] = source.pData[0] + m_width * m_height;
    source.pData[2] = source.pData[1] + m_width * m_height / 4;
    // In milliseconds, counted by the packets so far: at 15 a second the third picture gets 2 *
    // 1000 / 15 = 133.
    source.uiTimeStamp = static_cast<long long>(m_packets.size()) * 1000 / m_rate;
    SFrameBSInfo result = {};
    if (m_encoder->EncodeFrame(&source, &result) != 0) throw std::runtime_error("can't encode");

    std::string packet;
    for (int i = 0; i < result.iLayerNum; ++i) {
        const SLayerBSInfo& layer = result.sLayerInfo[i];
        const char* bytes = reinterpret_cast<const char*>(layer.pBsBuf);
        for (int part = 0; part < layer.iNalCount; ++part) {
            const int size = layer.pNalLengthInByte[part];
            const std::string content(bytes + 4, bytes + size);  // after the mark that begins it
            bytes += size;
            // The low five bits tell the unit's kind: 7 is the sequence's parameter set, 8 the
            // picture's. Both are kept for the index; other units join the packet with their
            // length in front instead of the start code.
            const int kind = content[0] & 31;
            if (kind == 7)
                m_sequence = content;
            else if (kind == 8)
                m_pictures = content;
            else
                packet += Number(content.size()) + content;
        }
    }
    m_packets.push_back(packet);
}

std::string Film::Movie(std::size_t firstPicture) const {
    // The time scale is the picture rate, so a picture lasts one tick and the duration is simply
    // the number of packets.
    const std::string count = Number(m_packets.size()), rate = Number(m_rate);
    const std::string wide = Number(m_width, 2), high = Number(m_height, 2), none = Number(0);
    // 0xFF says that unit lengths take 4 bytes, which must match what Add writes, and 0xE1 that
    // one sequence set follows.
    const std::string facts = std::string("\1") + m_sequence.substr(1, 3) + "\xFF\xE1" +
                              Number(m_sequence.size(), 2) + m_sequence + '\1' +
                              Number(m_pictures.size(), 2) + m_pictures;
    const std::string format =
        Box("avc1", Zeros(6) + Number(1, 2) + Zeros(16) + wide + high + Number(0x480000) +
                        Number(0x480000) + none + Number(1, 2) + Zeros(32) + Number(24, 2) +
                        Number(0xFFFF, 2) + Box("avcC", facts));
    std::string sizes;
    for (const std::string& packet : m_packets) sizes += Number(packet.size());
    // The packets lie back to back in one chunk that begins at firstPicture, so a player finds a
    // picture by adding up the sizes before it.
    const std::string tables = Box("stsd", none + Number(1) + format) +
                               Box("stts", none + Number(1) + count + Number(1)) +
                               Box("stss", none + Number(1) + Number(1)) +
                               Box("stsc", none + Number(1) + Number(1) + count + Number(1)) +
                               Box("stsz", none + none + count + sizes) +
                               Box("stco", none + Number(1) + Number(firstPicture));
    const std::string place = Box("dinf", Box("dref", none + Number(1) + Box("url ", Number(1))));
    const std::string media = Box(
        "mdia", Box("mdhd", Zeros(12) + rate + count + Number(0x55C40000)) +
                    Box("hdlr", Zeros(8) + "vide" + Zeros(13)) +
                    Box("minf", Box("vmhd", Number(1) + Zeros(8)) + place + Box("stbl", tables)));
    const std::string track =
        Box("trak", Box("tkhd", Number(3) + Zeros(8) + Number(1) + none + count + Zeros(16) +
                                    PlainMatrix() + wide + Zeros(2) + high + Zeros(2)) +
                        media);
    return Box("moov", Box("mvhd", Zeros(12) + rate + count + Number(0x10000) + Number(0x100, 2) +
                                       Zeros(10) + PlainMatrix() + Zeros(24) + Number(2)) +
                           track);
}

void Film::Write(const std::filesystem::path& target) const {
    std::string packets;
    for (const std::string& packet : m_packets) packets += packet;
    const std::string head = Box("ftyp", "isom" + Number(512) + "isomavc1mp41");
    std::ofstream file(target, std::ios::binary);
    // ftyp takes 28 bytes and mdat's own header 8, so the first packet lies at 36. Anything put
    // between them must be added to that number.
    file << head << Box("mdat", packets) << Movie(head.size() + 8);
    if (!file.flush()) throw std::runtime_error("can't write");
}
