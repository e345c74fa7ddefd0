#pragma once

#include <map>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/Color.h"
#include "engine/object/Ref.h"
#include "wedding/cake/CakeFrostingRecord.h"
#include "wedding/cake/CakeItemInfo.h"

namespace game {

class CakeControl;
class CakeUIControl;

// What the cake kitchen remembers while the game runs: how much was done in this visit, and the
// finished cake, which waits here for the ceremony.
class CakeData {
public:
    static CakeData& Instance();
    // For a new run within one program.
    static void Reset();

    // The panel of the kitchen, while that is open.
    inline static Ref<CakeUIControl> CakeUI;
    static CakeCategory CurCategory();

    int GetCount(CakeCategory category) const;
    // From 1 to the count.
    int GetRandomIndex(CakeCategory category) const;

    void InitFinishedData() { m_FinishedCategory.clear(); }
    void AddFinishedScore(CakeCategory category);
    // From 0 to 1.
    float GetFinishedScore() const;

    Ref<CakeControl> Cake() const;
    // Takes a cake out of its scene and hides it; an earlier one ends. None only ends that.
    void SetCake(Ref<CakeControl> cake);

    // The colours that are laid over cream and patterns; they can be brighter than white.
    static Color GetFrostingColor(int index);
    static Color GetDecorateColor(int index, int color_index);
    // Which of the four simple shapes a tier has; -1 where a cake has no such tier.
    static int GetShapeIndex(int layer, int shape);

    CakeFrostingRecord m_FrostingRecord;

private:
    struct Tint {
        Color ToColor() const;

        float hue, saturation, lightness, multiplier;
    };

    static const Tint m_DecorateColor[][4];  // a row for each pattern, by colour
    static const std::map<CakeCategory, int> m_UICount;
    Ref<CakeControl> m_cake;
    std::vector<CakeCategory> m_FinishedCategory;
};

}  // namespace game
