/*
 * Builds a figure's hair as one mesh from a HairStyle, with the weights, picture, material and
 * "tousled" morph that go with it. Hair makes a Dresser for one call, and each kind of part in the
 * style is shaped in half head widths around the middle of the skull and added to one shared mesh.
 * Finish runs last and turns all of it into figure space, where CarryHair weighs each point. A
 * running strand number goes into the whole part of detail.x for strands and round bodies.
 * WithTousled reads it back, so it needs a mesh that has already been through Hair.
 */
#include "Hair.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "Head.h"
#include "Shapes.h"

namespace models {
namespace {

constexpr float Pi = glm::pi<float>();

using V = glm::vec3;
using Way = std::vector<V>;
using Ways = std::vector<Way>;

class Dresser {
public:
    // Keeps a reference to the figure, so the figure must outlive the dresser. Radius and middle
    // are the scale and origin that take style units to figure space.
    Dresser(const Figure& figure)
        : m_Figure(figure),
          m_Radius(figure.Measures().headRadius),
          m_Middle(0, figure.Measures().head, 0) {}

    Mesh Make(const HairStyle& style) {
        if (style.cap) Cap();
        if (style.coils > 0) Coils(style.coils);
        for (const HairStyle::Spike& spike : style.spikes) Point(spike);
        for (const HairStyle::Fall& fall : style.falls)
            Add(
                fall, fall.mirrored, [&](Ways ways) { Strands(fall, ways, false); }, fall.ways);
        for (const HairStyle::Tail& tail : style.tails)
            Add(tail, tail.mirrored, [&](Ways ways) { Bundle(tail, ways[0]); }, {tail.way});
        for (const HairStyle::Plait& plait : style.plaits)
            Add(plait, plait.mirrored, [&](Ways ways) { Braid(plait, ways[0]); }, {plait.way});
        for (const HairStyle::Bun& bun : style.buns)
            Add(bun, bun.mirrored, [&](Ways ways) { Wound(bun, ways[0][0]); }, {{bun.middle}});
        for (const HairStyle::Band& band : style.bands)
            Add(band, band.mirrored, [&](Ways ways) { Wrap(band, ways[0]); }, {band.way});
        // Has to come after every part: it rescales whatever is in m_Hair, so anything added later
        // would stay in style units without weights.
        Finish();
        // A member is not moved by a plain return, hence the explicit move. It empties m_Hair, so
        // a dresser serves for one Make.
        return std::move(m_Hair);
    }

private:
    // Makes a part once as given and, if mirrored, once more with x negated. Mirroring also
    // reverses the order in which ways run around the head, so the makers must find the outer side
    // by themselves, as Strands does with its side factor and FaceOut with the volume.
    template <class Kind, class Made>
    void Add(const Kind&, bool mirrored, const Made& make, const Ways& ways) {
        make(ways);
        if (!mirrored) return;
        Ways others = ways;
        for (Way& way : others)
            for (V& place : way) place.x = -place.x;
        make(others);
    }

    // In half head widths.
    float Skull(const V& p) const { return Head(m_Figure, {}, m_Middle + p * m_Radius) / m_Radius; }
    // Anything above -0.9 gets 1, far over the 0.12 that Settle asks for, so hair at head height
    // is never pushed by the torso and the torso is not measured there.
    float Body(const V& p) const {
        return p.y > -0.9f ? 1 : m_Figure.Torso(m_Middle + p * m_Radius) / m_Radius;
    }

    // Out of the head and the body, or right onto the skull.
    V Settle(V p, float lift, bool close) const {
        // One step along the slope by the missing distance is exact only where the surface is
        // flat, so the step is repeated. With a lift of 0.06 and a skull distance of 0.02 the gap
        // is -0.04, and the point moves out by 0.04. A close point that lies too far out has a
        // positive gap and is drawn in instead.
        for (int i = 0; i < 3; ++i) {
            const float gap = Skull(p) - lift;
            if (gap < 0 || (close && p.y > -1.1f))
                p -= Slope([&](const V& q) { return Skull(q); }, p) * gap;
        }
        // The body comes last, so its clearance wins where hair lies near both the head and the
        // shoulders.
        const float gap = Body(p) - 0.12f;
        if (gap < 0) p -= Slope([&](const V& q) { return Body(q); }, p) * gap;
        return p;
    }

    // Finds a point on the cloth: first a point at v on each way, then a point at u on the row
    // through those. For a round cloth u may lie outside 0 to 1 and wraps.
    static V Across(const Ways& ways, float u, float v, bool round) {
        Way row;
        for (const Way& way : ways) row.push_back(Along(way, v));
        if (!round) return Along(row, u);
        // A closed row begins again where it ends.
        const int count = static_cast<int>(row.size());
        // With 8 ways, u = -0.02 wraps to 0.98 and place is 7.84, so i is 7 and the four
        // neighbours are 6, 7, 0 and 1. The wanted stretch is the middle one of three, hence (1 +
        // 0.84) / 3. Taking i modulo count also covers a u that rounds up to exactly 1.
        const float place = (u - std::floor(u)) * static_cast<float>(count);
        const int i = static_cast<int>(place);
        return Along({row[(i + count - 1) % count], row[i % count], row[(i + 1) % count],
                      row[(i + 2) % count]},
                     (1 + place - static_cast<float>(i)) / 3);
    }

    // Lays strands side by side over the cloth that the ways span. The shape comes from the ways
    // argument and not from fall.ways, which Bundle leaves empty. A round cloth is a closed tail
    // and is not settled on head or body, so lift has no effect there.
    void Strands(const HairStyle::Fall& fall, const Ways& ways, bool round) {
        // The lift starts at 0.35 of its value at the root and is full a fifth of the way down, so
        // roots lie nearer the skin than the rest.
        const auto cloth = [&](float u, float v) {
            const V p = Across(ways, round ? u : glm::clamp(u, 0.0f, 1.0f),
                               glm::clamp(v, 0.0f, 1.0f), round);
            return round ? p
                         : Settle(p, fall.lift * (0.35f + 0.65f * Ease(0, 0.2f, v)), fall.close);
        };
        // Which side of the cloth is out.
        const auto facing = [&](float u, float v) {
            // Both directions are taken as differences over a small step to either side. On an
            // open cloth the steps stop at the borders; on a round one u runs on across the seam.
            // Where the cloth shrinks to a point there is no normal, and straight up stands in to
            // avoid dividing by zero.
            const V along =
                cloth(u, std::min(v + 0.04f, 1.0f)) - cloth(u, std::max(v - 0.04f, 0.0f));
            const float a = round ? u - 0.02f : std::max(u - 0.02f, 0.0f),
                        b = round ? u + 0.02f : std::min(u + 0.02f, 1.0f);
            const V out = glm::cross(cloth(b, v) - cloth(a, v), along);
            return glm::length(out) > 1e-7f ? glm::normalize(out) : V(0, 1, 0);
        };
        // The outer side is the one that looks away from this axis: the centre of the ring for a
        // tail, otherwise the upright line through the skull, taken no higher than its middle. One
        // test in the middle of the cloth decides for all strands, so ways may be listed in either
        // direction.
        V axis(0);
        if (round) {
            for (const Way& way : ways) axis += Along(way, 0.5f) / static_cast<float>(ways.size());
        } else {
            axis = {0, std::min(cloth(0.5f, 0.5f).y, 0.0f), 0};
        }
        const float side =
            glm::dot(facing(0.5f, 0.5f), cloth(0.5f, 0.5f) - axis) < 0 ? -1.0f : 1.0f;

        // What is not combed close to the head makes its outline, which curves most at the top.
        const int points = static_cast<int>(ways.front().size());
        // Five points in a way give 10 rows when combed close and 15 when not. The power of 1.3
        // below crowds the rows of loose hair towards the root: a tenth of the way down becomes
        // about 0.05.
        const int rows = fall.close ? std::clamp(points * 2, 6, 13) : std::clamp(points * 3, 6, 18);
        const float closer = fall.close ? 1 : 1.3f;
        for (int i = 0; i < fall.strands; ++i) {
            // Steps of 0.618 modulo 1 spread the lengths without a visible pattern: 0.31, 0.928,
            // 0.546 and so on. With uneven at 0.12 the second strand has a length of about 0.89.
            // The same style gives the same hair each time.
            const float noise = std::fmod(static_cast<float>(i) * 0.618f + 0.31f, 1.0f);
            const float length = 1 - fall.uneven * noise;
            const auto count = static_cast<float>(fall.strands);
            const float own = (static_cast<float>(i) + 0.5f) / count;
            // Strands of one lock come together towards its tip, the later ones over the others.
            const int first = i / fall.lock * fall.lock,
                      last = std::min(first + fall.lock, fall.strands);
            // With 8 strands in locks of 3, strand 4 has first 3 and last 6, so its tip is at 4.5
            // / 8. The last lock holds only strands 6 and 7 and ends at 7 / 8. The lock size
            // divides, so it must be at least 1.
            const float tip = static_cast<float>(first + last) / 2 / count;
            const float over = 0.012f * static_cast<float>(i - first);
            // Half a strand's width. Strands stand 1 / strands apart, so 0.56 instead of 0.5 makes
            // neighbours overlap and leaves no gap before they part.
            const float wide = 0.56f / static_cast<float>(fall.strands);
            const float strand = static_cast<float>(m_Strand++);
            std::vector<V> lit;
            // What lies on the skull for its whole length needs no underside.
            const int spans = fall.close && fall.parts >= 1 ? 4 : 6;
            // The callback also fills lit, which is handed to the mesh as a list afterwards. This
            // relies on being called once for each vertex, in vertex order.
            Mesh mesh = Sheet(spans, rows + 1, [&](float across, float along) {
                // Rows run from 0 to rows + 1. The extra one has the same v as the row before it,
                // but all its corners meet in one point, which closes the tip.
                const int row = static_cast<int>(std::lround(along * static_cast<float>(rows + 1)));
                const float down =
                    std::min(static_cast<float>(row) / static_cast<float>(rows), 1.0f);
                const float v = std::pow(down, closer) * length;
                const float rest = v / length;
                float narrow = 1;
                // A strand that never parts keeps its full width, and the test also avoids
                // dividing by zero at parts = 1. With parts at 0.5, three quarters down t is 0.5
                // and narrow about 0.71; at the end 0.06 is left.
                if (fall.parts < 1) {
                    const float t = std::max(rest - fall.parts, 0.0f) / (1 - fall.parts);
                    narrow = 1 - 0.94f * std::pow(t, 1.7f);
                }
                // Four spans over the strand, two under it.
                const int corner =
                    static_cast<int>(std::lround(across * static_cast<float>(spans))) % 6;
                constexpr float Spots[] = {-1, -0.5f, 0, 0.5f, 1, 0};
                const float s = Spots[corner];
                const bool under = corner == 5;
                const float gathered = fall.lock > 1 ? Ease(0.5f, 1, rest) : 0.0f;
                const float middle = glm::mix(own, tip, 0.85f * gathered);
                const float u = middle + s * wide * narrow;
                const float full =
                    fall.full * (0.1f + 0.9f * Ease(0, 0.45f, rest)) * (0.25f + 0.75f * narrow);
                const V out = facing(middle, v) * side;
                Vertex vertex;
                if (row > rows) {
                    vertex.position = cloth(middle, v);
                } else {
                    // The top is an arch: full in the middle, about 0.66 of it halfway out and
                    // -0.35 at the edges. The edges thus dip below the cloth, where strands
                    // overlap.
                    const float lifted =
                        under ? -0.45f * full - 0.012f : full * (1 - s * s) - 0.35f * full * s * s;
                    vertex.position = cloth(u, v) + out * (lifted + over * gathered);
                }
                const V aside = cloth(middle + (round ? 0.02f : std::min(0.02f, 1 - middle)), v) -
                                cloth(middle - (round ? 0.02f : std::min(0.02f, middle)), v);
                const V ahead = glm::length(aside) > 1e-6f ? glm::normalize(aside) : V(1, 0, 0);
                // Mostly lit as the whole, a little as itself.
                lit.push_back(glm::normalize(
                    facing(round ? u : glm::clamp(u, 0.0f, 1.0f), v) * side + ahead * s * 0.45f));
                vertex.detail = {strand + 0.5f + 0.49f * s, 0};
                vertex.ink =
                    Ease(0.08f, 0.24f, rest) * (fall.parts < 1 ? Ease(1, 0.86f, rest) : 1.0f);
                return vertex;
            });
            // A strand of six spans is a tube, so its volume tells which way its faces look. An
            // open sheet of four encloses nothing and has to be turned by its normals, which is
            // why lit is set before FaceNormals.
            if (spans == 6)
                FaceOut(mesh);
            else
                mesh.Lit(lit).FaceNormals();
            // The underside lies in the shade.
            mesh.Lit(lit);
            // Directed reads the normals, so it follows Lit. It needs the number of vertices in a
            // row, one more than the spans.
            m_Hair.Add(Directed(std::move(mesh), spans + 1));
        }
    }

    // A strand that winds itself, as one leaves a curling iron.
    void Ringlet(const HairStyle::Tail& tail, const Way& way) {
        const auto wide = [&](float t) {
            return tail.width * (0.5f + 0.5f * Ease(0, 0.2f, t)) * (1 - 0.4f * t);
        };
        Way wound;
        const int steps = static_cast<int>(tail.curl * 6);
        for (int i = 0; i <= steps; ++i) {
            const float t = static_cast<float>(i) / static_cast<float>(steps),
                        turn = 2 * Pi * tail.curl * t + way[0].x * 3;
            wound.push_back(Along(way, t) + V(std::sin(turn), 0, std::cos(turn)) * wide(t) * 0.5f);
        }
        TubeShape shape;
        shape.around = 6;
        shape.along = steps + 2;
        shape.outward = [&](const V& place) { return place * V(1, 0.2f, 1); };
        shape.size = [&](float t) {
            return glm::vec2(0.75f, 0.62f) * wide(t) * (t > 0.94f ? 0.5f : 1.0f);
        };
        Mesh mesh = Tube(wound, shape);
        // Leaning the normals away from the upright axis of the head lights a ringlet as part of
        // the whole hair.
        for (Vertex& vertex : mesh.vertices)
            vertex.normal =
                glm::normalize(vertex.normal + glm::normalize(vertex.position * V(1, 0, 1)) * 0.7f);
        Tubular(std::move(mesh));
    }

    // Sets eight ways in a ring around the tail's path and lets Strands cover them as a round
    // cloth. The ring opens from 0.35 of the width to all of it over the first 30 percent and
    // narrows to half towards the end.
    void Bundle(const HairStyle::Tail& tail, const Way& way) {
        if (tail.curl > 0) return Ringlet(tail, way);
        constexpr int Sides = 8;
        Ways ways(Sides);
        constexpr int Steps = 16;
        V a(0);
        for (int k = 0; k <= Steps; ++k) {
            const float t = static_cast<float>(k) / Steps;
            const V place = Along(way, t);
            const V ahead = glm::normalize(Along(way, std::min(t + 0.02f, 1.0f)) -
                                           Along(way, std::max(t - 0.02f, 0.0f)));
            // The starting side only has to be square to the path, so the helper axis changes when
            // the path runs nearly upright; otherwise the cross product could vanish.
            if (k == 0) a = glm::cross(ahead, std::abs(ahead.y) > 0.9f ? V(0, 0, 1) : V(0, 1, 0));
            // Carried along, so that no strand changes its side on the way.
            a = glm::normalize(a - ahead * glm::dot(a, ahead));
            const V b = glm::cross(a, ahead);
            const float wide =
                tail.width * (0.35f + 0.65f * Ease(0, 0.3f, t)) * (1 - 0.5f * Ease(0.6f, 1, t));
            for (int i = 0; i < Sides; ++i) {
                const float turn = 2 * Pi * static_cast<float>(i) / Sides;
                ways[i].push_back(place +
                                  (a * std::cos(turn) + b * (std::sin(turn) * tail.thick)) * wide);
            }
        }
        Strands({.ways = {},
                 .strands = tail.strands,
                 .full = 0.16f * tail.width,
                 .parts = 0.55f,
                 .uneven = 0.25f},
                ways, true);
    }

    // Three strands that lie over each other in turn.
    void Braid(const HairStyle::Plait& plait, const Way& way) {
        // Each lobe starts at one side, crosses the middle and ends beneath the other, and the
        // next does the same mirrored. It covers 2.5 steps while lobes start one step apart, so
        // they overlap. With 12 lobes a step is about 0.072 and the last lobe ends near 0.95,
        // inside the tassel that starts at 0.86.
        for (int i = 0; i < plait.lobes; ++i) {
            const float side = i % 2 ? -1.0f : 1.0f, step = 0.86f / static_cast<float>(plait.lobes);
            const float t = step * static_cast<float>(i);
            const float wide = plait.width * (1 - 0.35f * t);
            const auto at = [&](float t2, float aside, float out) {
                const V place = Along(way, t2),
                        ahead = glm::normalize(Along(way, t2 + 0.02f) - place);
                // Level and always at least 0.8 towards the front before scaling, so it never has
                // zero length, not even for a plait that hangs behind the head.
                const V away = glm::normalize(V(place.x, 0, std::max(place.z, 0.2f) + 0.6f));
                return place + glm::normalize(glm::cross(away, ahead)) * aside * wide +
                       away * out * wide;
            };
            TubeShape lobe;
            lobe.around = 7;
            lobe.along = 6;
            lobe.outward = [&](const V& place) {
                return V(place.x, 0, std::max(place.z, 0.2f) + 0.6f);
            };
            lobe.size = [&](float along) {
                const float swell = std::sin(Pi * glm::clamp(along * 0.86f + 0.1f, 0.0f, 1.0f));
                return glm::vec2(0.62f, 0.6f) * wide * (0.12f + 0.88f * swell);
            };
            Tubular(Tube(
                {at(t - 0.3f * step, side * 0.9f, 0.05f), at(t + 0.6f * step, side * 0.72f, 0.25f),
                 at(t + 1.5f * step, side * 0.1f, 0.2f), at(t + 2.2f * step, side * -0.35f, -0.1f)},
                lobe));
        }
        // Bound, with a tassel.
        Bundle({.way = {Along(way, 0.86f), Along(way, 0.93f), Along(way, 1)},
                .width = 0.6f * plait.width,
                .strands = 4},
               {Along(way, 0.86f), Along(way, 0.93f), Along(way, 1)});
    }

    // Each strand follows a path on a unit ball, scaled to 0.94 of the radii, so it stands out
    // from the core at 0.86. The lean steps from 0.9 down to -0.78, which spreads the five over
    // the height, and the growing start keeps their ends apart.
    void Wound(const HairStyle::Bun& bun, const V& middle) {
        // Strands lie around it like thread around a ball, in two turns.
        constexpr int Strands = 5;
        Tubular(Ball(middle, bun.radii * 0.86f, 14, 8));
        for (int i = 0; i < Strands; ++i) {
            const float lean = 0.9f - 0.42f * static_cast<float>(i),
                        start = 1.9f * static_cast<float>(i);
            Way way;
            for (int k = 0; k <= 8; ++k) {
                const float turn = start + Pi * 1.5f * static_cast<float>(k) / 8;
                const float y = std::sin(lean + 0.5f * std::sin(turn));
                way.push_back(middle + bun.radii * 0.94f *
                                           V(std::sin(turn) * std::sqrt(1 - y * y), y,
                                             std::cos(turn) * std::sqrt(1 - y * y)));
            }
            TubeShape shape;
            shape.around = 6;
            shape.along = 12;
            shape.outward = [&](const V& place) { return place - middle; };
            // Clamping t keeps the ends at about a quarter of the full size instead of letting
            // them shrink further.
            shape.size = [&](float t) {
                return glm::vec2(0.34f, 0.16f) * bun.radii.y *
                       (0.15f + 0.85f * std::sin(Pi * glm::clamp(t, 0.04f, 0.96f)));
            };
            Tubular(Tube(way, shape));
        }
    }

    void Point(const HairStyle::Spike& spike) {
        TubeShape shape;
        shape.around = 6;
        shape.along = 5;
        shape.outward = [](const V& place) { return V(place.z, 0, -place.x) + V(0.01f, 0, 0); };
        shape.size = [&](float t) {
            return glm::vec2(spike.width, spike.width) * (1 - 0.96f * std::pow(t, 1.3f));
        };
        // The halfway point is pushed 3 percent away from the middle of the skull, which bows the
        // spike slightly outwards.
        Mesh mesh =
            Tube({spike.root, glm::mix(spike.root, spike.tip, 0.5f) * 1.03f, spike.tip}, shape);
        // Lit as the whole, a little as itself.
        for (Vertex& vertex : mesh.vertices)
            vertex.normal = glm::normalize(0.5f * vertex.normal + glm::normalize(vertex.position));
        Tubular(std::move(mesh));
    }

    // Small curls that stand close on a close cap: their round tops make the outline.
    void Coils(float high) {
        constexpr int Count = 84;
        Way tops;
        // Equal steps in height cut equal areas from a ball, and turning by the golden angle each
        // time keeps neighbours apart, so the curls are spread evenly. Heights run from about 0.99
        // to -0.71.
        for (int i = 0; i < Count; ++i) {
            const float y = 1 - 1.72f * (static_cast<float>(i) + 0.5f) / Count,
                        turn = 2.39996f * static_cast<float>(i);
            const float wide = std::sqrt(std::max(1 - y * y, 0.0f));
            tops.emplace_back(std::sin(turn) * wide, y, std::cos(turn) * wide);
        }
        Mesh cap = Sheet(76, 30, [&](float across, float along) {
            const float yaw = (across * 2 - 1) * 180;
            const float low = std::asin(glm::clamp(Hairline(yaw), -1.0f, 1.0f));
            const float pitch = glm::mix(low, Pi / 2, along);
            const V way = Around(yaw, std::sin(pitch), std::cos(pitch)) * V(1, 1, 1);
            float near = 2, next = 2;
            for (const V& top : tops) {
                const float away = glm::length(top - way);
                // Keeps the two smallest distances. The second must be updated before the first:
                // with near 0.3 and next 0.5, a distance of 0.2 moves 0.3 into next and then
                // becomes near.
                next = std::min(next, std::max(away, near));
                near = std::min(near, away);
            }
            // Full in the middle of each curl, low where two meet.
            const float bump = std::sqrt(Ease(0, 0.22f, next - near));
            const float grown = glm::mix(0.25f, 1.0f, Ease(0, 0.4f, along)) * Ease(0, 0.05f, along);
            Vertex vertex;
            vertex.position = Settle(way, 0.02f + high * grown * (0.45f + 0.55f * bump), true);
            vertex.normal = way;
            vertex.detail = {0.5f + 0.5f * (1 - bump), 0};
            vertex.ink = Ease(0, 0.08f, along);
            return vertex;
        });
        const Mesh own = [&] {
            Mesh copy = cap;
            copy.Smooth();
            return copy;
        }();
        // Pairs vertices by index, so smoothing must keep their number and order. Only 35 percent
        // of the bumpy normal is used, which keeps the light of the round head dominant.
        for (std::size_t i = 0; i < cap.vertices.size(); ++i)
            cap.vertices[i].normal =
                glm::normalize(glm::mix(cap.vertices[i].normal, own.vertices[i].normal, 0.35f));
        m_Hair.Add(cap);
    }

    void Wrap(const HairStyle::Band& band, const Way& way) {
        TubeShape shape;
        shape.around = 10;
        shape.along = static_cast<int>(way.size()) * 3 + 2;
        shape.outward = [](const V& place) { return place; };
        shape.size = [&](float t) {
            return glm::vec2(band.width, band.thick) * (0.55f + 0.45f * Ease(0, 0.35f, t)) *
                   (1 - 0.2f * std::pow(t, 2.6f));
        };
        Tubular(Tube(way, shape));
    }

    void Cap() {
        m_Hair.Add(Sheet(36, 12, [&](float across, float along) {
            const float yaw = (across * 2 - 1) * 180;
            // Starts a little below the hairline, and the lift begins at 0 there, so the rim meets
            // the skin without a step.
            const float low = std::asin(glm::clamp(Hairline(yaw) - 0.05f, -1.0f, 1.0f));
            Vertex vertex;
            vertex.position = Settle(Around(yaw, std::sin(glm::mix(low, Pi / 2, along)),
                                            std::cos(glm::mix(low, Pi / 2, along))),
                                     0.07f * Ease(0, 0.1f, along), true);
            return vertex;
        }));
    }

    // Round things take their strands from their own texture.
    void Tubular(Mesh mesh) {
        const float strand = static_cast<float>(m_Strand++);
        mesh.Each([&](Vertex& vertex) {
            vertex.detail = {strand + std::abs(1 - 2 * vertex.uv.x) * 0.98f + 0.01f, 0};
        });
        m_Hair.Add(mesh);
    }

    // A closed body has its faces outside when it has a volume.
    static void FaceOut(Mesh& mesh) {
        float volume = 0;
        const V from = mesh.vertices.front().position;
        const auto at = [&](std::size_t i) {
            return mesh.vertices[mesh.triangles[i]].position - from;
        };
        // The sum is six times the signed volume, of which only the sign counts. Writing i + 2 on
        // the left avoids an underflow for an empty list.
        for (std::size_t i = 0; i + 2 < mesh.triangles.size(); i += 3)
            volume += glm::dot(at(i), glm::cross(at(i + 1), at(i + 2)));
        if (volume < 0) mesh.Flip();
    }

    // Notes how far from straight down each vertex's strand runs, seen on its surface.
    static Mesh Directed(Mesh mesh, int columns) {
        const int count = static_cast<int>(mesh.vertices.size());
        // Must go upwards, because each vertex takes its starting angle from the one before it in
        // the row, or in the first column from the row above. Where no direction can be told, that
        // angle simply stays.
        for (int i = 0; i < count; ++i) {
            Vertex& vertex = mesh.vertices[i];
            const V ahead = mesh.vertices[std::min(i + columns, count - 1)].position -
                            mesh.vertices[std::max(i - columns, 0)].position;
            // Without jumps of a whole turn between neighbours, which would draw a line of light.
            const float before = i % columns    ? mesh.vertices[i - 1].detail.y
                                 : i >= columns ? mesh.vertices[i - columns].detail.y
                                                : 0;
            vertex.detail.y = before;
            const V down = V(0, -1, 0) + vertex.normal * vertex.normal.y;
            if (glm::length(down) < 0.05f || glm::length(ahead) < 1e-6f) continue;
            const V d = glm::normalize(down), aside = glm::cross(vertex.normal, d);
            const float angle = std::atan2(glm::dot(ahead, aside), glm::dot(ahead, d));
            // Adds whole turns until the angle is nearest to its neighbour's: with 3.1 before and
            // -3.0 here, one turn is added and 3.28 is stored.
            vertex.detail.y = angle + 2 * Pi * std::round((before - angle) / (2 * Pi));
        }
        return mesh;
    }

    void Finish() {
        for (Vertex& vertex : m_Hair.vertices) {
            const V p = vertex.position;
            // Needs the position still in style units. Across, it runs from 0 in front to 1.5 at
            // the back, the same on both sides; down, a height of 1.5 gives 0 and -3.5 gives 1.
            vertex.uv = {std::abs(std::atan2(p.x, p.z)) / Pi * 1.5f, (1.5f - p.y) / 5};
            vertex.position = m_Middle + p * m_Radius;
        }
        // CarryHair takes points in figure space and undoes the scaling itself, so the positions
        // must be converted first.
        m_Hair.Carry([&](const V& point) { return CarryHair(m_Figure, point); });
    }

    const Figure& m_Figure;
    float m_Radius;
    V m_Middle;
    Mesh m_Hair;
    int m_Strand = 0;
};

}  // namespace

// The hair hangs from the head and swings more the farther down it is.
Weights CarryHair(const Figure& figure, const V& point) {
    const Build& b = figure.Measures();
    const V p = (point - V(0, b.head, 0)) / b.headRadius;
    const float loose = 0.9f * Ease(-0.1f, -1.6f, p.y);
    // Lets a tail far behind the head swing even at head height, where loose is still 0.
    const float tail = 0.9f * Ease(-1.15f, -2.0f, p.z) * Ease(1.2f, 0.4f, p.y);
    const float swing = std::max(loose, tail);
    const float side = Ease(0.25f, 0.9f, std::abs(p.x)) * Ease(-0.9f, -0.2f, p.z);
    Weights weights;
    // The three shares add up to 1, and the head keeps at least a tenth. At x = 0 the side share
    // is 0, so it does not matter which side bone is chosen.
    weights.Add(Bone::Head, 1 - swing);
    weights.Add(p.x > 0 ? Bone::HairL : Bone::HairR, swing * side);
    weights.Add(Bone::HairB, swing * (1 - side));
    return weights;
}

// A little darker farther down; light and strands come with the shader.
std::shared_ptr<Picture> HairPicture(const Colour& colour) {
    auto picture = std::make_shared<Picture>(128, 256);
    const glm::vec3 own(Rgba(colour));
    for (int y = 0; y < 256; ++y)
        for (int x = 0; x < 128; ++x)
            picture->At(x, y) =
                glm::vec4(own * (1 - 0.12f * Ease(0.3f, 0.9f, static_cast<float>(y) / 256)), 1);
    return picture;
}

Material HairMaterial(const Colour& colour) {
    Material material;
    material.name = "Hair";
    material.shade = Hex(0xC4A3C4);
    material.texture = HairPicture(colour);
    material.shader = "CUSTOM/Toon/HSVDiscolor";
    return material;
}

Mesh Hair(const Figure& figure, const HairStyle& style) {
    return Dresser(figure).Make(style);
}

// Adds one move for each vertex, in vertex order, and leaves the positions alone. Measures are
// taken in half head widths and scaled back by the head radius.
Mesh WithTousled(const Figure& figure, Mesh hair) {
    const Build& b = figure.Measures();
    Morph tousled{"tousled", {}};
    for (const Vertex& vertex : hair.vertices) {
        const V p = (vertex.position - V(0, b.head, 0)) / b.headRadius;
        const V out = glm::normalize(V(p.x, 0.15f, p.z + 0.05f)),
                aside = glm::cross(V(0, 1, 0), out);
        // Each strand stands off by itself, and winds more the farther down it is. One of its edges
        // moves with its neighbour, or there would be gaps.
        const float own = std::floor(vertex.detail.x + 0.02f) * 2.4f, down = 1.05f - p.y;
        const float loose = Ease(0.1f, 0.9f, down);
        const float stands = 0.05f + 0.05f * std::sin(own * 1.7f);
        // Nothing hangs into her face.
        const float free = p.z > 0.3f && p.y > -0.9f ? 0.25f : 1.0f;
        // Both outward parts and the upward one are never below zero, so the morph does not press
        // hair towards the head. Only the sideways swing takes both signs, and it alone is reduced
        // in front of the face.
        tousled.moves.push_back(
            b.headRadius * (out * (stands * Ease(0, 0.3f, down) +
                                   0.09f * loose * (1 + std::sin(3.6f * down + 0.5f * own))) +
                            aside * (free * 0.15f * loose * std::sin(3.3f * down + 0.7f * own)) +
                            V(0, 0.12f * loose * (1 + std::sin(own)), 0)));
    }
    hair.morphs.push_back(std::move(tousled));
    return hair;
}

}  // namespace models
