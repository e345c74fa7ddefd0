#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"

// The stages of a scene switch as signals, each with the scene's name, for whoever wants to bind
// and dispatch them; ISceneManager has them as events.
namespace game {

class SceneRequestedSignal : public Signal<std::string> {};
class SceneLoadStartedSignal : public Signal<std::string> {};
class SceneTransitionOutStartedSignal : public Signal<std::string> {};
class SceneTransitionOutEndedSignal : public Signal<std::string> {};
class SceneTransitionInStartedSignal : public Signal<std::string> {};
class SceneTransitionInEndedSignal : public Signal<std::string> {};

}  // namespace game
