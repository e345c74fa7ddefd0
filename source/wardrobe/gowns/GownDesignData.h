#pragma once

#include <vector>

#include "characters/FNCharacterDress.h"
#include "wardrobe/gowns/GownDesignDressData.h"
#include "wardrobe/gowns/GownDesignSignals.h"

namespace game {

// The gowns that the player has designed, on the device as soon as they are here, and what is known
// of the one in the making.
class GownDesignData {
public:
    // Made at first use, with the gowns of earlier runs.
    static GownDesignData& Instance();
    // For a new run within one program.
    static void Reset();

    // Lists a gown whose picture is there; the oldest one goes when there are too many. False when
    // there is no room for that: then the picture is gone, too.
    bool AddDesignData(const GownDesignDressData& gown);
    void DeleteDesignData(const GownDesignDressData& gown);
    // For the picture of a new gown: the time, or a later one that no other gown has.
    int NewIconIndex() const;

    static constexpr std::size_t MostGowns = 10;

    std::vector<GownDesignDressData> dressDataList;  // the newest first
    // The one that the bride was dressed in last; an empty one when she has put on a dress since.
    GownDesignDressData curDress;
    // Whether she still wears it: an outfit from another device may have taken it off.
    bool IsWorn(const GownDesignDressData& gown, const FNCharacterDress& bride) const;
    // The design that is being made: its fabric, its top and bottom, and the steps that are done.
    int curTexId = 0, curColorId = 0;
    FNDressItemData recordTopData, recordBottomData;
    std::vector<GownDesignStepType> finishStepList;
    bool IsFinished(GownDesignStepType step) const;
    // The bride comes from the studio in a new gown.
    bool isFromDesign = false;

private:
    GownDesignData() { Load(); }
    void Load();
    bool Save() const;
};

}  // namespace game
