/*
 * Shows, disables or hides a button according to whether the MoreApps location is ready, and
 * dispatches a signal when it is tapped. OnRegister checks once, then may start a routine that
 * checks a few more times; another location's closing brings a check too. Coming back to the
 * application takes a different path, which asks for a network connection and not for the
 * location.
 */
#include "publishing/shelf/MoreAppsButtonView.h"

#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "engine/ui/Button.h"
#include "presentation/sound/SoundMapping.h"

namespace game {

void MoreAppsButtonView::Describe(Fields& fields) {
    MainView::Describe(fields);
    fields("hideIfNotReady", hideIfNotReady);
    fields("checkShowAvailabilityLoopLength", checkShowAvailabilityLoopLength);
}

void MoreAppsButtonView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(requestAppShelfSignal);
    injector(soundManager);
    injector(networkCheck);
    injector(locationManager);
    injector(locationClosedSignal);
    injector(routineRunner);
}

void MoreAppsButtonView::Offer(Operations& operations) {
    MainView::Offer(operations);
    operations("OnClick", this, &MoreAppsButtonView::OnClick);
}

void MoreAppsButtonView::OnRegister() {
    MainView::OnRegister();
    RefreshButtonVisibility();
    // A length of zero or less leaves only the check above and those that events bring.
    if (checkShowAvailabilityLoopLength > 0) routineRunner->StartCoroutine(Refresh());
    locationClosedSignal->AddListener(this, &MoreAppsButtonView::OnLocationClosed);
    Application::FocusChanged().Add(this, [this](bool focused) {
        if (focused) OnReturn();
    });
    Application::PauseChanged().Add(this, [this](bool paused) {
        if (!paused) OnReturn();
    });
}

void MoreAppsButtonView::OnDestroy() {
    keepChecking = false;
    MainView::OnDestroy();
}

void MoreAppsButtonView::SetVisible(bool visible) {
    // The object stays active and is only made transparent and deaf to the pointer. The group is
    // added the first time if the object has none.
    Ref<CanvasGroup> group = GetComponent<CanvasGroup>();
    if (!group) group = &GetObject().AddComponent<CanvasGroup>();
    group->SetAlpha(visible ? 1.0f : 0.0f);
    group->SetBlocksPointer(visible);
}

void MoreAppsButtonView::SetInteractable(bool interactable) {
    if (const auto button = GetComponent<Button>()) button->SetInteractable(interactable);
}

void MoreAppsButtonView::RefreshButtonVisibility() {
    if (locationManager->IsReady(ApplicationLocation::MoreApps)) {
        SetVisible(true);
        SetInteractable(true);
    } else if (hideIfNotReady) {
        // The button's interactable state isn't touched: a hidden one gets no taps, since its
        // group doesn't block the pointer.
        SetVisible(false);
        Console::Log("MoreAppsButtonView - Hiding more apps since it is not ready");
    } else {
        SetInteractable(false);
        Console::Log(
            "MoreAppsButtonView - More apps set to non-interactable since it is not ready");
    }
}

Routine MoreAppsButtonView::Refresh() {
    // The bound is inclusive: with 3 attempts and a length of 2 the checks come after about 2, 4,
    // 6 and 8 seconds, four in all. A ready location doesn't end the loop early.
    for (int attempts = 0; keepChecking && attempts <= _maxRefreshAttempts; ++attempts) {
        co_yield Seconds(checkShowAvailabilityLoopLength);
        RefreshButtonVisibility();
    }
    keepChecking = false;
}

void MoreAppsButtonView::OnLocationClosed(LocationResult result) {
    Console::Log(fmt::format(
        "MoreAppsButtonView.OnLocationClosed {0} - Refreshing more apps button visibility",
        result.location ? result.location->ToString() : ""));
    // Locations are compared by address. Closing the shelf itself brings no new check.
    if (result.location != &ApplicationLocation::MoreApps) RefreshButtonVisibility();
}

void MoreAppsButtonView::OnReturn() {
    if (!networkCheck->HasInternetConnection()) return;
    SetVisible(true);
    SetInteractable(true);
}

void MoreAppsButtonView::OnClick() {
    soundManager->PlaySound(SoundMapping::Map()->GeneralButtonClick, SoundLayer::Main, false);
    requestAppShelfSignal->Dispatch();
}

}  // namespace game
