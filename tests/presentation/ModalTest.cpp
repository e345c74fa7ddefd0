/*
 * Drives the manager of the modal dialogs from outside and compares what is on the screen with
 * what should be there. The fixture writes small templates, clips and a controller into the
 * content folder, starts the game, and turns short step texts into calls on modal handles. The
 * handles are kept by letter and report their end into one string, so a test can check both the
 * picture after a step and the order of the endings. Other tests cover objects lent from a level,
 * the general dialog, moving panels and the settings. The last one walks through the project's
 * real templates and checks that their clips report their end.
 */
#include "presentation/ModalFixture.h"

#include <sstream>

#include "engine/animation/Animator.h"
#include "engine/object/Template.h"
#include "presentation/modals/AnimatorModalView.h"
#include "presentation/modals/GameModalView.h"
#include "presentation/modals/GeneralDialogData.h"
#include "presentation/modals/ModalSignals.h"
#include "support/Folders.h"
#include "support/Player.h"

namespace game {
namespace {

// Closes its modal in the middle of its opening.
class Hasty : public Component {
public:
    // The moment comes from the template, "open" or "opened"; with another text no listener is
    // added and the modal stays open.
    void Describe(Fields& fields) override { fields("moment", moment); }
    void OnCreate() override {
        // The template has to contain an AppModalView as well, because the result is dereferenced
        // without a check. The lambda may keep a reference to the view, since both components
        // belong to the same object.
        AppModalView& view = *GetComponent<AppModalView>();
        const auto close = [&view] { view.Close(); };
        if (moment == "open") view.OpenEvent().Add(this, close);
        if (moment == "opened") view.OpenCompleteEvent().Add(this, close);
    }
    std::string moment;
};

constexpr const char* Plain = R"({"rect": {}, "components": [{"type": "AppModalView"}]})";
constexpr const char* Slow = R"({"rect": {},
    "components": [{"type": "AnimatorModalView"}, {"type": "CanvasGroup"},
                   {"type": "Animator", "controller": "GamePopups/Modal", "realTime": true}],
    "children": [{"name": "Window", "rect": {}}]})";

// Modals by letter: A to D have no animation, S and T have, H closes at the beginning of its
// opening and I at its end, X has no template, and Y not even a name for one.
class ModalTest : public ModalFixture {
protected:
    // All content is written before Start(), and Hasty is registered before any template that
    // names it is loaded.
    ModalTest() {
        Types::Add<Hasty>();
        for (const char* name : {"A", "B", "C", "D"}) Write(name, Plain);
        for (const char* name : {"S", "T"}) Write(name, Slow);
        const std::string hasty = R"({"rect": {}, "components": [{"type": "AppModalView"},
                                      {"type": "Hasty", "moment": ")";
        Write("H", hasty + "open\"}]}");
        Write("I", hasty + "opened\"}]}");
        WriteFile("In.clip.json", R"({"length": 0.2})");
        // The event lies at 0.2, exactly at the end of the clip. Without it nobody would tell the
        // panel that its way out is over, and it would never finish closing.
        WriteFile("Out.clip.json", R"({"length": 0.2, "events": [
            {"time": 0.2, "call": "OnCloseAnimationComplete"}]})");
        WriteFile("Move.controller.json", R"({
            "states": {"in": {"clip": "In"}, "out": {"clip": "Out"}},
            "transitions": [{"on": "openPanel", "to": "in"}, {"on": "closePanel", "to": "out"}]})");
        const std::string moving =
            R"({"rect": {}, "components": [{"type": "Animator", "controller": "Move"}, )";
        // Panel and Inner share the opening part with the Animator, which ends in a comma; what is
        // added has to go on with the next component and close the brackets.
        Write("Panel", moving + R"({"type": "AppModalView"}, {"type": "GameModalView"}]})");
        Write("Inner", moving + R"({"type": "InnerPopUpOpenClose", "maskSceneObject": "Mask",
                                    "hideHudElements": true}],
                                   "children": [{"name": "Mask", "active": false}]})");
        Start();
        manager = kernel->ModalityManager();
    }
    void Write(const std::string& name, const std::string& text) {
        WriteFile(name + ".template.json", text);
    }

    // "A" adds a modal that waits, "A.o" an overriding one, "A.s" a stacking one, "A.os" both; "a"
    // one without a mask. "-A" closes it, "!A" destroys its object, "*" closes all, "..." lets half
    // a second pass.
    void Do(const std::string& step) {
        // Fifteen frames are half a second at 30 frames a second, more than the 0.2 seconds that
        // the clips written here take.
        if (step == "...") return Step(15);
        if (step == "*") return manager->CloseAllModals();
        const char sign = step[0];
        // The letter must have been added before in the same case, otherwise the map yields an
        // empty handle.
        if (sign == '-') return handles[step[1]]->Close();
        if (sign == '!') {
            // Destroys the object behind the manager's back, without going through the handle. One
            // frame passes before the result is compared.
            World::Find("DialogCanvas/" + step.substr(1))->Destroy();
            return Step(1);
        }
        // "a" and "A" lead to the same handle. The spelling at the first use settles the mask,
        // because the handle is created just once.
        const char name = static_cast<char>(std::toupper(sign));
        ModalHandlePtr& handle = handles[name];
        if (!handle) {
            handle = std::make_shared<AppModalHandle>(
                name == 'Y' ? "" : std::string(1, name),
                name == sign ? IModalMaskType::Masked : IModalMaskType::NonMasked);
            // Added only when the handle is created. If it were added at each Add, a modal that is
            // shown twice would report each ending twice.
            handle->CloseCompleteEvent().Add(
                [this, name](const ModalHandlePtr&) { ended += name; });
        }
        // The flags are looked for in the whole step, so "s" or "o" as the name of a modal without
        // a mask would count as a flag, too.
        manager->Add(handle, step.find('o') != std::string::npos,
                     step.find('s') != std::string::npos);
    }

    Ref<IModalityManager> manager;
    std::map<char, ModalHandlePtr> handles;
    std::string ended;  // in the order in which that was reported
};

// All cases run on the same manager, so each has to leave it empty for the next one. In the
// expected pictures "#" stands for the mask, followed by the modals in sight: "#AB" is A and B
// with a mask, "B" is B without one, and nothing after the "=" means an empty screen.
TEST_F(ModalTest, EveryModalMakesRoomAndReturnsInItsTurn) {
    // Each step with what is then seen; at last the order in which the modals ended.
    const struct {
        const char* what;
        // Steps are separated by spaces, and each is an action, "=", and the picture after it.
        // "A=#A B.o=#B -B=#A" adds A, lets B push it away, closes B and finds A again.
        const char* steps;
        // A modal that can't be shown counts as ended when its turn comes. In "XXAXB" the first
        // two X end at once, while the third waits in line behind A and ends after it, before B is
        // shown.
        const char* ended;
    } cases[] = {
        {"overriding", "A=#A B.o=#B C.o=#C -C=#B -B=#A -A=", "CBA"},
        {"stacking", "A=#A B.s=#B -B=#A -A=", "BA"},
        {"both: the lower one stays in sight", "A=#A B.os=#AB -B=#A -A=", "BA"},
        {"neither: waits in line", "A=#A B=#A C=#A -A=#B -B=#C -C=", "ABC"},
        {"who was pushed away comes first", "A=#A C=#A B.o=#B -B=#A -A=#C -C=", "BAC"},
        {"closed in the background", "A=#A B.o=#B -A=#B -B=", "AB"},
        {"the first one decides about the mask", "a=A B.o=B -B=A -A= B.o=#B", "BAB"},
        {"added while it is there", "A=#A A.o=#A B.o=#B A.o=#B -B=#A -A=", "BA"},
        {"closed twice", "A=#A B.o=#B -B=#A -B=#A -A= -A=", "BA"},
        {"without a template", "X= A=#A X.o=#A X=#A B=#A -A=#B -B=", "XXAXB"},
        {"without a name", "Y= A=#A Y.o=#A -A=", "YYA"},
        {"closed in its opening", "H= I= A=#A H.o=#A I.os=#A H=#A B=#A -A=#B", "HIHIAHB"},
        {"destroyed by others", "A=#A B.o=#B !B=#A C=#A !A=#C !C=", "BAC"},
        {"destroyed in the background", "A=#A B.os=#AB !A=#B -B=", "AB"},
        {"closing takes its time", "S=#S ...=#S -S=#S A=#S ...=#A -A=", "SA"},
        {"closing is cut short by the next", "S=#S ...=#S -S=#S A.o=#A -A=", "SA"},
        {"who returns on that occasion makes room, too",
         "A=#A S.o=#S ...=#S -S=#S B.o=#B -B=#A -A=", "SBA"},
        {"who was in line as well", "S=#S A=#S ...=#S -S=#S B.o=#B -B=#A -A=", "SBA"},
        {"opens anew when it was hidden in its opening",
         "S=#S A.o=#A -A=#S ...=#S -S=#S ...=", "AS"},
        {"all at once", "A=#A B.os=#AB T=#AB *=", "ATB"},
        {"all at once, slowly", "A=#A S.o=#S ...=#S B=#S *=#S ...=", "ABS"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.what);
        std::istringstream steps(each.steps);
        for (std::string step; steps >> step;) {
            const std::size_t sign = step.find('=');
            Do(step.substr(0, sign));
            // Leaves the whole test at the first wrong picture, since later steps and cases build
            // on this state.
            ASSERT_EQ(Seen(), step.substr(sign + 1)) << "after " << step;
        }
        // Closes what the steps have left open, and the half second lets slow ones finish. These
        // endings count as well: in "BAB" the last B comes from here, as its steps end with B
        // still on the screen.
        if (manager->IsModalPresent()) manager->CloseAllModals();
        Step(15);
        EXPECT_EQ(Seen(), "");
        EXPECT_FALSE(manager->IsModalPresent());
        EXPECT_EQ(ended, each.ended);
        ended.clear();
        // The next case needs fresh handles. An "A" that was first used as "a" would otherwise
        // stay without a mask.
        handles.clear();
    }
    // Nothing is left of any of them.
    EXPECT_EQ(World::Find("DialogCanvas")->GetTransform().ChildCount(), 1u);
}

TEST_F(ModalTest, AnObjectOfTheLevelIsLentOrCopied) {
    SceneObject& home = SceneObject::Create("Home");
    SceneObject& panel = SceneObject::CreateRect("Panel", &home.GetTransform());
    int closed = 0;
    // Listens to the panel itself, not to its copies. Four modals are closed in this test, but the
    // count ends at 2: the first and the last showing use the panel, the two in between a copy
    // from the pool.
    panel.AddComponent<AppModalView>().CloseCompleteEvent().Add([&closed] { ++closed; });
    panel.GetTransform().SetLocalPosition({3, 4, 0});
    const auto show = [&] {
        return manager->Add(std::make_shared<AppModalHandle>(&panel), true, false);
    };
    // It goes back to where it was, out of sight.
    show()->Close();
    EXPECT_EQ(panel.GetTransform().GetParent(), &home.GetTransform());
    EXPECT_EQ(panel.GetTransform().GetLocalPosition(), glm::vec3(3, 4, 0));
    EXPECT_FALSE(panel.IsActive());

    // The pool knows it as a template: copies are shown, and used again.
    const Ref<ObjectPool> pool = kernel->GetObject().GetComponent<ObjectPool>();
    pool->AddToPool(Ref<SceneObject>(&panel), 1);
    // The copy just made is the last child of the pool. Holding on to it shows in both rounds that
    // the same object is lent out and parked again, instead of a new one being made.
    const Ref<Transform> parked =
        &pool->GetTransform().GetChild(pool->GetTransform().ChildCount() - 1);
    for (int time = 0; time < 2; ++time) {
        const ModalHandlePtr handle = show();
        EXPECT_EQ(Seen(), "#Panel");
        EXPECT_TRUE(parked->GetObject().IsActive());
        EXPECT_FALSE(panel.IsActive());
        handle->Close();
        EXPECT_EQ(parked->GetParent(), &pool->GetTransform());
    }
    pool->RemoveFromPool(Ref<SceneObject>(&panel));
    // The reference turns empty because the copy is destroyed together with its entry in the pool.
    EXPECT_FALSE(parked);

    // With its home gone it has nowhere to go.
    const ModalHandlePtr last = show();
    const Ref<SceneObject> lent = &panel;
    // The panel survives this because it hangs below the dialog canvas while it is shown. When it
    // closes there is no parent left to return to, so it is destroyed; from then on only the
    // reference lent may be asked about it.
    home.Destroy();
    Step(1);
    EXPECT_EQ(Seen(), "#Panel");
    last->Close();
    EXPECT_FALSE(lent);
    Step(1);
    EXPECT_EQ(closed, 2);
}

TEST_F(ModalTest, TheGeneralDialogShowsItsDataAndTakesOneClick) {
    std::string done;
    const auto button = [&done](const char* caption) {
        return std::make_shared<DialogButtonData>(caption, [&done, caption] { done += caption; });
    };
    const auto show = [&](const GeneralDialogData& data, bool isCloseOnOutSideTap = false) {
        const ModalHandlePtr shown =
            kernel->GeneralDialog()->Show(data, true, isCloseOnOutSideTap, false);
        Player::Wait(0.5f);
        return shown;
    };
    // A lies below the dialog, so that its return shows that the dialog has really gone.
    Do("A");
    GeneralDialogData data;
    show(data);
    EXPECT_EQ(Seen(), "#GenericDialog");
    EXPECT_EQ(Player::Texts(), (std::vector<std::string>{"Title", "Message"}));
    Player::Tap("GenericDialog/Window/Close");
    Player::Wait(0.5f);
    EXPECT_EQ(Seen(), "#A");

    // Empty texts are left out, not shown as empty lines: only the captions of the two buttons
    // remain.
    data.title = data.message = "";
    data.hasCloseButton = false;
    Signal<int> answered;
    answered.AddListener([&done](int answer) { done += std::to_string(answer); });
    // The button keeps the address of the signal, so the signal has to outlive the dialogs that
    // are shown with this data.
    data.buttons = {std::make_shared<SignalDialogButtonData<int>>("Yes", &answered, 7),
                    button("No")};
    show(data);
    EXPECT_EQ(Player::Texts(), (std::vector<std::string>{"Yes", "No"}));
    EXPECT_FALSE(World::Find("GenericDialog/Window/Close"));
    const Transform& row = World::Find("GenericDialog/Window/Buttons")->GetTransform();
    // The places are taken while the buttons exist. They serve for taps on a dialog that is
    // already closing, and for a later one with the same layout.
    const Player::Place yes(row.GetChild(0).GetObject()), no(row.GetChild(1).GetObject());
    Player::Tap(no);
    // The first tap decides. Neither the second "No" nor the "Yes" that follows may act, or done
    // would be "NoNo" or "No7".
    Player::Tap(no);
    Player::Tap(yes);
    Player::Wait(0.5f);
    EXPECT_EQ(done, "No");
    EXPECT_EQ(Seen(), "#A");
    Do("-A");

    // A tap beside it counts only where it was asked for, and runs no action.
    const glm::vec2 beside(20, 20);
    const ModalHandlePtr staying = show(data);
    Player::Tap(beside);
    Player::Wait(0.5f);
    EXPECT_EQ(Seen(), "#GenericDialog");
    staying->Close();
    Player::Wait(0.5f);
    show(data, true);
    Player::Tap(beside);
    Player::Wait(0.5f);
    EXPECT_EQ(Seen(), "");
    EXPECT_EQ(done, "No");
    show(data);
    Player::Tap(yes);
    // The signal passed on its 7. This is checked right after the tap, without waiting for the
    // dialog to go.
    EXPECT_EQ(done, "No7");
}

TEST_F(ModalTest, PanelsMoveInAndOut) {
    // One that is a modal closes when it is out.
    manager->Add(std::make_shared<AppModalHandle>("Panel"), true, false);
    const Ref<SceneObject> panel = World::Find("DialogCanvas/Panel");
    EXPECT_EQ(panel->GetComponent<Animator>()->GetState(), "in");
    panel->Call("Close");
    // Three frames are 0.1 seconds, half of the clip, so the panel is still in sight. Six more
    // bring it to 0.3, past the event at 0.2 that ends the modal.
    Step(3);
    EXPECT_EQ(Seen(), "#Panel");
    Step(6);
    EXPECT_EQ(Seen(), "");

    std::string told;
    Context::Root()->Injections().GetInstance<InnerPopUpHideHudElementsSignal>()->AddListener(
        [&told](bool hides) { told += hides ? "hide " : "show "; });
    SceneObject& inner = World::Instantiate(*Resources::Load<Template>("Inner"));
    Step(1);
    inner.Call("OpenPanel");
    EXPECT_EQ(inner.GetComponent<Animator>()->GetState(), "in");
    // World::Find passes over inactive objects, so finding the mask means that it was switched on;
    // the template has it switched off.
    EXPECT_TRUE(World::Find("Inner/Mask"));
    inner.Call("ClosePanel");
    EXPECT_EQ(inner.GetComponent<Animator>()->GetState(), "out");
    EXPECT_FALSE(World::Find("Inner/Mask"));
    EXPECT_EQ(told, "hide show ");
}

TEST_F(ModalTest, SettingsOpenOverAnyModalAndCloseWithTheBackKey) {
    Do("A");
    Context::Root()->Injections().GetInstance<RequestOpenSettingsSignal>()->Dispatch();
    EXPECT_EQ(Seen(), "#SettingsModal");
    // Lets the opening finish before the key is pressed; the wait after the key does the same for
    // the closing.
    Step(15);
    PressBack();
    Step(15);
    EXPECT_EQ(Seen(), "#A");
}

// The clip that a trigger of the animator plays calls the operation before it is over.
void ExpectCall(const Animator& animator, const std::string& trigger, const char* operation) {
    SCOPED_TRACE(trigger);
    const auto& controller = animator.GetController();
    // An ASSERT leaves this helper alone: the caller goes on with its next check.
    ASSERT_TRUE(controller);
    const auto* transition = controller->FindTransition(trigger, true);
    ASSERT_TRUE(transition);
    const auto* state = controller->Find(transition->to);
    ASSERT_TRUE(state && state->clip);
    const auto& events = state->clip->GetEvents();
    EXPECT_TRUE(std::any_of(events.begin(), events.end(), [&](const AnimationEvent& event) {
        // An event exactly at the end still counts, such as one at 0.2 in a clip of 0.2. One
        // beyond the end would not be reached.
        return event.call == operation && event.time <= state->clip->GetLength();
    }));
}

// A modal whose clips don't say when they are over would block the game behind its mask.
TEST_F(ModalTest, TheClipsOfAllModalsTellTheirEnd) {
    const std::filesystem::path content = projectFolder + "/content";
    const std::string ending = ".template.json";
    SceneObject& hidden = SceneObject::Create("Hidden");
    // Instances are put below an inactive parent, so that no modal from the content opens during
    // the walk.
    hidden.SetActive(false);
    int found = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(content)) {
        std::string path = std::filesystem::relative(file.path(), content).string();
        // Turns "Room/GamePopups/Modal.template.json" into "GamePopups/Modal.template.json";
        // cutting off the ending below gives the name for loading. Without a slash, find() returns
        // npos, adding 1 makes 0, and nothing is erased.
        path.erase(0, path.find('/') + 1);  // the room's folder
        if (!path.ends_with(ending)) continue;
        SCOPED_TRACE(path);
        const auto source = Resources::Load<Template>(path.substr(0, path.size() - ending.size()));
        ASSERT_TRUE(source);
        const SceneObject& object = World::Instantiate(*source, &hidden.GetTransform());
        const auto animator = object.GetComponent<Animator>();
        if (const auto view = object.GetComponent<AnimatorModalView>()) {
            ++found;
            ASSERT_TRUE(animator);
            ExpectCall(*animator, view->OpenTrigger(), "OnOpenAnimationComplete");
            ExpectCall(*animator, view->CloseTrigger(), "OnCloseAnimationComplete");
        }
        if (object.GetComponent<GameModalView>() && animator)
            ExpectCall(*animator, GameModalView::CLOSE_TRIGGER, "OnCloseAnimationComplete");
    }
    // Guards against a walk that finds nothing, for instance in a wrong folder, and would pass
    // without a single check.
    EXPECT_GE(found, 2);
}

}  // namespace
}  // namespace game
