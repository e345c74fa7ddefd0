/*
 * Completes a task around a resource that is either handed over ready or loaded inside Start.
 * Start settles resource and state before it tells the listeners, and StartLater calls it after
 * one frame for tasks nobody has started.
 */
#include "presentation/assets/ResourceLoader.h"

#include "core/logging/ModuleLog.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Clock.h"

namespace game {

static const ModuleLog Log(LoggerModules::SceneManager);

ResourceLoader::ResourceLoader(const std::string& path, ResourcePtr resource)
    : m_resource(std::move(resource)) {
    m_name = "ResourceLoader:" + (m_resource ? m_resource->GetName() : path);
    m_startTime = Clock::Time();
    m_progress = 1;
}

ResourceLoader::ResourceLoader(const std::string& path, std::type_index type)
    : ResourceLoader(path, nullptr) {
    m_asset = path;
    m_type = type;
}

TaskPtr ResourceLoader::Start(float) {
    // Holds the task while listeners run, since one of them may drop the last other reference.
    const TaskPtr self = shared_from_this();
    if (!m_asset.empty() && !m_resource) {
        m_resource = Resources::Load(m_asset, m_type);
        if (!m_resource)
            CoreLogger::LogWarning("EngineResourceManager",
                                   "resource " + m_asset + " not found in project!");
    }
    m_startTime = Clock::Time();
    m_state = TaskState::Done;
    RaiseDone(TaskEnding::Done);
    // Without a resource only the ending is raised, so a listener to the result alone hears
    // nothing.
    if (m_resource) m_resultSet.Invoke(m_resource);
    return self;
}

void ResourceLoader::Cancel() {
    Log.Warning("resource loader {} received Cancel, which is not supported!", m_name);
}

Routine ResourceLoader::StartLater(std::shared_ptr<ResourceLoader> loader) {
    co_yield NextFrame;
    // A task started during that frame is no longer Ready, so its listeners aren't called twice.
    if (loader->State() == TaskState::Ready) loader->Start(-1);
}

}  // namespace game
