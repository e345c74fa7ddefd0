/*
 * Encodes interleaved samples as Vorbis and writes them as Ogg pages. Three header packets go out
 * first; then chunks of samples pass through the analysis state and become blocks, packets and at
 * last pages, which WritePage appends to the file. A chunk of size zero ends the stream.
 */
#include "Ogg.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace {

void WritePage(std::ofstream& file, const ogg_page& page) {
    file.write(reinterpret_cast<const char*>(page.header), page.header_len);
    file.write(reinterpret_cast<const char*>(page.body), page.body_len);
}

}  // namespace

void WriteOgg(const std::filesystem::path& target, const Samples& samples, float quality) {
    vorbis_info info;
    vorbis_info_init(&info);
    if (vorbis_encode_init_vbr(&info, samples.channels, Samples::Rate, quality) != 0)
        throw std::runtime_error("the encoder can't be set up");
    vorbis_comment comment;
    vorbis_comment_init(&comment);
    vorbis_dsp_state state;
    vorbis_analysis_init(&state, &info);
    vorbis_block block;
    vorbis_block_init(&state, &block);
    ogg_stream_state stream;
    ogg_stream_init(&stream, 1);

    std::ofstream file(target, std::ios::binary);
    ogg_page page;
    ogg_packet packets[3];
    vorbis_analysis_headerout(&state, &comment, &packets[0], &packets[1], &packets[2]);
    // The headers are flushed onto pages of their own, because in a Vorbis file the sound must
    // begin on a fresh page.
    for (ogg_packet& packet : packets) ogg_stream_packetin(&stream, &packet);
    while (ogg_stream_flush(&stream, &page)) WritePage(file, page);

    const std::size_t frames = samples.Frames();
    const std::size_t channels = static_cast<std::size_t>(samples.channels);
    for (std::size_t done = 0; !ogg_page_eos(&page);) {
        const std::size_t count = std::min<std::size_t>(1024, frames - done);
        if (count > 0) {
            float** buffer = vorbis_analysis_buffer(&state, static_cast<int>(count));
            // The encoder wants one array for each channel. With two channels and done = 1024,
            // buffer[1][0] takes values[2049].
            for (std::size_t i = 0; i < count; ++i)
                for (std::size_t c = 0; c < channels; ++c)
                    buffer[c][i] = samples.values[(done + i) * channels + c];
        }
        vorbis_analysis_wrote(&state, static_cast<int>(count));  // 0 says that this was all
        done += count;
        // One chunk may complete no block or several, so blocks are taken until none is ready.
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            ogg_packet packet;
            while (vorbis_bitrate_flushpacket(&state, &packet)) {
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page)) WritePage(file, page);
            }
        }
        if (count == 0) break;
    }
    while (ogg_stream_flush(&stream, &page)) WritePage(file, page);

    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    // Comes last, since the state refers to info until it is cleared.
    vorbis_info_clear(&info);
    // Stream errors stick, so a failed open or an earlier failed write shows here too, after the
    // encoder's memory is released.
    if (!file.flush()) throw std::runtime_error("can't write");
}
