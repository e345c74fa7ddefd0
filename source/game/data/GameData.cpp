/*
 * Keeps the game's shared tables and running state in one instance that is created when first
 * asked for. The Init functions fill the tables, and the getters then look up stars, colours,
 * clips and the characters' designs in them. How a missing entry is treated depends on the table:
 * the design tables log an error and return a stand-by value, while stars and button clips quietly
 * give 0 or null. The current scene, the phone message and the progress towards the rating prompt
 * change during play, each under rules of its own.
 */
#include "game/data/GameData.h"

#include <fmt/format.h>

#include <charconv>

#include "core/utilities/Random.h"
#include "engine/device/Console.h"
#include "engine/object/Levels.h"
#include "game/record/GameRecordStateModel.h"

namespace game {
namespace {

// Holding the pointer inside a function creates it on first use, whatever the order in which other
// statics are initialized.
Owned<GameData>& TheData() {
    static Owned<GameData> data;
    return data;
}

constexpr GameCharacterTypes Ada = GameCharacterTypes::Ada, Bella = GameCharacterTypes::Bella,
                             Kelly = GameCharacterTypes::Kelly, Regina = GameCharacterTypes::Regina;

// A table's entry; a missing one is an error of whoever asks.
template <class Table, class Key>
typename Table::mapped_type Look(const Table& table, Key key, typename Table::mapped_type missing) {
    const auto found = table.find(key);
    if (found != table.end()) return found->second;
    // The error is logged but doesn't stop the caller, who gets the fallback and goes on. Found
    // entries are returned by value, so changing a result leaves the table alone.
    Console::Error(fmt::format("can't find {}", EnumText(key)));
    return missing;
}

}  // namespace

GameData& GameData::Instance() {
    if (!TheData()) TheData().reset(new GameData());
    return *TheData();
}

// Destroys the instance, so references taken from Instance() earlier are no longer valid. The next
// call of Instance() builds a new one.
void GameData::Reset() {
    TheData().reset();
}

void GameData::Init() {
    InitRoleData();
    InitMesssageData();
    InitConsumeData();
    initItemsData();
    InitRateUsData();
}

void GameData::InitRoleData() {
    InitDesignfaceliftFata();
    InitDesignColorInfos();
    InitMegaMapping();
}

void GameData::InitDesignfaceliftFata() {
    using enum RoleMegaTypes;
    mGameDesignFaceliftInfos.clear();
    const std::pair<GameCharacterTypes, std::array<float, 3>> shapes[] = {
        {Ada, {0, 0, 0}}, {Bella, {100, 0, 0}}, {Kelly, {0, 100, 0}}, {Regina, {0, 0, 100}}};
    // Gives all four parts of a role the same three numbers: for Bella, head, eye colour, eyebrow
    // and eyelash each get {100, 0, 0}.
    for (const auto& [role, shape] : shapes)
        for (const RoleMegaTypes part : {Head, Eyecolor, Eyebrow, Eyelash})
            mGameDesignFaceliftInfos[role][part] = shape;
}

void GameData::InitDesignColorInfos() {
    using enum RoleMegaTypes;
    // Assigning whole tables replaces what was there, so a repeated Init leaves no old entries
    // behind.
    mGameDesignColorInfosByColor = {
        {Ada, {0, 0, 0, 1}}, {Bella, {1, 0, 0, 1}}, {Kelly, {0, 1, 0, 1}}, {Regina, {0, 0, 1, 1}}};
    mGameDesignColorInfosByTexture = {{Ada, {{Body, "Skin/body_000"}, {Head, "Skin/head_000"}}},
                                      {Bella, {{Body, "Skin/body_001"}, {Head, "Skin/head_001"}}},
                                      {Kelly, {{Body, "Skin/body_002"}, {Head, "Skin/head_002"}}},
                                      {Regina, {{Body, "Skin/body_003"}, {Head, "Skin/head_003"}}}};
}

void GameData::InitMegaMapping() {
    using enum RoleMegaTypes;
    mMegaMapping = {
        {Head, "head_"}, {Eyecolor, "eyecolor_"}, {Eyebrow, "eyebrow_"}, {Eyelash, "eyelash_"}};
}

void GameData::InitStarData() {
    using enum GameItemID;
    m_ItemStar = {{Clinic_Clip, 14}, {Clinic_Inject, 8}, {Clinic_Xray, 20}, {Clinic_Temp, 8},
                  {Clinic_Heart, 8}, {Clinic_Zoom, 20},  {Clinic_Pill, 8},  {Clinic_Spary, 14},
                  {spa_brush, 16},   {spa_soap, 25},     {spa_nozzle, 25},  {spa_towel, 18},
                  {spa_perfume, 16}};
    // Each list runs by how often the scene has been completed, from the first time on. The None
    // entry serves scenes that have none of their own, and has values for Released alone.
    m_SceneStarValue = {{GameSceneID::Singroom, {{SceneStarState::Released, {13, 9, 6, 4}}}},
                        {GameSceneID::Dress,
                         {{SceneStarState::Released, {17, 13, 10, 5}},
                          {SceneStarState::RV, {35, 25, 20, 18}},
                          {SceneStarState::Reward, {50, 35, 25, 20}}}},
                        {GameSceneID::None, {{SceneStarState::Released, {25, 20, 17, 17}}}}};
}

void GameData::InitRateUsData() {
    using enum GameSceneID;
    rateusLimitId = {MakeUp,     CoverShoot, Dress_Bride,     Spa,      GownDesign, Dress_Groom,
                     Cakedesign, HairSalon,  WeddingCeremony, FaceMorph};
    // Empties the progress only; mRateUsShowed isn't touched here.
    RateusSceneList.clear();
}

// The level's name is resolved once and the result kept, so a change of level shows only after
// m_CurSceneID has been set anew or put back to None. If the name resolves to None, the next call
// tries again.
GameSceneID GameData::CurSceneID() {
    if (m_CurSceneID == GameSceneID::None)
        m_CurSceneID = GameSceneIDExtensions::GetSceneID(Levels::CurrentName());
    return m_CurSceneID;
}

// Creates the record from its ID when it is first asked for, so merely reading a scene's progress
// adds an entry.
SceneProcessData& GameData::GetSceneProcessData(GameSceneID ID) {
    return m_SceneProcessData.try_emplace(ID, ID).first->second;
}

int GameData::GetItemStar(GameItemID ID) const {
    const auto found = m_ItemStar.find(ID);
    return found == m_ItemStar.end() ? 0 : found->second;
}

// A scene completed more often than its list is long stays at the last value. For Dress when
// Released, {17, 13, 10, 5} gives 17 at no completions, 13 after one, and 5 after three or more.
int GameData::GetSceneStar(GameSceneID ID, SceneStarState state) {
    const int completed = GetSceneProcessData(ID).CompleteTime();
    auto found = m_SceneStarValue.find(ID);
    if (found == m_SceneStarValue.end()) found = m_SceneStarValue.find(GameSceneID::None);
    if (found == m_SceneStarValue.end()) return 0;
    for (const SceneStarValue& entry : found->second)
        if (entry.state == state)
            return entry.starValue[std::min(static_cast<std::size_t>(std::max(completed, 0)),
                                            entry.starValue.size() - 1)];
    // The fallback to None is by scene, not by state: Singroom has no RV entry, so it gives 0 for
    // RV.
    return 0;
}

std::string GameData::ChangeColorBtnSpriteName(const FNDressItemData& data, int colorIndex) const {
    return DressColors::GetSpriteName(GetDressColorType(data, colorIndex));
}

// Reads category and item from a name such as "top_2". With pIndex 1 that is slot 1 of the second
// top, so the result is "dressup_color_purple". The index counts from 0 here, but from 1 in the
// overload that takes an item.
std::string GameData::ChangeColorBtnSpriteName(const std::string& pName, int pIndex) const {
    const std::size_t bar = pName.rfind('_');
    int item = 0;
    // Without an underscore or a number after it the item stays 0, which DressColors answers with
    // None and so with the "none" sprite.
    if (bar != std::string::npos)
        std::from_chars(pName.data() + bar + 1, pName.data() + pName.size(), item);
    return DressColors::GetSpriteName(DressColors::Get(pName.substr(0, bar), item, pIndex));
}

// Shifts the index, which counts from 1, to the slots, which count from 0. Index 0 becomes slot -1
// and gives None.
FNColorType GameData::GetDressColorType(const FNDressItemData& data, int index) const {
    return DressColors::Get(DressCategoryTypeExtensions::GetWord(data.category), data.itemIndex,
                            index - 1);
}

void GameData::AddRateusSceneList(GameSceneID pSceneID) {
    const auto holds = [&](const std::vector<GameSceneID>& list) {
        return std::count(list.begin(), list.end(), pSceneID) > 0;
    };
    // Only scenes in rateusLimitId count, and each counts once, so playing the same scene again
    // brings the prompt no closer.
    if (holds(rateusLimitId) && !holds(RateusSceneList)) RateusSceneList.push_back(pSceneID);
}

bool GameData::FinishRateusShowedLimit() const {
    return !mRateUsShowed && RateusSceneList.size() >= rateusSceneNumberLimit;
}

// Setting the flag matters as much as clearing the list: while it is set, FinishRateusShowedLimit
// stays false however many scenes are added.
void GameData::ClearRateusLimitData() {
    mRateUsShowed = true;
    RateusSceneList.clear();
}

void GameData::AddAniData(GameItemID ID, std::string itemName, AnimationPtr data) {
    // A second call for the same ID replaces the earlier name and clip.
    mButtonAniData[ID] = {std::move(itemName), std::move(data)};
}

// The pointer leads into the table itself, so a later AddAniData for the same ID changes what it
// shows.
const FNButtonAniData* GameData::GetButtonAniData(GameItemID pID) const {
    const auto found = mButtonAniData.find(pID);
    return found == mButtonAniData.end() ? nullptr : &found->second;
}

// A message's number is its priority: a lower one doesn't replace a higher one, except that those
// from 100 to 199 replace each other freely. With 150 current, 120 is taken but 50 is ignored;
// with 200 current, 120 is ignored too.
void GameData::SetcurMsg(PhoneMsgType message) {
    const auto isEndOfScene = [](PhoneMsgType type) {
        return static_cast<int>(type) >= 100 && static_cast<int>(type) <= 199;
    };
    if ((isEndOfScene(message) && isEndOfScene(_CurMsg)) || message >= _CurMsg) _CurMsg = message;
}

// With pIsCur false it draws at random until the role differs from the current one, so repeated
// calls can return different names.
std::string GameData::CurRoleName(bool pIsCur) const {
    GameCharacterTypes role = mCurRole;
    while (!pIsCur && role == mCurRole) role = static_cast<GameCharacterTypes>(Random::Range(1, 5));
    return EnumText(role);
}

std::vector<std::string> GameData::GameDesignDressInfos(GameCharacterTypes pTypes) const {
    return Look(mGameDesignDressInfos, pTypes, {});
}

// Searches the dresses of all roles, not just those of the current one.
bool GameData::IsDefaultDress(const std::string& pDressId) const {
    for (const auto& [role, dresses] : mGameDesignDressInfos)
        if (std::count(dresses.begin(), dresses.end(), pDressId) > 0) return true;
    return false;
}

std::map<RoleMegaTypes, std::array<float, 3>> GameData::GameDesignFaceliftInfos(
    GameCharacterTypes pTypes) const {
    return Look(mGameDesignFaceliftInfos, pTypes, {});
}

Color GameData::GameDesignSkinColorByColor(GameCharacterTypes pType) const {
    // White is the fallback for a role without an entry, after Look has logged the error.
    return Look(mGameDesignColorInfosByColor, pType, Color::White);
}

std::map<RoleMegaTypes, std::string> GameData::GameDesignSkinColorByTexture(
    GameCharacterTypes pType) const {
    return Look(mGameDesignColorInfosByTexture, pType, {});
}

std::string GameData::MegaMapping(RoleMegaTypes pType) const {
    return Look(mMegaMapping, pType, "");
}

}  // namespace game
