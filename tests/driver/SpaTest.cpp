/*
 * Treats the bride in the spa with real drags and checks what counts as done. Beautician enters
 * the scene and samples the face once, which lets it turn points of the face's texture into points
 * of the canvas. Its tools then rub, hold or wash there, and progress is read from
 * SpaCategoryControl. One test goes through the eight steps in order; the others cover quick
 * strokes, the guide, changes of step under way and the hint after the last step. Points are in
 * canvas units, 768 to the screen's height, unless a line converts them to pixels.
 */
#include <gtest/gtest.h>

#include <glm/geometric.hpp>

#include "album/WeddingScoreData.h"
#include "beauty/spa/GameSpaNozzleItemView.h"
#include "beauty/spa/SpaCategoryControl.h"
#include "beauty/spa/SpaCharacterControl.h"
#include "beauty/spa/SpaData.h"
#include "driver/Driver.h"
#include "engine/device/Application.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNCollider.h"
#include "support/Player.h"

using namespace game;

namespace {

// Treats the bride as a child does: by dragging tools over her face.
class Beautician {
public:
    // The checks are EXPECTs because an ASSERT can't be used in a constructor. The face comes
    // last, since its collider belongs to the spa.
    explicit Beautician(Driver& driver) : m_driver(driver) {
        EXPECT_TRUE(driver.Arrives("CoverPage"));
        EXPECT_TRUE(driver.Enters(GameSceneID::Spa));
        m_steps = World::FindComponent<SpaCategoryControl>();
        FindFace();
    }

    // The half rounds to the nearest step: a score of 0.375 gives 3 + 0.5, cut to 3, even if the
    // float is a little short.
    int Finished() const { return static_cast<int>(m_steps->GetFinisehdScore() * 8 + 0.5f); }
    // Waits up to five seconds, as a step may count only after its last animation.
    bool Finishes(int steps) {
        return m_driver.Until([&] { return Finished() == steps; }, 5);
    }
    // The tools of the step have come.
    bool HasTool(const std::string& name) {
        return m_driver.Until(
            [&] { return Driver::CanTouch() && World::Find(name) && !World::Find("Cover"); }, 5);
    }

    // Over these points of the face's texture.
    void Rub(const std::string& tool, std::vector<glm::vec2> points) {
        // A tool is held at one point and works at another, so the finger aims beside the target
        // by that offset. The points are a copy because callers pass lists of SpaData, which
        // shrink while the tool passes.
        const glm::vec2 tip = TipOf(tool);
        Player::PutDown(tool);
        for (const glm::vec2& point : points) Player::MoveTo(OnCanvas(point) - tip);
        Player::Lift();
        // The scene may take no touches for a moment after the tool is put back; the next action
        // has to wait for that.
        m_driver.Until(Driver::CanTouch, 5);
    }
    // Where the rings say, which come with the tool, or so many pixels below them.
    void RubRings(const std::string& tool, float below = 0) {
        // The rings' places are in screen pixels, so the offset is scaled, too. On a screen 1536
        // high, 16 below becomes 32 pixels.
        const glm::vec2 tip = (TipOf(tool) + glm::vec2(0, below)) * Unit();
        Player::PutDown(tool);
        Player::MoveTo(glm::vec2(600, 700));
        // The places are gathered before the finger visits them, so the second loop doesn't walk
        // over children that may change during the rub.
        std::vector<Player::Place> rings;
        for (const Transform* ring : World::FindComponent<SpaGuide>()->GetTransform().GetChildren())
            rings.emplace_back(ring->GetObject()).pixel -= tip;
        for (const Player::Place& ring : rings) Player::MoveTo(ring);
        Player::Lift();
        m_driver.Until(Driver::CanTouch, 5);
    }
    void Hold(const std::string& tool, const glm::vec2& point, float seconds) {
        Player::PutDown(tool);
        Player::MoveTo(OnCanvas(point) - TipOf(tool));
        // The time counts from when the tip is over the point, with the finger still down.
        Player::Wait(seconds);
        Player::Lift();
        m_driver.Until(Driver::CanTouch, 5);
    }
    // With the water, which takes a moment to reach the face.
    void Wash(const std::vector<glm::vec2>& points) {
        Player::Wait(0.7f);
        const auto nozzle = World::FindComponent<GameSpaNozzleItemView>();
        const glm::vec2 place = OnScreen(nozzle->GetTransform().GetPosition());
        // The nozzle must have come in past the right edge before a finger can take hold of it.
        ASSERT_LT(place.x * Unit(), Application::ScreenWidth()) << "The water isn't there yet.";
        Player::PutDown(place);
        Player::MoveTo(place - glm::vec2(20, 0));
        // Twelve moves at each point, in turn 0 and 8 units to the side, keep the water moving
        // over it.
        for (const glm::vec2& point : points)
            for (int i = 0; i < 12; ++i) Player::MoveTo(OnCanvas(point) + glm::vec2(i % 2 * 8, 0));
        Player::Lift();
    }

    glm::vec2 OnCanvas(const glm::vec2& uv) const {
        // Looks through the samples for the one nearest in the texture and gives its canvas point.
        // There must be at least one sample, so the face has to be found first.
        const auto nearest =
            std::min_element(m_face.begin(), m_face.end(), [&](const auto& a, const auto& b) {
                return glm::distance(a.second, uv) < glm::distance(b.second, uv);
            });
        // A point farther than 0.02 from each sample is hidden from the camera or off the face;
        // the test then reports its coordinates.
        EXPECT_LT(glm::distance(nearest->second, uv), 0.02f) << uv.x << ", " << uv.y;
        return nearest->first;
    }

private:
    // Pixels per canvas unit: 2 on a screen 1536 high.
    static float Unit() { return static_cast<float>(Application::ScreenHeight()) / 768; }
    static glm::vec2 OnScreen(const glm::vec3& place) {
        return glm::vec2(Camera::Main()->WorldToScreen(place)) / Unit();
    }
    static glm::vec2 TipOf(const std::string& tool) {
        return Driver::Find(tool).GetTransform().Find("Hold")->GetLocalPosition();
    }

    // Tries a grid of 142 rows and 200 columns, 4 units apart, and keeps the points that hit the
    // head. The samples hold for the pose and the camera of this moment.
    void FindFace() {
        const MeshCollider& head = *SpaData::CharacterControl()->HeadCollider();
        for (float y = 200; y < 768; y += 4)
            for (float x = 200; x < 1000; x += 4) {
                const glm::vec2 point(x, y);
                if (const RayHit hit = FNCollider::GetColliderHit(head, point * Unit()))
                    m_face.emplace_back(point, hit.uv);
            }
    }

    Driver& m_driver;
    Ref<SpaCategoryControl> m_steps;
    std::vector<std::pair<glm::vec2, glm::vec2>> m_face;  // points of the canvas and the texture
};

// The steps that have left something on her face.
std::vector<SpaCategory> FindTraces() {
    // Selects one layer after another and leaves the last one selected, so this belongs after the
    // treatment.
    FenuMakeupPaintKit& kit = SpaData::CharacterControl()->MainPaintKit();
    std::vector<SpaCategory> steps;
    for (const SpaCategory step : SpaData::GetCategory()) {
        kit.SetCurrentCanvasLayer(SpaCategoryExtensions::GetPaintLayer(step));
        for (const Color32& pixel : kit.CurrentCanvasLayer()->LayerPixels) {
            // One pixel that isn't fully transparent is enough, and the break lists a step once.
            if (pixel.a == 0) continue;
            steps.push_back(step);
            break;
        }
    }
    return steps;
}

}  // namespace

// Each step waits for its tool, uses it and waits for the count to rise by one, so a failure names
// the step where it stopped.
TEST(Spa, TreatsTheFaceInEightSteps) {
    Driver driver;
    Beautician spa(driver);
    SpaData& data = SpaData::Instance();

    ASSERT_TRUE(spa.HasTool("Cleanser"));
    spa.Rub("Cleanser", data.m_PaintPosList);
    ASSERT_TRUE(data.IsCleaserFinished());
    // A copy from before the water runs, used for both washes.
    const std::vector<glm::vec2> wet = data.m_NozzlePos;
    spa.Wash(wet);
    ASSERT_TRUE(spa.Finishes(1));

    ASSERT_TRUE(spa.HasTool("Cream"));
    Player::Drag("Slices/Left", glm::vec2(500, 500));
    Player::Drag("Slices/Right", glm::vec2(600, 500));
    spa.Rub("Cream", data.m_PaintPosList);
    // The cream and the slices get their time before the slices are tapped.
    Player::Wait(1.5f);
    Player::Tap("Left");
    Player::Tap("Right");
    Player::Wait(1);
    spa.Wash(wet);
    ASSERT_TRUE(spa.Finishes(2));

    ASSERT_TRUE(spa.HasTool("Needle"));
    spa.RubRings("Needle");
    EXPECT_EQ(spa.Finished(), 2) << "The swab is still to come.";
    spa.RubRings("Swab");
    ASSERT_TRUE(spa.Finishes(3));

    ASSERT_TRUE(spa.HasTool("Strip"));
    // Laid on the face, left for two seconds, then pulled down and off.
    Player::Drag("Strip", glm::vec2(500, 500));
    Player::Wait(2);
    Player::Drag("Strip", glm::vec2(500, 300));
    ASSERT_TRUE(spa.Finishes(4));

    const glm::vec2 nose(0.4277f, 0.68f);
    ASSERT_TRUE(spa.HasTool("Steamer"));
    spa.Hold("Steamer", nose, 1);
    EXPECT_EQ(spa.Finished(), 4) << "Too short.";
    // One second wasn't enough; this hold starts anew and is long enough by itself.
    spa.Hold("Steamer", nose, 3.5f);
    ASSERT_TRUE(spa.Finishes(5));

    ASSERT_TRUE(spa.HasTool("Roller"));
    spa.RubRings("Roller", 16);  // on the shadows
    ASSERT_TRUE(spa.Finishes(6));

    ASSERT_TRUE(spa.HasTool("Concealer"));
    spa.Rub("Concealer", data.m_ConcealerData.PosData());
    ASSERT_TRUE(spa.Finishes(7));

    ASSERT_TRUE(spa.HasTool("Bottle"));
    spa.Hold("Bottle", nose, 3);
    ASSERT_TRUE(spa.Finishes(8));
    Player::Wait(1);
    // The layers of the other seven steps must be empty at the end, or marks of the treatment
    // would stay on her face.
    EXPECT_EQ(FindTraces(), std::vector{SpaCategory::Steam}) << "Only its warmth stays.";

    Player::Tap("Next");
    EXPECT_TRUE(driver.Until([] { return Levels::CurrentName() == "Dress_Bridegroom"; }));
    // Eight of eight steps.
    EXPECT_EQ(WeddingScoreData::Instance().GetProgress(GameSceneID::Spa), 1);
    EXPECT_EQ(Console::Count(LineKind::Exception), 0) << driver.Console().Text();
}

// Where foam is to be seen, none is missing.
TEST(Spa, CountsWhatAQuickFingerPasses) {
    Driver driver;
    Beautician spa(driver);
    ASSERT_TRUE(spa.HasTool("Cleanser"));
    // Read before the rub, which takes places off the list.
    const std::size_t places = SpaData::Instance().m_PaintPosList.size();
    // Two targets with nothing between them, as from a finger that moves too fast to report its
    // way.
    spa.Rub("Cleanser", {{0.23f, 0.865f}, {0.65f, 0.865f}});
    EXPECT_EQ(SpaData::Instance().m_PaintPosList.size(), places - 2);
}

// At first by itself, then for who taps a tool instead of dragging it.
TEST(Spa, ShowsHowAToolIsUsed) {
    Driver driver;
    Beautician spa(driver);
    ASSERT_TRUE(spa.HasTool("Cleanser"));
    Player::Wait(0.5f);
    EXPECT_TRUE(World::Find("UI_Guide/Finger"));
    // Using the tool properly takes the guide away; the tap below brings it back.
    spa.Rub("Cleanser", {{0.4277f, 0.7012f}});
    EXPECT_FALSE(World::Find("UI_Guide/Finger"));
    Player::Tap("Cleanser");
    Player::Wait(0.3f);
    EXPECT_TRUE(World::Find("UI_Guide/Finger"));
}

// Changes its mind while water, strip or tools are still moving. Each time the last button tapped
// has to win, with its tools on the screen and no late arrival from the step before.
TEST(Spa, EntersTheStepThatWasChosenLast) {
    Driver driver;
    Beautician spa(driver);
    ASSERT_TRUE(spa.HasTool("Cleanser"));
    spa.Rub("Cleanser", SpaData::Instance().m_PaintPosList);
    Player::Wait(1);
    // The water leaves first, and takes its time.
    const auto steps = World::FindComponents<SpaCategoryButton>();
    // The buttons stand in the order of the steps: 0 is the cleanser, 2 the needle, 3 the strip, 4
    // the steamer, 5 the roller and 7 the bottle.
    Player::Tap(steps[4]->GetObject());
    Player::Tap(steps[2]->GetObject());
    EXPECT_TRUE(spa.HasTool("Needle"));
    // Time in which the steamer could still turn up from the first tap.
    Player::Wait(1);
    EXPECT_TRUE(steps[2]->InSelected);
    EXPECT_FALSE(World::Find("Steamer"));

    // Away from the water, and back before it has left.
    Player::Tap(steps[0]->GetObject());
    ASSERT_TRUE(spa.HasTool("Cleanser"));
    spa.Rub("Cleanser", SpaData::Instance().m_PaintPosList);
    Player::Wait(1);
    Player::Tap(steps[4]->GetObject());
    Player::Tap(steps[0]->GetObject());
    EXPECT_TRUE(spa.HasTool("Cleanser"));

    // The strip counts as soon as it is off, and the tools of the chosen step come up.
    Player::Tap(steps[3]->GetObject());
    ASSERT_TRUE(spa.HasTool("Strip"));
    Player::Drag("Strip", glm::vec2(500, 500));
    Player::Wait(2);
    Player::Drag("Strip", glm::vec2(500, 300));
    Player::Tap(steps[2]->GetObject());
    EXPECT_TRUE(spa.HasTool("Needle"));
    // Looks again after two seconds, when the end of the strip's step could have put other tools
    // in their place.
    Player::Wait(2);
    EXPECT_TRUE(spa.HasTool("Needle"));
    EXPECT_TRUE(steps[2]->InSelected);
    // The strip alone: foam that was never washed off doesn't finish the cleansing.
    EXPECT_EQ(spa.Finished(), 1);

    // Its tools work also where the strip was still on its way to her nose.
    Player::Tap(steps[3]->GetObject());
    ASSERT_TRUE(spa.HasTool("Strip"));
    Player::Drag("Strip", glm::vec2(500, 500));
    Player::Tap(steps[5]->GetObject());
    ASSERT_TRUE(spa.HasTool("Roller"));
    const auto face = [] {
        return SpaData::CharacterControl()->MainPaintKit().TargetTexture()->GetPixels();
    };
    // The lambda returns the pixels by value, so this is a snapshot and not a view of the texture
    // that the roller changes.
    const std::vector<Color32> before = face();
    spa.Rub("Roller", {SpaData::Instance().m_PouchData.PosData().front()});
    // Compared inside EXPECT_TRUE, so a failure doesn't print the pixels of two textures.
    EXPECT_TRUE(face() != before) << "The roller wipes nothing.";

    Player::Tap("Back");
    EXPECT_TRUE(driver.Until([] { return Levels::CurrentName() == "Map"; }));
    // One finished step of eight, 0.125, is kept on leaving by "Back".
    EXPECT_FLOAT_EQ(WeddingScoreData::Instance().GetProgress(GameSceneID::Spa), 1 / 8.0f);
}

// Finishes the last step first and leaves the others open. The first open one must then draw
// attention to itself until it is chosen.
TEST(Spa, PointsOutAnOpenStepAfterThePerfume) {
    Driver driver;
    Beautician spa(driver);
    ASSERT_TRUE(spa.HasTool("Cleanser"));
    const auto steps = World::FindComponents<SpaCategoryButton>();
    // The list follows a finger that came down between two of them, too.
    Player::Place gap = steps[3]->GetObject();
    // Half-way between the two buttons' centres, where the finger touches neither.
    gap.pixel = (gap.pixel + Player::Place(steps[4]->GetObject()).pixel) / 2.0f;
    Player::Drag(gap, steps[1]->GetObject());
    Player::Wait(1);
    Player::Tap(steps[7]->GetObject());
    ASSERT_TRUE(spa.HasTool("Bottle"));
    Player::PutDown("Bottle");
    Player::MoveTo(glm::vec2(500, 450));
    ASSERT_TRUE(spa.Finishes(1));
    // The step is counted while the finger is still down, and this wait would show a bottle that
    // leaves the hand by itself.
    Player::Wait(0.5f);
    // It is still in the hand.
    const Transform& bottle = Driver::Find("Bottle").GetTransform();
    // Read before the move; the reference to the transform gives the new place afterwards.
    const float x = bottle.GetPosition().x;
    Player::MoveTo(glm::vec2(600, 450));
    EXPECT_GT(bottle.GetPosition().x, x + 1);
    Player::Lift();

    // The first button has to grow past 1.05 of its size within three seconds. Once it is tapped
    // it must be back at exactly 1.
    EXPECT_TRUE(
        driver.Until([&] { return steps[0]->GetTransform().GetLocalScale().x > 1.05f; }, 3));
    Player::Wait(1);
    Player::Tap(steps[0]->GetObject());
    EXPECT_TRUE(spa.HasTool("Cleanser"));
    EXPECT_EQ(steps[0]->GetTransform().GetLocalScale(), glm::vec3(1));
}
