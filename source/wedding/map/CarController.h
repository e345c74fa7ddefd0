#pragma once

#include <vector>

#include "engine/routine/Routine.h"
#include "presentation/views/GameView.h"

namespace game {

// A car that drives up and down the street, with another speed after each turn.
class CarController : public GameView {
public:
    void Describe(Fields& fields) override;
    void Init();
    // To the left it drives on the far lane, to the right on the near one.
    void ChangeDir();

protected:
    void AddListeners() override;

private:
    Routine MoveCar();

    float m_Speed = 300;  // in units of the street a second
    float mSpeed = 0;     // the present one
    bool m_MoveRight = true;
    std::vector<Ref<SceneObject>> m_tyres;
};

// Follows a car without turning with it.
class CarPosition : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

private:
    Ref<Transform> m_CarTargetTrans;
};

}  // namespace game
