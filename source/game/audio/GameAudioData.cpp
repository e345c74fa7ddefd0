/*
 * Turns a kind of sound or a scene into the name of the audio to play, by searching two constant
 * tables from the top. The two searches differ when nothing matches: a kind gives an empty name,
 * which FNSound takes as nothing to play, while a scene falls back to default music. Nothing here
 * loads or plays audio.
 */
#include "game/audio/GameAudioData.h"

#include <iterator>
#include <utility>

namespace game {
namespace {

struct Row {
    GameAudioType type;
    const char* sound;
};

using enum GameAudioType;
// The first row with the wanted kind wins, so a second row for the same kind would have no effect.
// Several kinds may share one sound: Button_Open, Button_Store and Character_Change_Dress all give
// "1.10", and replacing that audio changes all three.
constexpr Row mGameAudioData[] = {
    {Button_Normal, "1.01"},
    {Button_Category, "1.02"},
    {Button_Item, "1.03"},
    {Button_Photo, "1.04"},
    {Gift_Open, "1.05"},
    {Gift_Star_Drop, "1.06"},
    {Button_StarTouch, "1.07"},
    {Button_Complete, "1.08"},
    {Button_Open, "1.10"},
    {Button_Store, "1.10"},
    {Character_Change_Dress, "1.10"},
    {Home_Model_Click, "1.01"},
    {Home_Model_Putdown, "1.11"},
    {Home_Gift_Falldown, "1.13"},
    {Home_Gift_Click_1, "1.14"},
    {Home_Gift_Click_2, "1.15"},
    {GameAudioType::Party_Caidai, "6.01"},
    {GameAudioType::Party_Bubble, "6.02"},
    {GameAudioType::Party_Star, "6.03"},
    {GameAudioType::Party_Fangk, "6.04"},
    {Button_Partybulid_Category, "6.05"},
    {Button_Partybulid_Item, "6.06"},
    {Button_Partyplay_Item, "6.07"},
    {Party_BgMusic_01, "party_music_1"},
    {Party_BgMusic_02, "party_music_2"},
    {Party_BgMusic_03, "party_music_3"},
    {Party_BgMusic_04, "party_music_4"},
    {Party_BgMusic_05, "fenu_velvet_fair_cover_map_music"},
    {Party_BgMusic_06, "fenu_velvet_fair_activities_music"},
    {HairSalon_pao, "3.01"},
    {HairSalon_water, "3.02"},
    {HairSalon_wind, "3.03"},
    {HairSalon_hair, "3.04"},
    {HairSalon_findBug1, "3.05"},
    {HairSalon_findBug2, "3.06"},
    {HairSalon_findBug3, "3.07"},
    {HairSalon_findBug4, "3.08"},
    {hairSalon_changeType, "3.10"},
    {Shopping_clothes_DropToBox, "4.01"},
    {Shopping_dragDownDingDing, "4.02"},
    {Shopping_clothes_backToBox, "4.03"},
    {Shopping_Dougou, "2.15"},
    {Contest_GoldDown, "7.01"},
    {Contest_GoldFlyToTarget, "7.02"},
    {Gowndesign_Ruler, "5.01"},
    {Gowndesign_MeasureFinish, "5.02"},
    {Gowndesign_Seal, "5.03"},
    {Spa_Cleanser, "7.01"},
    {Spa_Pimple, "7.05"},
    {Spa_PimpleSwab, "7.04"},
    {Spa_NosestripUp, "7.06"},
    {Spa_NosestripDown, "7.07"},
    {Spa_Steam, "7.08"},
    {Spa_Pouch, "7.09"},
    {Spa_Concealer, "7.10"},
    {Spa_Perfume, "7.11"},
    {Cakedesign_Rotate, "6.01"},
    {Cakedesign_Frosting, "6.02"},
    {Cakedesign_2D, "6.03"},
    {Cakedesign_Top, "6.04"},
    {Cakedesign_Ribbon, "6.05"},
};

// The last one is for every scene that isn't listed.
constexpr std::pair<GameSceneID, const char*> mBgAudioData[] = {
    {GameSceneID::Map, "bgm_map"},
    {GameSceneID::WeddingCeremony, "wedding_du_04"},
    {GameSceneID::CoverPage, "solmere_activities_music"},
    {GameSceneID::Spa, "solmere_activities_music"},
    {GameSceneID::CoverShoot, "solmere_activities_music"},
    {GameSceneID::MakeUp, "solmere_activities_music"},
    {GameSceneID::HairSalon, "solmere_activities_music"},
    {GameSceneID::GownDesign, "solmere_activities_music"},
    {GameSceneID::Cakedesign, "solmere_activities_music"},
    {GameSceneID::Dress_Groom, "solmere_activities_music"},
    {GameSceneID::Dress_Bride, "solmere_activities_music"},
    {GameSceneID::FaceMorph, "solmere_activities_music"},
    {GameSceneID::None, "bgm_activities_02"},
};

}  // namespace

// Walks the rows in order, so their order matters only if a kind is listed twice. Spa_Steam, for
// example, gives "7.08".
std::string GameAudioData::GetAudioName(GameAudioType type) {
    for (const Row& row : mGameAudioData)
        if (row.type == type) return row.sound;
    return "";
}

// Map gives "bgm_map", and a scene without a row, as well as None itself, gives
// "bgm_activities_02".
std::string GameAudioData::GetBgName(GameSceneID id) {
    for (const auto& [scene, music] : mBgAudioData)
        if (scene == id) return music;
    // Takes the last row by its position, not by its scene. New scenes therefore go above the None
    // row; a row added below it would become the music of each unlisted scene.
    return std::rbegin(mBgAudioData)->second;
}

}  // namespace game
