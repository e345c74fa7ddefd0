#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include <glm/mat4x4.hpp>

#include "engine/render/Bounds.h"
#include "engine/render/CanvasBatch.h"

namespace engine {

class Camera;
class Material;
struct CoarseForm;
class Mesh;
class Renderer;
class VertexPlaces;

// What one camera is about to draw.
class DrawList {
public:
    struct Item {
        int queue;
        int order;
        float depth;  // along the camera's view
        std::shared_ptr<const Material> material;
        unsigned vertexArray;
        std::uint32_t first, count;  // among the list's corners, or those of the batch
        glm::mat4 matrix;            // to the world
        // Instead of a mesh: a run of triangles in the world's coordinates.
        const CanvasBatch* batch = nullptr;
        const CanvasBatch::Run* run = nullptr;
        // The ink around it.
        bool isOutline = false;
        bool hidesOneSide = false;  // its back, or the front of the ink
    };

    // The matrix leads from the camera to -1..1 in the picture.
    DrawList(const Camera& camera, const glm::mat4& projection);
    ~DrawList();
    DrawList(const DrawList&) = delete;
    DrawList& operator=(const DrawList&) = delete;

    const Camera& GetCamera() const { return m_camera; }
    // Whether the box lies in the camera's frustum, with any part of it or as a whole.
    bool Shows(const Bounds& bounds) const;
    bool ShowsWhole(const Bounds& bounds) const;
    // The coarsest form of the mesh that looks the same in the picture; none for the mesh itself.
    // Of its box in the world the nearest part counts; the scale leads from the mesh to the world.
    const CoarseForm* FormOf(const Mesh& mesh, const Bounds& bounds, float scale) const;

    // A mesh or one of its forms with the renderer's materials. Its vertices are in the drawing
    // context; of its triangles only those go there that this camera can see.
    void AddMesh(const Renderer& renderer, const Mesh& mesh, const CoarseForm* form,
                 const VertexPlaces& vertices, unsigned vertexArray, const glm::mat4& matrix);
    // Triangles; they must stay until the picture is drawn.
    void AddBatch(const Renderer& renderer, const CanvasBatch& batch);
    // The camera's canvases come before everything else.
    void AddCanvas(const CanvasSource& canvas, const CanvasBatch& batch);

    // Multiplies texture and colour: for triangles that name no material.
    static std::shared_ptr<const Material> PlainMaterial();

    // In drawing order.
    const std::vector<const Item*>& Sort();
    // Of all meshes' triangles.
    const std::vector<std::uint32_t>& Corners() const { return m_lists.corners; }

private:
    // Adds the triangles whose front is seen from there, and those whose back is, unless they have
    // turned further away. With a matrix into the picture, what lies beside it is left out.
    void AddSides(std::span<const std::uint32_t> corners, const VertexPlaces& vertices,
                  const glm::vec4& eye, const glm::mat4* cut, bool front, float back);
    float DepthOf(const glm::vec3& position) const;
    // A renderer's own order and that of the canvas above it.
    int OrderOf(const Renderer& renderer) const;

    const Camera& m_camera;
    glm::mat4 m_view, m_clip;
    float m_lines;  // of 768 that a unit takes at a distance of 1
    std::shared_ptr<const Material> m_plain;
    // Pictures follow each other: the next list takes over this one's room.
    struct Lists {
        std::vector<Item> items;
        std::vector<const Item*> sorted;
        std::vector<std::pair<const Transform*, int>> canvases;
        std::vector<std::uint32_t> corners;
    };
    static Lists& Spare();
    Lists m_lists;
};

}  // namespace engine
