#pragma once

#include <memory>
#include <vector>

#include "engine/object/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/progress/GameMoveStar.h"
#include "game/scenes/GameSignals.h"

namespace game {

class FNButton;
class GameData;
class SceneSendGift;

// A scene's progress from 0 to 100. What the player achieves comes in as a number of stars; it is
// dropped as a few real ones, each of which adds its value when it arrives at the bar. At 100 the
// scene is complete, and its gift leads back to the map. A scene can be played on instead; then the
// gift waits at the bar's end until it is tapped, if there is one.
class GameProcessBarManager : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnEnable() override;
    void OnFirstFrame() override;
    void OnDisable() override;

    // Drops stars of this value, together with those that are still due.
    void PlayStar(int value);
    // A star arrives.
    void AddStatusValue(int pAddValue);
    // Without any show.
    void SetValue(int value);
    void InitState();
    int StatusValue() const { return m_StatusValue; }
    bool IsProcessFinished() const { return m_StatusValue == Full; }
    void autoSendGift(bool send) { m_AutoSendGift = send; }
    // For the caller to start: waits for all stars that are dropping, and lets all fly.
    Routine PlayAllFinish();

    // The scene is complete.
    Handler<> onFinish;

protected:
    void AddListeners() override;

private:
    static constexpr int Full = 100;

    Routine DropStars();
    Routine Bounce();
    Routine WaitForPlay();
    int TakeStarValue();
    void DropStar(int value);
    int ChoosePlace();
    void UpdateView();
    void CheckComplete(int before);
    void Complete();
    void ShowGift();
    void SaveProcess();

    Ref<ProcessBarAddSignal> m_AddSignal;
    Ref<SceneProcessSaveSignal> m_ProcessSave;
    Ref<GameData> m_GameData;
    Ref<Text> label_Value;
    Ref<Image> slider;
    Ref<SceneObject> Effect_Complete;
    // At the bar's head; stars fly there.
    Ref<SceneObject> Tittle_Star;
    std::shared_ptr<Template> MoveStarPrefabs;
    Ref<SceneObject> StarTempRoot;
    Ref<SceneObject> ScoreRoot;
    Ref<FNButton> m_GiftButton;
    bool AutoSave = true;
    bool IgnoreGameState = false;
    bool m_AutoSendGift = true;

    int m_StatusValue = 0;
    int NeedAddStatusValue = 0;                 // not dropped yet
    std::vector<Ref<GameMoveStar>> mListStars;  // those that wait in their places
    RoutineHandle m_drop;
    bool IsPlayStar = false;
    bool m_isLoaded = false;
    bool m_isCompleting = false;
    Ref<SceneSendGift> m_gift;
};

}  // namespace game
