/*
 * Turns distance fields of a figure into skin meshes and gives their vertices bone weights,
 * normals and a place on the texture. The hands are meshed apart, on a grid scaled to the hand,
 * and then added to a body whose arms stop just behind the wrist. OnTexture ties body and tattoos
 * together: both take their place from it, so a change there moves both.
 */
#include "Body.h"

#include "Shapes.h"

namespace models {

Material Skin(const char* name, const Colour& colour) {
    Material material;
    material.name = name;
    material.colour = colour;
    material.shade = colour.Mix(palette::SkinShadow, 0.28f);
    // Where skin just turns away, as under a chin, no ink is to shine through.
    material.bothSides = material.closed = true;
    // Made on the first call and shared by all skins after that.
    static const auto plain = std::make_shared<const Picture>(4, 4, Rgba(LightSkin));
    material.texture = plain;
    return material;
}

namespace {

// The body lies flat on its texture, seen from in front.
glm::vec2 OnTexture(const glm::vec3& point) {
    // x from -0.6 to 0.6 and y from 0 to 1.5 fill the picture, so (0.3, 0.75) lands at (0.75,
    // 0.5).
    return {0.5f + point.x / 1.2f, point.y / 1.5f};
}

}  // namespace

facemap::Point TattooPlace() {
    const Figure& bride = Figure::Of(Person::Bride);
    const glm::vec2 place =
        OnTexture(glm::mix(bride.Joint(Bone::ArmL), bride.Joint(Bone::ForearmL), 0.42f));
    return {place.x, place.y};
}

Mesh HandSkin(const Figure& figure, float lift, float to, int vertices) {
    const Build& b = figure.Measures();
    const Field skin = [&](const glm::vec3& point) {
        return Join(figure.Arm(point, false), figure.Hand(point, false), 0.14f * b.hand) - lift;
    };
    const Field hand = [&](const glm::vec3& point) {
        const float along = figure.InHand(point, false).y * b.hand;
        // The largest of the three keeps only what lies inside all of them: skin from 0.3 hand
        // lengths before the wrist to `to` lengths beyond it.
        return std::max({skin(point), -0.3f * b.hand - along, along - to * b.hand});
    };
    const glm::vec3 wrist = figure.Joint(Bone::HandL);
    Mesh both = Skin(hand, wrist - glm::vec3(0.45f, 1.15f, 0.45f) * b.hand,
                     wrist + glm::vec3(1.15f, 0.45f, 0.7f) * b.hand, 0.024f * b.hand, vertices);
    // Lit as if the arm went on where the hand ends, so that no seam shows.
    both.Each([&](Vertex& vertex) { vertex.normal = Slope(skin, vertex.position); });
    // Mirrored before Carry, so that each hand gets its weights from the side it lies on.
    Mesh other = both;
    other.Move(glm::mat4(glm::mat3(-1, 0, 0, 0, 1, 0, 0, 0, 1)));
    both.Add(other);
    return both.Carry([&](const glm::vec3& point) { return figure.Carry(point); });
}

Mesh BodySkin(const Figure& figure, int vertices) {
    const Build& b = figure.Measures();
    const Field body = [&](const glm::vec3& point) {
        const bool right = point.x < 0;
        // Ends the arm 0.08 hand lengths before the wrist. HandSkin starts at 0.3, so the two
        // overlap by 0.22 and leave no gap.
        const float wrist = (figure.InHand(point, right).y + 0.08f) * b.hand;
        const float arm = std::max(figure.Arm(point, right), wrist);
        return std::max(Join(figure.Trunk(point), arm, 0.03f),
                        point.y - (b.head - 0.6f * b.headRadius));
    };
    const float wide = figure.Joint(Bone::HandL).x + 0.02f;
    Mesh mesh = Skin(body, {-wide, -0.01f, -0.16f}, {wide, b.head, 0.2f}, 0.0065f, vertices);
    // Before the hands are added, for they bring their own weights.
    mesh.Carry([&](const glm::vec3& point) { return figure.Carry(point); });
    mesh.Add(HandSkin(figure, 0, 2, 900));
    return mesh.Each([&](Vertex& vertex) {
        const glm::vec2 place = OnTexture(vertex.position);
        // Here v counts from the top, while TattooPlace counts from the bottom.
        vertex.uv = {place.x, 1 - place.y};
        vertex.normal = figure.Lit(vertex.position, vertex.normal);
        // The head throws its shade on the neck.
        vertex.dim = 1.2f * Ease(b.neck - 0.025f, b.neck + 0.02f, vertex.position.y);
    });
}

}  // namespace models
