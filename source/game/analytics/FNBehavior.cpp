/*
 * Keeps count of how the game is used and how the present scene was entered. The static calls
 * share one State, which OnCreate fills with the view and its injected record; before that, counts
 * read as 0 and changes to them are dropped. Launches, minutes, done clicks, entries and the first
 * flow go into the record, while the entry event and the scene name last only until Reset.
 */
#include "game/analytics/FNBehavior.h"

#include <fmt/format.h>

#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "game/scenes/SceneSwitchControl.h"

namespace game {
namespace {

// Counts are saved under these names, spelling included. A renamed key would no longer find what
// was stored under the old one.
constexpr const char* LaunchesKey = "GameLuanchTimes";
constexpr const char* DoneKey = "UB_DoneNumber";
constexpr const char* EntriesKey = "UB_EntriesCount";
constexpr const char* FirstFlowKey = "UB_FirstGuideResult";

struct State {
    Ref<FNBehavior> instance;
    Ref<GameRecordStateModel> record;
    int m_GameLuanchTimes = 0;
    std::string m_SceneEntryEvent = "From_Other";
    std::string m_SceneStateName = "None";
};

State& The() {
    static State state;
    return state;
}

// Kept in the record only: a sync may bring other values at any moment.
int Count(const char* key) {
    return The().record ? The().record->GetInt(key) : 0;
}

template <class T>
void Note(const char* key, const T& value) {
    if (The().record) The().record->SetData(key, value);
}

}  // namespace

// A value outside the enum has an empty name and is reported as From_Other.
std::string SceneEnterEventTypeExtensions::GetName(SceneEnterEventType type) {
    const std::string_view name = EnumName(type);
    return std::string(name.empty() ? EnumName(SceneEnterEventType::From_Other) : name);
}

void FNBehavior::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_record);
}

void FNBehavior::OnCreate() {
    GameView::OnCreate();
    The().instance = this;
    The().record = m_record;
    StartRoutine(CountMinutes());
    // Needs the record set above, or Count would give 0. With 4 launches stored, this run becomes
    // number 5. The copy in State keeps SessionNumber the same for the whole run, even if a sync
    // changes the record.
    The().m_GameLuanchTimes = Count(LaunchesKey) + 1;
    Note(LaunchesKey, The().m_GameLuanchTimes);
}

// Waits before it adds, so only full minutes count: a run of 150 seconds adds 2. It adds to the
// record's present value, which may have changed meanwhile.
Routine FNBehavior::CountMinutes() {
    while (true) {
        co_yield Seconds(60);
        m_record->SetDurationTime(m_record->DurationTime() + 1);
    }
}

Ref<FNBehavior> FNBehavior::Instance() {
    return The().instance;
}
int FNBehavior::GameDuration() {
    return The().record ? The().record->DurationTime() : 0;
}
int FNBehavior::SessionNumber() {
    return The().m_GameLuanchTimes;
}
int FNBehavior::DoneNumber() {
    return Count(DoneKey);
}
int FNBehavior::EntriesCount() {
    return Count(EntriesKey);
}
const std::string& FNBehavior::sceneEnterEvent() {
    return The().m_SceneEntryEvent;
}
const std::string& FNBehavior::sceneStateName() {
    return The().m_SceneStateName;
}
bool FNBehavior::FirstFlowFinished() {
    return The().record && The().record->GetBool(FirstFlowKey);
}

void FNBehavior::SetFirstFlowFinished(bool finished) {
    Note(FirstFlowKey, finished);
}

void FNBehavior::AddDoneNumber() {
    Note(DoneKey, DoneNumber() + 1);
}

void FNBehavior::AddEntriesCount() {
    Note(EntriesKey, EntriesCount() + 1);
}

void FNBehavior::SetSceneState(SceneEnterEventType event, GameSceneID id) {
    // A second finger has tapped as well: the scene is being left already, perhaps for another one.
    if (event != SceneEnterEventType::From_Other && GameMainController::CurrentSwitch()) return;
    // Stands after the check above, so that two quick taps count as one done click.
    if (event == SceneEnterEventType::From_Done_Click) AddDoneNumber();
    The().m_SceneEntryEvent = SceneEnterEventTypeExtensions::GetName(event);
    const std::string scene = GameSceneIDExtensions::GetFlurrySceneName(id);
    // For a scene named "x", a click gives "x_unlocked" and From_Other gives plain "x". From_Other
    // without a scene stands for the map.
    if (event != SceneEnterEventType::From_Other)
        The().m_SceneStateName = fmt::format("{}_{}", scene, "unlocked");
    else
        The().m_SceneStateName = id == GameSceneID::None ? "map_wedding_album" : scene;
}

// Also lets go of the view and the record, so nothing is counted until OnCreate runs again.
void FNBehavior::Reset() {
    The() = State();
}

}  // namespace game
