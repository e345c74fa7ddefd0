#pragma once

#include <string>

#include "engine/ui/Font.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutPart.h"
#include "engine/ui/TextLines.h"

namespace engine {

// A place in a rectangle: where a text stands, or the cells of a grid.
enum class Alignment {
    UpperLeft,
    Upper,
    UpperRight,
    Left,
    Middle,
    Right,
    LowerLeft,
    Lower,
    LowerRight
};
// The same as shares of the room, from the lower left.
glm::vec2 Share(Alignment alignment);

// A text on a canvas. What doesn't fit stands over the rectangle.
class Text : public Graphic, public INeedsRoom {
public:
    void Describe(Fields& fields) override;

    const std::string& GetText() const { return m_text; }
    void SetText(std::string text);
    // The height of its letters, in units of the canvas.
    float GetFontSize() const { return m_fontSize; }
    void SetFontSize(float size);
    void SetAlignment(Alignment alignment);
    // Makes the letters as large as the rectangle allows, between this size and the font size; 0
    // for always the font size.
    void SetSmallestSize(float size);

    // How much room the text takes in lines of that width; without one, in its own lines.
    glm::vec2 GetNeededSize(std::optional<float> width) const override;
    glm::vec2 GetNativeSize() const override { return GetNeededSize(std::nullopt); }
    // The foot of a letter, or of the place after the last, in the object's own units.
    glm::vec2 GetLetterPlace(std::size_t letter) const;
    // How large the letters are now.
    float GetShownSize() const { return Arrange(GetRectTransform().GetRect()).size; }

    bool IsMadeOfPixels() const override { return true; }

protected:
    void Fill(CanvasBatch& mesh, const Rect& rect, float pixelsPerUnit) override;

private:
    // Where the lines stand.
    struct Arrangement {
        float size;
        std::vector<TextLines::Line> lines;
        std::vector<glm::vec2> feet;
    };

    void Reread();
    const Font& GetFont() const;
    const TextLines& GetLines() const;
    float GetLineHeight() const;
    std::optional<float> WidthAt(float width, float size) const;
    bool Fits(const Rect& rect, float size) const;
    Arrangement Arrange(const Rect& rect) const;
    void AddLetter(CanvasBatch& mesh, const TextLines::Letter& letter, const glm::vec2& pen,
                   float size, float pixelsPerUnit) const;

    std::string m_text;
    std::shared_ptr<Font> m_font;
    float m_fontSize = 32;
    float m_smallestSize = 0;
    float m_lineSpacing = 1;
    Alignment m_alignment = Alignment::Middle;
    bool m_wraps = true;
    bool m_colorTags = true;

    mutable std::shared_ptr<Font> m_usedFont;
    mutable std::optional<TextLines> m_lines;
};

}  // namespace engine
