/*
 * Gathers the quads and triangles that listeners draw over the cameras into one batch for the
 * frame. CollectOverlay empties the batch and points the shared `current` at it while listeners
 * and then the developers' windows draw. The drawing calls add to `current` and return at once
 * when it is null.
 */
#include "engine/render/Overlay.h"

#include "engine/render/OverlayBatch.h"

namespace engine {
namespace {
CanvasBatch* current = nullptr;
}  // namespace

Event<>& Overlay::Drawing() {
    static Event<> drawing;
    return drawing;
}

void CollectOverlay(CanvasBatch& batch) {
    batch.Clear();
    current = &batch;
    Overlay::Drawing().Invoke();
    MakeDeveloperWindows();
    current = nullptr;
}

void Overlay::DrawTexture(const Rect& rect, const std::shared_ptr<const Texture>& texture,
                          const Color& color) {
    if (!current) return;
    const Color32 tint(color);
    // The corners run lower left, upper left, upper right, lower right: clockwise, as Painter's
    // front face wants.
    current->AddQuad(texture, nullptr, std::nullopt,
                     {BatchVertex{{rect.x, rect.y, 0}, {0, 0}, tint},
                      BatchVertex{{rect.x, rect.y + rect.height, 0}, {0, 1}, tint},
                      BatchVertex{{rect.x + rect.width, rect.y + rect.height, 0}, {1, 1}, tint},
                      BatchVertex{{rect.x + rect.width, rect.y, 0}, {1, 0}, tint}});
}

void Overlay::DrawTriangles(const std::shared_ptr<const Texture>& texture,
                            const std::optional<Rect>& clip, std::span<const BatchVertex> vertices,
                            std::span<const std::uint32_t> corners) {
    if (current) current->Add(texture, nullptr, clip, vertices, corners);
}

}  // namespace engine
