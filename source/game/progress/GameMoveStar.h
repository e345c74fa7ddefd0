#pragma once

#include <glm/vec3.hpp>

#include "engine/object/Handler.h"
#include "presentation/views/GameView.h"

namespace game {

// A star of the progress bar. It drops to its waiting place, can be swiped or tapped there, and
// flies to the bar: then, or by itself after a while.
class GameMoveStar : public GameView {
public:
    void OnEnable() override;
    void OnFirstFrame() override;

    // Where it waits, below its parent, and where it flies to, in the world; its value, and the
    // number of its waiting place.
    void init(const glm::vec3& start, const glm::vec3& finish, int starValue, int index);
    // Starts the flight, once.
    void MoveToEnd();

    int m_StatusValue = 0;
    int KeyIndex = 0;
    bool mIsCanPress = false;
    // Its value has reached the bar.
    bool isAdded = false;
    Handler<GameMoveStar&> StartMoveEvent;
    Handler<int> EndMoveEvent;

private:
    Routine Wait();
    Routine Fly();
    void OnTouched();

    glm::vec3 m_StartPos{0};
    glm::vec3 m_EndPos{0};
    bool mIsStarted = false;
    bool mIsFinished = false;
};

}  // namespace game
