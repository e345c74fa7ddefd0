/*
 * Casts rays and flat lines at colliders placed by hand and compares distances, points, normals
 * and texture coordinates with worked-out values. Make puts a collider of default size on an
 * object of its own, and Rays is then asked either about the whole world or about a single
 * collider. Nothing steps the frame loop, so changes to a transform, to activity or to a mesh must
 * show in the very next cast.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/object/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PolygonCollider2D.h"
#include "engine/render/Mesh.h"
#include "engine/ui/RectTransform.h"

using namespace engine;

namespace {

class Physics : public testing::Test {
protected:
    template <class T>
    static T& Make(const glm::vec3& position, int layer = 0) {
        SceneObject& object = SceneObject::Create("object");
        object.SetLayer(layer);
        object.GetTransform().SetPosition(position);
        return object.AddComponent<T>();
    }
    static void Expect(const glm::vec3& value, const glm::vec3& expected) {
        for (int i = 0; i < 3; ++i) EXPECT_NEAR(value[i], expected[i], 1e-4) << "axis " << i;
    }

    Engine m_engine{EngineOptions{}};
    // Begins at z = -10 and looks along Z, so a hit at z has the distance z + 10.
    const Ray m_ahead{{0, 0, -10}, {0, 0, 1}};
};

TEST_F(Physics, FindsTheNearestFirst) {
    // Made in the order far, near, middle, so a result sorted by distance can't come from the
    // order of creation.
    auto& far = Make<BoxCollider>({0, 0, 5});
    auto& near = Make<BoxCollider>({0, 0, 0}, 3);
    auto& middle = Make<CapsuleCollider>({0, 0, 2});
    Make<BoxCollider>({3, 0, 0});

    const auto hits = Rays::CastAll(m_ahead);
    ASSERT_EQ(hits.size(), 3u);
    EXPECT_EQ(hits[0].collider, &near);
    EXPECT_EQ(hits[1].collider, &middle);
    EXPECT_EQ(hits[2].collider, &far);
    EXPECT_FLOAT_EQ(hits[0].distance, 9.5f);
    Expect(hits[0].point, {0, 0, -0.5f});
    Expect(hits[0].normal, {0, 0, -1});

    EXPECT_EQ(Rays::Cast(m_ahead).collider, &near);
    // The mask has a bit for each layer to be hit; clearing bit 3 lets the ray pass the near box.
    EXPECT_EQ(Rays::Cast(m_ahead, Rays::Endless, ~(1u << 3)).collider, &middle);
    EXPECT_FALSE(Rays::Cast(m_ahead, 9));
    // The far box begins at 4.5, a distance of 14.5, which lies between the two limits.
    EXPECT_TRUE(Rays::Cast(far, m_ahead, 15));
    EXPECT_FALSE(Rays::Cast(far, m_ahead, 14));

    // Colliders follow at once: when moved, turned, scaled, switched off or hidden.
    far.GetTransform().SetPosition({0, 0, -4});
    EXPECT_EQ(Rays::Cast(m_ahead).collider, &far);
    far.GetTransform().SetAngles({0, 45, 0});
    // Turned by 45 degrees, the box points an edge at the ray, half a diagonal or about 0.707
    // before its middle at distance 6.
    EXPECT_NEAR(Rays::Cast(m_ahead).distance, 6 - std::sqrt(0.5f), 1e-4);
    far.GetTransform().SetLocalScale({0, 0, 0});
    // Scaled to nothing, the far box can't be hit, and the ray goes on to the near one.
    EXPECT_EQ(Rays::Cast(m_ahead).collider, &near);
    near.SetEnabled(false);
    // Switching off counts even when a cast names the collider itself.
    EXPECT_FALSE(Rays::Cast(near, m_ahead));
    middle.GetObject().SetActive(false);
    EXPECT_FALSE(Rays::Cast(m_ahead));
}

TEST_F(Physics, CapsulesHaveRoundEnds) {
    auto& capsule = Make<CapsuleCollider>({0, 1, 0});  // from 0 to 2, half a unit thick
    const auto at = [&](float x, float y) {
        return Rays::Cast(capsule, {{x, y, -10}, {0, 0, 1}}).distance;
    };
    EXPECT_FLOAT_EQ(at(0, 1), 9.5f);
    // At 0.3 beside the axis the round side is sqrt(0.25 - 0.09) = 0.4 before the middle.
    EXPECT_NEAR(at(0.3f, 1), 10 - 0.4f, 1e-4);
    // The upper cap is centred at 1.5, so 1.8 is 0.3 above it and gives the same 0.4.
    EXPECT_NEAR(at(0, 1.8f), 10 - 0.4f, 1e-4);
    // A miss leaves the distance at 0.
    EXPECT_FLOAT_EQ(at(0, 2.1f), 0);
    // Lies 0.57 from the cap's centre: within a box around the capsule, but outside its round end.
    EXPECT_FLOAT_EQ(at(0.4f, 1.9f), 0);
    const RayHit top = Rays::Cast(capsule, {{0, 5, 0}, {0, -1, 0}});
    EXPECT_FLOAT_EQ(top.distance, 3);
    Expect(top.normal, {0, 1, 0});
    EXPECT_FALSE(Rays::Cast(capsule, {{0, 1, 0}, {0, 0, 1}}));  // from inside
}

// A wavy sheet of 2 x 50 x 50 triangles: the first texture coordinates run over it, the second ones
// the other way round at half the size.
TEST_F(Physics, MeshesTellBothTextureCoordinates) {
    constexpr int Side = 50;
    const auto mesh = std::make_shared<Mesh>();
    for (int y = 0; y <= Side; ++y)
        for (int x = 0; x <= Side; ++x) {
            const glm::vec2 uv(x / float(Side), y / float(Side));
            // Heights alternate between 0 and 0.1 like a chessboard, so neighbouring triangles
            // slope differently.
            mesh->positions.emplace_back(uv - 0.5f, 0.1f * float((x + y) % 2));
            mesh->uv.push_back(uv);
            mesh->uv2.push_back((1.0f - uv) * 0.5f);
        }
    for (std::uint32_t y = 0; y < Side; ++y)
        for (std::uint32_t x = 0; x < Side; ++x) {
            // A row has Side + 1 corners, hence the step to the row above. Each square gives two
            // triangles sharing the diagonal from at to above + 1.
            const std::uint32_t at = y * (Side + 1) + x, above = at + Side + 1;
            for (const std::uint32_t corner : {at, above, above + 1, at, above + 1, at + 1})
                mesh->corners.push_back(corner);
        }
    mesh->Changed();
    auto& collider = Make<MeshCollider>({1, 0, 0});
    // Without a mesh the collider is there but can't be hit.
    EXPECT_FALSE(Rays::Cast(m_ahead));
    collider.SetMesh(mesh);
    collider.GetTransform().SetLocalScale({4, 4, 1});

    for (const glm::vec2& uv : {glm::vec2(0.25f, 0.5f), {0.51f, 0.73f}, {0, 0}, {1, 0.333f}}) {
        // Turns a texture coordinate back into a place: the sheet is 4 wide around x = 1, so u = 0
        // is at -1 and u = 1 at 3.
        const glm::vec3 from(1 + 4 * (uv.x - 0.5f), 4 * (uv.y - 0.5f), -10);
        const RayHit hit = Rays::Cast({from, {0, 0, 1}});
        ASSERT_TRUE(hit) << uv.x << " " << uv.y;
        Expect({hit.uv, 0}, {uv, 0});
        Expect({hit.uv2, 0}, {(1.0f - uv) * 0.5f, 0});
        // The ray meets the sheet somewhere between its lowest and highest points.
        EXPECT_GE(hit.distance, 10);
        EXPECT_LE(hit.distance, 10.1f);
    }
    EXPECT_FALSE(Rays::Cast({{3.01f, 0, -10}, {0, 0, 1}}));

    for (glm::vec3& position : mesh->positions) position.z = 5;
    // Tells the collider that the corners have moved; the next cast must find the flat sheet at z
    // = 5, a distance of 15.
    mesh->Changed();
    EXPECT_FLOAT_EQ(Rays::Cast({{1, 0.01f, -10}, {0, 0, 1}}).distance, 15);
}

TEST_F(Physics, LinesMeetFlatShapes) {
    SceneObject& hair = SceneObject::CreateRect("hair");
    static_cast<RectTransform&>(hair.GetTransform()).SetSize({4, 2});
    hair.GetTransform().SetPosition({10, 0, 7});
    // Given no corners of its own, the shape is the rectangle: x from 8 to 12 and y from -1 to 1.
    // The depth of 7 plays no part.
    auto& shape = hair.AddComponent<PolygonCollider2D>();
    // A line of no length asks about a single point.
    EXPECT_EQ(Rays::CastLine({11, 0.5f}, {11, 0.5f}), &shape);
    EXPECT_FALSE(Rays::CastLine({13, 0.5f}, {13, 0.5f}));
    EXPECT_EQ(Rays::CastLine({0, 0}, {20, 0}), &shape);
    EXPECT_FALSE(Rays::CastLine({0, 0}, {7.9f, 0}));
    // Mask 2 stands for layer 1 alone, and the shape is on layer 0.
    EXPECT_FALSE(Rays::CastLine({11, 0}, {11, 0}, 2));
    // One that has been destroyed hides nothing in the rest of its last frame.
    const auto other = World::Instantiate(hair).GetComponent<PolygonCollider2D>();
    hair.Destroy();
    EXPECT_EQ(Rays::CastLine({0, 0}, {20, 0}), other);
}

}  // namespace
