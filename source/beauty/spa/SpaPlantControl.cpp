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
    m_HidePos = GetTransform().GetLocalPosition();
    m_ShowPos = m_HidePos + m_ShowOffset;
    m_ShowDistance = glm::length(m_ShowOffset);
}

void SpaPlantControl::AddListeners() {
    m_CategorySignal->AddListener(this, &SpaPlantControl::OnCategoryClick);
}

void SpaPlantControl::RemoveListeners() {
    m_CategorySignal->RemoveListener(this, &SpaPlantControl::OnCategoryClick);
}

void SpaPlantControl::OnCategoryClick(SpaCategory category) {
    if (category == m_CurCategory) return;
    m_CurCategory = category;
    SpaCharacterControl::HideWay();
    StopRoutine(m_switch);
    m_switch = StartRoutine(SwitchPlant(SpaCategoryExtensions::GetPlantName(category)));
}

// The movements run by themselves: a switch that is stopped leaves them to their end.
Routine SpaPlantControl::SwitchPlant(std::string name) {
    while (m_IsMoving) co_yield NextFrame;
    m_mask->SetActive(true);
    const RoutineHandle down = StartRoutine(MoveTo(m_HidePos));
    co_yield Ended(down);
    if (m_Plant) m_Plant->Destroy();
    if (!name.empty()) m_Plant = FNLoad::LoadSceneObject(name, &GetTransform(), true);
    const RoutineHandle up = StartRoutine(MoveTo(m_ShowPos));
    co_yield Ended(up);
    m_mask->SetActive(false);
    const auto tool = m_Plant ? m_Plant->GetComponentInChildren<SpaDragButton>() : nullptr;
    if (tool && !std::exchange(m_hasShownUse, true)) tool->ShowUse();
}

Routine SpaPlantControl::MoveTo(glm::vec3 position) {
    while (m_IsMoving) co_yield NextFrame;
    m_IsMoving = true;
    const float way = glm::distance(GetTransform().GetLocalPosition(), position);
    const float seconds = way * 0.3f / m_ShowDistance;
    FNAction::MoveLocal(GetObject(), position, seconds, Ease::OutQuad);
    co_yield Seconds(seconds);
    m_IsMoving = false;
}

void SpaPlantControl::Hide() {
    m_mask->SetActive(true);
    StartRoutine(MoveTo(m_HidePos));
}

}  // namespace game
