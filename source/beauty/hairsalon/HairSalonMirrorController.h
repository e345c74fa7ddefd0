#pragma once

#include "core/Namespace.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"

namespace game {

// A mirror: its glass shows what a camera of its own sees.
class HairSalonMirrorController : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<Camera> ca;
    Ref<MeshRenderer> mr;
    std::shared_ptr<RenderTexture> rt;
};

}  // namespace game
