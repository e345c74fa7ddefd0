#pragma once

#include <map>
#include <optional>

#include "game/ids/GameItemID.h"
#include "game/scenes/GameSignals.h"
#include "presentation/views/GameView.h"

namespace game {

class PromptBubbleController;

// When the player idles, a bubble shows something that is still to be done in the scene. A tap on
// it leads to the item. Only while the scene is played.
class PromptBubbleManager : public GameView {
public:
    using Items = std::map<GameItemID, Ref<Transform>>;

    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnEnable() override;
    void OnDisable() override;

    void Play();
    // Without waiting until the player idles.
    void RightNowPlay();
    // Hides the bubble; a new round may begin.
    void Stop(bool loop);
    // The items to choose from, in the place of those that the scene shows.
    void UpdateItemDic(Items items) {
        mItemDic = std::move(items);
        m_isGiven = true;
    }

protected:
    void AddListeners() override;

private:
    void FindItems();
    void Begin(bool waits);
    Routine Cycle(bool waits);
    bool ShowBubble();
    void OnSceneStatusChange(SceneStatus status);
    void OnClick();
    Routine Wobble(Ref<Transform> item, float delay);
    // Turns the list to the item; the seconds that this takes.
    float BringIntoView(const Transform& item);
    static float ScrollTo(const Transform& item);

    Ref<ShowPromptBubbleSignal> m_ShowBubbleSignal;
    Ref<SceneStatusChangedSingal> m_SceneStatusSignal;
    float m_MinRandomTime = 7.5f, m_MaxRandomTime = 8.5f;
    float mContinueTime = 5;
    bool autoPlay = true;
    // Unfinished, with the object whose picture stands for each.
    Items mItemDic;
    bool m_isGiven = false;  // by UpdateItemDic
    Ref<PromptBubbleController> mPromptCtrl;
    Ref<Transform> mCurTrans;
    std::optional<RoutineHandle> m_cycle;
};

}  // namespace game
