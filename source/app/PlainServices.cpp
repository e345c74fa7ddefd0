/*
 * Supplies the kernel with the engine's scene and asset managers and with NullNotifications, made
 * directly or, for the two managers, through a resolver's providers.
 */
#include "app/PlainServices.h"

#include "online/NullNotifications.h"
#include "presentation/assets/EngineAssetManager.h"
#include "presentation/scenes/EngineSceneManager.h"

namespace game {

Owned<Object> PlainServices::MakeSceneManager() {
    return MakeOwned<EngineSceneManager>();
}

Owned<Object> PlainServices::MakeAssetManager(Ref<ICoroutineFactory> host) {
    return MakeOwned<EngineAssetManager>(std::move(host));
}

Owned<Object> PlainServices::MakeNotifications() {
    return MakeOwned<NullNotifications>();
}

// Makes no manager yet: each provider makes one when it is called. The host is captured by value,
// so the lambda keeps its own Ref after this method has returned.
void PlainServices::AddFallbacks(ServiceResolver& resolver, Ref<ICoroutineFactory> host) {
    resolver.AddProvider<EngineSceneManager, ISceneManager>(
        [] { return MakeOwned<EngineSceneManager>(); });
    resolver.AddProvider<EngineAssetManager, IAssetManager>(
        [host] { return MakeOwned<EngineAssetManager>(host); });
}

}  // namespace game
