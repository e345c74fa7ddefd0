#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace game {

// Lets the water run: moves the texture of the object's mesh a little in every frame.
class SeaAnimation : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

private:
    Routine Run();

    float m_Speed = 0.05f;
};

// Bobs up and down, by less than a unit of its parent.
class ShipAnimation : public Component {
public:
    void OnFirstFrame() override;
};

// Sways in the wind.
class TreesAnimation : public Component {
public:
    void OnFirstFrame() override;
};

}  // namespace game
