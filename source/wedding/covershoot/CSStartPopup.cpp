/*
 * Brings the designs in from above, passes on the one that is tapped, and closes itself. Init
 * places all parts out of sight, and showAppear moves them in under a touch lock. A tap on a card
 * first sends the selection signal, which the studio and its scene manager listen to, and then
 * starts the delayed closing. The back button leaves for the map without a selection.
 */
#include "wedding/covershoot/CSStartPopup.h"

#include <array>

#include "engine/ioc/Injector.h"
#include "engine/render/ParticleSystem.h"
#include "engine/routine/Routine.h"
#include "game/analytics/FNBehavior.h"
#include "game/scenes/GameMainController.h"
#include "game/scenes/TouchLock.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNPosition.h"
#include "game/utilities/FNTool.h"

namespace game {
namespace {

constexpr float AboveScreen = 768;
constexpr float BelowScreen = -250;
constexpr float TalkBelowScreen = -300;

}  // namespace

void CSStartItem::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("m_PhotoID", m_PhotoID);
}

void CSStartItem::OnButtonClick() {
    FNButton::OnButtonClick();
    // The sparkle is optional; a card without one is still chosen.
    if (const auto sparkle = GetComponentInChildren<ParticleSystem>()) sparkle->Play();
    onPhotoClick.Invoke(*this);
}

void CSStartPopup::Describe(Fields& fields) {
    FNPopupView::Describe(fields);
    fields("m_CoverBG_01", m_CoverBG_01);
    fields("m_CoverBG_02", m_CoverBG_02);
    fields("m_CoverBG_03", m_CoverBG_03);
    fields("m_Talk", m_Talk);
    fields("m_Bottom", m_Bottom);
}

void CSStartPopup::Inject(Injector& injector) {
    FNPopupView::Inject(injector);
    injector(m_SelectedSingal);
}

void CSStartPopup::Init() {
    FNPopupView::Init();
    AnimationEnable = false;
    m_Talk->GetTransform().SetLocalScale(glm::vec3(0));
    for (const auto& card : {m_CoverBG_01, m_CoverBG_02, m_CoverBG_03})
        FNPosition::SetLocal_Y(card->GetTransform(), AboveScreen);
    FNPosition::SetLocal_Y(m_Bottom->GetTransform(), BelowScreen);
    for (const auto& card : GetComponentsInChildren<CSStartItem>())
        card->onPhotoClick.Add(this, &CSStartPopup::OnPhotoClick);
    // Their anchors keep these places true when the window changes its shape.
    const float side = (FNTool::GetWindowSize().x - 990) * 0.25f + 330;
    // A window 990 wide gives 330, and one 1390 wide gives 400 * 0.25 + 330 = 430. The opposite
    // signs shift both cards by the same amount, while the second card keeps its place.
    FNPosition::SetLocal_X(m_CoverBG_01->GetTransform(), side);
    FNPosition::SetLocal_X(m_CoverBG_03->GetTransform(), -side);
}

void CSStartPopup::PlayStart() {
    FNPopupView::PlayStart();
    StartRoutine(showAppear());
}

Routine CSStartPopup::showAppear() {
    const TouchLock lock;
    // The two side cards come first and the second design comes last.
    const std::array cards{m_CoverBG_01, m_CoverBG_03, m_CoverBG_02};
    for (const Ref<SceneObject>& card : cards) {
        FNAction::MoveLocalY(*card, 0, 0.8f, Ease::OutBack);
        co_yield Seconds(0.2);
    }
    // The last card starts at 0.4 seconds and lands at 1.2, which is where this wait ends.
    co_yield Seconds(0.6);
    FNAction::MoveLocalY(*m_Bottom, 0, 0.2f, Ease::Linear);
    co_yield Seconds(0.2);
    FNAction::ScaleTo(*m_Talk, glm::vec3(1), 0.2f, Ease::Linear);
    // Holds the lock until the bubble has fully grown.
    co_yield Seconds(0.2);
}

void CSStartPopup::OnPhotoClick(CSStartItem& item) {
    // The signal must go out before the popup closes: the scene manager notes the choice on it,
    // and would otherwise take the first design when it hears of the closing.
    m_SelectedSingal->Dispatch(item.PhotoID());
    StartRoutine(MyDelayClose());
}

Routine CSStartPopup::MyDelayClose() {
    // Keeps other cards from being tapped in the half second before the popup is gone.
    const TouchLock lock;
    // The parent is moved, so the speaker sinks together with the bubble.
    FNAction::MoveLocalY(m_Talk->GetTransform().GetParent()->GetObject(), TalkBelowScreen, 0.3f,
                         Ease::Linear);
    co_yield Seconds(0.5);
    ClosePopup();
}

void CSStartPopup::OnButtonClick(FNButton& button) {
    FNPopupView::OnButtonClick(button);
    if (button.ButtonID() != GameButtonID::Scene_Back) return;
    FNBehavior::SetSceneState(SceneEnterEventType::From_Other, GameSceneID::Map);
    GameMainController::EnterScene(GameSceneID::Map);
}

}  // namespace game
