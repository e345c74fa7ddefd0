/*
 * Puts the shelf's icons on a picture. While enabled it offers the icon controller a function that
 * shows one icon, and on the first frame it starts the controller with an address made from the
 * configured host. The controller decides when an icon is due and waits for the routine to end.
 */
#include "publishing/shelf/FenuAppShelfFadeDisplay.h"

#include "core/utilities/Random.h"
#include "engine/ioc/Injector.h"
#include "engine/tween/Tween.h"

namespace game {
namespace {

constexpr const char* IndexPath = "/engine_more_apps/solmere_moreapps.json";
constexpr float FadeSeconds = 0.25f;

}  // namespace

void FenuAppShelfFadeDisplay::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("mIconRawTexture", mIconRawTexture);
}

void FenuAppShelfFadeDisplay::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(generalParameterConfigModel);
}

void FenuAppShelfFadeDisplay::OnEnable() {
    GameView::OnEnable();
    // There is one slot for a display, so the one enabled last gets the icons.
    FenuAppShelfIconController::DisplayAdCoroutneFunc = [this](std::shared_ptr<Texture> picture) {
        return DisplayImage(std::move(picture));
    };
}

void FenuAppShelfFadeDisplay::OnDisable() {
    // The function holds this object's address and must not stay behind once the display is off.
    FenuAppShelfIconController::DisplayAdCoroutneFunc = nullptr;
    GameView::OnDisable();
}

void FenuAppShelfFadeDisplay::OnFirstFrame() {
    GameView::OnFirstFrame();
    if (!mIconRawTexture) mIconRawTexture = GetComponent<RawImage>();
    const std::string host = generalParameterConfigModel->GetString("CrossPromotionHost", "");
    if (!host.empty()) FenuAppShelfIconController::InitAd(host + IndexPath);
}

Routine FenuAppShelfFadeDisplay::DisplayImage(std::shared_ptr<Texture> picture) {
    // The same icon again would fade out and in for nothing.
    if (!mIconRawTexture || mIconRawTexture->GetTexture() == picture) co_return;
    co_yield Seconds(Random::Range(1.0f, 3.0f));
    ChangColor(true);
    co_yield Seconds(FadeSeconds);
    // Swapped while the picture is clear. With the waits and both fades, an icon takes between 2.5
    // and 6.5 seconds.
    mIconRawTexture->SetTexture(picture);
    ChangColor(false);
    co_yield Seconds(FadeSeconds);
    co_yield Seconds(Random::Range(1.0f, 3.0f));
}

void FenuAppShelfFadeDisplay::ChangColor(bool clear) {
    // White leaves the icon's own colours alone, so just the alpha changes.
    Tweens::Color(mIconRawTexture->GetObject(), {1, 1, 1, clear ? 0.0f : 1.0f}, FadeSeconds);
}

}  // namespace game
