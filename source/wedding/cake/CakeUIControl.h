#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/lists/FNScrollControl.h"
#include "game/progress/SceneNextButton.h"
#include "presentation/views/GameView.h"
#include "wedding/cake/CakeItemInfo.h"

namespace game {

class CakeControl;

// The kitchen's panel: the step that the player is at, and the list of what it offers.
class CakeUIControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

    CakeCategory CurCategory() const { return m_CurCategory; }
    Ref<CakeControl> Cake() const { return m_CakeControl; }
    // Goes to another step.
    void ResetCategory(CakeCategory category);

    // A finger shows how to use the list, until something of that step was taken out of it for the
    // first time.
    bool GetGuideEnable(CakeCategory category) const;
    void AddGuideFinished(CakeCategory category);
    static std::string GetFingetKey(CakeCategory category);

    void PlayNextButtonComplete();
    void PlayPingpong();

private:
    void SetCategory(CakeCategory category);
    Routine UpdateList();
    void UpdatePreButton();
    void InitFingerGuide();
    void ShowFingerGuide();
    void InitItemInfo();
    void LoadItemList();
    void CreateItemButton(const CakeItemInfo& _data);

    Ref<FNScrollControl> m_CategoryScroll;
    Ref<CakeControl> m_CakeControl;
    Ref<Transform> m_cakeCenter, m_cakeTop;
    std::vector<CakeItemInfo> m_ItemInfoList;
    CakeCategory m_CurCategory = CakeCategory::Shape;
    Ref<SceneObject> m_PreButton;
    Ref<CakeItemButton> m_FirstButton;
    std::map<CakeCategory, bool> m_GuideDcit;
    Ref<SceneNextButton> m_NextButton;
    RoutineHandle m_update;
};

}  // namespace game
