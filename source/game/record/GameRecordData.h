#pragma once

#include <string>

#include "data/models/IStateData.h"
#include "engine/routine/Clock.h"

namespace game {

// What the game remembers of a player beside the models' own documents: a few facts, and a bag in
// which every scene keeps small values under keys of its own.
class GameRecordData : public IStateData {
public:
    GameRecordData();

    std::string GetStateName() const override { return "GameRecordState"; }
    std::string ToLogString() const override { return "GameRecordState: id=" + appVersion; }
    std::string ToString() const { return ToLogString(); }
    void Describe(Fields& fields) override;

    std::string appVersion = "0.0.0";  // that ran last
    int totalTime = 0;
    int totalSessionNum = 0;
    bool firstRateUsByDance = false;
    std::string finishedPhotoGestureTips;  // each after a ";"
    bool firstMainEndRateUsUsed = false;
    Date dailyTime;
    bool firstMsgShowed = false;
    bool firstMsgTwoNextShowed = false;
    bool dailyInvitationShoed = true;
    std::string firstEnterScenes;  // each after a ";"
    std::string characterRecordData;
    std::string SaveStr;   // the bag: a JSON object
    int durationTime = 0;  // minutes played
    int scene_entry_count = 0;
    int homeGiftOpened = 0;
    int homeGiftUsed = 0;
    int homeGiftRemoved = 0;
    int permissionRequestFlag = 0;  // one bit for each permission that was asked for
};

}  // namespace game
