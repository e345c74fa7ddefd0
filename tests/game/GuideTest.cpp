/*
 * Builds small scenes from JSON text and checks what helps the player along: the guide's opening,
 * arrow and finger, the hint bubble for unfinished items, and the paged menu with its touch lock.
 * Play sets a scene up, Step lets frames pass, and Player taps by name or by screen point. The
 * results are read from the objects that World finds and from the controller.
 */
#include "engine/ui/GridLayout.h"
#include "game/SceneFixture.h"
#include "game/guide/FNGuideManager.h"
#include "game/guide/PromptBubbleController.h"
#include "game/guide/PromptBubbleManager.h"
#include "game/ui/FNButton.h"
#include "game/ui/IGameItem.h"
#include "game/ui/SceneRightMenu.h"

namespace game {
namespace {

// Gives the hints something to point at. A scene can name it as a component only after Types::Add
// has registered it, so that call comes before Play.
class SoapItem : public Component, public IGameItem {
public:
    GameItemID ItemID() const override { return GameItemID::spa_soap; }
    Transform& ItemTrans() const override { return GetTransform(); }
};

class GuideTest : public SceneTest {
protected:
    static bool IsShown(const std::string& name) { return !!World::Find(name); }
    // The name serves as m_ButtonID too. The text is one object without a comma, so the caller
    // puts the commas between several.
    static std::string Button(const std::string& name, const std::string& place) {
        return R"({"name": ")" + name + R"(", "rect": {"size": [100, 100], "position": )" + place +
               R"(}, "components": [{"type": "Image"}, {"type": "FNButton", "m_ButtonID": ")" +
               name + R"("}]})";
    }
};

TEST_F(GuideTest, PointsAndLeavesOnlyAnOpening) {
    Play(Button("Scene_Next", "[200, 0]") + "," + Button("Scene_Check", "[-200, 0]"));
    std::string clicks;
    for (const Ref<FNButton>& button : World::FindComponents<FNButton>())
        button->onClick.Add([&clicks](FNButton& one) { clicks += one.GetName() + " "; });
    const Ref<FNGuideManager> guide = GameMainController::Guide();
    guide->ShowTouch(World::Find("Scene_Next")->GetTransform().GetPosition(), {120, 120});
    Step(2);
    // The middle of the screen is (512, 384), so the buttons at 200 and -200 are tapped at x = 712
    // and x = 312. The opening of 120 by 120 lies around the first one, and the tap on the other
    // is swallowed until the guide hides.
    Player::Tap(glm::vec2(712, 384));
    Player::Tap(glm::vec2(312, 384));
    EXPECT_EQ(clicks, "Scene_Next ");
    guide->Hide();
    Player::Tap(glm::vec2(312, 384));
    EXPECT_EQ(clicks, "Scene_Next Scene_Check ");

    // The second tip begins anew: the first one doesn't hide it.
    guide->ShowTip(glm::vec3(0), GuideArrowType::Up);
    Step(3 * 30);
    guide->ShowTip(glm::vec3(1, 0, 0), GuideArrowType::Left);
    Step(2 * 30);
    // Now 90 + 60 = 150 steps have passed since the first tip. The second one is gone 60 + 90 =
    // 150 steps after its own start, so a timer left over from the first would have hidden the
    // arrow by now.
    EXPECT_TRUE(IsShown("Arrow"));
    Step(3 * 30);
    EXPECT_FALSE(IsShown("Arrow"));
    guide->ShowFinger(glm::vec3(0), glm::vec3(1, 0, 0), false);
    Step(3 * 30);
    EXPECT_TRUE(IsShown("Finger"));
    Step(40);
    EXPECT_FALSE(IsShown("Finger"));
}

TEST_F(GuideTest, HintsAtWhatIsStillToDo) {
    Types::Add<SoapItem>();
    Play(R"({"name": "Soap", "rect": {"position": [-300, 0]}, "components": [
                {"type": "Image", "sprite": "UI/Common/icon_heart"}, {"type": "SoapItem"}]},
            {"name": "Hints", "components": [{"type": "PromptBubbleManager"}]})");
    // Only who does nothing gets one.
    Step(7 * 30);
    // A tap on an empty place starts the wait anew. After 7 * 30 more steps there is still no
    // bubble, although 14 * 30 have passed in all; after 9 * 30 there is one.
    Player::Tap(glm::vec2(700, 600));
    Step(7 * 30);
    EXPECT_FALSE(IsShown("Prompt_Popup"));
    Step(2 * 30);
    ASSERT_TRUE(IsShown("Prompt_Popup"));
    Player::Tap("Prompt_Popup/Bubble");
    EXPECT_FALSE(IsShown("Prompt_Popup"));
    EXPECT_TRUE(Tweens::IsTweening(*World::Find("Soap")));

    // The scene builds its list anew, and then the item is finished.
    SceneObject& copy =
        World::Instantiate(*World::Find("Soap"), &GameMainController::Canvas_UI()->GetTransform());
    // The copy has to be made first, as the old item is its pattern. From then on the hint has to
    // find the new item instead of holding on to the destroyed one.
    World::Find("Soap")->Destroy();
    copy.SetName("NewSoap");
    // The signal brings the bubble without the wait.
    Tell<ShowPromptBubbleSignal>();
    EXPECT_TRUE(IsShown("Prompt_Popup"));
    GameMainController::SetSceneStaus(SceneStatus::Using);
    EXPECT_FALSE(IsShown("Prompt_Popup"));
    GameMainController::SetSceneStaus(SceneStatus::Play);
    GameData::Instance().GetSceneProcessData(GameSceneID::MakeUp).AddItem(GameItemID::spa_soap);
    // More than twice the wait that brought the first bubble, so its absence is due to the
    // finished item and not to a lack of time.
    Step(20 * 30);
    EXPECT_FALSE(IsShown("Prompt_Popup"));
}

TEST_F(GuideTest, AHintLeadsToWhatIsOutOfSight) {
    Types::Add<SoapItem>();
    Play(R"({"name": "List", "rect": {"size": [120, 300]}, "components": [
                {"type": "ScrollView", "content": "./Items"}],
             "children": [{"name": "Items", "rect": {"size": [120, 900]}, "children": [
                {"name": "Soap", "rect": {"position": [0, -400], "size": [100, 100]}, "components": [
                    {"type": "Image", "sprite": "UI/Common/icon_heart"}, {"type": "SoapItem"}]}]}]},
            {"name": "Hints", "components": [{"type": "PromptBubbleManager"}]})");
    Tell<ShowPromptBubbleSignal>();
    Player::Tap("Prompt_Popup/Bubble");
    Step(15);
    // The content is 900 high and Soap sits 400 from its middle, close to one end, while the list
    // shows only 300. In the list's own space the item's middle must lie within its rectangle once
    // the bubble has been tapped.
    const auto& list = dynamic_cast<const RectTransform&>(World::Find("List")->GetTransform());
    const glm::vec3 place = list.ToLocal(World::Find("Soap")->GetTransform().GetPosition());
    EXPECT_TRUE(list.GetRect().Contains(glm::vec2(place)));
}

// However a page's movement ends, the screen takes touches again.
TEST_F(GuideTest, GivesTheTouchBack) {
    std::string items;
    for (int i = 0; i < 9; ++i)
        items += std::string(i ? "," : "") +
                 R"({"rect": {}, "components": [{"type": "Image"}, {"type": "FNDragButton"}]})";
    Play(R"({"name": "Menu", "rect": {"size": [120, 440]},
             "components": [{"type": "SceneRightMenu", "m_Content": "./Window"}],
             "children": [{"name": "Window", "rect": {"size": [120, 440]}, "children": [
                 {"name": "Items", "rect": {"size": [100, 440]}, "components": [
                     {"type": "GridLayout", "cellSize": [100, 100], "spacing": [0, 10]}],
                  "children": [)" +
         items + "]}]}, " + Button("Grid_Prev", "[0, 300]") + "," +
         Button("Grid_Next", "[0, -300]") + "]}");
    Ref<SceneRightMenu> menu = &Find<SceneRightMenu>();
    // A cell and its gap take 100 + 10, so four fit into 440, and nine items need 4 + 4 + 1, three
    // pages.
    EXPECT_EQ(menu->PageCount(), 3);
    // Goes to page 1, lets that movement end, and starts the next one with a tap. It returns in
    // the middle of the movement, with the touch locked. It captures menu by reference and so
    // works for the menu found later as well.
    const auto begin = [&] {
        menu->MovePage(1);
        Step(12);
        Player::Tap("Grid_Next");
        EXPECT_EQ(menu->CurPage(), 2);
        EXPECT_FALSE(Controller()->GetTouchEnable());
    };
    begin();
    Step(12);
    EXPECT_TRUE(Controller()->GetTouchEnable());
    begin();
    // Page 2 is already the current one, but the call still has to end the running movement and
    // its lock.
    menu->MovePage(2);
    EXPECT_TRUE(Controller()->GetTouchEnable());
    begin();
    menu->GetObject().SetActive(false);
    EXPECT_TRUE(Controller()->GetTouchEnable());
    menu->GetObject().SetActive(true);
    begin();
    menu->GetObject().DestroyNow();
    EXPECT_TRUE(Controller()->GetTouchEnable());

    // But not while the scene is being left.
    Enter("MakeUp");
    menu = &Find<SceneRightMenu>();
    begin();
    GameMainController::EnterScene(GameSceneID::Map);
    Step(5);
    EXPECT_FALSE(menu);
    // The menu went away while it was moving, as in the case before, but here its end must not
    // lift the lock that the change of scenes needs.
    EXPECT_FALSE(Controller()->GetTouchEnable());
}

}  // namespace
}  // namespace game
