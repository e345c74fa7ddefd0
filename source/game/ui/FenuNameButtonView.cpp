/*
 * Brings pointer clicks, the name signal, the back key and a timer together in OnButtonClicked.
 * OnRegister notes the scale and picture to return to, subscribes to what the fields ask for and
 * sets the time from which enableButton lets clicks through. A click that passes turns the picture
 * over, runs the calls that were set up and dispatches the name, in that order.
 */
#include "game/ui/FenuNameButtonView.h"

#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Image.h"

namespace game {

void FenuNameButtonView::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("selfButtonName", selfButtonName);
    fields("handleBackButton", handleBackButton);
    fields("handleClick", handleClick);
    fields("handleNameSignal", handleNameSignal);
    fields("handleScale", handleScale);
    fields("toScale", toScale);
    fields("handleEvents", handleEvents);
    fields("targetEvent", targetEvent);
    fields("handleImage", handleImage);
    fields("toSprite", toSprite);
    fields("isOn", isOn);
    fields("disableButtonTime", disableButtonTime);
    fields("autoWorkClick", autoWorkClick);
    fields("autoWorkTime", autoWorkTime);
}

void FenuNameButtonView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(backButtonService);
    injector(nameButtonSignal);
    injector(handleNameButtonSignal);
}

void FenuNameButtonView::OnRegister() {
    GameView::OnRegister();
    fromScale = GetTransform().GetLocalScale();
    selfImage = GetComponent<Image>();
    // Must be read before SetSpriteStatus, which may already put toSprite in its place.
    if (selfImage) recordSprite = selfImage->GetSprite();
    SetSpriteStatus(isOn);
    if (handleNameSignal)
        handleNameButtonSignal->AddListener(this, &FenuNameButtonView::HandleNameButtonEvent);
    if (handleBackButton) SubscribeToBackButtonEvent();
    // With the clock at 10 and disableButtonTime 0.5, clicks count from 10.5 on.
    m_readyTime = Clock::Time() + disableButtonTime;
    if (autoWorkClick) m_autoClick = StartRoutine(AutoButtonClick());
}

void FenuNameButtonView::OnUnRegister() {
    if (handleBackButton) UnSubscribeFromBackButtonEvent();
    GameView::OnUnRegister();
}

void FenuNameButtonView::OnDisable() {
    GameView::OnDisable();
    if (std::exchange(m_isGrown, false)) GetTransform().SetLocalScale(fromScale);
}

bool FenuNameButtonView::enableButton() const {
    return IsRegistered() && Clock::Time() >= m_readyTime;
}

Routine FenuNameButtonView::AutoButtonClick() {
    // Tries once. If the wait ends before the button is ready, say after 2 seconds with
    // disableButtonTime 3, OnButtonClicked turns the click away and none follows.
    co_yield Seconds(autoWorkTime);
    if (handleClick) OnButtonClicked();
}

void FenuNameButtonView::OnPointerClick(const PointerEvent&) {
    if (!enableButton() || !handleClick) return;
    // A finger's click cancels the automatic one still pending; clicks by name or by the back key
    // leave it running.
    StopRoutine(m_autoClick);
    OnButtonClicked();
}

void FenuNameButtonView::OnPointerDown(const PointerEvent&) {
    if (!enableButton() || !handleClick || !handleScale) return;
    m_isGrown = true;
    GetTransform().SetLocalScale(toScale);
}

void FenuNameButtonView::OnPointerUp(const PointerEvent&) {
    if (std::exchange(m_isGrown, false)) GetTransform().SetLocalScale(fromScale);
}

void FenuNameButtonView::OnButtonClicked() {
    if (!enableButton()) return;
    if (handleImage) {
        isOn = !isOn;
        SetSpriteStatus(isOn);
    }
    // Runs a copy of the list, so a call that changes targetEvent can't upset the loop.
    if (handleEvents)
        for (const Call& call : std::vector<Call>(targetEvent)) call.Run();
    nameButtonSignal->Dispatch(selfButtonName);
}

void FenuNameButtonView::HandleNameButtonEvent(const std::string& name) {
    if (!name.empty() && name == selfButtonName) OnButtonClicked();
}

void FenuNameButtonView::SubscribeToBackButtonEvent() {
    if (backButtonService) backButtonService->AddListener(this);
}

void FenuNameButtonView::UnSubscribeFromBackButtonEvent() {
    if (backButtonService) backButtonService->RemoveListener(this);
}

bool FenuNameButtonView::HandleBackButtonPress() {
    // One that can't be seen leaves the key to others.
    if (!IsActive()) return false;
    // The key counts as used even when the button isn't ready yet and OnButtonClicked turns the
    // click away.
    OnButtonClicked();
    return true;
}

void FenuNameButtonView::SetSpriteStatus(bool on) {
    if (selfImage) selfImage->SetSprite(on ? toSprite : recordSprite);
}

}  // namespace game
