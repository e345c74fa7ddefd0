#pragma once

#include <memory>
#include <vector>

#include "engine/render/Renderer.h"
#include "engine/resource/Resources.h"
#include "presentation/views/GameView.h"

namespace game {

// Gives the materials of its renderers the looks that a file of presets holds, one after the other.
class FenuSolmereMaterialReader : public GameView {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

private:
    std::shared_ptr<TextResource> data;
    std::vector<Ref<Renderer>> renderers;
};

}  // namespace game
