#include "presentation/debug/DebugCanvas.h"

#include "core/utilities/StringExtensions.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/object/Fields.h"
#include "engine/object/Operations.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/InputField.h"
#include "kernel/settings/ConfigurationService.h"
#include "kernel/settings/VeskSettingsData.h"

namespace game {

bool DebugCanvas::IsWanted(const ConfigurationService& configuration) {
    if (Application::Facts().isDebugBuild && VeskSettingsData::Instance().IsDebugEnabled())
        return true;
    const std::string server = configuration.GetServerUrl();
    const bool hasServer = !server.empty() && server != ConfigurationService::Missing;
    return hasServer && server == configuration.GetConfigParam("serverDev");
}

void DebugCanvas::Describe(Fields& fields) {
    View::Describe(fields);
    fields("debugPanel", m_debugPanel);
    fields("playerIdInput", m_playerIdInput);
}

void DebugCanvas::Offer(Operations& operations) {
    View::Offer(operations);
    operations("ToggleDebugPanel", this, &DebugCanvas::ToggleDebugPanel);
    operations("SelectPlayerId", this, &DebugCanvas::SelectPlayerId);
}

void DebugCanvas::OnCreate() {
    View::OnCreate();
    if (m_debugPanel) m_debugPanel->SetActive(false);
}

void DebugCanvas::ToggleDebugPanel() {
    if (m_debugPanel) m_debugPanel->SetActive(!m_debugPanel->IsActiveSelf());
}

void DebugCanvas::SelectPlayerId() {
    if (!m_playerIdInput) return;
    const std::string id = StringExtensions::Trim(m_playerIdInput->GetText());
    m_playerIdInput->SetText(id);
    Console::Log("Debug - set player ID to " + id);
}

}  // namespace game
