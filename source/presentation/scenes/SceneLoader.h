#pragma once

#include <memory>

#include "core/tasks/IEnumerableAction.h"
#include "core/tasks/ITask.h"
#include "presentation/scenes/ObjectHider.h"

namespace engine {
class Template;
}

namespace game {

class StringListAsset;

// One thing that a loading scene does before the real scene comes.
class ISceneLoadAction {
public:
    virtual ~ISceneLoadAction() = default;
    virtual RoutineFactory Action() = 0;
    virtual float Progress() const = 0;
    virtual std::string Name() const = 0;
};

// Brings the bundles and resources of its lists into memory.
class ResourcesLoader : public Component, public ISceneLoadAction {
public:
    void Describe(Fields& fields) override;

    RoutineFactory Action() override;
    float Progress() const override { return m_progress; }
    std::string Name() const override { return GetName(); }

    std::vector<std::shared_ptr<StringListAsset>> resourceLists;
    std::vector<std::shared_ptr<StringListAsset>> bundleLists;

private:
    Routine Load();

    float m_progress = 0;
};

// The heart of a loading scene: runs the load actions below it, and then has the real scene loaded.
class SceneLoader : public ObjectHider {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

    // 0 to 1, for a loading bar.
    float Progress() const { return m_progress; }

    std::string realScene;
    std::vector<Ref<SceneObject>> removals;
    bool cleanup = true;
    float minimumTime = 0;
    std::shared_ptr<Template> sceneTransition;
    float loadTimeout = 10;

private:
    Routine Load();
    void OnLoaded(TaskEnding ending);

    float m_progress = 0;
    bool m_loaded = false;
    double m_realStart = 0, m_gameStart = 0;
    std::int64_t m_frameStart = 0;
};

}  // namespace game
