/*
 * Gathers triangles in common lists of vertices and corners, divided into runs that share texture,
 * material and clip, and keeps a list of the living canvases. Additions and clearing raise the
 * version, by which a reader can tell that its copy is stale.
 */
#include "engine/render/CanvasBatch.h"

#include "engine/render/GpuBatch.h"

namespace engine {

void CanvasBatch::Add(const std::shared_ptr<const Texture>& texture,
                      const std::shared_ptr<const Material>& material,
                      const std::optional<Rect>& clip, std::span<const BatchVertex> vertices,
                      std::span<const std::uint32_t> corners) {
    if (corners.empty()) return;
    const auto begin = static_cast<std::uint32_t>(m_vertices.size());
    m_vertices.insert(m_vertices.end(), vertices.begin(), vertices.end());
    // Only the last run can grow: textures A, B, A make three runs, since joining the first and
    // the third would change the drawing order.
    if (m_runs.empty() || m_runs.back().texture != texture || m_runs.back().material != material ||
        m_runs.back().clip != clip)
        m_runs.push_back(
            {texture, material, clip, static_cast<std::uint32_t>(m_corners.size()), 0});
    m_runs.back().count += static_cast<std::uint32_t>(corners.size());
    // Corners are moved on to the common list: after one quad, the next one's 0, 1, 2 become 4, 5,
    // 6.
    for (const std::uint32_t corner : corners) m_corners.push_back(begin + corner);
    ++m_version;
}

void CanvasBatch::AddQuad(const std::shared_ptr<const Texture>& texture,
                          const std::shared_ptr<const Material>& material,
                          const std::optional<Rect>& clip,
                          const std::array<BatchVertex, 4>& corners) {
    static constexpr std::uint32_t order[] = {0, 1, 2, 0, 2, 3};
    Add(texture, material, clip, corners, order);
}

CanvasBatch::CanvasBatch() = default;
CanvasBatch::~CanvasBatch() = default;

GpuBatch& CanvasBatch::GetGpu() const {
    // Made at the first request, so a batch that is never drawn has none.
    if (!m_gpu) m_gpu = std::make_unique<GpuBatch>();
    return *m_gpu;
}

void CanvasBatch::Clear() {
    m_vertices.clear();
    m_corners.clear();
    m_runs.clear();
    ++m_version;
}

namespace {
std::vector<CanvasSource*>& Sources() {
    static std::vector<CanvasSource*> sources;
    return sources;
}
}  // namespace

CanvasSource::CanvasSource() {
    Sources().push_back(this);
}

CanvasSource::~CanvasSource() {
    // The list holds plain pointers, so a canvas must leave it before its memory goes.
    std::erase(Sources(), this);
}

const std::vector<CanvasSource*>& CanvasSource::All() {
    return Sources();
}

}  // namespace engine
