#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/SceneObject.h"

namespace game {

// What a scene does with the main character, whoever that is.
class IMainCharacter {
public:
    virtual ~IMainCharacter() = default;
    // Makes the character when it is missing, or is not the current one.
    virtual void InitMainCharacter() = 0;
    // Back to where a scene begins; and out of sight at its end.
    virtual void SaveState() = 0;
    virtual void LoadState() = 0;
    // None when there is none.
    virtual Ref<SceneObject> MainCharacterObject() = 0;
    // With its shadow.
    virtual void ShowMainCharacter(bool show) = 0;
    virtual void SetMainAnimator(const std::string& controllerName) = 0;
    virtual void StopMainCharacterSound() = 0;
};

}  // namespace game
