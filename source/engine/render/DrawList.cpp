#include "engine/render/DrawList.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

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
constexpr int CanvasQueue = 3000;

bool ShowsBothSides(const Material& material) {
    constexpr std::string_view Property = "_BothSides";
    return material.HasProperty(Property) ? material.GetFloat(Property) != 0
                                          : material.GetShader()->GetState().bothSides;
}

}  // namespace

std::shared_ptr<const Material> DrawList::PlainMaterial() {
    // The shader belongs to the resources, which may have changed.
    static std::shared_ptr<const Material> material;
    static const std::string path = "Shaders/UI/Default";
    const auto shader = Resources::Load<Shader>(path);
    if (!material || (material->GetShader() != shader && shader))
        material = std::make_shared<Material>(shader);
    return material;
}

DrawList::DrawList(const Camera& camera, const glm::mat4& projection)
    : m_camera(camera),
      m_view(camera.GetView()),
      m_clip(projection * m_view),
      m_pixels(camera.GetProjection()[1][1] * camera.GetScreenSize().y / 2),
      m_lists(std::exchange(Spare(), {})) {}

DrawList::~DrawList() {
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

const CoarseForm* DrawList::FormOf(const Mesh& mesh, const Bounds& bounds, float scale) const {
    // Nobody sees that something lies so many pixels off.
    constexpr float Unseen = 0.5f;
    const glm::vec3 ahead(m_view[0].z, m_view[1].z, m_view[2].z);
    const float distance =
        m_camera.IsOrthographic()
            ? 1
            : DepthOf(bounds.Center()) - glm::dot(glm::abs(ahead), bounds.Size()) / 2;
    const float allowed = Unseen * std::max(distance, 0.0f) / (m_pixels * scale);
    const CoarseForm* fitting = nullptr;
    for (const CoarseForm& form : mesh.GetCoarseForms())
        if (form.error <= allowed) fitting = &form;
    return fitting;
}

DrawList::Places::Places(const std::vector<glm::vec3>& places)
    : m_first(reinterpret_cast<const char*>(places.data())), m_step(sizeof(glm::vec3)) {}

DrawList::Places::Places(const std::vector<MovingVertex>& vertices)
    : m_first(reinterpret_cast<const char*>(vertices.data())), m_step(sizeof(MovingVertex)) {
    static_assert(offsetof(MovingVertex, position) == 0);
}

void DrawList::AddMesh(const Renderer& renderer, const Mesh& mesh, const CoarseForm* form,
                       const Places& places, unsigned vertexArray, const glm::mat4& matrix) {
    const std::vector<Submesh>& parts = form ? form->submeshes : mesh.submeshes;
    const std::vector<std::uint32_t>& corners = form ? form->corners : mesh.corners;
    if (parts.empty()) return;
    const float depth = DepthOf(renderer.GetBounds().Center());
    const int order = OrderOf(renderer);
    // In the mesh's own space. What is flat there has no sides.
    const bool hasSides = glm::determinant(glm::mat3(matrix)) != 0;
    const Transform& camera = m_camera.GetTransform();
    const glm::vec4 eye = hasSides ? glm::inverse(matrix) * (m_camera.IsOrthographic()
                                                                 ? glm::vec4(-camera.Forward(), 0)
                                                                 : glm::vec4(camera.GetPosition(), 1))
                                   : glm::vec4(0);
    const auto& materials = renderer.GetSharedMaterials();
    for (std::size_t i = 0; i < materials.size(); ++i) {
        if (!materials[i]) continue;
        const Submesh& part = parts[std::min(i, parts.size() - 1)];
        const std::span own(corners.data() + part.first, part.count);
        const bool bothSides = ShowsBothSides(*materials[i]);
        const auto add = [&](bool isOutline) {
            const auto first = static_cast<std::uint32_t>(m_lists.corners.size());
            if (hasSides && (isOutline || !bothSides))
                Pick(own, places, eye, !isOutline);
            else
                m_lists.corners.insert(m_lists.corners.end(), own.begin(), own.end());
            const auto count = static_cast<std::uint32_t>(m_lists.corners.size()) - first;
            if (count > 0)
                m_lists.items.push_back({materials[i]->GetQueue(), order, depth, materials[i],
                                         vertexArray, first, count, matrix, nullptr, nullptr,
                                         isOutline, isOutline || !bothSides});
        };
        add(false);
        if (materials[i]->GetShader()->GetState().hasOutline) add(true);
    }
}

void DrawList::Pick(std::span<const std::uint32_t> corners, const Places& places,
                    const glm::vec4& eye, bool front) {
    std::vector<std::uint32_t>& all = m_lists.corners;
    const std::size_t before = all.size();
    all.resize(before + corners.size());
    std::uint32_t* next = all.data() + before;
    const glm::vec3 from(eye);
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
        const glm::vec3 &a = places[corners[i]], &b = places[corners[i + 1]],
                        &c = places[corners[i + 2]];
        const float side = glm::dot(glm::cross(b - a, c - a), from - a * eye.w);
        std::copy_n(&corners[i], 3, next);
        // The next one takes its place when it can't be seen.
        next += front ? 3 * (side > 0) : 3 * (side < 0);
    }
    all.resize(static_cast<std::size_t>(next - all.data()));
}

void DrawList::AddBatch(const Renderer& renderer, const CanvasBatch& batch) {
    const float depth = DepthOf(renderer.GetBounds().Center());
    const int order = OrderOf(renderer);
    if (!m_plain) m_plain = PlainMaterial();
    for (const CanvasBatch::Run& run : batch.Runs()) {
        const auto& material = run.material ? run.material : m_plain;
        m_lists.items.push_back({material->GetQueue(), order, depth, material, 0, run.first,
                                 run.count, glm::mat4(1), &batch, &run});
    }
}

void DrawList::AddCanvas(const CanvasSource& canvas, const CanvasBatch& batch) {
    const Transform& place = canvas.GetCanvasTransform();
    const int order = canvas.GetCanvasOrder();
    const float depth = DepthOf(place.GetPosition());
    m_lists.canvases.emplace_back(&place, order);
    if (!m_plain) m_plain = PlainMaterial();
    // Whatever their materials say, a canvas's triangles keep their order.
    for (const CanvasBatch::Run& run : batch.Runs())
        m_lists.items.push_back({CanvasQueue, order, depth, run.material ? run.material : m_plain,
                                 0, run.first, run.count, glm::mat4(1), &batch, &run});
}

int DrawList::OrderOf(const Renderer& renderer) const {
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
                  if (!isSolid && a.order != b.order) return a.order < b.order;
                  if (a.depth != b.depth) return isSolid ? a.depth < b.depth : a.depth > b.depth;
                  return first < next;  // as they were added
              });
    return m_lists.sorted;
}

}  // namespace engine
