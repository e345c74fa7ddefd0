/*
 * Opens popups from templates written for the test and checks that each closes once, in the right
 * order, and what happens to one that is covered by another. SetUp registers the types, writes the
 * templates and starts a scene that notes the keys of closed popups; the popups themselves note
 * when they have appeared. Step counts decide how far an animation has come: 5 steps leave it in
 * the middle, 17 finish it.
 */
#include <functional>

#include "engine/device/Application.h"
#include "game/SceneFixture.h"
#include "game/popups/FNPopupView.h"
#include "game/scenes/FNSceneBase.h"

namespace game {
namespace {

// Notes which popups have closed.
class ListeningScene : public FNSceneBase {
public:
    std::string closed;

protected:
    void OnPopupClosed(const std::string& key) override { closed += key + " "; }
};

// Notes when it has appeared.
class NotingPopup : public FNPopupView {
public:
    // Static, so the notes outlive the popups; a test that reads them has to clear them first.
    static inline std::string appeared;

protected:
    void OnShow() override { appeared += popupkey + " "; }
};

// Five items, so each finished one is worth 100 / 5 = 20 percent in the list.
constexpr GameItemID Items[] = {GameItemID::spa_brush, GameItemID::spa_soap, GameItemID::spa_nozzle,
                                GameItemID::spa_towel, GameItemID::spa_perfume};

class PopupTest : public SceneTest {
protected:
    void SetUp() override {
        // Both come before Play: the scene and its popups are built from these types by name.
        Types::Add<ListeningScene>();
        Types::Add<NotingPopup>();
        for (const std::string name : {"First", "Second"})
            WriteFile(name + ".template.json",
                      R"({"rect": {"size": [400, 300]}, "components": [
                              {"type": "AppModalView"},
                              {"type": "NotingPopup", "popupkey": ")" +
                          name + R"("}],
                          "children": [{"name": "Close", "rect": {"size": [100, 100]},
                              "components": [{"type": "Image"},
                                             {"type": "FNButton", "m_ButtonID": "Popup_Close"}]}]})");
        std::string items;
        for (const GameItemID item : Items)
            items +=
                R"(, {"name": "Item", "components": [{"type": "GameCheckListItem", "ItemID": ")" +
                EnumText(item) + R"("}]})";
        WriteFile("List.template.json",
                  R"({"rect": {"size": [400, 300]}, "components": [
                          {"type": "AppModalView"},
                          {"type": "GameCheckPopupView", "ProcressText": "./Share"}],
                      "children": [{"name": "Share", "rect": {"size": [200, 50]},
                                    "components": [{"type": "Text"}]})" +
                      items + "]}");
        Play("", R"("type": "ListeningScene")");
    }
    // Returns when the popup has fully appeared; tests that need one in the middle of it call
    // ShowPopup themselves.
    void Open(const std::string& name) {
        Controller()->ShowPopup(name);
        Step(17);
    }
    static std::string& Closed() { return Find<ListeningScene>().closed; }
};

TEST_F(PopupTest, ClosesOnceWhoeverAsks) {
    const struct {
        const char* who;
        std::function<void()> close;
    } cases[] = {
        {"its button", [] { Player::Tap("First/Close"); }},
        {"the back key", [this] { PressBack(); }},
        {"the scene's end", [] { Tell<FNPopupViewCloseSignal>(); }},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.who);
        Closed().clear();
        Open("First");
        EXPECT_EQ(Seen(), "#First");
        EXPECT_EQ(World::Find("First")->GetTransform().GetLocalScale(), glm::vec3(1));
        each.close();
        Step(5);
        // The second request falls into the closing that already runs. It must neither start it
        // anew nor report the key twice: after 5 + 16 steps there is a single "First ".
        each.close();
        EXPECT_EQ(Closed(), "");
        Step(16);
        EXPECT_EQ(Closed(), "First ");
        EXPECT_EQ(Seen(), "");
    }
    EXPECT_FALSE(Application::IsQuitting()) << "The back key closes the popup and nothing else.";

    Open("First");
    // While touches are off, the back key is ignored as well.
    Controller()->SetTouchEnable(false);
    PressBack();
    Step(20);
    EXPECT_EQ(Seen(), "#First");
}

TEST_F(PopupTest, ClosesBehindAnotherOne) {
    Open("First");
    Open("Second");
    EXPECT_EQ(Seen(), "#Second");
    PressBack();
    Step(17);
    EXPECT_EQ(Seen(), "#First") << "One press closes one.";

    // All at once: none comes up again.
    Open("Second");
    Closed().clear();
    Tell<FNPopupViewCloseSignal>();
    // No step has passed: the covered popup has nothing to animate and ends at once, while the
    // visible one still takes its time.
    EXPECT_EQ(Closed(), "First ");
    EXPECT_EQ(Seen(), "#Second");
    Step(17);
    EXPECT_EQ(Closed(), "First Second ");
    EXPECT_EQ(Seen(), "");

    // Hidden while it was closing, it ends when it comes back.
    Closed().clear();
    Open("First");
    Player::Tap("First/Close");
    Open("Second");
    // The first popup was covered in the middle of closing, so its end is put off and not
    // reported.
    EXPECT_EQ(Closed(), "");
    Player::Tap("Second/Close");
    // Enough for two animations in a row: the second popup closes, then the first one comes back
    // and finishes its own.
    Step(40);
    EXPECT_EQ(Closed(), "Second First ");
    EXPECT_EQ(Seen(), "");

    // Hidden while it appeared, it does so when it comes back.
    NotingPopup::appeared.clear();
    Controller()->ShowPopup("First");
    Step(5);
    Open("Second");
    PressBack();
    Step(17);
    // The first popup was covered after 5 steps. It is only now visible again and needs the next
    // 17 steps to finish appearing.
    EXPECT_EQ(NotingPopup::appeared, "Second ");
    Step(17);
    EXPECT_EQ(NotingPopup::appeared, "Second First ");
    PressBack();
    Step(17);

    // Closed while it appeared, it never did.
    Controller()->ShowPopup("First");
    Step(5);
    PressBack();
    Step(20);
    // Closed after 5 steps, it adds no third note.
    EXPECT_EQ(NotingPopup::appeared, "Second First ");
    EXPECT_FALSE(Saw("can't start on"));
}

TEST_F(PopupTest, CountsWhatIsFinished) {
    int finished = 0;
    for (const GameItemID item : Items) {
        GameData::Instance().SetCurSceneItemFinish(item);
        Open("List");
        // The popup's share is the only text on the screen, from "20%" in the first round to
        // "100%" in the last.
        EXPECT_EQ(Player::Texts(), std::vector{std::to_string(20 * ++finished) + "%"});
        // Closed in each round, so that the next one opens a new list that counts again.
        PressBack();
        Step(17);
    }
}

}  // namespace
}  // namespace game
