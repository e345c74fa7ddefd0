#pragma once

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"

// What the framework's parts tell each other, without knowing who listens.
namespace game {

class UpdateItemsSignal : public Signal<> {};
class VibrationSignal : public Signal<> {};
// True to pause, false to go on: something else plays its own sound meanwhile.
class PauseGameMusicSignal : public Signal<bool> {};
// The game is paused or ends: time to think of what the device should remind the player of.
class RequestGeneralLocalNotificationSignal : public Signal<> {};
class ParentalGateClosedSignal : public Signal<> {};

// The buttons of the multiplayer menu.
class RequestMultiplayerInviteSignal : public Signal<> {};
class RequestMultiplayerQuickMatchSignal : public Signal<> {};
class RequestMultiplayerWaitingRoomSignal : public Signal<> {};

// The publishing SDK is ready, or wants the game to begin anew.
class DravoSessionStartSignal : public Signal<> {};
class DravoRestartAppSignal : public Signal<> {};
// Whether a rewarded video is ready to be shown.
class RewardedAdReadySignal : public Signal<bool> {};

}  // namespace game
