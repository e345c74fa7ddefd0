#pragma once

#include "core/Namespace.h"
#include "engine/ioc/View.h"

namespace engine {
class InputField;
}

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

private:
    Ref<SceneObject> m_debugPanel;
    Ref<InputField> m_playerIdInput;
};

}  // namespace game
