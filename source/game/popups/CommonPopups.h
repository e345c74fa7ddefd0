#pragma once

#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/GameItemID.h"
#include "game/popups/FNPopupView.h"
#include "game/ui/FNButton.h"
#include "kernel/services/IModalityManager.h"

namespace game {

// Lets the panel of a modal appear and disappear, without anything else of a popup.
class FenuUIPopupView : public GameView {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void DisappearPopupView();

    bool handleDisappear = true;
    bool ignoreTimeScale = true;
    Ref<SceneObject> uiScaleParent;
    Ref<SceneObject> grayBgObj;

protected:
    void OnRegister() override;
    void OnUnRegister() override;

private:
    void AppearPopupView();
};

// One item on the checklist popup.
class GameCheckListItem : public Component {
public:
    void Describe(Fields& fields) override {
        Component::Describe(fields);
        fields("ItemID", ItemID);
    }
    GameItemID ItemID = GameItemID::None;
};

// Shows how many of a scene's items are finished.
class GameCheckPopupView : public FNPopupView {
public:
    void Describe(Fields& fields) override;

protected:
    void Init() override;

private:
    Ref<Text> ProcressText;
    Ref<Image> ProcressImage;
};

// The back key closes the general dialog like its close button does.
class GameGenericDialogBackButtonProcess : public GameView, public IBackButtonListener {
public:
    void Inject(Injector& injector) override;
    void SubscribeToBackButtonEvent() override;
    void UnSubscribeFromBackButtonEvent() override;
    bool HandleBackButtonPress() override;

protected:
    void AddListeners() override { SubscribeToBackButtonEvent(); }
    void RemoveListeners() override { UnSubscribeFromBackButtonEvent(); }

private:
    Ref<IBackButtonService> backButtonService;
};

// Developers' own popup.
class FNTestButton : public FNButton {
public:
    void Inject(Injector& injector) override;

protected:
    void OnButtonClick() override;

private:
    Ref<IModalityManager> m_modality;
};

class FNTestPopup : public FNPopupView {
protected:
    void PlayStart() override;

private:
    void OnTestClick(FNButton& button);
};

}  // namespace game
