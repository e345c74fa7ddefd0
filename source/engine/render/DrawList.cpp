/*
 * Gathers what one camera draws as items, each a range of corners with its material, order and
 * depth, and sorts them for drawing. Meshes are first cut down to the triangles that face the
 * camera and lie in its picture; batches and canvases go in run by run. Canvases must be added
 * before the renderers that hang below them, as OrderOf looks only among those already there. Sort
 * comes last, because it gives out pointers into the item list, which a later addition may move.
 */
#include "engine/render/DrawList.h"

#include <algorithm>

#include "engine/object/Transform.h"
#include "engine/render/Camera.h"
#include "engine/render/GpuMesh.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/resource/Resources.h"

namespace engine {
namespace {

// Up to here things are solid: their depth decides what is seen, not their order.
constexpr int LastSolidQueue = 2500;
// Above the solid queues, so that canvases are sorted by order and then from the farthest.
constexpr int CanvasQueue = 3000;

// How far a surface's back is seen: as the cosine of the angle by which it has turned away.
float BackOf(const Material& material) {
    constexpr std::string_view Property = "_BothSides";
    // The material's own value goes before the shader's state.
    if (material.HasProperty(Property)) return material.GetFloat(Property);
    return material.GetShader()->GetState().bothSides ? 1 : 0;
}

}  // namespace

std::shared_ptr<const Material> DrawList::PlainMaterial() {
    // The shader belongs to the resources, which may have changed.
    static std::shared_ptr<const Material> material;
    static const std::string path = "Shaders/UI/Default";
    const auto shader = Resources::Load<Shader>(path);
    // A shader that has changed gets a new material; while none can be loaded, the former material
    // stays.
    if (!material || (material->GetShader() != shader && shader))
        material = std::make_shared<Material>(shader);
    return material;
}

// m_lines tells how many lines of the picture one unit covers at distance 1. With 60 degrees on a
// screen 1080 high it is 1.732 * 768 / 2, about 665, as no more than 768 lines count. m_clip is
// made from m_view, which must therefore be declared before it. The exchange leaves empty lists
// behind, so two draw lists alive at once don't share any.
DrawList::DrawList(const Camera& camera, const glm::mat4& projection)
    : m_camera(camera),
      m_view(camera.GetView()),
      m_clip(projection * m_view),
      m_lines(camera.GetProjection()[1][1] * std::min(camera.GetScreenSize().y, 768.0f) / 2),
      m_lists(std::exchange(Spare(), {})) {}

DrawList::~DrawList() {
    // Clearing lets go of the materials that the items hold but keeps the memory for the next
    // list.
    m_lists.items.clear();
    m_lists.sorted.clear();
    m_lists.canvases.clear();
    m_lists.corners.clear();
    Spare() = std::move(m_lists);
}

DrawList::Lists& DrawList::Spare() {
    static Lists spare;
    return spare;
}

float DrawList::DepthOf(const glm::vec3& position) const {
    return (m_view * glm::vec4(position, 1)).z;
}

namespace {

// How many of a box's corners lie beyond each side of the picture.
struct Beyond {
    glm::ivec3 below{0}, above{0};

    Beyond(const Bounds& bounds, const glm::mat4& clip) {
        for (int i = 0; i < 8; ++i) {
            // The bits of i choose the corner: 5 takes the greatest x, the least y and the
            // greatest z.
            const glm::vec3 corner(i & 1 ? bounds.max.x : bounds.min.x,
                                   i & 2 ? bounds.max.y : bounds.min.y,
                                   i & 4 ? bounds.max.z : bounds.min.z);
            const glm::vec4 place = clip * glm::vec4(corner, 1);
            for (int axis = 0; axis < 3; ++axis) {
                // Comparing with w instead of dividing by it keeps corners behind the camera from
                // turning up mirrored inside the picture.
                below[axis] += place[axis] < -place.w;
                above[axis] += place[axis] > place.w;
            }
        }
    }
};

}  // namespace

bool DrawList::Shows(const Bounds& bounds) const {
    if (bounds.IsEmpty()) return false;
    const Beyond beyond(bounds, m_clip);
    // Outside when all corners lie beyond the same side.
    for (int axis = 0; axis < 3; ++axis)
        if (beyond.below[axis] == 8 || beyond.above[axis] == 8) return false;
    // A large box can pass by the picture's edge with its corners beyond different sides. It still
    // counts as shown, which costs work but loses nothing.
    return true;
}

bool DrawList::ShowsWhole(const Bounds& bounds) const {
    const Beyond beyond(bounds, m_clip);
    return beyond.below == glm::ivec3(0) && beyond.above == glm::ivec3(0);
}

const CoarseForm* DrawList::FormOf(const Mesh& mesh, const Bounds& bounds, float scale) const {
    // The third row of the view matrix is the camera's forward direction in the world.
    const glm::vec3 ahead(m_view[0].z, m_view[1].z, m_view[2].z);
    const float distance =
        m_camera.IsOrthographic()
            ? 1
            : DepthOf(bounds.Center()) - glm::dot(glm::abs(ahead), bounds.Size()) / 2;
    // The distance is that of the box's nearest point: a cube of size 2 straight ahead at depth 10
    // counts as 9. With 665 lines, coarseness 1 and scale 1, a distance of 66.5 allows an error of
    // 0.1. With the camera inside the box only an error of 0 is allowed.
    const float allowed = m_camera.GetCoarseness() * std::max(distance, 0.0f) / (m_lines * scale);
    const CoarseForm* fitting = nullptr;
    // The last form that fits wins, so they have to run from fine to coarse. Null stands for the
    // full mesh.
    for (const CoarseForm& form : mesh.GetCoarseForms())
        if (form.error <= allowed) fitting = &form;
    return fitting;
}

void DrawList::AddMesh(const Renderer& renderer, const Mesh& mesh, const CoarseForm* form,
                       const VertexPlaces& vertices, unsigned vertexArray,
                       const glm::mat4& matrix) {
    const std::vector<Submesh>& parts = form ? form->submeshes : mesh.submeshes;
    if (parts.empty()) return;
    const Bounds bounds = renderer.GetBounds();
    const float depth = DepthOf(bounds.Center());
    const int order = OrderOf(renderer);
    // Where the camera is in the mesh's own space, or the way to it. What is flat has no sides.
    const bool isFlat = glm::determinant(glm::mat3(matrix)) == 0;
    const Transform& camera = m_camera.GetTransform();
    const glm::vec4 eye = (isFlat ? glm::mat4(1) : glm::inverse(matrix)) *
                          (m_camera.IsOrthographic() ? glm::vec4(-camera.Forward(), 0)
                                                     : glm::vec4(camera.GetPosition(), 1));
    const glm::mat4 clip = m_clip * matrix;
    // When the whole box is in the picture, its triangles needn't be tested one by one.
    const glm::mat4* cut = ShowsWhole(bounds) ? nullptr : &clip;
    const auto& materials = renderer.GetSharedMaterials();
    for (std::size_t i = 0; i < materials.size(); ++i) {
        if (!materials[i]) continue;
        // Materials beyond the number of parts draw the last part once more: with two parts, the
        // third material goes over the second part.
        const Submesh& part = parts[std::min(i, parts.size() - 1)];
        const auto corners =
            std::span(form ? form->corners : mesh.corners).subspan(part.first, part.count);
        const auto add = [&](bool front, float back) {
            const auto first = static_cast<std::uint32_t>(m_lists.corners.size());
            // Nothing can drop out when the mesh is flat, or when both sides show and no edge cuts
            // it, so the corners are copied as they are.
            if (isFlat || (front && back >= 1 && !cut))
                m_lists.corners.insert(m_lists.corners.end(), corners.begin(), corners.end());
            else
                AddSides(corners, vertices, eye, cut, front, back);
            const auto count = static_cast<std::uint32_t>(m_lists.corners.size()) - first;
            if (count > 0)
                m_lists.items.push_back({materials[i]->GetQueue(), order, depth, materials[i],
                                         vertexArray, first, count, matrix, nullptr, nullptr,
                                         !front, !front || back <= 0});
        };
        add(true, BackOf(*materials[i]));
        // What has turned further away lies behind the surface, not beside it.
        constexpr float InkBack = 0.5f;
        if (materials[i]->GetShader()->GetState().hasOutline) add(false, InkBack);
    }
}

void DrawList::AddSides(std::span<const std::uint32_t> corners, const VertexPlaces& vertices,
                        const glm::vec4& eye, const glm::mat4* cut, bool front, float back) {
    std::vector<std::uint32_t>& all = m_lists.corners;
    const std::size_t before = all.size();
    // Makes room for the case that all triangles stay; the rest is cut off at the end. The given
    // corners must not lie in this list itself, whose memory may move here.
    all.resize(before + corners.size());
    std::uint32_t* next = all.data() + before;
    const auto isBeside = [&](const std::uint32_t* triangle) {
        constexpr float Ink = 1.02f;  // reaches a little further
        glm::ivec2 below(0), above(0);
        for (int i = 0; i < 3; ++i) {
            const glm::vec4 place = *cut * glm::vec4(vertices.Position(triangle[i]), 1);
            for (int axis = 0; axis < 2; ++axis) {
                below[axis] += place[axis] < -Ink * place.w;
                above[axis] += place[axis] > Ink * place.w;
            }
        }
        // Only a triangle with all three corners beyond the same side is left out; one that spans
        // the picture stays.
        return below.x == 3 || below.y == 3 || above.x == 3 || above.y == 3;
    };
    const auto isTurned = [&](const std::uint32_t* triangle) {
        const glm::vec3 &a = vertices.Position(triangle[0]), &b = vertices.Position(triangle[1]),
                        &c = vertices.Position(triangle[2]);
        // For a point, w is 1 and this leads from the corner to the camera. For an orthographic
        // camera w is 0, and the way is the same for all corners.
        const glm::vec3 way = glm::vec3(eye) - a * eye.w;
        // Fronts are left out when only the outline is wanted. A triangle seen exactly edge-on
        // counts as a back.
        if (glm::dot(glm::cross(b - a, c - a), way) > 0) return front;
        if (back <= 0) return false;
        // Without normals a part of the back can't be told from the rest, so all of it shows.
        if (back >= 1 || !vertices.HaveNormals()) return true;
        // A back of 0.5 admits normals up to 120 degrees from the way to the camera, 30 beyond
        // edge-on. One such corner is enough, so that the rim has no gaps.
        const float least = -back * glm::length(way);
        return std::any_of(triangle, triangle + 3, [&](std::uint32_t corner) {
            const glm::vec3& normal = vertices.Normal(corner);  // as long as the bones are scaled
            return glm::dot(normal, way) > least * glm::length(normal);
        });
    };
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
        // The next one takes its place when it isn't seen.
        std::copy_n(&corners[i], 3, next);
        next += isTurned(next) && !(cut && isBeside(next)) ? 3 : 0;
    }
    all.resize(static_cast<std::size_t>(next - all.data()));
}

void DrawList::AddBatch(const Renderer& renderer, const CanvasBatch& batch) {
    const float depth = DepthOf(renderer.GetBounds().Center());
    const int order = OrderOf(renderer);
    if (!m_plain) m_plain = PlainMaterial();
    for (const CanvasBatch::Run& run : batch.Runs()) {
        const auto& material = run.material ? run.material : m_plain;
        // The vertices are in the world already, hence the unit matrix. The item points to the
        // batch and its run, so neither may change or go before it is drawn.
        m_lists.items.push_back({material->GetQueue(), order, depth, material, 0, run.first,
                                 run.count, glm::mat4(1), &batch, &run});
    }
}

void DrawList::AddCanvas(const CanvasSource& canvas, const CanvasBatch& batch) {
    const Transform& place = canvas.GetCanvasTransform();
    const int order = canvas.GetCanvasOrder();
    const float depth = DepthOf(place.GetPosition());
    // Remembered for OrderOf, by which renderers below this canvas take on its order.
    m_lists.canvases.emplace_back(&place, order);
    if (!m_plain) m_plain = PlainMaterial();
    // Whatever their materials say, a canvas's triangles keep their order.
    for (const CanvasBatch::Run& run : batch.Runs())
        m_lists.items.push_back({CanvasQueue, order, depth, run.material ? run.material : m_plain,
                                 0, run.first, run.count, glm::mat4(1), &batch, &run});
}

int DrawList::OrderOf(const Renderer& renderer) const {
    // Climbs from the renderer's object towards the root, so the nearest canvas counts: order 2
    // below a canvas of order 10 gives 12.
    if (!m_lists.canvases.empty())
        for (const Transform* place = &renderer.GetTransform(); place; place = place->GetParent())
            for (const auto& [canvas, order] : m_lists.canvases)
                if (canvas == place) return renderer.GetOrder() + order;
    return renderer.GetOrder();
}

const std::vector<const DrawList::Item*>& DrawList::Sort() {
    m_lists.sorted.clear();
    for (const Item& item : m_lists.items) m_lists.sorted.push_back(&item);
    std::sort(m_lists.sorted.begin(), m_lists.sorted.end(),
              [](const Item* first, const Item* next) {
                  const Item &a = *first, &b = *next;
                  if (a.queue != b.queue) return a.queue < b.queue;
                  // Most of the ink lies hidden behind what is there already.
                  if (a.isOutline != b.isOutline) return b.isOutline;
                  // The nearest first hides the rest; see-through things begin with the farthest.
                  const bool isSolid = a.queue <= LastSolidQueue;
                  // Solid things leave their order out of account and go by depth alone within
                  // their queue.
                  if (!isSolid && a.order != b.order) return a.order < b.order;
                  if (a.depth != b.depth) return isSolid ? a.depth < b.depth : a.depth > b.depth;
                  // Items lie in one vector, so their addresses follow the order of adding. This
                  // keeps equal ones in place, which std::sort alone doesn't promise.
                  return first < next;  // as they were added
              });
    return m_lists.sorted;
}

}  // namespace engine
