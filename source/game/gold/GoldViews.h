#pragma once

#include <string>

#include "engine/ui/Text.h"
#include "game/popups/FNPopupView.h"
#include "game/scenes/GameSignals.h"

namespace game {

class GameGoldModel;

// A bag that shows the player's gold.
class SceneGoldPlayControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    // That of the current scene; none where it has none.
    static Ref<SceneGoldPlayControl> Instance();
    // A new one under the interface's camera.
    static Ref<SceneGoldPlayControl> Create();

    // The number that is shown.
    int mCurGold() const { return m_shownGold; }
    void SetmCurGold(int gold);
    void SetpanleLoclPosition(const glm::vec2& position);

protected:
    void AddListeners() override;

private:
    Routine ShowStored();

    Ref<GameGoldModel> mGoldModel;
    Ref<Text> m_GoldCount;
    Ref<SceneObject> m_Glod;
    Ref<Transform> m_Panel;
    Ref<Transform> m_FlyTextPos;
    glm::vec3 mGoldOriginPos{0};
    int m_shownGold = 0;
    int m_storedGold = 0;
};

// A number that rises and fades away.
class FlyNumberControl : public GameView {
public:
    void Describe(Fields& fields) override;

    static Ref<FlyNumberControl> Create(const std::string& pText, Transform& pParent, bool pIsAdd);
    void Init(const std::string& pText, bool pIsAdd);

private:
    Routine Play();

    Ref<Text> m_text;
};

// The sound of a coin that flies to the bag.
class GoldPrefabSound : public Component {
public:
    void OnFirstFrame() override;
};

// Tells that the gold isn't enough.
class UnEnoughGoldPopup : public FNPopupView {
protected:
    void Init() override;
    void OnButtonClick(FNButton& button) override;
    void OnDelayClose() override;

private:
    bool mBtnClick = false;
};

// Marks an item's button as locked or rewarded. In this game every item is free, so the marks stay
// hidden and the button always acts.
class ButtonStateControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    void InitRVInfo(int ID, const std::string& pRVKey);
    void UpdateState();
    bool IsLocked() const { return m_IsLocked; }
    // Whether a video is shown in the place of what the button does.
    bool ShowRV() { return false; }

protected:
    void AddListeners() override;
    void RemoveListeners() override;
    virtual void SetReleasedState();
    virtual void UpdateLockState() { m_IsLocked = false; }

    bool m_IsLocked = false;
    std::string m_RVKey;

private:
    Ref<UpdateRvButtonSignal> refreshRvSignal;
    Ref<SceneObject> m_LockMark, m_VideoMark, m_RewardMark;
};

}  // namespace game
