/*
 * Runs particle systems through exact frame steps and checks how many particles live, where they
 * are, what they hit and how they are drawn. Make reads a system's settings from JSON while its
 * object is hidden, then shows it, so it wakes with the settings in place. Most tests then only
 * step the frame loop and count; the last sets its particle by hand and looks at the vertices.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/object/JsonFields.h"
#include "engine/object/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"
#include "engine/routine/Clock.h"
#include "engine/routine/FrameLoop.h"

using namespace engine;

namespace {

class Particles : public testing::Test {
protected:
    Particles() { FrameLoop::Step(0); }
    static ParticleSystem& Make(const char* settings, Transform* parent = nullptr) {
        SceneObject& object = SceneObject::Create("effect", parent);
        object.SetActive(false);
        auto& system = object.AddComponent<ParticleSystem>();
        // A setting the reader objects to fails the test, so a mistyped field can't pass
        // unnoticed.
        JsonReader(Json::parse(settings), [](const std::string& field, std::string_view problem) {
            ADD_FAILURE() << field << ": " << problem;
        }).Read(system);
        object.SetActive(true);
        return system;
    }

    Engine m_engine{EngineOptions{}};
};

TEST_F(Particles, ComeAndGoInTime) {
    // The steps below are binary fractions, so times add up without rounding and the comparisons
    // are exact.
    auto& burst = Make(R"({"bursts": [{"count": 5}, {"time": 0.5, "count": 2}], "duration": 0.5,
                           "startDelay": 0.25, "lifetime": [1, 1], "speed": [2, 2]})");
    EXPECT_TRUE(burst.IsAlive());
    FrameLoop::Step(0.125);
    EXPECT_EQ(burst.GetParticles().size(), 0u);
    FrameLoop::Step(0.25);
    // At 0.375 s, 0.125 s after the delay, only the first burst has come.
    ASSERT_EQ(burst.GetParticles().size(), 5u);
    // Since its beginning, not since the frame in which it came.
    EXPECT_FLOAT_EQ(burst.GetParticles()[0].position.y, 0.25f);
    Clock::SetTimeScale(0);
    // A whole second passes at time scale 0 and must not move the effect on.
    FrameLoop::Step(1);
    Clock::SetTimeScale(1);
    FrameLoop::Step(0.5);
    // Now 0.625 s after the beginning: both bursts are out and the duration of 0.5 is over, so it
    // plays no more but still has living particles.
    EXPECT_EQ(burst.GetParticles().size(), 7u);
    EXPECT_FALSE(burst.IsPlaying());
    EXPECT_TRUE(burst.IsAlive());
    FrameLoop::Step(0.5);
    // At 1.125 s the first five have outlived their second. The two born at 0.5 last until 1.5.
    EXPECT_EQ(burst.GetParticles().size(), 2u);
    FrameLoop::Step(0.5);
    EXPECT_FALSE(burst.IsAlive());

    // A stream below it does what it does.
    auto& stream = Make(R"({"rate": 10, "loop": true, "duration": 0.3, "lifetime": [2, 2],
                            "bursts": [{"count": 1}], "playOnAwake": false})",
                        &burst.GetTransform());
    EXPECT_FALSE(stream.IsAlive());
    burst.Play();
    FrameLoop::Step(1);
    // One second at a rate of 10 gives 10, and the rounds of 0.3 s beginning at 0, 0.3, 0.6 and
    // 0.9 give a burst of one each, 4 in all.
    EXPECT_EQ(stream.GetParticles().size(), 10u + 4u);
    burst.Stop();
    FrameLoop::Step(0.5);
    // Stopping ends the supply but lets living particles, good for 2 s, finish. Clear removes them
    // at once.
    EXPECT_EQ(stream.GetParticles().size(), 14u);
    EXPECT_TRUE(burst.IsAlive());
    burst.Clear();
    EXPECT_FALSE(burst.IsAlive());
}

TEST_F(Particles, AreNeverTooMany) {
    // Counts far beyond any integer must neither overflow nor keep the step busy; the system fills
    // up to its limit of 1000.
    const auto& flood = Make(R"({"rate": 1e300, "bursts": [{"count": 2147483647}]})");
    const auto& stream = Make(R"({"rate": 1e300, "speed": [2, 2]})");
    for (int i = 0; i < 3; ++i) FrameLoop::Step(0.1);
    EXPECT_EQ(flood.GetParticles().size(), 1000u);
    EXPECT_EQ(stream.GetParticles().size(), 1000u);

    // Rounds since long before the beginning would take as long.
    std::string problems;
    // Never attached to an object, since only reading its fields is tested. Both negative times
    // are refused, and the messages add up in one string.
    ParticleSystem early;
    JsonReader(Json::parse(R"({"loop": true, "startDelay": -9e18, "bursts": [{"time": -9e18}]})"),
               [&](const std::string&, std::string_view problem) { problems += problem; })
        .Read(early);
    EXPECT_EQ(problems, "startDelay begins with 0time begins with 0");
}

TEST_F(Particles, TellWhereTheyHit) {
    SceneObject& face = SceneObject::Create("face");
    // The box is one unit high, so its lower side is at 2.5.
    face.GetTransform().SetPosition({0, 3, 0});
    face.AddComponent<BoxCollider>();
    auto& water = Make(R"({"bursts": [{"count": 3}], "speed": [5, 5], "lifetime": [5, 5],
                           "collides": true, "worldSpace": true})");
    std::vector<glm::vec3> points;
    water.Collided().Add(Handler<SceneObject&, const std::vector<glm::vec3>&>(
        [&](SceneObject& object, const std::vector<glm::vec3>& hits) {
            EXPECT_EQ(&object, &face);
            points = hits;
        }));
    FrameLoop::Step(0.25);
    EXPECT_EQ(points.size(), 0u);
    // At speed 5 the particles go from 1.25 to 3.75, past the upper side at 3.5. Only a test of
    // the whole way between two frames finds the hit, and the particles end there.
    FrameLoop::Step(0.5);  // far beyond the face
    ASSERT_EQ(points.size(), 3u);
    EXPECT_FLOAT_EQ(points[0].y, 2.5f);
    EXPECT_EQ(water.GetParticles().size(), 0u);
}

TEST_F(Particles, FaceTheCamera) {
    auto& camera = SceneObject::Create("camera").AddComponent<Camera>();
    camera.GetTransform().SetAngles({0, 90, 0});  // looks along X
    auto& system = Make(R"({"playOnAwake": false, "sizesOverLife": [0, 1],
                            "colorsOverLife": ["#FFFFFF", "#FFFFFF00"]})");
    system.GetTransform().SetPosition({10, 0, 0});
    system.GetTransform().SetLocalScale({2, 2, 2});
    Particle particle;
    particle.position = {0, 1, 0};
    particle.remaining = 0.5f;
    // Nothing plays on its own here, so the one particle placed by hand is the only one drawn.
    system.SetParticles({particle});
    CanvasBatch batch;
    system.Fill(batch, camera);
    ASSERT_EQ(batch.Vertices().size(), 4u);
    // The scale of 2 lifts the particle to y = 2. Half of its life gives size 0.5, doubled to 1,
    // so a corner lies 0.5 from the middle. The quad faces a camera looking along X, so x stays
    // 10.
    const glm::vec3 corner = batch.Vertices()[0].position;  // half as large by its age
    EXPECT_NEAR(corner.x, 10, 1e-4);
    EXPECT_NEAR(corner.y, 2 - 0.5f, 1e-4);
    EXPECT_NEAR(corner.z, 0.5f, 1e-4);
    // Halfway from alpha 255 to 0 is 127.5, cut to 127.
    EXPECT_EQ(batch.Vertices()[0].color, Color32(255, 255, 255, 127));
}

}  // namespace
