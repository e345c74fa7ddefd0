/*
 * Turns incoming star values into dropped stars and collects their values on a bar that runs to
 * 100. PlayStar adds to a pending sum, DropStars splits it into single stars, and each star calls
 * AddStatusValue when it lands. Crossing 100 starts WaitForPlay, which leads to Complete and, if
 * wanted, to the gift. A value is at any time either pending, carried by a star or on the bar, and
 * SaveProcess relies on this to store unfinished progress that OnFirstFrame takes up again.
 */
#include "game/progress/GameProcessBarManager.h"

#include <fmt/format.h>

#include <array>

#include "core/utilities/Random.h"
#include "engine/ioc/Injector.h"
#include "engine/object/World.h"
#include "engine/routine/Routine.h"
#include "game/analytics/FNFlurry.h"
#include "game/audio/FNSound.h"
#include "game/data/GameData.h"
#include "game/progress/GameJumpScore.h"
#include "game/progress/SceneSendGift.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNButton.h"
#include "game/utilities/FNAction.h"

namespace game {
namespace {

// The index in this array is the star's KeyIndex. Places are 120 apart and a star strays by up to
// 30, so neighbours keep at least 60 between their centres.
constexpr std::array<float, 5> WaitingPlaces = {-240, -120, 0, 120, 240};
constexpr float WaitingHeight = -5;
constexpr glm::vec3 BirthPlace(0, 300, 0);
constexpr float BounceSeconds = 0.15f;

}  // namespace

void GameProcessBarManager::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("label_Value", label_Value);
    fields("slider", slider);
    fields("Effect_Complete", Effect_Complete);
    fields("Tittle_Star", Tittle_Star);
    fields("MoveStarPrefabs", MoveStarPrefabs);
    fields("StarTempRoot", StarTempRoot);
    fields("ScoreRoot", ScoreRoot);
    fields("m_GiftButton", m_GiftButton);
    fields("AutoSave", AutoSave);
    fields("IgnoreGameState", IgnoreGameState);
    fields("m_AutoSendGift", m_AutoSendGift);
}

void GameProcessBarManager::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_AddSignal);
    injector(m_ProcessSave);
    injector(m_GameData);
}

void GameProcessBarManager::AddListeners() {
    GameView::AddListeners();
    m_AddSignal->AddListener(this, &GameProcessBarManager::PlayStar);
    m_ProcessSave->AddListener(this, &GameProcessBarManager::SaveProcess);
    if (m_GiftButton) m_GiftButton->onClick.Add(this, [this](FNButton&) { ShowGift(); });
}

void GameProcessBarManager::OnFirstFrame() {
    GameView::OnFirstFrame();
    if (AutoSave) {
        const SceneProcessData& data = m_GameData->GetSceneProcessData(m_GameData->CurSceneID());
        // SaveProcess does nothing until this is set; an earlier save would overwrite the stored
        // progress with an empty bar.
        m_isLoaded = true;
        m_StatusValue = data.SceneValue;
        // Adds to what is pending already, so stars that were asked for before the first frame are
        // kept.
        PlayStar(data.SceneValue_Unpick);
    }
    UpdateView();
}

void GameProcessBarManager::OnEnable() {
    GameView::OnEnable();
    // What hiding has interrupted.
    if (NeedAddStatusValue > 0) PlayStar(0);
    // The wait for the Play state ended with hiding; without a new one the scene would never
    // complete.
    if (m_isCompleting) StartRoutine(WaitForPlay());
}

void GameProcessBarManager::OnDisable() {
    GameView::OnDisable();
    IsPlayStar = false;
}

void GameProcessBarManager::PlayStar(int value) {
    // Counted at once, so that nothing is lost while the bar is hidden.
    NeedAddStatusValue += value;
    // One drop routine at a time works off the whole sum. Replacing it loses nothing, as a value
    // leaves the sum in the same step in which its star is made.
    StopRoutine(m_drop);
    IsPlayStar = false;
    // While hidden, the sum just waits; OnEnable starts the drop with PlayStar(0).
    m_drop = IsActive() ? StartRoutine(DropStars()) : RoutineHandle();
}

Routine GameProcessBarManager::DropStars() {
    while (NeedAddStatusValue > 0) {
        IsPlayStar = true;
        // The sum is read anew for each star, and the loop ends when it reaches zero. The pause
        // keeps the stars apart.
        DropStar(TakeStarValue());
        co_yield Seconds(0.4);
    }
    IsPlayStar = false;
}

// Takes the next star's share out of the pending sum. The sum must be positive, which the loop in
// DropStars ensures.
int GameProcessBarManager::TakeStarValue() {
    int value = NeedAddStatusValue;
    if (m_GameData->CurSceneID() == GameSceneID::Singroom) {
        // Up to 8 goes into one star, more is cut into sevens: 20 becomes 7, 7 and 6.
        if (value > 8) value = 7;
    } else if (value > 4) {
        // The upper bound is exclusive, as the index draw in ChoosePlace also needs. A sum of 20
        // gives a star of 4 to 7, a sum of 5 gives 4 and leaves 1 for the next star. Sums up to 4
        // are taken whole.
        value = Random::Range(4, std::min(value, 8));
    }
    NeedAddStatusValue -= value;
    return value;
}

// A free place, or that of a waiting star, which has to leave.
int GameProcessBarManager::ChoosePlace() {
    std::vector<int> free;
    for (int place = 0; place < static_cast<int>(WaitingPlaces.size()); ++place)
        if (std::none_of(mListStars.begin(), mListStars.end(), [&](const Ref<GameMoveStar>& star) {
                return star && star->KeyIndex == place;
            }))
            free.push_back(place);
    const auto draw = [](const auto& list) {
        // Must not be called with an empty list, for which there is no valid index.
        return list[static_cast<std::size_t>(Random::Range(0, static_cast<int>(list.size())))];
    };
    if (!free.empty()) return draw(free);
    // Held by a reference of its own, because MoveToEnd raises StartMoveEvent, which erases this
    // star from mListStars. The list can't be empty here, since a star holds each of the places.
    const Ref<GameMoveStar> star = draw(mListStars);
    star->MoveToEnd();
    return star->KeyIndex;
}

void GameProcessBarManager::DropStar(int value) {
    // Without the parts for a star, its value goes straight to the bar and is not lost.
    if (!MoveStarPrefabs || !StarTempRoot || !Tittle_Star) return AddStatusValue(value);
    const int place = ChoosePlace();
    const glm::vec3 start(
        WaitingPlaces[static_cast<std::size_t>(place)] + Random::Range(-30.0f, 30.0f),
        WaitingHeight, 0);
    SceneObject& object = World::Instantiate(*MoveStarPrefabs, &StarTempRoot->GetTransform());
    // Activation comes before init, so the star's OnEnable finds it not started and leaves the
    // drop to init.
    object.SetActive(true);
    object.GetTransform().SetLocalScale(glm::vec3(1));
    object.GetTransform().SetLocalPosition(BirthPlace);
    const Ref<GameMoveStar> star = object.GetComponent<GameMoveStar>();
    // A star that leaves frees its place at once, not only when it lands. Empty references are
    // swept out along the way.
    star->StartMoveEvent = Handler<GameMoveStar&>(this, [this](GameMoveStar& leaving) {
        std::erase_if(mListStars,
                      [&](const Ref<GameMoveStar>& one) { return !one || one == &leaving; });
    });
    star->EndMoveEvent = Handler<int>(this, &GameProcessBarManager::AddStatusValue);
    mListStars.push_back(star);
    // The target is read in world space now; the star won't follow if the bar's head moves later.
    star->init(start, Tittle_Star->GetTransform().GetPosition(), value, place);
}

// Waits until the drop routine has made its last star, so that none appears after the others were
// sent off.
Routine GameProcessBarManager::PlayAllFinish() {
    while (IsPlayStar) co_yield FrameEnd;
    // A copy, since each MoveToEnd erases its star from mListStars and would break a loop over
    // that list.
    const std::vector<Ref<GameMoveStar>> stars = mListStars;
    if (stars.empty()) co_return;
    for (const Ref<GameMoveStar>& star : stars)
        if (star) star->MoveToEnd();
    // Longer than a star's flight, so the values have arrived when the caller goes on.
    co_yield Seconds(1.5);
}

void GameProcessBarManager::UpdateView() {
    // The clamp is what lets IsProcessFinished test for equality: 97 and a star of 7 make 104,
    // which becomes 100.
    m_StatusValue = std::min(m_StatusValue, Full);
    if (label_Value) label_Value->SetText(fmt::format("{}/100", m_StatusValue));
    if (slider) slider->SetFillAmount(static_cast<float>(m_StatusValue) / Full);
    if (Effect_Complete) Effect_Complete->SetActive(IsProcessFinished());
    if (m_GiftButton) m_GiftButton->SetEnable(IsProcessFinished());
}

void GameProcessBarManager::SetValue(int value) {
    const int before = std::exchange(m_StatusValue, value);
    UpdateView();
    // Setting the value skips stars, sound and label, but reaching 100 this way completes the
    // scene just the same.
    CheckComplete(before);
}

void GameProcessBarManager::InitState() {
    m_StatusValue = 0;
    UpdateView();
    GameMainController::SetSceneStaus(SceneStatus::Play);
}

void GameProcessBarManager::AddStatusValue(int pAddValue) {
    // Kept from before the change, so that CheckComplete can tell a crossing from a bar that was
    // full already.
    const int before = m_StatusValue;
    m_StatusValue += pAddValue;
    UpdateView();
    FNSound::Play(IsProcessFinished() ? GameAudioType::Gift_Effect
                                      : GameAudioType::Button_Complete);
    // Stars may land in quick succession. The named routine is replaced, so an older bounce can't
    // shrink the head while the new one enlarges it.
    StopRoutine("Bounce");
    StartRoutine(Bounce(), "Bounce");
    if (ScoreRoot) GameJumpScore::Create(pAddValue, ScoreRoot->GetTransform());
    CheckComplete(before);
}

Routine GameProcessBarManager::Bounce() {
    if (!Tittle_Star) co_return;
    FNAction::Stop(*Tittle_Star);
    FNAction::ScaleTo(*Tittle_Star, {1.1f, 1.1f, 1}, BounceSeconds, Ease::OutQuad);
    co_yield Seconds(BounceSeconds);
    FNAction::ScaleTo(*Tittle_Star, glm::vec3(1), BounceSeconds, Ease::OutQuad);
}

void GameProcessBarManager::CheckComplete(int before) {
    // Passes only when this change crossed 100. From 97 to 100 it goes on; a later star finds 100
    // before and returns, so the scene isn't counted twice.
    if (before >= Full || m_StatusValue < Full) return;
    FNFlurry::CountWithLuanchInfo(FNFlurry::SceneName(m_GameData->CurSceneID()) + "_completed");
    // Remembered outside the routine, so that OnEnable can repeat the wait after hiding.
    m_isCompleting = true;
    StartRoutine(WaitForPlay());
}

Routine GameProcessBarManager::WaitForPlay() {
    // Completion is held back while the scene is in some other state, unless IgnoreGameState is
    // set.
    while (!IgnoreGameState && GameMainController::SceneStaus() != SceneStatus::Play)
        co_yield FrameEnd;
    Complete();
}

void GameProcessBarManager::Complete() {
    m_isCompleting = false;
    // Set before onFinish, so its handlers already see a completed scene.
    GameMainController::SetSceneStaus(SceneStatus::Complete);
    SceneCountData::Add(m_GameData->CurSceneID());
    onFinish();
    if (m_AutoSendGift)
        ShowGift();
    else  // nothing ends the scene, and lists and tools only react while it is played
        GameMainController::SetSceneStaus(SceneStatus::Play);
}

void GameProcessBarManager::ShowGift() {
    // Tapping the gift button again while the gift is there makes no second one.
    if (!m_gift) m_gift = SceneSendGift::Create();
}

void GameProcessBarManager::SaveProcess() {
    if (!AutoSave || !m_isLoaded) return;
    // Asked for anew: the entries of a scene go with its end.
    SceneProcessData& data = m_GameData->GetSceneProcessData(m_GameData->CurSceneID());
    // A finished scene is not resumed: its stored entry is cleared and nothing pending is carried
    // over.
    if (IsProcessFinished()) {
        m_StatusValue = 0;
        data.Clear();
        return;
    }
    data.SceneValue = m_StatusValue;
    data.SceneValue_Unpick = NeedAddStatusValue;
    if (!StarTempRoot) return;
    // Looks at the star objects and not at mListStars, which no longer holds those in flight. With
    // 12 pending, a waiting star of 5 and a flying one of 4, 21 is stored and dropped anew next
    // time.
    for (const Ref<GameMoveStar>& star : StarTempRoot->GetComponentsInChildren<GameMoveStar>())
        if (!star->isAdded) data.SceneValue_Unpick += star->m_StatusValue;
}

}  // namespace game
