/*
 * Runs rounds that wait for an idle player, pick a random unfinished item and show its picture in
 * a bubble for mContinueTime seconds. Play and RightNowPlay start a round through Begin, and Cycle
 * carries it out with FindItems and ShowBubble. m_cycle holds a value as long as a round is under
 * way, which keeps Play from starting a second one; Stop empties it and hides the bubble. A tap
 * ends the round, brings the item into view, wobbles it and begins the next wait.
 */
#include "game/guide/PromptBubbleManager.h"

#include <algorithm>
#include <utility>

#include "core/utilities/Random.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "engine/ui/ScrollView.h"
#include "game/data/GameData.h"
#include "game/guide/Idleness.h"
#include "game/guide/PromptBubbleController.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNButton.h"
#include "game/ui/IGameItem.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"

namespace game {

void PromptBubbleManager::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_MinRandomTime", m_MinRandomTime);
    fields("m_MaxRandomTime", m_MaxRandomTime);
    fields("mContinueTime", mContinueTime);
    fields("autoPlay", autoPlay);
}

void PromptBubbleManager::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_ShowBubbleSignal);
    injector(m_SceneStatusSignal);
}

void PromptBubbleManager::AddListeners() {
    GameView::AddListeners();
    m_ShowBubbleSignal->AddListener(this, &PromptBubbleManager::RightNowPlay);
    m_SceneStatusSignal->AddListener(this, &PromptBubbleManager::OnSceneStatusChange);
    if (autoPlay) Play();
}

void PromptBubbleManager::OnEnable() {
    GameView::OnEnable();
    // A view that isn't registered yet leaves the start to AddListeners, which calls Play itself.
    if (IsRegistered() && autoPlay) Play();
}

void PromptBubbleManager::OnDisable() {
    GameView::OnDisable();
    Stop(false);
}

// Items from UpdateItemDic replace the search of the scene for good, as m_isGiven is never reset
// here. The filter at the end applies to both kinds, so a given item that is finished or inactive
// at this moment is dropped and doesn't come back until a new list is given.
void PromptBubbleManager::FindItems() {
    const Ref<Transform> root = m_isGiven ? nullptr : GameMainController::SceneManagerRoot();
    if (root) {
        mItemDic.clear();
        for (const Ref<IGameItem>& item : root->GetComponentsInChildren<IGameItem>()) {
            const GameItemID id = item->ItemID();
            Transform* picture = &item->ItemTrans();
            // A pill lies in its box, which is what the player knows.
            if (id == GameItemID::Clinic_Pill && picture->GetParent())
                picture = picture->GetParent();
            // If several items share an ID, the last one found is kept.
            if (id != GameItemID::None) mItemDic[id] = picture;
        }
    }
    std::erase_if(mItemDic, [](const auto& item) {
        return !item.second || !item.second->GetObject().IsActive() ||
               GameData::Instance().GetCurSceneItemFinish(item.first);
    });
}

void PromptBubbleManager::OnSceneStatusChange(SceneStatus status) {
    if (status == SceneStatus::Play)
        Play();
    else
        Stop(false);
}

void PromptBubbleManager::Play() {
    if (!m_cycle) Begin(true);
}

void PromptBubbleManager::RightNowPlay() {
    // Ends a round that is still waiting, since m_cycle would otherwise belong to two routines.
    // The new round skips the wait only if Idleness::IsBusy says no.
    Stop(false);
    Begin(false);
}

void PromptBubbleManager::Begin(bool waits) {
    if (!IsActive()) return;
    // Set before the first step, which may end it again.
    m_cycle.emplace();
    const RoutineHandle cycle = StartRoutine(Cycle(waits));
    // If m_cycle was emptied during the first step, the round is already over and its handle must
    // not be stored, or Play would take it for a running one.
    if (m_cycle) m_cycle = cycle;
}

void PromptBubbleManager::Stop(bool loop) {
    if (m_cycle) StopRoutine(*m_cycle);
    m_cycle.reset();
    if (mPromptCtrl) mPromptCtrl->GetObject().SetActive(false);
    if (loop) Play();
}

Routine PromptBubbleManager::Cycle(bool waits) {
    do {
        if (waits || Idleness::IsBusy()) {
            Routine idle = Idleness::Wait(Random::Range(m_MinRandomTime, m_MaxRandomTime));
            co_yield idle;
        }
        // Looked up after the wait, so that items finished in the meantime aren't offered.
        FindItems();
        // Where nothing can be shown now, another list may be open later.
        waits = true;
    } while (!ShowBubble());
    co_yield Seconds(mContinueTime);
    // The round ends itself here. Stop has to empty m_cycle before it calls Play, which does
    // nothing while a round is set.
    Stop(true);
}

// Returns false if there is no item, the chosen one has no Image, or the camera or the bubble
// can't be had; Cycle then waits and tries again. The bubble is loaded at first use and afterwards
// only switched on and off.
bool PromptBubbleManager::ShowBubble() {
    if (mItemDic.empty()) return false;
    const auto item =
        std::next(mItemDic.begin(), Random::Range(0, static_cast<int>(mItemDic.size())));
    mCurTrans = item->second;
    const Ref<Image> picture = mCurTrans ? mCurTrans->GetComponent<Image>() : nullptr;
    const Ref<Camera> camera = GameMainController::UICamera();
    if (!picture || !camera) return false;
    if (!mPromptCtrl) {
        mPromptCtrl = FNLoad::LoadResource<PromptBubbleController>("Prompt_Popup",
                                                                   &camera->GetTransform(), true);
        if (!mPromptCtrl) return false;
        mPromptCtrl->onClick = Handler<>(this, &PromptBubbleManager::OnClick);
    }
    mPromptCtrl->SetSprite(picture->GetSprite());
    mPromptCtrl->GetObject().SetActive(true);
    return true;
}

void PromptBubbleManager::OnClick() {
    Stop(false);
    // BringIntoView starts the scrolling while the arguments are evaluated, and the seconds it
    // returns delay the wobble until the item has arrived. Wobble isn't part of m_cycle, so a
    // later Stop doesn't cut it off.
    if (mCurTrans) StartRoutine(Wobble(mCurTrans, BringIntoView(*mCurTrans)));
    Play();
}

float PromptBubbleManager::BringIntoView(const Transform& item) {
    if (item.GetComponentInParent<ScrollView>()) return ScrollTo(item);
    const Ref<Camera> camera = GameMainController::UICamera();
    // The viewport runs from 0 at the bottom to 1 at the top. Without a camera, 0.5 makes the item
    // count as visible, and nothing is turned.
    const float height = camera ? camera->WorldToViewport(item.GetPosition()).y : 0.5f;
    const Ref<Transform> root = GameMainController::SceneManagerRoot();
    if (!root || (height >= 0 && height <= 1)) return 0;
    const GameButtonID id = height > 1 ? GameButtonID::Grid_Prev : GameButtonID::Grid_Next;
    for (const Ref<FNButton>& button : root->GetComponentsInChildren<FNButton>()) {
        if (button->ButtonID() != id) continue;
        // Pages are turned by invoking the click handler of the scene's own button, as if the
        // player had pressed it. Only the first button with the ID is used.
        button->onClick.Invoke(*button);
        return 0.3f;
    }
    return 0;
}

// To the middle, as far as the list goes.
float PromptBubbleManager::ScrollTo(const Transform& item) {
    constexpr float Margin = 50;
    constexpr float ScrollSeconds = 0.3f;
    // The caller has already found a ScrollView above the item, so the list is used without a
    // check.
    const Ref<ScrollView> list = item.GetComponentInParent<ScrollView>();
    const auto* frame = dynamic_cast<const RectTransform*>(&list->GetTransform());
    const Ref<RectTransform> content = list->GetContent();
    if (!frame || !content || !list->IsVertical()) return 0;
    const Rect seen = frame->GetRect();
    const float height = frame->ToLocal(item.GetPosition()).y;
    const float hidden = content->GetSize().y - seen.height;
    if (hidden <= 0 || (height > seen.Min().y + Margin && height < seen.Max().y - Margin)) return 0;
    const float from = list->GetPosition().y;
    // A scroll position is a share of the hidden height. With a frame of 400 and content of 1000,
    // hidden is 600; an item 180 above the centre moves the list from 0.5 to 0.5 + 180 / 600 =
    // 0.8. The clamp stops at the ends of the list.
    const float to = std::clamp(from + (height - seen.Center().y) / hidden, 0.0f, 1.0f);
    list->StopMovement();
    Tweens::Value(list->GetObject(), from, to, ScrollSeconds,
                  [list](float share) { list->SetVerticalPosition(share); });
    return ScrollSeconds;
}

Routine PromptBubbleManager::Wobble(Ref<Transform> item, float delay) {
    // Target angles with their durations. From upright, that is 10, 20 and 10 degrees in 0.1, 0.2
    // and 0.1 seconds, so the speed stays the same throughout.
    constexpr std::pair<float, float> Turns[] = {{-10, 0.1f}, {10, 0.2f}, {0, 0.1f}};
    if (delay > 0) co_yield Seconds(delay);
    for (const auto& [angle, seconds] : Turns) {
        // Checked before each turn, because the item may have gone during the wait before it.
        if (!item) co_return;
        FNAction::RotateToZ(item->GetObject(), angle, seconds, Ease::Linear);
        co_yield Seconds(seconds);
    }
}

}  // namespace game
