#pragma once

#include <memory>
#include <optional>
#include <stop_token>
#include <string>
#include <vector>

#include "engine/render/Color32.h"
#include "engine/video/FilmFile.h"

class ISVCDecoder;

namespace engine {

// Unpacks the pictures of a film one after the other. Can be used from any core, by one at a time.
class FilmReader {
public:
    struct Picture {
        double time = 0;  // when it is shown, in seconds
        int width = 0, height = 0;
        std::vector<Color32> pixels;  // row by row from the lower edge
    };

    // From the bytes of an MP4 file. Raises std::runtime_error for what can't be played. There are
    // no more pictures as soon as nobody wants them.
    explicit FilmReader(std::string bytes, std::stop_token unwanted = {});

    // The next picture that is shown at that time or later, if the film has one. When it loops, the
    // first one follows on the last, and the time runs on.
    std::optional<Picture> Next(double from, bool loops);

private:
    struct Release {
        void operator()(ISVCDecoder* decoder) const;
    };
    struct Planes;
    void Begin();
    bool Unpack(Planes& planes);

    FilmFile m_film;
    std::stop_token m_unwanted;
    std::unique_ptr<ISVCDecoder, Release> m_decoder;
    std::size_t m_packet = 0, m_picture = 0;  // the next ones
    double m_start = 0;                       // of this turn
};

}  // namespace engine
