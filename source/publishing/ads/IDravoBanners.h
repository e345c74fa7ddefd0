#pragma once

#include "engine/object/Ref.h"
#include "publishing/sdk/IDravoService.h"

namespace game {

// The SDK's banners.
class IDravoBanners : public IDravoService {
public:
    virtual void Hide() = 0;
    virtual bool Show() = 0;
    // In pixels, as the SDK reports it.
    virtual float GetAdHeight() = 0;
    virtual bool IsBlockingViewNeeded() = 0;
    // Whether there are banners at all.
    virtual bool IsActive() = 0;
    virtual bool IsAlignedToTop() = 0;
    virtual bool Setup() = 0;
    virtual Ref<IDravoBanners> GetImplementation() = 0;
};

}  // namespace game
