/*
 * Lets the player pick one of the finished photos and then leads on. Init fills the cards with the
 * scene's sprites and puts them out of sight, PlayStart preselects one and brings them in, and a
 * tap on a card moves the selection. "OK" stores the selected number for the album and plays the
 * closing effect, which reveals the buttons for saving and for the next scene. m_SelectedItem
 * links these steps: the album, the saved file and the effect all go by it.
 */
#include "wedding/covershoot/CSResultPopup.h"

#include "album/CharacterSnapshotControl.h"
#include "engine/ioc/Injector.h"
#include "engine/render/ParticleSystem.h"
#include "engine/resource/Files.h"
#include "engine/routine/Routine.h"
#include "game/analytics/FNBehavior.h"
#include "game/audio/FNSound.h"
#include "game/scenes/GameMainController.h"
#include "game/scenes/TouchLock.h"
#include "game/texts/GameLocalization.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNPosition.h"
#include "wedding/covershoot/GameCoverShootSceneManager.h"

namespace game {
namespace {

constexpr float AboveScreen = 768;
constexpr float BelowScreen = -250;

// Shared by the buttons that leave and by the answer to a save, so that how the next scene is
// entered is recorded before it is entered.
void Leave(SceneEnterEventType how, GameSceneID scene) {
    FNBehavior::SetSceneState(how, scene);
    GameMainController::EnterScene(scene);
}

}  // namespace

void CSResultItem::Describe(Fields& fields) {
    FNButton::Describe(fields);
    fields("m_PhotoID", m_PhotoID);
    fields("m_Selected", m_Selected);
    fields("m_Normal", m_Normal);
    fields("m_Photo", m_Photo);
}

void CSResultItem::SetSelected(bool enable) {
    m_Selected->SetActive(enable);
    m_Normal->SetActive(!enable);
}

void CSResultItem::OnButtonClick() {
    FNButton::OnButtonClick();
    onPhotoClick.Invoke(*this);
}

void CSResultPopup::Describe(Fields& fields) {
    FNPopupView::Describe(fields);
    fields("m_Character", m_Character);
    fields("mPeopleTalk", mPeopleTalk);
    fields("mBtnOk", mBtnOk);
    fields("mBtnSave", mBtnSave);
    fields("m_SceneNext", m_SceneNext);
    fields("m_BtnClose", m_BtnClose);
    fields("m_Root_Low", m_Root_Low);
    fields("m_Root_High", m_Root_High);
}

void CSResultPopup::Inject(Injector& injector) {
    FNPopupView::Inject(injector);
    injector(m_SavePhotoSingal);
    injector(m_RestartSingal);
}

void CSResultPopup::Init() {
    FNPopupView::Init();
    // These are the starting places for showAppear, which brings the parts in from above and
    // below.
    FNPosition::SetLocal_Y(m_Character->GetTransform(), BelowScreen);
    mPeopleTalk->GetTransform().SetLocalScale(glm::vec3(0));
    for (const auto& card : GetComponentsInChildren<CSResultItem>()) InitCard(*card);
    mBtnOk->Hide();
    m_SceneNext->Hide();
    mBtnSave->SetActive(false);
    m_BtnClose->SetActive(false);
}

void CSResultPopup::InitCard(CSResultItem& card) {
    card.onPhotoClick.Add(this, &CSResultPopup::OnPhotoClick);
    // Cards are keyed by photo, so each needs its own id; a second card with the same id would
    // replace the first here and never be brought in.
    m_PhotoViewDict[card.PhotoID()] = &card;
    FNPosition::SetLocal_Y(card.GetTransform(), AboveScreen);
    card.SetSelected(false);
    // Without a running scene the card keeps the image it came with.
    if (const auto& scene = GameCoverShootSceneManager::Instance)
        card.SetSprite(scene->GetPhotoSprite(card.PhotoID()));
}

void CSResultPopup::PlayStart() {
    FNPopupView::PlayStart();
    // A card is selected from the start, so "OK" and the save can use m_SelectedItem without a
    // check. The popup must contain a card for CS_Cover_03, or at() throws.
    OnPhotoClick(*m_PhotoViewDict.at(CoverPhotoID::CS_Cover_03));
    StartRoutine(showAppear());
}

Routine CSResultPopup::showAppear() {
    // The lock belongs to the routine and lasts through all its waits, until the final line has
    // run.
    const TouchLock lock;
    for (const auto& [id, card] : m_PhotoViewDict) {
        // The map goes by id, so the cards come down in the order 01, 02, 03, with the second one
        // stopping 50 higher than its neighbours.
        const float height = id == CoverPhotoID::CS_Cover_02 ? 100 : 50;
        FNAction::MoveLocalY(card->GetObject(), height, 0.8f, Ease::OutBack);
        co_yield Seconds(0.2);
    }
    // With three cards the last one starts at 0.4 seconds and moves for 0.8. The loop ends at 0.6,
    // so this wait reaches 1.2, just when that card lands.
    co_yield Seconds(0.6);
    FNAction::MoveLocalY(*m_Character, 0, 0.2f, Ease::Linear);
    co_yield Seconds(0.2);
    FNAction::ScaleTo(*mPeopleTalk, glm::vec3(1), 0.2f, Ease::Linear);
    mBtnOk->Show();
    co_yield Seconds(0.2);
    FNLoad::LoadSceneObject("particle_getfree", &mBtnOk->GetTransform(), true);
    FNSound::Play(GameAudioType::Gift_Open);
}

void CSResultPopup::OnPhotoClick(CSResultItem& item) {
    // The former card is put back before the new one is raised. When the same card is tapped
    // again, this order leaves it marked as selected and under m_Root_High.
    if (m_SelectedItem) {
        FNAction::ScaleTo(m_SelectedItem->GetObject(), glm::vec3(1), 0.25f, Ease::Linear);
        m_SelectedItem->SetSelected(false);
        m_SelectedItem->GetTransform().SetParent(m_Root_Low.Get());
    }
    m_SelectedItem = &item;
    FNAction::ScaleTo(item.GetObject(), glm::vec3(1.2f), 0.3f, Ease::Linear);
    item.SetSelected(true);
    item.GetTransform().SetParent(m_Root_High.Get());
}

void CSResultPopup::OnButtonClick(FNButton& button) {
    FNPopupView::OnButtonClick(button);
    switch (button.ButtonID()) {
        case GameButtonID::CS_Result_OK:
            SaveWeddingBookImage();
            StartRoutine(showSelectEffect());
            break;
        case GameButtonID::CS_Result_Save:
            SavePhoto();
            break;
        case GameButtonID::CS_Result_Close:
            ClosePopup();
            m_RestartSingal->Dispatch();
            break;
        case GameButtonID::Scene_Back:
            Leave(SceneEnterEventType::From_Other, GameSceneID::Map);
            break;
        case GameButtonID::Scene_Next:
            Leave(SceneEnterEventType::From_Done_Click, GameSceneID::Cakedesign);
            break;
        default:
            break;
    }
}

void CSResultPopup::SaveWeddingBookImage() {
    // The album counts from 1: CS_Cover_03 has the value 2 and is saved as 3, the number under
    // which the scene took it.
    CharacterSnapshotControl::SaveCoverShootScene(static_cast<int>(m_SelectedItem->PhotoID()) + 1);
}

void CSResultPopup::SavePhoto() {
    const auto& scene = GameCoverShootSceneManager::Instance;
    if (!scene) return;
    // Read before the popup closes: after that a new photo, a restart or the end of the scene may
    // delete the temporary file while the player is still being asked.
    const auto photo = Files::Read(scene->GetPhotoPath(m_SelectedItem->PhotoID()));
    ClosePopup();
    // The player may be asked for a permission, and be elsewhere when she answers.
    m_SavePhotoSingal->DispatchCopy(
        "cover", photo,
        {scene.Get(), [](bool) { Leave(SceneEnterEventType::From_Other, GameSceneID::Map); }});
}

Routine CSResultPopup::showSelectEffect() {
    const TouchLock lock;
    FNAction::ScaleTo(*mPeopleTalk, glm::vec3(0), 0.2f, Ease::Linear);
    mBtnOk->Hide();
    // From here the choice is final: this card takes no more taps, and the others leave the
    // screen.
    m_SelectedItem->SetEnable(false);
    for (const auto& [id, card] : m_PhotoViewDict) {
        // The chosen card is skipped without a wait, so three cards take 0.4 seconds here.
        if (card == m_SelectedItem) continue;
        FNAction::MoveLocalY(card->GetObject(), AboveScreen, 0.5f, Ease::Linear);
        co_yield Seconds(0.2);
    }
    // The bubble needed 0.2 seconds to shrink and the loop took longer, so the words change while
    // it can't be seen.
    mPeopleTalk->GetComponentInChildren<Text>()->SetText(
        GameLocalization::Get("txt_covershoot_congratulation"));
    FNAction::ScaleTo(*mPeopleTalk, glm::vec3(1), 0.2f, Ease::Linear);
    SceneObject& cover = m_SelectedItem->GetObject();
    FNAction::MoveLocal(cover, {0, 100, 0}, 0.5f, Ease::Linear);
    FNAction::ScaleTo(cover, glm::vec3(1.5f), 0.5f, Ease::Linear);
    FNAction::RotateTo(cover, glm::vec3(0), 0.5f, Ease::Linear);
    co_yield Seconds(0.5);
    if (const auto sparkle = cover.GetComponentInChildren<ParticleSystem>()) sparkle->Play();
    mBtnSave->SetActive(true);
    // Set to nothing right after it is switched on, so that the button grows from zero and doesn't
    // flash up at full size.
    mBtnSave->GetTransform().SetLocalScale(glm::vec3(0));
    FNAction::ScaleTo(*mBtnSave, glm::vec3(1), 0.2f, Ease::Linear);
    m_SceneNext->Show();
    m_SceneNext->PlayPingpong();
    m_SceneNext->PlayShowEffect();
    // It has come up under the finger that tapped "OK", perhaps more than once.
    co_yield Seconds(1);
}

}  // namespace game
