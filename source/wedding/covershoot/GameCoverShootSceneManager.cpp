/*
 * Leads the shoot from the choice of a design through three photos to the result. A selection
 * signal wakes the couple and brings up the photographer; each press of the shot button then fills
 * the next frame and moves the camera closer, and the third photo opens the result. From there a
 * restart clears the frames and offers the designs again, while a plain closing lets the player go
 * on shooting. m_CurShootView carries the progress, as the next frame and the number of photos
 * taken are derived from it.
 */
#include "wedding/covershoot/GameCoverShootSceneManager.h"

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingScoreData.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "game/scenes/GameMainController.h"
#include "game/scenes/TouchLock.h"
#include "game/ui/FNButton.h"
#include "game/utilities/FNAction.h"
#include "wedding/covershoot/CSAnimationData.h"
#include "wedding/covershoot/CSCameraControl.h"
#include "wedding/covershoot/CSTalkControl.h"
#include "wedding/covershoot/CoverShootPhotoView.h"

namespace game {
namespace {

constexpr const char* StartPopup = "cover_start";
constexpr const char* ResultPopup = "cover_result";
constexpr int Photos = 3;

// Counts from 1, so a frame's number also tells how many photos of the round are taken:
// CS_Cover_02 gives 2.
int Number(CoverPhotoID id) {
    return static_cast<int>(id) + 1;
}

}  // namespace

void GameCoverShootSceneManager::Describe(Fields& fields) {
    FNSceneBase::Describe(fields);
    fields("m_Talk", m_Talk);
    fields("m_Camera_White", m_Camera_White);
    fields("m_CameraEffect", m_CameraEffect);
    fields("m_ShotButton", m_ShotButton);
}

void GameCoverShootSceneManager::Inject(Injector& injector) {
    FNSceneBase::Inject(injector);
    injector(m_RestartSingal);
    injector(m_SelectedSingal);
    injector(m_TapSignal);
    injector(m_CharacterManager);
}

void GameCoverShootSceneManager::AddListeners() {
    FNSceneBase::AddListeners();
    m_RestartSingal->AddListener(this, &GameCoverShootSceneManager::RestartScene);
    m_SelectedSingal->AddListener(this, &GameCoverShootSceneManager::SetPhotoCover);
    m_TapSignal->AddListener(this, &GameCoverShootSceneManager::OnTap);
}

void GameCoverShootSceneManager::PlayStart() {
    Instance = this;
    // Has to exist before the couple is set up, because both are given this same table.
    m_AniData = std::make_shared<CSAnimationData>();
    m_CameraControl = GetComponentInChildren<CSCameraControl>();
    for (const auto& frame : GetComponentsInChildren<CoverShootPhotoView>())
        m_ShotViewDict[frame->PhotoID()] = frame;
    InitBride();
    InitGroom();
    // Last: in the first scene of a run it already ends the loading.
    FNSceneBase::PlayStart();
}

void GameCoverShootSceneManager::InitBride() {
    m_bride = m_CharacterManager->MainCharacter;
    if (!m_bride) return;
    // The bouquet is put away just for the shoot; PlayEnd brings it back.
    m_bride->Dress()->SetObjectEnable(DressCategory::Bouquets, false);
    const Ref<FNCharacterAnimation> animation = m_bride->Animation();
    animation->SetAnimatorController("photo_bride_animator");
    animation->SetAnimationData(m_AniData);
    animation->SetAutoSwithEnable(true);
    animation->SwitchAnimation();
}

void GameCoverShootSceneManager::InitGroom() {
    m_groom = FNCharacterControl::CreateCharacter(GameCharacterID::Bridgroom, nullptr);
    if (!m_groom) return;
    m_CharacterManager->SetDress(*m_groom);
    m_groom->InitShadow();
    const Ref<FNCharacterAnimation> animation = m_groom->Animation();
    animation->SetAnimatorController("photo_groom_animator");
    // He does what she does: the same voice would sound twice at once.
    animation->SetSoundEnable(false);
    animation->SetAnimationData(m_AniData);
    animation->SwitchAnimation();
}

void GameCoverShootSceneManager::OnLoadingFinished() {
    FNSceneBase::OnLoadingFinished();
    OfferCovers();
}

void GameCoverShootSceneManager::OfferCovers() {
    // Cleared for each offer, so that closing the designs after a restart again falls back to the
    // first one.
    m_IsCoverChosen = false;
    m_MainController->ShowPopup(StartPopup);
}

// Whoever is touched, both answer: so they stay in step, and keep posing together.
void GameCoverShootSceneManager::OnTap(TapGesture) {
    if (!m_bride || !m_groom) return;
    m_bride->FollowBody();
    m_groom->FollowBody();
    // She is tried first, and he only if the touch missed her. The one who wasn't touched answers
    // as if touched on the body.
    if (m_bride->PlayTouch())
        m_groom->Animation()->PlayTouch(CharacterPart::Body);
    else if (m_groom->PlayTouch())
        m_bride->Animation()->PlayTouch(CharacterPart::Body);
}

// The design itself doesn't matter here: CSCoverControl listens to the same signal and puts it up.
// This also runs when the first design is taken by default.
void GameCoverShootSceneManager::SetPhotoCover(CoverPhotoID) {
    m_IsCoverChosen = true;
    m_AniData->SetStanbyEnable(false);
    StartRoutine(ShowButton());
}

Routine GameCoverShootSceneManager::ShowButton() {
    // The start popup closes 0.5 seconds after a tap, so the photographer comes up just after it.
    co_yield Seconds(0.6);
    Routine talk = m_Talk->Show();
    co_yield talk;
}

void GameCoverShootSceneManager::OnButtonClick(FNButton& button) {
    FNSceneBase::OnButtonClick(button);
    if (button.ButtonID() == GameButtonID::Photo_Photoshot) StartRoutine(PhotoShot());
}

Routine GameCoverShootSceneManager::PhotoShot() {
    {
        // The inner block ends the lock once the photo has landed, before the result popup may
        // open.
        const TouchLock lock;
        // Hidden until PrepareNextShot, so that the viewfinder doesn't get into the picture.
        m_CameraEffect->SetActive(false);
        Routine flash = Flash();
        // Waits until the white has faded out completely, or it would lie over the screenshot.
        co_yield flash;
        // The mark is taken from the former frame before the pointer moves on; the first photo has
        // no former frame.
        if (m_CurShootView) m_CurShootView->SetSelectedEnable(false);
        m_CurShootView = GetNextShootView();
        CharacterSnapshotControl::ShotCoverShotScene(Number(m_CurShootView->PhotoID()));
        Routine shot = m_CurShootView->TakeShoot();
        co_yield shot;
    }
    m_SceneProcessData.AddFinished(m_CurShootView->PhotoID());
    PrepareNextShot();
}

Routine GameCoverShootSceneManager::Flash() {
    SceneObject& white = m_Camera_White->GetObject();
    FNAction::Color(white, Color::White, 0.1f, Ease::Linear);
    co_yield Seconds(0.1);
    FNAction::Color(white, Color::White.WithAlpha(0), 0.1f, Ease::Linear);
    co_yield Seconds(0.1);
}

void GameCoverShootSceneManager::PrepareNextShot() {
    m_CameraEffect->SetActive(true);
    const int taken = Number(m_CurShootView->PhotoID());
    // After the first and second photo the number is also the index of the camera's next place.
    // The third goes on to the result instead.
    if (taken < Photos) return m_CameraControl->MoveIn(taken);
    m_ShotButton->SetActive(false);
    m_MainController->ShowPopup(ResultPopup);
    // The couple only waits behind the result, until OnPopupClosed wakes them.
    m_AniData->SetStanbyEnable(true);
}

Ref<CoverShootPhotoView> GameCoverShootSceneManager::GetNextShootView() const {
    // Without a photo this gives 0, the first frame. After CS_Cover_03 it is 3, and 3 % 3 leads
    // back to the first, so further photos replace the old ones in order.
    const int taken = m_CurShootView ? Number(m_CurShootView->PhotoID()) : 0;
    return m_ShotViewDict.at(static_cast<CoverPhotoID>(taken % Photos));
}

std::shared_ptr<Sprite> GameCoverShootSceneManager::GetPhotoSprite(CoverPhotoID id) const {
    // The frame has to exist, or at() throws; before its first photo the sprite may be null.
    return m_ShotViewDict.at(id)->Photo()->GetSprite();
}

std::string GameCoverShootSceneManager::GetPhotoPath(CoverPhotoID id) const {
    return m_ShotViewDict.at(id)->SavePath();
}

// Whoever closes the covers without a choice gets the first one. Whoever closes the result stays in
// the studio, and can go on there.
void GameCoverShootSceneManager::OnPopupClosed(const std::string& popupkey) {
    FNSceneBase::OnPopupClosed(popupkey);
    // When the game is already on its way to another scene, the closing is no choice by the
    // player, so it must not select a design or wake the couple.
    if (GameMainController::CurrentSwitch()) return;
    // Sent as a signal, so that the default takes the same way as a tap and the backdrop is set
    // too.
    if (popupkey == StartPopup && !m_IsCoverChosen)
        m_SelectedSingal->Dispatch(CoverPhotoID::CS_Cover_01);
    if (popupkey != ResultPopup) return;
    m_ShotButton->SetActive(true);
    m_AniData->SetStanbyEnable(false);
}

void GameCoverShootSceneManager::RestartScene() {
    DeleteTempFile();
    for (const auto& [id, frame] : m_ShotViewDict) {
        // Just the image is hidden; DelayMove switches it on again with the frame's next photo.
        frame->Photo()->GetObject().SetActive(false);
        frame->SetSelectedEnable(false);
    }
    // m_CurShootView can stay as it is: the result comes after the third frame, from which the
    // next photo goes to the first.
    m_CameraControl->MoveIn(0);
    OfferCovers();
}

void GameCoverShootSceneManager::DeleteTempFile() {
    for (const auto& [id, frame] : m_ShotViewDict) frame->DeletePhotoFile();
}

void GameCoverShootSceneManager::PlayEnd() {
    // Comes first, so that a shot still under way can't write another file after the temporary
    // ones are deleted.
    StopAllRoutines();
    FNSceneBase::PlayEnd();
    DeleteTempFile();
    if (m_bride) m_bride->Dress()->SetObjectEnable(DressCategory::Bouquets, true);
    // The progress is scored against the three photos, from the frames that PhotoShot noted as
    // finished.
    WeddingScoreData::Instance().UpdateProgress(GameSceneID::CoverShoot,
                                                m_SceneProcessData.GetFinishedScore(Photos));
}

}  // namespace game
