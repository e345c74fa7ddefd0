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
    rt = std::make_shared<RenderTexture>(size, size, 4);
    ca->SetTarget(rt);
    mr->GetMaterial()->SetTexture(rt);
}

}  // namespace game
