#include "Shoes.h"

#include "Shapes.h"
#include "Tailor.h"

namespace models {
namespace {

struct Cut {
    float toe, heel;  // how high it reaches in front and behind, in foot lengths above the sole
    float instep;     // where the opening begins, in foot lengths before the ankle
    bool block;       // a heel under it
};

constexpr Cut Cuts[] = {
    {0.24f, 0.42f, 0.3f, false}, {0.24f, 0.46f, 0.32f, true}, {0.24f, 0.5f, 0.34f, true},
    {1.5f, 1.5f, -1, true},      {0.6f, 0.62f, 0.05f, false}, {0.1f, 0.2f, 0.9f, false},
    {0.5f, 0.55f, 0.1f, false},
};

}  // namespace

std::vector<Piece> Shoes(const Figure& figure, Footwear kind, const Colour& colour,
                         const Colour& trim, const Mesh& ornament) {
    const Build& b = figure.Measures();
    const Cut& cut = Cuts[static_cast<int>(kind)];
    const float f = b.foot;
    const glm::vec3 ankle = figure.Joint(Bone::FootL);
    const glm::vec3 heel(ankle.x, 0, ankle.z - 0.06f * f);

    const Field upper = [&](const glm::vec3& p) {
        const float leg = std::min(figure.Foot(p, false), figure.Leg(p, false));
        // The opening slopes from the instep up to the heel.
        const float behind = Ease(ankle.z + cut.instep * f, ankle.z - 0.1f * f, p.z);
        const float top = 0.012f + f * glm::mix(cut.toe, cut.heel, behind) +
                          b.heel * Ease(ankle.z + 0.4f * f, heel.z, p.z);
        return Carve(leg - 0.006f, -(p.y - top), 0.004f);
    };
    const Field sole = [&](const glm::vec3& p) {
        // As wide as the foot above it, and as thick as the heel is high.
        const glm::vec3 above(
            p.x, 0.012f + 0.12f * f + b.heel * Ease(ankle.z + 0.4f * f, heel.z, p.z), p.z);
        const float rise = b.heel * Ease(ankle.z + 0.4f * f, heel.z, p.z);
        const float outline = figure.Foot(above, false) - 0.009f;
        const float plate = std::max(outline, std::abs(p.y - rise - 0.008f) - 0.008f);
        if (!cut.block)
            return std::max(outline, std::abs(p.y - (rise + 0.014f) / 2) - (rise + 0.014f) / 2);
        const float block = std::max(Egg(p, {heel.x, 0.02f, heel.z}, {0.085f * f, 1, 0.1f * f}),
                                     std::abs(p.y - b.heel / 2) - b.heel / 2 - 0.008f);
        return std::min(plate, block);
    };
    const glm::vec3 low(0, -0.012f, ankle.z - 0.4f * f),
        high(0.14f, 0.012f + 1.7f * f, ankle.z + f);

    Mesh uppers = Skin(upper, low, high, 0.0045f, cut.toe > 1 ? 480 : 400);
    Mesh soles = Skin(sole, low, {high.x, 0.35f * f + b.heel, high.z}, 0.0045f, 280);
    if (!ornament.vertices.empty()) {
        const glm::vec3 place(ankle.x + 0.02f * f, 0.012f + 0.27f * f,
                              ankle.z + (cut.instep + 0.12f) * f);
        soles.Add(Tailor(figure).Sewn(ornament, place, {0, 0.8f, 0.6f}, 0.3f * f, Bone::FootL));
    }
    for (Mesh* mesh : {&uppers, &soles}) {
        mesh->Carry([&](const glm::vec3& point) { return figure.CarryLeg(point, false); });
        Mesh other = *mesh;
        other.Move(glm::mat4(glm::mat3(-1, 0, 0, 0, 1, 0, 0, 0, 1)));
        other.Carry([&](const glm::vec3& point) { return figure.CarryLeg(point, true); });
        mesh->Add(other);
    }

    Material main, second;
    main.name = "Cloth";
    main.colour = colour;
    second.name = "Trim";
    second.colour = trim;
    return {{std::move(uppers), main}, {std::move(soles), second}};
}

}  // namespace models
