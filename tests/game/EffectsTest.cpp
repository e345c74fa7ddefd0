/*
 * Lets two effects run on a PlayStage and samples them after set times. The scale test reads the
 * size while it grows, rests and starts over. The sparkle test compares the particles with the
 * vertices of a mesh made by hand, then watches through a Ref, which turns false once the effect
 * is gone.
 */
#include <gtest/gtest.h>

#include "core/utilities/Random.h"
#include "engine/render/Mesh.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "game/PlayStage.h"
#include "game/effects/FenuSkinnedMeshEffect.h"
#include "game/effects/TweenScale.h"

namespace game {
namespace {

TEST(Effects, AScaleGrowsRestsAndBeginsAgain) {
    PlayStage stage;
    auto& tween = stage.Add<TweenScale>("thing", {0, 0, 100, 100});
    tween.EndScale = {2, 2, 2};
    const auto size = [&] { return tween.GetTransform().GetLocalScale().x; };
    Player::Wait(0.3f);
    EXPECT_GT(size(), 1.2f);
    EXPECT_LT(size(), 2);
    Player::Wait(0.4f);
    // After 0.7 seconds it rests at exactly 2; at 1.2 seconds it is below 1.9, so a new round has
    // begun.
    EXPECT_EQ(size(), 2);
    Player::Wait(0.5f);
    EXPECT_LT(size(), 1.9f);
    tween.GetObject().SetActive(false);
    // Hiding it puts the size back at once, wherever the round was.
    EXPECT_EQ(size(), 1);
}

TEST(Effects, SparklesFollowTheMeshAndGo) {
    PlayStage stage;
    Random::Seed(3);
    SceneObject& dress = SceneObject::Create("dress");
    dress.GetTransform().SetLocalScale({2, 2, 2});
    auto mesh = std::make_shared<Mesh>();
    // All vertices but the first share one place. Scaled by 2, (1, 3, 0) becomes (2, 6, 0), so a
    // particle may stand only there or at the origin.
    mesh->positions.assign(40, {1, 3, 0});
    mesh->positions[0] = {0, 0, 0};
    mesh->Changed();
    auto& renderer = dress.AddComponent<SkinnedMeshRenderer>();
    renderer.SetMesh(mesh);
    const Ref<FenuSkinnedMeshEffect> effect = FenuSkinnedMeshEffect::Create(renderer);
    ASSERT_TRUE(effect);
    const Ref<ParticleSystem> system = effect->GetComponent<ParticleSystem>();
    Player::Wait(0.5f);
    // Without this, the loop below would pass without having checked a single particle.
    ASSERT_FALSE(system->GetParticles().empty());
    for (const Particle& particle : system->GetParticles()) {
        const glm::vec3 place = system->GetTransform().ToWorld(particle.position);
        // They stand above the cloth by half of their full size, which is 0.09 at most.
        EXPECT_LT(std::min(glm::distance(place, {2, 6, 0}), glm::length(place)), 0.1f);
        EXPECT_GT(particle.size, 0);
    }
    // For a moment there is nothing to be seen of her.
    dress.GetTransform().SetLocalScale({0, 0, 0});
    Player::Wait(0.2f);
    dress.GetTransform().SetLocalScale({1, 1, 1});
    Player::Wait(9);
    EXPECT_FALSE(effect);
    // The effect ends by itself and must not take the renderer with it.
    EXPECT_TRUE(renderer.IsAlive());

    // Nor do they wait for the next time she is seen.
    const Ref<FenuSkinnedMeshEffect> second = FenuSkinnedMeshEffect::Create(renderer);
    Player::Wait(0.5f);
    dress.SetActive(false);
    EXPECT_FALSE(second);
}

}  // namespace
}  // namespace game
