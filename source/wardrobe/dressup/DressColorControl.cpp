/*
 * Runs the bar of colours at the edge of a dressing scene. A signal brings the item, which every
 * button gets; a tap then dresses the character and saves the outfit. Show and Hide change InShow
 * at once and leave the movement to a routine, so InShow tells where the bar is going, not where
 * it is. InitColor has to run before the first item comes, as it fills m_buttons.
 */
#include "wardrobe/dressup/DressColorControl.h"

#include <cmath>

#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNPosition.h"

namespace game {
namespace {

constexpr float HiddenX = 120;
// Units a second.
constexpr float Speed = 380;

}  // namespace

void DressColorControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_Collider", m_Collider);
}

void DressColorControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_ColorInitSignal);
    injector(m_ShowSingal);
    injector(dressCategoryClick);
    injector(m_CharacterManager);
}

void DressColorControl::AddListeners() {
    GameView::AddListeners();
    m_ColorInitSignal->AddListener(this, &DressColorControl::ColorButtonInit);
    m_ShowSingal->AddListener(this, &DressColorControl::SetEnable);
    dressCategoryClick->AddListener(this, &DressColorControl::OnCategoryClick);
}

void DressColorControl::OnFirstFrame() {
    GameView::OnFirstFrame();
    InitColor();
}

void DressColorControl::InitColor() {
    m_buttons = GetComponentsInChildren<DressColorButton>(true);
    for (const Ref<DressColorButton>& button : m_buttons) {
        button->onColorClick = Handler<DressColorButton&>(this, &DressColorControl::OnColorClick);
        // There is nothing to choose until something was put on.
        button->GetObject().SetActive(button->IsOffered());
    }
}

void DressColorControl::ColorButtonInit(FNDressItemData item) {
    m_category = item.category;
    for (const Ref<DressColorButton>& button : m_buttons) button->Init(item);
}

// Shoes are chosen with nothing but feet in sight: what has another colour then would cover them.
void DressColorControl::OnCategoryClick(DressCategory category) {
    // With a dress offered, choosing Shoes hides the bar and choosing Gloves next brings it back.
    // If the colours offered are those of shoes, it stays.
    const bool wouldCover = category == DressCategory::Shoes && m_category != category;
    if (wouldCover && InShow) {
        Hide();
        // Set only if the bar was showing, so that one hidden by SetEnable(false) isn't brought
        // back by a change of category.
        m_ComesBack = true;
    } else if (!wouldCover && m_ComesBack) {
        SetEnable(true);
    }
}

void DressColorControl::SetEnable(bool enable) {
    // An explicit order replaces whatever was planned for after the shoes.
    m_ComesBack = false;
    enable ? Show() : Hide();
}

void DressColorControl::OnColorClick(DressColorButton& button) {
    const Ref<FNCharacterControl> character = m_CharacterManager->TargetCharacter
                                                  ? m_CharacterManager->TargetCharacter
                                                  : m_CharacterManager->MainCharacter;
    // InShow is false as soon as the bar starts to leave, so taps on the way out change nothing.
    if (!InShow || !button.IsOffered() || !character) return;
    button.SetSelected();
    button.AddDress(*character);
    m_CharacterManager->SaveCharacterDress(*character);
}

void DressColorControl::Show() {
    // Only a real change starts a slide; a second call doesn't disturb the one under way.
    if (!std::exchange(InShow, true)) Slide(true);
}

void DressColorControl::Hide() {
    if (std::exchange(InShow, false)) Slide(false);
}

void DressColorControl::Slide(bool show) {
    // The old routine would otherwise wake up during the new slide and set the collider for the
    // wrong end.
    StopRoutine(m_sliding);
    FNAction::Stop(GetObject());
    m_sliding = StartRoutine(Move(show ? 0 : HiddenX, !show));
}

Routine DressColorControl::Move(float end, bool colliderEnable) {
    // The first move jumps to its end. As InShow begins as true, that is always a Hide.
    if (!std::exchange(Inited, true)) {
        FNPosition::SetLocal_X(GetTransform(), end);
        co_return;
    }
    if (m_Collider) m_Collider->SetActive(true);
    // Reckoned from where the bar is now, to keep the speed the same: turned back halfway, it
    // needs about 0.16 seconds.
    const float seconds = std::abs(GetTransform().GetLocalPosition().x - end) / Speed;
    FNAction::MoveLocalX(GetObject(), end, seconds, Ease::Linear);
    co_yield Seconds(seconds);
    if (m_Collider) m_Collider->SetActive(colliderEnable);
}

}  // namespace game
