/*
 * Builds a dialog's contents from the data it is given. OnCreate looks up the asset manager and
 * the text components once; SetData then stores the data and runs InitFromData, which shows or
 * hides the parts and creates the buttons. OnCreate therefore has to come before SetData, or the
 * texts stay unset and no picture appears. A click goes through OnButtonClick, which runs the
 * button's action and then closes the modal.
 */
#include "presentation/modals/UGuiGeneralDialog.h"

#include "core/logging/CoreLogger.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "kernel/boot/GameApplication.h"

namespace game {
namespace {

void DestroyChildren(SceneObject& object) {
    const auto children = object.GetTransform().GetChildren();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        (*child)->GetObject().Destroy();
}

}  // namespace

void UGuiGeneralDialog::Describe(Fields& fields) {
    BaseModalView::Describe(fields);
    fields("closeBtn", closeBtn);
    fields("titleContainer", titleContainer);
    fields("messageContainer", messageContainer);
    fields("imageContainer", imageContainer);
    fields("buttonsContainer", buttonsContainer);
    fields("buttonsLayeout", buttonsLayeout);
    fields("buttonPrefab", buttonPrefab);
}

void UGuiGeneralDialog::Offer(Operations& operations) {
    BaseModalView::Offer(operations);
    operations("OnCloseClick", this, &UGuiGeneralDialog::OnCloseClick);
}

void UGuiGeneralDialog::OnCreate() {
    BaseModalView::OnCreate();
    if (GameApplication::Exists()) _assetManager = GameApplication::Instance()->AssetManager();
    if (titleContainer) _titleTxt = titleContainer->GetComponentInChildren<Text>();
    if (messageContainer) _messageTxt = messageContainer->GetComponentInChildren<Text>();
}

void UGuiGeneralDialog::InitFromData() {
    if (closeBtn) closeBtn->SetActive(_data.hasCloseButton);
    Show(titleContainer, _titleTxt, _data.title);
    Show(messageContainer, _messageTxt, _data.message);
    InsertImage(_data.imagePrefabPath);
    // SetData may come more than once, and without this the buttons of the earlier data would
    // stand beside the new ones.
    if (buttonsLayeout) DestroyChildren(*buttonsLayeout);
    if (_data.buttons.empty() && buttonsContainer) buttonsContainer->SetActive(false);
    for (const DialogButtonPtr& button : _data.buttons) AddButton(button);
}

void UGuiGeneralDialog::Show(const Ref<SceneObject>& container, const Ref<Text>& line,
                             const std::string& text) {
    // An empty text hides the container and leaves the line's old text in place, unseen.
    if (container) container->SetActive(!text.empty());
    if (line && !text.empty()) line->SetText(text);
}

void UGuiGeneralDialog::InsertImage(const std::string& path) {
    if (!imageContainer) return;
    const auto picture =
        !path.empty() && _assetManager ? _assetManager->GetResource<Template>(path) : nullptr;
    // The picture is null for an empty path, without an asset manager, or when the lookup fails.
    // The first just means a dialog without a picture, so it gets no warning.
    if (!path.empty() && !picture)
        CoreLogger::LogWarning("UGuiGeneralDialogController",
                               "InsertImage prefab" + path + " not found");
    if (picture) {
        DestroyChildren(*imageContainer);
        World::Instantiate(*picture, &imageContainer->GetTransform());
    }
    // Without a picture the container keeps its old children and is hidden with them.
    imageContainer->SetActive(!!picture);
}

void UGuiGeneralDialog::AddButton(const DialogButtonPtr& data) {
    if (!data || !buttonPrefab || !buttonsLayeout) return;
    SceneObject& object = World::Instantiate(*buttonPrefab, &buttonsLayeout->GetTransform());
    if (const auto text = object.GetComponentInChildren<Text>()) text->SetText(data->caption);
    // The handler captures the pointer by value, since the reference passed in needn't last until
    // the click.
    if (const auto button = object.GetComponentInChildren<Button>())
        button->Clicked().Add(this, [this, data] { OnButtonClick(data); });
}

// The action runs while the dialog is still open. It closes whatever the action does, and takes no
// more clicks while it does so.
void UGuiGeneralDialog::OnButtonClick(const DialogButtonPtr& data) {
    using States = AppModalView::States;
    if (!_appModalView || !_appModalView->IsOpen() || _appModalView->State() == States::Closing)
        return;
    Guarded("running the action of a dialog's button", [&] { data->Dispatch(); });
    CloseModalView();
}

}  // namespace game
