/*
 * Makes a pair of shoes from a figure's foot and a cut. Last wraps a skin around the left foot and
 * sends out directions from a point inside it; its constructor searches, column by column, where
 * the opening and the edge of the sole lie, and Upper and SolePlate are built on these angles.
 * Shoes adds heel, shaft, straps, laces and ornament as asked, passes the result through CarryLeg
 * and adds the mirrored right shoe. Out come the upper, the sole with its trimmings, and the floor
 * inside.
 */
#include "Shoes.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

#include "Fabric.h"
#include "Shapes.h"
#include "Tailor.h"

namespace models {
namespace {

using V = glm::vec3;

constexpr float Pi = glm::pi<float>();
constexpr float Sole = 0.012f;

// Lengths are shares of the foot, so one cut fits figures of different size. Straps join the upper
// and take its colour; laces join the sole's mesh and take the trim's.
struct Cut {
    float toe, heel;  // how high it reaches in front and behind, in foot lengths above the sole
    float instep;     // where the opening begins, in foot lengths before the ankle
    bool block;       // a heel under it
    float shaft;      // a boot's height in foot lengths
    int straps;
    int laces;
};

// The rows must stand in the order of Footwear's values, because Shoes uses the kind as the index.
constexpr Cut Cuts[] = {
    {0.24f, 0.33f, 0.3f, false, 0, 0, 0}, {0.24f, 0.36f, 0.32f, true, 0, 0, 0},
    {0.24f, 0.38f, 0.34f, true, 0, 1, 0}, {0.56f, 0.56f, 0.02f, true, 1.3f, 0, 0},
    {0.42f, 0.44f, 0.1f, false, 0, 0, 3}, {0.1f, 0.2f, 0.9f, false, 0, 2, 0},
    {0.45f, 0.5f, 0.12f, false, 0, 0, 2},
};

// Lines along the opening and the sole; across it runs once around the shoe from its toe.
std::shared_ptr<const Picture> Leather(bool cap) {
    const auto draw = [](bool cap) {
        return Picture::Drawn(128, 128, [cap](cairo_t* pen) {
            cairo_set_source_rgb(pen, 1, 1, 1);
            cairo_paint(pen);
            cairo_set_source_rgba(pen, 0.36, 0.2, 0.42, 1);
            cairo_rectangle(pen, 0, 0, 1, 0.024);
            cairo_fill(pen);
            cairo_rectangle(pen, 0, 0.975, 1, 0.025);
            cairo_fill(pen);
            if (!cap) return;
            cairo_set_source_rgba(pen, 0.36, 0.2, 0.42, 0.7);
            cairo_set_line_width(pen, 0.022);
            // The toe lies on the seam, where across is both 0 and 1, so the cap is drawn around
            // both edges and each shows half of it.
            for (const double x : {0.0, 1.0}) {
                cairo_move_to(pen, x - 0.14, 1);
                cairo_curve_to(pen, x - 0.08, 0.56, x + 0.08, 0.56, x + 0.14, 1);
                cairo_stroke(pen);
            }
        });
    };
    static const std::shared_ptr<const Picture> plain = draw(false), capped = draw(true);
    return cap ? capped : plain;
}

// The left shoe. Its upper runs in rows from the opening down to the sole.
class Last {
public:
    // The order of steps is fixed: Rise reads m_Ankle, Find starts from m_Middle, and the search
    // for the rim begins at the opening just found. Figure and cut are kept by reference and must
    // outlive the Last.
    Last(const Figure& figure, const Cut& cut)
        : m_Figure(figure), m_Build(figure.Measures()), m_Cut(cut), m_Foot(m_Build.foot) {
        const V ankle = figure.Joint(Bone::FootL);
        m_Ankle = ankle;
        m_Middle = {ankle.x + 0.01f * m_Foot, Sole + 0.09f * m_Foot + Rise(ankle.z + 0.2f * m_Foot),
                    ankle.z + 0.2f * m_Foot};
        // One entry more than Columns, so that across = 1 has one too; it repeats the first
        // direction and closes the seam.
        for (int i = 0; i <= Columns; ++i) {
            const float turn = 2 * Pi * static_cast<float>(i) / Columns;
            m_Open.push_back(Find(turn, 0.05f, 2.4f, [&](const V& p) { return p.y > Top(p); }));
            m_Rim.push_back(Find(turn, m_Open.back(), 2.9f, [&](const V& p) {
                return p.y > Sole + Rise(p.z) + 0.035f * m_Foot;
            }));
        }
    }

    Mesh Upper() const {
        constexpr int Rows = 9;
        return Sheet(Columns, Rows, [&](float across, float along) {
            const auto column = static_cast<std::size_t>(std::lround(across * Columns));
            Vertex vertex;
            vertex.position = At(2 * Pi * across, glm::mix(m_Open[column], m_Rim[column], along));
            vertex.normal = Slope(m_Skin, vertex.position);
            // A boot goes on above it.
            vertex.uv = {across, glm::mix(m_Cut.shaft > 0 ? 0.1f : 0.005f, 0.995f, along)};
            return vertex;
        });
    }

    // Under it all around, with a floor inside.
    Mesh SolePlate(bool inside) const {
        // An out of -1 stands for the centre; in other rows out is a step outward from the rim.
        // The floor uses rows 0 and 1, the plate rows 1 to 5: over the edge, down its side and in
        // to the centre underneath.
        const struct {
            float out, up;
        } rows[] = {{-1, 0.002f},      {-0.002f, 0.002f},   {0.0045f, 0.0025f},
                    {0.005f, -0.003f}, {0.0035f, -0.0125f}, {-1, -0.0125f}};
        const int first = inside ? 0 : 1, count = inside ? 1 : 4;
        return Sheet(Columns, count, [&](float across, float along) {
            const auto column = static_cast<std::size_t>(std::lround(across * Columns));
            const auto& row = rows[first + std::lround(along * static_cast<float>(count))];
            const V rim = At(2 * Pi * across, m_Rim[column]);
            const V centre(m_Middle.x, rim.y, m_Middle.z);
            const V way = glm::normalize((rim - centre) * V(1, 0, 1));
            Vertex vertex;
            vertex.position =
                row.out < -0.5f ? V(centre.x, 0, centre.z) : V(rim.x, 0, rim.z) + way * row.out;
            const float rise = Rise(vertex.position.z);
            // Without a block the underside lies flat on the ground, so the sole fills the whole
            // rise as a wedge. With one it follows the foot, 0.0005 above the ground where the
            // rise is 0, and Heel stands below.
            const bool under = row.up < -0.01f;
            vertex.position.y = under && !m_Cut.block ? 0.0f : Sole + 0.001f + rise + row.up;
            vertex.normal = row.out < -0.5f
                                ? V(0, under ? -1 : 1, 0)
                                : glm::normalize(way + V(0, row.up > 0 ? 0.8f : -0.2f, 0));
            vertex.uv = {0.5f, 0.5f};
            return vertex;
        });
    }

    Mesh Heel() const {
        const float z = m_Ankle.z - 0.08f * m_Foot, top = Sole + Rise(z + 0.15f * m_Foot) - 0.008f;
        return Sheet(12, 4, [&](float across, float along) {
            // Rows 0 and 4 have no width and close the heel; between them it widens from 0.115 of
            // a foot on the ground to 0.145 in row 3.
            const float turn = 2 * Pi * across, row = along * 4;
            const float wide =
                row > 3.5f || row < 0.5f ? 0 : glm::mix(0.115f, 0.145f, (row - 1) / 2) * m_Foot;
            Vertex vertex;
            vertex.position = {m_Ankle.x + wide * std::sin(turn),
                               row < 1.5f ? 0 : glm::mix(0.0f, top, (row - 1) / 2),
                               z + wide * std::cos(turn)};
            vertex.normal =
                glm::normalize(V(std::sin(turn), row < 0.5f ? -2 : 0.1f, std::cos(turn)));
            vertex.uv = {0.5f, 0.5f};
            return vertex;
        });
    }

    // A boot's leg, with a cuff.
    Mesh Shaft() const {
        const float from = Sole + 0.45f * m_Foot, to = Sole + m_Cut.shaft * m_Foot;
        return Sheet(20, 9, [&](float across, float along) {
            const float turn = 2 * Pi * across;
            const float y = glm::mix(to, from, std::min(along * 1.0f, 1.0f));
            const V knee = m_Figure.Joint(Bone::CalfL);
            // Each height takes its centre from the line through ankle and knee, so the shaft
            // leans with the leg.
            const V middle = glm::mix(m_Ankle, knee, (y - m_Ankle.y) / (knee.y - m_Ankle.y));
            const V way(std::sin(turn), 0, std::cos(turn));
            Vertex vertex;
            // The gap to the skin is 0.004 at the upper edge and shrinks to 0.001 a quarter of the
            // way down, which makes the cuff.
            vertex.position = Leave(m_Skin, {middle.x, y, middle.z}, way,
                                    0.001f + 0.003f * Ease(0.25f, 0, along), m_Foot);
            vertex.normal = way;
            // Begins on the line along the opening, which a boot's upper leaves out by starting at
            // 0.1, and ends at 0.605, before the line along the sole.
            vertex.uv = {across, 0.005f + 0.6f * along};
            return vertex;
        });
    }

    // Over the foot at a place in foot lengths before the ankle.
    Mesh Strap(float before, float wide, float lift) const {
        const float z = m_Ankle.z + before * m_Foot;
        std::vector<V> path;
        for (int i = 0; i <= 8; ++i) {
            // Goes over the foot from one side to the other. The sine is cut at 0 below, so the
            // ends point sideways and not under the foot.
            const float angle = Pi * glm::mix(-0.05f, 1.05f, static_cast<float>(i) / 8);
            path.push_back(Leave(
                m_Skin, {m_Ankle.x + 0.01f * m_Foot, Sole + 0.08f * m_Foot + Rise(z), z},
                glm::normalize(V(std::cos(angle), std::max(std::sin(angle), 0.0f) + 0.02f, 0)),
                lift, m_Foot));
        }
        TubeShape band;
        band.around = 6;
        band.along = 12;
        band.size = [=](float) { return glm::vec2(wide, 0.0025f); };
        band.outward = [&](const V& place) { return Slope(m_Skin, place); };
        Mesh strap = Tube(path, band);
        // One point in the plain middle of the leather, so the lines at its edges stay off the
        // strap.
        strap.Each([](Vertex& vertex) { vertex.uv = {0.5f, 0.5f}; });
        return strap;
    }

    V OnInstep(float share) const { return At(0, glm::mix(m_Open.front(), m_Rim.front(), share)); }

private:
    // Sheets that look up m_Open or m_Rim must have this many columns, or the index no longer
    // fits.
    static constexpr int Columns = 28;

    // What the heel lifts: nothing from 0.4 of a foot before the ankle onwards, everything from
    // 0.06 behind it. At the ankle itself the share is 0.87, which Ease turns into about 0.95 of
    // the heel.
    float Rise(float z) const {
        return m_Build.heel * Ease(m_Ankle.z + 0.4f * m_Foot, m_Ankle.z - 0.06f * m_Foot, z);
    }
    // The opening slopes from the instep up to the heel.
    float Top(const V& p) const {
        const float behind =
            Ease(m_Ankle.z + m_Cut.instep * m_Foot, m_Ankle.z - 0.1f * m_Foot, p.z);
        return Sole + m_Foot * glm::mix(m_Cut.toe, m_Cut.heel, behind) + Rise(p.z);
    }
    // Directions go around the one to the ankle, first to the toes.
    V At(float turn, float away) const {
        // The pole leans up and back to the ankle, and ahead is square to it. The angle away is
        // measured from the pole and turn goes around it, both in radians.
        const V pole = glm::normalize(V(0, 0.8f, -0.6f)), ahead(0, 0.6f, 0.8f), side(1, 0, 0);
        const V way = pole * std::cos(away) +
                      (ahead * std::cos(turn) + side * std::sin(turn)) * std::sin(away);
        return Leave(m_Skin, m_Middle, way, 0.0055f, m_Foot * 1.5f);
    }
    // Halves the range twelve times, for the opening from 2.35 to about 0.0006. This needs the
    // test to hold at the start, to fail at the end and to change once between; the result is on
    // the failing side.
    template <class Above>
    float Find(float turn, float from, float to, const Above& above) const {
        for (int i = 0; i < 12; ++i) {
            const float middle = (from + to) / 2;
            (above(At(turn, middle)) ? from : to) = middle;
        }
        return to;
    }

    const Figure& m_Figure;
    const Build& m_Build;
    const Cut& m_Cut;
    float m_Foot;
    V m_Ankle, m_Middle;
    std::vector<float> m_Open, m_Rim;
    // Fuller around the ankle than the foot itself.
    Field m_Skin = [this](const V& p) {
        // The lambda holds this, so a copied Last would still read the members of the first one.
        // They are read only when the field is called, by which time the constructor has set
        // m_Ankle.
        const V heel(m_Ankle.x, 0.2f * m_Foot + Rise(m_Ankle.z), m_Ankle.z - 0.02f * m_Foot);
        const V above(m_Ankle.x, m_Ankle.y + m_Foot, m_Ankle.z);
        const float leg = Bone2(p, heel, above, 1.25f * m_Build.ankleR, 1.1f * m_Build.ankleR);
        return Join(std::min(m_Figure.Foot(p, false), m_Figure.Leg(p, false)), leg, 0.18f * m_Foot);
    };
};

}  // namespace

std::vector<Piece> Shoes(const Figure& figure, Footwear kind, const Colour& colour,
                         const Colour& trim, const Mesh& ornament) {
    const Cut& cut = Cuts[static_cast<int>(kind)];
    const Last last(figure, cut);
    const float f = figure.Measures().foot;
    Mesh upper = last.Upper(), sole = last.SolePlate(false), floor = last.SolePlate(true);
    if (cut.block) sole.Add(last.Heel());
    if (cut.shaft > 0) upper.Add(last.Shaft());
    for (int i = 0; i < cut.straps; ++i)
        upper.Add(last.Strap(0.5f - 0.14f * static_cast<float>(i), 0.05f * f, 0.007f));
    for (int i = 0; i < cut.laces; ++i)
        sole.Add(last.Strap(0.4f + 0.08f * static_cast<float>(i), 0.014f * f, 0.0075f));
    // An empty ornament means none. On a boot it faces mostly ahead, on a low shoe mostly up.
    if (!ornament.vertices.empty()) {
        const bool boot = cut.shaft > 0;
        const V way = glm::normalize(V(0, boot ? 0.2f : 1, boot ? 1 : 0.45f));
        sole.Add(Tailor(figure)
                     .Sewn(ornament, last.OnInstep(boot ? 0.1f : 0.2f) + way * 0.004f, way,
                           0.3f * f, Bone::FootL)
                     .Each([](Vertex& vertex) {
                         vertex.uv = {0.5f, 0.5f};
                     }));
    }
    // Straps, laces and ornament are already in, so they are mirrored with the rest. Turning x
    // round makes the left shoe a right one, which then goes through CarryLeg for the other leg.
    for (Mesh* mesh : {&upper, &sole, &floor}) {
        mesh->Carry([&](const V& point) { return figure.CarryLeg(point, false); });
        Mesh other = *mesh;
        other.Move(glm::mat4(glm::mat3(-1, 0, 0, 0, 1, 0, 0, 0, 1)));
        other.Carry([&](const V& point) { return figure.CarryLeg(point, true); });
        mesh->Add(other);
    }
    Material leather = Cloth("Cloth", colour), second = Cloth("Trim", trim);
    leather.texture = Leather(kind == Footwear::Laced || kind == Footwear::Trainers);
    // The leather's lines belong to the upper; trim and lining go without a texture.
    second.texture = nullptr;
    Material third = Cloth("Lining", Hex(0xE8B4C4));
    third.texture = nullptr;
    return {{std::move(upper), leather}, {std::move(sole), second}, {std::move(floor), third}};
}

}  // namespace models
