/*
 * Opens font files with FreeType, measures their letters and draws them into the shared glyph
 * sheets. A shared list of fonts grows on demand: the game's fonts are loaded at the first search,
 * and system fonts are opened one by one only when the search runs past the end of the list. Texts
 * pick a font for each letter with For, then ask that font for advances and glyphs. Both are kept
 * in the font after the first request, failures included.
 */
#include "engine/ui/Font.h"

#include <fmt/format.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <algorithm>
#include <stdexcept>

#include "engine/device/Console.h"
#include "engine/resource/Resources.h"
#include "engine/ui/GlyphSheet.h"

namespace engine {
namespace {

// Stand-ins where the game's own fonts are missing or lack a letter.
constexpr const char* SystemFonts[] = {
    "/usr/share/fonts/truetype/comfortaa/Comfortaa-Bold.ttf",
    "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf",
    "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc",
    "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc",
    "/system/fonts/Roboto-Regular.ttf",
    "/system/fonts/NotoSansCJK-Regular.ttc",
};

// Started at the first use and shared by all fonts. If the start throws, the static stays unset
// and the next call tries again.
std::shared_ptr<FT_LibraryRec_> Library() {
    static const std::shared_ptr<FT_LibraryRec_> library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made) != 0) throw std::runtime_error("FreeType can't be started");
        return std::shared_ptr<FT_LibraryRec_>(made, [](FT_Library old) { FT_Done_FreeType(old); });
    }();
    return library;
}

// The fonts of the game and, as far as they were needed, of the system.
struct State {
    // In the order in which they are searched. The list owns them, so a plain pointer or reference
    // from FontAt or For may outlive its font after Reset.
    std::vector<std::shared_ptr<Font>> fonts;
    bool hasOwn = false;
    // Index of the next system font to try. It also moves past files that are absent or
    // unreadable, so that none is tried twice.
    std::size_t systemFontsTried = 0;
};

State& The() {
    static State state;
    return state;
}

// The next font that may stand in for another; null after the last.
const Font* FontAt(std::size_t index) {
    State& state = The();
    // The flag is set even if the folder holds no fonts, so it is searched once until Reset.
    if (!std::exchange(state.hasOwn, true)) {
        state.fonts = Resources::LoadAll<Font>("Fonts/");
        // The game's own letters come first, then those of other languages.
        std::stable_partition(state.fonts.begin(), state.fonts.end(),
                              [](const auto& font) { return font->GetPath() == "Fonts/Latin"; });
    }
    // With two fonts in the list, index 1 opens nothing, while index 2 tries system files until
    // one opens or the names run out.
    while (index >= state.fonts.size() && state.systemFontsTried < std::size(SystemFonts)) {
        const char* file = SystemFonts[state.systemFontsTried++];
        if (!std::filesystem::exists(file)) continue;
        if (auto font = Font::Open(file)) state.fonts.push_back(std::move(font));
    }
    return index < state.fonts.size() ? state.fonts[index].get() : nullptr;
}

}  // namespace

// Keeps the library alive as long as its face. The destructor's body runs before the members go,
// so the face is closed before its library can be, even for a font that outlives the statics.
struct Font::File {
    std::shared_ptr<FT_LibraryRec_> library;
    FT_Face face = nullptr;
    ~File() {
        if (face) FT_Done_Face(face);
    }
};

std::shared_ptr<Font> Font::Open(const std::filesystem::path& path) {
    auto file = std::make_unique<File>();
    file->library = Library();
    // Index 0 takes the first font of a collection such as a .ttc file. Fonts of fixed bitmaps are
    // refused, because glyphs are drawn from outlines at any size. A face that was opened and then
    // refused is closed by File's destructor.
    if (FT_New_Face(file->library.get(), path.c_str(), 0, &file->face) != 0 ||
        !FT_IS_SCALABLE(file->face)) {
        Console::Error(fmt::format("{} can't be read as a font", path.string()));
        return nullptr;
    }
    return std::shared_ptr<Font>(new Font(std::move(file)));
}

// Divides by the units of the em square to get measures for size 1. FreeType counts the descender
// as negative below the base line, so it is turned round: with 2048 units, 1900 and -500 become
// about 0.93 and 0.24.
Font::Font(std::unique_ptr<File> file) : m_file(std::move(file)) {
    const auto units = static_cast<float>(m_file->face->units_per_EM);
    m_ascent = static_cast<float>(m_file->face->ascender) / units;
    m_descent = static_cast<float>(-m_file->face->descender) / units;
}

// Defined here because File is incomplete in the header, and unique_ptr needs the whole type to
// delete it.
Font::~Font() = default;

std::shared_ptr<Font> Font::Default() {
    // Also fills the list, so that front() exists. That is Fonts/Latin if it was loaded, else
    // another font of the game, and a system font only when the game has none.
    if (!FontAt(0))
        throw std::runtime_error("There is no font: neither Fonts/Latin nor one of the system's.");
    return The().fonts.front();
}

const Font& Font::For(char32_t letter) const {
    // The game's own font writes Russian as by hand, where a child takes "т" for "m".
    const auto isWrittenBy = [letter](const Font& font) {
        const bool isCyrillic = letter >= 0x400 && letter < 0x530;
        return font.Has(letter) && !(isCyrillic && font.GetPath() == "Fonts/Latin");
    };
    // Spaces and control characters never cause a search. This font is asked before the shared
    // list.
    if (letter <= ' ' || isWrittenBy(*this)) return *this;
    for (std::size_t i = 0; const Font* other = FontAt(i); ++i)
        if (isWrittenBy(*other)) return *other;
    // Fonts/Latin thus still writes its own Cyrillic letters when no other font has them.
    return *this;
}

bool Font::Has(char32_t letter) const {
    return FT_Get_Char_Index(m_file->face, letter) != 0;
}

float Font::GetAdvance(char32_t letter) const {
    const auto [known, isNew] = m_advances.try_emplace(letter, 0.0f);
    FT_Face face = m_file->face;
    // Unscaled metrics are in font units, so one value serves all sizes: 1024 of 2048 units gives
    // 0.5, which is 10 pixels at size 20. A letter that fails to load keeps the advance 0.
    if (isNew && FT_Load_Char(face, letter, FT_LOAD_NO_SCALE) == 0)
        known->second = static_cast<float>(face->glyph->metrics.horiAdvance) /
                        static_cast<float>(face->units_per_EM);
    return known->second;
}

const Font::Glyph& Font::GetGlyph(char32_t letter, int pixels, int quarters) const {
    // The blank glyph is stored before drawing, so each early return below leaves it there and the
    // letter isn't tried again. References stay valid while other glyphs are added to the map.
    const auto [known, isNew] = m_glyphs.try_emplace({pixels, quarters, letter});
    Glyph& glyph = known->second;
    if (!isNew) return glyph;
    FT_Face face = m_file->face;
    FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(pixels));
    // Light hinting puts horizontal strokes on whole pixels and leaves the widths alone.
    if (FT_Load_Char(face, letter, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return glyph;
    const FT_GlyphSlot slot = face->glyph;
    // In 64ths of a pixel.
    if (!(face->style_flags & FT_STYLE_FLAG_BOLD))
        FT_Outline_Embolden(&slot->outline, static_cast<FT_Pos>(pixels) * 64 / 36);
    // A quarter of a pixel is 16 of these units, so 3 quarters shift by 48. It must come before
    // rendering, since a finished bitmap can't move by parts of a pixel.
    FT_Outline_Translate(&slot->outline, quarters * 16, 0);
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0) return glyph;
    const int width = static_cast<int>(slot->bitmap.width);
    const int height = static_cast<int>(slot->bitmap.rows);
    if (width == 0 || height == 0) return glyph;
    // The bitmap belongs to the face's only slot and is overwritten by the next letter, so it is
    // copied at once.
    auto place = GlyphSheet::Add(width, height, slot->bitmap.buffer, slot->bitmap.pitch);
    // FreeType gives the top edge above the base line. A top of 12 with a height of 16 puts the
    // lower edge at -4, below the line.
    glyph = {std::move(place.texture),
             place.uv,
             {slot->bitmap_left, slot->bitmap_top - height},
             {width, height}};
    return glyph;
}

// Fonts that others still hold live on with their glyphs. The next search loads the list afresh.
void Font::Reset() {
    The() = State();
}

}  // namespace engine
