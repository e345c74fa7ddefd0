#pragma once

#include "game/utilities/FNEnum.h"

namespace game {

// What can be chosen for the bride's face.
enum class FaceMorphType { a_Color = 0, b_Face = 1, c_Eye = 2, d_Nose = 3, e_Mouth = 4 };

template <>
inline constexpr auto EnumDescs<FaceMorphType> = std::array{
    EnumDesc<FaceMorphType>{FaceMorphType::a_Color, {"skin"}},
    EnumDesc<FaceMorphType>{FaceMorphType::b_Face, {"face"}},
    EnumDesc<FaceMorphType>{FaceMorphType::c_Eye, {"eye"}},
    EnumDesc<FaceMorphType>{FaceMorphType::d_Nose, {"nose"}},
    EnumDesc<FaceMorphType>{FaceMorphType::e_Mouth, {"mouth"}},
};

// Names of pictures and records for each kind, and the player's choices, which the game's record
// keeps: options 1 to 6.
class MorphTypeExtensions {
public:
    static constexpr FaceMorphType All[] = {FaceMorphType::a_Color, FaceMorphType::b_Face,
                                            FaceMorphType::c_Eye, FaceMorphType::d_Nose,
                                            FaceMorphType::e_Mouth};
    static int ItemCounts(FaceMorphType) { return 6; }
    static std::string CategorySpritePath(FaceMorphType type, bool selected);
    static std::string ItemSpritePath(FaceMorphType type, int option);
    static std::string CategoryRecordKey(FaceMorphType type);

    static void SetCategoryRecord(FaceMorphType type, int option);
    // The third option where nothing was chosen; from then on that is the choice.
    static int GetCategoryRecord(FaceMorphType type);
    static bool GetItemSelectStatus(FaceMorphType type, int option);
    // For a new run within one program.
    static void Reset();
};

}  // namespace game
