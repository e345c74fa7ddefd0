#pragma once

#include <vector>

#include "characters/FNCharacterManager.h"
#include "presentation/views/GameView.h"
#include "wardrobe/dressup/DressColorButton.h"
#include "wardrobe/dressup/DressSignals.h"

namespace game {

// The bar with the colours of what was put on last. A tap puts the same item on in that colour.
class DressColorControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

    void ColorButtonInit(FNDressItemData item);
    void OnCategoryClick(DressCategory category);
    void SetEnable(bool enable);
    void Show();
    void Hide();

protected:
    void AddListeners() override;

private:
    void InitColor();
    void OnColorClick(DressColorButton& button);
    Routine Move(float end, bool colliderEnable);
    void Slide(bool show);

    Ref<DressColorInitSignal> m_ColorInitSignal;
    Ref<DressColorBarShowSignal> m_ShowSingal;
    Ref<DressSceneCategoryBtnClick> dressCategoryClick;
    Ref<FNCharacterManager> m_CharacterManager;
    // Keeps fingers off the colours while they move and are away.
    Ref<SceneObject> m_Collider;
    std::vector<Ref<DressColorButton>> m_buttons;
    DressCategory m_category = DressCategory::None;  // of what is offered
    RoutineHandle m_sliding;
    bool InShow = true;
    bool m_ComesBack = false;  // hidden only while shoes are chosen
    bool Inited = false;
};

}  // namespace game
