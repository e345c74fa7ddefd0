#include "beauty/hairsalon/HairSalonMirrorController.h"

#include "engine/device/Application.h"

namespace game {

void HairSalonMirrorController::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("ca", ca);
    fields("mr", mr);
}

void HairSalonMirrorController::OnCreate() {
    const int size = Application::ScreenWidth() <= 1024 ? 512 : 1024;
    // Where it is shown much smaller than it is, its levels alone make edges smooth.
    const int samples = size > Application::ScreenHeight() ? 1 : 4;
    rt = std::make_shared<RenderTexture>(size, size, samples);
    rt->KeepLevels();
    ca->SetTarget(rt);
    mr->GetMaterial()->SetTexture(rt);
}

}  // namespace game
