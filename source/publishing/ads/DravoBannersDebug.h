#pragma once

#include "publishing/sdk/DravoSingleton.h"

namespace game {

// Stands for the SDK's banner in the developers' tools.
class DravoBannersDebug : public DravoSingleton<DravoBannersDebug> {
public:
    void OnEnable() override;
    void OnDisable() override;

    bool Show();
    void Hide();
    bool IsActive() const { return _active; }
    static float GetAdHeight() { return _AdHeight; }

private:
    void Draw();

    static constexpr float _AdHeight = 60;
    bool _active = false;
};

}  // namespace game
