#pragma once

#include <memory>

#include "engine/render/Texture.h"
#include "engine/ui/RectTransform.h"

namespace engine {

// Where the drawn letters of all fonts lie side by side: textures that are filled row by row, a new
// one when the last is full. Letters keep the textures alive.
class GlyphSheet {
public:
    struct Place {
        std::shared_ptr<Texture> texture;
        Rect uv;
    };

    // A picture of how much each pixel is covered, its upper row first.
    static Place Add(int width, int height, const unsigned char* coverage, int bytesPerRow);
    static void Reset();
};

}  // namespace engine
