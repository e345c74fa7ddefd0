/*
 * Records what handlers hear from the pointer, as text, and compares it with the expected
 * sequence. Small components append the event and their object's name to one shared string, told;
 * a Scene arranges them on a list, an item, a tool, a button and a target. Tests then play fingers
 * through Player or raw Input and read the string. As the string outlives a test, it has to be
 * emptied before a sequence that counts. Further tests read the stored last event or ask what lies
 * under a point.
 */
#include <gtest/gtest.h>

#include <functional>

#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ColliderTarget.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "support/Player.h"
#include "support/Stage.h"

using namespace engine;

namespace {

std::string told;

class Teller : public Component {
public:
    void Tell(const char* what) { told += std::string(what) + "-" + GetName() + " "; }
};

class Presser : public Teller,
                public IPointerDownHandler,
                public IPointerUpHandler,
                public IPointerClickHandler {
public:
    void OnPointerDown(const PointerEvent&) override { Tell("down"); }
    void OnPointerUp(const PointerEvent&) override { Tell("up"); }
    void OnPointerClick(const PointerEvent&) override { Tell("click"); }
};

class Dragger : public Teller,
                public IBeginDragHandler,
                public IDragHandler,
                public IEndDragHandler {
public:
    void OnBeginDrag(const PointerEvent&) override { Tell("begin"); }
    void OnDrag(const PointerEvent& event) override {
        Tell("drag");
        last = event;
    }
    void OnEndDrag(const PointerEvent& event) override {
        Tell("end");
        last = event;
    }
    // The latest event heard by OnDrag or OnEndDrag; OnBeginDrag leaves it alone.
    PointerEvent last;
};

class Target : public Teller, public IDropHandler {
public:
    void OnDrop(const PointerEvent&) override { Tell("drop"); }
};

class Watcher : public Teller, public IPointerEnterHandler, public IPointerExitHandler {
public:
    void OnPointerEnter(const PointerEvent&) override { Tell("enter"); }
    void OnPointerExit(const PointerEvent&) override { Tell("exit"); }
};

// A list that can be dragged, with an item and a tool that can be dragged itself; a button and a
// target beside it. A screen that reports no dpi has a threshold of 18 pixels.
struct Scene {
    // Runs after the members below have made their objects, so components can be added here.
    // Emptying the string drops whatever an earlier test left in it.
    Scene() {
        told.clear();
        list.AddComponent<Dragger>();
        item.AddComponent<Presser>();
        tool.AddComponent<Presser>();
        tool.AddComponent<Dragger>();
        button.AddComponent<Presser>();
        Make("target", {200, -200, 200, 100}).AddComponent<Target>();
    }

    SceneObject& Make(const std::string& name, const Rect& place, SceneObject* parent = nullptr) {
        SceneObject& object = stage.Add(name, place, parent);
        object.AddComponent<Image>();
        return object;
    }

    // The order of these members matters: Make needs the stage, and the item and the tool need the
    // list as their parent. With the screen's middle at 512, 384, the button's centre is at 712,
    // 584 and the tool's at 212, 184.
    Stage stage;
    SceneObject& list = Make("list", {-300, 0, 300, 600});
    SceneObject& item = Make("item", {0, 200, 200, 100}, &list);
    SceneObject& tool = Make("tool", {0, -200, 200, 100}, &list);
    SceneObject& button = Make("button", {200, 200, 200, 100});
};

void Slide(const Player::Place& from, const glm::vec2& way) {
    Player::PutDown(from);
    Player::MoveTo(from.pixel + way);
    Player::Lift();
}

}  // namespace

TEST(Pointer, EventsComeInTheirOrder) {
    // The cases share one scene, so a case has to lift the fingers it put down.
    const struct {
        const char* what;
        std::function<void()> play;
        const char* told;
    } cases[] = {
        {"a tap", [] { Player::Tap("button"); }, "down-button up-button click-button "},
        {"a slide that stays on a button",
         [] {
             // 80 to the side is still on the button, which reaches 100 from its centre. The
             // threshold of 18 is passed, but nothing there takes drags, so it stays a click.
             Slide("button", {80, 0});
         },
         "down-button up-button click-button "},
        {"a slide off a button",
         [] {
             Slide("button", {150, 0});
         },
         "down-button up-button "},
        {"a slide up to the threshold",
         [] {
             Slide("item", {0, 18});
         },
         "down-item up-item click-item "},
        {"a slide past the threshold",
         [] {
             // The item takes no drags, so its parent, the list, gets this one. The item's press
             // ends with that, without a click, before the list hears of the first drag.
             Slide("item", {0, 19});
         },
         "down-item begin-list up-item drag-list end-list "},
        {"a drag of what takes it itself",
         [] {
             // Here the pressed and the dragged object are the same, so up waits until the finger
             // is lifted.
             Slide("tool", {20, 0});
         },
         "down-tool begin-tool drag-tool up-tool end-tool "},
        {"several moves in one frame, then none",
         [] {
             Player::PutDown("tool");
             // Three moves before a frame passes come as one drag; a finger at rest adds none.
             Input::Move(0, {212, 220});
             Input::Move(0, {212, 230});
             Player::MoveTo(glm::vec2(212, 240));
             Player::Wait(0.1f);
             Player::Lift();
         },
         "down-tool begin-tool drag-tool up-tool end-tool "},
        {"a drop",
         [] {
             Player::PutDown("tool");
             Player::MoveTo("target");
             Player::Lift();
         },
         "down-tool begin-tool drag-tool up-tool drop-target end-tool "},
        {"a drag that is lifted on its first move",
         [] {
             Player::PutDown("tool");
             // Input alone lets no frame pass, so move and lift arrive together, and begin and
             // drag must still come before the end.
             Input::Move(0, {300, 184});
             Player::Lift();
         },
         "down-tool begin-tool drag-tool up-tool end-tool "},
        {"a tap beside a finger that drags",
         [] {
             Player::PutDown("tool");
             Player::MoveTo(glm::vec2(300, 184));
             Player::PutDown("button", 1);
             Player::Lift(1);
             Player::Lift();
         },
         "down-tool begin-tool drag-tool down-button up-button click-button up-tool end-tool "},
        {"a thumb that comes to lie there meanwhile",
         [] {
             Player::PutDown("tool");
             Player::MoveTo(glm::vec2(300, 184));
             Player::PutDown("button", 1);
             Player::Wait(1);
             Player::Lift(1);
             Player::Lift();
         },
         "down-tool begin-tool drag-tool down-button up-button up-tool end-tool "},
        {"a tap within one frame",
         [] {
             Input::PutDown(0, {712, 584});
             Input::Lift(0);
             Player::Wait(0.1f);
         },
         "down-button up-button click-button "},
        {"a touch beside everything", [] { Player::Tap(glm::vec2(1000, 20)); }, ""},
    };
    Scene scene;
    for (const auto& one : cases) {
        told.clear();
        one.play();
        EXPECT_EQ(told, one.told) << one.what;
    }
    told.clear();
    // Set after the cases, which count on 18. A way of exactly 40 is still no drag, so the tool is
    // clicked.
    EventSystem::SetDragThreshold(40);
    Slide("tool", {40, 0});
    EXPECT_EQ(told, "down-tool up-tool click-tool ");
}

TEST(Pointer, EveryDragHasOneEnd) {
    // A hidden tool hears the end of its drag but not the up, a switched off handler hears its end
    // too, and a destroyed one hears nothing.
    const struct {
        const char* what;
        std::function<void(Scene&)> interrupt;
        const char* told;  // from then on, while the finger moves once more and is lifted
    } cases[] = {
        {"lifted", [](Scene&) {}, "drag-tool up-tool end-tool "},
        {"the window loses focus", [](Scene&) { Application::ReportFocus(false); },
         "up-tool end-tool "},
        {"the application is paused", [](Scene&) { Application::ReportPause(true); },
         "up-tool end-tool "},
        {"covered by a mask",
         [](Scene& scene) {
             // The drag holds on to its tool whatever comes to lie above, but the mask stays and
             // catches the later tap on the button.
             scene.Make("mask", {0, 0, 2000, 2000});
         },
         "drag-tool up-tool end-tool "},
        {"no longer caught",
         [](Scene& scene) { scene.list.AddComponent<CanvasGroup>().SetBlocksPointer(false); },
         "drag-tool up-tool end-tool "},
        {"hidden", [](Scene& scene) { scene.tool.SetActive(false); }, "end-tool "},
        {"hidden with its list", [](Scene& scene) { scene.list.SetActive(false); }, "end-tool "},
        {"switched off",
         [](Scene& scene) { scene.tool.GetComponent<Dragger>()->SetEnabled(false); },
         "up-tool end-tool "},
        {"destroyed", [](Scene& scene) { scene.tool.Destroy(); }, ""},
        {"another finger comes",
         [](Scene&) {
             Player::PutDown("item", 1);
             Player::Lift(1);
         },
         "drag-tool up-tool end-tool "},
        {"only one finger counts", [](Scene&) { Input::SetMultiTouch(false); },
         "drag-tool up-tool end-tool "},
    };
    for (const auto& one : cases) {
        Scene scene;
        Player::PutDown("tool");
        Player::MoveTo(glm::vec2(300, 184));
        one.interrupt(scene);
        // What the interruption tells at once is dropped here; the expected texts hold what comes
        // afterwards. An end told too early, during the interruption, would therefore be missing.
        told.clear();
        Player::MoveTo(glm::vec2(310, 184));
        Player::Lift();
        EXPECT_EQ(told, one.told) << one.what;
        // The next press counts again.
        told.clear();
        Player::Tap("button");
        EXPECT_EQ(told, one.what == std::string("covered by a mask")
                            ? ""
                            : "down-button up-button click-button ")
            << one.what;
    }
}

TEST(Pointer, ALostListEndsTheDragOfItsItems) {
    Scene scene;
    Player::PutDown("item");
    Player::MoveTo(glm::vec2(212, 500));
    told.clear();
    // The item, where the press began, isn't what is dragged, but its loss ends the drag of the
    // list: one end, and no further drag for the move that follows.
    scene.item.Destroy();
    Player::MoveTo(glm::vec2(212, 400));
    Player::Lift();
    EXPECT_EQ(told, "end-list ");
}

TEST(Pointer, EventsCarryWhatHappened) {
    Scene scene;
    EventSystem::SetDragThreshold(10);
    const Ref<Dragger> dragger = scene.tool.GetComponent<Dragger>();
    Player::PutDown("tool");  // at 212, 184
    Player::MoveTo(glm::vec2(232, 184));
    // Delta is the way since the move before, 242 - 232 and 189 - 184; the press position stays
    // where the finger came down.
    Player::MoveTo(glm::vec2(242, 189));
    EXPECT_EQ(dragger->last.position, glm::vec2(242, 189));
    EXPECT_EQ(dragger->last.delta, glm::vec2(10, 5));
    EXPECT_EQ(dragger->last.pressPosition, glm::vec2(212, 184));
    EXPECT_EQ(dragger->last.dragged, &scene.tool);
    EXPECT_TRUE(dragger->last.camera);
    // Lifted right after a move, it was thrown; lifted after a rest, it wasn't.
    Player::Lift();
    EXPECT_EQ(dragger->last.delta, glm::vec2(10, 5));
    Player::Drag("tool", glm::vec2(300, 184));
    EXPECT_EQ(dragger->last.delta, glm::vec2(0, 0));
}

TEST(Pointer, EntersAndLeavesWithTheFinger) {
    Scene scene;
    scene.list.AddComponent<Watcher>();
    scene.item.AddComponent<Watcher>();
    // Presser and Dragger would put their own messages between the enters and exits. The wait lets
    // their removal happen before the string is emptied.
    scene.item.GetComponent<Presser>()->Destroy();
    scene.list.GetComponent<Dragger>()->Destroy();
    Player::Wait(0.1f);
    told.clear();
    Player::PutDown("item");
    // From the inside out: the item is hit, and its parent counts as entered too.
    EXPECT_EQ(std::exchange(told, ""), "enter-item enter-list ");
    Player::MoveTo(glm::vec2(212, 400));  // on the list beside the item
    EXPECT_EQ(std::exchange(told, ""), "exit-item ");
    Player::MoveTo(glm::vec2(600, 400));
    EXPECT_EQ(std::exchange(told, ""), "exit-list ");
    Player::MoveTo("item");
    Player::Lift();
    EXPECT_EQ(told, "enter-item enter-list exit-item exit-list ");
}

TEST(Pointer, HitsWhatIsOnTop) {
    Scene scene;
    const auto under = [](const Player::Place& place) {
        const Ref<SceneObject> object = Player::Under(place);
        return object ? object->GetName() : "";
    };
    EXPECT_EQ(under("item"), "item");
    SceneObject& cover = scene.Make("cover", {0, 0, 2000, 2000});
    EXPECT_EQ(under("item"), "cover");
    // A picture without handlers still swallows the tap; it isn't passed on to the button beneath.
    Player::Tap("button");
    EXPECT_EQ(told, "");

    const Ref<Camera> camera = scene.stage.Canvas().GetComponentInParent<Camera>();
    SceneObject& frame = scene.stage.Add("frame", {0, 0, 1, 1});
    frame.AddComponent<ColliderTarget>();
    auto& collider = frame.AddComponent<BoxCollider>();
    collider.SetSize({1000, 700, 1});
    frame.SetActive(false);

    // The changes add up: a case begins with what the ones before it left, so their order can't be
    // altered.
    const struct {
        const char* what;
        std::function<void()> change;
        const char* under;
    } cases[] = {
        {"clear, but there", [&] { cover.GetComponent<Image>()->SetColor(Color::Clear); }, "cover"},
        {"catches nothing", [&] { cover.GetComponent<Image>()->SetCatchesPointer(false); }, "item"},
        {"catches again", [&] { cover.GetComponent<Image>()->SetCatchesPointer(true); }, "cover"},
        {"behind the list", [&] { cover.GetTransform().SetSiblingIndex(0); }, "item"},
        {"last again", [&] { cover.GetTransform().SetAsLastSibling(); }, "cover"},
        {"squeezed to nothing",
         [&] {
             cover.GetTransform().SetLocalScale({0, 0, 0});
         },
         "item"},
        {"moved away",
         [&] {
             cover.GetTransform().SetLocalScale({1, 1, 1});
             // The cover now begins at 750 - 1000 = -250, and the item's centre lies at -300,
             // outside.
             cover.GetTransform().SetLocalPosition({750, 0, 0});
         },
         "item"},
        {"turned back over it",
         [&] {
             // From the cover's centre the item's lies at -1050, 200; along the turned axes that
             // becomes about -601, 884, within 1000 either way, so it is hit again.
             cover.GetTransform().SetLocalAngles({0, 0, 45});
         },
         "cover"},
        {"switched off", [&] { cover.GetComponent<Image>()->SetEnabled(false); }, "item"},
        {"its camera deaf", [&] { camera->SetTouchLayers(0); }, ""},
        {"its camera off",
         [&] {
             camera->SetTouchLayers(1);
             camera->SetEnabled(false);
         },
         ""},
        {"a frame of colliders",
         [&] {
             camera->SetEnabled(true);
             frame.SetActive(true);
         },
         "frame"},
        {"its opening",
         [&] {
             // The box now reaches from 0 to 1000 and leaves the item at -300 free. What counts is
             // the collider, not the frame's rectangle of 1 by 1.
             collider.SetCenter({500, 0, 0});
         },
         "item"},
    };
    for (const auto& one : cases) {
        one.change();
        EXPECT_EQ(under("item"), one.under) << one.what;
    }
}
