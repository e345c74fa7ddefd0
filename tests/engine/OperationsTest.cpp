/*
 * Checks that an object's operations can be called by name with a value given as text. Panel
 * offers its methods by name, and the call converts the text to the parameter's type, runs the
 * method, and logs what goes wrong instead of throwing. The table pairs a call with what Panel
 * should have noted and how many errors should have been logged.
 */
#include "engine/object/Operations.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/device/Console.h"
#include "engine/object/SceneObject.h"

using namespace engine;

namespace {

enum class Span { Day, Hour };

class Panel : public Component {
public:
    void Offer(Operations& operations) override {
        // Calling the base first keeps what every component offers.
        Component::Offer(operations);
        operations("Close", this, &Panel::Close);
        operations("Skip", this, &Panel::Skip);
        operations("Turn", this, &Panel::Turn);
        operations("Say", this, &Panel::Say);
        operations("Break", this, &Panel::Break);
    }
    void Close() { told += "close "; }
    void Skip(Span span) { told += std::string(EnumName(span)) + " "; }
    // Tenfold and cut to a whole number, so "-1.5" shows as "-15" and a lost fraction would be
    // noticed.
    void Turn(float angle) { told += std::to_string(static_cast<int>(angle * 10)) + " "; }
    void Say(const std::string& text) { told += text + " "; }
    void Break() { throw std::runtime_error("broken"); }

    std::string told;
};

}  // namespace

TEST(Operations, AreCalledByNameWithOneValue) {
    Engine engine(EngineOptions{});
    SceneObject& object = SceneObject::Create("Panel");
    auto& panel = object.AddComponent<Panel>();
    const struct {
        const char *operation, *value;
        // Says whether the name exists, not whether the call worked: a bad value or a throwing
        // method still counts as found.
        bool found;
        const char* told;
        int errors;
    } cases[] = {
        {"Close", "", true, "close ", 0},   {"Skip", "Hour", true, "Hour ", 0},
        {"Skip", "Week", true, "", 1},      {"Turn", "-1.5", true, "-15 ", 0},
        {"Turn", "1.5 turns", true, "", 1}, {"Say", "hello", true, "hello ", 0},
        {"Break", "", true, "", 1},         {"Open", "", false, "", 0},
    };
    for (const auto& one : cases) {
        panel.told.clear();
        const auto count = [] {
            // Both kinds are summed, because a failure may be logged as either.
            return Console::Count(LineKind::Error) + Console::Count(LineKind::Exception);
        };
        const int before = count();
        EXPECT_EQ(object.Call(one.operation, one.value), one.found) << one.operation;
        EXPECT_EQ(panel.told, one.told) << one.operation << " " << one.value;
        EXPECT_EQ(count() - before, one.errors) << one.operation << " " << one.value;
    }
}
