#pragma once

#include "data/models/GeneralParameterConfigModel.h"
#include "game/data/GameData.h"
#include "game/ui/FNButton.h"

namespace game {

// The buttons for the grown-up beside the child, on the title page and the map. They lead out of
// the game, so they are small and stand in a corner.

// Counts who presses them, by the scene.
void CountParentClick(GameSceneID scene, const char* button);

// Opens a page of the maker's.
class ParentPageButtonView : public FNButton {
public:
    void Inject(Injector& injector) override;

protected:
    explicit ParentPageButtonView(const char* page) : m_page(page) {}
    void OnButtonClick() override;

private:
    void Execute();

    const char* m_page;
    Ref<GameData> gameData;
    Ref<GeneralParameterConfigModel> generalParameterConfigModel;
};

class GameForParentButtonView : public ParentPageButtonView {
public:
    GameForParentButtonView() : ParentPageButtonView("/privacy_policy_none_multiview.html") {}
};

class GameTermsOfUseButtonView : public ParentPageButtonView {
public:
    GameTermsOfUseButtonView() : ParentPageButtonView("/terms_of_use_none_multiview.html") {}
};

// Opens the publishing SDK's privacy settings.
class GamePrivacySettingsButtonView : public FNButton {
protected:
    void OnButtonClick() override;

private:
    static void Execute();
};

}  // namespace game
