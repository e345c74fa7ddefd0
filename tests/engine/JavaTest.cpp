/*
 * Checks calls from C++ into Java and back against a native side that the fixture plants in the
 * engine's options. Calls out take their answers from what a test tells the device under a short
 * "Class.method" key, and the device records them as text. Calls in reach a proxy, which passes
 * them to Java::SendMessage; they wait there until a frame step or MainThread::RunWaiting hands
 * them to the named object's offered operation. The engine must therefore exist before any call is
 * made.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "engine/Engine.h"
#include "engine/device/MainThread.h"
#include "engine/java/Java.h"
#include "engine/java/JavaObject.h"
#include "engine/java/JavaProxy.h"
#include "engine/java/StandInSide.h"
#include "engine/object/Operations.h"
#include "engine/object/World.h"
#include "engine/routine/FrameLoop.h"
#include "support/ConsoleLines.h"

namespace engine {
namespace {

class Listener : public Component {
public:
    void Offer(Operations& operations) override { operations("Hear", this, &Listener::Hear); }
    void Hear(const std::string& text) { heard.push_back(text); }

    std::vector<std::string> heard;
};

// Passes on what Java tells it.
class Ear : public JavaProxy {
public:
    Ear() : JavaProxy("org.device.Ear") {}
    // The answer true goes back to Java at once, before the game has heard the message. A missing
    // argument or one that is not a string throws here, from at() or std::get.
    JavaValue Call(const std::string& method, const JavaValues& arguments) override {
        Java::SendMessage("Hall", method, std::get<std::string>(arguments.at(0)));
        return true;
    }
};

class JavaTest : public testing::Test {
protected:
    // Engine and test share this one device, so answers told after the engine has begun still
    // count.
    JavaTest() { options.nativeSide = device; }

    std::shared_ptr<StandInSide> device = std::make_shared<StandInSide>();
    EngineOptions options;
};

TEST_F(JavaTest, CallsByTypeAndTellsNullFromErrors) {
    const Engine engine(options);
    const ConsoleLines console;
    device->Lose("org.device.Lost");
    device->Tell("Store.open", StandInSide::Thing("Shelf"));
    device->Tell("Shelf.count", std::int32_t{7});
    device->Tell("Shelf.name", "blue");
    // A function as answer runs at call time, so what it throws comes out of the C++ call as a
    // JavaError.
    device->Tell("Shelf.burn", [](const JavaValues&) -> JavaValue { throw JavaError("fire"); });

    const JavaObject shelf =
        JavaObject::Class("org.device.Store").Call<JavaObject>("open", "key", 5, 0.5f, nullptr);
    EXPECT_EQ(shelf.Call<int>("count"), 7);
    // The 32-bit 7 widens to 64 bits on request, but asking for it as a bool is an error, not a
    // conversion.
    EXPECT_EQ(shelf.Call<std::int64_t>("count"), 7);
    EXPECT_EQ(shelf.Get<std::string>("name"), "blue");
    EXPECT_THROW(shelf.Call<bool>("count"), JavaError);
    EXPECT_THROW(shelf.Call("burn"), JavaError);
    // What the device says nothing to.
    EXPECT_EQ(shelf.Call<int>("age"), 0);
    EXPECT_FALSE(shelf.Call<JavaObject>("next"));
    // An optional tells null from an empty string, which a plain string result could not.
    EXPECT_EQ(shelf.Call<std::optional<std::string>>("owner"), std::nullopt);
    EXPECT_EQ(device->Calls().front(), "Store.open(key, 5, 0.5, null)");

    // A class that can't be found gives an empty object and a console line. Only using such an
    // object throws, as the last check shows.
    EXPECT_FALSE(JavaObject::New("org.device.Lost"));
    EXPECT_TRUE(console.Have("org.device.Lost"));
    EXPECT_TRUE(JavaObject::New("org.device.Box", shelf));
    EXPECT_EQ(device->Calls().back(), "Box(Shelf)");
    EXPECT_THROW(JavaObject().Call("open"), JavaError);
}

TEST_F(JavaTest, MissesEverythingWhereThereIsNoJava) {
    // Without a native side, lookups come back empty instead of throwing.
    const Engine engine({});
    EXPECT_FALSE(JavaObject::Class("org.device.Store"));
    EXPECT_FALSE(JavaObject::New("org.device.Store"));
}

// Java calls on threads of its own; the game hears of it between two frames, in order.
TEST_F(JavaTest, HearsOtherThreadsBetweenFrames) {
    const Engine engine(options);
    const ConsoleLines console;
    std::shared_ptr<JavaProxy> ear;
    // The device keeps the proxy alive through ear, since the test's own pointer is a temporary
    // that ends with the call.
    device->Tell("Store.listen", [&ear](const JavaValues& arguments) {
        ear = std::get<std::shared_ptr<JavaProxy>>(arguments.at(0));
        return JavaValue();
    });
    JavaObject::Class("org.device.Store").Call("listen", std::make_shared<Ear>());
    auto& listener = SceneObject::Create("Hall").AddComponent<Listener>();

    // Joining first makes it sound to read heard on this thread, and proves that it is empty
    // because delivery waits, not because the calls are still under way.
    std::thread([&ear] {
        for (const std::string word : {"one", "two"})
            EXPECT_EQ(ear->Call("Hear", {word}), JavaValue(true));
        // Listener offers no Sing, which shows only at delivery, as a console line; the messages
        // before it still arrive.
        ear->Call("Sing", {std::string("three")});
    }).join();
    EXPECT_TRUE(listener.heard.empty());
    FrameLoop::Step(0.1);
    EXPECT_THAT(listener.heard, testing::ElementsAre("one", "two"));
    EXPECT_TRUE(console.Have("Sing of Hall"));

    // A paused application steps no frames.
    Java::SendMessage("Hall", "Hear", "four");
    MainThread::RunWaiting();
    EXPECT_EQ(listener.heard.back(), "four");
}

}  // namespace
}  // namespace engine
