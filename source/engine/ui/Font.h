#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <tuple>
#include <unordered_map>
#include <vector>

#include <glm/vec2.hpp>

#include "engine/render/Texture.h"
#include "engine/ui/RectTransform.h"

struct FT_FaceRec_;

namespace engine {

// The letters of a font file. Each is drawn once for every size in which it is shown. Fonts without
// a bold cut are thickened, so that all languages look like the game's own letters.
class Font : public Resource {
public:
    // A letter drawn at a size in pixels.
    struct Glyph {
        std::shared_ptr<Texture> texture;  // none for a blank
        Rect uv;
        glm::vec2 offset{0};  // from the pen to its lower left corner, in pixels
        glm::vec2 size{0};
    };

    // None, with a message, when the file isn't a font.
    static std::shared_ptr<Font> Open(const std::filesystem::path& file);
    ~Font() override;

    // What texts are written in unless they say otherwise: "Fonts/Latin", or a font of the system.
    static std::shared_ptr<Font> Default();
    // This font, or the first one that has the letter; this one again when none does.
    const Font& For(char32_t letter) const;

    bool Has(char32_t letter) const;
    // For letters of size 1: the way to the next one, and how far a line reaches above and below
    // its base.
    float GetAdvance(char32_t letter) const;
    float GetAscent() const { return m_ascent; }
    float GetDescent() const { return m_descent; }
    // Drawn with its pen so many quarters of a pixel to the right.
    const Glyph& GetGlyph(char32_t letter, int pixels, int quarters = 0) const;

    // Forgets which fonts there are.
    static void Reset();

private:
    struct File;

    explicit Font(std::unique_ptr<File> file);

    std::unique_ptr<File> m_file;
    float m_ascent, m_descent;
    mutable std::unordered_map<char32_t, float> m_advances;
    mutable std::map<std::tuple<int, int, char32_t>, Glyph> m_glyphs;
};

}  // namespace engine
