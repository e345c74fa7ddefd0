/*
 * Raises and lowers the stand and changes its tools while it is down. A request just notes what is
 * wanted in fields and starts the routine anew, which moves from wherever the stand is at that
 * moment. Since the wish is not kept in the routine, it can be stopped at any wait without losing
 * it. Hide uses the same path but ends it at the bottom, with the old tools still in place.
 */
#include "beauty/spa/SpaPlantControl.h"

#include <utility>

#include <glm/geometric.hpp>

#include "beauty/spa/GameSpaNozzleItemView.h"
#include "beauty/spa/SpaDragButton.h"
#include "engine/ioc/Injector.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"

namespace game {

void SpaPlantControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_ShowOffset", m_ShowOffset);
    fields("nozzle", nozzle);
    fields("m_mask", m_mask);
}

void SpaPlantControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_CategorySignal);
}

void SpaPlantControl::OnRegister() {
    GameView::OnRegister();
    // The place at registration counts as the lower one, so it has to be read before the first
    // move.
    m_HidePos = GetTransform().GetLocalPosition();
    m_ShowPos = m_HidePos + m_ShowOffset;
    m_ShowDistance = glm::length(m_ShowOffset);
}

void SpaPlantControl::AddListeners() {
    m_CategorySignal->AddListener(this, &SpaPlantControl::OnCategoryClick);
}

// A step that is chosen once more while its stand is down gets its tools back.
void SpaPlantControl::OnCategoryClick(SpaCategory category) {
    if (category == m_CurCategory && m_isUp) return;
    m_CurCategory = category;
    // Stays set until the tools are really changed, even if the routine is restarted several times
    // before.
    m_isOld = true;
    SpaCharacterControl::HideWay();
    SetUp(true);
}

void SpaPlantControl::Hide(SpaCategory category) {
    if (category == m_CurCategory) SetUp(false);
}

void SpaPlantControl::SetUp(bool up) {
    m_isUp = up;
    // Two routines at once would move the stand against each other.
    StopRoutine(m_switch);
    m_switch = StartRoutine(SwitchPlant(SpaCategoryExtensions::GetPlantName(m_CurCategory)));
}

Routine SpaPlantControl::SwitchPlant(std::string name) {
    // When the stand is to stay down, the routine returns before the line that takes this cover
    // away.
    m_mask->SetActive(true);
    Routine down = MoveTo(m_HidePos);
    co_yield down;
    // What is down may still be in somebody's hand.
    if (!m_isUp) co_return;
    // Cleared only at the bottom. If another step is chosen on the way down, the flag is still set
    // for the new routine, and just the tools of the latest step are loaded.
    if (std::exchange(m_isOld, false)) {
        if (m_Plant) m_Plant->Destroy();
        // A step without a name for its tools leaves the stand empty, but it still comes up.
        m_Plant = name.empty() ? nullptr : FNLoad::LoadSceneObject(name, &GetTransform(), true);
    }
    Routine up = MoveTo(m_ShowPos);
    co_yield up;
    m_mask->SetActive(false);
    const auto tool = m_Plant ? m_Plant->GetComponentInChildren<SpaDragButton>() : nullptr;
    // The flag is touched only when there is a tool, so a stand without one does not use up the
    // demonstration.
    if (tool && !std::exchange(m_hasShownUse, true)) tool->ShowUse();
}

// The full way takes 0.3 seconds and a part of it less: with an offset of 224, a stand that is 112
// away needs 0.15, and one already there needs none.
Routine SpaPlantControl::MoveTo(glm::vec3 position) {
    FNAction::Stop(GetObject());
    const float way = glm::distance(GetTransform().GetLocalPosition(), position);
    const float seconds = way * 0.3f / m_ShowDistance;
    FNAction::MoveLocal(GetObject(), position, seconds, Ease::OutQuad);
    co_yield Seconds(seconds);
}

}  // namespace game
