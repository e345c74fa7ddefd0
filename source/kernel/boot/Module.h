#pragma once

#include "core/tasks/TaskFactory.h"
#include "kernel/boot/IModule.h"

namespace game {

// The base of the kernel's modules: each is its own task factory. Subclasses say in
// ModuleInitializer what initialises them.
class Module : public TaskFactory, public IModule {
public:
    void Describe(Fields& fields) override;

    TaskPtr GetInitializer(IModuleContainer& moduleContainer) override;
    void StartModule() override {}
    void StopModule() override {}
    void Terminate() override {}
    void UpdateModule(float) override {}
    int Stage() const override { return loadingStage; }
    virtual Routine ModuleInitializer() = 0;

    int loadingStage = 0;

protected:
    Ref<IModuleContainer> _moduleContainer;
    Ref<IServiceResolver> _serviceResolver;
};

}  // namespace game
