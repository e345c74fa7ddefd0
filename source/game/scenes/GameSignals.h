#pragma once

#include <string>

#include "data/economy/AssetCategoryType.h"
#include "engine/ioc/Signal.h"
#include "engine/object/Color.h"
#include "game/ids/GameSceneID.h"

// What the scenes of the game tell each other.
namespace game {

// A scene switch has come to its end.
class GameLoadLevelFinishedSignal : public Signal<> {};
// Holds a running switch after its level has loaded, or lets it go on.
class GameKeepTransitionSignal : public Signal<bool> {};
class SceneStatusChangedSingal : public Signal<SceneStatus> {};
// The scene ends: its progress is to be kept.
class SceneProcessSaveSignal : public Signal<> {};

// Every popup is to close; and one has closed, with its key.
class FNPopupViewCloseSignal : public Signal<> {};
class OnPopupClosedSingnal : public Signal<std::string> {};

// Stars for the scene's progress bar.
class ProcessBarAddSignal : public Signal<int> {};
enum class NextButtonState { Null = 0, Next = 1, Complete = 2 };
class NextButtonEnableSingal : public Signal<bool> {};
class NextButtonStateSingal : public Signal<NextButtonState> {};
// The step that a scene of several steps has come to.
class SceneStepSingal : public Signal<int> {};
// A hint is to be shown now.
class ShowPromptBubbleSignal : public Signal<> {};
// Whether a rewarded video can be had has changed.
class UpdateRvButtonSignal : public Signal<> {};
class GameShowRateUsSignal : public Signal<> {};

class ShowOrHideToolTipSignal : public Signal<AssetCategoryType, bool> {};

// Covers the screen with a colour within so many seconds, and uncovers it.
class ShowUISplashScreenSignal : public Signal<Color, float> {};
class HideUISplashScreenSignal : public Signal<float> {};

}  // namespace game
