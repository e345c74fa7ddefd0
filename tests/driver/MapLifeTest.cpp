/*
 * Lets the town on the map run for 180 seconds at a time and checks its people and cars after each
 * frame. The fixture enters the map with a fixed random seed, and Watch steps the game and calls
 * the test's look at it. Both tests keep values of the frame before, because walking, stopping and
 * turning show only as a difference between two frames.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "core/utilities/Random.h"
#include "driver/Driver.h"
#include "engine/device/Console.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "wedding/map/CarController.h"
#include "wedding/map/NPCController.h"

using namespace engine;
using namespace game;

namespace {

// People are checked at both -1550 and 1550, cars between 0 and 6000.
constexpr float StreetEnd = 1550, CarsEnd = 6000;

template <class T>
std::vector<Ref<T>> All() {
    return GameMainController::Canvas_UI()->GetComponentsInChildren<T>();
}

class MapLife : public testing::Test {
protected:
    MapLife() {
        // Seeded before any scene is loaded, so that the choices made while loading repeat as
        // well.
        Random::Seed(3);
        EXPECT_TRUE(driver.Arrives("CoverPage"));
        // Nothing comes up that would cover the town.
        GameMainController::Record()->SetData("InvitationCardShown", true);
        EXPECT_TRUE(driver.Enters(GameSceneID::Map));
        driver.Step(60);
    }
    // Thirty steps count as a second, so 180 seconds are 5400 looks.
    void Watch(int seconds, const std::function<void()>& look) {
        for (int frame = 0; frame < seconds * 30; ++frame) {
            driver.Step();
            look();
        }
    }

    Driver driver;
};

}  // namespace

TEST_F(MapLife, PeopleWalkAndLookAtThePlayer) {
    const int errors = Console::Count(LineKind::Error);
    struct Walk {
        float x = 0;
        int stillFor = 0, stops = 0, crossings = 0;
    };
    const auto people = All<NPCController>();
    ASSERT_FALSE(people.empty());
    std::vector<Walk> walks(people.size());
    // Without the true starting place the first frame would look like a leap from 0.
    for (std::size_t i = 0; i < people.size(); ++i)
        walks[i].x = people[i]->GetTransform().GetLocalPosition().x;
    Watch(180, [&] {
        for (std::size_t i = 0; i < people.size(); ++i) {
            Walk& walk = walks[i];
            const float x = people[i]->GetTransform().GetLocalPosition().x;
            // Stores the new place and yields the old one in one go. It comes before the branches,
            // so no way out of them can leave an old place behind.
            const float way = x - std::exchange(walk.x, x);
            // A failure here leaves only the look at this frame; the watching goes on.
            ASSERT_TRUE(people[i]->role());
            const glm::vec3 looks = people[i]->role()->GetTransform().Forward();
            // Asked first, because the leap from one end to the other would break the checks of
            // direction and speed below.
            if (std::abs(std::abs(x) - StreetEnd) < 0.01f) {
                ++walk.crossings;  // begins here, in whichever direction
            } else if (way == 0) {
                // Turning takes a moment.
                if (++walk.stillFor != 20) continue;
                ++walk.stops;
                EXPECT_NEAR(looks.z, -1, 0.01f);
            } else {
                walk.stillFor = 0;
                EXPECT_NEAR(looks.x, way > 0 ? 1 : -1, 0.01f);
                EXPECT_LT(std::abs(way), 10);
            }
        }
    });
    int stops = 0;
    // Each walker has to reach an end, but stopping is a matter of chance, so the stops are only
    // counted together.
    for (const Walk& walk : walks) {
        EXPECT_GT(walk.crossings, 0);
        stops += walk.stops;
    }
    EXPECT_GT(stops, 0);
    EXPECT_EQ(Console::Count(LineKind::Error), errors) << driver.Console().Text();
}

// Each time to the other end, however slow a car comes out of its turn.
TEST_F(MapLife, CarsTurnAtTheEndsOfTheirStreet) {
    const auto cars = All<CarController>();
    ASSERT_FALSE(cars.empty());
    std::vector<float> angles(cars.size());
    // Neither end is -1, so the first turn of a car passes at either end.
    std::vector<float> ends(cars.size(), -1);
    int turns = 0;
    const auto note = [&](std::size_t i) {
        return std::exchange(angles[i], std::abs(cars[i]->GetTransform().GetLocalAngles().y));
    };
    // Fills in the headings at the start, which would otherwise be compared with 0.
    for (std::size_t i = 0; i < cars.size(); ++i) note(i);
    Watch(180, [&] {
        for (std::size_t i = 0; i < cars.size(); ++i) {
            if (std::abs(note(i) - angles[i]) < 1) continue;
            ++turns;
            const glm::vec3 place = cars[i]->GetTransform().GetLocalPosition();
            // A heading near 0 means that the car now drives to the right, so it has just turned
            // at 0 and is in the lane at height 0. Any other has turned at 6000 and is in the lane
            // at 45.
            const bool toTheRight = angles[i] < 1;
            const float end = toTheRight ? 0 : CarsEnd;
            EXPECT_NEAR(place.x, end, 15);
            EXPECT_NE(std::exchange(ends[i], end), end);
            EXPECT_EQ(place.y, toTheRight ? 0 : 45);
        }
    });
    EXPECT_GT(turns, static_cast<int>(cars.size()) * 3);
}
