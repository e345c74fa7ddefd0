#pragma once

#include "engine/routine/Routine.h"
#include "wedding/ceremony/WeddingNextScreenButton.h"

namespace game {

// One step of the ceremony in which the player chooses something: a sheet over the scene that the
// scene opens, and that goes when the player goes on, which can happen only once.
class WeddingScreenBaseControl : public GameView {
public:
    void Describe(Fields& fields) override;

    // Opens the screen of that template over the current scene.
    template <class T>
    static Ref<T> Open(const std::string& path) {
        const Ref<SceneObject> screen = Load(path);
        return screen ? screen->GetComponent<T>() : nullptr;
    }

    // How the scene goes on.
    Handler<> OnNextScreenBtnClick;

protected:
    static constexpr float EndDelay = 0.1f;

    void AddListeners() override;
    virtual void InitControl();
    virtual void OnButtonClick(FNButton& button);
    virtual Routine NextScreenButtonClick();

    // What slides in and out.
    Ref<SceneObject> m_ScreenRoot;
    Ref<WeddingNextScreenButton> nextScreenBttton;

private:
    static Ref<SceneObject> Load(const std::string& path);

    bool hasNextScreenButtonClicked = false;
};

}  // namespace game
