#include "presentation/ModalFixture.h"

#include "presentation/modals/GeneralDialogData.h"

namespace game {
namespace {

std::string asked;

// Writes down its name, and does what its name says: small letters leave the press to others.
class Listener : public Component, public IBackButtonListener {
public:
    void SubscribeToBackButtonEvent() override {}
    void UnSubscribeFromBackButtonEvent() override {}
    bool HandleBackButtonPress() override {
        asked += GetName();
        if (onPress) onPress();
        return std::isupper(GetName()[0]) != 0;
    }
    std::function<void()> onPress;
};

class BackButtonTest : public ModalFixture {
protected:
    BackButtonTest() {
        WriteFile("Deaf.template.json",
                  R"({"rect": {}, "components": [{"type": "AppModalView"}]})");
        Start();
    }
    Listener& Add(const char* name) {
        auto& listener = SceneObject::Create(name).AddComponent<Listener>();
        back->AddListener(&listener);
        return listener;
    }
    std::string Press() {
        asked.clear();
        PressBack();
        return asked;
    }
};

TEST_F(BackButtonTest, APressGoesToOneReceiver) {
    EXPECT_EQ(Press(), "");
    Add("A");
    Listener& b = Add("b");
    Listener& c = Add("c");
    back->AddListener(&c);
    EXPECT_EQ(Press(), "ccbA");
    Step(3);
    EXPECT_EQ(asked, "ccbA");

    sdk.takesPress = true;
    EXPECT_EQ(Press(), "");
    sdk.takesPress = false;

    // Whoever is taken off in the middle isn't asked any more; the others are, once each.
    back->RemoveListener(&c);
    c.onPress = [&] {
        back->RemoveListener(&c);
        back->RemoveListener(&b);
        Add("d");
    };
    EXPECT_EQ(Press(), "cA");
    c.GetObject().Destroy();
    b.onPress = [] { throw std::runtime_error("broken"); };
    back->AddListener(&b);
    EXPECT_EQ(Press(), "bdA");
    World::Find("A")->Destroy();
    EXPECT_EQ(Press(), "bd");
}

// A press closes the uppermost modal and nothing else.
TEST_F(BackButtonTest, APressClosesOneModal) {
    Add("Scene");
    const auto showDialog = [this](int frames = 15) {
        kernel->GeneralDialog()->Show({}, true, false, false);
        Step(frames);
    };
    showDialog();
    const Ref<SceneObject> lower = World::Find("GenericDialog");
    showDialog();
    EXPECT_EQ(Press(), "");
    EXPECT_EQ(Press(), "");  // while it closes
    Step(15);
    EXPECT_TRUE(lower && lower->IsActive());

    // Also one that is still opening, and nothing is left of it that would take another press.
    for (int frames : {0, 1, 6}) {
        showDialog(frames);
        EXPECT_EQ(Press(), "");
        EXPECT_EQ(Seen(), "#GenericDialog") << frames;
        EXPECT_TRUE(lower && lower->IsActive());
    }

    // The hidden one is no receiver, even if the one above doesn't care.
    const auto deaf = std::make_shared<AppModalHandle>("Deaf");
    kernel->ModalityManager()->Add(deaf, true, false);
    EXPECT_EQ(Press(), "Scene");
    deaf->Close();
    EXPECT_EQ(Seen(), "#GenericDialog");

    EXPECT_EQ(Press(), "");
    Step(15);
    EXPECT_EQ(Seen(), "");
    EXPECT_EQ(Press(), "Scene");
}

}  // namespace
}  // namespace game
