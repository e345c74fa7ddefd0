#pragma once

#include <map>

#include "characters/FNCharacterManager.h"
#include "characters/GestureSignals.h"
#include "game/scenes/FNSceneBase.h"

namespace game {

class ArrowGuide;
class CakeControl;
class FlowerGirlScreenControl;
class WeddingNextScreenButton;
class WeddingShotScreenControl;

// The steps of the ceremony, in their order.
enum class WeddingState {
    Non = 0,
    a_VenueDesign = 1,
    b_FlowerGirlDU = 2,
    c_Animation1 = 3,
    d_RingSelect = 4,
    e_Animation2 = 5,
    f_CurCake = 6,
    g_Snapshot = 7,
    h_Scoring = 8,
};

// The wedding itself, from the empty venue to the stars. It is a film with steps in between that
// the player takes part in, and it only ever goes on. However it is left, the player has been led
// through the game once and goes where they like from then on.
class WeddingCeremonySceneManager : public FNSceneBase {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFrame() override;

    WeddingState SceneState() const { return mSceneState; }
    void ChangeSceneState();

protected:
    void PlayStart() override;
    void PlayEnd() override;
    void AddListeners() override;
    void RemoveListeners() override;
    bool OnBackButtonPress() override;
    void OnButtonClick(FNButton& button) override;

private:
    void InitWedding();
    void CreateFlowerGirl();
    void InitOfficiant();
    // The one that the player designed, else any.
    void InitCake();
    void RemoveCake();
    void FirstFlowFlurry(const std::string& event);
    void EndEvent();
    void StartStep();
    void LeaveScene();

    // What happens in the steps.
    Routine ShowVenue();
    void DecorateVenue();
    void DressFlowerGirl();
    Routine WalkDownTheAisle();
    Routine ChooseRing();
    void SelectedRing();
    Routine WearRing();
    Routine Kiss();
    // The cake, and the party after it.
    Routine InitCate();
    Routine GoToCake();
    Routine CutTheCake();
    Routine EatTheCake();
    Routine Dance();
    Routine Hug();
    void ShowScore();
    Routine WaitForPopups();
    static void ClearAlbum();

    // Stops the game's clock until the player has cut along the guide's arrow.
    void CutCake();
    // Any finger may cut, also while another one rests on the glass.
    void OnFingerDown(FingerGesture finger);
    void OnFingerUp(FingerGesture finger);
    void CheckCut(const glm::vec2& start, const glm::vec2& end);
    void StopHandEffects();

    // A shot runs until its object is gone.
    static Routine PlayShot(Ref<SceneObject> shot);
    void Snapshot(const std::string& name);
    void DelateSnapshot();
    void ShowCouple();
    // Close shots show the couple alone, before a soft ground.
    void ShowClosely(bool closely);
    // The guests come to these places and clap.
    void GatherGuests(const SceneObject& where);
    // While a film runs, a stray tap on the arrow would end the wedding. The back key stays.
    void ShowBackArrow(bool show);
    // Gives the clip's length. One that goes on is played over and over.
    static float Play(const Ref<FNCharacterControl>& character, const std::string& clip,
                      const std::string& sound = {}, bool goesOn = false);
    float PlayCouple(const std::string& clip, const std::string& sound);

    Ref<FNCharacterManager> m_CharacterManager;
    Ref<FNCharacterControl> mBrideCharacterCtrl, mGroomCharacterCtrl, mFlowerGirlCharacterCtrl;
    Ref<SceneObject> mGroomRoot, mFlowerGirlRoot;
    Ref<FlowerGirlScreenControl> mFlowerGirlScreenControl;
    Ref<WeddingShotScreenControl> mWeddingShotScreenControl;
    WeddingState mSceneState = WeddingState::Non;

    Ref<DownEventSignal> m_downSignal;
    Ref<UpEventSignal> m_upSignal;
    std::map<int, glm::vec2> mCutStartPos;  // by finger, in pixels
    Ref<CakeControl> mCakeCtrl;
    int mCakeShap = 0;
    bool mIsCustomeCutingCake = false;
    bool mLeftCutFinish = false, mCustomeCutCakeFinish = false;
    Ref<SceneObject> mLeftEffect, mRightEffect;  // at the bride's hands

    static constexpr glm::vec3 mGirlStartPos{0, 0, 9.5f};

    // From the level.
    Ref<WeddingNextScreenButton> m_NextScreenBtn;  // hidden: every step has a button of its own
    Ref<Animator> m_MushiAnim;
    Ref<SceneObject> m_Guest;
    Ref<SceneObject> m_InitAnim, m_CameraLookGirl, m_CameraGroomSmall, m_01, m_02, m_03, m_04, m_05,
        m_TaoJieZhi, m_WearRing, m_Kiss, m_Dance, m_Hug;
    Ref<SceneObject> m_3DModelParent, m_SoftGround, m_LawnPlaces, m_PartyPlaces, m_BackArrow;
    Ref<Transform> m_CakeLight;
    Ref<ArrowGuide> m_LeftArrowGuide, m_RightArrowGuide;
};

}  // namespace game
