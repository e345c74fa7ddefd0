#pragma once

#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/resource/Resources.h"
#include "engine/ui/Image.h"
#include "game/GameTypes.h"
#include "game/data/GameData.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/GameMainController.h"
#include "support/Folders.h"
#include "support/Player.h"
#include "support/Stage.h"

namespace game {

// A scene that is being played, with nothing on it yet: the interface, and the game's controller
// with its touch lock.
class PlayStage : public Stage {
public:
    PlayStage() : Stage(Options()) {
        AddGameTypes();
        GameMainController::Reset();
        GameData::Reset();
        Canvas().GetObject().SetTag("Canvas_UI");
        const auto source = Resources::Load<Template>("LocalFramework/GameMainController");
        controller = World::Instantiate(*source).GetComponent<GameMainController>();
        controller->gameRecord = &m_record;
        controller->gameData = &GameData::Instance();
        Player::Wait(0.1f);
    }
    ~PlayStage() { GameMainController::Reset(); }

    template <class T>
    T& Add(const std::string& name, const Rect& place, SceneObject* parent = nullptr) {
        SceneObject& object = Stage::Add(name, place, parent);
        object.AddComponent<Image>();
        return object.AddComponent<T>();
    }

    Ref<GameMainController> controller;

private:
    // That of a player who has been here before.
    class Record : public GameRecordStateModel {
    public:
        Record() { _data.appVersion = "9"; }
    };

    static EngineOptions Options() {
        EngineOptions options;
        options.contentFolders = {projectFolder + "/content/*"};
        return options;
    }

    Record m_record;
};

}  // namespace game
