/*
 * Packs the coverage of letters into the alpha of white textures, from left to right in rows. Add
 * first has MakeRoom set the position, then copies and uploads the pixels, and last moves the
 * position past the letter. That position is shared by all fonts. A full texture is only let go
 * here and lives on through the places that were handed out.
 */
#include "engine/ui/GlyphSheet.h"

#include <algorithm>

namespace engine {
namespace {

constexpr int SheetSize = 1024;
// Neighbours must not shine in when letters are drawn smaller or larger.
constexpr int Gap = 1;

struct State {
    std::shared_ptr<Texture> texture;
    // Where the next letter's lower left corner goes, and the height of the tallest letter in the
    // row so far.
    int x = 0, y = 0, rowHeight = 0;
};

State& The() {
    static State state;
    return state;
}

// Moves on to a place of that size.
void MakeRoom(int width, int height) {
    State& sheet = The();
    // On a sheet 1024 wide with x at 1000, a width of 23 still fits with its gap, while 24 starts
    // a new row.
    if (sheet.texture && sheet.x + width + Gap > sheet.texture->GetWidth()) {
        sheet.x = Gap;
        sheet.y += sheet.rowHeight + Gap;
        sheet.rowHeight = 0;
    }
    if (sheet.texture && sheet.y + height + Gap <= sheet.texture->GetHeight()) return;
    const int size = std::max({SheetSize, width + 2 * Gap, height + 2 * Gap});
    sheet = {std::make_shared<Texture>(size, size, Color32(255, 255, 255, 0)), Gap, Gap, 0};
}

}  // namespace

GlyphSheet::Place GlyphSheet::Add(int width, int height, const unsigned char* coverage,
                                  int bytesPerRow) {
    MakeRoom(width, height);
    State& sheet = The();
    const int size = sheet.texture->GetWidth();
    auto& pixels = sheet.texture->EditPixels();
    // The picture starts with its upper row, but v grows upwards, so rows are turned over: of 3
    // rows, the first goes to sheet.y + 2. Rows of the source are bytesPerRow apart, which may be
    // more than the width.
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            pixels[static_cast<std::size_t>((sheet.y + height - 1 - y) * size + sheet.x + x)].a =
                coverage[y * bytesPerRow + x];
    sheet.texture->Upload();

    const float unit = 1 / static_cast<float>(size);
    // Must be taken before x moves on, as it describes the letter just written.
    const Place place{sheet.texture,
                      {static_cast<float>(sheet.x) * unit, static_cast<float>(sheet.y) * unit,
                       static_cast<float>(width) * unit, static_cast<float>(height) * unit}};
    sheet.x += width + Gap;
    sheet.rowHeight = std::max(sheet.rowHeight, height);
    return place;
}

void GlyphSheet::Reset() {
    The() = State();
}

}  // namespace engine
