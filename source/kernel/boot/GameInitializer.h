#pragma once

#include <string>
#include <vector>

#include "core/tasks/ITask.h"
#include "engine/object/Component.h"
#include "kernel/services/IService.h"

namespace game {

class GameApplication;
class ISplashScreen;

// Something of the first scene that must be ready before the kernel starts.
class IApplicationPreInit : public virtual IService {
public:
    virtual Event<bool>& Done() = 0;
    // Starts the preparation; Done goes out once, with the result.
    virtual void Init() = 0;
};

// The entry point of the application, in its first scene: obtains the kernel, starts it, and asks
// for the first scene of the game. With a splash screen below it, all this happens while that one
// shows its pictures.
class GameInitializer : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

    std::string openingScene = "MainMenu";
    // Opens this scene in the place of the level's, at the next start.
    static void OpenInstead(const std::string& scene);
    // Resources that the opening scene needs: since they are named here, they are read with this
    // level, and other cores unpack them while the kernel starts.
    std::vector<std::string> readAhead;

    // Starts the preparing services and reports once, when all of them have.
    class ServiceInitializer : public std::enable_shared_from_this<ServiceInitializer> {
    public:
        std::shared_ptr<ServiceInitializer> Run(
            const std::vector<Ref<IApplicationPreInit>>& services, Handler<bool> doneHandler);
        Event<bool>& Done() { return m_done; }

    private:
        void OnReport(bool result);

        Event<bool> m_done;
        bool _currentResult = true;
        std::size_t _numServices = 0;
        std::size_t _servicesDone = 0;
    };

private:
    static void SwitchTo(const std::string& scene);
    static void Fail();
    void StartDirectly(GameApplication& kernel);
    void StartBehind(ISplashScreen& splash, GameApplication& kernel);
};

}  // namespace game
