#pragma once

#include "characters/FNCharacterManager.h"
#include "characters/GestureSignals.h"
#include "engine/ui/ScrollView.h"
#include "game/scenes/FNSceneBase.h"
#include "wardrobe/facemorph/FaceMorphButtons.h"

namespace game {

// What the bride does while her face is chosen: four times nothing special, then a pose.
class FaceMorphBrideAnimData : public ISceneAnimationData {
public:
    AnimationPtr GetNextAnimData() override;
    AnimationPtr GetTouchData(CharacterPart) override;
    AnimationPtr GetPose();
    // Whether she does nothing special right now. Her poses' clips end with a long rest, which
    // counts too.
    bool IsStandingBy() const;

private:
    double m_poseEnds = 0;
    int m_standbys = 0;
};

// The scene in which the player chooses the bride's skin, face, eyes, nose and mouth.
class GameFaceMorphScene : public FNSceneBase {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;
    void PlayStart() override;
    void PlayEnd() override;

private:
    void OnCategoryButtonClicked(FNButton& button);
    void OnItemButtonClicked(FNButton& button);
    void OnDrag(DragGesture gesture);
    void ShowItems(FaceMorphType category);
    void ShowFinery(bool show);
    void TurnBack();
    Ref<FNCharacterControl> Bride() const { return m_CharacterManager->MainCharacter; }

    Ref<FNCharacterManager> m_CharacterManager;
    Ref<DragGestureSignal> m_DragSignal;
    Ref<ScrollView> m_ItemList;
    std::shared_ptr<FaceMorphBrideAnimData> m_animData;
    std::vector<Ref<FaceMorphItemButton>> m_items;
    glm::vec3 m_restingAngles{0};
    bool m_isCategoryChanged = false;
    bool m_isTurning = false;
};

}  // namespace game
