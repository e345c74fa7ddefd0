#pragma once

#include <map>
#include <string>
#include <typeindex>
#include <vector>

#include "core/tasks/IEnumerableAction.h"
#include "engine/resource/Resource.h"
#include "kernel/services/IService.h"

namespace game {

using ResourcePtr = std::shared_ptr<Resource>;

// Gives resources by name, at once.
class IResourceLibrary {
public:
    virtual ~IResourceLibrary() = default;

    // None when there is no such resource of that type. Cascading looks through the framework's
    // folders first.
    template <class T>
    std::shared_ptr<T> GetResource(const std::string& name, bool isCascading = false) {
        return std::static_pointer_cast<T>(GetResource(name, typeid(T), isCascading));
    }
    virtual ResourcePtr GetResource(const std::string& name, std::type_index type,
                                    bool isCascading) = 0;
};

// Loads resources by name, now or as a task, from wherever the game keeps them.
class IAssetManager : public virtual IService, public virtual IResourceLibrary {
public:
    using Loaded = std::map<std::string, ResourcePtr>;

    template <class T>
    TaskPtrOf<ResourcePtr> LoadResource(const std::string& path) {
        return LoadResource(path, typeid(T));
    }
    virtual TaskPtrOf<ResourcePtr> LoadResource(const std::string& path, std::type_index type) = 0;
    // Loads several and hands them over by name.
    virtual void LoadResources(const std::vector<std::string>& resourceNames,
                               Handler<const Loaded&> handler) = 0;
    // Routines that bring the named bundles, or those that hold the named resources, into memory.
    virtual RoutineFactory GetBundleCacher(const std::vector<std::string>& bundleNames) = 0;
    virtual RoutineFactory GetResourceCacher(const std::vector<std::string>& resourceNames) = 0;
};

}  // namespace game
