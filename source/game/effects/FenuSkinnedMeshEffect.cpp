/*
 * Each frame counts down the time of a burst, lets new sparkles be born at random corners of the
 * wearer's mesh and places the living ones on the mesh as baked for that frame. OnFrame drives
 * this: it passes the same baked mesh to EmitParticles and then to UpdateParticles, which hands
 * the result to the particle system. mParticles keeps the sparkles between frames; the particle
 * system gets copies. Once no sparkle is left, the object is destroyed or, when looped, a pause
 * runs down before BeginBurst draws new times.
 */
#include "game/effects/FenuSkinnedMeshEffect.h"

#include <algorithm>

#include <glm/geometric.hpp>

#include "core/utilities/Random.h"
#include "engine/render/Mesh.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/routine/Clock.h"
#include "game/utilities/FNLoad.h"

namespace game {
namespace {

// What is smaller than a gown would be buried: its sparkles are smaller, and fewer.
float ShareOfGown(const Mesh& mesh) {
    // The diagonal of the bounds, at most 1. A diagonal of 0.5 gives sparkles half as large and,
    // as the share is squared for their count, a quarter as many.
    return std::min(glm::length(mesh.GetBounds().Size()), 1.0f);
}

}  // namespace

void FenuSkinnedMeshEffect::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("isLooped", isLooped);
    // One range becomes two fields: loopInterval is described as loopIntervalMin and
    // loopIntervalMax.
    const auto range = [&](const std::string& name, glm::vec2& value) {
        fields(name + "Min", value.x);
        fields(name + "Max", value.y);
    };
    range("loopInterval", loopInterval);
    range("emitDuration", emitDuration);
    range("emitInterval", emitInterval);
    range("emitCountRatio", emitCountRatio);
    range("particleLifetime", particleLifetime);
    range("particleSize", particleSize);
    fields("particleSizeCurveOverLifetime", particleSizeCurveOverLifetime);
}

Ref<FenuSkinnedMeshEffect> FenuSkinnedMeshEffect::Create(SkinnedMeshRenderer& renderer) {
    const auto effect = FNLoad::LoadResource<FenuSkinnedMeshEffect>("Fenu_SkinnedMesh_Effect",
                                                                    &renderer.GetTransform(), true);
    if (effect) effect->SetSkinnedMeshRenderer(&renderer);
    return effect;
}

void FenuSkinnedMeshEffect::SetSkinnedMeshRenderer(Ref<SkinnedMeshRenderer> renderer) {
    m_SkinnedRenderer = std::move(renderer);
}

float FenuSkinnedMeshEffect::Draw(const glm::vec2& range) {
    return Random::Range(range.x, range.y);
}

void FenuSkinnedMeshEffect::BeginBurst() {
    mLoopInterval = Draw(loopInterval);
    mEmitDuration = Draw(emitDuration);
}

void FenuSkinnedMeshEffect::OnFirstFrame() {
    GameView::OnFirstFrame();
    if (!m_SkinnedRenderer) m_SkinnedRenderer = GetComponentInParent<SkinnedMeshRenderer>();
    BeginBurst();
}

void FenuSkinnedMeshEffect::OnFrame() {
    if (!m_SkinnedRenderer) return;
    // The wearer may be shrunk to nothing for a moment.
    const glm::vec3 scale = GetTransform().GetWorldScale();
    // The timers stand still meanwhile, and UpdateParticles can divide by the scale.
    if (scale.x == 0 || scale.y == 0 || scale.z == 0) return;

    const float delta = Clock::FrameTime();
    const auto isAlive = [](const Sparkle& each) { return each.particle.remaining > 0; };
    mEmitDuration -= delta;
    // The interval runs down only during a burst, and what is left of it carries over to the next.
    // It starts at 0, so the first burst emits at once.
    const bool emits = mEmitDuration > 0 && (mEmitInterval -= delta) <= 0;
    if (emits || std::any_of(mParticles.begin(), mParticles.end(), isAlive)) {
        const std::shared_ptr<Mesh> mesh = m_SkinnedRenderer->Bake();
        if (emits) {
            EmitParticles(*mesh);
            mEmitInterval = Draw(emitInterval);
        }
        if (UpdateParticles(*mesh, scale, delta)) return;
    }
    // Also reached during a burst if no sparkle is alive between two emissions. By default
    // lifetimes of at least 2 seconds bridge gaps of at most 1; with longer gaps an effect that
    // isn't looped could end early.
    if (!isLooped) return GetObject().Destroy();
    mLoopInterval -= delta;
    if (mLoopInterval <= 0) BeginBurst();
}

void FenuSkinnedMeshEffect::OnDisable() {
    // The rest would come when the wearer is seen again, perhaps in another scene.
    if (!isLooped) GetObject().Destroy();
    GameView::OnDisable();
}

void FenuSkinnedMeshEffect::EmitParticles(const Mesh& mesh) {
    const auto vertices = static_cast<float>(mesh.positions.size());
    if (vertices == 0) return;
    const float share = ShareOfGown(mesh);
    // 1000 corners, a ratio of 0.02 and a share of 0.5 make 1000 * 0.02 * 0.25 = 5 sparkles. An
    // empty mesh has returned above, so the upper limit is at least 1, as std::clamp needs.
    int count = static_cast<int>(
        std::clamp(Draw(emitCountRatio) * vertices * share * share, 1.0f, vertices));
    // Slots of sparkles that are over are filled first; the list grows only by what doesn't fit
    // there.
    for (Sparkle& each : mParticles) {
        if (count == 0) return;
        if (each.particle.remaining > 0) continue;
        each = GenerateParticle(mesh);
        --count;
    }
    for (; count > 0; --count) mParticles.push_back(GenerateParticle(mesh));
}

FenuSkinnedMeshEffect::Sparkle FenuSkinnedMeshEffect::GenerateParticle(const Mesh& mesh) const {
    Particle particle;
    particle.lifetime = particle.remaining = Draw(particleLifetime);
    particle.size = 0;
    particle.rotation = Random::Range(-180.0f, 180.0f);
    const int vertex = Random::Range(0, static_cast<int>(mesh.positions.size()));
    return {particle, Draw(particleSize) * ShareOfGown(mesh), static_cast<std::size_t>(vertex)};
}

bool FenuSkinnedMeshEffect::UpdateParticles(const Mesh& mesh, const glm::vec3& scale, float delta) {
    // The object moves to the middle of the mesh, so that it is drawn in its depth.
    const glm::vec3 center = mesh.GetBounds().Center();
    std::vector<Particle> shown;
    for (Sparkle& each : mParticles) {
        Particle& particle = each.particle;
        if (particle.remaining <= 0) continue;
        // Runs from 0 at birth towards 1: a life of 4 seconds with 1 left gives 0.75. The lifetime
        // can't be 0 here, because remaining began with the same value and is still above 0.
        const float age = (particle.lifetime - particle.remaining) / particle.lifetime;
        const float height = particleSizeCurveOverLifetime.At(age).x;
        particle.size = height * each.fullSize;
        // A sparkle whose corner is beyond the end of this mesh keeps its last position.
        if (each.vertex < mesh.positions.size())
            particle.position = (mesh.positions[each.vertex] - center) / scale;
        // Just above the cloth, which would hide half of it. Normals grow with the wearer.
        const glm::vec3 up =
            each.vertex < mesh.normals.size() ? mesh.normals[each.vertex] : glm::vec3(0);
        // Half the full size, not the present one, so the distance stays the same while the
        // sparkle grows and shrinks. A normal of length 0 moves nothing.
        if (const float length = glm::length(up); length > 0)
            particle.position += up * (each.fullSize / 2 / length);
        particle.color = {1, 1, 1, height};
        shown.push_back(particle);
        // Counted down after it was shown, so a new sparkle is first drawn at age 0.
        particle.remaining -= delta;
    }
    if (shown.empty()) return false;
    GetTransform().SetLocalPosition(center / scale);
    if (const auto system = GetComponent<ParticleSystem>()) system->SetParticles(std::move(shown));
    return true;
}

}  // namespace game
