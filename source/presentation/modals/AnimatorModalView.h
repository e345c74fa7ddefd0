#pragma once

#include "engine/animation/Animator.h"
#include "engine/object/Operations.h"
#include "presentation/modals/AppModalView.h"

namespace game {

// A modal view whose opening and closing are clips of its object's animator. Both clips call the
// operation that ends them: without that the modal would never be open, or never make room.
class AnimatorModalView : public AppModalView {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void OnCreate() override;
    void OnEnable() override;

    using AppModalView::Close;
    using AppModalView::Open;
    void Open(const std::string& trigger);
    void Close(const std::string& trigger);

    void OnOpen() override;
    void OnClose() override;
    // For the ends of the clips.
    void OnOpenAnimationComplete() { OnOpenComplete(); }
    void OnCloseAnimationComplete() { OnCloseComplete(); }

    const std::string& OpenTrigger() const { return _openTrigger; }
    const std::string& CloseTrigger() const { return _closeTrigger; }

private:
    Ref<Animator> _animator;
    std::string _openTrigger = "open";
    std::string _closeTrigger = "close";
};

}  // namespace game
