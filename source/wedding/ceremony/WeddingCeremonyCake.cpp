#include "engine/resource/Resources.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "game/audio/FNSound.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNLoad.h"
#include "game/utilities/FNTool.h"
#include "wedding/cake/CakeControl.h"
#include "wedding/cake/CakeData.h"
#include "wedding/cake/CakeRibbonTag.h"
#include "wedding/ceremony/ArrowGuide.h"
#include "wedding/ceremony/WeddingBindCake.h"
#include "wedding/ceremony/WeddingCeremonySceneManager.h"

// The ceremony's manager, as far as the cake goes.
namespace game {
namespace {

constexpr glm::vec3 CakePlace{3.753852f, 0.75f, -3.7864f};

// Shares of the screen, from its lower left corner; the bounds are inside.
struct Box {
    float left, right, bottom, top;
    bool Has(const glm::vec2& point) const {
        return point.x >= left && point.x <= right && point.y >= bottom && point.y <= top;
    }
};
constexpr Box CutStart{0.4f, 0.6f, 0.4f, 0.6f};
constexpr Box LeftCutEnd{0.2f, 0.5f, 0, 0.3f}, RightCutEnd{0.5f, 0.8f, 0, 0.3f};

// Square and heart have their slice in front, the others a little beside it.
bool HasSliceInFront(int shape) {
    return shape == 2 || shape == 3;
}

void PlaceCamera(const glm::vec3& place, const glm::vec3& angles) {
    Transform& camera = Camera::Main()->GetTransform();
    camera.SetLocalPosition(place);
    camera.SetLocalAngles(angles);
}

}  // namespace

void WeddingCeremonySceneManager::InitCake() {
    CakeData& data = CakeData::Instance();
    m_cake = data.GetCake();
    Transform& table = m_3DModelParent->GetTransform();
    if (m_cake) {
        m_cake->GetTransform().SetParent(&table);
        m_cake->GetObject().SetActive(true);
    } else {
        m_cake = FNLoad::Load<CakeControl>("SceneCakeControl", &table);
        if (!m_cake) return;
        m_cake->InitLayerTexture();
        m_cake->RemoveDragEvent();
        m_cake->SetShape(data.GetRandomIndex(CakeCategory::Shape));
        m_cake->SetColor(data.GetRandomIndex(CakeCategory::Frosting));
        m_cake->SetTopper(data.GetRandomIndex(CakeCategory::Topper));
        m_cake->CleanAsset();
    }
    m_cake->SetAutoRotateEnable(false);
    Transform& place = m_cake->GetTransform();
    place.SetPosition(CakePlace);
    place.SetLocalScale(glm::vec3(0.65f));
    place.SetAngles({0, HasSliceInFront(m_cake->ShapeIndex()) ? -80 : -60, 0});
    // It is a surprise.
    m_3DModelParent->SetActive(false);
}

void WeddingCeremonySceneManager::RemoveCake() {
    CakeData::Instance().SetCake(nullptr);
    if (m_cake) m_cake->GetObject().Destroy();
    m_cake = nullptr;
    Resources::ReleaseUnused();
}

Routine WeddingCeremonySceneManager::Celebrate() {
    Routine step = GoToCake();
    co_yield step;
    step = CutTheCake();
    co_yield step;
    step = EatTheCake();
    co_yield step;
    step = Dance();
    co_yield step;
    step = Hug();
    co_yield step;
    ChangeSceneState();
}

Routine WeddingCeremonySceneManager::GoToCake() {
    m_bride->Animation()->SetAnimatorController("wedding_bride_002_animator");
    m_groom->Animation()->SetAnimatorController("wedding_groom_002_animator");
    m_MushiAnim->GetObject().SetActive(false);
    m_MushiAnim->GetObject().Destroy();
    Resources::ReleaseUnused();
    m_3DModelParent->SetActive(true);
    m_SoftGround->SetActive(false);
    m_Guest->SetActive(false);
    PlaceCamera({5.58f, 2.08f, -2.44f}, {19, -122, 0});
    const float length = PlayCouple("wedding_gotocake", {});
    co_yield Seconds(length);
}

Routine WeddingCeremonySceneManager::CutTheCake() {
    const Ref<Camera> camera = Camera::Main();
    const float fieldOfView = camera->GetFieldOfView();
    PlaceCamera({3.47f, 2.31f, -3.8f}, {78.97f, 90.5f, 0});
    camera->SetFieldOfView(21);
    const Ref<SceneObject> knife = FNLoad::LoadSceneObject("cutcake", glm::vec3(0));
    const float length = PlayCouple("wedding_cutthecake", "2.13");
    co_yield Seconds(0.1f * length);

    const Ref<SceneObject> slice = m_cake ? m_cake->CakePiect() : nullptr;
    CutCake();
    while (!m_leftCutFinish) co_yield FrameEnd;
    FNSound::Play("4.02");
    co_yield Seconds(0.5f * length);
    FirstFlowFlurry("First_Time_Flow_WeddingCeremony_cut_cake_1");
    if (slice) {
        const glm::vec3 angles = slice->GetTransform().GetLocalAngles();
        slice->GetTransform().SetLocalAngles({angles.x, -2.5f, angles.z});
    }

    CutCake();
    while (!m_cakeCutFinish) co_yield FrameEnd;
    FNSound::Play("4.02");
    co_yield Seconds(0.5f * length);
    FirstFlowFlurry("First_Time_Flow_WeddingCeremony_cut_cake_2");
    FNTool::DestroyObject(knife);
    if (slice) {
        // Ribbons would hang on around the gap.
        for (const auto& ribbon : m_cake->GetComponentsInChildren<CakeRibbonTag>())
            ribbon->GetObject().SetActive(false);
        const float side = HasSliceInFront(m_cake->ShapeIndex()) ? 0 : -0.12f;
        Tweens::MoveLocal(*slice, {side, 0, 0.4f}, 1);
        co_yield Seconds(1);
    }
    camera->SetFieldOfView(fieldOfView);
}

Routine WeddingCeremonySceneManager::EatTheCake() {
    PlaceCamera({5.517144f, 1.478213f, -3.761714f}, {1.500132f, -87.99997f, 0});
    const Ref<SceneObject> plates = FNLoad::LoadSceneObject("eatcake", glm::vec3(0));
    const auto bites = plates ? plates->GetComponentInChildren<WeddingBindCake>() : nullptr;
    if (bites && m_cake && m_cake->CakePiect()) bites->BindCake(*m_cake->CakePiect());
    const float length = PlayCouple("wedding_eatcake", "2.14");
    Snapshot("eatCake");
    co_yield Seconds(length);
    DelateSnapshot();
    if (bites) bites->DelateEatCake();
    FNTool::DestroyObject(plates);
    RemoveCake();
    m_3DModelParent->SetActive(false);
}

void WeddingCeremonySceneManager::CutCake() {
    Clock::SetTimeScale(0);
    m_isCutting = true;
    const Ref<ArrowGuide>& guide = m_leftCutFinish ? m_RightArrowGuide : m_LeftArrowGuide;
    if (guide) guide->PlayStart();
}

void WeddingCeremonySceneManager::OnFingerDown(FingerGesture finger) {
    m_cutStarts[finger.finger] = finger.position;
}

void WeddingCeremonySceneManager::OnFingerUp(FingerGesture finger) {
    const auto start = m_cutStarts.extract(finger.finger);
    const Ref<Camera> interface = GameMainController::UICamera();
    if (!m_isCutting || !start || !interface) return;
    CheckCut(interface->ScreenToViewport({start.mapped(), 0}),
             interface->ScreenToViewport({finger.position, 0}));
}

void WeddingCeremonySceneManager::CheckCut(const glm::vec2& start, const glm::vec2& end) {
    const Ref<ArrowGuide>& guide = m_leftCutFinish ? m_RightArrowGuide : m_LeftArrowGuide;
    if (!CutStart.Has(start) || !(m_leftCutFinish ? RightCutEnd : LeftCutEnd).Has(end)) {
        if (guide) guide->PlayStart();
        return;
    }
    if (guide) guide->PlayEnd();
    (m_leftCutFinish ? m_cakeCutFinish : m_leftCutFinish) = true;
    m_isCutting = false;
    Clock::SetTimeScale(1);
}

}  // namespace game
