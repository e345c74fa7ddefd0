#pragma once

#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "kernel/services/IService.h"

namespace game {

// The base of services that are components of the kernel's object. Subclasses put their
// initialisation into InitService, and may resolve other services there.
class ComponentService : public Component, public virtual IService {
public:
    TaskPtr GetInitializer(IServiceResolver& resolver) override;
    virtual Routine InitService(IServiceResolver& resolver);

protected:
    Ref<ITaskFactory> _taskFactory;
};

// The base of plain services whose initialisation ends at once.
class NullService : public Object, public virtual IService {
public:
    TaskPtr GetInitializer(IServiceResolver& resolver) override;
};

}  // namespace game
