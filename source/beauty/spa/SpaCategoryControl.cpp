#include "beauty/spa/SpaCategoryControl.h"

#include <algorithm>

#include "beauty/spa/GameSpaNozzleItemView.h"
#include "beauty/spa/SpaCharacterControl.h"
#include "beauty/spa/SpaData.h"
#include "beauty/spa/SpaPlantControl.h"
#include "engine/ioc/Injector.h"
#include "game/utilities/FNAction.h"

namespace game {

void SpaCategoryControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_CategoryScroll", m_CategoryScroll);
    fields("m_NozzleView", m_NozzleView);
    fields("m_NextSceneButton", m_NextSceneButton);
    fields("m_PlantControl", m_PlantControl);
}

void SpaCategoryControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_CategorySignal);
    injector(m_NextSingal);
    injector(m_DoneSignal);
}

void SpaCategoryControl::AddListeners() {
    m_NextSingal->AddListener(this, &SpaCategoryControl::SetNext);
    m_DoneSignal->AddListener(this, &SpaCategoryControl::SetFinished);
}

void SpaCategoryControl::OnFirstFrame() {
    GameView::OnFirstFrame();
    m_NextSceneButton->Hide();
}

void SpaCategoryControl::InitCategory() {
    m_CharacterControl = SpaData::CharacterControl();
    m_ButtonList.clear();
    for (const SpaCategory category : SpaData::GetCategory()) {
        const auto button =
            SpaCategoryButton::Create(category, &m_CategoryScroll->GridGroup()->GetTransform());
        if (!button) continue;
        button->onCategoryClick =
            Handler<SpaCategoryButton&>(this, &SpaCategoryControl::OnCategoryClick);
        if (category == SpaCategory::Cleanser) OnCategoryClick(*button);
        m_ButtonList.push_back(button);
    }
    m_CategoryScroll->InitSize();
    CheckSelectStates();
}

void SpaCategoryControl::OnCategoryClick(SpaCategoryButton& button) {
    if (m_SelectedButton == &button) return;
    if (m_SelectedButton) m_SelectedButton->SetUnSeclected();
    button.SetSelected();
    m_SelectedButton = &button;
    // A tool that was taken up meanwhile leaves with its stand.
    Enter(button.Category(), Handler<>([] { FNDragButton::Clear(); }));
}

void SpaCategoryControl::Enter(SpaCategory category, Handler<> then) {
    PointOut(nullptr);
    m_NozzleView->Hide(Handler<>(this, [this, category, then, turn = ++m_turn] {
        if (turn != m_turn) return;
        SetCategory(category);
        then();
    }));
}

void SpaCategoryControl::SetCategory(SpaCategory category) {
    m_CharacterControl->DetailPaintKit().Reset();
    m_Category = category;
    CheckSelectStates();
    m_CharacterControl->HidePouchGuide();
    PrepareFace(category);
    m_CategorySignal->Dispatch(category);
    m_CharacterControl->SetEyeOpenEnable(true);
    m_CharacterControl->FaceToCamera();
    CheckScorll();
}

void SpaCategoryControl::PrepareFace(SpaCategory category) {
    SpaCharacterControl& face = *m_CharacterControl;
    if (category == SpaCategory::Cleanser || category == SpaCategory::Mask) {
        SpaData::Instance().InitCleanserData();
        if (category == SpaCategory::Mask) SpaData::Instance().InitMaskData();
        face.InitCleaner();
    }
    if (category == SpaCategory::Pimple) face.InitPimple();
    if (category == SpaCategory::Concealer) face.InitConcealer();
    if (category == SpaCategory::Pouch) {
        face.ShowPouchGuide();
        face.InitPouch();
    }
    // For these two she holds still.
    if (category == SpaCategory::Nosestrip || category == SpaCategory::Pouch) {
        face.SetEyeOpenEnable(true);
        face.Play(GameData::Instance().CA_Spa_Standby_Loop);
        return;
    }
    FNCharacterAnimation& animation = *face.Character()->Animation();
    const AnimationPtr& clip = animation.CurrAnimData();
    if (clip && clip->mWrapMode == FNWrapMode::Loop) animation.SwitchAnimation();
}

void SpaCategoryControl::SetNext(SpaCategory category) {
    SetFinished(category);
    // The player may have gone on to another one already.
    if (m_SelectedButton->Category() != category) return;
    if (!m_Finished) m_PlantControl->Hide(category);
    const SpaCategory next = SpaCategoryExtensions::GetNext(category);
    // Nothing follows the last step by itself, and its stand stays down.
    Enter(next,
          next == category ? Handler<>(this, &SpaCategoryControl::PointOutOpenStep) : Handler<>());
}

void SpaCategoryControl::PointOutOpenStep() {
    const auto open = std::find_if(m_ButtonList.begin(), m_ButtonList.end(),
                                   [](const auto& button) { return !button->IsFinished(); });
    if (open == m_ButtonList.end()) return;
    m_PlantControl->Hide(m_Category);
    ScrollTo(**open);
    PointOut(*open);
}

void SpaCategoryControl::PointOut(Ref<SpaCategoryButton> button) {
    if (m_pointedOut) {
        FNAction::Stop(m_pointedOut->GetObject());
        m_pointedOut->GetTransform().SetLocalScale(glm::vec3(1));
    }
    m_pointedOut = button;
    if (button)
        FNAction::ScalePingPongTo(button->GetObject(), glm::vec3(1.1f), 0.5f, Ease::InOutSine);
}

void SpaCategoryControl::SetFinished(SpaCategory category) {
    for (const auto& button : m_ButtonList)
        if (button->Category() == category) {
            button->SetFinished();
            break;
        }
    CheckAllFinished();
}

void SpaCategoryControl::CheckSelectStates() {
    for (const auto& button : m_ButtonList) {
        if (button->Category() != m_Category) {
            button->SetUnSeclected();
            continue;
        }
        button->SetSelected();
        m_SelectedButton = button;
    }
}

void SpaCategoryControl::CheckAllFinished() {
    if (m_Finished || GetFinisehdScore() < 1) return;
    m_Finished = true;
    m_NextSceneButton->Show();
    m_NextSceneButton->PlayPingpong();
    m_NextSceneButton->PlayShowEffect();
}

float SpaCategoryControl::GetFinisehdScore() const {
    if (m_ButtonList.empty()) return 0;
    const auto finished = std::count_if(m_ButtonList.begin(), m_ButtonList.end(),
                                        [](const auto& button) { return button->IsFinished(); });
    return static_cast<float>(finished) / static_cast<float>(m_ButtonList.size());
}

void SpaCategoryControl::CheckScorll() {
    ScrollTo(*m_SelectedButton);
}

void SpaCategoryControl::ScrollTo(const SpaCategoryButton& button) {
    constexpr float Bottom = -710, Margin = 79;
    Transform& grid = m_CategoryScroll->GridGroup()->GetTransform();
    const float scrolled = grid.GetLocalPosition().y;
    const float y = scrolled + button.GetTransform().GetLocalPosition().y;
    if (y >= Bottom && y <= 0) return;
    const float target = y < Bottom ? scrolled - (y - Bottom) + Margin : 0;
    FNAction::MoveLocalY(grid.GetObject(), target, std::abs(scrolled - target) / 100 * 0.3f,
                         Ease::Linear);
}

}  // namespace game
