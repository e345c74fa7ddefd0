#pragma once

#include "engine/animation/Animator.h"
#include "engine/object/Operations.h"
#include "presentation/modals/AppModalView.h"
#include "presentation/views/GameView.h"

namespace game {

// Moves the panel of a modal: in when the modal has opened, out before it closes. The clip that
// moves it out calls the operation that closes the modal.
class GameModalView : public MainView {
public:
    static constexpr const char* OPEN_TRIGGER = "openPanel";
    static constexpr const char* CLOSE_TRIGGER = "closePanel";

    void Offer(Operations& operations) override;
    void OnCreate() override;

    // For the controls.
    void Close();
    // For the end of the clip.
    void OnCloseAnimationComplete();

private:
    void OnOpenComplete();

    Ref<AppModalView> _appModalView;
    Ref<Animator> _animator;
};

}  // namespace game
