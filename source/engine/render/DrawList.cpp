#include "engine/render/DrawList.h"

#include <algorithm>

#include "engine/object/Transform.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/resource/Resources.h"

namespace engine {
namespace {

// Up to here things are solid: their depth decides what is seen, not their order.
constexpr int LastSolidQueue = 2500;
constexpr int CanvasQueue = 3000;

}  // namespace

std::shared_ptr<const Material> DrawList::PlainMaterial() {
    // The shader belongs to the resources, which may have changed.
    static std::shared_ptr<const Material> material;
    const auto shader = Resources::Load<Shader>("Shaders/UI/Default");
    if (!material || (material->GetShader() != shader && shader))
        material = std::make_shared<Material>(shader);
    return material;
}

DrawList::DrawList(const Camera& camera, const glm::mat4& projection)
    : m_camera(camera), m_view(camera.GetView()), m_clip(projection * m_view) {}

float DrawList::DepthOf(const glm::vec3& position) const {
    return (m_view * glm::vec4(position, 1)).z;
}

bool DrawList::Shows(const Bounds& bounds) const {
    if (bounds.IsEmpty()) return false;
    // Outside when all corners lie beyond the same side.
    glm::ivec3 below(0), above(0);
    for (int i = 0; i < 8; ++i) {
        const glm::vec3 corner(i & 1 ? bounds.max.x : bounds.min.x,
                               i & 2 ? bounds.max.y : bounds.min.y,
                               i & 4 ? bounds.max.z : bounds.min.z);
        const glm::vec4 place = m_clip * glm::vec4(corner, 1);
        for (int axis = 0; axis < 3; ++axis) {
            below[axis] += place[axis] < -place.w;
            above[axis] += place[axis] > place.w;
        }
    }
    for (int axis = 0; axis < 3; ++axis)
        if (below[axis] == 8 || above[axis] == 8) return false;
    return true;
}

void DrawList::AddMesh(const Renderer& renderer, const Mesh& mesh, unsigned vertexArray,
                       const glm::mat4& matrix) {
    if (mesh.submeshes.empty()) return;
    const float depth = DepthOf(renderer.GetBounds().Center());
    const int order = OrderOf(renderer);
    const auto& materials = renderer.GetSharedMaterials();
    for (std::size_t i = 0; i < materials.size(); ++i) {
        if (!materials[i]) continue;
        const Submesh& part = mesh.submeshes[std::min(i, mesh.submeshes.size() - 1)];
        m_items.push_back({materials[i]->GetQueue(), order, depth, materials[i], vertexArray,
                           part.first, part.count, matrix});
        if (!materials[i]->GetShader()->GetState().hasOutline) continue;
        m_items.push_back(m_items.back());
        m_items.back().isOutline = true;
    }
}

void DrawList::AddBatch(const Renderer& renderer, const CanvasBatch& batch) {
    const float depth = DepthOf(renderer.GetBounds().Center());
    const int order = OrderOf(renderer);
    const auto plain = PlainMaterial();
    for (const CanvasBatch::Run& run : batch.Runs()) {
        const auto& material = run.material ? run.material : plain;
        m_items.push_back({material->GetQueue(), order, depth, material, 0, run.first, run.count,
                           glm::mat4(1), &batch, &run});
    }
}

void DrawList::AddCanvas(const CanvasSource& canvas, const CanvasBatch& batch) {
    const Transform& place = canvas.GetCanvasTransform();
    const int order = canvas.GetCanvasOrder();
    const float depth = DepthOf(place.GetPosition());
    m_canvases.emplace_back(&place, order);
    const auto plain = PlainMaterial();
    // Whatever their materials say, a canvas's triangles keep their order.
    for (const CanvasBatch::Run& run : batch.Runs())
        m_items.push_back({CanvasQueue, order, depth, run.material ? run.material : plain, 0,
                           run.first, run.count, glm::mat4(1), &batch, &run});
}

int DrawList::OrderOf(const Renderer& renderer) const {
    if (!m_canvases.empty())
        for (const Transform* place = &renderer.GetTransform(); place; place = place->GetParent())
            for (const auto& [canvas, order] : m_canvases)
                if (canvas == place) return renderer.GetOrder() + order;
    return renderer.GetOrder();
}

const std::vector<DrawList::Item>& DrawList::Sort() {
    std::stable_sort(m_items.begin(), m_items.end(), [](const Item& a, const Item& b) {
        if (a.queue != b.queue) return a.queue < b.queue;
        // Most of the ink lies hidden behind what is there already.
        if (a.isOutline != b.isOutline) return b.isOutline;
        // The nearest first hides the rest; see-through things begin with the farthest.
        if (a.queue <= LastSolidQueue) return a.depth < b.depth;
        if (a.order != b.order) return a.order < b.order;
        return a.depth > b.depth;
    });
    return m_items;
}

}  // namespace engine
