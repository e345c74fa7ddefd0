#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace game {

// How a movement goes on when it has come to its end.
enum class TweenLoop { Once, Repeat, PingPong };

// Moves, turns and scales an object once its level begins.
class UIAutoTransform : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

private:
    struct Part {
        bool change = false;
        bool isLocal = true;
        // Whether it begins somewhere else than where the object is.
        bool forceStart = false;
        glm::vec3 start{0}, end{0};
        float time = 1;
        Ease ease = Ease::Linear;
        TweenLoop loop = TweenLoop::Once;

        // The fields bear the part's name, with a capital letter or without.
        void Describe(Fields& fields, const std::string& name, const std::string& capital);
        void Apply(Tween& tween) const;
    };

    Ref<SceneObject> tweenTarget;
    Part m_position, m_rotation, m_scale;
};

}  // namespace game
