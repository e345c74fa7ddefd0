#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include <glm/mat4x4.hpp>

#include "engine/render/Bounds.h"
#include "engine/render/CanvasBatch.h"

namespace engine {

class Camera;
class Material;
class Mesh;
class Renderer;

// What one camera is about to draw.
class DrawList {
public:
    struct Item {
        int queue;
        int order;
        float depth;  // along the camera's view
        std::shared_ptr<const Material> material;
        unsigned vertexArray;
        std::uint32_t first, count;
        glm::mat4 matrix;  // to the world
        // Instead of a mesh: a run of triangles in the world's coordinates.
        const CanvasBatch* batch = nullptr;
        const CanvasBatch::Run* run = nullptr;
        // The ink around it.
        bool isOutline = false;
    };

    // The matrix leads from the camera to -1..1 in the picture.
    DrawList(const Camera& camera, const glm::mat4& projection);

    const Camera& GetCamera() const { return m_camera; }
    // Whether the camera's picture can show anything of the box.
    bool Shows(const Bounds& bounds) const;

    // A mesh with the renderer's materials, from its buffers in the drawing context.
    void AddMesh(const Renderer& renderer, const Mesh& mesh, unsigned vertexArray,
                 const glm::mat4& matrix);
    // Triangles; they must stay until the picture is drawn.
    void AddBatch(const Renderer& renderer, const CanvasBatch& batch);
    // The camera's canvases come before everything else.
    void AddCanvas(const CanvasSource& canvas, const CanvasBatch& batch);

    // Multiplies texture and colour: for triangles that name no material.
    static std::shared_ptr<const Material> PlainMaterial();

    // In drawing order.
    const std::vector<Item>& Sort();

private:
    float DepthOf(const glm::vec3& position) const;
    // A renderer's own order and that of the canvas above it.
    int OrderOf(const Renderer& renderer) const;

    const Camera& m_camera;
    glm::mat4 m_view, m_clip;
    std::vector<Item> m_items;
    std::vector<std::pair<const Transform*, int>> m_canvases;
};

}  // namespace engine
