#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/object/Color.h"
#include "engine/object/Object.h"
#include "engine/object/Ref.h"
#include "game/data/CharacterClips.h"
#include "game/data/DressColors.h"
#include "game/data/FNDressItemData.h"
#include "game/data/PhoneMsg.h"
#include "game/data/SceneProcessData.h"
#include "game/utilities/FNEnum.h"

namespace game {

class GameRecordStateModel;

enum class GameCharacterID { None = 0, Bridge = 1, Bridgroom = 2, Flowergirl = 3 };
template <>
inline constexpr auto EnumDescs<GameCharacterID> = std::array{
    EnumDesc<GameCharacterID>{GameCharacterID::Bridge, {"Jack"}},
    EnumDesc<GameCharacterID>{GameCharacterID::Bridgroom, {"Cooper"}},
    EnumDesc<GameCharacterID>{GameCharacterID::Flowergirl, {"Lucy"}},
};
enum class GameCharacterTypes { None = 0, Ada = 1, Bella = 2, Kelly = 3, Regina = 4 };
enum class RoleMegaTypes { None = 0, Head = 1, Eyecolor = 2, Eyebrow = 3, Eyelash = 4, Body = 5 };

// How the stars of a scene are earned, and how many there are: one number for each time that the
// scene was completed before, the last one for all later times.
enum class SceneStarState { Released = 0, RV = 1, Reward = 2 };
struct SceneStarValue {
    SceneStarState state;
    std::vector<int> starValue;
};

// What the whole game knows while it runs: the scene that is played, the current character, the
// scene's progress, and the tables of clips, stars and colours. What must stay lies in the record.
class GameData : public Object, public CharacterClips {
public:
    // The one object, made at first use.
    static GameData& Instance();
    // For a new run within one program.
    static void Reset();

    // Fills the tables; once, when the game's controller starts.
    void Init();

    // Until a scene was entered, that of the loaded level.
    GameSceneID CurSceneID();
    void SetCurSceneID(GameSceneID id) { m_CurSceneID = id; }
    GameSceneID lastSceneId = GameSceneID::None;
    static GameCharacterID CurCharaterID() { return Instance().m_CurCharaterID; }
    static void SetCurCharaterID(GameCharacterID id) { Instance().m_CurCharaterID = id; }
    bool AppIsNewInstalled = false;
    // Set by the game's controller, before anything else.
    Ref<GameRecordStateModel> recordStateModel;

    // Made when first asked for; all end with the scene.
    SceneProcessData& GetSceneProcessData(GameSceneID ID);
    void ClearSceneProcessData() { m_SceneProcessData.clear(); }
    void SetCurSceneItemFinish(GameItemID pID) { GetSceneProcessData(CurSceneID()).AddItem(pID); }
    bool GetCurSceneItemFinish(GameItemID pID) {
        return GetSceneProcessData(CurSceneID()).IsItemCompleted(pID);
    }
    void SetStatusCount(GameSceneID ID, int Count) { GetSceneProcessData(ID).SceneValue = Count; }
    int GetItemStar(GameItemID ID) const;
    int GetSceneStar(GameSceneID ID, SceneStarState state);

    // The colours of an item: slots count from 1 here, and from 0 with a key such as "dress_001".
    std::string ChangeColorBtnSpriteName(const FNDressItemData& data, int colorIndex) const;
    std::string ChangeColorBtnSpriteName(const std::string& pName, int pIndex) const;
    FNColorType GetDressColorType(const FNDressItemData& data, int index) const;

    // The player is asked for a rating once a run, after enough different scenes.
    void AddRateusSceneList(GameSceneID pSceneID);
    bool FinishRateusShowedLimit() const;
    void ClearRateusLimitData();
    static constexpr std::size_t rateusSceneNumberLimit = 3;

    void AddAniData(GameItemID ID, std::string itemName, AnimationPtr data);
    // Null for an item without one.
    const FNButtonAniData* GetButtonAniData(GameItemID pID) const;

    bool hasMsg() const { return _CurMsg != PhoneMsgType::None; }
    PhoneMsgType curMsg() const { return _CurMsg; }
    // A less important message doesn't take the place of the pending one.
    void SetcurMsg(PhoneMsgType message);
    PhoneMsgType useCurMsg() { return std::exchange(_CurMsg, PhoneMsgType::None); }

    GameCharacterTypes curRole() const { return mCurRole; }
    void SetcurRole(GameCharacterTypes role) { mCurRole = role; }
    // That of the current role, or of any other one.
    std::string CurRoleName(bool pIsCur) const;
    std::vector<std::string> GameDesignDressInfos(GameCharacterTypes pTypes) const;
    bool IsDefaultDress(const std::string& pDressId) const;
    std::map<RoleMegaTypes, std::array<float, 3>> GameDesignFaceliftInfos(
        GameCharacterTypes pTypes) const;
    Color GameDesignSkinColorByColor(GameCharacterTypes pType) const;
    std::map<RoleMegaTypes, std::string> GameDesignSkinColorByTexture(
        GameCharacterTypes pType) const;
    std::string MegaMapping(RoleMegaTypes pType) const;
    bool IsRoleReleased(GameCharacterTypes) const { return true; }

    // The single steps of Init.
    void InitRoleData();
    void InitDesignfaceliftFata();
    void InitDesignColorInfos();
    void InitMegaMapping();
    void InitMesssageData() { _CurMsg = PhoneMsgType::None; }
    void InitConsumeData() { InitStarData(); }
    void InitStarData();
    void initItemsData() { mButtonAniData.clear(); }
    void InitRateUsData();
    // Meals and play at home are scenes of other games.
    void initFeedItemsData() {}
    void InitHomeplayItemsData() {}

private:
    GameData() = default;

    std::map<GameSceneID, SceneProcessData> m_SceneProcessData;
    GameCharacterID m_CurCharaterID = GameCharacterID::Bridge;
    GameSceneID m_CurSceneID = GameSceneID::None;
    std::map<GameItemID, int> m_ItemStar;
    std::map<GameSceneID, std::vector<SceneStarValue>> m_SceneStarValue;
    std::map<GameItemID, FNButtonAniData> mButtonAniData;
    PhoneMsgType _CurMsg = PhoneMsgType::None;
    bool mRateUsShowed = false;
    std::vector<GameSceneID> rateusLimitId;
    std::vector<GameSceneID> RateusSceneList;
    GameCharacterTypes mCurRole = GameCharacterTypes::Ada;
    std::map<GameCharacterTypes, std::vector<std::string>> mGameDesignDressInfos;
    std::map<GameCharacterTypes, std::map<RoleMegaTypes, std::array<float, 3>>>
        mGameDesignFaceliftInfos;
    std::map<GameCharacterTypes, Color> mGameDesignColorInfosByColor;
    std::map<GameCharacterTypes, std::map<RoleMegaTypes, std::string>>
        mGameDesignColorInfosByTexture;
    std::map<RoleMegaTypes, std::string> mMegaMapping;
};

}  // namespace game
