#pragma once

#include "data/DataTypes.h"
#include "engine/object/Template.h"
#include "engine/resource/Resources.h"
#include "game/GameTypes.h"
#include "game/data/GameData.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/GameServices.h"
#include "presentation/ModalFixture.h"
#include "support/Player.h"

namespace game {

// A scene of the game that is being played, with its interface, and whatever a test puts on it.
class SceneTest : public ModalFixture {
protected:
    ~SceneTest() override {
        engine.reset();
        GameMainController::Reset();
    }

    // The objects, as in a level file, on the interface of the scene, whose manager may be another.
    void Play(const std::string& objects, const std::string& manager = R"("type": "FNSceneBase")") {
        WriteFile("Levels/MakeUp.level.json", R"({"objects": [{"name": "Scene", "components": [{)" +
                                                  manager + R"(}], "children": [
            {"template": "UI/SceneInterface", "children": [{"name": "Canvas_UI", "children": [)" +
                                                  objects + "]}]}]}]}");
        AddDataTypes();
        AddGameTypes();
        AddDataBindings();
        AddGameBindings();
        Start();
        const auto controller = Resources::Load<Template>("LocalFramework/GameMainController");
        BindValue(FindGameContext()->Injections(),
                  World::Instantiate(*controller, &kernel->Transform())
                      .GetComponent<GameMainController>());
        Enter("MakeUp");
    }
    void Enter(const std::string& level) {
        GameMainController::ForgetScene();
        Levels::Load(level);
        Step(3);
    }
    static Ref<GameMainController> Controller() { return GameMainController::Instance(); }
    template <class T>
    static T& Find() {
        const Ref<T> found = World::FindComponent<T>(true);
        if (!found) throw std::runtime_error("The scene has no " + NameOf<T>() + ".");
        return *found;
    }
    template <class T, class... A>
    static void Tell(A... values) {
        FindGameService<T>()->Dispatch(values...);
    }
};

}  // namespace game
