#include "wedding/ceremony/WeddingCeremonySceneManager.h"

#include "album/CharacterSnapshotControl.h"
#include "album/WeddingBookPopup.h"
#include "album/WeddingScorePopup.h"
#include "characters/FNSceneAnimationData.h"
#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "engine/object/World.h"
#include "engine/resource/Files.h"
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
#include "wedding/cake/CakeData.h"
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
constexpr glm::vec3 GirlStartPos{0, 0, 9.5f};

}  // namespace

void WeddingCeremonySceneManager::Describe(Fields& fields) {
    FNSceneBase::Describe(fields);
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
    fields("m_PartyPlaces", m_PartyPlaces);
    fields("m_BackArrow", m_BackArrow);
    fields("m_CakeLight", m_CakeLight);
    fields("m_LeftArrowGuide", m_LeftArrowGuide);
    fields("m_RightArrowGuide", m_RightArrowGuide);
}

void WeddingCeremonySceneManager::Inject(Injector& injector) {
    FNSceneBase::Inject(injector);
    injector(m_characters);
    injector(m_downSignal);
    injector(m_upSignal);
}

void WeddingCeremonySceneManager::AddListeners() {
    FNSceneBase::AddListeners();
    m_downSignal->AddListener(this, &WeddingCeremonySceneManager::OnFingerDown);
    m_upSignal->AddListener(this, &WeddingCeremonySceneManager::OnFingerUp);
    Application::Quitting().Add(this, &WeddingCeremonySceneManager::EndEvent);
}

void WeddingCeremonySceneManager::RemoveListeners() {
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
    m_bride = m_characters->MainCharacter;
    m_groomRoot = World::FindByTag("wedding_groom_rootbone");
    m_groom = FNCharacterControl::CreateCharacter(GameCharacterID::Bridgroom,
                                                  &m_groomRoot->GetTransform());
    m_characters->SetDress(*m_groom);
    m_groom->InitShadow();
    m_bride->Animation()->SetAnimatorController("wedding_bride_001_animator");
    m_groom->Animation()->SetAnimatorController("wedding_groom_001_animator");
    m_bride->SetActive(false);
    m_groom->SetActive(false);
    CreateFlowerGirl();
    InitOfficiant();
    InitCake();
    m_Guest->SetActive(false);
    ShowBackArrow(false);
    StartRoutine(ShowVenue());
}

void WeddingCeremonySceneManager::CreateFlowerGirl() {
    m_flowerGirlRoot = World::FindByTag("wedding_flowergirl");
    m_flowerGirlRoot->GetTransform().SetLocalPosition(GirlStartPos);
    m_flowerGirl = FNCharacterControl::CreateCharacter(GameCharacterID::Flowergirl,
                                                       &m_flowerGirlRoot->GetTransform());
    m_flowerGirl->Dress()->AddBasic();
    m_flowerGirl->Dress()->AddDress(
        FNDressItemData(DressType::Flowergirl, DressCategory::Shoes, 1, 1));
    FlowerGirlScreenControl::AddDress(*m_flowerGirl, FlowerGirlDressTypes::Dress_005);
    m_flowerGirl->InitShadow();
    m_flowerGirl->Animation()->SetAnimatorController("wedding_flowergirl_animator");
    m_flowerGirl->Animation()->SetAnimationData(std::make_shared<WeddingFlowerGirlAnimData>());
    m_flowerGirl->Animation()->SwitchAnimation();
}

void WeddingCeremonySceneManager::InitOfficiant() {
    constexpr const char* name = "wedding_mushi_animator";
    const auto controller = Resources::Load<AnimatorController>(name);
    if (!controller) return Console::Error(fmt::format("The officiant has no {}", name));
    m_MushiAnim->SetController(controller);
    m_MushiAnim->GetObject().SetActive(false);
}

void WeddingCeremonySceneManager::PlayEnd() {
    EndEvent();
    Clock::SetTimeScale(1);
    if (m_bride) {
        m_bride->Dress()->SetObjectEnable(DressCategory::Bouquets, true);
        m_bride->Animation()->SetAutoSwithEnable(true);
        for (const auto& ring : m_bride->GetComponentsInChildren<BindRingOnBride>(true))
            ring->GetObject().Destroy();
    }
    StopSparks();
    // The next wedding has a cake of its own.
    RemoveCake();
    FNSceneBase::PlayEnd();
}

void WeddingCeremonySceneManager::EndEvent() {
    if (!FNBehavior::FirstFlowFinished()) FNBehavior::SetFirstFlowFinished(true);
    if (!m_Record->GetBool(VisitedKey)) m_Record->SetData(VisitedKey, true);
}

void WeddingCeremonySceneManager::FirstFlowFlurry(const std::string& event) {
    if (!FNBehavior::FirstFlowFinished()) FNFlurry::Count(event);
}

bool WeddingCeremonySceneManager::OnBackButtonPress() {
    if (!m_shotScreen || !m_shotScreen->IsShoting()) return FNSceneBase::OnBackButtonPress();
    m_shotScreen->Finish();
    return true;
}

void WeddingCeremonySceneManager::OnFrame() {
    FNSceneBase::OnFrame();
    if (m_state == WeddingState::f_CurCake && m_cake && m_CakeLight)
        m_CakeLight->LookAt(m_cake->GetTransform().GetPosition());
}

void WeddingCeremonySceneManager::ChangeSceneState() {
    Resources::ReleaseUnused();
    if (m_state >= WeddingState::h_Scoring) return LeaveScene();
    StartRoutine(WeddingCurtainControl::Play());
    m_state = static_cast<WeddingState>(static_cast<int>(m_state) + 1);
    ShowBackArrow(m_state == WeddingState::a_VenueDesign ||
                  m_state == WeddingState::b_FlowerGirlDU);
    StartStep();
}

void WeddingCeremonySceneManager::StartStep() {
    switch (m_state) {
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
            StartRoutine(Celebrate());
            return;
        case WeddingState::g_Snapshot:
            return ChangeSceneState();
        case WeddingState::h_Scoring:
            return ShowScore();
    }
}

void WeddingCeremonySceneManager::LeaveScene() {
    const bool wasConfirmed = std::exchange(WeddingScorePopup::hadClickVBtn, false);
    const GameSceneID next = wasConfirmed ? GameSceneID::Cakedesign : GameSceneID::Map;
    FNBehavior::SetSceneState(SceneEnterEventType::From_WeddingScorePopUp_Click, next);
    GameMainController::EnterScene(next);
}

Routine WeddingCeremonySceneManager::PlayShot(Ref<SceneObject> shot) {
    if (shot) shot->SetActive(true);
    while (shot) co_yield FrameEnd;
}

float WeddingCeremonySceneManager::Play(const Ref<FNCharacterControl>& character,
                                        const std::string& clip, const std::string& sound,
                                        bool goesOn) {
    const Ref<FNCharacterAnimation> animation = character->Animation();
    const AnimationPtr data =
        std::make_shared<const FNAnimationData>(FNAnimationData{clip, sound, FNWrapMode::Once});
    animation->SetAnimationData(std::make_shared<FNSceneAnimationData>(data));
    animation->SetAutoSwithEnable(goesOn);
    animation->PlayAnimation(data);
    return animation->GetAnimatinClipLength(*data);
}

float WeddingCeremonySceneManager::PlayCouple(const std::string& clip, const std::string& sound) {
    ShowCouple();
    Play(m_groom, clip);
    return Play(m_bride, clip, sound);
}

void WeddingCeremonySceneManager::ShowCouple() {
    m_bride->SetActive(true);
    m_groom->SetActive(true);
}

void WeddingCeremonySceneManager::ShowClosely(bool closely) {
    m_SoftGround->SetActive(closely);
    m_Guest->SetActive(!closely);
    m_MushiAnim->GetObject().SetActive(!closely);
}

void WeddingCeremonySceneManager::GatherGuests() {
    const std::vector<Transform*> guests = m_Guest->GetTransform().GetChildren(),
                                  places = m_PartyPlaces->GetTransform().GetChildren();
    for (std::size_t i = 0; i < std::min(guests.size(), places.size()); ++i) {
        guests[i]->SetPosition(places[i]->GetPosition());
        guests[i]->SetAngles(places[i]->GetAngles());
    }
    m_Guest->SetActive(true);
    for (const auto& guest : m_Guest->GetComponentsInChildren<GuestLookAtBride>()) guest->Clap();
}

void WeddingCeremonySceneManager::ShowBackArrow(bool show) {
    if (m_BackArrow) m_BackArrow->SetActive(show);
}

Routine WeddingCeremonySceneManager::ShowVenue() {
    Routine shot = PlayShot(m_InitAnim);
    co_yield shot;
    ChangeSceneState();
}

void WeddingCeremonySceneManager::DecorateVenue() {
    const auto screen =
        WeddingScreenBaseControl::Open<VenueScreenControl>(VenueScreenControl::Template);
    if (!screen) return ChangeSceneState();
    screen->flowerGirlCtrl = m_flowerGirl;
    screen->OnNextScreenBtnClick = {this, &WeddingCeremonySceneManager::ChangeSceneState};
}

void WeddingCeremonySceneManager::DressFlowerGirl() {
    m_flowerGirlScreen =
        WeddingScreenBaseControl::Open<FlowerGirlScreenControl>(FlowerGirlScreenControl::Template);
    if (!m_flowerGirlScreen) return ChangeSceneState();
    m_flowerGirlScreen->flowerGirlCtrl = m_flowerGirl;
    m_flowerGirlScreen->OnNextScreenBtnClick = {this,
                                                &WeddingCeremonySceneManager::ChangeSceneState};
}

Routine WeddingCeremonySceneManager::WalkDownTheAisle() {
    ShowCouple();
    m_MushiAnim->GetObject().SetActive(true);
    m_Guest->SetActive(true);
    Play(m_bride, "wedding_camera02", {}, true);
    Play(m_groom, "wedding_camera01", {}, true);
    m_MushiAnim->Play("wedding_camera05");
    // She waits beside the bride.
    m_flowerGirlRoot->GetTransform().SetLocalAngles({0, 180, 0});
    m_flowerGirlRoot->GetTransform().SetLocalPosition({0.75f, 0, 8.8f});
    const auto guests = m_Guest->GetComponentsInChildren<GuestLookAtBride>();
    for (const auto& guest : guests) guest->StartRoutine(guest->Play());

    for (const Ref<SceneObject>& look : {m_CameraLookGirl, m_CameraGroomSmall}) {
        Routine shot = PlayShot(look);
        co_yield shot;
    }
    m_bride->SetActive(false);
    // Her clips lead her from the door to the altar.
    m_flowerGirlRoot->GetTransform().SetLocalAngles(glm::vec3(0));
    m_flowerGirlRoot->GetTransform().SetLocalPosition(glm::vec3(0));
    if (m_flowerGirlScreen) m_flowerGirlScreen->startPlay = true;
    for (const Ref<SceneObject>& look : {m_02, m_03, m_01}) {
        Routine shot = PlayShot(look);
        co_yield shot;
    }
    m_bride->SetActive(true);
    Play(m_bride, "wedding_camera04");
    Routine walk = PlayShot(m_04);
    co_yield walk;

    StartRoutine(WeddingCurtainControl::Play());
    m_MushiAnim->Play("wedding_camera05");
    const float length = PlayCouple("wedding_camera05", {});
    m_05->SetActive(true);
    co_yield Seconds(0.4f * length);
    FNLoad::LoadSceneObject("Particle_RoseDown", glm::vec3(0, 3, 0));
    Routine vows = PlayShot(m_05);
    co_yield vows;
    for (const auto& guest : guests) guest->StopAllRoutines();
    ChangeSceneState();
}

Routine WeddingCeremonySceneManager::ChooseRing() {
    m_bride->Dress()->SetObjectEnable(DressCategory::Bouquets, false);
    ShowCouple();
    ShowClosely(true);
    Play(m_bride, "taojiezhi", {}, true);
    m_MushiAnim->Play("taojiezhi");
    m_TaoJieZhi->SetActive(true);
    const float length = Play(m_groom, "taojiezhi_001");
    const auto screen =
        WeddingScreenBaseControl::Open<SelectRingScreenControl>(SelectRingScreenControl::Template);
    if (!screen) {
        ChangeSceneState();
        co_return;
    }
    screen->OnNextScreenBtnClick = {this, [this] { StartRoutine(WearRing()); }};
    co_yield Seconds(length);
    Play(m_groom, "taojiezhi_002", {}, true);
    Routine box = PlayShot(m_TaoJieZhi);
    co_yield box;
    if (screen) screen->StartRoutine(screen->InitUI(m_groom->Bone()));
    ShowBackArrow(true);
}

Routine WeddingCeremonySceneManager::WearRing() {
    ShowBackArrow(false);
    const float length = PlayCouple("wedding_camera014_01daijiezhi", "2.19");
    if (m_WearRing) m_WearRing->SetActive(true);
    co_yield Seconds(length);
    FNSound::PlayBgMusic("wedding_ceremony");
    ChangeSceneState();
}

Routine WeddingCeremonySceneManager::Kiss() {
    PlayCouple("kiss", {});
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
    GatherGuests();
    for (const Ref<Transform>& hand : {m_bride->Bone()->HandBone, m_bride->Bone()->rightHand})
        m_sparks.push_back(FNLoad::LoadSceneObject("hand_follow_effect", hand.Get(), true));
    const float length = PlayCouple("wedding_dance", "2.20");
    m_Dance->SetActive(true);
    Snapshot("Dance");
    co_yield Seconds(0.2f * length);
    FNLoad::LoadSceneObject("particle_fireworks", glm::vec3(0, 4, -5));
    co_yield Seconds(0.3f * length);
    for (const float share : {0.2f, 0.2f, 0.1f}) {
        FNLoad::LoadSceneObject("character_flower_effect_01", glm::vec3(0));
        co_yield Seconds(share * length);
    }
    DelateSnapshot();
    StopSparks();
}

void WeddingCeremonySceneManager::StopSparks() {
    for (const Ref<SceneObject>& spark : m_sparks) FNTool::DestroyObject(spark);
    m_sparks.clear();
}

Routine WeddingCeremonySceneManager::Hug() {
    const float length = PlayCouple("yongbao", {});
    FNSound::Play("4.07");
    m_Hug->SetActive(true);
    Snapshot("Hug");
    co_yield Seconds(0.2f * length);
    for (const char* hearts : {"particle_heart_01", "particle_heart_02"})
        FNLoad::LoadSceneObject(hearts, glm::vec3(0, 1.417f, 1.767f));
    co_yield Seconds(0.8f * length + 1);
    DelateSnapshot();
}

void WeddingCeremonySceneManager::Snapshot(const std::string& name) {
    DelateSnapshot();
    m_shotScreen = WeddingScreenBaseControl::Open<WeddingShotScreenControl>(
        WeddingShotScreenControl::Template);
    if (m_shotScreen) m_shotScreen->shotName = name;
}

void WeddingCeremonySceneManager::DelateSnapshot() {
    if (!m_shotScreen) return;
    m_shotScreen->GetObject().Destroy();
    Resources::ReleaseUnused();
}

void WeddingCeremonySceneManager::ShowScore() {
    FNSound::Play("1.01");
    m_MainController->ShowPopup("Wedding_Score");
    ClearAlbum();
    StartRoutine(WaitForPopups());
}

// The next wedding gets an album of its own.
void WeddingCeremonySceneManager::ClearAlbum() {
    WeddingBookPopup::HadSceneFinished = false;
    EachEnumValue<GameSceneID>([](GameSceneID scene, std::string_view) {
        Files::Delete(CharacterSnapshotControl::WeddingBookSnapPath(scene));
    });
}

Routine WeddingCeremonySceneManager::WaitForPopups() {
    do co_yield FrameEnd;
    while (m_MainController->isPopupShowing());
    ChangeSceneState();
}

}  // namespace game
