/*
 * Keeps the energy display current in two ways: signals about charged, spent or gifted energy
 * redraw it, and a routine started on enable redraws it once a second. Both go through
 * GetEnergyAndHandleUI, which writes the amount and picks one of three groups of objects. The
 * countdown text comes from the routine alone, and asking the service for it also hands out the
 * energy that is due.
 */
#include "social/energy/EnergyCounterView.h"

#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Text.h"

namespace game {
namespace {

// Entries of a list may be null and are skipped.
void Show(const std::vector<Ref<SceneObject>>& objects, bool isShown) {
    for (const Ref<SceneObject>& object : objects)
        if (object) object->SetActive(isShown);
}

}  // namespace

void EnergyCounterView::Describe(Fields& fields) {
    MainView::Describe(fields);
    fields("partialEnergyList", partialEnergyList);
    fields("fullEnergyList", fullEnergyList);
    fields("emptyEnergyList", emptyEnergyList);
    fields("energyCounter", energyCounter);
    fields("timerCounter", timerCounter);
}

void EnergyCounterView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(energySystemService);
    injector(energyChargeCompleteSignal);
    injector(energyConsumedCompleteSignal);
    injector(updateCurrencySignal);
}

void EnergyCounterView::OnEnable() {
    MainView::OnEnable();
    Console::Log(Tag() + ": OnEnable - Updating UI & Restarting counter");
    StartRoutine(Count());
}

void EnergyCounterView::AddListeners() {
    energyChargeCompleteSignal->AddListener(this, &EnergyCounterView::GetEnergyAndHandleUI);
    energyConsumedCompleteSignal->AddListener(this, &EnergyCounterView::GetEnergyAndHandleUI);
    // Gifts bring energy, too.
    updateCurrencySignal->AddListener(this, [this](const auto&) { GetEnergyAndHandleUI(); });
}

void EnergyCounterView::GetEnergyAndHandleUI() {
    energyCounter->SetText(std::to_string(energySystemService->EnergyAmount()));
    const bool isEmpty = energySystemService->IsEnergyEmpty();
    // Empty wins over full: with a limit of 0 and an amount of 0 both questions hold, and just the
    // empty group is shown.
    const bool isFull = !isEmpty && energySystemService->IsEnergyFull();
    Show(partialEnergyList, !isEmpty && !isFull);
    Show(fullEnergyList, isFull);
    Show(emptyEnergyList, isEmpty);
    if (isFull) timerCounter->SetText("Full");
}

Routine EnergyCounterView::Count() {
    // The view may still wait for its context.
    while (!energySystemService) co_yield NextFrame;
    // While energy is full the service isn't asked for the time, as it would have no countdown to
    // give.
    while (true) {
        GetEnergyAndHandleUI();  // a sync brings no signal
        timerCounter->SetText(energySystemService->IsEnergyFull()
                                  ? "Full"
                                  : energySystemService->TimeLeftUntilNextCharge());
        co_yield Seconds(1);
    }
}

}  // namespace game
