#include "wedding/ceremony/SelectRingScreenControl.h"

#include "engine/resource/Resources.h"
#include "game/audio/FNSound.h"
#include "game/guide/FNGuideManager.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNTool.h"

namespace game {

void RingItemButton::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("ring", type);
    fields("m_Select", m_Select);
}

void RingItemButton::SetSelectState(bool selected) {
    if (m_Select) m_Select->SetActive(selected);
}

void RingItemButton::OnButtonClick() {
    SetSelectState(true);
    FNButton::OnButtonClick();
}

void SelectRingScreenControl::Describe(Fields& fields) {
    WeddingScreenBaseControl::Describe(fields);
    fields("mRootOriginPos", m_rootOrigin);
    fields("mRootTargetPos", m_rootTarget);
    fields("mTopOriginPos", m_topOrigin);
    fields("mTopTargetPos", m_topTarget);
    fields("m_TopPanel", m_TopPanel);
    fields("mAnimTime", m_animTime);
    fields("m_BoxPlace", m_boxPlace);
    fields("m_BoxAngles", m_boxAngles);
}

std::string SelectRingScreenControl::RingPerfabsPath(RingItemTypes type, bool real) {
    if (type == RingItemTypes::None) return {};
    return fmt::format("Rings/{}ring_{:03}", real ? "_" : "", static_cast<int>(type));
}

void SelectRingScreenControl::InitControl() {
    WeddingScreenBaseControl::InitControl();
    m_ScreenRoot->GetTransform().SetLocalPosition(m_rootOrigin);
    if (m_TopPanel) m_TopPanel->GetTransform().SetLocalPosition(m_topOrigin);
    m_nextButton->GetObject().SetActive(false);
}

void SelectRingScreenControl::SlidePanels(bool in) {
    FNAction::MoveLocal(*m_ScreenRoot, in ? m_rootTarget : m_rootOrigin, m_animTime, Ease::OutQuad);
    if (m_TopPanel)
        FNAction::MoveLocal(*m_TopPanel, in ? m_topTarget : m_topOrigin, m_animTime, Ease::OutQuad);
}

Routine SelectRingScreenControl::InitUI(Ref<FNCharacterBoneControl> holder) {
    const glm::vec3 hands =
        (holder->HandBone->GetPosition() + holder->rightHand->GetPosition()) / 2.0f;
    m_box = FNLoad::LoadSceneObject("Rings/ringbox_show", hands + m_boxPlace);
    if (m_box) {
        m_box->GetTransform().SetAngles(m_boxAngles);
        m_box->GetTransform().SetParent(holder->HandBone.Get());
    }
    SlidePanels(true);
    m_rings = GetComponentsInChildren<RingItemButton>();
    for (const Ref<RingItemButton>& ring : m_rings) {
        ring->onClick.Add(this, &SelectRingScreenControl::OnRingClick);
        ring->SetSelectState(ring->type == RingItemTypes::Ring_001);
        if (ring->type == RingItemTypes::Ring_001) OnRingClick(*ring);
    }
    co_yield Seconds(m_animTime);
    ShowHintOnce();
}

void SelectRingScreenControl::ShowHintOnce() {
    constexpr const char* key = "tFirstSelectRingKey";
    const Ref<GameRecordStateModel> record = GameMainController::Record();
    if (!record || record->GetBool(key)) return;
    record->SetData(key, true);
    if (m_clicks <= 1 && m_rings.size() > 2)
        GameMainController::Guide()->ShowTouch(m_rings[2]->GetTransform().GetPosition());
}

void SelectRingScreenControl::OnRingClick(FNButton& button) {
    GameMainController::Guide()->Hide();
    // The first ring was chosen by the screen itself.
    if (m_clicks++ == 1) m_nextButton->GetObject().SetActive(true);
    const RingItemTypes type = dynamic_cast<RingItemButton&>(button).type;
    if (type == m_type) return;
    for (const Ref<RingItemButton>& ring : m_rings) ring->SetSelectState(ring->type == type);
    m_type = type;
    ChangeRing(type);
}

void SelectRingScreenControl::ChangeRing(RingItemTypes type) {
    FNTool::DestroyObject(m_lastRing);
    if (m_box)
        m_lastRing =
            FNLoad::LoadSceneObject(RingPerfabsPath(type, false), &m_box->GetTransform(), true);
    if (m_lastRing)
        FNLoad::LoadSceneObject("wedding_ring_particle", &m_lastRing->GetTransform(), true);
    FNSound::Play("1.10");
    Resources::ReleaseUnused();
}

Routine SelectRingScreenControl::NextScreenButtonClick() {
    GameMainController::Guide()->Hide();
    SlidePanels(false);
    co_yield Seconds(m_animTime);
    OnNextScreenBtnClick();
    PlayRingAnim();
    FNTool::DestroyObject(m_box);
    GetObject().Destroy();
    Resources::ReleaseUnused();
}

void SelectRingScreenControl::PlayRingAnim() {
    FNTool::DestroyObject(m_lastRing);
    if (m_type != RingItemTypes::None)
        FNLoad::LoadSceneObject(RingPerfabsPath(m_type, true), glm::vec3(0));
}

}  // namespace game
