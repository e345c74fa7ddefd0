#pragma once

#include "core/Namespace.h"
#include "engine/ui/Image.h"

namespace game {

// Greys pictures of the interface: the level goes from 0 (black) to 255.
class FNDark {
public:
    static void SetImage(Image* image, int level) {
        const float share = static_cast<float>(level) / 255;
        if (image) image->SetColor({share, share, share, image->GetColor().a});
    }
    static void SetImage(const Ref<SceneObject>& object, int level) {
        if (object) SetImage(object->GetComponent<Image>().Get(), level);
    }
};

}  // namespace game
