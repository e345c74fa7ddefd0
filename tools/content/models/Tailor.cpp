/*
 * Builds the meshes of clothes by measuring a figure: points are found by going outward from
 * inside the body until its distance field reaches the wanted lift, or by a formula around its
 * girth. Sheet, Skin or Tube then joins such points into cloth, texture coordinates are laid on,
 * and Carry comes last, since it picks the bone weights from where each vertex ended up. Wrapped
 * and Neck serve both the bodice and its edging, and OnSkirt the skirt, its bands and the
 * ornaments sewn to it, so these parts fit when given the same cut. Worn finally gathers finished
 * pieces into a model.
 */
#include "Tailor.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <map>

#include "Body.h"
#include "Shapes.h"

namespace models {
namespace {

constexpr float Pi = glm::pi<float>();

// Texture coordinates in the part of a fabric without folds, which is as wide as a tile and
// repeats in height by running to and fro.
glm::vec2 Flat(float across, float height) {
    // A triangle wave: 1 at height 0, 0 at one TileHeight, 1 again at two, so neighbouring repeats
    // mirror each other and meet without a jump. Adding 20, an even number, keeps the phase but
    // makes the argument of fmod positive for heights down to 20 tiles below zero.
    const float row = std::abs(std::fmod(height / TileHeight + 20, 2.0f) - 1);
    // The margin of 0.02 at either end keeps the row inside the part below SkirtFrom, away from
    // its borders.
    return {across / TileWidth, SkirtFrom * (0.02f + 0.96f * row)};
}

// How high the neckline reaches in this direction, as an angle in radians for Wrapped. The line
// holds six angles in degrees, for the turns listed here; the sign of the turn is dropped, so left
// and right are alike. A turn of 45 degrees lies between line[1] and line[2].
float At(const Neckline& line, float turn) {
    constexpr float Turns[] = {0, 30, 60, 90, 130, 180};
    const float degrees = std::abs(glm::degrees(turn));
    // Stops at 4 so that i + 1 stays the last entry, even if rounding makes the turn slightly more
    // than 180 degrees.
    int i = 0;
    while (i < 4 && degrees > Turns[i + 1]) ++i;
    return glm::radians(glm::mix(line[i], line[i + 1], Ease(Turns[i], Turns[i + 1], degrees)));
}

// Lets six plain numbers use the curve that Along draws through points, by putting them into x.
// The result is cut off at zero, so a dip of the curve between two values can't pull cloth into
// the body.
float Curve(const std::array<float, 6>& values, float share) {
    std::vector<glm::vec3> points;
    for (float value : values) points.emplace_back(value, 0, 0);
    return std::max(Along(points, share).x, 0.0f);
}

// Turn 0 is the front, +z, and a quarter turn is +x; at plus and minus Pi both ways around meet at
// the back.
glm::vec3 Way(float turn) {
    return {std::sin(turn), 0, std::cos(turn)};
}

}  // namespace

float Tailor::Scale() const {
    // Cuts are written for a waist at 1.03, where this is 1; a waist at 0.824 gives 0.8 and
    // shrinks their lengths alike.
    return m_Figure.Measures().waist / 1.03f;
}

float Tailor::Torso(const glm::vec3& point) const {
    // The larger of two distances is what both shapes share: the body, but only as far as 0.9 arm
    // radii off the torso. This keeps the shoulders and cuts off the rest of the arms, which cloth
    // wrapped around the torso would otherwise follow.
    return std::max(m_Figure.Body(point), m_Figure.Torso(point) - 0.9f * m_Figure.Measures().armR);
}

// A point on the torso alone, found level at the given height; arms play no part, unlike in
// Wrapped. The start follows the middle of the girth in z, because the body isn't centred on the
// axis at each height.
glm::vec3 Tailor::Around(float turn, float height, float lift) const {
    const glm::vec3 middle(0, height, m_Figure.Girth(height).z);
    return Leave([&](const glm::vec3& p) { return m_Figure.Torso(p); }, middle, Way(turn), lift,
                 0.4f);
}

// Here the start is one fixed point between waist and chest, and the angle tells how steeply the
// way rises: 0 is level, positive goes up, negative down. So a column of cloth can run on over the
// shoulder, where a height alone would no longer tell its points apart.
glm::vec3 Tailor::Wrapped(float turn, float angle, float lift) const {
    const Build& b = m_Figure.Measures();
    const glm::vec3 middle(0, glm::mix(b.waist, b.chest, 0.7f), 0);
    const glm::vec3 way = Way(turn) * std::cos(angle) + glm::vec3(0, std::sin(angle), 0);
    return Leave([&](const glm::vec3& p) { return Torso(p); }, middle, way, lift, 0.4f);
}

// The reverse of Wrapped: which angle leads to this height. It halves the range 14 times, to about
// 3 / 16384 radians, and relies on height growing with the angle. A height out of reach yields
// roughly the nearer end of the range, not an error.
float Tailor::AngleAt(float turn, float height, float lift) const {
    float low = -1.5f, high = 1.5f;
    for (int i = 0; i < 14; ++i) {
        const float middle = (low + high) / 2;
        (Wrapped(turn, middle, lift).y < height ? low : high) = middle;
    }
    // The upper bound, whose point was at or above the height whenever the search has moved it.
    return high;
}

// The neckline's angle, lowered where it would run into the neck. Angles under 50 degrees are
// taken as they are; for steeper ones, halving finds the steepest whose point is still farther
// from the axis than the neck's radius. Bodice and Edging both ask here, which keeps the band on
// the edge of the cloth.
float Tailor::Neck(const Neckline& neckline, float turn, float lift) const {
    const float angle = At(neckline, turn);
    if (angle < glm::radians(50.0f)) return angle;
    // Cloth ends where the neck begins.
    const float neck = m_Figure.Measures().neckR * 1.16f + lift;
    float low = glm::radians(50.0f), high = 1.5f;
    for (int i = 0; i < 12; ++i) {
        const float middle = (low + high) / 2;
        const glm::vec3 place = Wrapped(turn, middle, lift);
        (std::hypot(place.x, place.z) > neck ? low : high) = middle;
    }
    // The lower bound is the side that still clears the neck, so cloth stops just outside it.
    return std::min(angle, low);
}

// Columns run around from back to back, rows from the bottom up to the neckline. Both ends of a
// column are searched for once beforehand, as each search calls Wrapped a dozen times or more.
Mesh Tailor::Bodice(const Neckline& neckline, float lift, float bottom) const {
    constexpr int Columns = 44, Rows = 12;
    std::vector<float> lows, highs;
    for (int i = 0; i <= Columns; ++i) {
        const float turn = (static_cast<float>(i) / Columns * 2 - 1) * Pi;
        lows.push_back(AngleAt(turn, bottom, lift));
        // A neckline below the bottom edge would turn the column upside down; this leaves at least
        // a narrow strip.
        highs.push_back(std::max(Neck(neckline, turn, lift), lows.back() + 0.01f));
    }
    // How far up each column the last row was: patterns follow the cloth over the shoulders.
    std::vector<glm::vec3> below(Columns + 1);
    // Starts at the bottom's height, not at zero, so the pattern's rows depend on where the cloth
    // begins.
    std::vector<float> lengths(Columns + 1, bottom);
    Mesh bodice = Sheet(Columns, Rows, [&](float across, float along) {
        const float turn = (across * 2 - 1) * Pi;
        const auto column = static_cast<std::size_t>(std::lround(across * Columns));
        // Row 11 of 12 already reaches 1, and row 12 stays there: it has the same angle but a lift
        // just under the skin, which makes the turned edge.
        const float share = std::min(along * Rows / (Rows - 1), 1.0f);
        // The last row turns the edge in.
        const bool edge = along > 0.99f;
        Vertex vertex;
        vertex.position =
            Wrapped(turn, glm::mix(lows[column], highs[column], share), edge ? -0.003f : lift);
        // Measured from the row before in the same column, so this needs Sheet to visit the rows
        // from the bottom up. On the first row there is none yet and the step is 0.
        const float step = along > 0 ? glm::distance(vertex.position, below[column]) : 0;
        lengths[column] += step;
        below[column] = vertex.position;
        // The pattern turns back at a row: between two, it would run together.
        const float turning = std::round(lengths[column] / TileHeight) * TileHeight;
        // Only the row nearest to a turning point is moved onto it: with steps of 0.04, one that
        // is less than 0.02 away.
        const bool turns = std::abs(lengths[column] - turning) < step / 2;
        vertex.uv = Flat(across * 0.6f, turns ? turning : lengths[column]);
        return vertex;
    });
    // The normals depend on the resting shape, so they are set before the cloth is bound to the
    // bones.
    bodice.Each(
        [&](Vertex& vertex) { vertex.normal = m_Figure.Lit(vertex.position, vertex.normal); });
    return bodice.Carry([&](const glm::vec3& point) { return m_Figure.Carry(point); });
}

// The one definition of the skirt's surface: down is 0 at the waist and 1 at the hem, lift is
// added to the radius. Whatever has to lie on the skirt must ask here with the same cut, or it
// will float or sink in.
glm::vec3 Tailor::OnSkirt(const SkirtCut& cut, float turn, float down, float lift) const {
    const Build& b = m_Figure.Measures();
    const float scale = Scale();
    const float front = std::cos(turn);
    // Sixteen arcs around the hem, limited to the lowest fifth. They raise the edge by up to the
    // full scallop, at 11.25 degrees for instance, and by nothing right in front.
    const float wave = cut.scallop * 0.5f * (1 - std::cos(turn * 16)) * Ease(0.8f, 1, down);
    // The squared share lifts the hem fully in front, by a quarter at the sides and not at all
    // behind.
    const float hem =
        cut.hem * scale + cut.rise * scale * (0.5f + 0.5f * front) * (0.5f + 0.5f * front);
    const float y = glm::mix(b.waist, hem, down) + wave * scale;

    // Room for hips and legs, then what the cut adds, then folds.
    const float body = Ease(b.waist, b.hip, y);
    const float legs = Ease(b.knee, 0.1f * b.knee, y);
    // Below the hips the girth is no longer followed: legs would draw the skirt in, so the hips'
    // width is kept and only tapered slightly towards the feet.
    const glm::vec3 girth = m_Figure.Girth(std::max(y, b.hip));
    const glm::vec2 radii(glm::mix(girth.x, b.hipX * 1.1f, body) * (1 - 0.2f * legs),
                          glm::mix(girth.y, b.hipZ * 1.12f, body) * (1 - 0.12f * legs));
    // The radius of an ellipse in this direction. At turn 0 it gives radii.y, the depth, and at a
    // quarter turn radii.x, the width.
    const float s = std::sin(turn), c = std::cos(turn);
    float radius =
        radii.x * radii.y / std::sqrt(radii.y * radii.y * s * s + radii.x * radii.x * c * c);
    radius += Curve(cut.silhouette.flare, down) * scale + lift;
    if (cut.silhouette.folds > 0) {
        // The fold's shade on the fabric lies in the valley.
        const float fold = -std::cos((turn - Pi) * static_cast<float>(cut.silhouette.folds) + Pi);
        // Ridges stand out by 0.62 of the fold and valleys sink by only 0.38, so folds add more
        // room than they take. They start from nothing at the waist, where the skirt has to fit.
        radius += cut.silhouette.fold * scale * std::pow(down, 0.8f) *
                  (fold * 0.5f + 0.12f * fold * fold);
    }
    if (cut.tiers > 1) {
        const float tier = down * static_cast<float>(cut.tiers);
        // The small subtraction matters at the hem: with 3 tiers, down 1 gives floor(2.999) = 2
        // and a share of 1, where floor(3) would give 0 and pull the last edge in.
        const float share =
            tier - std::floor(std::min(tier, static_cast<float>(cut.tiers) - 0.001f));
        // Each tier begins slightly inside the plain surface and ends outside it, so it overhangs
        // the next. Near the waist this fades out.
        radius += 0.035f * scale * (share - 0.3f) * Ease(0, 0.1f, down);
    }
    // Zero on the whole front half. Squared, it gathers the train in the middle of the back: at
    // 120 degrees it has a quarter of its full length.
    const float behind = std::max(-front, 0.0f);
    radius += cut.train * scale * behind * behind * Ease(0.55f, 1, down);
    return glm::vec3(0, y, girth.z) + Way(turn) * radius;
}

Mesh Tailor::Skirt(const SkirtCut& cut, float lift) const {
    // At least six columns to a fold, so that its ridge and valley survive the sampling: 10 folds
    // take 60 columns.
    const int columns = std::max(40, cut.silhouette.folds * 6);
    std::vector<float> rows;
    for (int tier = 0; tier < cut.tiers; ++tier) {
        const int count = cut.tiers > 1 ? 5 : 14;
        for (int i = 0; i < count; ++i) {
            // A tier's last row lies right above the first of the next.
            const float share = cut.tiers > 1 ? static_cast<float>(i) / (count - 1) * 0.985f
                                              : static_cast<float>(i) / count;
            rows.push_back((static_cast<float>(tier) + share) / static_cast<float>(cut.tiers));
        }
    }
    rows.push_back(1);
    // Then the lining, back up under the cloth.
    const int outside = static_cast<int>(rows.size());
    for (const float up : {0.995f, 0.95f, 0.88f, 0.8f}) rows.push_back(up);
    // With a hem that rises in front, one sees inside the back of the skirt, so the lining must
    // reach much higher there.
    if (cut.rise > 0)
        for (const float up : {0.7f, 0.6f, 0.5f, 0.4f, 0.3f}) rows.push_back(up);

    const int last = static_cast<int>(rows.size()) - 1;
    Mesh skirt = Sheet(columns, last, [&](float across, float along) {
        // Rows are unevenly spaced, so the even share from Sheet is turned back into an index.
        const int row = static_cast<int>(std::lround(along * static_cast<float>(last)));
        // Runs against the turn of the bodice because the rows here go down, not up. Reversing
        // both keeps the same side of the cloth outside; change only one and it faces inwards.
        const float turn = (1 - across * 2) * Pi;
        Vertex vertex;
        vertex.position = OnSkirt(cut, turn, rows[row], row < outside ? lift : lift - 0.015f);
        // From 8 folds on, one tile spans one fold. Whole numbers fall on the ridges, the first at
        // the back seam, and the middle of the tile on the valley.
        vertex.uv = {across * static_cast<float>(std::max(cut.silhouette.folds, 8)),
                     SkirtFrom + (1 - SkirtFrom) * (0.01f + 0.98f * rows[row])};
        // The ink runs out towards the hem.
        vertex.ink = row < outside ? Ease(1, 0.95f, rows[row]) : 0.0f;
        return vertex;
    });
    return skirt.Carry(
        [&](const glm::vec3& point) { return m_Figure.CarrySkirt(point, cut.silhouette.loose); });
}

// A strip lying on the skirt between two shares of its length. It must get the skirt's own cut, so
// that it follows the same folds and hem.
Mesh Tailor::SkirtBand(const SkirtCut& cut, float from, float to, float lift) const {
    const int columns = std::max(40, cut.silhouette.folds * 6);
    Mesh band = Sheet(columns, 4, [&](float across, float along) {
        const float turn = (1 - across * 2) * Pi;
        // The five rows get shares 0, 0, 0.5, 1 and 1. The doubled ones differ only in lift: the
        // outer rows drop to the bare surface and close the band's sides.
        const float share = glm::clamp((along * 4 - 1) / 2, 0.0f, 1.0f);
        const bool edge = along < 0.1f || along > 0.9f;
        Vertex vertex;
        vertex.position = OnSkirt(cut, turn, glm::mix(from, to, share), edge ? 0.0f : lift);
        vertex.uv = Flat(across * 3.6f, share * 0.05f);
        // Folds would throw spots on something so narrow.
        vertex.normal = glm::normalize(Way(turn) + glm::vec3(0, 0.25f, 0));
        return vertex;
    });
    return band.Carry(
        [&](const glm::vec3& point) { return m_Figure.CarrySkirt(point, cut.silhouette.loose); });
}

// Cut out of a distance field rather than wrapped, since two legs that join in one trunk don't fit
// on a single sheet. The cloth is the body grown by lift, and by ever more of wide from crotch to
// ankle.
Mesh Tailor::Trousers(float lift, float wide, float hem) const {
    const Build& b = m_Figure.Measures();
    const Field cloth = [&](const glm::vec3& p) {
        const float grow = lift + wide * Ease(b.crotch, b.ankle, p.y);
        const float legs = std::min(m_Figure.Leg(p, false), m_Figure.Leg(p, true));
        const float body = p.y > b.crotch - 0.1f ? m_Figure.Trunk(p) : legs;
        // The largest distance wins, so the two planes cut the grown body off just above the waist
        // and at the hem.
        return std::max({body - grow, p.y - (b.waist + 0.012f), hem - p.y});
    };
    // The box has to enclose the cloth, with some room past both cuts so that its ends are closed.
    // It grows with wide but not with lift, which must fit into the fixed margins.
    const float x = b.hipX + 0.04f + wide, z = b.hipZ + 0.05f + wide;
    Mesh trousers = Skin(cloth, {-x, hem - 0.02f, -z}, {x, b.waist + 0.03f, z}, 0.008f, 1500);
    trousers.Each([&](Vertex& vertex) {
        vertex.uv = Flat(vertex.position.x, vertex.position.y);
        // Where the legs part, the hollow between them would throw a dark spot on the front.
        const glm::vec2 way(vertex.position.x / 0.06f, (vertex.position.y - b.crotch) / 0.12f);
        // Falls from 1 at the crotch to 0 on an ellipse 0.06 wide and 0.12 high to either side; at
        // half that distance the normal is an even mix.
        const float near = std::max(0.0f, 1 - glm::length(way));
        const glm::vec3 out(0, 0, vertex.position.z < 0 ? -1 : 1);
        vertex.normal = glm::normalize(glm::mix(vertex.normal, out, near));
    });
    return trousers.Carry([&](const glm::vec3& point) { return m_Figure.Carry(point); });
}

// The opening is given in degrees to each side of the front: 30 leaves a gap of 60. At 0 the ends
// meet.
Mesh Tailor::Collar(float height, float flare, float open) const {
    const Build& b = m_Figure.Measures();
    const float gap = glm::radians(open);
    const glm::vec3 base(0, b.neck - 0.012f, -0.006f);
    Mesh collar = Sheet(28, 5, [&](float across, float along) {
        const float turn = Pi + (1 - across * 2) * (Pi - gap);
        // Up inside, over the edge and down outside.
        const float side = along * 5;
        // The six rows stand at 0, 0.5, 1, 1, 0.5 and 0 of the height. The first three are the
        // inside, the others lie 0.005 farther out, which gives the collar its thickness.
        const float up = side < 2 ? side / 2 : side > 3 ? (5 - side) / 2 : 1;
        const float out = side < 2.5f ? 0.002f : 0.007f;
        // 1 in front and 0 at the nape: the collar is a quarter lower in front and also sits
        // deeper there, as a neck leans forward.
        const float front = 0.5f + 0.5f * std::cos(turn);
        const float drop = 0.018f * front * Scale();
        Vertex vertex;
        vertex.position = base +
                          glm::vec3(0, height * up * (1 - 0.25f * front) - drop, 0.3f * drop) +
                          Way(turn) * (b.neckR * 1.08f + 0.003f + out + flare * up);
        vertex.uv = Flat(across * 0.3f, vertex.position.y);
        return vertex;
    });
    // One set of weights for the whole collar, so it moves as a single piece and keeps its shape
    // when the head turns.
    Weights weights = Bone::Neck;
    weights.Add(Bone::Throat, 0.5f);
    return collar.Carry([&](const glm::vec3&) { return weights; });
}

// Lies around the torso alone and is bound to it alone, so the arms neither shape nor drag it.
Mesh Tailor::Sash(float middle, float half, float lift) const {
    Mesh sash = Sheet(36, 5, [&](float across, float along) {
        const float turn = (1 - across * 2) * Pi;
        // The first and last rows repeat the heights of their neighbours close to the body, which
        // closes the sash above and below. Between them a sine adds a slight bulge.
        const float share = glm::clamp((along * 5 - 1) / 3, 0.0f, 1.0f);
        const bool edge = along < 0.1f || along > 0.9f;
        Vertex vertex;
        vertex.position = Around(turn, glm::mix(middle + half, middle - half, share),
                                 edge ? 0.002f : lift + 0.003f * std::sin(share * Pi));
        vertex.uv = Flat(across * 0.6f, share * 0.05f);
        return vertex;
    });
    return sash.Carry([&](const glm::vec3& point) { return m_Figure.CarryTorso(point); });
}

// The neckline and lift must be those of the bodice, or the band won't lie on its edge. With back
// at 1 the width is even all around; otherwise it is the share of the width left at the nape.
Mesh Tailor::Edging(const Neckline& neckline, float lift, float width, float back) const {
    // The edge itself, in even steps from the middle of the front around the neck and back.
    constexpr int Fine = 240, Steps = 60;
    std::vector<glm::vec3> edge;
    std::vector<float> lengths = {0};
    for (int i = 0; i <= Fine; ++i) {
        const float turn = static_cast<float>(i) / Fine * 2 * Pi;
        // Neckline angles are symmetric around zero, so the second half of the round becomes
        // negative turns. The last point falls on the first and closes the loop.
        const float signedTurn = turn > Pi ? turn - 2 * Pi : turn;
        edge.push_back(Wrapped(signedTurn, Neck(neckline, signedTurn, lift), lift));
        if (i) lengths.push_back(lengths.back() + glm::length(edge[i] - edge[i - 1]));
    }
    const auto at = [&](float share) {
        // Wraps around, so asking slightly before 0 or past 1 finds the other end of the loop; the
        // direction at the seam needs this.
        const float length = glm::fract(share) * lengths.back();
        std::size_t i = 1;
        while (i + 1 < lengths.size() && lengths[i] < length) ++i;
        // The lower limit guards against dividing by zero where two samples coincide.
        return glm::mix(edge[i - 1], edge[i],
                        (length - lengths[i - 1]) / std::max(lengths[i] - lengths[i - 1], 1e-6f));
    };
    const Field cloth = [&](const glm::vec3& p) { return Torso(p); };
    Mesh band = Sheet(Steps, 5, [&](float across, float along) {
        const glm::vec3 place = at(across);
        const glm::vec3 ahead = glm::normalize(at(across + 0.012f) - at(across - 0.012f));
        const glm::vec3 out = Slope(cloth, place);
        const float share = glm::clamp((along * 5 - 1) / 3, 0.0f, 1.0f);
        // Widest on the chest, narrow where both sides meet in front.
        const float front = 1 - std::abs(across * 2 - 1);
        // With width 0.04 and back 0.5, the band is 0.006 wide at the middle of the front, 0.02 at
        // the nape and up to 0.04 between.
        const float wide = width * glm::mix(back, 1.0f, Ease(0.75f, 0.45f, front)) *
                           (back == 1 ? 1.0f : Ease(0, 0.22f, front) * 0.85f + 0.15f);
        Vertex vertex;
        // Ahead crossed with out points from the edge down onto the cloth. Starting 0.003 short of
        // it covers the edge itself.
        vertex.position = place + glm::normalize(glm::cross(ahead, out)) * (share * wide - 0.003f);
        const bool tucked = along < 0.1f || along > 0.9f;
        const float wanted = tucked ? lift - 0.008f : lift + 0.002f;
        // A straight step sideways leaves the curved body, so the vertex is pushed along the slope
        // until its distance is the wanted one. Tucked rows end below the bodice and hide the
        // band's sides.
        vertex.position += Slope(cloth, vertex.position) * (wanted - Torso(vertex.position));
        vertex.uv = Flat(across * 0.9f, share * 0.05f);
        return vertex;
    });
    // Rows go down while the turn grows, the opposite of the skirt's order, so the faces start out
    // looking inwards.
    band.Flip();
    return band.Carry([&](const glm::vec3& point) { return m_Figure.Carry(point); });
}

// Texture coordinates for either arm, measured on the left one: dropping the sign of x mirrors the
// right arm onto it.
glm::vec2 Tailor::AroundArm(const glm::vec3& point) const {
    const glm::vec3 shoulder = m_Figure.Joint(Bone::ArmL);
    const glm::vec3 along = glm::normalize(m_Figure.Joint(Bone::ForearmL) - shoulder);
    const glm::vec3 from = glm::vec3(std::abs(point.x), point.y, point.z) - shoulder;
    // To and fro around the arm, so that there is no seam.
    const float turn =
        std::abs(std::atan2(from.z, glm::dot(from, glm::vec3(-along.y, along.x, 0))));
    return Flat(turn * m_Figure.Measures().armR * 1.4f, glm::dot(from, along));
}

// Close to the arm, with a round head inside the shoulder, so that it is whole in every pose.
Mesh Tailor::FittedSleeves(float to, float lift, float wide) const {
    const Build& b = m_Figure.Measures();
    const glm::vec3 shoulder = m_Figure.Joint(Bone::ArmL);
    const glm::vec3 along = glm::normalize(m_Figure.Joint(Bone::ForearmL) - shoulder),
                    front(0, 0, 1), up = glm::cross(front, along);
    // To counts 1 for the shoulder to the elbow and 2 for the wrist, so 1.94 is the upper arm and
    // 94 hundredths of the forearm. The whole length is laid along the upper arm's direction,
    // which takes the resting arm to be straight.
    const float length = to < 1 ? to * b.upperArm : b.upperArm + (to - 1) * b.forearm;
    const Field skin = [&](const glm::vec3& p) {
        return Join(m_Figure.Torso(p), m_Figure.Arm(p, false), 0.03f);
    };
    const float full = 1.06f * b.armR + 0.007f;
    constexpr int Head = 4, Rows = 14;
    Mesh both;
    for (const bool right : {false, true}) {
        Mesh sleeve = Sheet(16, Rows, [&](float across, float down) {
            const int row = static_cast<int>(std::lround(down * Rows));
            const float angle = across * 2 * Pi;
            const glm::vec3 out = up * std::cos(angle) + front * std::sin(angle);
            const float share =
                glm::clamp(static_cast<float>(row - Head) / (Rows - Head - 1), 0.0f, 1.0f);
            float t = share * length, radius = full + lift;
            if (row < Head) {
                // Four rows make a half sphere: row 0 is its pole, one radius behind the shoulder,
                // and row 4 its full width at the shoulder.
                const float bend = Pi / 2 * static_cast<float>(row) / Head;
                t = -radius * std::cos(bend);
                radius *= std::sin(bend);
            } else {
                const glm::vec3 middle = shoulder + along * t;
                // Near the armpit the joined skin reaches out to the torso; the limit keeps the
                // sleeve at the arm's own width there.
                radius = std::min(glm::length(Leave(skin, middle, out, 0, 0.1f) - middle), full) +
                         lift + wide * Ease(0.3f, 1, share);
                if (row == Rows) radius -= 0.008f;  // turned in
            }
            Vertex vertex;
            vertex.position = shoulder + along * t + out * radius;
            // The edge looks towards the hand: lit as the sleeve is, its faces would turn both
            // ways.
            vertex.normal = row == Rows ? along : out;
            if (!right) return vertex;
            vertex.position.x = -vertex.position.x;
            vertex.normal.x = -vertex.normal.x;
            return vertex;
        });
        both.Add(sleeve);
    }
    both.Each([&](Vertex& vertex) { vertex.uv = AroundArm(vertex.position); });
    return both.Carry(
        [&](const glm::vec3& point) { return m_Figure.CarryArm(point, point.x < 0); });
}

// Plain kinds go to FittedSleeves; the others are rings around the arm that stand off by a curve.
// A kind in neither group gives an empty mesh, which Worn drops.
Mesh Tailor::Sleeves(Sleeve kind, float lift) const {
    if (kind == Sleeve::Cap) return FittedSleeves(0.3f, lift, 0.012f);
    if (kind == Sleeve::Short) return FittedSleeves(0.72f, lift, 0.006f);
    if (kind == Sleeve::Long) return FittedSleeves(1.94f, lift, 0.001f);
    const Build& b = m_Figure.Measures();
    struct Cut {
        float from, to;             // along the arm: 0 shoulder, 1 elbow, 2 wrist
        std::array<float, 6> puff;  // how far it stands off
        int folds;
    };
    static const std::map<Sleeve, Cut> cuts = {
        {Sleeve::Puff, {-0.16f, 0.55f, {0.004f, 0.034f, 0.046f, 0.044f, 0.03f, 0.002f}, 7}},
        {Sleeve::Bell, {-0.12f, 1.75f, {0.006f, 0.007f, 0.008f, 0.014f, 0.03f, 0.052f}, 6}},
        {Sleeve::Balloon, {-0.12f, 1.9f, {0.004f, 0.014f, 0.03f, 0.042f, 0.038f, 0.002f}, 0}},
        {Sleeve::Fallen, {0.2f, 0.62f, {0.01f, 0.03f, 0.034f, 0.032f, 0.024f, 0.004f}, 7}},
    };
    const auto found = cuts.find(kind);
    if (found == cuts.end()) return {};
    const Cut& cut = found->second;
    const float scale = Scale();
    Mesh both;
    const glm::vec3 shoulder = m_Figure.Joint(Bone::ArmL), elbow = m_Figure.Joint(Bone::ForearmL),
                    wrist = m_Figure.Joint(Bone::HandL);
    const glm::vec3 along = glm::normalize(elbow - shoulder), front(0, 0, 1),
                    up = glm::cross(front, along);
    constexpr int Rows = 15;
    for (const bool right : {false, true}) {
        Mesh sleeve = Sheet(std::max(8 * cut.folds, 28), Rows, [&](float across, float down) {
            // The last rows turn the cuff in.
            const float row = down * Rows;
            // Row 13 of 15 is already the end of the sleeve. Row 14 only steps in a little, and
            // row 15 goes back up inside: a puff sleeve ending at 0.55 has its last ring at 0.43.
            const float share = std::min(row / (Rows - 2), 1.0f);
            const float inner = row > Rows - 1.5f ? (row > Rows - 0.5f ? 0.012f : 0.002f) : 0;
            const float t = glm::mix(cut.from, cut.to, share) - (row > Rows - 0.5f ? 0.12f : 0.0f);
            const glm::vec3 middle =
                t < 1 ? shoulder + (elbow - shoulder) * t : elbow + (wrist - elbow) * (t - 1);
            // Puffed kinds begin before the shoulder, at a negative t; without the limit the
            // radius would grow on beyond the shoulder's.
            const float arm = t < 1 ? glm::mix(b.armR * 1.06f, b.elbowR, std::max(t, 0.0f))
                                    : glm::mix(b.elbowR, b.wristR, t - 1);
            const float angle = across * 2 * Pi;
            const float puff = Curve(cut.puff, share) * scale;
            const float fold =
                cut.folds ? 1 + 0.05f * std::cos(angle * static_cast<float>(cut.folds)) : 1;
            // The upper end lies inside the bodice.
            const bool closed = row < 0.5f && kind != Sleeve::Fallen;
            Vertex vertex;
            vertex.position =
                middle + (up * std::cos(angle) + front * std::sin(angle)) *
                             (closed ? 0.002f : arm + lift * 0.6f + puff * fold - inner);
            vertex.uv = Flat(across * 0.3f, t * b.upperArm);
            if (right) vertex.position.x = -vertex.position.x;
            return vertex;
        });
        // Mirroring x turns the faces inside out, so they are turned back.
        if (right) sleeve.Flip();
        both.Add(sleeve);
    }
    return both.Carry([&](const glm::vec3& point) {
        const bool right = point.x < 0;
        const glm::vec3 p(std::abs(point.x), point.y, point.z);
        // Behind the shoulder the sleeve follows the torso and farther down the arm, with a
        // gradual change between. The two shares add up to 1, so the seam with the bodice doesn't
        // tear when the arm lifts.
        const float past = Ease(-0.9f * b.armR, 1.6f * b.armR, glm::dot(p - shoulder, along));
        Weights weights;
        weights.Add(m_Figure.CarryArm(point, right), past);
        weights.Add(m_Figure.CarryTorso(point), 1 - past);
        return weights;
    });
}

Mesh Tailor::Straps(float width, float lift) const {
    const Build& b = m_Figure.Measures();
    const Field torso = [&](const glm::vec3& p) { return Torso(p); };
    Mesh both;
    for (const float side : {-1.0f, 1.0f}) {
        const glm::vec3 middle(side * 0.56f * b.shoulderX, b.chest, 0);
        std::vector<glm::vec3> path;
        for (int i = 0; i <= 10; ++i) {
            // Eleven points from 8 to 172 degrees, starting in front at chest height, passing over
            // the shoulder at 90 and ending at the back.
            const float angle = glm::radians(8 + 164 * static_cast<float>(i) / 10);
            path.push_back(Leave(torso, middle, {0, std::sin(angle), std::cos(angle)}, lift, 0.3f));
        }
        TubeShape strap;
        strap.around = 6;
        strap.along = 14;
        strap.size = [&](float) { return glm::vec2(width / 2, 0.003f); };
        // Keeps the flat side of the strap on the body as the path bends over the shoulder.
        strap.outward = [&](const glm::vec3& place) { return Slope(torso, place); };
        both.Add(Tube(path, strap));
    }
    // Reads the coordinates that Tube gave, so it can only run after the straps are made.
    both.Each([](Vertex& vertex) { vertex.uv = Flat(vertex.uv.x * 0.2f, vertex.position.y); });
    return both.Carry([&](const glm::vec3& point) { return m_Figure.Carry(point); });
}

Mesh Tailor::Gloves(float from, bool fingers, float lift) const {
    const Build& b = m_Figure.Measures();
    const glm::vec3 shoulder = m_Figure.Joint(Bone::ArmL), wrist = m_Figure.Joint(Bone::HandL);
    const glm::vec3 along = glm::normalize(wrist - shoulder), front(0, 0, 1),
                    up = glm::cross(front, along);
    // Counted as for sleeves: 0.5 begins halfway down the upper arm, 1.5 halfway down the forearm.
    // The tube ends slightly before the wrist, and HandSkin supplies the hand.
    const float start = from < 1 ? from * b.upperArm : b.upperArm + (from - 1) * b.forearm;
    const float end = b.upperArm + b.forearm - 0.12f * b.hand;
    Mesh both = HandSkin(m_Figure, lift, fingers ? 2 : 0.62f, fingers ? 800 : 380);
    for (const bool right : {false, true}) {
        Mesh arm = Sheet(16, from < 1 ? 18 : 8, [&](float across, float down) {
            const float turn = across * 2 * Pi;
            const glm::vec3 out = up * std::cos(turn) + front * std::sin(turn);
            Vertex vertex;
            vertex.position = Leave([&](const glm::vec3& p) { return m_Figure.Arm(p, false); },
                                    shoulder + along * glm::mix(start, end, down), out, lift, 0.1f);
            vertex.normal = out;
            if (!right) return vertex;
            vertex.position.x = -vertex.position.x;
            vertex.normal.x = -vertex.normal.x;
            return vertex;
        });
        both.Add(arm);
    }
    // Patterns half as large as on gowns lie flat on the back of the hand, and go around the arm
    // from there to its front.
    both.Each([&](Vertex& vertex) {
        const glm::vec3 from =
            glm::vec3(std::abs(vertex.position.x), vertex.position.y, vertex.position.z) - shoulder;
        const float t = glm::dot(from, along);
        // Without the sign of the upward part, the angle stays within a quarter turn of zero and
        // the underside mirrors the top.
        const float turn = std::atan2(from.z, std::abs(glm::dot(from, up)));
        // Over the last 0.04 before the tube's end, the coordinate changes from the way around the
        // arm to plain depth, which suits the flat hand.
        const float hand = Ease(end - 0.04f, end, t);
        vertex.uv = Flat(2 * glm::mix(turn * b.wristR, from.z, hand), 2 * t);
    });
    return both.Carry([&](const glm::vec3& point) { return m_Figure.Carry(point); });
}

// Ornaments are made around the origin and look along +z, the direction that Sewn turns away from
// the cloth. Fine asks for more detail in the flowers; other kinds ignore it.
Mesh Make(Ornament kind, bool fine) {
    switch (kind) {
        case Ornament::None:
            return {};
        case Ornament::Rose: {
            Mesh rose = Blossom(5, 0.85f, fine);
            Mesh inner = Blossom(fine ? 4 : 3, 0.45f, fine);
            rose.Add(inner.Move(
                glm::scale(glm::translate(glm::mat4(1), {0, 0, 0.08f}), glm::vec3(0.68f))));
            rose.Add(Ball({0, 0, 0.17f}, glm::vec3(0.1f), 6, 4));
            return rose;
        }
        case Ornament::Daisy: {
            Mesh daisy = Blossom(6, 1, fine);
            daisy.Add(Ball({0, 0, 0.04f}, {0.15f, 0.15f, 0.09f}, 7, 4));
            return daisy;
        }
        case Ornament::Bow:
            return Bow(0.5f);
        case Ornament::Heart:
            return Heart();
        case Ornament::Star:
            return Star();
        case Ornament::Gem:
            return Gem();
        case Ornament::Pearl:
            return Ball({0, 0, 0.1f}, glm::vec3(0.5f), 8, 6);
        case Ornament::Leaf:
            return Leaf();
    }
    return {};
}

// Spreads the ornaments evenly between two places on the skirt, both ends included: three from -60
// to 60 degrees sit at -60, 0 and 60. A single one sits at the start, and none gives an empty
// mesh.
Mesh Tailor::Sewn(const SkirtCut& cut, const Garland& garland, float lift) const {
    // Flowers and stars look livelier when each is turned another way.
    const bool upright = garland.kind == Ornament::Bow || garland.kind == Ornament::Heart;
    Mesh all;
    for (int i = 0; i < garland.count; ++i) {
        const float share =
            garland.count > 1 ? static_cast<float>(i) / static_cast<float>(garland.count - 1) : 0;
        const float turn = glm::radians(glm::mix(garland.turnFrom, garland.turnTo, share));
        const float down = glm::mix(garland.downFrom, garland.downTo, share);
        const glm::vec3 place = OnSkirt(cut, turn, down, lift);
        // Two short differences along the surface, around it and down it; their cross product
        // points out of the cloth, folds included. The steps down are kept within waist and hem.
        const glm::vec3 aside =
            OnSkirt(cut, turn + 0.05f, down, lift) - OnSkirt(cut, turn - 0.05f, down, lift);
        const glm::vec3 below = OnSkirt(cut, turn, std::min(down + 0.03f, 1.0f), lift) -
                                OnSkirt(cut, turn, std::max(down - 0.03f, 0.0f), lift);
        // The weights are taken once, at the middle, so an ornament rides on the skirt without
        // bending. Few ornaments get the finer shape.
        all.Add(Sewn(Make(garland.kind, garland.count < 4), place, glm::cross(below, aside),
                     garland.size * Scale(), m_Figure.CarrySkirt(place, cut.silhouette.loose),
                     upright ? 0 : 1.3f * static_cast<float>(i % 3)));
    }
    return all;
}

// Sets one ornament on a place, with its z pointing away and its y as far up as that allows. Away
// must be neither zero nor vertical, as no sideways direction could be derived from it.
Mesh Tailor::Sewn(Mesh ornament, const glm::vec3& place, const glm::vec3& away, float size,
                  const Weights& weights, float tilt) const {
    const glm::vec3 z = glm::normalize(away);
    const glm::vec3 x = glm::normalize(glm::cross(glm::vec3(0, 1, 0), z));
    glm::mat4 turn(1);
    turn[0] = glm::vec4(x, 0);
    turn[1] = glm::vec4(glm::cross(z, x), 0);
    turn[2] = glm::vec4(z, 0);
    turn[3] = glm::vec4(place, 1);
    // Applied from right to left: sized first, then tilted about its own z, then turned and moved
    // into place. Another order would scale the place as well.
    ornament.Move(glm::scale(glm::rotate(turn, tilt, glm::vec3(0, 0, 1)), glm::vec3(size)));
    // Small things get a thin line.
    ornament.Each([](Vertex& vertex) { vertex.ink = 0.55f; });
    return ornament.Carry([&](const glm::vec3&) { return weights; });
}

// Empty meshes are dropped here, so callers can pass on what an absent ornament or sleeve gave
// them; the rest keep their order. The model points to the figure and doesn't own it, so the
// figure has to outlive it.
Model Worn(Person person, const std::string& name, std::vector<Piece> pieces) {
    pieces.erase(std::remove_if(pieces.begin(), pieces.end(),
                                [](const Piece& piece) { return piece.mesh.vertices.empty(); }),
                 pieces.end());
    return {&Figure::Of(person), {{name, std::move(pieces)}}, {}};
}

}  // namespace models
