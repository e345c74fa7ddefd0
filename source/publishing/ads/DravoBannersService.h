/*
 * Gives one banner interface over three variants. DravoBannersService has MakeVariant make one of
 * them and forwards its calls to it: one asks a Java object by method name, one shows no banners,
 * and one drives the ImGui banner of DravoBannersDebug. Callers needn't know the platform, but
 * what Show, GetAdHeight and Setup answer depends on the variant.
 */
#pragma once

#include "publishing/ads/DravoBannersDebug.h"
#include "publishing/ads/IDravoBanners.h"
#include "publishing/sdk/DravoVariants.h"

namespace game {

// The house adverts that came with the game, unpacked once to where the SDK looks for them.
class DravoBannersUtils {
public:
    // Does nothing more once the target folder exists. Exceptions derived from std::exception are
    // logged and not passed on, so a failed copy doesn't keep Setup from finishing.
    static void CopyHouseAdsDirToMvdravoFolder();
};

class AndroidDravoBannersService : public AndroidDravoService<IDravoBanners> {
public:
    explicit AndroidDravoBannersService(const Ref<IDravoServiceManager>& manager)
        : AndroidDravoService(manager, "getBanners") {}

    void Hide() override { Ask("hide"); }
    bool Show() override { return Ask<bool>("show"); }
    float GetAdHeight() override { return Ask<float>("getAdHeight"); }
    bool IsBlockingViewNeeded() override { return Ask<bool>("isBlockingViewNeeded"); }
    bool IsActive() override { return Ask<bool>("isActive"); }
    bool IsAlignedToTop() override { return Ask<bool>("isAlignedToTop"); }
    bool Setup() override;
    Ref<IDravoBanners> GetImplementation() override { return this; }
};

// No banner is shown here: Show, IsActive and IsAlignedToTop are false. The height is still 80, so
// a height above zero is no sign of a visible banner. Setup unpacks the house adverts all the same
// and returns false.
class IphoneDravoBannersService : public Object, public IDravoBanners {
public:
    void dravoStartedEvent() override {}
    void Hide() override {}
    bool Show() override { return false; }
    float GetAdHeight() override { return 80; }
    bool IsBlockingViewNeeded() override { return false; }
    bool IsActive() override { return false; }
    bool IsAlignedToTop() override { return false; }
    bool Setup() override {
        DravoBannersUtils::CopyHouseAdsDirToMvdravoFolder();
        return false;
    }
    Ref<IDravoBanners> GetImplementation() override { return this; }
};

// Show and IsActive are false while there is no DravoBannersDebug instance, and Hide then does
// nothing. The height is static there, so it is answered, as 60, even without an instance.
class EngineEditorDravoBannersService : public Object, public IDravoBanners {
public:
    void dravoStartedEvent() override {}
    void Hide() override {
        if (const auto banner = DravoBannersDebug::Instance()) banner->Hide();
    }
    bool Show() override {
        const auto banner = DravoBannersDebug::Instance();
        return banner && banner->Show();
    }
    float GetAdHeight() override { return DravoBannersDebug::GetAdHeight(); }
    bool IsBlockingViewNeeded() override { return true; }
    bool IsActive() override {
        const auto banner = DravoBannersDebug::Instance();
        return banner && banner->IsActive();
    }
    bool IsAlignedToTop() override { return false; }
    bool Setup() override { return true; }
    Ref<IDravoBanners> GetImplementation() override { return this; }
};

// The SDK's banners on the platform that the game runs on.
class DravoBannersService : public DravoFacade<IDravoBanners> {
public:
    explicit DravoBannersService(const Ref<IDravoServiceManager>& manager)
        : DravoFacade(
              MakeVariant<AndroidDravoBannersService, IphoneDravoBannersService,
                          EngineEditorDravoBannersService>(manager, "DravoBannersService")) {}

    void Hide() override { _impl->Hide(); }
    bool Show() override { return _impl->Show(); }
    float GetAdHeight() override { return _impl->GetAdHeight(); }
    bool IsBlockingViewNeeded() override { return _impl->IsBlockingViewNeeded(); }
    bool IsActive() override { return _impl->IsActive(); }
    bool IsAlignedToTop() override { return _impl->IsAlignedToTop(); }
    bool Setup() override { return _impl->Setup(); }
    // Hands out the chosen variant, not this facade.
    Ref<IDravoBanners> GetImplementation() override { return _impl; }
};

}  // namespace game
