#pragma once

#include "game/utilities/GameServices.h"
#include "presentation/views/GameView.h"

namespace game {

// A view that can ask for more of the game's objects than it was injected with.
class FNGameView : public GameView {
protected:
    // None before the contexts stand.
    static InjectionBinder* injectionBinder() {
        GameContext* context = FindGameContext();
        return context ? &context->Injections() : nullptr;
    }
};

}  // namespace game
