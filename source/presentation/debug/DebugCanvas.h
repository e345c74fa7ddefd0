#pragma once

#include "core/Namespace.h"
#include "engine/ioc/View.h"

namespace engine {
class InputField;
class Text;
}  // namespace engine

namespace game {

class ConfigurationService;

// What developers see over the game: a button, and behind it the debug panel. It outlives all
// scenes.
class DebugCanvas : public View {
public:
    // In a developers' build with the framework's switch on, and anywhere else only while the game
    // talks to the developers' server.
    static bool IsWanted(const ConfigurationService& configuration);

    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void OnCreate() override;

    void ToggleDebugPanel();
    void SelectPlayerId();
    // Buttons of the panel for a game with a server, levels and energy. Such a game says in a class
    // of its own what they do.
    virtual void RefreshData() {}
    virtual void Connect() {}
    virtual void ChangeLevel(int /*delta*/) {}
    virtual void ChangeXp(int /*delta*/) {}
    virtual void GiveEnergy(int /*delta*/) {}
    virtual void UseEnergy(int /*delta*/) {}

private:
    Ref<SceneObject> debugPanel;
    Ref<InputField> ipInput;
    Ref<InputField> portInput;
    Ref<InputField> playerIdInput;
    Ref<Text> connectStatusText;
    Ref<Text> playerIdText;
    Ref<Text> selectedServer;
    Ref<Text> levelText;
    Ref<Text> xpText;
    Ref<Text> energyText;
    Ref<Text> cashText;
    Ref<Text> diamondsText;
};

}  // namespace game
