#pragma once

#include <cairo.h>

#include <filesystem>
#include <string>
#include <vector>

class ISVCEncoder;

// An MP4 film without sound in the making. The same pictures always give the same file.
class Film {
public:
    // Even sizes only.
    Film(int width, int height, int picturesPerSecond);
    ~Film();
    Film(const Film&) = delete;
    Film& operator=(const Film&) = delete;

    // Of the film's size, with eight bits a colour.
    void Add(cairo_surface_t* picture);
    void Write(const std::filesystem::path& target) const;

private:
    std::string Movie(std::size_t firstPicture) const;

    int m_width, m_height, m_rate;
    ISVCEncoder* m_encoder = nullptr;
    std::string m_sequence, m_pictures;  // what a player must know before it begins
    std::vector<std::string> m_packets;
};
