/*
 * Holds the start-up in a loop that asks the server for its version until _handshakeState is
 * CanContinue. The response handler and the dialog's buttons steer the loop through that state
 * alone: a good answer ends it, while a bad one puts it on hold until the player presses a button.
 */
#include "online/handshake/GameConnector.h"

#include "core/logging/Masked.h"
#include "engine/device/Console.h"
#include "presentation/modals/GeneralDialogData.h"

namespace game {
namespace {

constexpr const char* MaintenanceTitle = "Server under maintenance";
constexpr const char* MaintenanceMessage =
    "Server is under maintenance. Please try again in 1 hour.";

}  // namespace

Routine GameConnector::ModuleInitializer() {
    Console::Log("Handshake Start ------------");
    _dialogService = _serviceResolver->Get<IGeneralDialogService>();
    _handshakeState = HandshakeLoopState::TryHandshake;
    _connectionHandler = MakeOwned<ConnectionHandler>();
    _connectionHandler->Init(nullptr);
    while (_handshakeState != HandshakeLoopState::CanContinue) {
        // While the dialog is open the state is only polled, so a press takes effect up to a
        // second later.
        if (_handshakeState == HandshakeLoopState::DisconnectedOnHold) {
            co_yield RealSeconds(1);
            continue;
        }
        Routine asking = _connectionHandler->SendRequest(
            RequestType::GetVersion, {this, &GameConnector::HandleHandshakeResponse});
        // By the end of this wait the callback has moved the state off TryHandshake, to
        // CanContinue or to a hold, so the server isn't asked again without a press of Retry.
        co_yield asking;
    }
    Console::Log("Handshake end ------------");
}

void GameConnector::HandleHandshakeResponse(RequestResult result, const std::string& response) {
    Console::Log(fmt::format("HandleHandshakeResponse (result={})\nresponse={}", EnumText(result),
                             Masked(response)));
    if (result != RequestResult::Ok) return HandleErrorResponse(result, response);
    _handshakeState = HandshakeLoopState::CanContinue;
    Console::Log("HandleGetVersionResponse - no update required");
}

void GameConnector::HandleErrorResponse(RequestResult result, const std::string& response) {
    Console::Log(fmt::format("GameConnector.HandleErrorResponse (result={})\nresponse: {}",
                             EnumText(result), Masked(response)));
    if (result == RequestResult::NoInternet)
        return ShowDialog(
            "Connection Error",
            "Unable to connect with server. Check you internet connection and try again");
    if (result == RequestResult::CantReachServer)
        return ShowDialog(MaintenanceTitle, MaintenanceMessage);
    // Only this result comes with an error object in its text, so the parsing below must stay
    // behind this check.
    if (result != RequestResult::OkWithErrorInside) return ShowDialog("", "");

    const ServerErrorData error = ServerErrorData::Of(response);
    Console::Log("Handling server error message: " + Masked(error.ToString()));
    // Any other code means maintenance, also the 0 that stays when the text can't be read. With
    // ClientMustUpdate the message is shown as the url.
    if (error.code != ServerErrorData::ClientMustUpdate)
        return ShowDialog(MaintenanceTitle, MaintenanceMessage);
    ShowDialog(error.title,
               "You must update your game - update initiated (url=" + error.message + ").");
}

void GameConnector::ShowDialog(const std::string& title, const std::string& message) {
    // Comes before the dialog is shown, so that it can't overwrite the choice of a button.
    _handshakeState = HandshakeLoopState::DisconnectedOnHold;
    // The handler runs long after this method has returned, hence next is captured by value.
    const auto button = [this](const char* caption, HandshakeLoopState next) {
        return std::make_shared<DialogButtonData>(
            caption, Handler<>(this, [this, next] { _handshakeState = next; }));
    };
    GeneralDialogData data;
    data.title = title;
    data.message = message;
    // Nothing but the two buttons lifts the hold; a dialog closed in another way would leave the
    // start-up waiting for good.
    data.hasCloseButton = false;
    data.buttons = {button("Retry", HandshakeLoopState::TryHandshake),
                    button("Continue without handshake", HandshakeLoopState::CanContinue)};
    _dialogService->Show(data, true, false, false);
}

}  // namespace game
