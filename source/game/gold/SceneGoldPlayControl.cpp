/*
 * Shows the player's gold in a bag and finds or loads that bag. Once listeners are added,
 * ShowStored waits for the frame's end and copies the model's gold into the view. Later changes
 * reach the text through SetmCurGold.
 */
#include "game/gold/SceneGoldPlayControl.h"

#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "game/record/GameGoldModel.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNLoad.h"

namespace game {

void SceneGoldPlayControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_GoldCount", m_GoldCount);
    fields("m_Glod", m_Glod);
    fields("m_Panel", m_Panel);
    fields("m_FlyTextPos", m_FlyTextPos);
}

void SceneGoldPlayControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(mGoldModel);
}

Ref<SceneGoldPlayControl> SceneGoldPlayControl::Instance() {
    static Ref<SceneGoldPlayControl> instance;
    // Searches below the scene manager's root only while no bag is held, so a failed search is
    // tried again at the next call.
    if (!instance)
        if (const Ref<Transform> root = GameMainController::SceneManagerRoot())
            instance = root->GetComponentInChildren<SceneGoldPlayControl>();
    return instance;
}

Ref<SceneGoldPlayControl> SceneGoldPlayControl::Create() {
    const Ref<Camera> camera = GameMainController::UICamera();
    return FNLoad::LoadResource<SceneGoldPlayControl>(
        "Gold_Bag_Canvas", camera ? &camera->GetTransform() : nullptr, true);
}

void SceneGoldPlayControl::AddListeners() {
    GameView::AddListeners();
    StartRoutine(ShowStored());
}

Routine SceneGoldPlayControl::ShowStored() {
    // The wait lets the rest of the frame finish before the coin's position and the gold are read.
    // A number set earlier in that frame is overwritten.
    co_yield FrameEnd;
    if (m_Glod) mGoldOriginPos = m_Glod->GetTransform().GetPosition();
    _mRealGold = mGoldModel->Gold();
    SetmCurGold(_mRealGold);
}

void SceneGoldPlayControl::SetmCurGold(int gold) {
    // The shown number may differ from _mRealGold, which isn't touched here.
    _mGold = gold;
    if (m_GoldCount) m_GoldCount->SetText(std::to_string(gold));
}

void SceneGoldPlayControl::SetpanleLoclPosition(const glm::vec2& position) {
    if (m_Panel) m_Panel->SetLocalPosition(glm::vec3(position, m_Panel->GetLocalPosition().z));
}

}  // namespace game
