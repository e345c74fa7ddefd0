#pragma once

#include "publishing/sdk/DravoSingleton.h"

namespace game {

// Stands for the SDK's banner in the developers' tools.
class DravoBannersDebug : public DravoSingleton<DravoBannersDebug> {
public:
    static constexpr float Height = 60;

    void OnEnable() override;
    void OnDisable() override;

    bool Show();
    void Hide();
    bool IsActive() const { return _active; }

private:
    void Draw();

    bool _active = false;
};

}  // namespace game
