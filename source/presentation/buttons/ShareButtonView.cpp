/*
 * Collects the share texts from the general parameters and passes them to the share service on a
 * click. The connection comes first: without one the player gets a popup and nothing is shared.
 */
#include "presentation/buttons/ShareButtonView.h"

#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"

namespace game {

void ShareButtonView::Inject(Injector& injector) {
    MainView::Inject(injector);
    injector(shareService);
    injector(generalParameterConfigModel);
    injector(networkCheck);
}

void ShareButtonView::Offer(Operations& operations) {
    operations("OnClick", this, &ShareButtonView::OnClick);
}

void ShareButtonView::OnClick() {
    if (logger) logger->Log(Tag(), "OnClick");
    if (networkCheck && !networkCheck->HasInternetConnection())
        return networkCheck->ShowNoConnectionPopup();
    // This comes after the network check, so an offline player gets the popup even when sharing
    // isn't available.
    if (!shareService || !generalParameterConfigModel) return;
    const auto text = [this](const char* id) {
        return generalParameterConfigModel->GetString(id, "");
    };
    const bool isApple = Application::Facts().platform == Platform::IOS;
    const std::string subject = text("ShareSubject"), body = text("ShareBodyText");
    // Anything but iOS gets the second link.
    const std::string store = text(isApple ? "iOSAppStoreUrl" : "GooglePlayAppStoreUrl");
    shareService->ShareWithImage(subject, body, store, text("ShareHeadLine"));
}

}  // namespace game
