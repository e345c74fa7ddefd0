#pragma once

#include <string>

#include "engine/object/Ref.h"
#include "publishing/sdk/IDravoService.h"

namespace engine {
class Camera;
class RectTransform;
}  // namespace engine

namespace game {

// The SDK's content inside the game's own screen.
class IDravoNativeCampaign : public IDravoService {
public:
    // Where the camera shows the rectangle.
    virtual bool ShowLocation(const std::string& location, const Ref<RectTransform>& rectTransform,
                              const Ref<Camera>& camera) = 0;
    // In percent of the screen, and degrees.
    virtual bool ShowLocation(const std::string& location, float xPosition, float yPosition,
                              float width, float height, float angle) = 0;
    virtual bool Show(const std::string& location) = 0;
    virtual bool HideLocation(const std::string& location) = 0;
    virtual bool Hide(const std::string& location) = 0;
    virtual bool IsReady(const std::string& location) = 0;
};

}  // namespace game
