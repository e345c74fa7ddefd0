/*
 * Makes the wardrobe's classes known to the program in two steps. AddWardrobeTypes lists the scene
 * managers, controls and buttons with Types; AddWardrobeBindings declares the signals through
 * which they reach each other, in two groups that go through different binders. Before binding
 * anything it resets what is kept outside the bindings, so that a second run begins like the
 * first.
 */
#include "wardrobe/WardrobeTypes.h"

#include "engine/object/Types.h"
#include "kernel/ioc/ContextBindings.h"
#include "wardrobe/dressup/DressButtonState.h"
#include "wardrobe/dressup/DressChangeSceneButton.h"
#include "wardrobe/dressup/DressColorControl.h"
#include "wardrobe/dressup/DressSceneManager.h"
#include "wardrobe/dressup/DressUIControl.h"
#include "wardrobe/facemorph/GameFaceMorphScene.h"
#include "wardrobe/gowndesign/GownDesignListUIControl.h"
#include "wardrobe/gowndesign/GownDesignNextButton.h"
#include "wardrobe/gowndesign/GownDesignRulerAnim.h"
#include "wardrobe/gowndesign/GownDesignSceneManage.h"
#include "wardrobe/gowndesign/GownDesignToolDrag.h"
#include "wardrobe/gowndesign/GownDesignUIControl.h"
#include "wardrobe/gowns/GownDesignData.h"

namespace game {
void AddWardrobeTypes() {
    Types::Add<DressSceneManager>();
    Types::Add<DressUIControl>();
    Types::Add<DressCategoryButton>();
    Types::Add<DressButtonState>();
    Types::Add<DressItemButton>();
    Types::Add<DressPlayerItemButton>();
    Types::Add<DressChangeSceneButton>();
    Types::Add<DressColorControl>();
    // Has no include of its own above: its header comes in with DressColorControl.h.
    Types::Add<DressColorButton>();
    Types::Add<GameFaceMorphScene>();
    Types::Add<FaceMorphCategoryButton>();
    Types::Add<FaceMorphItemButton>();
    Types::Add<GownDesignSceneManage>();
    Types::Add<GownDesignUIControl>();
    Types::Add<GownDesignListUIControl>();
    Types::Add<GownDesignCategoryButton>();
    Types::Add<GownDesignItemButton>();
    Types::Add<GownDesignCorsageButton>();
    Types::Add<GownDesignFabricButton>();
    Types::Add<GownDesignNextButton>();
    Types::Add<GownDesignToolDrag>();
    Types::Add<GownDesignRulerAnim>();
}

void AddWardrobeBindings() {
    // What an earlier run in this program left behind.
    MorphTypeExtensions::Reset();
    GownDesignData::Reset();

    // The colour bar depends on these four: DressColorControl listens to three of them, and
    // DressColorButton dispatches DressSceneChangeDress when a colour is put on.
    AddLocal<DressColorInitSignal, DressColorBarShowSignal, DressSceneChangeDress,
             DressSceneCategoryBtnClick>(GameBindings::BindSceneSignal);
    AddLocal<GownDesignMeasureUIControlSignal, GownDesignStepUIControlSignal,
             GownDesignMeasureStepFinishSignal, GownDesignStepFinishSignal, GownDesignAnimSignal>(
        GameBindings::BindCustomClass);
}

}  // namespace game
