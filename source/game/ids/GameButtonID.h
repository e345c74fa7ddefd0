/*
 * Gives each kind of button a fixed number and tells the engine, through EnumRanges, which numbers
 * are valid for it. Levels and templates refer to these values, so renumbering an entry would
 * change what existing data means. A new entry needs a number inside one of the ranges, or a range
 * of its own.
 */
#pragma once

#include <array>

#include "core/Namespace.h"
#include "engine/object/Enums.h"

namespace game {

// What a click is for. Levels and templates can name what the ranges at the end of this file hold.
enum class GameButtonID {
    None = 0,
    Scene_Back = 1,
    Popup_Close = 2,
    Scene_Gift = 3,
    Popup_Sure = 4,
    RateUs_Ask = 5,
    Scene_Next = 6,
    Next_Screen = 7,
    Popup_False = 8,
    Scene_Previous = 9,
    // Numbers may have gaps: 10 to 13 are unused here, and so is 18 further down.
    Prompt = 14,
    Scence_MakeUp_Eye = 15,
    Scence_MakeUp_Face = 16,
    More_Apps = 17,
    Download = 19,
    Photo_PickImageByAlbum = 20,
    Photo_ChangeCamera = 21,
    Photo_SwitchToCamera = 22,
    Photo_SwitchToImageBg = 23,
    Photo_ParticleEffect = 24,
    Photo_ScreenShot = 25,
    Photo_SavePhoto = 26,
    Photo_Photoshot = 27,
    Photo_PopupClose = 28,
    Normal_SwitchScene = 101,
    Map_Party = 201,
    Map_PartyTime = 202,
    Map_EnterHome = 203,
    Map_Gift_Btn = 204,
    FaceMorph = 301,
    // PromptBubbleManager invokes the button with this ID for an item below the visible part, and
    // the one with Grid_Prev for an item above it.
    Grid_Next = 1001,
    Grid_Prev = 1002,
    Scene_Check = 1003,
    Scene_Test = 1004,
    Menu_Up = 1005,
    Menu_Down = 1006,
    Menu_Left = 1007,
    Menu_Right = 1008,
    Party_Start = 2101,
    Party_PhotoShot = 2102,
    CS_Result_OK = 3001,
    CS_Result_Save = 3002,
    CS_SavePhoto = 3003,
    CS_Result_Close = 3004,
    Contest_Vote_A = 4001,
    Contest_Vote_B = 4002,
    Contest_Map = 4003,
    Contest_Restart = 4004,
    WeddingBook = 9100,
    WeddingBook_BrideDress = 9101,
    WeddingBook_GroomDress = 9102,
    WeddingBook_Cake = 9103,
    WeddingBook_Hair = 9104,
    WeddingBook_MakeUp = 9105,
    WeddingBook_Spa = 9106,
    WeddingBook_Photo = 9107,
    WeddingBook_Gown = 9108,
    WeddingBook_Wedding = 9109,
    Wedding_MuShi_Goom = 9200,
    Wedding_Bride_Ido = 9201,
    Wedding_Groom_Ido = 9202,
    Wedding_MuShi_Bride = 9203,
    Wedding_MuShi_Kiss = 9204,
    AgeGate_OK = 9500,
    AgeGate_Up = 9501,
    AgeGate_Down = 9502,
    AgeGate_Skip = 9503,
    GownDesgin_Delete = 10001,
};

}  // namespace game

// Both ends belong to a range: {0, 28} takes in None and Photo_PopupClose. It also covers the
// unnamed numbers between them, so a value within a range need not have an enumerator. The
// specialization stands beside the enum because it has to be declared before anything uses
// EnumRanges for this type.
template <>
inline constexpr auto engine::EnumRanges<game::GameButtonID> = std::array{
    engine::EnumRange{0, 28},      engine::EnumRange{101, 101},   engine::EnumRange{201, 204},
    engine::EnumRange{301, 301},   engine::EnumRange{1001, 1008}, engine::EnumRange{2101, 2102},
    engine::EnumRange{3001, 3004}, engine::EnumRange{4001, 4004}, engine::EnumRange{9100, 9109},
    engine::EnumRange{9200, 9204}, engine::EnumRange{9500, 9503}, engine::EnumRange{10001, 10001}};
