/*
 * Plays the cake's part of the ceremony: it takes over the player's cake or makes a random one,
 * then leads the couple through walking to it, cutting, eating, dancing and hugging. For a cut,
 * CutCake stops the clock and the finger signals lead to CheckCut, where a good swipe sets the
 * flag that CutTheCake waits for and lets time run on. mLeftCutFinish also tells which of the two
 * cuts is due, so the left one comes first.
 */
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
// Both cuts start in the middle fifth of the screen and end in its lowest three tenths. From (0.5,
// 0.5), a swipe to (0.3, 0.2) is a left cut, and one to (0.7, 0.2) a right one.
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
    mCakeCtrl = data.Cake();
    Transform& table = m_3DModelParent->GetTransform();
    // A cake kept in CakeData is used as it is; otherwise shape, frosting and topper are drawn at
    // random.
    if (mCakeCtrl) {
        mCakeCtrl->GetTransform().SetParent(&table);
        mCakeCtrl->GetObject().SetActive(true);
    } else {
        mCakeCtrl = FNLoad::Load<CakeControl>("SceneCakeControl", &table);
        if (!mCakeCtrl) return;
        mCakeCtrl->InitLayerTexture();
        mCakeCtrl->RemoveDragEvent();
        mCakeCtrl->SetShape(data.GetRandomIndex(CakeCategory::Shape));
        mCakeCtrl->SetColor(data.GetRandomIndex(CakeCategory::Frosting));
        mCakeCtrl->SetTopper(data.GetRandomIndex(CakeCategory::Topper));
        mCakeCtrl->CleanAsset();
    }
    mCakeCtrl->SetAutoRotateEnable(false);
    Transform& place = mCakeCtrl->GetTransform();
    place.SetPosition(CakePlace);
    place.SetLocalScale(glm::vec3(0.65f));
    // Kept for CutTheCake, which moves the slice out differently for shapes 2 and 3.
    mCakeShap = mCakeCtrl->ShapeIndex();
    place.SetAngles({0, HasSliceInFront(mCakeShap) ? -80 : -60, 0});
    // It is a surprise.
    m_3DModelParent->SetActive(false);
}

void WeddingCeremonySceneManager::RemoveCake() {
    // CakeData lets go of the cake first, so the next InitCake can't pick up a destroyed one.
    // EatTheCake and PlayEnd both come here, and the second call finds no cake left.
    CakeData::Instance().SetCake(nullptr);
    if (mCakeCtrl) mCakeCtrl->GetObject().Destroy();
    mCakeCtrl = nullptr;
    Resources::ReleaseUnused();
}

Routine WeddingCeremonySceneManager::InitCate() {
    // Each part is waited for before the next begins. The state stays f_CurCake through the five
    // of them, until the last line moves it on.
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
    // The clips of cutting, eating, dancing and hugging run on these controllers too.
    mBrideCharacterCtrl->Animation()->SetAnimatorController("wedding_bride_002_animator");
    mGroomCharacterCtrl->Animation()->SetAnimatorController("wedding_groom_002_animator");
    m_MushiAnim->GetObject().SetActive(false);
    // The officiant is gone from here on, so no later step may touch m_MushiAnim, for instance
    // through ShowClosely.
    m_MushiAnim->GetObject().Destroy();
    Resources::ReleaseUnused();
    m_3DModelParent->SetActive(true);
    m_SoftGround->SetActive(false);
    GatherGuests(*m_LawnPlaces);
    PlaceCamera({5.18f, 1.91f, -2.69f}, {20.5f, -122, 0});
    const Ref<Camera> camera = Camera::Main();
    // Remembered because the later steps share this camera and expect its usual view.
    const float fieldOfView = camera->GetFieldOfView(), coarseness = camera->GetCoarseness();
    camera->SetFieldOfView(45);
    camera->SetCoarseness(3);
    const float length = PlayCouple("wedding_gotocake", {});
    co_yield Seconds(length);
    camera->SetFieldOfView(fieldOfView);
    camera->SetCoarseness(coarseness);
    m_Guest->SetActive(false);
}

Routine WeddingCeremonySceneManager::CutTheCake() {
    const Ref<Camera> camera = Camera::Main();
    const float fieldOfView = camera->GetFieldOfView();
    PlaceCamera({3.47f, 2.31f, -3.8f}, {78.97f, 90.5f, 0});
    camera->SetFieldOfView(21);
    const Ref<SceneObject> knife = FNLoad::LoadSceneObject("cutcake", glm::vec3(0));
    const float length = PlayCouple("wedding_cutthecake", "2.13");
    // With a clip of 10 seconds, time stops for the first cut after 1 second, and for the second
    // one 5 seconds after the first good swipe.
    co_yield Seconds(0.1f * length);

    // Without a cake both cuts are still played; just the steps that move the slice are left out.
    const Ref<SceneObject> slice = mCakeCtrl ? mCakeCtrl->CakePiect() : nullptr;
    // The clock stands still from here until CheckCut accepts a swipe, so the wait goes by frames.
    CutCake();
    while (!mLeftCutFinish) co_yield FrameEnd;
    FNSound::Play("4.02");
    co_yield Seconds(0.5f * length);
    FirstFlowFlurry("First_Time_Flow_WeddingCeremony_cut_cake_1");
    if (slice) {
        const glm::vec3 angles = slice->GetTransform().GetLocalAngles();
        slice->GetTransform().SetLocalAngles({angles.x, -2.5f, angles.z});
    }

    CutCake();
    while (!mCustomeCutCakeFinish) co_yield FrameEnd;
    FNSound::Play("4.02");
    co_yield Seconds(0.5f * length);
    FirstFlowFlurry("First_Time_Flow_WeddingCeremony_cut_cake_2");
    FNTool::DestroyObject(knife);
    if (slice) {
        // Ribbons would hang on around the gap.
        for (const auto& ribbon : mCakeCtrl->GetComponentsInChildren<CakeRibbonTag>())
            ribbon->GetObject().SetActive(false);
        // Matches the turn given in InitCake: a slice in front comes straight out, the others go a
        // little to the side.
        const float side = HasSliceInFront(mCakeShap) ? 0 : -0.12f;
        Tweens::MoveLocal(*slice, {side, -0.3f, 0.4f}, 1);
        co_yield Seconds(1);
    }
    camera->SetFieldOfView(fieldOfView);
}

Routine WeddingCeremonySceneManager::EatTheCake() {
    PlaceCamera({5.517144f, 1.478213f, -3.761714f}, {1.500132f, -87.99997f, 0});
    const Ref<SceneObject> plates = FNLoad::LoadSceneObject("eatcake", glm::vec3(0));
    const auto bites = plates ? plates->GetComponentInChildren<WeddingBindCake>() : nullptr;
    if (bites && mCakeCtrl && mCakeCtrl->CakePiect()) bites->BindCake(*mCakeCtrl->CakePiect());
    // Its top would look into the picture from below.
    if (mCakeCtrl) mCakeCtrl->GetObject().SetActive(false);
    const float length = PlayCouple("wedding_eatcake", "2.14");
    Snapshot("eatCake");
    co_yield Seconds(length);
    DelateSnapshot();
    // The pieces wear the cake's own materials, so they go before RemoveCake destroys it.
    if (bites) bites->DelateEatCake();
    FNTool::DestroyObject(plates);
    RemoveCake();
    m_3DModelParent->SetActive(false);
}

void WeddingCeremonySceneManager::CutCake() {
    Clock::SetTimeScale(0);
    mIsCustomeCutingCake = true;
    const Ref<ArrowGuide>& guide = mLeftCutFinish ? m_RightArrowGuide : m_LeftArrowGuide;
    if (guide) guide->PlayStart();
}

void WeddingCeremonySceneManager::OnFingerDown(FingerGesture finger) {
    // Noted even while no cut is due, so a finger that was already down when time stopped can
    // still finish the swipe.
    mCutStartPos[finger.finger] = finger.position;
}

void WeddingCeremonySceneManager::OnFingerUp(FingerGesture finger) {
    // Taken out whether it is used or not, so a start can't be matched with a later lift of the
    // same finger.
    const auto start = mCutStartPos.extract(finger.finger);
    const Ref<Camera> interface = GameMainController::UICamera();
    if (!mIsCustomeCutingCake || !start || !interface) return;
    // The boxes are in shares of the screen, so both points are converted from pixels.
    CheckCut(interface->ScreenToViewport({start.mapped(), 0}),
             interface->ScreenToViewport({finger.position, 0}));
}

void WeddingCeremonySceneManager::CheckCut(const glm::vec2& start, const glm::vec2& end) {
    const Ref<ArrowGuide>& guide = mLeftCutFinish ? m_RightArrowGuide : m_LeftArrowGuide;
    if (!CutStart.Has(start) || !(mLeftCutFinish ? RightCutEnd : LeftCutEnd).Has(end)) {
        // A miss shows the arrow again and leaves the clock stopped; the player may try as often
        // as needed.
        if (guide) guide->PlayStart();
        return;
    }
    // The first good swipe sets mLeftCutFinish; the second finds it set and sets
    // mCustomeCutCakeFinish instead.
    if (guide) guide->PlayEnd();
    (mLeftCutFinish ? mCustomeCutCakeFinish : mLeftCutFinish) = true;
    mIsCustomeCutingCake = false;
    Clock::SetTimeScale(1);
}

}  // namespace game
