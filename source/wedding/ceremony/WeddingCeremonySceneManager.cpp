/*
 * Directs the ceremony as a row of states. PlayStart gathers the cast and plays the opening shot;
 * from then on ChangeSceneState leads forward by raising mSceneState and letting StartStep begin
 * what belongs to it. That is a screen or a routine, which calls ChangeSceneState again when it is
 * done, and after the scoring the scene is left. The steps share the couple, the guests, the
 * officiant and the main camera, so each shows, hides or places what it needs.
 */
#include "wedding/ceremony/WeddingCeremonySceneManager.h"

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingBookPopup.h"
#include "album/WeddingScorePopup.h"
#include "characters/FNSceneAnimationData.h"
#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "engine/object/World.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"
#include "game/analytics/FNBehavior.h"
#include "game/audio/FNSound.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNTool.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/ceremony/ArrowGuide.h"
#include "wedding/ceremony/BindRingOnBride.h"
#include "wedding/ceremony/FlowerGirlScreenControl.h"
#include "wedding/ceremony/GuestLookAtBride.h"
#include "wedding/ceremony/SelectRingScreenControl.h"
#include "wedding/ceremony/VenueScreenControl.h"
#include "wedding/ceremony/WeddingAnimationData.h"
#include "wedding/ceremony/WeddingCurtainControl.h"
#include "wedding/ceremony/WeddingShotScreenControl.h"

namespace game {
namespace {

constexpr const char* VisitedKey = "first_guide_step_003_finished";

}  // namespace

void WeddingCeremonySceneManager::Describe(Fields& fields) {
    FNSceneBase::Describe(fields);
    fields("m_NextScreenBtn", m_NextScreenBtn);
    fields("m_MushiAnim", m_MushiAnim);
    fields("m_Guest", m_Guest);
    fields("m_InitAnim", m_InitAnim);
    fields("m_CameraLookGirl", m_CameraLookGirl);
    fields("m_CameraGroomSmall", m_CameraGroomSmall);
    fields("m_01", m_01);
    fields("m_02", m_02);
    fields("m_03", m_03);
    fields("m_04", m_04);
    fields("m_05", m_05);
    fields("m_TaoJieZhi", m_TaoJieZhi);
    fields("m_WearRing", m_WearRing);
    fields("m_Kiss", m_Kiss);
    fields("m_Dance", m_Dance);
    fields("m_Hug", m_Hug);
    fields("m_3DModelParent", m_3DModelParent);
    fields("m_SoftGround", m_SoftGround);
    fields("m_LawnPlaces", m_LawnPlaces);
    fields("m_PartyPlaces", m_PartyPlaces);
    fields("m_BackArrow", m_BackArrow);
    fields("m_CakeLight", m_CakeLight);
    fields("m_LeftArrowGuide", m_LeftArrowGuide);
    fields("m_RightArrowGuide", m_RightArrowGuide);
}

void WeddingCeremonySceneManager::Inject(Injector& injector) {
    FNSceneBase::Inject(injector);
    injector(m_CharacterManager);
    injector(m_downSignal);
    injector(m_upSignal);
}

void WeddingCeremonySceneManager::AddListeners() {
    FNSceneBase::AddListeners();
    m_downSignal->AddListener(this, &WeddingCeremonySceneManager::OnFingerDown);
    m_upSignal->AddListener(this, &WeddingCeremonySceneManager::OnFingerUp);
    // Quitting the game runs EndEvent as well, so the flags are written even if PlayEnd isn't
    // reached.
    Application::Quitting().Add(this, &WeddingCeremonySceneManager::EndEvent);
}

void WeddingCeremonySceneManager::RemoveListeners() {
    // The scene may end while CutCake holds the clock still. The time scale belongs to the whole
    // game, so whatever comes next would stand still too.
    Clock::SetTimeScale(1);
    FNSceneBase::RemoveListeners();
}

void WeddingCeremonySceneManager::PlayStart() {
    FNSceneBase::PlayStart();
    if (!m_Record->GetBool(VisitedKey)) m_Record->SetData(VisitedKey, true);
    InitWedding();
    FirstFlowFlurry("First_Time_Flow_Reached_WeddingCeremony");
}

void WeddingCeremonySceneManager::InitWedding() {
    // The bride isn't made here: she is the character manager's main character, which is why
    // PlayEnd has to undo what the ceremony does to her.
    mBrideCharacterCtrl = m_CharacterManager->MainCharacter;
    // The scene must have an object with this tag, as the groom is created under it.
    mGroomRoot = World::FindByTag("wedding_groom_rootbone");
    mGroomCharacterCtrl = FNCharacterControl::CreateCharacter(GameCharacterID::Bridgroom,
                                                              &mGroomRoot->GetTransform());
    m_CharacterManager->SetDress(*mGroomCharacterCtrl);
    mGroomCharacterCtrl->InitShadow();
    mBrideCharacterCtrl->Animation()->SetAnimatorController("wedding_bride_001_animator");
    mBrideCharacterCtrl->Animation()->SetAnimationData(std::make_shared<WeddingBrideAnimData>());
    mGroomCharacterCtrl->Animation()->SetAnimatorController("wedding_groom_001_animator");
    mGroomCharacterCtrl->Animation()->SetAnimationData(std::make_shared<WeddingGroomAnimData>());
    // The couple stays out of sight until WalkDownTheAisle shows them.
    mBrideCharacterCtrl->SetActive(false);
    mGroomCharacterCtrl->SetActive(false);
    CreateFlowerGirl();
    InitOfficiant();
    InitCake();
    m_Guest->SetActive(false);
    ShowBackArrow(false);
    if (m_NextScreenBtn) m_NextScreenBtn->GetObject().SetActive(false);
    // Comes last because the steps it leads to need the flower girl, the officiant and the cake to
    // be there.
    StartRoutine(ShowVenue());
}

void WeddingCeremonySceneManager::CreateFlowerGirl() {
    mFlowerGirlRoot = World::FindByTag("wedding_flowergirl");
    mFlowerGirlRoot->GetTransform().SetLocalPosition(mGirlStartPos);
    mFlowerGirlCharacterCtrl = FNCharacterControl::CreateCharacter(
        GameCharacterID::Flowergirl, &mFlowerGirlRoot->GetTransform());
    mFlowerGirlCharacterCtrl->Dress()->AddBasic();
    mFlowerGirlCharacterCtrl->Dress()->AddDress(
        FNDressItemData(DressType::Flowergirl, DressCategory::Shoes, 1, 1));
    // She already watches while the venue is decorated, before DressFlowerGirl opens her own
    // screen, so she needs a dress by now.
    FlowerGirlScreenControl::AddDress(*mFlowerGirlCharacterCtrl, FlowerGirlDressTypes::Dress_005);
    mFlowerGirlCharacterCtrl->InitShadow();
    mFlowerGirlCharacterCtrl->Animation()->SetAnimatorController("wedding_flowergirl_animator");
    mFlowerGirlCharacterCtrl->Animation()->SetAnimationData(
        std::make_shared<WeddingFlowerGirlAnimData>());
    // Follows the controller and the animation data, since her clips come from them.
    mFlowerGirlCharacterCtrl->Animation()->SwitchAnimation();
}

void WeddingCeremonySceneManager::InitOfficiant() {
    constexpr const char* name = "wedding_mushi_animator";
    const auto controller = Resources::Load<AnimatorController>(name);
    // Without its controller the officiant is left just as the scene has it, and not hidden
    // either.
    if (!controller) return Console::Error(fmt::format("The officiant has no {}", name));
    m_MushiAnim->SetController(controller);
    m_MushiAnim->GetObject().SetActive(false);
}

void WeddingCeremonySceneManager::PlayEnd() {
    EndEvent();
    Clock::SetTimeScale(1);
    // Gives the bride back as she came: ChooseRing hid her bouquet, Play may have turned off her
    // automatic change of clips, and she may still wear rings. This also covers a ceremony that is
    // left halfway.
    if (mBrideCharacterCtrl) {
        mBrideCharacterCtrl->Dress()->SetObjectEnable(DressCategory::Bouquets, true);
        mBrideCharacterCtrl->Animation()->SetAutoSwithEnable(true);
        for (const auto& ring : mBrideCharacterCtrl->GetComponentsInChildren<BindRingOnBride>(true))
            ring->GetObject().Destroy();
    }
    // Dance removes these itself at its end; this is for leaving while it still runs.
    StopHandEffects();
    // The next wedding has a cake of its own.
    RemoveCake();
    FNSceneBase::PlayEnd();
}

void WeddingCeremonySceneManager::EndEvent() {
    // May run twice, on quitting and from PlayEnd, so both flags are tested before they are
    // written. Once the first is set, FirstFlowFlurry counts nothing more.
    if (!FNBehavior::FirstFlowFinished()) FNBehavior::SetFirstFlowFinished(true);
    if (!m_Record->GetBool(VisitedKey)) m_Record->SetData(VisitedKey, true);
}

void WeddingCeremonySceneManager::FirstFlowFlurry(const std::string& event) {
    if (!FNBehavior::FirstFlowFinished()) FNFlurry::Count(event);
}

bool WeddingCeremonySceneManager::OnBackButtonPress() {
    // While a picture is being taken, the back button closes that screen and does nothing else.
    // Otherwise the base class decides.
    if (!mWeddingShotScreenControl || !mWeddingShotScreenControl->IsShoting())
        return FNSceneBase::OnBackButtonPress();
    mWeddingShotScreenControl->Close();
    return true;
}

void WeddingCeremonySceneManager::OnButtonClick(FNButton& button) {
    if (button.ButtonID() == GameButtonID::Next_Screen) return ChangeSceneState();
    FNSceneBase::OnButtonClick(button);
}

void WeddingCeremonySceneManager::OnFrame() {
    FNSceneBase::OnFrame();
    // RemoveCake clears mCakeCtrl while the state is still f_CurCake, so the light stops following
    // during the dance and the hug.
    if (mSceneState == WeddingState::f_CurCake && mCakeCtrl && m_CakeLight)
        m_CakeLight->LookAt(mCakeCtrl->GetTransform().GetPosition());
}

void WeddingCeremonySceneManager::ChangeSceneState() {
    Resources::ReleaseUnused();
    // h_Scoring is the last state: a further call leaves the scene instead of counting past the
    // end.
    if (mSceneState >= WeddingState::h_Scoring) return LeaveScene();
    // The curtain isn't waited for: the next step starts behind it in the same call.
    StartRoutine(WeddingCurtainControl::Play());
    // Relies on the states being numbered in the order they are played, without gaps:
    // a_VenueDesign is followed by b_FlowerGirlDU. A new state needs its place in that order and a
    // case in StartStep.
    mSceneState = static_cast<WeddingState>(static_cast<int>(mSceneState) + 1);
    ShowBackArrow(mSceneState == WeddingState::a_VenueDesign ||
                  mSceneState == WeddingState::b_FlowerGirlDU);
    // A step may move on at once, as g_Snapshot does, so this call can come back with mSceneState
    // already further on. Nothing that depends on the state should follow it.
    StartStep();
}

void WeddingCeremonySceneManager::StartStep() {
    switch (mSceneState) {
        case WeddingState::Non:
            return;
        case WeddingState::a_VenueDesign:
            return DecorateVenue();
        case WeddingState::b_FlowerGirlDU:
            FirstFlowFlurry("First_Time_Flow_WeddingCeremony_Completed_wedding_design");
            FirstFlowFlurry("First_Time_Flow_WeddingCeremony_reached_girl_screen");
            return DressFlowerGirl();
        case WeddingState::c_Animation1:
            FirstFlowFlurry("First_Time_Flow_WeddingCeremony_reached_wedding_animation");
            StartRoutine(WalkDownTheAisle());
            return;
        case WeddingState::d_RingSelect:
            FirstFlowFlurry("First_Time_Flow_WeddingCeremony_reached_ring_selection");
            StartRoutine(ChooseRing());
            return;
        case WeddingState::e_Animation2:
            FirstFlowFlurry("First_Time_Flow_WeddingCeremony_completed_ring_selection");
            StartRoutine(Kiss());
            return;
        case WeddingState::f_CurCake:
            StartRoutine(InitCate());
            return;
        case WeddingState::g_Snapshot:
            // Nothing is left to do here, since the snapshot screens are opened during eating,
            // dancing and hugging.
            return ChangeSceneState();
        case WeddingState::h_Scoring:
            return ShowScore();
    }
}

void WeddingCeremonySceneManager::LeaveScene() {
    // Reads the flag and clears it in one go, so a confirmation can't carry over to the next
    // wedding. If it was set the player goes on to design a cake, otherwise to the map.
    const bool wasConfirmed = std::exchange(WeddingScorePopup::hadClickVBtn, false);
    const GameSceneID next = wasConfirmed ? GameSceneID::Cakedesign : GameSceneID::Map;
    FNBehavior::SetSceneState(SceneEnterEventType::From_WeddingScorePopUp_Click, next);
    GameMainController::EnterScene(next);
}

Routine WeddingCeremonySceneManager::PlayShot(Ref<SceneObject> shot) {
    // The wait ends when the shot's object is destroyed and the reference turns empty. A shot that
    // merely hid itself would hold the ceremony up for good, while one that isn't set ends at
    // once.
    if (shot) shot->SetActive(true);
    while (shot) co_yield FrameEnd;
}

float WeddingCeremonySceneManager::Play(const Ref<FNCharacterControl>& character,
                                        const std::string& clip, const std::string& sound,
                                        bool goesOn) {
    const Ref<FNCharacterAnimation> animation = character->Animation();
    // Wraps the clip as data that plays once and puts it in place of the table from InitWedding.
    // With goesOn the character may change clips by itself afterwards; without it that is switched
    // off.
    const AnimationPtr data =
        std::make_shared<const FNAnimationData>(FNAnimationData{clip, sound, FNWrapMode::Once});
    animation->SetAnimationData(std::make_shared<FNSceneAnimationData>(data));
    animation->SetAutoSwithEnable(goesOn);
    // The camera may have jumped with it: no frame shows them where they stood before.
    animation->Pose(*data);
    animation->PlayAnimation(data);
    // Callers time their effects and the end of their step by this length.
    return animation->GetAnimatinClipLength(*data);
}

float WeddingCeremonySceneManager::PlayCouple(const std::string& clip, const std::string& sound) {
    ShowCouple();
    // Both play a clip of the same name. The sound goes with the bride alone so that it is heard
    // once, and the length returned is hers.
    Play(mGroomCharacterCtrl, clip);
    return Play(mBrideCharacterCtrl, clip, sound);
}

void WeddingCeremonySceneManager::ShowCouple() {
    mBrideCharacterCtrl->SetActive(true);
    mGroomCharacterCtrl->SetActive(true);
}

void WeddingCeremonySceneManager::ShowClosely(bool closely) {
    // For the close view the soft ground takes the place of guests and officiant. GoToCake hides
    // it again.
    m_SoftGround->SetActive(closely);
    m_Guest->SetActive(!closely);
    m_MushiAnim->GetObject().SetActive(!closely);
}

void WeddingCeremonySceneManager::GatherGuests(const SceneObject& where) {
    const std::vector<Transform*> guests = m_Guest->GetTransform().GetChildren(),
                                  places = where.GetTransform().GetChildren();
    // Guest and place are matched by their order among the children. With twelve guests and ten
    // places, the last two stay where they are.
    for (std::size_t i = 0; i < std::min(guests.size(), places.size()); ++i) {
        guests[i]->SetPosition(places[i]->GetPosition());
        guests[i]->SetAngles(places[i]->GetAngles());
    }
    // Shown first, so that the guests are active when they are told to clap.
    m_Guest->SetActive(true);
    for (const auto& guest : m_Guest->GetComponentsInChildren<GuestLookAtBride>()) guest->Clap();
}

void WeddingCeremonySceneManager::ShowBackArrow(bool show) {
    if (m_BackArrow) m_BackArrow->SetActive(show);
}

Routine WeddingCeremonySceneManager::ShowVenue() {
    Routine shot = PlayShot(m_InitAnim);
    co_yield shot;
    // Leads from Non to a_VenueDesign.
    ChangeSceneState();
}

void WeddingCeremonySceneManager::DecorateVenue() {
    const auto screen =
        WeddingScreenBaseControl::Open<VenueScreenControl>(VenueScreenControl::Template);
    // If the screen can't be opened, the step is skipped so that the ceremony goes on.
    if (!screen) return ChangeSceneState();
    // The screen makes her pose whenever an item is clicked.
    screen->flowerGirlCtrl = mFlowerGirlCharacterCtrl;
    screen->OnNextScreenBtnClick = {this, &WeddingCeremonySceneManager::ChangeSceneState};
}

void WeddingCeremonySceneManager::DressFlowerGirl() {
    // Kept as a member, unlike the venue's screen, because WalkDownTheAisle tells it later when to
    // start.
    mFlowerGirlScreenControl =
        WeddingScreenBaseControl::Open<FlowerGirlScreenControl>(FlowerGirlScreenControl::Template);
    if (!mFlowerGirlScreenControl) return ChangeSceneState();
    mFlowerGirlScreenControl->flowerGirlCtrl = mFlowerGirlCharacterCtrl;
    mFlowerGirlScreenControl->OnNextScreenBtnClick = {
        this, &WeddingCeremonySceneManager::ChangeSceneState};
}

Routine WeddingCeremonySceneManager::WalkDownTheAisle() {
    ShowCouple();
    m_MushiAnim->GetObject().SetActive(true);
    m_Guest->SetActive(true);
    Play(mBrideCharacterCtrl, "wedding_camera02", {}, true);
    Play(mGroomCharacterCtrl, "wedding_camera01", {}, true);
    m_MushiAnim->Play("wedding_camera05");
    // She waits beside the bride.
    mFlowerGirlRoot->GetTransform().SetLocalAngles({0, 180, 0});
    mFlowerGirlRoot->GetTransform().SetLocalPosition({0.75f, 0, 8.8f});
    const auto guests = m_Guest->GetComponentsInChildren<GuestLookAtBride>();
    // These routines belong to the guests and run on beside this one, until they are stopped at
    // the end.
    for (const auto& guest : guests) guest->StartRoutine(guest->Play());

    // The shots come one after the other, as each is waited for until its object is gone.
    for (const Ref<SceneObject>& look : {m_CameraLookGirl, m_CameraGroomSmall}) {
        Routine shot = PlayShot(look);
        co_yield shot;
    }
    // The bride is out of sight during the three shots of the flower girl's walk and comes back
    // for m_04.
    mBrideCharacterCtrl->SetActive(false);
    // Her clips lead her from the door to the altar.
    mFlowerGirlRoot->GetTransform().SetLocalAngles(glm::vec3(0));
    mFlowerGirlRoot->GetTransform().SetLocalPosition(glm::vec3(0));
    if (mFlowerGirlCharacterCtrl) {
        const Ref<FNCharacterAnimation> girl = mFlowerGirlCharacterCtrl->Animation();
        girl->SetAnimatorController("wedding_flowergirl_walk_animator");
        girl->Pose({"wedding_camera02"});
    }
    if (mFlowerGirlScreenControl) mFlowerGirlScreenControl->startPlay = true;
    // The order is given here and not by the names: 02 and 03 come before 01.
    for (const Ref<SceneObject>& look : {m_02, m_03, m_01}) {
        Routine shot = PlayShot(look);
        co_yield shot;
    }
    mBrideCharacterCtrl->SetActive(true);
    Play(mBrideCharacterCtrl, "wedding_camera04");
    Routine walk = PlayShot(m_04);
    co_yield walk;

    // A second curtain within the same state, for the change from the aisle to the vows.
    StartRoutine(WeddingCurtainControl::Play());
    m_MushiAnim->Play("wedding_camera05");
    const float length = PlayCouple("wedding_camera05", {});
    // Switched on ahead of PlayShot so that it already runs while the roses are awaited: with a
    // clip of 10 seconds they fall after 4. PlayShot then waits for what is left of it, or for
    // nothing if it is over.
    m_05->SetActive(true);
    co_yield Seconds(0.4f * length);
    const Ref<SceneObject> roses =
        FNLoad::LoadSceneObject("Particle_RoseDown", glm::vec3(0, 3, -2.3f));
    Routine vows = PlayShot(m_05);
    co_yield vows;
    // Its petals would fall right before the lens when it looks at the ring.
    FNTool::DestroyObject(roses);
    // Otherwise the guests would go on with this step's routine during the later ones.
    for (const auto& guest : guests) guest->StopAllRoutines();
    ChangeSceneState();
}

Routine WeddingCeremonySceneManager::ChooseRing() {
    // PlayEnd brings the bouquet back.
    mBrideCharacterCtrl->Dress()->SetObjectEnable(DressCategory::Bouquets, false);
    ShowCouple();
    ShowClosely(true);
    Play(mBrideCharacterCtrl, "taojiezhi", {}, true);
    m_MushiAnim->Play("taojiezhi");
    // The shot starts now, but is waited for after the groom's first clip.
    m_TaoJieZhi->SetActive(true);
    const float length = Play(mGroomCharacterCtrl, "taojiezhi_001");
    const auto screen =
        WeddingScreenBaseControl::Open<SelectRingScreenControl>(SelectRingScreenControl::Template);
    if (!screen) {
        ChangeSceneState();
        co_return;
    }
    // The button doesn't lead to the next state directly: WearRing has to be played first, and it
    // moves on at its end.
    screen->OnNextScreenBtnClick = {this, &WeddingCeremonySceneManager::SelectedRing};
    co_yield Seconds(length);
    Play(mGroomCharacterCtrl, "taojiezhi_002", {}, true);
    Routine box = PlayShot(m_TaoJieZhi);
    co_yield box;
    // Asked again because the screen may have gone during the waits above. The rings are offered
    // once the shot is over, and the back arrow follows.
    if (screen) screen->StartRoutine(screen->InitUI(mGroomCharacterCtrl->Bone()));
    ShowBackArrow(true);
}

void WeddingCeremonySceneManager::SelectedRing() {
    StartRoutine(WearRing());
}

Routine WeddingCeremonySceneManager::WearRing() {
    ShowBackArrow(false);
    const float length = PlayCouple("wedding_camera014_01daijiezhi", "2.19");
    // Not waited for like other shots: the length of the couple's clip sets the time here.
    if (m_WearRing) m_WearRing->SetActive(true);
    co_yield Seconds(length);
    FNSound::PlayBgMusic("wedding_ceremony");
    ChangeSceneState();
}

Routine WeddingCeremonySceneManager::Kiss() {
    PlayCouple("kiss", {});
    // Hung on the camera so that the petals stay before the lens wherever it moves. That is also
    // why they are removed at the end, or they would follow into the next step.
    const Ref<SceneObject> roses =
        FNLoad::LoadSceneObject("RosePartile", &Camera::Main()->GetTransform(), true);
    if (roses) {
        roses->GetTransform().SetLocalPosition({0.013f, -0.845f, 0.254f});
        roses->GetTransform().SetLocalAngles({-64, 0, 0});
        roses->GetTransform().SetLocalScale({1, 0.27f, 1});
    }
    Routine shot = PlayShot(m_Kiss);
    co_yield shot;
    FNTool::DestroyObject(roses);
    ChangeSceneState();
}

Routine WeddingCeremonySceneManager::Dance() {
    GatherGuests(*m_PartyPlaces);
    const auto follow = [](const Ref<Transform>& hand) {
        return FNLoad::LoadSceneObject("hand_follow_effect", hand.Get(), true);
    };
    // Kept as members so that PlayEnd can remove them too if the dance is broken off.
    mLeftEffect = follow(mBrideCharacterCtrl->Bone()->HandBone);
    mRightEffect = follow(mBrideCharacterCtrl->Bone()->rightHand);
    const float length = PlayCouple("wedding_dance", "2.20");
    m_Dance->SetActive(true);
    Snapshot("Dance");
    // The shares add up to the whole clip. At 20 seconds the fireworks start after 4, the flowers
    // come after 10, 14 and 18, and the step ends at 20.
    co_yield Seconds(0.2f * length);
    FNLoad::LoadSceneObject("particle_fireworks", glm::vec3(0, 4, -5));
    co_yield Seconds(0.3f * length);
    for (const float share : {0.2f, 0.2f, 0.1f}) {
        FNLoad::LoadSceneObject("character_flower_effect_01", glm::vec3(0));
        co_yield Seconds(share * length);
    }
    DelateSnapshot();
    StopHandEffects();
}

void WeddingCeremonySceneManager::StopHandEffects() {
    FNTool::DestroyObject(mLeftEffect);
    FNTool::DestroyObject(mRightEffect);
}

Routine WeddingCeremonySceneManager::Hug() {
    const float length = PlayCouple("yongbao", {});
    FNSound::Play("4.07");
    m_Hug->SetActive(true);
    Snapshot("Hug");
    co_yield Seconds(0.2f * length);
    for (const char* hearts : {"particle_heart_01", "particle_heart_02"})
        FNLoad::LoadSceneObject(hearts, glm::vec3(0, 1.417f, 1.767f));
    // Ends one second after the clip: at 5 seconds the hearts appear after 1 and the step is over
    // after 6.
    co_yield Seconds(0.8f * length + 1);
    DelateSnapshot();
}

void WeddingCeremonySceneManager::Snapshot(const std::string& name) {
    // Clears away the screen of the last picture first, so there is one at a time.
    DelateSnapshot();
    mWeddingShotScreenControl = WeddingScreenBaseControl::Open<WeddingShotScreenControl>(
        WeddingShotScreenControl::Template);
    if (mWeddingShotScreenControl) mWeddingShotScreenControl->shotName = name;
}

void WeddingCeremonySceneManager::DelateSnapshot() {
    // Passes when no screen was opened, and also when it is already destroyed, since the reference
    // is empty then.
    if (!mWeddingShotScreenControl) return;
    mWeddingShotScreenControl->GetObject().Destroy();
    Resources::ReleaseUnused();
}

void WeddingCeremonySceneManager::ShowScore() {
    FNSound::Play("1.01");
    m_MainController->ShowPopup("Wedding_Score");
    ClearAlbum();
    // Leaves the scene through ChangeSceneState, which finds the last state reached.
    StartRoutine(WaitForPopups());
}

// The next wedding gets an album of its own.
void WeddingCeremonySceneManager::ClearAlbum() {
    WeddingBookPopup::HadSceneFinished = false;
    // Goes through the values of GameSceneID themselves, so a scene added there is covered without
    // a change here.
    EachEnumValue<GameSceneID>([](GameSceneID scene, std::string_view) {
        CharacterSnapshotControl::DeletePicture(
            CharacterSnapshotControl::WeddingBookSnapPath(scene));
    });
}

Routine WeddingCeremonySceneManager::WaitForPopups() {
    // Lets one frame pass before it asks for the first time, so a popup that needs a moment to
    // appear isn't missed.
    do co_yield FrameEnd;
    while (m_MainController->isPopupShowing());
    ChangeSceneState();
}

}  // namespace game
