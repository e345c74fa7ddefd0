#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/object/Rect.h"
#include "engine/render/Color32.h"

namespace engine {

class Camera;
class GpuBatch;
class Material;
class Texture;
class Transform;

// A corner of a triangle: its place in the world.
struct BatchVertex {
    glm::vec3 position{0};
    glm::vec2 uv{0};
    Color32 color{255, 255, 255, 255};
};

// Triangles with their textures, drawn in the order in which they were added: what a canvas, a
// sprite or a cloud of particles gives to a camera.
class CanvasBatch {
public:
    // Triangles that are drawn in one go.
    struct Run {
        std::shared_ptr<const Texture> texture;
        std::shared_ptr<const Material> material;
        std::optional<Rect> clip;
        std::uint32_t first = 0, count = 0;  // among the corners
    };

    // Without a texture they are plain; without a material they are drawn with the interface's own
    // ("UI/Default"), which multiplies texture and colour. The clip rectangle is in the world's X
    // and Y and cuts off what lies outside, for cameras that look along Z. Corners count from 0 in
    // the given vertices, three for each triangle; either side shows.
    void Add(const std::shared_ptr<const Texture>& texture,
             const std::shared_ptr<const Material>& material, const std::optional<Rect>& clip,
             std::span<const BatchVertex> vertices, std::span<const std::uint32_t> corners);
    // Two triangles: lower left, upper left, upper right, lower right.
    void AddQuad(const std::shared_ptr<const Texture>& texture,
                 const std::shared_ptr<const Material>& material, const std::optional<Rect>& clip,
                 const std::array<BatchVertex, 4>& corners);
    void Clear();

    const std::vector<BatchVertex>& Vertices() const { return m_vertices; }
    const std::vector<std::uint32_t>& Corners() const { return m_corners; }
    const std::vector<Run>& Runs() const { return m_runs; }
    // Changes with everything that is added or cleared.
    std::uint32_t Version() const { return m_version; }

    CanvasBatch();
    ~CanvasBatch();
    // For drawing.
    GpuBatch& GetGpu() const;

private:
    std::vector<BatchVertex> m_vertices;
    std::vector<std::uint32_t> m_corners;
    std::vector<Run> m_runs;
    std::uint32_t m_version = 1;
    mutable std::unique_ptr<GpuBatch> m_gpu;
};

// A canvas as cameras see it: the interface's canvas derives from this and is known from its
// construction to its end. A camera draws its canvases in their order. Among them are the
// see-through objects that it sees, sprites and particles: what hangs below a canvas goes with that
// canvas's order, and by depth lies before or behind its plane.
class CanvasSource {
public:
    CanvasSource();
    virtual ~CanvasSource();
    CanvasSource(const CanvasSource&) = delete;
    CanvasSource& operator=(const CanvasSource&) = delete;

    // What to draw, with every change made until now; null while the canvas isn't shown. It must
    // stay until the next call.
    virtual const CanvasBatch* GetBatch() = 0;
    // Its object: its plane, and the layer by which cameras see it.
    virtual const Transform& GetCanvasTransform() const = 0;
    // The only camera that draws it; null when each one does that sees its layer.
    virtual const Camera* GetCanvasCamera() const = 0;
    // Higher ones are drawn later.
    virtual int GetCanvasOrder() const = 0;

    static const std::vector<CanvasSource*>& All();
};

}  // namespace engine
