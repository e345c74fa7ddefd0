#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"

namespace game {

// With the name of the modal's object.
class ModalOpenedSignal : public Signal<const std::string&> {};
class ModalClosedSignal : public Signal<const std::string&> {};

// A panel inside a screen wants the screen's own displays hidden, or shown again.
class InnerPopUpHideHudElementsSignal : public Signal<bool> {};

// The player asks for the settings.
class RequestOpenSettingsSignal : public Signal<> {};

}  // namespace game
