#pragma once

#include <memory>

#include "engine/object/Event.h"
#include "engine/render/CanvasBatch.h"

namespace engine {

// What is drawn over all cameras and canvases, made anew for each frame: transitions, developers'
// displays. Places are in pixels of the screen, from its lower left corner.
class Overlay {
public:
    // Raised in every frame that is drawn: listeners draw by the operations below, which do nothing
    // at any other time.
    static Event<>& Drawing();

    // A picture over a rectangle; none is a plain colour.
    static void DrawTexture(const Rect& rect, const std::shared_ptr<const Texture>& texture,
                            const Color& color = Color::White);
    // Triangles as in CanvasBatch::Add, with the clip rectangle in pixels.
    static void DrawTriangles(const std::shared_ptr<const Texture>& texture,
                              const std::optional<Rect>& clip,
                              std::span<const BatchVertex> vertices,
                              std::span<const std::uint32_t> corners);
};

}  // namespace engine
