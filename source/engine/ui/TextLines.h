#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/object/Color.h"

namespace engine {

class Font;

// A text taken apart into letters and put into lines. All lengths are for letters of size 1.
class TextLines {
public:
    struct Letter {
        char32_t code;
        std::optional<Color> color;
        const Font* font;
        float advance;
    };
    struct Line {
        std::size_t begin = 0, end = 0;  // among the letters
        float width = 0;                 // without blanks at its end
    };

    TextLines() = default;
    // With tags, "<color=#RRGGBB>...</color>" colours what it encloses.
    TextLines(std::string_view text, const Font& font, bool withTags);

    const std::vector<Letter>& Letters() const { return m_letters; }
    // Breaks where the text does, and, with a width, between words and between the letters of
    // languages that write without blanks.
    std::vector<Line> Break(std::optional<float> width) const;

private:
    bool MayBreakBefore(std::size_t letter) const;
    Line Fit(std::size_t begin, std::optional<float> width) const;

    std::vector<Letter> m_letters;
};

}  // namespace engine
