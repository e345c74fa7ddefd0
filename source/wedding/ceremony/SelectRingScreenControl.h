#pragma once

#include "characters/FNCharacterBoneControl.h"
#include "wedding/ceremony/WeddingScreenBaseControl.h"

namespace game {

enum class RingItemTypes {
    None = 0,
    Ring_001 = 1,
    Ring_002 = 2,
    Ring_003 = 3,
    Ring_004 = 4,
    Ring_005 = 5,
    Ring_006 = 6,
};

class RingItemTypesExtensions {
public:
    static bool isDefaultWear(RingItemTypes type) { return type == RingItemTypes::Ring_001; }
    // In the box, or on its way to the bride; empty for none.
    static std::string RingPerfabsPath(RingItemTypes type, bool real);
};

class RingItemButton : public FNButton {
public:
    void Describe(Fields& fields) override;

    RingItemTypes type = RingItemTypes::None;
    void SetselectState(bool selectState);

protected:
    void OnButtonClick() override;

private:
    Ref<SceneObject> m_Select;
};

// The groom opens a ring box, and the player chooses the ring in it. In the end it flies to the
// bride's finger.
class SelectRingScreenControl : public WeddingScreenBaseControl {
public:
    void Describe(Fields& fields) override;

    static constexpr const char* Template = "Canvas_SelectRing";

    // Opens the box between the hands of whoever holds it, then shows the rings.
    Routine InitUI(Ref<FNCharacterBoneControl> holder);

protected:
    void InitControl() override;
    Routine NextScreenButtonClick() override;

private:
    void OnRingClick(FNButton& button);
    void ChangeRing(RingItemTypes type);
    void PlayRingAnim();
    void ShowHintOnce();

    // Slides both panels in or out.
    void SlidePanels(bool in);

    // Where the panels are hidden, and where they are shown.
    glm::vec3 mRootOriginPos{0, -100, 0}, mRootTargetPos{0, 100, 0};
    glm::vec3 mTopOriginPos{0, 80, 0}, mTopTargetPos{0, -80, 0};
    Ref<SceneObject> m_TopPanel;
    float mAnimTime = 1;
    // How the box lies between the hands.
    glm::vec3 m_boxPlace{0}, m_boxAngles{0};

    std::vector<Ref<RingItemButton>> mRingItems;
    Ref<SceneObject> mRingBox, mLastRing;
    RingItemTypes mCurRingType = RingItemTypes::None;
    int mRingClickCount = 0;
};

}  // namespace game
