#pragma once

#include <cairo.h>

#include <filesystem>
#include <functional>

#include "../Palette.h"

// A picture in the making. Every shape on it looks as if made of sugar paste: an ink outline, a lit
// side towards the upper left, and a lilac shade on the other.
class Easel {
public:
    // What a shape is made of.
    struct Paste {
        Colour top, bottom;   // runs from one to the other when they differ
        bool flat = false;    // no light and shade
        bool bare = false;    // no outline
        double blur = 0;      // more than 0: only a soft cloud of the colour, this many units wide
        double line = 0;      // more than 0: the path is a stroke of this width instead of an area
        bool inside = false;  // only where the last shape that isn't inside one itself is
    };
    using Path = std::function<void(cairo_t*)>;

    // The size in units; ink is the outline's width in units, pale moves a background away.
    Easel(double width, double height, double pixelsPerUnit, double ink, double pale);
    ~Easel();
    Easel(const Easel&) = delete;
    Easel& operator=(const Easel&) = delete;

    // Its transformation is in force for all shapes.
    cairo_t* Pen() { return m_Pen; }
    // The thick line around a whole figure: drawn for all its shapes before the first of them.
    void Outline(const Path& path, const Paste& paste);
    // A band of one colour around a figure, as around a sticker: drawn before everything else.
    void Rim(const Path& path, const Paste& paste, double width, Colour colour);
    void Shape(const Path& path, const Paste& paste);
    // Another picture of its width, at the lower edge.
    void Lay(const Easel& layer);
    void Write(const std::filesystem::path& target) const;

private:
    void Stroke(const Path& path, const Paste& paste, double width, Colour colour);
    Colour InkFor(const Paste& paste) const;
    Colour Fade(Colour colour) const;

    double m_Scale, m_Ink, m_Pale;
    cairo_surface_t* m_Surface;
    cairo_t* m_Pen;
    cairo_path_t* m_Outer = nullptr;
};
