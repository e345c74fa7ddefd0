#pragma once

#include <string>

#include "game/scenes/GameSignals.h"
#include "presentation/views/GameView.h"

namespace game {

// Marks an item's button as locked or rewarded. In this game every item is free, so the marks stay
// hidden and the button always acts.
class ButtonStateControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    void InitRVInfo(int ID, const std::string& pRVKey);
    void UpdateState();
    bool IsLocked() const { return m_IsLocked; }
    // Whether a video is shown in the place of what the button does.
    bool ShowRV() { return false; }

protected:
    void AddListeners() override;
    virtual void SetReleasedState();
    virtual void UpdateLockState() { m_IsLocked = false; }

    bool m_IsLocked = false;
    std::string m_RVKey;

private:
    Ref<UpdateRvButtonSignal> refreshRvSignal;
    Ref<SceneObject> m_LockMark, m_VideoMark, m_RewardMark;
};

}  // namespace game
