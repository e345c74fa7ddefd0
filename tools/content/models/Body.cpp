#include "Body.h"

namespace models {

Material Skin(const char* name, const Colour& colour) {
    Material material;
    material.name = name;
    material.colour = colour;
    material.shade = colour.Mix(palette::SkinShadow, 0.28f);
    // Where skin just turns away, as under a chin, no ink is to shine through.
    material.bothSides = true;
    static const auto plain = std::make_shared<const Picture>(4, 4, Rgba(LightSkin));
    material.texture = plain;
    return material;
}

namespace {

// The body lies flat on its texture, seen from in front.
glm::vec2 OnTexture(const glm::vec3& point) {
    return {0.5f + point.x / 1.2f, point.y / 1.5f};
}

}  // namespace

facemap::Point TattooPlace() {
    const Figure& bride = Figure::Of(Person::Bride);
    const glm::vec2 place =
        OnTexture(glm::mix(bride.Joint(Bone::ArmL), bride.Joint(Bone::ForearmL), 0.42f));
    return {place.x, place.y};
}

Mesh BodySkin(const Figure& figure, int vertices) {
    const Build& b = figure.Measures();
    const Field body = [&](const glm::vec3& point) {
        return std::max(figure.Body(point), point.y - (b.head - 0.6f * b.headRadius));
    };
    const float wide = figure.Joint(Bone::HandL).x + b.hand * 1.3f;
    Mesh mesh = Skin(body, {-wide, -0.01f, -0.16f}, {wide, b.head, 0.2f}, 0.0065f, vertices);
    mesh.Each([](Vertex& vertex) {
        const glm::vec2 place = OnTexture(vertex.position);
        vertex.uv = {place.x, 1 - place.y};
    });
    return mesh.Carry([&](const glm::vec3& point) { return figure.Carry(point); });
}

}  // namespace models
