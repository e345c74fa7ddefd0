#pragma once

#include <string>
#include "presentation/views/GameView.h"

#include "engine/ui/Text.h"

namespace game {

// A number that rises and fades away.
class FlyNumberControl : public GameView {
public:
    void Describe(Fields& fields) override;
    // Hidden on its way, it is over.
    void OnDisable() override { GetObject().Destroy(); }

    static Ref<FlyNumberControl> Create(const std::string& pText, Transform& pParent, bool pIsAdd);
    void Init(const std::string& pText, bool pIsAdd);

private:
    Routine Play();

    Ref<Text> m_text;
};

}  // namespace game
