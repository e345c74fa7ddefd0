#pragma once

#include <typeindex>

#include "core/tasks/BaseTask.h"
#include "kernel/services/IAssetManager.h"

namespace game {

// A task over a resource of the game's own: it ends whenever it is started, and the resource is
// there from then on at the latest.
class ResourceLoader : public BaseTask, public ITaskOf<ResourcePtr> {
public:
    // Over one that was loaded before, or couldn't be.
    ResourceLoader(const std::string& path, ResourcePtr resource);
    // Over one that is loaded at the start.
    ResourceLoader(const std::string& path, std::type_index type);

    using BaseTask::Cancel;
    using BaseTask::Start;
    TaskPtr Start(float timeout) override;
    // Not supported.
    void Cancel() override;
    TaskEnding Handle() override { return TaskEnding::Done; }
    const ResourcePtr& Result() const override { return m_resource; }
    Event<const ResourcePtr&>& ResultSet() override { return m_resultSet; }

    // For results that somebody waits for without starting the task.
    static Routine StartLater(std::shared_ptr<ResourceLoader> loader);

private:
    std::string m_asset;  // to be loaded
    std::type_index m_type = typeid(Resource);
    ResourcePtr m_resource;
    Event<const ResourcePtr&> m_resultSet;
};

}  // namespace game
