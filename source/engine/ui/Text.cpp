/*
 * Text is measured and broken at letter size 1 and scaled only when it is placed, so a change of
 * size keeps the cached letters and their font. Arrange chooses the size, breaks the lines and
 * finds the foot of each; Fill, GetLetterPlace and GetShownSize all go through it and so agree.
 * Changes of the text or of the described fields must pass through Reread, which drops both
 * caches.
 */
#include "engine/ui/Text.h"

#include <algorithm>
#include <cmath>

#include <glm/common.hpp>

namespace engine {

glm::vec2 Share(Alignment alignment) {
    const int index = static_cast<int>(alignment);
    // The enumerators run row by row from the upper left, and this arithmetic depends on their
    // order. Right is 5, so column 2 and row 1 give (1, 0.5).
    return {static_cast<float>(index % 3) * 0.5f, 1 - static_cast<float>(index / 3) * 0.5f};
}

void Text::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields("text", m_text);
    fields("font", m_font);
    fields("fontSize", m_fontSize);
    fields("smallestSize", m_smallestSize);
    fields("lineSpacing", m_lineSpacing);
    fields("alignment", m_alignment);
    fields("wraps", m_wraps);
    fields("colorTags", m_colorTags);
    // Reading writes the fields directly, past the setters, so the caches may be stale.
    if (fields.IsReading()) Reread();
}

void Text::Reread() {
    // The letters hold bare pointers to fonts, so they are dropped together with the font they
    // were measured with.
    m_lines.reset();
    m_usedFont.reset();
    MarkChanged();
}

void Text::SetText(std::string text) {
    if (m_text == text) return;
    m_text = std::move(text);
    Reread();
}

void Text::SetFontSize(float size) {
    m_fontSize = size;
    MarkChanged();
}

void Text::SetAlignment(Alignment alignment) {
    m_alignment = alignment;
    MarkChanged();
}

void Text::SetSmallestSize(float size) {
    m_smallestSize = size;
    MarkChanged();
}

const Font& Text::GetFont() const {
    if (!m_usedFont) m_usedFont = m_font ? m_font : Font::Default();
    return *m_usedFont;
}

const TextLines& Text::GetLines() const {
    if (!m_lines) m_lines.emplace(m_text, GetFont(), m_colorTags);
    return *m_lines;
}

float Text::GetLineHeight() const {
    return (GetFont().GetAscent() + GetFont().GetDescent()) * m_lineSpacing;
}

std::optional<float> Text::WidthAt(float width, float size) const {
    // Rounding must not break a line that was measured to fit.
    return m_wraps ? std::optional(width / size + 1e-4f) : std::nullopt;
}

glm::vec2 Text::GetNeededSize(std::optional<float> width) const {
    // This measures at the full font size, even when a smallest size is set. An empty text still
    // has one line and needs its height.
    const auto lines = GetLines().Break(width ? WidthAt(*width, m_fontSize) : std::nullopt);
    float widest = 0;
    for (const TextLines::Line& line : lines) widest = std::max(widest, line.width);
    return glm::vec2(widest, static_cast<float>(lines.size()) * GetLineHeight()) * m_fontSize;
}

bool Text::Fits(const Rect& rect, float size) const {
    const auto lines = GetLines().Break(WidthAt(rect.width, size));
    const auto isIn = [&](const TextLines::Line& line) {
        // A line can be too wide despite wrapping, since Break puts at least one letter into each.
        return line.width * size <= rect.width + 0.01f;
    };
    return static_cast<float>(lines.size()) * GetLineHeight() * size <= rect.height + 0.01f &&
           std::all_of(lines.begin(), lines.end(), isIn);
}

Text::Arrangement Text::Arrange(const Rect& rect) const {
    float size = m_fontSize;
    if (m_smallestSize > 0 && !Fits(rect, size)) {
        // The largest whole size that fits.
        int low = static_cast<int>(m_smallestSize), high = static_cast<int>(std::ceil(size));
        // Here high is known not to fit, while low is taken without a test. From 10 and 32, if 24
        // is the largest that fits, the steps are 21, 26, 23, 24, 25 and low ends at 24. If
        // nothing fits, the smallest size remains and the text stands over.
        while (high - low > 1) {
            const int middle = (low + high) / 2;
            (Fits(rect, static_cast<float>(middle)) ? low : high) = middle;
        }
        size = static_cast<float>(low);
    }
    Arrangement placed{size, GetLines().Break(WidthAt(rect.width, size)), {}};
    const float lineHeight = GetLineHeight() * size;
    const float height = static_cast<float>(placed.lines.size()) * lineHeight;
    const glm::vec2 share = Share(m_alignment);
    // The top of the block less the ascent is the foot of the first line. Two lines of 20 in the
    // middle of a height of 100 reach from 30 to 70; with an ascent of 16 the feet are at 54 and
    // 34.
    float foot = rect.y + (rect.height - height) * share.y + height - GetFont().GetAscent() * size;
    for (const TextLines::Line& line : placed.lines) {
        // Each line is aligned by its own width, which leaves out blanks at its end. The feet keep
        // the same indices as the lines.
        placed.feet.push_back({rect.x + (rect.width - line.width * size) * share.x, foot});
        foot -= lineHeight;
    }
    return placed;
}

glm::vec2 Text::GetLetterPlace(std::size_t letter) const {
    const Arrangement placed = Arrange(GetRectTransform().GetRect());
    std::size_t i = 0;
    while (i + 1 < placed.lines.size() && placed.lines[i + 1].begin <= letter) ++i;
    glm::vec2 place = placed.feet[i];
    // Letters are counted without their colour tags. The limit at the line's end puts a line
    // break, or the place after the text, right behind the last letter.
    for (std::size_t j = placed.lines[i].begin; j < std::min(letter, placed.lines[i].end); ++j)
        place.x += GetLines().Letters()[j].advance * placed.size;
    return place;
}

void Text::Fill(CanvasBatch& mesh, const Rect& rect, float pixelsPerUnit) {
    if (m_text.empty()) return;
    const Arrangement placed = Arrange(rect);
    for (std::size_t i = 0; i < placed.lines.size(); ++i) {
        glm::vec2 pen = placed.feet[i];
        for (std::size_t j = placed.lines[i].begin; j < placed.lines[i].end; ++j) {
            const TextLines::Letter& letter = GetLines().Letters()[j];
            AddLetter(mesh, letter, pen, placed.size, pixelsPerUnit);
            // The pen stays unrounded; AddLetter rounds for drawing only, so the errors don't add
            // up along the line.
            pen.x += letter.advance * placed.size;
        }
    }
}

void Text::AddLetter(CanvasBatch& mesh, const TextLines::Letter& letter, const glm::vec2& pen,
                     float size, float pixelsPerUnit) const {
    const int pixels = std::max(1, static_cast<int>(std::lround(size * pixelsPerUnit)));
    // Corners lie on whole pixels, counted from the pivot. Between small letters that would show as
    // uneven gaps, so these are drawn for their place within the pixel.
    const float steps = pixels < 32 ? 4 : 1;
    const float column = std::round(pen.x * pixelsPerUnit * steps) / steps;
    const glm::vec2 whole(std::floor(column), std::round(pen.y * pixelsPerUnit));
    // At 10.6 pixels a small letter goes to 10.5, which is pixel 10 and quarter 2. For large
    // letters the column is whole and this is 0.
    const int quarters = static_cast<int>((column - whole.x) * 4);
    const Font::Glyph& glyph = letter.font->GetGlyph(letter.code, pixels, quarters);
    if (!glyph.texture) return;

    Color32 color = GetVertexColor();
    // A tag sets the colour but not the opacity, so coloured letters fade along with the rest.
    if (letter.color) color = Color32(letter.color->WithAlpha(color.ToColor().a));
    const glm::vec2 min = (whole + glyph.offset) / pixelsPerUnit;
    const glm::vec2 max = min + glyph.size / pixelsPerUnit;
    const Rect& uv = glyph.uv;
    mesh.AddQuad(glyph.texture, nullptr, std::nullopt,
                 {BatchVertex{{min, 0}, uv.Min(), color},
                  BatchVertex{{min.x, max.y, 0}, {uv.x, uv.y + uv.height}, color},
                  BatchVertex{{max, 0}, uv.Max(), color},
                  BatchVertex{{max.x, min.y, 0}, {uv.x + uv.width, uv.y}, color}});
}

}  // namespace engine
