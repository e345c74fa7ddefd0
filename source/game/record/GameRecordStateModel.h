#pragma once

#include <functional>
#include <string>

#include "core/document/DataElement.h"
#include "data/models/StateModel.h"
#include "game/ids/GameSceneID.h"
#include "game/record/GameRecordData.h"

namespace game {

// The game's record of the player. Every change is saved at once.
class GameRecordStateModel : public StateModel<GameRecordData> {
public:
    // Runs something that changes several values, and saves them together at its end.
    void Together(const std::function<void()>& changes);

    const std::string& AppVersion() const { return _data.appVersion; }
    // Whether this version runs for the first time; from then on it no longer does.
    bool AppIsNewInstalled();

    int totalTime() const { return _data.totalTime; }
    void SettotalTime(int value) { Store(_data.totalTime, value); }
    int totalSessionNum() const { return _data.totalSessionNum; }
    void SettotalSessionNum(int value) { Store(_data.totalSessionNum, value); }
    // Minutes played.
    int DurationTime() const { return _data.durationTime; }
    void SetDurationTime(int value) { Store(_data.durationTime, value); }
    int SceneEntryCount() const { return _data.scene_entry_count; }
    void SetSceneEntryCount(int value) { Store(_data.scene_entry_count, value); }
    int HomeGiftOpened() const { return _data.homeGiftOpened; }
    void SetHomeGiftOpened(int value) { Store(_data.homeGiftOpened, value); }
    int HomeGiftUsed() const { return _data.homeGiftUsed; }
    void SetHomeGiftUsed(int value) { Store(_data.homeGiftUsed, value); }
    int HomeGiftRemoved() const { return _data.homeGiftRemoved; }
    void SetHomeGiftRemoved(int value) { Store(_data.homeGiftRemoved, value); }
    int PermissionRequestFlag() const { return _data.permissionRequestFlag; }
    void SetPermissionRequestFlag(int value) { Store(_data.permissionRequestFlag, value); }
    bool firstMainEndRateUsUsed() const { return _data.firstMainEndRateUsUsed; }
    void SetfirstMainEndRateUsUsed(bool value) { Store(_data.firstMainEndRateUsUsed, value); }
    bool firstMsgShowed() const { return _data.firstMsgShowed; }
    void SetfirstMsgShowed(bool value) { Store(_data.firstMsgShowed, value); }
    bool firstNextTowMsgShowed() const { return _data.firstMsgTwoNextShowed; }
    void SetfirstNextTowMsgShowed(bool value) { Store(_data.firstMsgTwoNextShowed, value); }
    Date nextDailyTime() const { return _data.dailyTime; }
    void SetnextDailyTime(Date value) { Store(_data.dailyTime, value); }

    // Whether the scene was never entered. A name inside a longer entered one counts as entered.
    bool firstEnterScene(GameSceneID pSceneId) const;
    void SetFirstEnteredScene(GameSceneID pSceneId, bool pIsFirst);
    const std::string& EnteredScenesString() const { return _data.firstEnterScenes; }
    const std::string& GetFinishedPhotoGestureTips() const {
        return _data.finishedPhotoGestureTips;
    }
    void SetFinishedPhotoGestureTips(const std::string& pGestureTip);
    // The older record of a character, as its JSON text.
    const std::string& CharacterRecordText() const { return _data.characterRecordData; }
    void SetCharacterRecordText(const std::string& json) { Store(_data.characterRecordData, json); }

    // The bag. A value replaces an earlier one under its key, of whatever kind that was; a missing
    // key reads as false, 0 or an empty text, and a number that the type can't hold as 0.
    const DataElement& JsData();
    void SetData(const std::string& key, bool value) { Put(key, value); }
    void SetData(const std::string& key, int value) { Put(key, std::int64_t{value}); }
    void SetData(const std::string& key, float value) { Put(key, value); }
    void SetData(const std::string& key, const std::string& value) { Put(key, value); }
    void SetData(const std::string& key, const char* value) { Put(key, std::string(value)); }
    void StateSave();
    bool GetBool(const std::string& key);
    int GetInt(const std::string& key);
    float GetFloat(const std::string& key);
    std::string GetString(const std::string& key);
    // A guide's step is enabled until it is done.
    bool GetGuideEnable(const std::string& key) { return !GetBool(key); }
    void SetGuideEnable(const std::string& key, bool enable) { SetData(key, !enable); }

protected:
    void PerformAfterSync() override;

private:
    template <class T, class V>
    void Store(T& field, const V& value) {
        field = value;
        if (!m_isTogether) Save();
    }
    void Put(const std::string& key, DataElement value);

    DataElement m_JsData;
    bool m_isParsed = false;
    bool m_isTogether = false;
};

}  // namespace game
