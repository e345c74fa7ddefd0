#pragma once

#include <string>

#include "game/ids/GameSceneID.h"
#include "presentation/views/GameView.h"

namespace game {

class GameRecordStateModel;

// How the player came into a scene.
enum class SceneEnterEventType {
    From_Other = 0,
    From_Done_Click = 1,
    From_Map_Click = 2,
    From_WeddingAlbum_Click = 3,
    From_WeddingScorePopUp_Click = 4,
    From_Thought_Bubble_Click = 5,
};

class SceneEnterEventTypeExtensions {
public:
    static std::string GetName(SceneEnterEventType type);
};

// Counts how the game is used: starts, scenes, minutes. The counts are kept in the game's record.
class FNBehavior : public GameView {
public:
    void Inject(Injector& injector) override;
    void OnCreate() override;

    static Ref<FNBehavior> Instance();
    // Minutes played, in all runs.
    static int GameDuration();
    static int SessionNumber();
    static int DoneNumber();
    static int EntriesCount();
    static const std::string& sceneEnterEvent();
    static const std::string& sceneStateName();

    // Whether the player has been led once from the gown to the ceremony.
    static bool FirstFlowFinished();
    static void SetFirstFlowFinished(bool finished);
    static void AddDoneNumber();
    static void AddEntriesCount();
    // To be called before the scene is entered.
    static void SetSceneState(SceneEnterEventType event, GameSceneID id);

    // For a new run within one program.
    static void Reset();

private:
    Routine CountMinutes();

    Ref<GameRecordStateModel> m_record;
};

}  // namespace game
