#include "game/analytics/FNBehavior.h"

#include <fmt/format.h>

#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "game/record/GameRecordStateModel.h"

namespace game {
namespace {

constexpr const char* LaunchesKey = "GameLuanchTimes";
constexpr const char* DoneKey = "UB_DoneNumber";
constexpr const char* EntriesKey = "UB_EntriesCount";
constexpr const char* FirstFlowKey = "UB_FirstGuideResult";

struct State {
    Ref<FNBehavior> instance;
    Ref<GameRecordStateModel> record;
    int launches = 0;
    std::string enterEvent = "From_Other";
    std::string stateName = "None";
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
    The().launches = Count(LaunchesKey) + 1;
    Note(LaunchesKey, The().launches);
}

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
    return The().launches;
}
int FNBehavior::DoneNumber() {
    return Count(DoneKey);
}
int FNBehavior::EntriesCount() {
    return Count(EntriesKey);
}
const std::string& FNBehavior::sceneEnterEvent() {
    return The().enterEvent;
}
const std::string& FNBehavior::sceneStateName() {
    return The().stateName;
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
    if (event == SceneEnterEventType::From_Done_Click) AddDoneNumber();
    The().enterEvent = SceneEnterEventTypeExtensions::GetName(event);
    const std::string scene = GameSceneIDExtensions::GetFlurrySceneName(id);
    if (event != SceneEnterEventType::From_Other)
        The().stateName = fmt::format("{}_{}", scene, "unlocked");
    else
        The().stateName = id == GameSceneID::None ? "map_wedding_album" : scene;
}

void FNBehavior::Reset() {
    The() = State();
}

}  // namespace game
