/*
 * Plays the makeup scene with simulated touches and judges the outcome by the pixels of the
 * bride's textures, the selection of the buttons and the stored progress. SitDown has to run
 * first, since the other helpers look up the panel and the bride of the scene it enters. Open then
 * shows a category, and Item counts within the list of that category. Paint takes a tool from the
 * list and leaves the stroke to GoOver, which also serves a tool held already. Texture points run
 * from 0 to 1, while fingers move in canvas units, 768 to the height of the screen.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <limits>

#include <glm/geometric.hpp>

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingScoreData.h"
#include "beauty/makeup/MakeupItemButton.h"
#include "beauty/makeup/MakeupSignals.h"
#include "characters/FNCharacterManager.h"
#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/object/Levels.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/physics/MeshCollider.h"
#include "engine/resource/Resources.h"
#include "game/data/GameData.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNCollider.h"
#include "game/utilities/FNTool.h"
#include "kernel/ioc/ContextBindings.h"
#include "support/Player.h"

using namespace engine;
using namespace game;

namespace {

constexpr const char* Items = "Panel/Items/Grid";

// A child at the makeup table. Points of the face are those of its textures, of which one shows
// only the lids.
class Makeup : public testing::Test {
protected:
    void SitDown() {
        ASSERT_TRUE(driver.Arrives("CoverPage"));
        ASSERT_TRUE(driver.Enters(GameSceneID::MakeUp));
        Player::Wait(1);
    }
    static void Open(const std::string& category) {
        // The list is longer than the screen is high.
        auto& list =
            static_cast<RectTransform&>(Driver::Find("Panel/Categories/Grid").GetTransform());
        const std::string button = "makeup_icon_" + category;
        // A button with index 7 needs the list moved by 200, one with index 5 is reached at 0. The
        // position is set in both cases, so a list moved by an earlier call comes back.
        list.SetAnchoredPosition({0, list.Find(button)->GetSiblingIndex() > 5 ? 200 : 0});
        Player::Tap("Panel/Categories/Grid/" + button);
        Player::Wait(1.2f);
    }
    // Looks the buttons up anew at each call, so the index counts in the category shown now. A
    // list that is too short throws instead of giving a wrong button.
    static Ref<MakeupItemButton> Item(std::size_t index) {
        return Driver::Find(Items).GetComponentsInChildren<MakeupItemButton>().at(index);
    }
    static FNCharacterControl& Bride() {
        return *World::FindComponent<FNCharacterManager>()->MainCharacter;
    }
    static std::shared_ptr<Texture> Skin(const std::string& property) {
        return Bride().Dress()->body->HeadRenderer->GetMaterial()->GetTexture(property);
    }
    static Color32 Pixel(const Texture& texture, const glm::vec2& point) {
        const auto width = static_cast<float>(texture.GetWidth());
        const auto height = static_cast<float>(texture.GetHeight());
        // Only the row is rounded before it is multiplied; a broken row would shift the column. In
        // a texture of 512 by 512 the point (0.66, 0.63) is row 322 and column 337, so index
        // 165201. Both parts of the point must stay below 1.
        return texture.GetPixels()[static_cast<std::size_t>(std::floor(point.y * height) * width +
                                                            point.x * width)];
    }

    // Pulls a tool out of the list and goes over that point of the face with its tip.
    void Paint(std::size_t item, const glm::vec2& point, bool onLids) {
        const glm::vec2 start = Player::Place(Item(item)->GetObject()).pixel / Unit();
        Player::PutDown(start);
        for (float way = 0; way <= 200; way += 20) Player::MoveTo(start - glm::vec2(way, 0));
        Player::Wait(0.7f);
        GoOver(point, onLids, "ToolPlace/Tool/Picture", start - glm::vec2(200, 0));
    }
    // With the tool that is in hand already, there.
    static void GoOver(const glm::vec2& point, bool onLids, const char* tool,
                       const glm::vec2& hand) {
        const glm::vec2 tip =
            FNTool::GetUIToScreenPos(Driver::Find(tool).GetTransform().GetPosition());
        // The finger is placed so that the tip, not the finger, meets the face. With the hand at
        // (700, 400), the tip at (650, 440) and the face point at (400, 300), the finger goes to
        // (450, 260).
        const glm::vec2 finger = FindOnFace(point, onLids) - tip / Unit() + hand;
        // The offsets are -6, -2, 2 and 6, three times over, which rubs across the point instead
        // of touching it once.
        for (int i = 0; i < 12; ++i) Player::MoveTo(finger + glm::vec2(i % 4 * 4 - 6, 0));
        Player::Lift();
        Player::Wait(1);
    }

    Driver driver;

    // Pixels of the screen for one of the canvas.
    static float Unit() { return static_cast<float>(Application::ScreenHeight()) / 768; }

private:
    // There is no direct way from a texture point to the screen here, so a grid of rays, 6 units
    // apart, is sent at the head. The ray whose hit lies nearest to the point in the texture wins,
    // and its place is returned in canvas units.
    static glm::vec2 FindOnFace(const glm::vec2& point, bool onLids) {
        const auto head = Bride().Dress()->body->HeadRenderer->GetComponent<MeshCollider>();
        glm::vec2 found{0};
        float nearest = std::numeric_limits<float>::max();
        for (float y = 100; y < 768; y += 6)
            for (float x = 100; x < 1000; x += 6) {
                const RayHit hit = FNCollider::GetColliderHit(*head, glm::vec2(x, y) * Unit());
                if (!hit) continue;
                // The texture of the lids is laid out by the second set of coordinates, the others
                // by the first.
                const float way = glm::distance(onLids ? hit.uv2 : hit.uv, point);
                if (way >= nearest) continue;
                nearest = way;
                found = {x, y};
            }
        // If no ray hits the head, the distance is still the largest float and this reports it.
        // Otherwise the stroke would go to (0, 0) and the failure would look like one of painting.
        EXPECT_LT(nearest, 0.03f);
        return found;
    }
};

}  // namespace

TEST_F(Makeup, PaintsWhereTheToolGoesAndCountsIt) {
    const struct {
        const char *category, *texture;
        glm::vec2 point;
        bool onLids;
    } cases[] = {
        {"eyeshadow", "_DetailTex2", {0.77f, 0.6f}, true},
        {"eyeline", "_DetailTex2", {0.23f, 0.255f}, true},
        {"lipstick", "_DetailTex1", {0.4277f, 0.515f}, false},
        {"cheek", "_MainTex", {0.66f, 0.63f}, false},
    };
    SitDown();
    EXPECT_FALSE(Bride().Animation()->CurrAnimData()->Audio.empty()) << "Her greeting is cut off.";
    for (const auto& one : cases) {
        SCOPED_TRACE(one.category);
        Open(one.category);
        // The colour is copied before the stroke, and the texture is fetched again afterwards. So
        // the comparison holds whether painting changes the texture in place or puts another into
        // the material.
        const Color32 before = Pixel(*Skin(one.texture), one.point);
        Paint(2, one.point, one.onLids);
        EXPECT_NE(Pixel(*Skin(one.texture), one.point), before);
    }
    // Eye colour is chosen with a tap and not painted, so the material must hold the very texture
    // that the item names.
    Open("eyecolor");
    Player::Tap(Item(3)->GetObject());
    EXPECT_TRUE(Item(3)->IsSelected());
    EXPECT_EQ(Bride().Dress()->body->EyeRenderer->GetMaterial()->GetTexture(),
              Resources::Load<Texture>(Item(3)->Data()->texturePath));

    // Her eyes are shut on purpose just before the scene is left. The next check comes right after
    // the tap, while she is still there to be asked.
    const AnimationPtr shut = GameData::Instance().CA_Makeup_face_closeeyes;
    Bride().Animation()->PlayAnimation(shut);
    Player::Tap("Canvas_UI/Next");
    EXPECT_NE(Bride().Animation()->CurrAnimData(), shut) << "Her eyes are shut in the album.";
    EXPECT_TRUE(driver.Until([] { return Levels::CurrentName() != "MakeUp"; }));
    // Five categories were used, four painted and the eye colour, out of the nine that MakeupData
    // lists.
    EXPECT_FLOAT_EQ(WeddingScoreData::Instance().GetProgress(GameSceneID::MakeUp), 5 / 9.0f);
    EXPECT_TRUE(std::filesystem::exists(
        CharacterSnapshotControl::WeddingBookSnapPath(GameSceneID::MakeUp)));
}

// Whoever holds it can touch nothing else.
TEST_F(Makeup, PaintsWithAToolFromATray) {
    constexpr const char* tray = R"({"name": "Tray", "rect": {"position": [-300, -280]},
        "children": [{"name": "Tool", "rect": {"size": [90, 90]},
            "components": [{"type": "Image"},
                {"type": "MakeupUIPaintDragTool", "m_ToolImage": "./Picture"}],
            "children": [{"name": "Picture", "rect": {},
                "components": [{"type": "Image", "catchesPointer": false}]}]}]})";
    SitDown();
    World::Instantiate(*Template::Parse(tray, "Tray"), &Driver::Find("Canvas_UI").GetTransform());
    Open("cheek");
    // This tool comes from no list, so the test sends the signal with the data of the third item
    // itself, before the tool is picked up.
    FindGameContext()->Injections().GetInstance<MakeupCategoryItemChangeSignal>()->Dispatch(
        Item(2)->Data());
    const glm::vec2 cheek(0.66f, 0.63f);
    const Color32 before = Pixel(*Skin("_MainTex"), cheek);
    const glm::vec2 hand = Player::Place("Tray/Tool").pixel / Unit();
    Player::PutDown(hand);
    EXPECT_FALSE(Driver::CanTouch());
    // The finger hasn't moved since it was put down, so the same place serves as the hand.
    GoOver(cheek, false, "Tray/Tool/Picture", hand);
    EXPECT_TRUE(Driver::CanTouch());
    EXPECT_NE(Pixel(*Skin("_MainTex"), cheek), before);

    // The tool vanishes while the finger is still down. Touching must be possible again before the
    // lift, as no release can reach a tool that is switched off.
    Player::PutDown("Tray/Tool");
    Driver::Find("Tray").SetActive(false);
    EXPECT_TRUE(Driver::CanTouch()) << "It was taken out of the hand.";
    Player::Lift();
}

// A second tap on a selected painting takes it off. The way over the map checks that the selection
// is restored on entering, and the change to the eyebrows and back that the removal lasts beyond
// the tap.
TEST_F(Makeup, TakesAFacePaintingOffAlsoAtTheNextVisit) {
    SitDown();
    Open("painting");
    Player::Tap(Item(1)->GetObject());
    EXPECT_NE(Skin("_DetailTex3"), nullptr);
    ASSERT_TRUE(driver.Enters(GameSceneID::Map));
    ASSERT_TRUE(driver.Enters(GameSceneID::MakeUp));
    Player::Wait(1);
    Open("painting");
    ASSERT_TRUE(Item(1)->IsSelected());
    Player::Tap(Item(1)->GetObject());
    EXPECT_FALSE(Item(1)->IsSelected());
    EXPECT_EQ(Skin("_DetailTex3"), nullptr);
    Open("eyebrow");
    Open("painting");
    EXPECT_FALSE(Item(1)->IsSelected());
}

TEST_F(Makeup, TurnsTheBrideWithAFingerBesideThePanel) {
    SitDown();
    const float straight = Bride().GetTransform().GetAngles().y;
    // Between its two lists.
    const glm::vec2 panel = Player::Place("Canvas_UI/Panel").pixel / Unit() + glm::vec2(46, 0);
    // Where a drag begins decides: this one starts on the panel and ends beside it, and she must
    // stay as she was.
    Player::Drag(panel, glm::vec2(500, 400));
    EXPECT_NEAR(Bride().GetTransform().GetAngles().y, straight, 0.01f);
    Player::Drag(glm::vec2(500, 400), glm::vec2(600, 400));
    // The remainder brings the difference between -180 and 180, so a turn from 5 to 355 degrees
    // counts as 10 and not as 350. Either direction will do.
    EXPECT_GT(std::abs(std::remainder(Bride().GetTransform().GetAngles().y - straight, 360.0f)),
              10);
}

// Walks through the data without opening the scene, so a missing resource is named by its path
// even if no other test touches that item. The type belongs to the question, as sprites and
// textures are asked for separately.
TEST_F(Makeup, HasAllThatItOffers) {
    ASSERT_TRUE(driver.Arrives("CoverPage"));
    const auto expect = [](const std::string& path, const std::type_index type) {
        EXPECT_TRUE(Resources::Exists(path, type)) << path;
    };
    const MakeupData data;
    EXPECT_EQ(data.CategoryList().size(), 9u);
    for (const auto& category : data.CategoryList()) {
        expect("sprite/" + category->iconPath, typeid(Sprite));
        expect("sprite/" + category->iconSelectedPath, typeid(Sprite));
        if (!category->tipPath.empty()) expect(category->tipPath, typeid(Template));
        if (category->IsPainted()) {
            expect(category->PaintTexture().paintMaskPath, typeid(Texture));
            expect(category->PaintTexture().paintBrushPath, typeid(Texture));
        }
        for (const auto& item : category->itemList) {
            expect("sprite/" + item->iconPath, typeid(Sprite));
            expect(item->texturePath, typeid(Texture));
            // Only items of this type have a picture of a tool; for the others the cast gives null
            // and the check is left out.
            if (const auto* paint = dynamic_cast<const MakeupItemData_Paint*>(item.get()))
                expect("sprite/" + paint->ToolPath(), typeid(Sprite));
        }
    }
}
