#pragma once

#include "core/Namespace.h"
#include "engine/ui/Text.h"

namespace game {

// The "+N" that rises where a star arrives.
class GameJumpScore : public Component {
public:
    void Describe(Fields& fields) override;
    // Hidden on its way, it is over.
    void OnDisable() override { GetObject().Destroy(); }

    static Ref<GameJumpScore> Create(int score, Transform& parent);
    void SetScore(int score);
    void Play();

private:
    Routine Rise();

    Ref<Text> m_Text;
};

}  // namespace game
