/*
 * Packs an image from memory into PNG bytes with libpng, whose output a callback appends to a
 * string.
 */
#include "engine/render/Png.h"

#include <png.h>

#include <stdexcept>

namespace engine {
namespace {

// libpng requires that an error handler doesn't return, so this one leaves by an exception.
void Fail(png_structp, png_const_charp message) {
    throw std::runtime_error(std::string("a PNG file can't be made: ") + message);
}

}  // namespace

std::string EncodePng(const std::vector<Color32>& pixels, int width, int height, bool hasAlpha) {
    std::string bytes;
    bytes.reserve(pixels.size());
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, Fail, nullptr);
    png_infop info = png_create_info_struct(png);
    const auto write = [](png_structp from, png_bytep data, png_size_t size) {
        static_cast<std::string*>(png_get_io_ptr(from))
            ->append(reinterpret_cast<const char*>(data), size);
    };
    png_set_write_fn(png, &bytes, write, nullptr);
    png_set_IHDR(png, info, static_cast<png_uint_32>(width), static_cast<png_uint_32>(height), 8,
                 hasAlpha ? PNG_COLOR_TYPE_RGB_ALPHA : PNG_COLOR_TYPE_RGB, PNG_INTERLACE_NONE,
                 PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    png_set_compression_level(png, 1);
    // One fixed filter spares libpng the choice for each row; the bytes get more for it.
    png_set_filter(png, 0, PNG_FILTER_SUB);
    png_write_info(png, info);
    // Pixels have four bytes but an RGB file has three, so libpng drops the last. This must follow
    // png_write_info, since it depends on the colour type written there.
    if (!hasAlpha) png_set_filler(png, 0, PNG_FILLER_AFTER);
    // PNG begins at the top: with a height of 3, rows 2, 1, 0 are written.
    for (int y = height - 1; y >= 0; --y)
        png_write_row(
            png, reinterpret_cast<png_const_bytep>(&pixels[static_cast<std::size_t>(y) * width]));
    png_write_end(png, info);
    png_destroy_write_struct(&png, &info);
    return bytes;
}

}  // namespace engine
