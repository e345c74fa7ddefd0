#pragma once

#include "presentation/views/GameView.h"

namespace game {

class GameData;

// Counts taps on the button that leads to the maker's other apps.
class MoreAppFlurry : public GameView {
public:
    void Inject(Injector& injector) override;
    void Offer(Operations& operations) override;
    void OnClick();

private:
    Ref<GameData> gameData;
};

}  // namespace game
