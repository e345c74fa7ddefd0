/*
 * Holds the views around the player's gold: the bag with its count, the rising number, the coin's
 * sound, the popup for too little gold and the marks on an item's button. The bag reads the gold
 * model once, at the end of the frame in which its listeners are added, and from then on shows
 * what SetmCurGold is given. The rising number and the popup's effect are loaded by name when
 * needed. The views share no state with one another.
 */
#include "game/gold/GoldViews.h"

#include "core/utilities/Random.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "game/analytics/FNFlurry.h"
#include "game/audio/FNSound.h"
#include "game/data/GameData.h"
#include "game/record/GameGoldModel.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNButton.h"
#include "game/utilities/FNLoad.h"

namespace game {
namespace {

const Color RisingNumber{246 / 255.0f, 244 / 255.0f, 99 / 255.0f, 1};

}  // namespace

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
    // A search that finds nothing isn't remembered, so the next call searches again. Once found,
    // the bag is returned without a search.
    if (!instance)
        if (const Ref<Transform> root = GameMainController::SceneManagerRoot())
            instance = root->GetComponentInChildren<SceneGoldPlayControl>();
    return instance;
}

Ref<SceneGoldPlayControl> SceneGoldPlayControl::Create() {
    // Without an interface camera the bag is loaded with no parent. It isn't entered as the
    // Instance here.
    const Ref<Camera> camera = GameMainController::UICamera();
    return FNLoad::LoadResource<SceneGoldPlayControl>(
        "Gold_Bag_Canvas", camera ? &camera->GetTransform() : nullptr, true);
}

void SceneGoldPlayControl::AddListeners() {
    GameView::AddListeners();
    StartRoutine(ShowStored());
}

Routine SceneGoldPlayControl::ShowStored() {
    // Gold and the coin's position are read at the frame's end, so changes made earlier in the
    // frame count. A number set through SetmCurGold before then is overwritten.
    co_yield FrameEnd;
    if (m_Glod) mGoldOriginPos = m_Glod->GetTransform().GetPosition();
    m_storedGold = mGoldModel->Gold();
    SetmCurGold(m_storedGold);
}

void SceneGoldPlayControl::SetmCurGold(int gold) {
    // Changes the shown number alone; neither m_storedGold nor the model follows. The number is
    // kept even where there is no text to show it.
    m_shownGold = gold;
    if (m_GoldCount) m_GoldCount->SetText(std::to_string(gold));
}

void SceneGoldPlayControl::SetpanleLoclPosition(const glm::vec2& position) {
    // Moves the panel in its plane and keeps its depth.
    if (m_Panel) m_Panel->SetLocalPosition(glm::vec3(position, m_Panel->GetLocalPosition().z));
}

void FlyNumberControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_text", m_text);
}

Ref<FlyNumberControl> FlyNumberControl::Create(const std::string& pText, Transform& pParent,
                                               bool pIsAdd) {
    // A random shift of up to 5 units each way keeps numbers under the same parent from lying
    // exactly on one another.
    const glm::vec3 place(Random::Range(-5.0f, 5.0f), Random::Range(-5.0f, 5.0f), 0);
    const Ref<SceneObject> object = FNLoad::LoadSceneObject("FlyNumber", &pParent, place);
    // The component may sit below the loaded object's root, so the children are searched. Callers
    // get null if the load or the search fails.
    const Ref<FlyNumberControl> number =
        object ? object->GetComponentInChildren<FlyNumberControl>() : nullptr;
    if (number) number->Init(pText, pIsAdd);
    return number;
}

void FlyNumberControl::Init(const std::string& pText, bool pIsAdd) {
    m_text->SetText(pText);
    // Without pIsAdd the text keeps the colour it was loaded with.
    if (pIsAdd) m_text->SetColor(RisingNumber);
    StartRoutine(Play());
}

Routine FlyNumberControl::Play() {
    // Axis 1 is y, and the goal is reckoned from the height at which the routine starts.
    Tweens::MoveLocalAxis(GetObject(), 1, GetTransform().GetLocalPosition().y + 60, 0.6f);
    co_yield Seconds(0.3);
    // Starts halfway through the rise, and both end at 0.6 seconds. The object is destroyed at
    // 0.9.
    Tweens::Color(m_text->GetObject(), RisingNumber.WithAlpha(0), 0.3f);
    co_yield Seconds(0.6);
    GetObject().Destroy();
}

void GoldPrefabSound::OnFirstFrame() {
    FNSound::Play(GameAudioType::Contest_GoldFlyToTarget);
}

void UnEnoughGoldPopup::Init() {
    FNPopupView::Init();
    for (const Ref<FNButton>& button : GetComponentsInChildren<FNButton>()) {
        // Each confirming button gets the effect and an opening sound, even if the effect fails to
        // load. The popup's own sound and the count follow once, whatever buttons there are.
        if (button->ButtonID() != GameButtonID::Popup_Sure) continue;
        if (const Ref<SceneObject> effect =
                FNLoad::LoadSceneObject("particle_getfree", &button->GetTransform(), true))
            effect->GetTransform().SetLocalScale({120, 70, 0});
        FNSound::Play(GameAudioType::Button_Open);
    }
    FNSound::Play(GameAudioType::Button_Normal);
    FNFlurry::CountWithLuanchInfo(
        "Not_Enough_Coins_PopUp",
        {"Scene", FNFlurry::SceneName(GameData::Instance().CurSceneID())});
}

void UnEnoughGoldPopup::OnButtonClick(FNButton& button) {
    // The first click sets the flag and goes on, and later ones return here. Nothing resets it, so
    // a popup takes one click in its life.
    if (std::exchange(mBtnClick, true)) return;
    // Any accepted click ends the guide step, not just the confirming one. The second flag is
    // cleared only if the first was still set.
    if (const Ref<GameRecordStateModel> record = GameMainController::Record();
        record && record->GetGuideEnable("_1_step_finish")) {
        record->SetGuideEnable("_1_step_finish", false);
        record->SetGuideEnable("_1_step_hotshop_finish", false);
    }
    // Confirming just closes the popup; other buttons are left to the base class.
    if (button.ButtonID() == GameButtonID::Popup_Sure)
        ClosePopup();
    else
        FNPopupView::OnButtonClick(button);
}

void UnEnoughGoldPopup::OnDelayClose() {
    FNPopupView::OnDelayClose();
    FNFlurry::CountWithLuanchInfo(
        "Not_Enough_Coins_PopUp_Close",
        {"Scene", FNFlurry::SceneName(GameData::Instance().CurSceneID())});
}

void ButtonStateControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_LockMark", m_LockMark);
    fields("m_VideoMark", m_VideoMark);
    fields("m_RewardMark", m_RewardMark);
}

void ButtonStateControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(refreshRvSignal);
}

void ButtonStateControl::AddListeners() {
    refreshRvSignal->AddListener(this, &ButtonStateControl::UpdateState);
}

void ButtonStateControl::RemoveListeners() {
    // Must name the same object and method as AddListeners, or the signal would keep calling this
    // view.
    refreshRvSignal->RemoveListener(this, &ButtonStateControl::UpdateState);
}

void ButtonStateControl::InitRVInfo(int, const std::string& pRVKey) {
    // The key is stored before the update, so that an override of the two steps below can read it.
    // The number passed first isn't used.
    m_RVKey = pRVKey;
    UpdateState();
}

void ButtonStateControl::UpdateState() {
    // The lock state comes first, so that an override of SetReleasedState can choose its marks by
    // it.
    UpdateLockState();
    SetReleasedState();
}

void ButtonStateControl::SetReleasedState() {
    for (const Ref<SceneObject>& mark : {m_LockMark, m_VideoMark, m_RewardMark})
        if (mark) mark->SetActive(false);
}

}  // namespace game
