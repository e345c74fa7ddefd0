/*
 * A press goes to the FNButton base first and then to Execute. The page buttons count the click
 * and open a web page, while the privacy button asks the SDK's consent service to show its
 * settings.
 */
#include "publishing/parents/ParentButtons.h"

#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "game/analytics/FNFlurry.h"
#include "publishing/device/FenuCommonAndroid.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {

void CountParentClick(GameSceneID scene, const char* button) {
    // A press in a scene other than these two isn't counted.
    if (scene == GameSceneID::Map) FNFlurry::Count("Map", {{"Clicks", button}});
    if (scene == GameSceneID::CoverPage) FNFlurry::Count("Cover_Page", {{"Clicks", button}});
}

void ParentPageButtonView::Inject(Injector& injector) {
    FNButton::Inject(injector);
    injector(gameData);
    injector(generalParameterConfigModel);
}

void ParentPageButtonView::OnButtonClick() {
    FNButton::OnButtonClick();
    Execute();
}

void ParentPageButtonView::Execute() {
    CountParentClick(gameData->CurSceneID(), "For_Parents");
    const std::string host = generalParameterConfigModel->GetString("ParentPagesHost", "");
    // Without a host there is no address to open, though the press has been counted by now.
    if (host.empty()) return;
    const std::string page = host + m_page;
    // OpenUrl gets the page only when the web view answers false.
    if (!FenuUtilityAndroid::OpenWebView(page)) Application::OpenUrl(page);
}

void GamePrivacySettingsButtonView::OnButtonClick() {
    FNButton::OnButtonClick();
    Execute();
}

void GamePrivacySettingsButtonView::Execute() {
    TellDravo(&DravoMgr::GetConsentService,
              [](IDravoConsent& consent) { consent.ShowPrivacySettings(); });
}

}  // namespace game
