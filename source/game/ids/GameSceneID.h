#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Enums.h"

namespace game {

// The scenes by number. Only some of them are levels of this game.
enum class GameSceneID {
    None = 0,
    Map = 1,
    Dress = 2,
    Spa = 3,
    CoverPage = 12,
    Clinic = 13,
    Bedroom = 14,
    Singroom = 15,
    Feed = 17,
    Photo = 19,
    HomePlay = 20,
    Party = 21,
    CoverShoot = 23,
    MakeUp = 25,
    HairSalon = 27,
    PersonalShopper = 30,
    Dress_Default = 40,
    Dress_Summer = 41,
    Dress_Leisure_A = 42,
    Dress_Leisure_B = 43,
    Dress_Nightclub = 44,
    Dress_Designer = 45,
    Dress_Sports = 46,
    WeddingCeremony = 47,
    GownDesign = 48,
    Cakedesign = 49,
    Dress_Groom = 50,
    Dress_Bride = 51,
    FaceMorph = 52,
};

class GameSceneIDExtensions {
public:
    // The level's name, and the name that the analytics know; "null" for a scene without one.
    static std::string GetSceneName(GameSceneID id);
    static std::string GetFlurrySceneName(GameSceneID id);
    // None for a level that no scene has.
    static GameSceneID GetSceneID(const std::string& levelName);
};

// What the current scene is doing, for all who ask before they act.
enum class SceneStatus {
    Ready = 0,     // a scene switch is running
    Play = 1,      // the player may act
    Using = 2,     // an item is being dragged
    Complete = 3,  // the scene's progress is full
};

}  // namespace game
