/*
 * Keeps one table of saved outfits in step with the game's record and with the characters dressed
 * from it. The accessors read the record first if that has not happened yet, so a change can't be
 * made on an unread table. Changes go into the table through SetDressData, and only Save carries
 * it to the record. A sync replaces the whole table and lets the characters present take over the
 * difference. The main character is chosen by id first and made later by InitMainCharacter; the
 * calls that work on it do nothing while there is none.
 */
#include "characters/FNCharacterManager.h"

#include <algorithm>

#include "engine/ioc/Injector.h"

namespace game {
namespace {

constexpr const char* SaveKey = "dress_save";

}  // namespace

void FNCharacterManager::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_record);
    injector(m_syncStates);
    injector(m_playerInfo);
}

void FNCharacterManager::AddListeners() {
    GameView::AddListeners();
    if (m_syncStates) m_syncStates->AddListener(this, &FNCharacterManager::OnStatesSynced);
}

void FNCharacterManager::RemoveListeners() {
    GameView::RemoveListeners();
    if (m_syncStates) m_syncStates->RemoveListener(this, &FNCharacterManager::OnStatesSynced);
}

void FNCharacterManager::OnFirstFrame() {
    GameView::OnFirstFrame();
    LoadOnce();
}

// A scene may ask for its character before this object's first frame. What it then got and saved
// would take the place of the real outfit.
void FNCharacterManager::LoadOnce() {
    // Without a record the flag stays false, because && stops before the exchange, so a later call
    // tries again.
    if (m_record && !std::exchange(m_isLoaded, true)) Load();
}

void FNCharacterManager::Load() {
    // Noted together with the outfits, so that the next sync can tell whether they belonged to the
    // same player.
    m_player = PlayerId();
    if (m_record) m_outfits.Read(m_record->GetString(SaveKey));
}

// Whoever is dressed now takes it over at once: the next thing she puts on saves all that she
// wears.
void FNCharacterManager::OnStatesSynced(const std::vector<std::string>& states) {
    // Before the first load there is nothing to compare with; LoadOnce will read the synced record
    // anyway.
    if (!m_isLoaded || !std::ranges::count(states, GameRecordData().GetStateName())) return;
    DressSave before = std::exchange(m_outfits, {});
    // Of another player's things nothing stays on.
    const bool isOther = m_player != PlayerId();
    // Has to come after the comparison above, since it overwrites m_player with the present id.
    Load();
    for (const Ref<FNCharacterControl>& character : {MainCharacter, TargetCharacter}) {
        if (!character) continue;
        FNCharacterDress& dress = *character->Dress();
        const auto* saved = before.Find(character->CharacterID);
        // Follow treats these as the items that may go. For another player that is all she wears
        // now; for the same player without a saved outfit it is nothing, so what she wears counts
        // as her own later choice.
        const DressSave::Items earlier = isOther ? dress.GetDressData()
                                         : saved ? *saved
                                                 : DressSave::Items();
        dress.Follow(earlier, GetDressData(character->CharacterID));
    }
}

void FNCharacterManager::Save() {
    // An empty table is not written, so the text already in the record stays.
    if (m_record && !m_outfits.IsEmpty()) m_record->SetData(SaveKey, m_outfits.Write());
}

std::vector<FNDressItemData>& FNCharacterManager::GetDressData(GameCharacterID id) {
    LoadOnce();
    if (auto* outfit = m_outfits.Find(id)) return *outfit;
    // The list is shared by all misses and handed out by reference, so what an earlier caller put
    // into it has to go.
    m_noOutfit.clear();
    return m_noOutfit;
}

void FNCharacterManager::SetDressData(GameCharacterID id, std::vector<FNDressItemData> items) {
    LoadOnce();
    m_outfits.Set(id, std::move(items));
}

void FNCharacterManager::SaveCharacterDress(FNCharacterControl& character) {
    SetDressData(character.CharacterID, character.Dress()->GetDressData());
    Save();
}

void FNCharacterManager::SaveItem(GameCharacterID id, const FNDressItemData& item) {
    // Works on a copy, because a character without an outfit gets the shared empty list, which is
    // not part of the table. SetDressData then makes the copy her outfit.
    DressSave::Items outfit = GetDressData(id);
    const auto saved = std::ranges::find(outfit, item.category, &FNDressItemData::category);
    // An item replaces the one of its category in place: with A and B saved, C of A's category
    // gives C, B. A new category goes to the end.
    if (saved == outfit.end())
        outfit.push_back(item);
    else
        *saved = item;
    SetDressData(id, std::move(outfit));
    Save();
}

void FNCharacterManager::SetDress(FNCharacterControl& character) {
    character.Dress()->SetDress(GetDressData(character.CharacterID));
}

void FNCharacterManager::SetCharacter(GameCharacterID id) {
    if (MainCharacter && MainCharacter->CharacterID == id) return;
    MainCharacterID = id;
    GameData::SetCurCharaterID(id);
}

void FNCharacterManager::InitMainCharacter() {
    // The present character is kept, clothes and all, when the id matches; otherwise it is
    // destroyed before its successor is made.
    if (MainCharacter && MainCharacter->CharacterID == MainCharacterID) return;
    if (MainCharacter) MainCharacter->GetObject().Destroy();
    MainCharacter = FNCharacterControl::CreateCharacter(MainCharacterID, &GetTransform());
    if (!MainCharacter) return;
    SetDress(*MainCharacter);
    MainCharacter->InitShadow();
}

void FNCharacterManager::SaveState() {
    if (!MainCharacter) return;
    MainCharacter->SetDefaultPositon();
    MainCharacter->Animation()->Stop();
    MainCharacter->InitShadow();
}

void FNCharacterManager::LoadState() {
    if (MainCharacter) MainCharacter->GetObject().SetActive(false);
}

Ref<SceneObject> FNCharacterManager::MainCharacterObject() {
    return MainCharacter ? &MainCharacter->GetObject() : nullptr;
}

void FNCharacterManager::ShowMainCharacter(bool show) {
    if (MainCharacter) MainCharacter->SetActive(show);
}

void FNCharacterManager::SetMainAnimator(const std::string& controllerName) {
    if (MainCharacter) MainCharacter->Animation()->SetAnimatorController(controllerName);
}

void FNCharacterManager::StopMainCharacterSound() {
    if (MainCharacter) MainCharacter->Animation()->SetStopSound();
}

}  // namespace game
