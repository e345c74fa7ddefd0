#pragma once

#include "core/Namespace.h"
#include "engine/ui/Image.h"

namespace game {

// Lets a drop fall from wet hair now and then, for as long as its water is there.
class HairSalonDropWaterControl : public Component {
public:
    void OnCreate() override;
    void OnFrame() override;
    void OnDisable() override;

    float hzTime = 2;  // seconds from one to the next

private:
    void EndFall();

    Ref<Image> img;
    float hasTime = 0;
    bool running = false;
};

}  // namespace game
