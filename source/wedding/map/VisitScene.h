#pragma once

#include "game/scenes/FNSceneBase.h"
#include "wardrobe/characters/FNCharacterManager.h"

namespace game {

// A place that is only visited: it notes in the game's record that the player was there, and its
// Next button leads on.
class VisitScene : public FNSceneBase {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

protected:
    void PlayStart() override;
    void PlayEnd() override;
    void OnButtonClick(FNButton& button) override;

private:
    Ref<FNCharacterManager> m_CharacterManager;
    std::string m_VisitedKey;
    GameSceneID m_NextStation = GameSceneID::Map;
    bool m_EndsFirstFlow = false;
};

}  // namespace game
