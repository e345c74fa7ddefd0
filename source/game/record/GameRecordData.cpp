/*
 * Fills in the start time of a new player record and names its fields for whoever reads or writes
 * them.
 */
#include "game/record/GameRecordData.h"

namespace game {

// The zone offset turns the clock's time into the player's local time, so a new record starts with
// the local day.
GameRecordData::GameRecordData() : dailyTime(Clock::Now() + Clock::ZoneOffset()) {}

// The quoted names are the keys of the values. Renaming one would cut it off from whatever was
// stored under the old key.
void GameRecordData::Describe(Fields& fields) {
    fields("appVersion", appVersion);
    fields("totalTime", totalTime);
    fields("totalSessionNum", totalSessionNum);
    fields("firstRateUsByDance", firstRateUsByDance);
    fields("finishedPhotoGestureTips", finishedPhotoGestureTips);
    fields("firstMainEndRateUsUsed", firstMainEndRateUsUsed);
    fields("dailyTime", dailyTime);
    fields("firstMsgShowed", firstMsgShowed);
    fields("firstMsgTwoNextShowed", firstMsgTwoNextShowed);
    fields("dailyInvitationShoed", dailyInvitationShoed);
    fields("firstEnterScenes", firstEnterScenes);
    fields("characterRecordData", characterRecordData);
    fields("SaveStr", SaveStr);
    fields("durationTime", durationTime);
    fields("scene_entry_count", scene_entry_count);
    fields("homeGiftOpened", homeGiftOpened);
    fields("homeGiftUsed", homeGiftUsed);
    fields("homeGiftRemoved", homeGiftRemoved);
    fields("permissionRequestFlag", permissionRequestFlag);
}

}  // namespace game
