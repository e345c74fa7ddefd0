#include "Body.h"

namespace models {

Material Skin(const char* name, const Colour& colour) {
    Material material;
    material.name = name;
    material.colour = colour;
    material.shade = colour.Mix(palette::SkinShadow, 0.28f);
    static const auto plain = std::make_shared<const Picture>(4, 4, Rgba(LightSkin));
    material.texture = plain;
    return material;
}

Mesh BodySkin(const Figure& figure) {
    const Build& b = figure.Measures();
    const Field body = [&](const glm::vec3& point) {
        return std::max(figure.Body(point), point.y - (b.head - 0.6f * b.headRadius));
    };
    const float wide = figure.Joint(Bone::HandL).x + b.hand * 1.3f;
    Mesh mesh = Skin(body, {-wide, -0.01f, -0.16f}, {wide, b.head, 0.2f}, 0.0065f, 4200);
    return mesh.Carry([&](const glm::vec3& point) { return figure.Carry(point); });
}

}  // namespace models
