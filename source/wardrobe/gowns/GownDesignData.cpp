/*
 * Keeps the list of designed gowns in memory and in the preferences, where each gown is a text
 * within a JSON array. The first Instance() call loads the list. Adding and deleting change the
 * list, write it, and only then touch pictures, so that a stored list doesn't name a picture
 * deleted too early. The same object also carries the design in progress, which isn't written.
 */
#include "wardrobe/gowns/GownDesignData.h"

#include <algorithm>
#include <memory>

#include "album/CharacterSnapshotControl.h"
#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"
#include "engine/resource/Files.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/Unsaved.h"
#include "game/utilities/FNTool.h"

namespace game {
namespace {

constexpr const char* SaveKey = "growndesign_save";

// Holds the one instance. Reset() destroys it, so a reference taken from Instance() must not be
// kept across a reset; the next Instance() call loads the saved gowns afresh.
std::unique_ptr<GownDesignData>& The() {
    static std::unique_ptr<GownDesignData> instance;
    return instance;
}

}  // namespace

GownDesignData& GownDesignData::Instance() {
    if (!The()) The().reset(new GownDesignData);
    return *The();
}

void GownDesignData::Reset() {
    The().reset();
}

// An element is a string that itself holds JSON. One that can't be read is logged and skipped, so
// the others still load; a saved value that is no array leaves the list empty.
void GownDesignData::Load() {
    const Json saved = ParseJson(Preferences::GetString(SaveKey));
    if (!saved.is_array()) return;
    for (const Json& element : saved) {
        GownDesignDressData gown;
        if (element.is_string() && GownDesignDressData::Parse(element.get<std::string>(), gown))
            dressDataList.push_back(gown);
        else
            Console::Error("A saved gown can't be read: " + element.dump());
    }
}

// Written at once: pictures of gowns that are gone may only be deleted afterwards.
bool GownDesignData::Save() const {
    Json saved = Json::array();
    for (const GownDesignDressData& gown : dressDataList) saved.push_back(gown.ToString());
    Preferences::SetString(SaveKey, saved.dump());
    try {
        Preferences::Save();
        return true;
    } catch (const PreferencesError& error) {
        Console::Error(std::string("The gowns can't be saved: ") + error.what());
        return false;
    }
}

// A gown counts as listed only if its picture number matches too, since equality compares all
// fields; adding it again changes nothing and is a success.
bool GownDesignData::AddDesignData(const GownDesignDressData& gown) {
    if (std::ranges::count(dressDataList, gown)) return true;
    const std::vector<GownDesignDressData> before = dressDataList;
    // Leaves one place for the new gown: of ten gowns nine stay and the last, the oldest, is
    // dropped; of three all stay.
    const std::size_t kept = std::min(before.size(), MostGowns - 1);
    dressDataList.resize(kept);
    dressDataList.insert(dressDataList.begin(), gown);
    if (!Save()) {
        // The picture doesn't stay either: the game may end before there is room.
        dressDataList = before;
        Files::Delete(gown.GetIconPath());
        // The failed attempt has already put the longer list into the preferences, so the restored
        // one must replace it there.
        Save();
        return false;
    }
    // The dropped gowns' pictures go only now, because a failed save would have brought those
    // gowns back.
    for (std::size_t i = kept; i < before.size(); ++i) before[i].DeleteIcon();
    return true;
}

void GownDesignData::DeleteDesignData(const GownDesignDressData& gown) {
    const auto found = std::find(dressDataList.begin(), dressDataList.end(), gown);
    if (found == dressDataList.end()) return;
    // Copied before the erase, since the caller's reference may point at the very element that is
    // erased, and the picture's path is still needed.
    const GownDesignDressData deleted = *found;
    dressDataList.erase(found);
    Save();
    deleted.DeleteIcon();
    // Its picture has made room.
    CharacterSnapshotControl::RetryPlayerDesignIcons();
    Unsaved::Retry();
}

// The clock may have been set back, and a picture must not take another one's place.
int GownDesignData::NewIconIndex() const {
    // With the time at 100 and gowns numbered 100 and 101, the result is 102; each new number is
    // checked against the whole list again.
    int index = static_cast<int>(FNTool::GetTime());
    const auto isTaken = [&](const GownDesignDressData& gown) { return gown.iconIndex == index; };
    while (std::any_of(dressDataList.begin(), dressDataList.end(), isTaken)) ++index;
    return index;
}

bool GownDesignData::IsWorn(const GownDesignDressData& gown, const FNCharacterDress& bride) const {
    return gown == curDress && bride.GetDressItem(DressCategory::Top) == gown.topItemData;
}

bool GownDesignData::IsFinished(GownDesignStepType step) const {
    return std::count(finishStepList.begin(), finishStepList.end(), step) > 0;
}

}  // namespace game
