#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/CoreTypes.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "kernel/KernelFixture.h"
#include "kernel/KernelTypes.h"
#include "kernel/services/IDravoCoreServices.h"
#include "kernel/services/NullServices.h"
#include "presentation/PresentationTypes.h"
#include "presentation/assets/EngineAssetManager.h"
#include "presentation/modals/AppModalHandle.h"
#include "presentation/modals/BackButtonService.h"
#include "presentation/scenes/EngineSceneManager.h"
#include "support/Folders.h"

namespace game {

// The game's kernel with its own content, and no scene.
class ModalFixture : public KernelTest {
protected:
    ModalFixture() {
        moreContent = {projectFolder + "/content/*", projectFolder + "/build/content"};
    }
    // Ends the engine while the Sdk object, which is bound by address, still exists.
    ~ModalFixture() override { engine.reset(); }

    // After the test's files are written.
    void Start() {
        StartEngine();
        Application::SetScreen(1024, 768, 0);
        AddCoreTypes();
        AddKernelTypes();
        AddPresentationTypes();
        AddKernelBindings();
        AddPresentationBindings();
        // Has to come before the application is created, which takes its managers from here.
        GameApplication::SetDefaults(std::make_shared<Defaults>());
        kernel = GameApplication::CreateInstanceSync();
        const Ref<IocRoot> root = kernel->ModuleContainer()->Get<IocRoot>();
        BindValue<IDravoCoreServices>(root->context->Injections(), &sdk);
        // The same object is kept for the tests and bound for the modals, so listeners of both
        // meet in one service.
        back = &root->GameRoot()->GetObject().AddComponent<BackButtonService>();
        BindValue<IBackButtonService>(root->context->Injections(), back);
        Step(2);
    }

    // The modals that are seen, the lowest first, behind a "#" when the mask is shown.
    static std::string Seen() {
        // The order of the children is the order of drawing, so the last name is the uppermost
        // modal: a mask below the settings gives "#SettingsModal".
        std::string seen;
        for (const Transform* modal : World::Find("DialogCanvas")->GetTransform().GetChildren())
            if (modal->GetObject().IsActive())
                seen += modal->GetName() == "Mask" ? "#" : modal->GetName();
        return seen;
    }
    void PressBack() {
        Input::Press(Key::Escape);
        // The key is noticed in the next frame, so one has to pass before the outcome can be
        // checked.
        Step(1);
    }

    struct Sdk : Object, IDravoCoreServices {
        // When this returns true the press is used up, and the listeners aren't asked.
        bool OnBackPressed() override { return takesPress; }
        bool takesPress = false;
    };

    Sdk sdk;
    Ref<GameApplication> kernel;
    Ref<BackButtonService> back;

private:
    struct Defaults : KernelDefaults {
        Owned<Object> MakeSceneManager() override { return MakeOwned<EngineSceneManager>(); }
        Owned<Object> MakeAssetManager(Ref<ICoroutineFactory> host) override {
            return MakeOwned<EngineAssetManager>(std::move(host));
        }
        Owned<Object> MakeNotifications() override { return MakeOwned<NullShareServiceProvider>(); }
        void AddFallbacks(ServiceResolver& resolver, Ref<ICoroutineFactory> host) override {
            // The function keeps its own reference to the host, since it may run after
            // AddFallbacks has returned.
            resolver.AddProvider<EngineAssetManager, IAssetManager>(
                [host] { return MakeOwned<EngineAssetManager>(host); });
        }
    };
};

}  // namespace game
