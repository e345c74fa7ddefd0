#pragma once

#include <memory>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

// Shows pictures on the object's image one after the other, also while the game's clock stands.
class SpriteAnimaton : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override { StopRoutine(m_Coroutine); }

private:
    Routine Play(double speed);

    float m_Time = 1;  // for all of them
    std::vector<std::shared_ptr<Sprite>> m_Sprites;
    std::size_t m_Index = 1;
    RoutineHandle m_Coroutine;
};

}  // namespace game
