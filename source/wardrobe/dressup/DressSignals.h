#pragma once

#include "engine/ioc/Signal.h"
#include "game/data/FNDressItemData.h"

// What the parts of the dressing scenes tell each other.
namespace game {

// Something of that category was put on.
class DressSceneChangeDress : public Signal<DressCategory> {};
// The list of that category has come in.
class DressSceneCategoryBtnClick : public Signal<DressCategory> {};
// The item whose colours are to be offered.
class DressColorInitSignal : public Signal<FNDressItemData> {};
// Lets the colour bar slide in or out.
class DressColorBarShowSignal : public Signal<bool> {};

}  // namespace game
