#pragma once

#include <vector>

#include "engine/object/Color.h"
#include "engine/object/Template.h"
#include "game/popups/FNPopupView.h"
#include "wedding/title/GameAgeGateDragView.h"

namespace game {

// Asks for the player's age on a wheel that turns without end: by dragging, by a tap on an age, or
// with two arrows. It is asked once; who doesn't want to tell counts as a small child.
class GameAgeGateManagerView : public FNPopupView {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;
    void Offer(Operations& operations) override;

    void AppearView();
    // Shrinks and closes without an answer.
    void DisappearView();

protected:
    void OnRegister() override;
    void OnButtonClick(FNButton& button) override;
    bool OnBackButtonPress() override;
    void OnShow() override;

private:
    void InitAgeItems();
    void AddItem(int age, const std::string& label);
    void ListenToDrags(GameAgeGateDragView& view);
    // All ages by so much, and round again at the ends.
    void MoveItems(float way);
    void CheckoutItemPos(Transform& item) const;
    void SetItemScaleAndColor(Transform& item) const;
    // The one that stands nearest to a height.
    GameAgeGateDragView& NearestItem(float height) const;
    void SetCurAge();

    void onClickEvent(GameAgeGateDragView& item);
    void onBeginDragEvent(const PointerEvent& event);
    void onDragEvent(const PointerEvent& event);
    void onEndDragEvent(const PointerEvent& event);
    void onClickArrawButton(bool isUp);
    // The height in the wheel of a place on the screen.
    float HeightOf(const PointerEvent& event, glm::vec2 place) const;
    void SaveAge(int age, const char* event);

    int minAge = 0, maxAge = 99;
    int curAge = 6;
    Ref<SceneObject> scaleParent;
    Ref<Transform> scrollRect;
    std::shared_ptr<Template> itemTemplate;
    float itemSizeY = 60;
    // Over the button that confirms, while there is no age to confirm.
    Ref<SceneObject> disableOkButton;
    Ref<GameAgeGateDragView> imageBgUI;
    Color fromColor{1, 1, 1, 0.5f}, toColor = Color::White;
    float clickScrollSpeed = 15, dragScrollSpeed = 15, dragFactor = 10;

    std::vector<Ref<GameAgeGateDragView>> m_items;
    float limitPosY = 0, totalLengthY = 0;
    // How far the wheel still has to glide, and how fast; 0 is at rest.
    float m_wayToGlide = 0, m_glideSpeed = 0;
};

}  // namespace game
