#pragma once

#include "data/models/GeneralParameterConfigModel.h"
#include "engine/ui/Image.h"
#include "publishing/shelf/FenuAppShelfIconController.h"

namespace game {

// Shows the icons of the maker's other games on a picture, one fading into the next. It is clear
// while there are none.
class FenuAppShelfFadeDisplay : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFirstFrame() override;

private:
    Routine DisplayImage(std::shared_ptr<Texture> picture);
    void ChangColor(bool clear);

    Ref<GeneralParameterConfigModel> generalParameterConfigModel;
    Ref<RawImage> mIconRawTexture;
};

}  // namespace game
