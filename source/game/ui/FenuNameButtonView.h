#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/object/Operations.h"
#include "engine/ui/PointerEvent.h"
#include "kernel/services/IBackButtonService.h"
#include "presentation/views/GameView.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

// A button with a name was clicked; and the button of that name is to be clicked.
class GameCommonNameButtonSignal : public Signal<std::string> {};
class HandleCommonNameButtonSignal : public Signal<std::string> {};

// A button that is wired up in the level's file: it tells its name when it is clicked, by a finger,
// by its name, by the back key or by itself after some time, and can turn its picture over.
class FenuNameButtonView : public GameView,
                           public IBackButtonListener,
                           public IPointerClickHandler,
                           public IPointerDownHandler,
                           public IPointerUpHandler {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnDisable() override;

    void OnPointerClick(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void SubscribeToBackButtonEvent() override;
    void UnSubscribeFromBackButtonEvent() override;
    bool HandleBackButtonPress() override;

    // Whatever clicked it.
    void OnButtonClicked();

protected:
    void OnRegister() override;
    void OnUnRegister() override;

private:
    void HandleNameButtonEvent(const std::string& name);
    void SetSpriteStatus(bool on);
    bool enableButton() const;
    Routine AutoButtonClick();

    Ref<IBackButtonService> backButtonService;
    Ref<GameCommonNameButtonSignal> nameButtonSignal;
    Ref<HandleCommonNameButtonSignal> handleNameButtonSignal;

    std::string selfButtonName = "NoName";
    bool handleBackButton = false;
    // By fingers, and by itself.
    bool handleClick = true;
    bool handleNameSignal = false;

    bool handleScale = true;
    glm::vec3 toScale{1.1f}, fromScale{1};
    bool m_isGrown = false;

    bool handleEvents = false;
    std::vector<Call> targetEvent;

    bool handleImage = false;
    std::shared_ptr<Sprite> toSprite, recordSprite;
    Ref<Image> selfImage;
    bool isOn = false;

    // Takes no clicks for so many seconds at first.
    float disableButtonTime = 0;
    double m_readyTime = 0;
    bool autoWorkClick = false;
    float autoWorkTime = 5;
    RoutineHandle m_autoClick;
};

}  // namespace game
