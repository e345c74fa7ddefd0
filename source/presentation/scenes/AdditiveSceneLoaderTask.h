#pragma once

#include "presentation/scenes/SceneLoaderTask.h"

namespace game {

// Loads a scene on top of the others, shows it when it is ready, and removes the given objects.
class AdditiveSceneLoaderTask : public SceneLoaderTask {
public:
    // The watermark is the progress at which the level is ready to appear; then the delay runs.
    AdditiveSceneLoaderTask(SceneManager& sceneManager, std::string sceneName, float watermark,
                            std::shared_ptr<Template> sceneTransition,
                            std::vector<Ref<SceneObject>> removals, float delay);

    using SceneLoaderTask::Cancel;
    void Cancel() override { m_cancelled = true; }
    void InvokeDone(TaskEnding ending) override;

protected:
    Routine Controller() override;

private:
    void MakeEffect();
    // Nobody else should load a scene meanwhile.
    void ReportStrangePending() const;

    float m_watermark;
    std::vector<Ref<SceneObject>> m_removals;
    float m_delay;
    bool m_cancelled = false;
    bool m_endedCancelled = false;
};

}  // namespace game
