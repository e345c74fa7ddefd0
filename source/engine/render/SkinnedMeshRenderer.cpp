/*
 * Computes where a mesh's vertices lie in the world under its bones and blend shapes, and hands
 * them to the draw list. The work goes through GetPose in two steps, first the blend shapes and
 * then the bones, and each step is skipped while the stamp of what it was made from stays the
 * same. Drawing, bounds and baking share that one stored pose, which is made for a number of
 * vertices counted from the start of the mesh. Gather sets this number from the coarse form it
 * draws, and GetBounds uses it again. Another mesh or another list of bones drops the pose.
 */
#include "engine/render/SkinnedMeshRenderer.h"

#include <fmt/format.h>

#include <algorithm>
#include <unordered_map>

#include <glm/gtc/matrix_inverse.hpp>

#include "engine/device/Console.h"
#include "engine/object/Transform.h"
#include "engine/render/DrawList.h"
#include "engine/render/GpuMesh.h"
#include "engine/render/Skinning.h"

namespace engine {

struct Pose {
    std::vector<MovingVertex> vertices;  // in the world
    Bounds bounds;
    // What it was made from.
    std::uint64_t stamp = 0;
    // The mesh with its blend shapes, before any bone.
    std::vector<MovingVertex> formed;
    std::uint64_t formStamp = 0;
    GpuPose gpu;
    // The stamp of the vertices last given to the GPU. It can differ from stamp, since bounds and
    // Bake compute poses without sending them.
    std::uint64_t gpuStamp = 0;
};

namespace {
// Such that no real stamp is 0, the stamp of what hasn't been made yet.
constexpr std::uint64_t StampStart = 0xCBF29CE484222325ull;

// Folds a value into a stamp, wrapping at 64 bits. The order counts: the same versions on swapped
// bones give another stamp.
void Mix(std::uint64_t& stamp, std::uint64_t value) {
    stamp = (stamp ^ value) * 0x100000001B3ull;
}
}  // namespace

void SkinnedMeshRenderer::Describe(Fields& fields) {
    MeshRenderer::Describe(fields);
    fields("bones", m_bones);
    fields("rootBone", m_rootBone);
    fields("weights", m_weights);
    // The list goes out and comes straight back; what matters is that SetBones drops the pose.
    // Weights read here don't raise m_weightsVersion, so a pose that was kept would still show the
    // old ones.
    if (fields.IsReading()) SetBones(std::move(m_bones));
}

void SkinnedMeshRenderer::SetMesh(std::shared_ptr<Mesh> mesh) {
    MeshRenderer::SetMesh(std::move(mesh));
    m_pose.reset();
}

void SkinnedMeshRenderer::SetBones(std::vector<Ref<Transform>> bones) {
    m_bones = std::move(bones);
    m_pose.reset();
}

void SkinnedMeshRenderer::BindTo(const std::vector<Ref<Transform>>& skeleton) {
    std::unordered_map<std::string_view, Ref<Transform>> byName;
    // Of several bones with one name, the first in the skeleton is taken.
    for (const Ref<Transform>& bone : skeleton)
        if (bone) byName.emplace(bone->GetName(), bone);
    const auto find = [&](Ref<Transform>& bone) {
        if (!bone) return;
        const auto found = byName.find(bone->GetName());
        if (found == byName.end())
            Console::Warning(
                fmt::format("{}: the skeleton has no bone \"{}\"", GetName(), bone->GetName()));
        else
            bone = found->second;
    };
    for (Ref<Transform>& bone : m_bones) find(bone);
    if (m_rootBone) find(m_rootBone);
    m_pose.reset();
}

std::size_t SkinnedMeshRenderer::GetBlendShapeCount() const {
    return m_mesh ? m_mesh->blendShapes.size() : 0;
}

// Without a mesh the count is 0, so m_mesh isn't touched.
int SkinnedMeshRenderer::FindBlendShape(std::string_view name) const {
    for (std::size_t i = 0; i < GetBlendShapeCount(); ++i)
        if (m_mesh->blendShapes[i].name == name) return static_cast<int>(i);
    return -1;
}

// m_weights may be shorter than the mesh's list of shapes; what lies beyond its end is 0.
float SkinnedMeshRenderer::GetBlendShapeWeight(std::size_t index) const {
    return index < m_weights.size() ? m_weights[index] : 0;
}

void SkinnedMeshRenderer::SetBlendShapeWeight(std::size_t index, float weight) {
    // An equal weight leaves the version alone, so setting the same weights in every frame doesn't
    // cause the shapes to be mixed again.
    if (index >= GetBlendShapeCount() || GetBlendShapeWeight(index) == weight) return;
    m_weights.resize(GetBlendShapeCount());
    m_weights[index] = weight;
    ++m_weightsVersion;
}

// Needs a mesh. The result is the one stored pose, so a later call with another count overwrites
// what an earlier reference shows.
Pose& SkinnedMeshRenderer::GetPose(std::size_t count) const {
    if (!m_pose) m_pose = std::make_shared<Pose>();
    Pose& pose = *m_pose;
    const Mesh& mesh = *m_mesh;
    // m_shown starts as the largest number there is, which becomes all vertices here. It is cut
    // before it enters the stamp, so both ways of asking for all of them share one pose.
    count = std::min(count, mesh.positions.size());

    std::uint64_t formStamp = StampStart;
    Mix(formStamp, count);
    Mix(formStamp, mesh.Version());
    Mix(formStamp, m_weightsVersion);
    if (formStamp != pose.formStamp) {
        pose.formStamp = formStamp;
        pose.formed.resize(count);
        for (std::size_t i = 0; i < count; ++i)
            pose.formed[i] = {mesh.positions[i],
                              i < mesh.normals.size() ? mesh.normals[i] : glm::vec3(0, 0, -1)};
        for (std::size_t s = 0; s < mesh.blendShapes.size(); ++s) {
            // Weights are percentages: at 50, a move of 0.04 adds 0.02.
            const float share = GetBlendShapeWeight(s) / 100;
            if (share == 0) continue;
            const BlendShape& shape = mesh.blendShapes[s];
            for (std::size_t i = 0; i < std::min(count, shape.moves.size()); ++i)
                pose.formed[i].position += shape.moves[i] * share;
            for (std::size_t i = 0; i < std::min(count, shape.turns.size()); ++i)
                pose.formed[i].normal += shape.turns[i] * share;
        }
    }

    std::uint64_t stamp = formStamp;
    for (const Ref<Transform>& bone : m_bones) Mix(stamp, bone ? bone->Version() : ~0u);
    // The object's own place counts too, as it stands in for bones that are missing.
    Mix(stamp, GetTransform().Version());
    if (stamp == pose.stamp) return pose;
    pose.stamp = stamp;

    // Bones that the mesh counts on but that aren't there leave their part at the object's place.
    const std::size_t boneCount = std::max<std::size_t>(mesh.bindPoses.size(), 1);
    // One buffer for all renderers, so GetPose must not run on two threads at once.
    static std::vector<glm::mat4> bones;
    bones.assign(boneCount, GetTransform().LocalToWorld());
    // The bind pose takes a vertex from the mesh's space into the bone's, and the bone takes it on
    // into the world.
    for (std::size_t i = 0; i < std::min(mesh.bindPoses.size(), m_bones.size()); ++i)
        if (m_bones[i]) bones[i] = m_bones[i]->LocalToWorld() * mesh.bindPoses[i];
    pose.vertices.resize(pose.formed.size());
    // A coarse form uses only the first vertices, so the shares are cut to match them.
    const std::span shares(mesh.boneShares);
    MoveByBones(pose.formed, shares.first(std::min(shares.size(), count)), bones, pose.vertices);
    pose.bounds = {};
    for (const MovingVertex& vertex : pose.vertices) pose.bounds.Add(vertex.position);
    return pose;
}

std::shared_ptr<Mesh> SkinnedMeshRenderer::Bake() const {
    auto baked = std::make_shared<Mesh>();
    if (!m_mesh) return baked;
    baked->uv = m_mesh->uv;
    baked->uv2 = m_mesh->uv2;
    baked->colors = m_mesh->colors;
    baked->corners = m_mesh->corners;
    baked->submeshes = m_mesh->submeshes;
    // Only rotation and position are undone, so the scale stays in the vertices. With the object
    // at x = 2 and not turned, a vertex at x = 5 in the world is baked at 3, whatever the scale.
    const glm::quat back = glm::conjugate(GetTransform().GetRotation());
    const glm::vec3 place = GetTransform().GetPosition();
    const Pose& pose = GetPose(m_mesh->positions.size());
    baked->positions.reserve(pose.vertices.size());
    baked->normals.reserve(pose.vertices.size());
    for (const MovingVertex& vertex : pose.vertices) {
        baked->positions.push_back(back * (vertex.position - place));
        baked->normals.push_back(back * vertex.normal);
    }
    baked->Changed();
    return baked;
}

Bounds SkinnedMeshRenderer::GetBounds() const {
    return m_mesh ? GetPose(m_shown).bounds : Bounds();
}

// Needs a mesh. Each bone adds a cube around its place: a reach of 0.5 under a scale of 2 goes 1
// unit to every side. Bones with a negative reach are left out.
Bounds SkinnedMeshRenderer::GetReach() const {
    const std::vector<float>& reaches = m_mesh->GetBoneReaches();
    Bounds reach;
    bool areAllThere = !reaches.empty();
    for (std::size_t i = 0; i < reaches.size(); ++i) {
        if (reaches[i] < 0) continue;
        if (i >= m_bones.size() || !m_bones[i]) {
            areAllThere = false;
            continue;
        }
        const glm::mat4& bone = m_bones[i]->LocalToWorld();
        const glm::vec3 place(bone[3]), far(reaches[i] * ScaleOf(bone));
        reach.Add(place - far);
        reach.Add(place + far);
    }
    if (areAllThere) return reach;
    // What no bone moves is at the object's own place.
    const Bounds still = MeshRenderer::GetBounds();
    reach.Add(still.min);
    reach.Add(still.max);
    return reach;
}

// The first bone that is there speaks for all. Its bind pose is included, so a bone scaled by 100
// whose bind pose shrinks by 100 counts as 1.
float SkinnedMeshRenderer::GetScale() const {
    for (std::size_t i = 0; i < std::min(m_bones.size(), m_mesh->bindPoses.size()); ++i)
        if (m_bones[i]) return ScaleOf(m_bones[i]->LocalToWorld() * m_mesh->bindPoses[i]);
    return ScaleOf(GetTransform().LocalToWorld());
}

void SkinnedMeshRenderer::Gather(DrawList& list) {
    if (!m_mesh) return;
    // The cheap test comes first, so a mesh out of sight costs no skinning; the exact box is
    // tested below.
    if (!list.Shows(GetReach())) return;
    // Most often it needs as many vertices as in its last picture.
    const CoarseForm* form = list.FormOf(*m_mesh, GetBounds(), GetScale());
    m_shown = form ? form->vertexCount : m_mesh->positions.size();
    Pose& pose = GetPose(m_shown);
    if (!list.Shows(pose.bounds)) return;
    if (pose.gpuStamp != pose.stamp || !pose.gpu.GetVertexArray()) {
        pose.gpu.Update(*m_mesh, pose.vertices);
        pose.gpuStamp = pose.stamp;
    }
    // The vertices are in the world already, hence the identity matrix.
    list.AddMesh(*this, *m_mesh, form, VertexPlaces(pose.vertices), pose.gpu.GetVertexArray(),
                 glm::mat4(1));
}

}  // namespace engine
