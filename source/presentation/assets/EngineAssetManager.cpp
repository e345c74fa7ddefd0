#include "presentation/assets/EngineAssetManager.h"

#include "core/logging/ModuleLog.h"
#include "core/tasks/BaseTask.h"
#include "core/tasks/EnumerableAction.h"
#include "engine/routine/Clock.h"
#include "kernel/boot/GameApplication.h"

namespace game {

static const ModuleLog Log(LoggerModules::SceneManager);

// A task over a resource that is there already: it ends whenever it is started.
class EngineAssetManager::ResourceLoader : public BaseTask, public ITaskOf<ResourcePtr> {
public:
    ResourceLoader(const std::string& path, ResourcePtr resource)
        : m_resource(std::move(resource)) {
        m_name = "ResourceLoader:" + (m_resource ? m_resource->GetName() : path);
        m_startTime = Clock::Time();
        m_progress = 1;
    }

    using BaseTask::Cancel;
    using BaseTask::Start;
    TaskPtr Start(float) override {
        const TaskPtr self = shared_from_this();
        m_startTime = Clock::Time();
        m_state = TaskState::Done;
        RaiseDone(TaskEnding::Done);
        if (m_resource) m_resultSet.Invoke(m_resource);
        return self;
    }
    void Cancel() override {
        Log.Warning("resource loader {} received Cancel, which is not supported!", m_name);
    }
    TaskEnding Handle() override { return TaskEnding::Done; }
    const ResourcePtr& Result() const override { return m_resource; }
    Event<const ResourcePtr&>& ResultSet() override { return m_resultSet; }

    // For results that somebody waits for without starting the task.
    static Routine StartLater(std::shared_ptr<ResourceLoader> loader) {
        co_yield NextFrame;
        if (loader->State() == TaskState::Ready) loader->Start(-1);
    }

private:
    ResourcePtr m_resource;
    Event<const ResourcePtr&> m_resultSet;
};

ResourcePtr EngineAssetManager::LoadLocally(const std::string& name, std::type_index type,
                                            bool isCascading) {
    const bool isAny = type == typeid(Resource);
    ResourcePtr found;
    if (isCascading)
        found = isAny ? GameApplication::LoadFrameworkResource(name)
                      : GameApplication::LoadFrameworkResource(name, type);
    if (!found) found = isAny ? Resources::LoadAny(name) : Resources::Load(name, type);
    if (!found)
        CoreLogger::LogWarning("EngineResourceManager",
                               "resource " + name + " not found in framework paths!");
    return found;
}

TaskPtrOf<ResourcePtr> EngineAssetManager::LoadResource(const std::string& path,
                                                        std::type_index type) {
    const auto loader = std::make_shared<ResourceLoader>(path, GetResource(path, type, false));
    const RoutineFactory starter = [loader] { return ResourceLoader::StartLater(loader); };
    m_owner->StartCoroutine(starter);
    return loader;
}

void EngineAssetManager::LoadResources(const std::vector<std::string>& resourceNames,
                                       Handler<const Loaded&> handler) {
    Loaded loaded;
    for (const std::string& name : resourceNames)
        loaded[name] = GetResource(name, typeid(Resource), false);
    handler(loaded);
}

RoutineFactory EngineAssetManager::GetBundleCacher(const std::vector<std::string>&) {
    return [] { return EnumerableAction::NullAction(); };
}

RoutineFactory EngineAssetManager::GetResourceCacher(const std::vector<std::string>&) {
    return [] { return EnumerableAction::NullAction(); };
}

}  // namespace game
