#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/ioc/Signal.h"

// What happens to the application as a whole.
namespace game {

// Once, when the contexts stand: runs the start-up commands.
class StartSignal : public Signal<> {};
// The start-up of the contexts' services is over.
class InitDoneSignal : public Signal<> {};
// A context's object is destroyed.
class OnDestroySignal : public Signal<> {};

// With the scene's name. The first is for scenes that have started, the second for the first one
// that was loaded, the third for every level load.
class StartSceneSignal : public Signal<std::string> {};
class FirstSceneLoadedSignal : public Signal<std::string> {};
class SceneLoadedSignal : public Signal<std::string> {};

class GamePausedSignal : public Signal<> {};
// With the seconds that the pause has lasted.
class GameResumedSignal : public Signal<float> {};
class GameQuitSignal : public Signal<> {};
class FocusLostSignal : public Signal<> {};
class FocusGainedSignal : public Signal<> {};
class OnApplicationPauseSignal : public Signal<bool> {};

}  // namespace game
