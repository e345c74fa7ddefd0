/*
 * Makes the meshes of a suit and its neckwear, fitted to a figure's measures, and hands them back
 * with their materials. Chest describes the clothed torso as a smooth surface with two
 * coordinates; Cutter lays grids of points over it, and around arms and legs, and asks the figure
 * which bones carry them. How far a piece is lifted off the surface decides what covers what.
 * Seams, creases and edges come from Drawing, so a piece's picture coordinates and the drawn lines
 * have to be changed together. Suit chooses the pieces and sorts them by material.
 */
#include "Suit.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <glm/gtc/constants.hpp>
#include <map>
#include <mutex>

#include "Shapes.h"
#include "Tailor.h"

namespace models {
namespace {

using V = glm::vec3;

constexpr float Pi = glm::pi<float>();

// ---- Pictures: seams and edges are drawn, so that their lines are whole from near and far ----

// Parts of a jacket's picture, from the top: its body from the neck to the hem, its sleeves from
// the shoulder to the cuff.
constexpr float BodyTo = 0.62f, SleeveFrom = 0.66f;

// Only sets the colour and its strength, which hold for the boxes and fills that follow until the
// next call.
void Ink(cairo_t* pen, double strength = 1) {
    cairo_set_source_rgba(pen, 0.36, 0.2, 0.42, strength);
}

void Box(cairo_t* pen, double x, double y, double w, double h) {
    cairo_rectangle(pen, x, y, w, h);
    cairo_fill(pen);
}

// In units of the picture's width; `count` threads lie side by side.
void DrawWeave(cairo_t* pen, Weave weave, int count) {
    cairo_set_source_rgb(pen, 1, 1, 1);
    cairo_paint(pen);
    // Nine threads give steps of 0.111, each with a stripe from 0.42 to 0.58 of its step. Bars are
    // 2 high because the pictures with a weave are twice as high as they are wide.
    const double step = 1.0 / count;
    if (weave == Weave::Pinstripe) {
        cairo_set_source_rgb(pen, 0.8, 0.76, 0.88);
        for (int i = 0; i < count; ++i) Box(pen, (i + 0.42) * step, 0, 0.16 * step, 2);
    }
    if (weave == Weave::Check) {
        cairo_set_source_rgba(pen, 0.86, 0.72, 0.8, 0.55);
        for (int i = 0; i < count; ++i) Box(pen, (i + 0.25) * step, 0, 0.5 * step, 2);
        // Twice as many bars lie across, for the same reason. Where the half transparent bars
        // cross, their colour adds up and the check appears.
        for (int i = 0; i < 2 * count; ++i) Box(pen, 0, (i + 0.25) * step, 1, 0.5 * step);
    }
}

// Each kind has a layout of its own. Jacket holds half a body, from the front edge to the seam
// behind, above a sleeve; Trousers goes once around a leg; Edged is white with a dark line at two
// of its borders.
enum class Cloths { Jacket, Trousers, Edged };

std::shared_ptr<const Picture> Drawing(Cloths kind, Weave weave) {
    static std::mutex lock;
    static std::map<std::pair<Cloths, Weave>, std::shared_ptr<const Picture>> all;
    const std::lock_guard guard(lock);
    // A missing entry appears here as null and is drawn while the lock is held, so a second caller
    // waits for the same picture instead of drawing it again.
    auto& picture = all[{kind, weave}];
    if (picture) return picture;
    switch (kind) {
        case Cloths::Jacket:
            picture = Picture::Drawn(256, 512, [&](cairo_t* pen) {
                DrawWeave(pen, weave, 9);
                // Picture coordinates count from 0 to 1 downwards, the pen from 0 to 2: the hem at
                // 0.62 is drawn at 1.24.
                constexpr double hem = 2 * BodyTo;
                Ink(pen);
                Box(pen, 0, 0, 0.013, hem + 0.02);  // front edge
                // From 1.226 to 1.266, so the ink goes on a little past the hem, into the gap
                // before the sleeves begin at 1.32. Blending at the border then picks up no plain
                // cloth.
                Box(pen, 0, hem - 0.014, 1, 0.04);  // hem
                Ink(pen, 0.5);
                Box(pen, 0, 2 - 0.022, 1, 0.022);       // cuff, which turns to soot from afar
                Box(pen, 0.3, 0.7 * hem, 0.24, 0.011);  // pocket
                Ink(pen, 0.28);
                // Only half of the seam: the other half of the back shows the same picture
                // mirrored, and the two meet here.
                Box(pen, 0.995, 0.1, 0.005, hem);  // seam behind
                Ink(pen, 0.55);
                // Buttons on the cuff, flat here because a sleeve is longer than it is wide.
                for (int i = 0; i < 2; ++i) {
                    // The buttons sit at 1.91 and 1.85. Without saving and restoring, the second
                    // would be moved and scaled on top of the first.
                    cairo_save(pen);
                    cairo_translate(pen, 0.72, 2 - 0.09 - 0.06 * i);
                    cairo_scale(pen, 0.036, 0.0075);
                    cairo_arc(pen, 0, 0, 1, 0, 2 * Pi);
                    cairo_fill(pen);
                    cairo_restore(pen);
                }
            });
            break;
        case Cloths::Trousers:
            picture = Picture::Drawn(256, 512, [&](cairo_t* pen) {
                DrawWeave(pen, weave, 12);
                // A leg's picture starts at the inside of the leg, so a quarter around is the
                // middle of the front and three quarters the middle behind.
                for (const double crease : {0.25, 0.75}) {
                    // Pressed: light on one side of a fine line, shade on the other.
                    cairo_pattern_t* fall =
                        cairo_pattern_create_linear(crease, 0, crease + 0.07, 0);
                    cairo_pattern_add_color_stop_rgba(fall, 0, 0.45, 0.3, 0.55, 0.2);
                    cairo_pattern_add_color_stop_rgba(fall, 1, 0.45, 0.3, 0.55, 0);
                    cairo_set_source(pen, fall);
                    Box(pen, crease, 0.3, 0.07, 2);
                    // The pen holds its own reference to the pattern, so this gives up only the
                    // one from creating it.
                    cairo_pattern_destroy(fall);
                    Ink(pen, 0.42);
                    // The line starts as a point at 0.3 and has grown to a width of 0.015 at 0.55,
                    // so the crease fades in below the waist.
                    cairo_move_to(pen, crease, 0.3);
                    cairo_line_to(pen, crease + 0.011, 0.55);
                    cairo_line_to(pen, crease + 0.011, 2);
                    cairo_line_to(pen, crease - 0.004, 2);
                    cairo_line_to(pen, crease - 0.004, 0.55);
                    cairo_fill(pen);
                }
                Ink(pen);
                Box(pen, 0, 2 - 0.016, 1, 0.016);
                Ink(pen, 0.4);
                Box(pen, 0, 2 - 0.07, 1, 0.008);
            });
            break;
        case Cloths::Edged:
            picture = Picture::Drawn(64, 64, [&](cairo_t* pen) {
                cairo_set_source_rgb(pen, 1, 1, 1);
                cairo_paint(pen);
                Ink(pen);
                // A piece gets a line wherever its u or v falls below 0.09, and stays white
                // elsewhere, as at 0.5, 0.5. Pieces choose their coordinates to put lines on their
                // own edges.
                Box(pen, 0, 0, 0.09, 1);
                Box(pen, 0, 0, 1, 0.09);
            });
            break;
    }
    return picture;
}

// ---- Form: what all pieces of a suit lie on ----

// A height of the clothed torso: half its width and depth, where its middle lies, and how much
// lower it is in front than behind.
struct Hoop {
    float y, across, along, middle = 0, tilt = 0;
};

// A place on the torso is a turn, 0 in front, positive to the left and Pi behind, and a height
// counted in hoops: 4.5 lies between the waist and the hoop above it. Lift is the distance from
// that surface in metres.
class Chest {
public:
    // Places up the torso.
    static constexpr float Tail = 0, Hem = 2, Hip = 3, Waist = 4, Breast = 6, Armpit = 7, Neck = 11;

    explicit Chest(const Figure& figure) {
        const Build& b = figure.Measures();
        const float s = b.shoulder, x = b.shoulderX;
        // The order has to match the named places above and the fractions of hoops that collar and
        // epaulettes use; a hoop added in between shifts them all. Heights must rise, since Up
        // searches by halving.
        m_Hoops = {
            {b.knee + 0.06f, 0.142f, 0.12f, -0.02f},
            {b.crotch - 0.16f, 0.138f, 0.112f, -0.012f},
            {b.crotch - 0.015f, 0.134f, 0.106f, -0.006f},
            {b.hip, b.hipX + 0.015f, b.hipZ + 0.016f, -0.005f},
            {b.waist, b.waistX + 0.014f, b.waistZ + 0.014f, 0},
            {0.5f * (b.waist + b.chest), 0.5f * (b.waistX + b.chestX) + 0.013f, b.chestZ + 0.007f},
            {b.chest, b.chestX + 0.012f, b.chestZ + 0.013f},
            {s - 0.03f, x + 0.002f, b.chestZ + 0.008f, -0.002f},
            {s + 0.024f, x + 0.006f, 0.082f, -0.004f},
            {s + 0.048f, x - 0.018f, 0.07f, -0.005f, 0.004f},
            {s + 0.06f, 0.09f, 0.064f, -0.007f, 0.012f},
            {s + 0.069f, 0.061f, 0.06f, -0.008f, 0.018f},
        };
    }

    V At(float turn, float up, float lift = 0) const {
        const Hoop h = Between(up);
        // A little boxier than round.
        const auto box = [](float v) { return std::copysign(std::pow(std::abs(v), 0.92f), v); };
        const float s = std::sin(turn), c = std::cos(turn);
        // The tilt lowers the front and raises the back, by 0.018 each at the neck. At 45 degrees
        // box turns 0.707 into 0.727, which fills the corners a little.
        const V place(box(s) * h.across, h.y - h.tilt * c, h.middle + box(c) * h.along);
        // This cannot go round for ever: Out asks only for places without lift.
        return lift == 0 ? place : place + Out(turn, up) * lift;
    }
    // Away from the body, calm enough for light to follow.
    V Out(float turn, float up) const {
        // Slopes are taken over a wide stretch, 0.03 to each side and 0.1 of a hoop up and down,
        // cut off at the ends of the torso. The tiny upward part below keeps normalize from
        // meeting a zero vector.
        const V aside = At(turn + 0.03f, up) - At(turn - 0.03f, up);
        const V above = At(turn, std::min(up + 0.1f, Neck)) - At(turn, std::max(up - 0.1f, 0.0f));
        return glm::normalize(glm::cross(above, -aside) + V(0, 1e-6f, 0));
    }
    float Up(float y, float turn = 0) const {
        float low = 0, high = Neck;
        // Eighteen halvings of 11 hoops leave about 0.00004 of one. A height beyond the torso ends
        // at its lowest hoop or just at the neck.
        for (int i = 0; i < 18; ++i) {
            const float middle = (low + high) / 2;
            (At(turn, middle).y < y ? low : high) = middle;
        }
        return low;
    }
    // The turn at which the front is so far from the middle.
    float Turn(float x, float up) const {
        // Undoes what At does: the share of the half width is raised to 1 / 0.92 before the
        // arcsine. An x wider than the torso is held just short of the side, and the answer always
        // lies in the front half.
        const float share = glm::clamp(std::abs(x) / Between(up).across, 0.0f, 0.999f);
        return std::copysign(std::asin(std::pow(share, 1 / 0.92f)), x);
    }
    // A point of a flat drawing, pinned to the chest.
    V Pinned(float x, float y, float lift) const {
        float turn = 0, up = Up(y);
        // Height and turn depend on each other: the width changes with the height, and the tilt
        // moves the height with the turn. A few rounds settle both. The lift comes afterwards and
        // may carry the point off the given x and y.
        for (int i = 0; i < 6; ++i) {
            turn = Turn(x, up);
            up = Up(y, turn);
        }
        return At(turn, up, lift);
    }

private:
    Hoop Between(float up) const {
        std::vector<V> first, second;
        // Picks four hoops around the place, or the last four at an end. For 4.5 it starts at 3
        // and the share is 0.5; for the neck, 11, it starts at 8 and the share is 1.
        const int from =
            std::clamp(static_cast<int>(up) - 1, 0, static_cast<int>(m_Hoops.size()) - 4);
        for (int i = from; i < from + 4; ++i) {
            // Along takes points of three numbers, so the five of a hoop travel in two of them,
            // with a zero to fill up.
            first.emplace_back(m_Hoops[i].y, m_Hoops[i].across, m_Hoops[i].along);
            second.emplace_back(m_Hoops[i].middle, m_Hoops[i].tilt, 0);
        }
        const float share = (up - static_cast<float>(from)) / 3;
        const V a = Along(first, share), b = Along(second, share);
        return {a.x, a.y, a.z, b.x, b.y};
    }

    std::vector<Hoop> m_Hoops;
};

// ---- Pieces ----

class Cutter {
public:
    // The figure is kept by reference and has to outlive the cutter.
    explicit Cutter(const Figure& figure)
        : m_Figure(figure), m_Build(figure.Measures()), m_Chest(figure) {}

    // How the front of a jacket or a waistcoat opens.
    struct Front {
        float button;         // the height at which it closes
        float neck = 0.058f;  // half the opening at the neck
        float below = 0.03f;  // and at the hem
        float tails = 0;      // or how far round, in degrees, only tails are left
    };

    // From one front edge around the back to the other.
    Mesh Body(const Front& front, float hem, float lift) const {
        // A waistcoat shows below a tailcoat's curved front, and would come through coarser rows.
        constexpr int Columns = 40;
        const int rows = front.tails > 0 ? 40 : 18;
        const float low = m_Chest.Up(hem), high = Chest::Neck;
        Mesh body = Sheet(Columns, rows, [&](float across, float along) {
            const float up = glm::mix(low, high, along);
            // Across 0 and 1 are the two front edges and 0.5 is the middle of the back; share is 1
            // at the edges and 0 behind.
            const float side = across < 0.5f ? -1.0f : 1.0f, share = std::abs(across * 2 - 1);
            const float edge = Edge(front, up, hem);
            // More columns where the front curves.
            const float turn = side * glm::mix(Pi, edge, share);
            Vertex vertex;
            vertex.position = m_Chest.At(turn, up, lift);
            vertex.normal = m_Chest.Out(turn, up);
            // u is 0 at the front edge and 1 at the seam behind, v is 0 at the neck and 0.62 at
            // the hem, just as the jacket's picture is laid out.
            vertex.uv = {1 - share, BodyTo * (1 - along)};
            return vertex;
        });
        Light(body);
        return Hang(std::move(body));
    }

    // A closed front without a back, up to a vee or to the neck.
    Mesh Panel(float low, float vee, float wide, float lift, float turns = 75) const {
        Mesh panel = Sheet(16, 9, [&](float across, float along) {
            // A shirt is no wider than it shows, so that it never comes through the coat.
            const float share = vee > 0 ? 1 : glm::mix(0.4f, 1.0f, along * along);
            // Without a vee the panel is narrow below and full above: 75 degrees become 30 at the
            // bottom.
            const float turn = glm::radians(turns) * (across * 2 - 1) * share;
            float up = glm::mix(m_Chest.Up(low), Chest::Neck - 0.15f, along);
            if (vee > 0) {
                const float x = std::abs(m_Chest.At(turn, Chest::Breast).x);
                // The upper edge climbs from the vee in the middle to the neck at `wide` and
                // beyond. With 0.07 for that, a point at x 0.035 ends halfway between the two
                // heights.
                const float top = glm::mix(vee, m_Build.neck + 0.01f, std::min(x / wide, 1.0f));
                up = glm::mix(m_Chest.Up(low), m_Chest.Up(top, turn), along);
            }
            Vertex vertex;
            vertex.position = m_Chest.At(turn, up, lift);
            vertex.uv = {0.5f, vee > 0 ? 0.9f * (1 - along) : 0.5f};
            return vertex;
        });
        Light(panel);
        return Hang(std::move(panel));
    }

    // Close to both arms, from inside the shoulders down to a place on them (1 elbow, 2 wrist).
    Mesh Sleeves(float to, float lift, float cuff, float from = -1) const {
        const Build& b = m_Build;
        const V shoulder = m_Figure.Joint(Bone::ArmL), wrist = m_Figure.Joint(Bone::HandL);
        const V along = glm::normalize(wrist - shoulder);
        // Both sleeves are worked out on the left arm; the right one is mirrored point by point
        // below.
        const V front(0, 0, 1), up = glm::cross(front, along);
        // A place of 1.93 means the whole upper arm and 0.93 of the forearm.
        const float end = to < 1 ? to * b.upperArm : b.upperArm + (to - 1) * b.forearm;
        const float ball = b.armR + 0.009f + lift;
        constexpr int Rows = 15, Head = 5;
        Mesh both;
        for (const bool right : {false, true}) {
            Mesh sleeve = Sheet(16, Rows, [&](float across, float down) {
                const int row = static_cast<int>(std::lround(down * Rows));
                float t, r;
                if (from >= 0) {
                    // The end is reached at the last row but one. The last row then has the same t
                    // and a smaller radius, which turns the rim inwards.
                    t = glm::mix(from * end, end, std::min(down * 1.1f, 1.0f));
                    r = glm::mix(b.elbowR, b.wristR, t / (b.upperArm + b.forearm)) + lift;
                    if (row == Rows) r -= 0.006f;
                } else if (row < Head) {  // a round head inside the shoulder
                    // Rows 0 to 4 close the shoulder like half a ball. Row 0 is a single point,
                    // and by row 5, where the sleeve proper takes over at t 0, the radius has
                    // grown to that of the ball.
                    const float angle = Pi / 2 * static_cast<float>(row) / Head;
                    t = -ball * std::cos(angle);
                    r = ball * std::sin(angle);
                } else {
                    // Row 5 gives 0 and row 14 gives 1. Row 15 is held at 1, so it differs only by
                    // its smaller radius.
                    const float share =
                        std::min(static_cast<float>(row - Head) / (Rows - Head - 1), 1.0f);
                    t = end * share;
                    // The two stretches meet at the elbow with the same radius, so that no step
                    // shows there.
                    const float arm = t < b.upperArm ? glm::mix(b.armR + 0.009f, b.elbowR + 0.013f,
                                                                Ease(0, b.upperArm, t))
                                                     : glm::mix(b.elbowR + 0.013f, b.wristR + cuff,
                                                                (t - b.upperArm) / b.forearm);
                    r = arm + lift;
                    if (row == Rows) r -= 0.008f;  // turned in
                }
                const float angle = across * 2 * Pi;
                const V out = up * std::cos(angle) + front * std::sin(angle);
                Vertex vertex;
                vertex.position = shoulder + along * t + out * r;
                vertex.normal = out;
                const float share = glm::clamp(t / end, 0.0f, 1.0f);
                // u runs from 1 on top of the arm to 0 underneath and back, so both halves share
                // the picture and join without a jump. The round head has a negative t and stays
                // at the top of the sleeve's part.
                vertex.uv = {std::abs(1 - across * 2), glm::mix(SleeveFrom, 0.999f, share)};
                if (right) {
                    vertex.position.x = -vertex.position.x;
                    vertex.normal.x = -vertex.normal.x;
                }
                return vertex;
            });
            both.Add(sleeve);
        }
        // Both arms go in together; the sign of x tells which one carries a point.
        return both.Carry([&](const V& p) { return m_Figure.CarryArm(p, p.x < 0); });
    }

    Mesh Trousers(float lift) const;
    Mesh Lapels(const Front& front, float lift) const;
    Mesh ShirtCollar() const;
    Mesh StandingCollar() const;
    // White all over: the picture of a shirt has a dark edge.
    Mesh ShirtSleeves(float to, float lift, float cuff, float from = -1) const {
        return Sleeves(to, lift, cuff, from).Each([](Vertex& vertex) { vertex.uv = {0.5f, 0.5f}; });
    }
    // Starts at nine tenths of its length, inside the jacket's sleeve, and ends a tenth of a
    // forearm beyond it, 2.03 against 1.93. That tenth is the white that shows.
    Mesh Cuffs() const { return ShirtSleeves(2.03f, 0.002f, 0.004f, 0.9f); }
    Mesh Buttons(float from, int count, float step, float lift) const;
    Mesh Epaulettes(float lift) const;
    Mesh Belt(float middle, float half, float lift) const;

    const Chest& Form() const { return m_Chest; }

    // Trunk cloth moves with the trunk, and a little with the legs.
    Mesh Hang(Mesh mesh) const {
        return mesh.Carry([&](const V& p) {
            return p.y < m_Build.waist ? m_Figure.CarrySkirt(p, 0.2f) : m_Figure.Carry(p);
        });
    }

private:
    // Where the front edge lies.
    float Edge(const Front& front, float up, float hem) const {
        const float y = m_Chest.At(0, up).y;
        if (y >= front.button) {
            const float top = m_Chest.At(0, Chest::Neck).y;
            const float share = (y - front.button) / (top - front.button);
            // At the button the edge lies 4 mm past the middle, so that the halves overlap, and it
            // opens evenly up to the neck.
            return m_Chest.Turn(glm::mix(-0.004f, front.neck, share), up);
        }
        // 0 at the button and 1 at the hem, which therefore has to lie lower than the button.
        const float share = (front.button - y) / (front.button - hem);
        // The edge has swung round to the full angle halfway down; from there only the strip
        // behind goes on to the hem.
        if (front.tails > 0) return glm::radians(front.tails) * Ease(0.02f, 0.5f, share);
        // Squared, so that the front begins to part gently: with the usual 0.03 it is at 0.0045
        // halfway down.
        return m_Chest.Turn(-0.004f + (front.below + 0.004f) * share * share, up);
    }

    // Light follows the torso and no fold of the mesh.
    void Light(Mesh& mesh) const {
        for (Vertex& v : mesh.vertices) {
            const float flat = 0.55f + 0.45f * Ease(m_Build.chest, m_Build.shoulder, v.position.y);
            const V round = glm::normalize(V(v.position.x / (m_Build.chestX + 0.02f), 0.12f,
                                             (v.position.z + 0.02f) / (m_Build.chestZ + 0.03f)));
            // Mixes in the normals of a plain round body: a third of them at chest height and
            // below, 0.6 at the shoulders, where the mesh bends most.
            v.normal = glm::normalize(glm::mix(round, v.normal, 1 - flat * 0.6f));
        }
    }

    const Figure& m_Figure;
    const Build& m_Build;
    Chest m_Chest;
};

// Two legs. Above the crotch each half ends at the seams in the middle; below it an inner side
// joins them.
Mesh Cutter::Trousers(float lift) const {
    const Build& b = m_Build;
    const float top = b.waist + 0.02f, hem = 0.036f, fork = b.crotch - 0.042f;
    constexpr float Inner = 40;  // degrees of the leg's round on each side of the inner seam
    // Height, inner and outer side as distances from the middle of the body, half the depth, and
    // how far forward the leg's middle lies. Rows must rise, since they are searched by halving.
    const struct {
        float y, in, out, deep, middle;
    } legs[] = {
        {hem, 0.003f, 0.113f, 0.067f, -0.006f},
        {0.5f * b.knee, 0.01f, 0.108f, 0.052f, -0.004f},
        {b.knee, 0.0145f, 0.113f, 0.056f, 0.0f},
        {0.5f * (b.knee + fork), 0.0085f, 0.12f, 0.066f, -0.002f},
        {fork - 0.05f, 0.005f, b.hipX + 0.011f, 0.078f, -0.006f},
        {fork, 0.002f, b.hipX + 0.012f, b.hipZ + 0.006f, -0.006f},
    };
    // Looks for the place on the smooth curve whose height is y, then reads the four measures
    // there. Both lists have the same rows, so one search serves for both.
    const auto leg = [&](float y) {
        std::vector<V> first, second;
        for (const auto& row : legs) {
            first.emplace_back(row.y, row.in, row.out);
            second.emplace_back(row.deep, row.middle, 0);
        }
        float low = 0, high = 1;
        for (int i = 0; i < 16; ++i) {
            const float middle = (low + high) / 2;
            (Along(first, middle).x < y ? low : high) = middle;
        }
        const V a = Along(first, low), c = Along(second, low);
        return std::array<float, 4>{a.y, a.z, c.x, c.y};
    };
    // psi goes around the left leg in degrees: 0 inside, 90 in front, 180 outside, 270 behind.
    // Each point is worked out twice, on half of the hips and on a round leg, and its height
    // decides how much of each counts.
    const auto point = [&](float y, float psi) {
        const float across = glm::clamp((psi - Inner) / (360 - 2 * Inner), 0.0f, 1.0f);
        // The tolerance counts the seams at 40 and 320 as outer whichever sheet asks, so both
        // sheets get the same points there.
        const bool inside = psi < Inner - 0.01f || psi > 360 - Inner + 0.01f;
        // The half of the hips, with its straight side in the middle.
        const float height = std::max(y, fork);
        const float hips = Ease(b.waist, b.hip, height);
        const float x = glm::mix(b.waistX + 0.009f, b.hipX + 0.012f, hips);
        const float z = glm::mix(b.waistZ + 0.009f, b.hipZ + 0.01f, hips);
        const float phi = across * Pi;
        V half(x * std::sin(phi), y, -0.006f * hips + z * std::cos(phi));
        V halfOut = glm::normalize(V(std::sin(phi) / x, 0, std::cos(phi) / z));
        if (inside) {
            // 0 at the rear seam, 0.5 in the middle and 1 at the front seam, for psi 320, 0 and
            // 40. The straight side thus meets both ends of the half round.
            const float back =
                psi > 180 ? (psi - 360 + Inner) / (2 * Inner) : (psi + Inner) / (2 * Inner);
            half = V(0, y, -0.006f + z * (back * 2 - 1));
            halfOut = V(-1, 0, 0);
        }
        const auto [in, out, deep, middle] = leg(std::min(y, fork));
        const float r = glm::radians(psi), rx = (out - in) / 2;
        const auto box = [](float v) { return std::copysign(std::pow(std::abs(v), 0.9f), v); };
        const V round(in + rx - rx * box(std::cos(r)), y, middle + deep * box(std::sin(r)));
        const V roundOut = glm::normalize(V(-std::cos(r) / rx, 0, std::sin(r) / deep));
        // 0 down to 0.04 below the fork, 1 from 0.14 below it. The square root in the next step
        // lets the legs part sooner than the direction of the lift changes.
        const float apart = Ease(fork - 0.04f, fork - 0.14f, y);
        Vertex vertex;
        vertex.position =
            glm::mix(half, round, std::sqrt(apart)) + glm::mix(halfOut, roundOut, apart) * lift;
        vertex.normal = glm::normalize(glm::mix(halfOut, roundOut, Ease(b.hip, fork - 0.06f, y)) +
                                       V(0, 1e-4f, 0));
        // The picture has its creases at u 0.25 and 0.75, which are psi 90 and 270. v goes from
        // the waist down to the hem.
        vertex.uv = {psi / 360, (top - y) / (top - hem) * 0.998f};
        // It falls onto the shoe in front.
        if (y < hem + 0.02f) vertex.position.y += 0.009f * Ease(0.0f, 0.05f, vertex.position.z);
        return vertex;
    };
    const auto rows = [&](float from, float to, float along) { return glm::mix(from, to, along); };
    Mesh trousers;
    for (const bool right : {false, true}) {
        const auto side = [&](Mesh mesh, const std::vector<V>& out) {
            // Puts back the normals that point worked out, in the order in which Sheet asked for
            // them. They belong to the left leg, so this comes before the mirroring.
            for (std::size_t i = 0; i < out.size(); ++i) mesh.vertices[i].normal = out[i];
            if (right) {
                mesh.Move(glm::mat4(glm::mat3(-1, 0, 0, 0, 1, 0, 0, 0, 1)));
            }
            // Below the fork no cloth hangs between the legs: each goes with its own.
            trousers.Add(mesh.Carry([&](V p) {
                // Changes only the place that is asked about, not the cloth: a point 0.005 from
                // the middle is carried as if it were 0.018 out on its own side.
                const float least = p.y < fork - 0.08f ? 0.018f : 0;
                p.x = std::max(std::abs(p.x), least) * (right ? -1.0f : 1.0f);
                return m_Figure.Carry(p);
            }));
        };
        std::vector<V> out;
        // Both sides have their rows at the same heights up to the fork, so that no gap opens.
        const float waist = 0.3f;
        side(Sheet(16, 20,
                   [&](float across, float along) {
                       // Of the 20 rows, 0.3 lie above the fork. The lower 14 follow the same
                       // power curve as the 14 rows of the inner sheet, so the points along the
                       // seams coincide. A change to one count or to the share needs a change to
                       // the others.
                       const float y = along > 1 - waist
                                           ? rows(fork, top, (along - 1 + waist) / waist)
                                           : rows(hem, fork, std::pow(along / (1 - waist), 0.85f));
                       const Vertex vertex = point(y, 360 - glm::mix(Inner, 360 - Inner, across));
                       out.push_back(vertex.normal);
                       return vertex;
                   }),
             out);
        // Otherwise the inner sheet would be given the normals of the outer one.
        out.clear();
        side(Sheet(5, 14,
                   [&](float across, float along) {
                       // Runs from 40 through 0 to -40, which is handed on as 320. This sheet
                       // stops at the fork, since above it the two halves of the hips meet in the
                       // middle.
                       float psi = Inner - 2 * Inner * across;
                       const Vertex vertex = point(rows(hem, fork, std::pow(along, 0.85f)),
                                                   psi < 0 ? psi + 360 : psi);
                       out.push_back(vertex.normal);
                       return vertex;
                   }),
             out);
    }
    return trousers;
}

// Laid back on the chest from the button up, with a notch below the collar, which goes around the
// neck.
Mesh Cutter::Lapels(const Front& front, float lift) const {
    const float top = m_Chest.At(0, Chest::Neck).y, h = top - front.button;
    // Inner and outer edge of the left one: x in metres, y in shares from the button to the neck.
    const struct {
        glm::vec2 in, out;
    } lapel[] = {{{-0.004f, -0.01f}, {0.002f, -0.03f}}, {{0.005f, 0.16f}, {0.04f, 0.14f}},
                 {{0.016f, 0.34f}, {0.072f, 0.34f}},    {{0.028f, 0.52f}, {0.093f, 0.56f}},
                 {{0.036f, 0.64f}, {0.1f, 0.69f}},      {{0.038f, 0.685f}, {0.07f, 0.695f}}},
      collar[] = {{{0.038f, 0.69f}, {0.076f, 0.715f}},
                  {{0.043f, 0.76f}, {0.094f, 0.79f}},
                  {{0.05f, 0.85f}, {0.093f, 0.865f}}};
    // A share of 0 is the inner edge and 1 the outer one; -0.06 lies just inside the fold and is
    // sunk towards the coat. u falls below 0.09 only close to the fold and the outer edge, which
    // keeps the lines narrow.
    const struct {
        float share, up, u;
    } columns[] = {{-0.06f, -0.013f, 0.2f}, {-0.06f, 0, 0}, {0.25f, 0.002f, 0.85f}, {1, 0, 0}};
    Mesh both;
    for (const bool right : {false, true}) {
        const auto strip = [&](const std::vector<std::array<V, 2>>& rows, float end) {
            const int count = static_cast<int>(rows.size()) - 1;
            Mesh mesh = Sheet(3, count, [&](float across, float along) {
                // The sheet has exactly as many rows as the list, so rounding picks a listed pair
                // and nothing is blended between them.
                const auto& row =
                    rows[static_cast<std::size_t>(std::lround(along * static_cast<float>(count)))];
                Vertex vertex;
                // From the coat up to the fold, then a little full to the outer edge. Both the fold
                // and that edge have a line.
                const auto& column = columns[std::lround(across * 3)];
                vertex.position = glm::mix(row[0], row[1], column.share);
                vertex.position.z += column.up;
                // Only the last row takes `end`: 0.04 lies in the picture's dark band, 0.5 does
                // not.
                vertex.uv = {column.u, along < 0.999f ? 0.5f : end};
                return vertex;
            });
            if (right) mesh.Move(glm::mat4(glm::mat3(-1, 0, 0, 0, 1, 0, 0, 0, 1)));
            both.Add(mesh);
        };
        std::vector<std::array<V, 2>> rows;
        const auto pin = [&](const glm::vec2& at, float more) {
            return m_Chest.Pinned(at.x, front.button + at.y * h, lift + more);
        };
        for (const auto& row : lapel) rows.push_back({pin(row.in, 0.001f), pin(row.out, 0.004f)});
        strip(rows, 0.04f);  // with a line along the notch
        rows.clear();
        // The collar is lifted more than the lapel, because their heights overlap slightly at the
        // notch, 0.69 against 0.695.
        for (const auto& row : collar) rows.push_back({pin(row.in, 0.006f), pin(row.out, 0.005f)});
        for (int i = 0; i <= 5; ++i) {
            // Six more rows go on around the neck from 75 to 180 degrees, where they meet the
            // mirrored half.
            const float turn = glm::radians(75 + 105 * static_cast<float>(i) / 5);
            rows.push_back({m_Chest.At(turn, Chest::Neck, lift),
                            m_Chest.At(turn, Chest::Neck - 1.3f, lift + 0.005f)});
        }
        strip(rows, 0.5f);
    }
    Light(both);
    return Hang(std::move(both));
}

// Folded down, and closed in front.
Mesh Cutter::ShirtCollar() const {
    const Build& b = m_Build;
    const V base(0, b.neck + 0.012f, -0.008f);
    Mesh both;
    for (const bool right : {false, true}) {
        Mesh leaf = Sheet(12, 6, [&](float across, float along) {
            // Starting beside the middle leaves a narrow gap between the two leaves.
            const float start = glm::radians(3.0f);
            float turn = glm::mix(start, Pi, across);
            const float front = Ease(1.5f, 0.1f, turn);
            // Up inside the stand, over the fold, down outside.
            const float row = along * 6;
            const float fold = row < 2 ? row / 2 : 1;
            const float down = row > 2 ? (row - 2) / 4 : 0;
            // The leaf is 0.041 long at its points and 0.02 behind.
            const float leafLength = 0.02f + 0.021f * front;
            // Sinks the front by 0.016 and leaves the back where it is, so that the collar slopes
            // forward.
            const float lower = 0.016f * (0.5f + 0.5f * std::cos(turn));
            // The points stand apart.
            turn += 0.5f * down * Ease(0.9f, 0, turn);
            const float r = b.neckR * 1.1f + 0.004f + 0.004f * down + 0.012f * down * front;
            Vertex vertex;
            vertex.position =
                base + V(std::sin(turn) * r, 0.022f * fold - leafLength * down - lower,
                         std::cos(turn) * (r + 0.003f));
            // v falls from 0.98 just below the fold to 0.03 at the lower edge, and u begins at
            // 0.03 in front, so only these two rims reach the dark band. The cap that follows
            // holds u at 0.6 for the rest of the way round.
            vertex.uv = {0.03f + across * 3, row > 2 ? 0.95f * (1 - down) + 0.03f : 0.5f};
            vertex.uv.x = std::min(vertex.uv.x, 0.6f);
            return vertex;
        });
        leaf.Flip();
        if (right) leaf.Move(glm::mat4(glm::mat3(-1, 0, 0, 0, 1, 0, 0, 0, 1)));
        both.Add(leaf);
    }
    // One set of weights serves all points, so the collar moves as a stiff ring and does not
    // stretch between neck and throat.
    Weights weights = Bone::Neck;
    weights.Add(Bone::Throat, 0.4f);
    return both.Carry([&](const V&) { return weights; });
}

Mesh Cutter::StandingCollar() const {
    const Build& b = m_Build;
    Mesh collar = Sheet(28, 5, [&](float across, float along) {
        // Goes from almost a full circle down to 0.06, which leaves 0.12 radians open in front.
        const float turn = Pi + (1 - across * 2) * (Pi - 0.06f);
        // Over the six rows up is 0, 0.5, 1, 1, 0.5, 0: it climbs the inside, crosses the top and
        // comes down the outside, which lies 0.006 farther out.
        const float row = along * 5, up = row < 2 ? row / 2 : row > 3 ? (5 - row) / 2 : 1;
        const float out = row < 2.5f ? 0.0f : 0.006f;
        const float front = 0.5f + 0.5f * std::cos(turn);
        Vertex vertex;
        vertex.position =
            V(0, b.neck + 0.004f - 0.016f * front + 0.032f * up * (1 - 0.2f * front), -0.008f) +
            V(std::sin(turn), 0, std::cos(turn)) * (b.neckR * 1.12f + 0.008f + out);
        // v is 0.04 at the top of the outer side, so the dark line follows the upper edge.
        vertex.uv = {0.5f, row > 2.5f ? 0.04f + 0.9f * (1 - up) : 0.5f};
        return vertex;
    });
    Weights weights = Bone::Neck;
    weights.Add(Bone::Throat, 0.4f);
    return collar.Carry([&](const V&) { return weights; });
}

Mesh Cutter::Buttons(float from, int count, float step, float lift) const {
    Mesh all;
    const Tailor tailor(m_Figure);
    for (int i = 0; i < count; ++i) {
        // Each button is pinned by itself, so the row follows the curve of the chest. A count of 0
        // gives an empty mesh.
        const V place = m_Chest.Pinned(0.002f, from - step * static_cast<float>(i), lift);
        all.Add(tailor.Sewn(Ball({0, 0, 0}, {0.5f, 0.5f, 0.25f}, 8, 4), place, {0, 0, 1}, 0.017f,
                            m_Figure.CarryTorso(place)));
    }
    all.Each([](Vertex& vertex) { vertex.uv = {0.5f, 0.5f}; });
    return all;
}

// A plate on each shoulder, with a rounded end.
Mesh Cutter::Epaulettes(float lift) const {
    Mesh both;
    for (const bool right : {false, true}) {
        const float turn = Pi / 2 * (right ? -1.0f : 1.0f);
        // Leads from beside the neck outwards over the shoulder. The lift grows towards the end,
        // to clear the round head of the sleeve.
        const std::vector<V> path = {m_Chest.At(turn, 10.4f, lift), m_Chest.At(turn, 9.5f, lift),
                                     m_Chest.At(turn, 8.8f, lift + 0.004f),
                                     m_Chest.At(turn, 8.25f, lift + 0.009f)};
        TubeShape plate;
        plate.along = 8;
        plate.size = [](float t) {
            return glm::vec2(0.02f + 0.008f * Ease(0.3f, 0.9f, t), 0.005f);
        };
        // Tells the tube which way its flat side faces: up, and slightly away from the neck.
        plate.outward = [&](const V&) { return V(right ? -0.3f : 0.3f, 1, 0); };
        both.Add(Tube(path, plate));
    }
    both.Each([](Vertex& vertex) { vertex.uv = {0.5f, 0.5f}; });
    return both.Carry([&](const V& p) { return m_Figure.Carry(p); });
}

Mesh Cutter::Belt(float middle, float half, float lift) const {
    Mesh belt = Sheet(32, 3, [&](float across, float along) {
        const float turn = (across * 2 - 1) * Pi;
        Vertex vertex;
        // Four rows from the upper edge to the lower. The outermost two lie 0.004 deeper than the
        // others, which slopes the belt's edges towards the coat.
        vertex.position = m_Chest.At(turn, m_Chest.Up(middle + half * (1 - 2 * along)),
                                     along > 0.1f && along < 0.9f ? lift : lift - 0.004f);
        vertex.normal = m_Chest.Out(turn, m_Chest.Up(middle));
        // 0.03 at both edges and about 0.36 between them, so that a dark line runs along each
        // edge.
        vertex.uv = {0.5f, along < 0.5f ? along + 0.03f : 1.03f - along};
        return vertex;
    });
    return Hang(std::move(belt));
}

Material SuitCloth(const char* name, const Colour& colour, Cloths kind,
                   Weave weave = Weave::Plain) {
    Material material = Cloth(name, colour);
    material.texture = Drawing(kind, weave);
    // Opposite borders of a picture differ, as the front edge and the seam behind do, so it must
    // not repeat.
    material.clamped = true;
    return material;
}

// Before the collar.
V KnotPlace(const Figure& figure) {
    const float height = figure.Measures().neck - 0.004f;
    // Only the depth is taken from the chest, because the lift may shift the pinned point up or
    // down as well.
    return {0, height, Chest(figure).Pinned(0, height, 0.021f).z};
}

// A part of a bow that is one unit wide.
Mesh Tied(const Figure& figure, Mesh part, float width) {
    const V place = KnotPlace(figure);
    // One unit becomes 0.125 at width 1. All parts of a bow are carried as the knot's place is, so
    // they stay together.
    return Tailor(figure).Sewn(std::move(part), place, {0, 0.12f, 1}, 0.125f * width,
                               figure.CarryTorso(place));
}

}  // namespace

Mesh TieMesh(const Figure& figure, Tie kind, float width) {
    const Build& b = figure.Measures();
    const Chest chest(figure);
    const V knot = KnotPlace(figure);
    Mesh tie;
    if (kind == Tie::Bow) {
        // Level wings that widen to straight ends.
        for (const float side : {-1.0f, 1.0f}) {
            TubeShape wing;
            wing.round = 0.7f;
            wing.size = [](float t) {
                return glm::vec2(0.08f + 0.14f * std::pow(t, 0.8f), 0.05f + 0.04f * t);
            };
            tie.Add(Tube({{0, 0, 0}, {side * 0.25f, 0, 0.03f}, {side * 0.5f, 0, 0}}, wing));
        }
        // A bow is returned without its knot. BowKnot makes that, and needs the same width to fit.
        return Tied(figure, std::move(tie), width);
    }
    const auto blade = [&](float aside, float lift) {
        const bool cravat = kind == Tie::Cravat;
        // The two blades of a cravat end at different heights: aside -0.012 ends 0.0008 above the
        // chest's height, aside 0.01 ends 0.008 below it.
        const float end = cravat ? b.chest - 0.004f - 0.4f * aside : b.waist + 0.07f;
        std::vector<V> path;
        for (int i = 0; i <= 5; ++i) {
            const float share = static_cast<float>(i) / 5;
            path.push_back(chest.Pinned(aside * share, glm::mix(knot.y, end, share), lift));
        }
        TubeShape shape;
        shape.along = 12;
        shape.size = [=](float t) {
            const float wide = cravat ? 0.014f + 0.02f * std::pow(t, 0.7f) : 0.012f + 0.016f * t;
            // Ease narrows the last part of the blade to its tip.
            return glm::vec2(wide * width * Ease(1.04f, 0.86f, t), cravat ? 0.006f : 0.003f);
        };
        shape.outward = [](const V&) { return V(0, 0.1f, 1); };
        tie.Add(Tube(path, shape).Carry([&](const V& p) { return figure.CarryTorso(p); }));
    };
    // A cravat has two, one over the other.
    if (kind == Tie::Cravat) {
        // The 0.004 between the two lifts keeps the second blade in front of the first.
        blade(-0.012f, 0.01f);
        blade(0.01f, 0.014f);
    } else {
        blade(0, 0.012f);
    }
    // Taken once at the knot and given to all its points, so that it is not pulled out of shape.
    const Weights weights = figure.CarryTorso(knot);
    tie.Add(Ball(knot, {0.0185f * width, 0.016f, 0.011f}, 10, 7).Carry([&](const V&) {
        return weights;
    }));
    return tie;
}

Mesh BowKnot(const Figure& figure, float width) {
    // Set forward by 0.04 of a unit, to stand out before the wings.
    return Tied(figure, Ball({0, 0, 0.04f}, {0.07f, 0.12f, 0.08f}, 10, 6), width);
}

V TiePin(const Figure& figure, Tie kind) {
    if (kind == Tie::Bow) return KnotPlace(figure) + V(0, 0, 0.012f);
    const Build& b = figure.Measures();
    // The pin sits on the blade below the knot. Its lift of 0.028 brings it out before the blades,
    // which lie at 0.01 to 0.014.
    const float height = kind == Tie::Cravat ? b.neck - 0.055f : b.chest + 0.05f;
    return Chest(figure).Pinned(0, height, 0.028f);
}

std::vector<Part> Suit(const Figure& figure, const SuitCut& cut) {
    const Build& b = figure.Measures();
    const Cutter cutter(figure);
    const float waist = b.waist;
    Mesh cloth, trim, vest, shirt;

    shirt.Add(cutter.ShirtCollar());
    // Without a length for the hem there is no jacket: the waistcoat is then a whole body with a
    // back, and the shirt gets sleeves.
    const bool bare = cut.hem <= 0;
    // Sunk 0.004 into the torso's surface, so it stays beneath the waistcoat's front at 0 and the
    // coat above that. A front that is buttoned up shows no shirt below the collar.
    if (!cut.buttonedUp) shirt.Add(cutter.Panel(waist + 0.02f, 0, 0, -0.004f));
    if (!bare) {
        Cutter::Front front{.button = cut.buttonedUp ? b.neck + 0.03f
                                                     : waist + (cut.vest ? 0.05f : 0.035f)};
        // With the button below the waist and no opening at the neck, the edge stays closed from
        // there up to the collar.
        if (cut.buttonedUp) front = {.button = waist - 0.01f, .neck = 0};
        // Only the 68 degrees on each side of the middle behind reach down to the hem.
        if (cut.tails > 0) front.tails = 112;
        const float hem = waist - cut.hem - cut.tails;
        // A coat needs more room over a waistcoat, whose front lies at 0. Lapels and buttons add
        // their own lift to this one, so they rise with it.
        const float lift = cut.vest ? 0.01f : 0.004f;
        cloth.Add(cutter.Body(front, hem, lift));
        cloth.Add(cutter.Sleeves(1.93f, 0.001f, 0.014f));
        shirt.Add(cutter.Cuffs());
        if (cut.lapels) trim.Add(cutter.Lapels(front, lift + 0.012f));
        if (cut.buttonedUp) {
            trim.Add(cutter.StandingCollar());
            trim.Add(cutter.Belt(waist + 0.005f, 0.016f, 0.008f));
            trim.Add(cutter.Epaulettes(0.008f));
        }
        // No wider than it shows, so that it never comes through the coat.
        if (cut.vest)
            vest.Add(cutter.Panel(waist - 0.06f, waist + 0.1f, 0.07f, 0, cut.tails > 0 ? 75 : 45));
        // The first button sits just below where an open front closes, the others under it: three
        // of them lie 0.01, 0.055 and 0.1 below that height.
        trim.Add(cutter.Buttons(cut.buttonedUp ? b.shoulder + 0.02f : front.button - 0.01f,
                                cut.buttons, cut.buttonedUp ? 0.055f : 0.045f, lift + 0.002f));
    } else {
        // Closes near the chest, higher than a jacket, and parts by only 0.012 at the hem.
        const Cutter::Front front{.button = b.chest + 0.02f, .below = 0.012f};
        vest.Add(cutter.Body(front, waist - 0.075f, 0.002f));
        // 1.0 is the elbow, so the sleeves end there.
        shirt.Add(cutter.ShirtSleeves(1.0f, 0.006f, 0.02f));
        trim.Add(cutter.Buttons(b.chest - 0.005f, cut.buttons, 0.045f, 0.005f));
    }
    Mesh trousers = cutter.Trousers(0);
    // Shade below the jacket's hem, or the waistcoat's.
    const float edge = waist - (bare ? 0.075f : cut.hem);
    // The shade grows from nothing at 0.045 below the edge to 0.8 just under it. With a waist at
    // 1.0 and a hem of 0.2, that is from 0.755 to 0.795. The length of tails is left out, as they
    // hang only behind.
    trousers.Each([&](Vertex& vertex) {
        vertex.dim = 0.8f * Ease(edge - 0.045f, edge - 0.005f, vertex.position.y);
    });

    // The meshes are moved into their pieces here, so none of them may be used afterwards.
    std::vector<Part> parts = {Part{
        "Suit",
        {{std::move(cloth), SuitCloth("Cloth", cut.jacket, Cloths::Jacket, cut.weave)},
         {std::move(trousers), SuitCloth("Trousers", cut.trousers, Cloths::Trousers, cut.weave)},
         {std::move(trim), SuitCloth("Trim", cut.trim, Cloths::Edged)},
         {std::move(vest), SuitCloth("Vest", cut.vestColour, Cloths::Jacket)},
         {std::move(shirt), SuitCloth("Shirt", palette::White, Cloths::Edged)}}}};
    if (cut.tie != Tie::None) {
        Mesh tie = TieMesh(figure, cut.tie, 1);
        // Here the knot joins the wings in one mesh and so takes their colour.
        if (cut.tie == Tie::Bow) tie.Add(BowKnot(figure, 1));
        parts.push_back({"Neckwear", {{std::move(tie), Cloth("Tie", cut.tieColour)}}});
    }
    // Some cuts leave meshes empty: without a jacket there is no cloth, and a jacket without a
    // waistcoat leaves the vest empty. Their pieces are dropped once all parts are in place.
    for (Part& part : parts)
        part.pieces.erase(
            std::remove_if(part.pieces.begin(), part.pieces.end(),
                           [](const Piece& piece) { return piece.mesh.vertices.empty(); }),
            part.pieces.end());
    return parts;
}

}  // namespace models
