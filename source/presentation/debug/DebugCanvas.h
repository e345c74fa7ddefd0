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
    Ref<SceneObject> m_debugPanel;
    Ref<InputField> m_ipInput;
    Ref<InputField> m_portInput;
    Ref<InputField> m_playerIdInput;
    Ref<Text> m_connectStatusText;
    Ref<Text> m_playerIdText;
    Ref<Text> m_selectedServer;
    Ref<Text> m_levelText;
    Ref<Text> m_xpText;
    Ref<Text> m_energyText;
    Ref<Text> m_cashText;
    Ref<Text> m_diamondsText;
};

}  // namespace game
