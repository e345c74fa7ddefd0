#pragma once

#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/render/ParticleSystem.h"
#include "presentation/views/GameView.h"

namespace engine {
class Mesh;
class SkinnedMeshRenderer;
}  // namespace engine

namespace game {

// Lets a piece of clothing glitter: sparkles appear at random corners of its mesh, follow them
// while the wearer moves, and fade. They come in bursts. A particle system on the same object draws
// them.
class FenuSkinnedMeshEffect : public GameView {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisable() override;

    // A new one for that mesh, from the game's template.
    static Ref<FenuSkinnedMeshEffect> Create(SkinnedMeshRenderer& renderer);
    // Without any, it takes the nearest one above its object.
    void SetSkinnedMeshRenderer(Ref<SkinnedMeshRenderer> renderer);

private:
    struct Sparkle {
        Particle particle;
        float fullSize;
        std::size_t vertex;
    };

    static float Draw(const glm::vec2& range);
    void BeginBurst();
    void EmitParticles(const Mesh& mesh);
    Sparkle GenerateParticle(const Mesh& mesh) const;
    // False when none is alive.
    bool UpdateParticles(const Mesh& mesh, const glm::vec3& scale, float delta);

    // Bursts come again and again, or the object goes after the first one.
    bool isLooped = false;
    // From and to, in seconds.
    glm::vec2 loopInterval{7, 14}, emitDuration{2, 3}, emitInterval{0, 1}, particleLifetime{2, 5};
    // In shares of the mesh's corners.
    glm::vec2 emitCountRatio{0.01f, 0.025f};
    glm::vec2 particleSize{0.1f, 0.6f};
    // Size and opacity in the course of a sparkle's life, from 0 to 1.
    AnimationTrack particleSizeCurveOverLifetime;

    float mLoopInterval = 0, mEmitDuration = 0, mEmitInterval = 0;
    // Those that are over are used again.
    std::vector<Sparkle> mParticles;
    Ref<SkinnedMeshRenderer> m_SkinnedRenderer;
};

// The same, placed below a piece of clothing in its template.
class DressItemParticleEffect : public FenuSkinnedMeshEffect {};

}  // namespace game
