/*
 * Decides whether the developers' canvas belongs in this run, and handles its panel and player id
 * field. IsWanted is static, so it can be asked before there is a canvas. Fields and operations
 * are bound by name, and the panel stays hidden until ToggleDebugPanel shows it.
 */
#include "presentation/debug/DebugCanvas.h"

#include "core/utilities/StringExtensions.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/object/Fields.h"
#include "engine/object/Operations.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "kernel/settings/ConfigurationService.h"
#include "kernel/settings/VeskSettingsData.h"

namespace game {

bool DebugCanvas::IsWanted(const ConfigurationService& configuration) {
    // Both are needed: a debug build with the switch off still has to pass the server test below.
    if (Application::Facts().isDebugBuild && VeskSettingsData::Instance().IsDebugEnabled())
        return true;
    const std::string server = configuration.GetServerUrl();
    // An empty or Missing address doesn't count, or a game with neither a server nor a serverDev
    // entry could find two equal blanks and show the canvas.
    const bool hasServer = !server.empty() && server != ConfigurationService::Missing;
    return hasServer && server == configuration.GetConfigParam("serverDev");
}

void DebugCanvas::Describe(Fields& fields) {
    View::Describe(fields);
    fields("debugPanel", debugPanel);
    fields("ipInput", ipInput);
    fields("portInput", portInput);
    fields("playerIdInput", playerIdInput);
    fields("connectStatusText", connectStatusText);
    fields("playerIdText", playerIdText);
    fields("selectedServer", selectedServer);
    fields("levelText", levelText);
    fields("xpText", xpText);
    fields("energyText", energyText);
    fields("cashText", cashText);
    fields("diamondsText", diamondsText);
}

void DebugCanvas::Offer(Operations& operations) {
    View::Offer(operations);
    operations("ToggleDebugPanel", this, &DebugCanvas::ToggleDebugPanel);
    operations("SelectPlayerId", this, &DebugCanvas::SelectPlayerId);
    operations("RefreshData", this, &DebugCanvas::RefreshData);
    operations("Connect", this, &DebugCanvas::Connect);
    operations("ChangeLevel", this, &DebugCanvas::ChangeLevel);
    operations("ChangeXp", this, &DebugCanvas::ChangeXp);
    operations("GiveEnergy", this, &DebugCanvas::GiveEnergy);
    operations("UseEnergy", this, &DebugCanvas::UseEnergy);
}

void DebugCanvas::OnCreate() {
    View::OnCreate();
    // Hides the panel whatever state the scene saved it in.
    if (debugPanel) debugPanel->SetActive(false);
}

void DebugCanvas::ToggleDebugPanel() {
    if (debugPanel) debugPanel->SetActive(!debugPanel->IsActiveSelf());
}

void DebugCanvas::SelectPlayerId() {
    if (!playerIdInput) return;
    const std::string id = StringExtensions::Trim(playerIdInput->GetText());
    // The trimmed id goes back into the field, so what is shown is what is logged.
    playerIdInput->SetText(id);
    Console::Log("Debug - set player ID to " + id);
}

}  // namespace game
