#pragma once

#include <string>

#include "core/document/DataElement.h"
#include "core/tasks/ICoroutineFactory.h"
#include "core/tasks/IDispatcher.h"
#include "core/tasks/ITaskFactory.h"
#include "engine/object/SceneObject.h"
#include "kernel/boot/IModule.h"
#include "kernel/services/IAssetManager.h"
#include "kernel/services/IBackButtonService.h"
#include "kernel/services/ILocalNotificationServices.h"
#include "kernel/services/IModalityManager.h"
#include "kernel/services/ISceneManager.h"

namespace game {

// How a popup ended.
enum class PopupEndResult { Unknown = 0, Fail = 1, ContentConsumed = 2, Close = 3, NoContent = 4 };
struct PopupResult {
    PopupEndResult Result = PopupEndResult::Unknown;
    Ref<Object> Payload;

    PopupResult() = default;
    explicit PopupResult(PopupEndResult result) : Result(result) {}
};
using PopupResultHandler = Handler<ModalHandlePtr, PopupResult>;
using PopupHandleReceiver = Handler<ModalHandlePtr>;

// The application's own events. Code outside the kernel listens here.
class IApplicationEvents {
public:
    virtual ~IApplicationEvents() = default;
    virtual Event<>& GainedFocus() = 0;
    virtual Event<>& LostFocus() = 0;
    virtual Event<>& Paused() = 0;
    // With the seconds that the pause has lasted.
    virtual Event<float>& Resumed() = 0;
    virtual Event<>& Quit() = 0;
    // With the level's index.
    virtual Event<int>& LevelLoaded() = 0;
};

class IConfigurationService : public virtual IService {
public:
    virtual DataElement GetConfiguration(const std::string& id) = 0;
};

// A step that a scene takes before it ends: the routine is run to its end.
class ISceneExit {
public:
    virtual ~ISceneExit() = default;
    virtual RoutineFactory ExitSequence() = 0;
};

// Something with a place in the level.
class ITransform {
public:
    virtual ~ITransform() = default;
    virtual engine::Transform& Transform() = 0;
};

// What can lead a scene to its end. The kernel stands in where there is no other.
class ISceneController : public virtual ITransform {
public:
    virtual std::string SceneName() const = 0;
    virtual Ref<IDispatcher> Dispatcher() = 0;
    virtual bool AddExit(Ref<ISceneExit> sceneExit) = 0;
    virtual void PrepareToUnload() = 0;
    virtual bool ReadyToUnload() = 0;
    virtual void OnSceneClosing() = 0;
    virtual Ref<ITaskFactory> TaskFactory() = 0;
    virtual Ref<ICoroutineFactory> CoroutineFactory() = 0;
};

class IComponentContainer {
public:
    virtual ~IComponentContainer() = default;
    template <class T>
    Ref<T> GetComponent() {
        return KernelObject().GetComponent<T>();
    }
    // The kernel's own object, for the components beside it.
    virtual SceneObject& KernelObject() = 0;
};

// The kernel: the application's services, factories and events.
class IGameApplication : public virtual ISceneController, public virtual IComponentContainer {
public:
    virtual Ref<IAssetManager> AssetManager() = 0;
    virtual Ref<ILocalNotificationServices> NotificationServices() = 0;
    virtual Ref<ISceneManager> SceneManager() = 0;
    virtual Ref<IGeneralDialogService> GeneralDialog() = 0;
    virtual Ref<IBackButtonService> BackButtonService() = 0;
    virtual Ref<IModalityManager> ModalityManager() = 0;
    virtual IApplicationEvents& ApplicationEvents() = 0;
    virtual Ref<IConfigurationService> Configuration() = 0;
    virtual Ref<IServiceResolver> ServiceResolver() = 0;
    virtual Ref<IModuleContainer> ModuleContainer() = 0;
    // Set when the contexts' start-up has come to its end.
    virtual bool IocServicesInitDone() const = 0;
    virtual void SetIocServicesInitDone(bool done) = 0;
    virtual const game::PopupResultHandler& PopupResultHandler() = 0;
};

}  // namespace game
