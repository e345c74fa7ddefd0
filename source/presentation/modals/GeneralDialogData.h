#pragma once

#include <string>
#include <vector>

#include "presentation/modals/DialogButtonData.h"

namespace game {

// What the general dialog shows. Empty texts and pictures take no room.
struct GeneralDialogData {
    std::string title = "Title";
    std::string message = "Message";
    std::string imagePrefabPath;
    bool hasCloseButton = true;
    std::vector<DialogButtonPtr> buttons;
};

}  // namespace game
