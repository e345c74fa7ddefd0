#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Object.h"

namespace game {

// Two facts about the running game; nothing of it is stored.
class GameStateModel : public Object {
public:
    bool GameStarted() const { return _gameStarted; }
    void StartGame() { _gameStarted = true; }
    // The scene that is shown.
    const std::string& CurrentSceneName() const { return _currentSceneName; }
    void StartScene(const std::string& sceneName) { _currentSceneName = sceneName; }

private:
    bool _gameStarted = false;
    std::string _currentSceneName;
};

}  // namespace game
