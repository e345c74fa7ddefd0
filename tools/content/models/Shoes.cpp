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

    // The opening slopes from the instep up to the heel.
    const auto top = [&](const glm::vec3& p) {
        const float behind = Ease(ankle.z + cut.instep * f, ankle.z - 0.1f * f, p.z);
        return 0.012f + f * glm::mix(cut.toe, cut.heel, behind) +
               b.heel * Ease(ankle.z + 0.4f * f, heel.z, p.z);
    };
    const Field upper = [&](const glm::vec3& p) {
        const float leg = std::min(figure.Foot(p, false), figure.Leg(p, false));
        return std::max({leg - 0.007f, p.y - top(p), 0.0005f - p.x});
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
    const glm::vec3 low(-0.01f, -0.012f, ankle.z - 0.4f * f),
        high(0.14f, 0.012f + 1.7f * f, ankle.z + f);

    // What is seen of the lining fills the opening up to its edge.
    const Field inner = [&](const glm::vec3& p) {
        const float leg = std::min(figure.Foot(p, false), figure.Leg(p, false));
        return std::max({leg - 0.0035f, p.y - top(p) - 0.0012f, 0.001f - p.x});
    };
    Mesh uppers = Skin(upper, low, high, 0.0045f, cut.toe > 1 ? 480 : 420);
    Mesh lining = Skin(inner, low, high, 0.0045f, 260);
    Mesh soles = Skin(sole, low, {high.x, 0.35f * f + b.heel, high.z}, 0.0045f, 280);
    if (!ornament.vertices.empty()) {
        // In front on a boot, on the toes of a shoe.
        const bool boot = cut.toe > 1;
        const glm::vec3 inside(ankle.x, (boot ? 1.0f : 0.14f) * f,
                               ankle.z + (boot ? 0 : std::min(cut.instep + 0.14f, 0.42f)) * f);
        const glm::vec3 way = glm::normalize(glm::vec3(0, boot ? 0 : 1, boot ? 1 : 0.35f));
        const glm::vec3 place = Leave(upper, inside, way, 0.002f, f);
        soles.Add(Tailor(figure).Sewn(ornament, place, way, 0.3f * f, Bone::FootL));
    }
    for (Mesh* mesh : {&uppers, &soles, &lining}) {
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
    Material third;
    third.name = "Lining";
    third.colour = Hex(0xE8B4C4);
    return {{std::move(uppers), main}, {std::move(soles), second}, {std::move(lining), third}};
}

}  // namespace models
