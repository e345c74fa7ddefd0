#pragma once

#include <string>
#include <vector>

#include "core/tasks/TaskFactory.h"
#include "kernel/boot/IGameApplication.h"
#include "presentation/scenes/SceneExit.h"

namespace game {

// Leads one scene: it has started when its entries are done, and may be unloaded when its exits
// have run. It is the scene's dispatcher, routine host and task factory.
class SceneController : public TaskFactory,
                        public virtual ISceneController,
                        public IResourceLibrary,
                        public IBackButtonListener {
public:
    // That of the current scene; where it has none, the kernel.
    static Ref<ISceneController> Current();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnDestroy() override;

    engine::Transform& Transform() override { return GetTransform(); }
    std::string SceneName() const override;
    Ref<IDispatcher> Dispatcher() override { return this; }
    Ref<ITaskFactory> TaskFactory() override { return this; }
    Ref<ICoroutineFactory> CoroutineFactory() override { return this; }

    // Refused while the scene waits for its entries, or runs its exits.
    bool AddEntry(Ref<ISceneEntry> entry);
    bool AddExit(Ref<ISceneExit> sceneExit) override;
    bool ReadyToRun() const { return m_readyToRun; }
    void PrepareToUnload() override;
    bool ReadyToUnload() override { return m_readyToUnload; }
    void OnSceneClosing() override;
    // The scene goes on after its exits: the one that was to follow can't come.
    void Resume();
    Event<>& SceneStarted() { return m_sceneStarted; }

    using IResourceLibrary::GetResource;
    // From the resource libraries of the scene, once it has started.
    ResourcePtr GetResource(const std::string& name, std::type_index type,
                            bool isCascading) override;

    void SubscribeToBackButtonEvent() override;
    void UnSubscribeFromBackButtonEvent() override;
    bool HandleBackButtonPress() override;

    bool handleBackButton = true;
    std::string sceneName;

private:
    Routine StartScene();
    Routine RunExits();

    std::vector<Ref<ISceneExit>> m_pendingExits;
    std::vector<Ref<ISceneEntry>> m_pendingEntries;
    std::vector<Ref<IResourceLibrary>> m_resourceLibraries;
    Event<> m_sceneStarted;
    bool m_readyToUnload = false;
    bool m_readyToRun = false;
    bool m_inEntry = false;
    bool m_inExit = false;
};

}  // namespace game
