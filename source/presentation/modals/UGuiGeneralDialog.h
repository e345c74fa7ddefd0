#pragma once

#include "engine/object/Template.h"
#include "engine/ui/Text.h"
#include "kernel/services/IAssetManager.h"
#include "presentation/modals/BaseModalView.h"
#include "presentation/modals/GeneralDialogData.h"
#include "presentation/modals/IModalDataReceiver.h"

namespace game {

// Fills the general dialog: title, message, picture, a row of buttons. Each of them closes it,
// after its action; one click is all that it takes.
class UGuiGeneralDialog : public BaseModalView, public IModalDataReceiver<GeneralDialogData> {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void OnCreate() override;

    void SetData(const GeneralDialogData& data) override {
        _data = data;
        InitFromData();
    }
    void Close() { CloseModalView(); }
    // For the close button.
    void OnCloseClick() { Close(); }

    // The modal itself listens to the back key.
    void SubscribeToBackButtonEvent() override {}
    void UnSubscribeFromBackButtonEvent() override {}

private:
    void InitFromData();
    static void Show(const Ref<SceneObject>& container, const Ref<Text>& line,
                     const std::string& text);
    void InsertImage(const std::string& path);
    void AddButton(const DialogButtonPtr& data);
    void OnButtonClick(const DialogButtonPtr& data);

    Ref<SceneObject> closeBtn;
    Ref<SceneObject> titleContainer;
    Ref<SceneObject> messageContainer;
    Ref<SceneObject> imageContainer;
    Ref<SceneObject> buttonsContainer;
    Ref<SceneObject> buttonsLayeout;
    std::shared_ptr<Template> buttonPrefab;

    GeneralDialogData _data;
    Ref<IAssetManager> _assetManager;
    Ref<Text> _titleTxt;
    Ref<Text> _messageTxt;
};

}  // namespace game
