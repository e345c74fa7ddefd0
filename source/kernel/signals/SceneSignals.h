#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"

// The way from one scene to the next, as the scene manager reports it, each with the scene's name.
namespace game {

class SceneRequestedSignal : public Signal<std::string> {};
class SceneTransitionOutStartedSignal : public Signal<std::string> {};
class SceneTransitionOutEndedSignal : public Signal<std::string> {};
class SceneLoadStartedSignal : public Signal<std::string> {};
class SceneTransitionInStartedSignal : public Signal<std::string> {};
class SceneTransitionInEndedSignal : public Signal<std::string> {};

}  // namespace game
