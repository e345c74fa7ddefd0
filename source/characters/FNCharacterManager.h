#pragma once

#include "characters/DressSave.h"
#include "characters/FNCharacterControl.h"
#include "data/database/PlayerInfoService.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/IMainCharacter.h"
#include "presentation/views/GameView.h"

namespace game {

// Owns the main character, which goes from scene to scene, and knows what every character wears.
// It lives as long as the game's controller. Scenes get it injected: Ref<FNCharacterManager>.
class FNCharacterManager : public GameView, public IMainCharacter {
public:
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

    // Who is made next by InitMainCharacter.
    GameCharacterID MainCharacterID = GameCharacterID::Bridge;
    Ref<FNCharacterControl> MainCharacter;
    // Whom tools work on in the main character's place; mostly none.
    Ref<FNCharacterControl> TargetCharacter;

    // The outfits in the game's record. Without a record they last as long as the game runs.
    void Load();
    void Save();

    // The outfit itself; for a character without one an empty list that nobody keeps.
    std::vector<FNDressItemData>& GetDressData(GameCharacterID id);
    void SetDressData(GameCharacterID id, std::vector<FNDressItemData> items);
    // Remembers what the character wears now.
    void SaveCharacterDress(FNCharacterControl& character);
    // Remembers this item alone; the rest of the saved outfit stays, whatever is worn now.
    void SaveItem(GameCharacterID id, const FNDressItemData& item);
    // Puts on what the character wore last.
    void SetDress(FNCharacterControl& character);

    void SetCharacter(GameCharacterID id);
    void Init() {}

    void InitMainCharacter() override;
    void SaveState() override;
    void LoadState() override;
    Ref<SceneObject> MainCharacterObject() override;
    void ShowMainCharacter(bool show) override;
    void SetMainAnimator(const std::string& controllerName) override;
    void StopMainCharacterSound() override;

protected:
    void AddListeners() override;
    void RemoveListeners() override;

private:
    void LoadOnce();
    std::string PlayerId() const { return m_playerInfo ? m_playerInfo->PlayerId() : ""; }
    // Takes over what was put on on another device.
    void OnStatesSynced(const std::vector<std::string>& states);

    Ref<GameRecordStateModel> m_record;
    Ref<SyncStatesSignal> m_syncStates;
    Ref<PlayerInfoService> m_playerInfo;
    DressSave m_outfits;
    std::string m_player;  // whose outfits these are
    std::vector<FNDressItemData> m_noOutfit;
    bool m_isLoaded = false;
};

}  // namespace game
