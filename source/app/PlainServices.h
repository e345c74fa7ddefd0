#pragma once

#include "kernel/boot/GameApplication.h"

namespace game {

// Gives the kernel the plain services of the higher rooms.
class PlainServices : public KernelDefaults {
public:
    Owned<Object> MakeSceneManager() override;
    Owned<Object> MakeAssetManager(Ref<ICoroutineFactory> host) override;
    Owned<Object> MakeNotifications() override;
    void AddFallbacks(ServiceResolver& resolver, Ref<ICoroutineFactory> host) override;
};

}  // namespace game
