/*
 * Keeps a button's three marks hidden. InitRVInfo and the refresh signal both lead to UpdateState,
 * which settles the lock state first and then the marks; both steps are virtual.
 */
#include "game/gold/ButtonStateControl.h"

#include "engine/ioc/Injector.h"

namespace game {

void ButtonStateControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_LockMark", m_LockMark);
    fields("m_VideoMark", m_VideoMark);
    fields("m_RewardMark", m_RewardMark);
}

void ButtonStateControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(refreshRvSignal);
}

void ButtonStateControl::AddListeners() {
    refreshRvSignal->AddListener(this, &ButtonStateControl::UpdateState);
}

void ButtonStateControl::InitRVInfo(int, const std::string& pRVKey) {
    // Stored before the update, so that an override of either step can read it.
    m_RVKey = pRVKey;
    UpdateState();
}

void ButtonStateControl::UpdateState() {
    UpdateLockState();
    SetReleasedState();
}

void ButtonStateControl::SetReleasedState() {
    for (const Ref<SceneObject>& mark : {m_LockMark, m_VideoMark, m_RewardMark})
        if (mark) mark->SetActive(false);
}

}  // namespace game
