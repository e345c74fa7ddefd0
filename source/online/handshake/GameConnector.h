#pragma once

#include <string>

#include "kernel/boot/Module.h"
#include "kernel/services/IModalityManager.h"
#include "online/client/ConnectionHandler.h"

namespace game {

// A kernel module for games that need their server's consent: asks it whether this version may run,
// and holds the start-up until it says so or the player goes on without. Such a kernel has an
// initTimeout of 0, since nobody knows how long that takes.
class GameConnector : public Module {
public:
    enum class HandshakeLoopState { TryHandshake = 0, DisconnectedOnHold = 1, CanContinue = 2 };

    Routine ModuleInitializer() override;

private:
    void HandleHandshakeResponse(RequestResult result, const std::string& response);
    void HandleErrorResponse(RequestResult result, const std::string& response);
    void ShowDialog(const std::string& title, const std::string& message);

    Ref<IGeneralDialogService> _dialogService;
    HandshakeLoopState _handshakeState = HandshakeLoopState::TryHandshake;
    Owned<ConnectionHandler> _connectionHandler;
};

}  // namespace game
