/*
 * The constructor turns the text into measured letters and takes the colour tags out; Break then
 * walks over these letters, and Fit finds where each line ends. Lines are ranges of letter
 * indices, so the same letters can be broken again for another width. The letters point to their
 * fonts, which must outlive them.
 */
#include "engine/ui/TextLines.h"

#include <algorithm>

#include "engine/ui/Font.h"
#include "engine/ui/Utf8.h"

namespace engine {
namespace {

constexpr std::string_view ColorBegin = "<color=", ColorEnd = "</color>";

// Chinese characters, kana and what goes with them.
bool IsWrittenWithoutBlanks(char32_t letter) {
    return (letter >= 0x2E80 && letter < 0xA000) || (letter >= 0xF900 && letter < 0xFB00) ||
           (letter >= 0xFF00 && letter < 0xFFF0) || (letter >= 0x20000 && letter < 0x40000);
}

bool MayNotBegin(char32_t letter) {
    return std::u32string_view(U"、。，．：；？！）」』】〉》・ーっゃゅょッャュョ").find(letter) !=
           std::u32string_view::npos;
}

bool MayNotEnd(char32_t letter) {
    return std::u32string_view(U"（「『【〈《").find(letter) != std::u32string_view::npos;
}

}  // namespace

TextLines::TextLines(std::string_view text, const Font& font, bool withTags) {
    std::vector<Color> colors;
    const auto add = [&](std::string_view part) {
        for (const char32_t code : ToLetters(part)) {
            const Font& own = font.For(code);
            // Control characters such as line breaks get no width, so they don't push a line over
            // its limit.
            m_letters.push_back({code, colors.empty() ? std::nullopt : std::optional(colors.back()),
                                 &own, code < ' ' ? 0 : own.GetAdvance(code)});
        }
    };
    while (withTags) {
        // The nearer of both tags comes first. Without either, the search for '>' starts at the
        // end, finds nothing and ends the loop.
        const std::size_t tag = std::min(text.find(ColorBegin), text.find(ColorEnd));
        const std::size_t end = text.find('>', std::min(tag, text.size()));
        if (end == std::string_view::npos) break;
        const std::string_view word = text.substr(tag, end - tag);
        Color color;
        // Colours nest as a stack. A closing tag with nothing open, or an opening one whose colour
        // can't be read, stays in the text as written.
        if (word.starts_with("</") && !colors.empty()) {
            add(text.substr(0, tag));
            colors.pop_back();
        } else if (word.starts_with(ColorBegin) &&
                   Color::Parse(word.substr(ColorBegin.size()), color)) {
            add(text.substr(0, tag));
            colors.push_back(color);
        } else {
            add(text.substr(0, end + 1));  // no tag after all
        }
        text.remove_prefix(end + 1);
    }
    add(text);
}

bool TextLines::MayBreakBefore(std::size_t letter) const {
    if (letter == 0) return false;
    const char32_t before = m_letters[letter - 1].code, code = m_letters[letter].code;
    // Blanks stay at the end of the line before, where they don't count for its width.
    if (code == ' ') return false;
    if (before == ' ' || before == '-') return true;
    return (IsWrittenWithoutBlanks(before) || IsWrittenWithoutBlanks(code)) && !MayNotBegin(code) &&
           !MayNotEnd(before);
}

// The line that begins at a letter. It ends before a line break, at the end of the text, or where
// no more fits: at the last place for a break, and within a word that is too long for any line.
TextLines::Line TextLines::Fit(std::size_t begin, std::optional<float> width) const {
    Line line{begin, begin, 0}, spare = line;
    float pen = 0;
    for (std::size_t i = begin; i < m_letters.size() && m_letters[i].code != '\n'; ++i) {
        const Letter& letter = m_letters[i];
        // The place before this letter is noted before the letter is tested, so it can still serve
        // when this very letter is too wide. "ab cd" with advances of 1 and a width of 4 overflows
        // at the d and returns "ab " with width 2.
        if (i > begin && MayBreakBefore(i)) spare = line;
        pen += letter.advance;
        const bool isBlank = letter.code == ' ';
        // The first letter is taken even if it is too wide; otherwise Break would get an empty
        // line and never advance.
        if (width && pen > *width && !isBlank && i > begin) return spare.end > begin ? spare : line;
        line.end = i + 1;
        if (!isBlank) line.width = pen;
    }
    return line;
}

std::vector<TextLines::Line> TextLines::Break(std::optional<float> width) const {
    std::vector<Line> lines;
    for (std::size_t begin = 0;;) {
        lines.push_back(Fit(begin, width));
        begin = lines.back().end;
        if (begin == m_letters.size()) return lines;
        // The line break belongs to no line. One at the very end of the text still gives an empty
        // last line.
        if (m_letters[begin].code == '\n') ++begin;
    }
}

}  // namespace engine
