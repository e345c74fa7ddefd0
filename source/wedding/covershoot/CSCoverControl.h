#pragma once

#include <array>

#include "engine/render/MeshRenderer.h"
#include "engine/ui/Image.h"
#include "presentation/views/GameView.h"
#include "wedding/covershoot/CoverShootSignals.h"

namespace game {

// The chosen design in the studio: its backdrop hangs behind the couple, and its frame lies over
// the picture while a photo is taken.
class CSCoverControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;

private:
    void SetCoverEnable(bool enable);
    void SetPhotoCover(CoverPhotoID id);

    Ref<CSCoverShowSingal> m_CoverShowSingal;
    Ref<CSStartSelectedSingal> m_SelectedSingal;
    // By design.
    std::array<std::shared_ptr<Sprite>, 3> m_PhotoCoverArray;
    std::array<std::shared_ptr<Texture>, 3> m_BackdropArray;
    Ref<SceneObject> m_Nomal_Bg;
    Ref<Image> m_SelectedCover;
    Ref<MeshRenderer> m_BgMeshRenderer;
};

}  // namespace game
