/*
 * Builds the hair of the bride, the groom and the girl as plain data: lists of points that run
 * over a head of radius about 1, with x to the side, y up and z out of the face. Hairline and
 * Around are the shared geometry: one gives the height where hair ends at a turn about the head,
 * the other makes a point from turn, height and radius. Down, Back and Aside use them to generate
 * whole sets of ways, and the Make functions combine those sets with hand-placed points.
 * BrideHair, GroomHair and GirlHair run their Make function on the first call, keep the result for
 * the rest of the program and hand out const references to it. A style number is simply the
 * position in the list plus one, so the order of the push_back calls is part of the interface.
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

// From the crown down to the hairline, between two turns.
Ways Down(float from, float to, int count, const V& crown = {0, 1.06f, -0.15f}, float longer = 0) {
    // The result holds one way for each turn, with four points from top to tip, and neighbouring
    // turns sit next to each other in the list. The turns are in degrees as Around reads them: 0
    // is the middle of the face, 90 the positive x side and 180 the back of the head.
    Ways ways;
    for (int i = 0; i < count; ++i) {
        // Both ends are included, so count must be at least 2; with 1 this would be 0 / 0 in
        // floats and the points would become NaN. Down(0, 360, 21) steps by 18 degrees, and its
        // last way, at 360, falls on the first one, at 0, which closes the ring. Down(60, 300, 13)
        // steps by 20 degrees and leaves the 120 degrees around the face open.
        const float turn =
            glm::mix(from, to, static_cast<float>(i) / static_cast<float>(count - 1));
        // A positive `longer` lowers the tip below the hairline. At the back, turn 180, the
        // hairline is at -0.76, so 0.1 moves the tip to -0.86.
        const float end = Hairline(turn) - longer;
        // The first point is not the crown itself but lies on a ring of radius 0.01 just under it,
        // so that the ways start apart, each already on its own side. The third point is halfway
        // in height between 0.72 and the tip: at the forehead that is 0.71 for a tip at 0.7, at
        // the back -0.02 for a tip at -0.76. The radius grows from 0.66 through 0.95 to 0.98 on
        // the way down.
        ways.push_back({crown + Around(turn, -0.01f, 0.01f), Around(turn, 0.82f, 0.66f),
                        Around(turn, glm::mix(0.72f, end, 0.5f), 0.95f), Around(turn, end, 0.98f)});
    }
    return ways;
}

// From the hairline back to where it is bound.
Ways Back(float from, float to, int count, const V& knot) {
    // Goes the opposite way to Down: each way starts on the hairline and ends near the knot, with
    // five points in all. The knot must not coincide with a start, because the direction between
    // them is normalized below.
    Ways ways;
    for (int i = 0; i < count; ++i) {
        // The ends of the range count too, so count has to be 2 or more here as well. Nineteen
        // ways over 360 degrees are 20 degrees apart. With 0 to 360 the first and last way meet at
        // the forehead, with -180 to 180 at the back of the neck.
        const float turn =
            glm::mix(from, to, static_cast<float>(i) / static_cast<float>(count - 1));
        const V start = Around(turn, Hairline(turn), 0.98f);
        // Stops 0.1 short of the knot on the side the hair comes from. The ends therefore lie
        // spread on a small ball around the knot instead of all falling on one point, and a bun or
        // the start of a tail placed at the knot can cover them.
        const V end = knot + 0.1f * glm::normalize(start - knot);
        Way way;
        for (int k = 0; k <= 4; ++k) {
            const float share = static_cast<float>(k) / 4;
            // The straight line from start to end would cut through the head, so each point is
            // scaled away from the origin. The sine is the weight: 0 at both ends, which stay
            // where they are, and 1 in the middle, where the point lands at 1.06 from the origin.
            // A midpoint at 0.5 is multiplied by 2.12; at a quarter of the way the weight is 0.71,
            // so a point at 0.8 goes to about 0.98. The floor of 0.3 limits the factor to about
            // 3.5 when a line passes close to the origin.
            V place = glm::mix(start, end, share);
            // Over the skull, not through it.
            place *=
                glm::mix(1.0f, 1.06f / std::max(glm::length(place), 0.3f), std::sin(share * Pi));
            way.push_back(place);
        }
        ways.push_back(way);
    }
    return ways;
}

// From everywhere on one side of a parting in the middle to a bunch on that side.
Ways Aside(const V& knot) {
    // Collects the points where the hair begins, 17 in all, as a loop around the half of the head
    // with positive x: along the hairline from the forehead to the back, then along the middle
    // from the back over the top to the front. Keeping this order keeps neighbouring ways side by
    // side, so new starts belong at their place in the loop.
    Way starts;
    for (int i = 0; i <= 8; ++i) {
        const float turn = 180 * static_cast<float>(i) / 8;
        // Turn 0 is moved to 0.2 degrees, which puts the first start about 0.003 to the positive
        // side of the middle rather than exactly on it.
        starts.push_back(Around(std::max(turn, 0.2f), Hairline(turn), 0.98f));
    }
    for (int i = 1; i <= 8; ++i) {
        // Here the angle runs in the plane x = 0: 0 points out of the face, 90 straight up and 180
        // straight back. Counting from 1 skips 225 degrees, since the last hairline point already
        // covers the low end at the back. The arc goes from about 200 degrees, low behind, in
        // steps of nearly 25 degrees to 26 degrees in front. These points have x = 0, so a
        // mirrored copy meets them along the parting.
        const float pitch = glm::radians(glm::mix(225.0f, 26.0f, static_cast<float>(i) / 8));
        starts.emplace_back(0, 1.02f * std::sin(pitch), 1.02f * std::cos(pitch));
    }
    Ways ways;
    for (const V& start : starts) {
        Way way;
        for (int k = 0; k <= 4; ++k) {
            const float share = static_cast<float>(k) / 4;
            // The last point stops at 94 percent of the way, so what remains is 6 percent of the
            // distance to the knot. Far starts thus end further from it than near ones, unlike in
            // Back, where the gap is fixed at 0.1.
            V place = glm::mix(start, knot, share * 0.94f);
            // The same push outwards as in Back: none at the start and the end, full in the
            // middle, where the point comes to 1.06 from the origin unless it was closer than 0.3.
            // If the height of the hair over the head is changed here, Back needs the same change
            // to match.
            place *=
                glm::mix(1.0f, 1.06f / std::max(glm::length(place), 0.3f), std::sin(share * Pi));
            way.push_back(place);
        }
        ways.push_back(way);
    }
    return ways;
}

// ---- Styles ----

HairStyle::Fall ShortBack() {
    // The short layer under three of the groom's styles (the wave, the spikes and the neat
    // parting), so a change here shows in all of them. The 21 ways are 18 degrees apart and go
    // once around the head, with the last on top of the first. Each call builds a new Fall that
    // the caller owns.
    return {.ways = Down(0, 360, 21),
            .strands = 23,
            .lift = 0.03f,
            .full = 0.02f,
            .parts = 0.84f,
            .uneven = 0.1f,
            .close = true};
}

// The position in the list is the style number that BrideHair takes, so a new style goes at the
// end; inserted earlier, it would shift the numbers after it. There are six. Designated
// initializers must follow the order in which the struct declares its members, and a member that
// is left out takes its default.
std::vector<HairStyle> MakeBrideStyles() {
    // In the hand-placed falls the ways are listed in neighbouring order and have equally many
    // points within one fall: 10, 9 and 7 in the three falls of style 1. Edit them together to
    // keep that. Ways on both sides start near a common parting, x = 0.3 in style 1. In styles 2
    // and 3 the knot given to Back, the bun and the tail are separate numbers for the same spot:
    // in style 3 they are (0, 0.98, -0.72), (0, 1.05, -0.78) and (0, 0.95, -0.7). Moving one means
    // moving the others.
    std::vector<HairStyle> styles;
    // 1: long and loose, parted at the side. In front it falls over the shoulders, behind down the
    // back.
    styles.push_back({.falls = {{.ways = {{{0.3f, 0.93f, 0.5f},
                                           {0.1f, 0.8f, 0.82f},
                                           {-0.26f, 0.54f, 0.96f},
                                           {-0.7f, 0.2f, 0.75f},
                                           {-0.91f, -0.24f, 0.52f},
                                           {-0.91f, -0.75f, 0.45f},
                                           {-0.84f, -1.3f, 0.5f},
                                           {-0.84f, -1.8f, 0.63f},
                                           {-0.74f, -2.2f, 0.66f},
                                           {-0.56f, -2.46f, 0.66f}},
                                          {{0.3f, 0.99f, 0.38f},
                                           {0.02f, 0.96f, 0.7f},
                                           {-0.44f, 0.74f, 0.84f},
                                           {-0.86f, 0.32f, 0.7f},
                                           {-1.06f, -0.2f, 0.24f},
                                           {-1.08f, -0.75f, 0.2f},
                                           {-0.98f, -1.3f, 0.32f},
                                           {-0.96f, -1.8f, 0.54f},
                                           {-0.84f, -2.26f, 0.6f},
                                           {-0.6f, -2.56f, 0.63f}},
                                          {{0.29f, 1.05f, 0.18f},
                                           {-0.1f, 1.08f, 0.44f},
                                           {-0.66f, 0.86f, 0.5f},
                                           {-1.06f, 0.36f, 0.34f},
                                           {-1.16f, -0.2f, 0.0f},
                                           {-1.14f, -0.75f, 0.02f},
                                           {-1.04f, -1.25f, 0.18f},
                                           {-1.04f, -1.75f, 0.4f},
                                           {-0.92f, -2.26f, 0.52f},
                                           {-0.66f, -2.62f, 0.6f}}},
                                 .strands = 5,
                                 .full = 0.06f,
                                 .parts = 0.76f,
                                 .lock = 5},
                                {.ways = {{{0.3f, 0.93f, 0.5f},
                                           {0.48f, 0.78f, 0.74f},
                                           {0.78f, 0.42f, 0.68f},
                                           {0.91f, -0.02f, 0.54f},
                                           {0.91f, -0.6f, 0.45f},
                                           {0.84f, -1.25f, 0.5f},
                                           {0.84f, -1.78f, 0.63f},
                                           {0.74f, -2.18f, 0.66f},
                                           {0.56f, -2.44f, 0.66f}},
                                          {{0.3f, 0.99f, 0.38f},
                                           {0.58f, 0.86f, 0.58f},
                                           {0.9f, 0.5f, 0.6f},
                                           {1.06f, 0.0f, 0.26f},
                                           {1.08f, -0.6f, 0.2f},
                                           {0.98f, -1.25f, 0.32f},
                                           {0.96f, -1.78f, 0.54f},
                                           {0.84f, -2.24f, 0.6f},
                                           {0.6f, -2.54f, 0.63f}},
                                          {{0.29f, 1.05f, 0.18f},
                                           {0.64f, 0.95f, 0.32f},
                                           {1.0f, 0.52f, 0.3f},
                                           {1.16f, 0.0f, 0.02f},
                                           {1.15f, -0.6f, 0.02f},
                                           {1.05f, -1.2f, 0.18f},
                                           {1.04f, -1.74f, 0.4f},
                                           {0.92f, -2.24f, 0.52f},
                                           {0.66f, -2.6f, 0.6f}}},
                                 .strands = 4,
                                 .full = 0.06f,
                                 .parts = 0.76f,
                                 .lock = 4},
                                {.ways = {{{0.28f, 1.02f, 0.34f},
                                           {-0.6f, 0.86f, 0.58f},
                                           {-1.02f, 0.28f, 0.42f},
                                           {-1.08f, -0.4f, 0.1f},
                                           {-0.94f, -1.05f, -0.32f},
                                           {-0.86f, -1.9f, -0.48f},
                                           {-0.76f, -2.7f, -0.5f}},
                                          {{0.22f, 1.06f, -0.1f},
                                           {-0.66f, 0.76f, -0.5f},
                                           {-0.94f, 0.05f, -0.66f},
                                           {-0.9f, -0.7f, -0.7f},
                                           {-0.74f, -1.3f, -0.62f},
                                           {-0.7f, -2.0f, -0.6f},
                                           {-0.58f, -3.0f, -0.56f}},
                                          {{0.2f, 1.04f, -0.3f},
                                           {-0.32f, 0.66f, -0.94f},
                                           {-0.48f, 0.0f, -1.08f},
                                           {-0.44f, -0.7f, -1.02f},
                                           {-0.36f, -1.35f, -0.84f},
                                           {-0.36f, -2.0f, -0.74f},
                                           {-0.28f, -3.15f, -0.66f}},
                                          {{0.2f, 1.02f, -0.35f},
                                           {0.02f, 0.64f, -1.02f},
                                           {0, -0.02f, -1.16f},
                                           {0, -0.7f, -1.1f},
                                           {0, -1.35f, -0.92f},
                                           {0, -2.0f, -0.78f},
                                           {0, -3.2f, -0.7f}},
                                          {{0.21f, 1.04f, -0.3f},
                                           {0.36f, 0.66f, -0.94f},
                                           {0.48f, 0.0f, -1.08f},
                                           {0.44f, -0.7f, -1.02f},
                                           {0.36f, -1.35f, -0.84f},
                                           {0.36f, -2.0f, -0.74f},
                                           {0.28f, -3.15f, -0.66f}},
                                          {{0.22f, 1.06f, -0.1f},
                                           {0.7f, 0.76f, -0.5f},
                                           {0.94f, 0.05f, -0.66f},
                                           {0.9f, -0.7f, -0.7f},
                                           {0.74f, -1.3f, -0.62f},
                                           {0.7f, -2.0f, -0.6f},
                                           {0.58f, -3.0f, -0.56f}},
                                          {{0.3f, 1.0f, 0.3f},
                                           {0.8f, 0.74f, 0.52f},
                                           {1.04f, 0.2f, 0.32f},
                                           {1.08f, -0.4f, 0.1f},
                                           {0.94f, -1.05f, -0.32f},
                                           {0.86f, -1.9f, -0.48f},
                                           {0.76f, -2.7f, -0.5f}}},
                                 .strands = 11,
                                 .full = 0.055f,
                                 .parts = 0.78f,
                                 .lock = 2}}});
    // 2: a bun on top with soft strands beside the face.
    styles.push_back({.falls = {{.ways = Back(0, 360, 19, {0, 1.1f, -0.35f}),
                                 .strands = 23,
                                 .lift = 0.06f,
                                 .full = 0.025f,
                                 .parts = 1,
                                 .uneven = 0,
                                 .close = true},
                                {.ways = {{{0.12f, 0.98f, 0.42f},
                                           {0.3f, 0.86f, 0.7f},
                                           {0.62f, 0.52f, 0.82f},
                                           {0.9f, 0.08f, 0.56f},
                                           {0.93f, -0.4f, 0.45f},
                                           {0.82f, -0.95f, 0.48f}},
                                          {{0.12f, 1.06f, 0.2f},
                                           {0.5f, 0.94f, 0.5f},
                                           {0.86f, 0.52f, 0.56f},
                                           {1.02f, 0.08f, 0.3f},
                                           {1.04f, -0.36f, 0.24f},
                                           {0.92f, -0.8f, 0.34f}}},
                                 .strands = 3,
                                 .full = 0.05f,
                                 .parts = 0.55f,
                                 .uneven = 0.2f},
                                {.ways = {{{0.12f, 0.98f, 0.42f},
                                           {-0.06f, 0.9f, 0.74f},
                                           {-0.42f, 0.62f, 0.88f},
                                           {-0.86f, 0.14f, 0.6f},
                                           {-0.92f, -0.36f, 0.46f},
                                           {-0.82f, -0.9f, 0.48f}},
                                          {{0.12f, 1.06f, 0.2f},
                                           {-0.24f, 1.0f, 0.54f},
                                           {-0.74f, 0.64f, 0.62f},
                                           {-1.02f, 0.1f, 0.3f},
                                           {-1.04f, -0.36f, 0.24f},
                                           {-0.92f, -0.8f, 0.34f}}},
                                 .strands = 4,
                                 .full = 0.05f,
                                 .parts = 0.55f,
                                 .uneven = 0.2f}},
                      .buns = {{{0, 1.36f, -0.4f}, {0.44f, 0.38f, 0.42f}}}});
    // 3: a high pony tail.
    styles.push_back({.falls = {{.ways = Back(0, 360, 19, {0, 0.98f, -0.72f}),
                                 .strands = 23,
                                 .lift = 0.06f,
                                 .full = 0.025f,
                                 .parts = 1,
                                 .uneven = 0,
                                 .close = true},
                                {.ways = {{{-0.12f, 0.99f, 0.42f},
                                           {0.02f, 0.9f, 0.76f},
                                           {0.34f, 0.64f, 0.9f},
                                           {0.7f, 0.3f, 0.8f},
                                           {0.9f, -0.12f, 0.62f}},
                                          {{-0.12f, 1.06f, 0.2f},
                                           {0.26f, 1.02f, 0.5f},
                                           {0.72f, 0.72f, 0.58f},
                                           {0.96f, 0.3f, 0.46f},
                                           {1.0f, -0.1f, 0.38f}}},
                                 .strands = 4,
                                 .full = 0.05f,
                                 .parts = 0.5f,
                                 .uneven = 0.16f},
                                {.ways = {{{-0.12f, 0.99f, 0.42f},
                                           {-0.3f, 0.86f, 0.72f},
                                           {-0.62f, 0.52f, 0.82f},
                                           {-0.88f, 0.08f, 0.66f},
                                           {-0.94f, -0.4f, 0.52f}},
                                          {{-0.12f, 1.06f, 0.2f},
                                           {-0.48f, 0.96f, 0.5f},
                                           {-0.84f, 0.56f, 0.56f},
                                           {-1.0f, 0.1f, 0.42f},
                                           {-1.0f, -0.3f, 0.36f}}},
                                 .strands = 3,
                                 .full = 0.05f,
                                 .parts = 0.5f,
                                 .uneven = 0.16f}},
                      // Over any veil, which it would otherwise cut through.
                      .tails = {{.way = {{0, 0.95f, -0.7f},
                                         {0, 1.26f, -1.08f},
                                         {0.02f, 1.27f, -1.44f},
                                         {0.05f, 0.95f, -1.77f},
                                         {0.06f, 0.3f, -1.89f},
                                         {0.03f, -0.5f, -1.94f},
                                         {0, -1.3f, -1.98f},
                                         {-0.02f, -1.95f, -2.02f}},
                                 .width = 0.36f,
                                 .strands = 9,
                                 .thick = 0.52f}},
                      .buns = {{{0, 1.05f, -0.78f}, {0.19f, 0.17f, 0.17f}}}});
    // 4: two plaits over the shoulders.
    styles.push_back({.falls = {{.ways = {{{0, 0.96f, 0.46f},
                                           {0.22f, 0.86f, 0.74f},
                                           {0.58f, 0.54f, 0.84f},
                                           {0.86f, 0.1f, 0.66f},
                                           {0.95f, -0.42f, 0.36f}},
                                          {{0, 1.05f, 0.2f},
                                           {0.4f, 1.0f, 0.42f},
                                           {0.84f, 0.62f, 0.48f},
                                           {1.04f, 0.08f, 0.3f},
                                           {1.0f, -0.46f, 0.2f}},
                                          {{0, 1.07f, -0.1f},
                                           {0.5f, 0.98f, -0.1f},
                                           {0.96f, 0.52f, -0.1f},
                                           {1.06f, -0.05f, -0.08f},
                                           {0.98f, -0.5f, 0.05f}},
                                          {{0, 0.98f, -0.5f},
                                           {0.4f, 0.78f, -0.76f},
                                           {0.74f, 0.22f, -0.78f},
                                           {0.86f, -0.28f, -0.52f},
                                           {0.9f, -0.55f, -0.1f}},
                                          {{0, 0.5f, -1.0f},
                                           {0.2f, 0.1f, -1.06f},
                                           {0.5f, -0.3f, -0.9f},
                                           {0.76f, -0.55f, -0.5f},
                                           {0.86f, -0.62f, -0.1f}},
                                          {{0, -0.2f, -1.04f},
                                           {0.2f, -0.45f, -0.95f},
                                           {0.44f, -0.6f, -0.78f},
                                           {0.68f, -0.68f, -0.42f},
                                           {0.82f, -0.68f, -0.08f}}},
                                 .strands = 12,
                                 .full = 0.035f,
                                 .parts = 1,
                                 .uneven = 0,
                                 .mirrored = true}},
                      .plaits = {{.way = {{0.88f, -0.3f, 0.06f},
                                          {0.96f, -0.9f, 0.24f},
                                          {0.88f, -1.35f, 0.5f},
                                          {0.82f, -1.78f, 0.62f},
                                          {0.78f, -2.12f, 0.62f}},
                                  .width = 0.19f,
                                  .lobes = 12,
                                  .mirrored = true}}});
    // 5: a bob with a straight fringe.
    {
        // Six ways spread evenly to both sides of the face. The lower edge is nearly straight and
        // rises a little outwards: 0.3 + 0.0016 * 14 gives 0.32 near the middle, and 0.41 at 68
        // degrees. The radius ends at 1.01, so the tips lie just in front of the forehead.
        Ways fringe;
        for (const float turn : {-68.0f, -42.0f, -14.0f, 14.0f, 42.0f, 68.0f})
            fringe.push_back({Around(turn, 1.08f, 0.01f), Around(turn, 1.0f, 0.56f),
                              Around(turn, 0.74f, 0.88f),
                              Around(turn, 0.3f + 0.0016f * std::abs(turn), 1.01f)});
        Ways bob;
        for (int i = 0; i <= 12; ++i) {
            // Thirteen ways go around the back from 58 to about 302 degrees, which is the same as
            // -58, and leave the face open. They begin 10 degrees inside the edge of the fringe at
            // 68, so the two falls overlap and no gap shows between them. `back` measures how far
            // behind a way is: 0.24 at 58 degrees and 1 at 180.
            const float turn = 58 + 20.33f * static_cast<float>(i),
                        back = 0.5f - 0.5f * std::cos(glm::radians(turn));
            // The radius grows to 1.14 at height -0.25 and then shrinks to 0.93, which turns the
            // ends in towards the neck. The lower edge is at about -1.01 beside the face and -0.96
            // at the back, so the bob is slightly shorter behind.
            bob.push_back({Around(turn, 1.08f, 0.01f), Around(turn, 0.88f, 0.66f),
                           Around(turn, 0.35f, 1.06f), Around(turn, -0.25f, 1.14f),
                           Around(turn, -0.72f, 1.08f),
                           Around(turn, -1.02f + 0.06f * back, 0.93f)});
        }
        styles.push_back({.falls = {{.ways = fringe,
                                     .strands = 9,
                                     .lift = 0.1f,
                                     .full = 0.035f,
                                     .parts = 0.8f,
                                     .uneven = 0.05f},
                                    {.ways = bob,
                                     .strands = 17,
                                     .lift = 0.07f,
                                     .full = 0.045f,
                                     .parts = 0.82f,
                                     .uneven = 0.04f}}});
    }
    // 6: long ringlets.
    {
        // Kept in a variable because the ringlets are computed and appended below. The falls
        // listed here are the smooth hair on top: one section to each side of a parting at x =
        // 0.24, and a layer around the whole head that ends 0.02 under the hairline.
        HairStyle curls{.falls = {{.ways = {{{0.24f, 0.97f, 0.46f},
                                             {0.0f, 0.9f, 0.76f},
                                             {-0.42f, 0.62f, 0.88f},
                                             {-0.82f, 0.16f, 0.7f}},
                                            {{0.24f, 1.05f, 0.2f},
                                             {-0.2f, 1.04f, 0.5f},
                                             {-0.74f, 0.72f, 0.58f},
                                             {-1.02f, 0.2f, 0.38f}}},
                                   .strands = 4,
                                   .full = 0.05f,
                                   .parts = 0.7f},
                                  {.ways = {{{0.24f, 0.97f, 0.46f},
                                             {0.42f, 0.84f, 0.72f},
                                             {0.72f, 0.5f, 0.78f},
                                             {0.94f, 0.12f, 0.6f}},
                                            {{0.24f, 1.05f, 0.2f},
                                             {0.56f, 0.95f, 0.46f},
                                             {0.9f, 0.56f, 0.5f},
                                             {1.03f, 0.16f, 0.34f}}},
                                   .strands = 3,
                                   .full = 0.05f,
                                   .parts = 0.7f},
                                  {.ways = Down(0, 360, 17, {0.06f, 1.06f, -0.12f}, 0.02f),
                                   .strands = 17,
                                   .lift = 0.07f,
                                   .full = 0.04f,
                                   .parts = 1,
                                   .uneven = 0}}};
        // Fifteen ringlets in two rows, nine in the first and six in the second. The number in
        // each row belongs to the steps below; changing one without the other makes the rows end
        // unevenly around the face.
        for (int row = 0; row < 2; ++row)
            for (int i = 0; i < (row ? 6 : 9); ++i) {
                // Both rows are symmetric about the face, as the last turn is the first one
                // mirrored: 66 + 8 * 28.5 is 294, or -66, and 88 + 5 * 36.8 is 272, or -88. The
                // front stays free between these turns.
                const float turn =
                    row ? 88 + 36.8f * static_cast<float>(i) : 66 + 28.5f * static_cast<float>(i);
                // The first row lies further out and hangs from 0.45 to about -1.2. The second
                // starts lower and closer to the head, at 0.1, and reaches down to -1.45, so it
                // shows below the first.
                const float out = row ? 1.02f : 1.08f, top = row ? 0.1f : 0.45f,
                            low = row ? -1.45f : -1.2f;
                Way way;
                for (int k = 0; k <= 4; ++k) {
                    const float share = static_cast<float>(k) / 4;
                    // i % 3 staggers the tips in steps of 0.12, so the first row ends at -1.2,
                    // -1.08 and -0.96 in turn instead of along one line. The radius bulges halfway
                    // and draws in at the tip: for the first row it is 1.08 at the top, about 1.17
                    // in the middle and 0.95 at the end.
                    way.push_back(
                        Around(turn, glm::mix(top, low + 0.12f * static_cast<float>(i % 3), share),
                               out * (1 + 0.14f * std::sin(share * Pi) - 0.12f * share)));
                }
                curls.tails.push_back({.way = way, .width = 0.16f, .curl = 4.5f});
            }
        styles.push_back(curls);
    }
    return styles;
}

std::vector<HairStyle> MakeGroomStyles() {
    // As with the bride, the order gives the numbers for GroomHair, here 1 to 7. Style 3 sets
    // nothing but coils and leaves the rest at its defaults. In style 6 the knot for Back, the
    // first point of the tail and the bun all sit near (0, 0.05, -1.06) and have to move together;
    // its ways run from -180 to 180, so the ends of the range meet behind the head and not at the
    // forehead.
    std::vector<HairStyle> styles;
    // 1: a wave that rises from the forehead and falls to one side in a few big locks.
    {
        // From a root over the head to a tip; `high` is how far it rises on the way.
        const auto wave = [](const V& root, const V& top, const V& tip, float high) {
            // Only the direction of the three given points counts, as the curve through them is
            // normalized and then given its own distance from (0, 0.1, 0). That distance is 1.02
            // at the root and 1.04 at the tip, plus the rise between them. The curve must not pass
            // through the origin, where it has no direction.
            Way way;
            for (int k = 0; k <= 4; ++k) {
                const float share = static_cast<float>(k) / 4;
                const V to = Along({root, top, tip}, share);
                // The power of 0.7 moves the crest towards the root, to a share of about 0.37
                // instead of 0.5. The rise is 0.93 of `high` at a quarter of the way but just 0.54
                // at three quarters, so the hair goes up steeply and falls slowly. With `high` at
                // 0.34, the point at a quarter is about 1.34 from the centre.
                way.push_back(V(0, 0.1f, 0) +
                              glm::normalize(to) * (1.02f + 0.02f * share +
                                                    high * std::sin(std::pow(share, 0.7f) * Pi)));
            }
            return way;
        };
        // The seven waves are listed from the back of the head to the front, and their tips all
        // lie on the positive x side. `high` grows from 0.08 to 0.34 at the fourth and drops to
        // 0.08 again, so the crest fades out at both ends. ShortBack comes first and covers the
        // head where the waves don't reach.
        styles.push_back(
            {.falls =
                 {ShortBack(),
                  {.ways =
                       {wave({-0.5f, 0.7f, -0.6f}, {0.1f, 0.9f, -0.75f}, {0.7f, 0.42f, -0.7f},
                             0.08f),
                        wave({-0.7f, 0.7f, -0.1f}, {0.1f, 1, -0.3f}, {0.9f, 0.36f, -0.36f}, 0.16f),
                        wave({-0.74f, 0.56f, 0.3f}, {0.1f, 1, 0.1f}, {0.96f, 0.4f, -0.02f}, 0.26f),
                        wave({-0.68f, 0.46f, 0.58f}, {0.0f, 1, 0.5f}, {0.96f, 0.4f, 0.2f}, 0.34f),
                        wave({-0.4f, 0.52f, 0.78f}, {0.2f, 0.8f, 0.74f}, {0.94f, 0.3f, 0.36f},
                             0.32f),
                        wave({0.1f, 0.52f, 0.86f}, {0.5f, 0.6f, 0.8f}, {0.9f, 0.16f, 0.48f}, 0.18f),
                        wave({0.48f, 0.46f, 0.74f}, {0.7f, 0.4f, 0.7f}, {0.9f, 0.0f, 0.5f}, 0.08f)},
                   .strands = 8,
                   .lift = 0.08f,
                   .full = 0.04f,
                   .parts = 0.82f,
                   .uneven = 0.06f,
                   .lock = 2},
                  // Some of it falls back onto the forehead.
                  {.ways = {{{-0.5f, 0.86f, 0.74f},
                             {-0.3f, 0.86f, 0.98f},
                             {0.06f, 0.62f, 1.06f},
                             {0.46f, 0.42f, 0.98f},
                             {0.74f, 0.3f, 0.84f}},
                            {{-0.4f, 1.1f, 0.62f},
                             {-0.06f, 1.12f, 0.9f},
                             {0.34f, 0.84f, 1.0f},
                             {0.68f, 0.52f, 0.9f},
                             {0.88f, 0.3f, 0.7f}}},
                   .strands = 2,
                   .lift = 0.1f,
                   .full = 0.06f,
                   .parts = 0.5f,
                   .uneven = 0.3f}}});
    }
    // 2: short spikes.
    {
        HairStyle spikes{.falls = {ShortBack()}};
        // Those of one row stand in the gaps of the next.
        for (int row = 0; row < 6; ++row) {
            // Rows of 5 and 4 alternate, which makes 27 spikes over the six rows.
            const int count = row % 2 ? 4 : 5;
            // Measured from straight ahead over the top: the rows go from 42 degrees above the
            // forehead to 152 degrees at the back, 22 degrees apart.
            const float pitch = glm::radians(glm::mix(42.0f, 152.0f, static_cast<float>(row) / 5));
            for (int i = 0; i < count; ++i) {
                // Centres the row on x = 0. Five spikes stand at -0.72, -0.36, 0, 0.36 and 0.72,
                // four at -0.54, -0.18, 0.18 and 0.54, exactly between them. The 1.0f makes the
                // subtraction a float one, so the half step of the shorter rows is kept.
                const float aside = 0.36f * (static_cast<float>(i) - 0.5f * (count - 1.0f));
                const V out = glm::normalize(V(1.15f * aside, std::sin(pitch), std::cos(pitch)));
                // The root is at 0.94 from the centre, sunk below the hair of about 1.02, and the
                // tip at 1.4. The offset added to the direction before it is normalized again
                // leans the tips upwards and to positive x, so they don't stand out straight like
                // the rays of a ball. The middle spike of the first row goes from about (0, 0.73,
                // 0.70) to (0.18, 1.27, 0.75).
                spikes.spikes.push_back(
                    {V(0, 0.1f, 0) + 0.94f * out,
                     V(0, 0.1f, 0) + 1.4f * glm::normalize(out + V(0.16f, 0.4f, -0.06f)), 0.24f});
            }
        }
        styles.push_back(spikes);
    }
    // 3: short curls all over.
    styles.push_back({.coils = 0.2f});
    // 4: a long parting over one eye.
    styles.push_back({.falls = {{.ways = Down(60, 300, 13, {0.2f, 1.06f, -0.1f}, 0.1f),
                                 .strands = 17,
                                 .lift = 0.07f,
                                 .full = 0.04f,
                                 .parts = 0.7f},
                                {.ways = {{{0.45f, 0.9f, 0.46f},
                                           {0.2f, 0.9f, 0.74f},
                                           {-0.26f, 0.66f, 0.92f},
                                           {-0.68f, 0.28f, 0.84f},
                                           {-0.88f, -0.14f, 0.66f}},
                                          {{0.44f, 0.98f, 0.28f},
                                           {0.06f, 1.05f, 0.56f},
                                           {-0.5f, 0.82f, 0.7f},
                                           {-0.9f, 0.3f, 0.56f},
                                           {-1.0f, -0.14f, 0.44f}},
                                          {{0.4f, 1.02f, 0.05f},
                                           {-0.05f, 1.12f, 0.25f},
                                           {-0.68f, 0.86f, 0.3f},
                                           {-1.02f, 0.3f, 0.22f},
                                           {-1.06f, -0.05f, 0.16f}}},
                                 .strands = 7,
                                 .full = 0.055f,
                                 .parts = 0.55f,
                                 .uneven = 0.18f},
                                {.ways = {{{0.45f, 0.9f, 0.46f},
                                           {0.62f, 0.72f, 0.66f},
                                           {0.84f, 0.36f, 0.64f},
                                           {0.95f, 0.02f, 0.5f}},
                                          {{0.42f, 1.02f, 0.1f},
                                           {0.74f, 0.86f, 0.24f},
                                           {1.0f, 0.4f, 0.22f},
                                           {1.05f, 0.02f, 0.16f}}},
                                 .strands = 4,
                                 .full = 0.05f,
                                 .parts = 0.55f,
                                 .uneven = 0.18f}}});
    // 5: short and neat, with a parting.
    styles.push_back({.falls = {ShortBack(),
                                {.ways = {{{0.42f, 0.66f, 0.66f},
                                           {0.2f, 0.94f, 0.88f},
                                           {-0.3f, 0.94f, 0.88f},
                                           {-0.74f, 0.58f, 0.7f},
                                           {-0.94f, 0.2f, 0.46f}},
                                          {{0.46f, 0.86f, 0.42f},
                                           {0.12f, 1.16f, 0.56f},
                                           {-0.46f, 1.06f, 0.54f},
                                           {-0.9f, 0.6f, 0.36f},
                                           {-1.02f, 0.16f, 0.2f}},
                                          {{0.46f, 0.94f, 0.1f},
                                           {0.05f, 1.2f, 0.1f},
                                           {-0.56f, 1.02f, 0.06f},
                                           {-0.96f, 0.54f, -0.04f},
                                           {-1.04f, 0.12f, -0.1f}},
                                          {{0.42f, 0.9f, -0.3f},
                                           {0.0f, 1.08f, -0.42f},
                                           {-0.54f, 0.84f, -0.5f},
                                           {-0.86f, 0.36f, -0.5f},
                                           {-0.92f, 0.0f, -0.46f}}},
                                 .strands = 7,
                                 .lift = 0.07f,
                                 .full = 0.02f,
                                 .parts = 0.72f,
                                 .uneven = 0.12f},
                                {.ways = {{{0.46f, 0.68f, 0.62f},
                                           {0.66f, 0.62f, 0.64f},
                                           {0.84f, 0.34f, 0.56f},
                                           {0.94f, 0.06f, 0.4f}},
                                          {{0.48f, 0.92f, 0.1f},
                                           {0.78f, 0.78f, 0.1f},
                                           {1.0f, 0.38f, 0.08f},
                                           {1.03f, 0.08f, 0.06f}},
                                          {{0.44f, 0.9f, -0.3f},
                                           {0.7f, 0.7f, -0.44f},
                                           {0.88f, 0.3f, -0.48f},
                                           {0.92f, 0.0f, -0.44f}}},
                                 .strands = 5,
                                 .lift = 0.07f,
                                 .full = 0.04f,
                                 .parts = 0.75f,
                                 .uneven = 0.12f}}});
    // 6: shoulder-long, tied behind.
    styles.push_back({.falls = {{.ways = Back(-180, 180, 19, {0, 0.05f, -1.06f}),
                                 .strands = 25,
                                 .lift = 0.07f,
                                 .full = 0.03f,
                                 .parts = 1,
                                 .uneven = 0,
                                 .close = true},
                                {.ways = {{{0.2f, 0.78f, 0.66f},
                                           {0.46f, 0.66f, 0.84f},
                                           {0.78f, 0.28f, 0.78f},
                                           {0.88f, -0.18f, 0.64f}},
                                          {{0.34f, 0.8f, 0.56f},
                                           {0.62f, 0.66f, 0.7f},
                                           {0.88f, 0.28f, 0.62f},
                                           {0.94f, -0.1f, 0.52f}}},
                                 .strands = 2,
                                 .full = 0.05f,
                                 .parts = 0.5f,
                                 .uneven = 0.25f,
                                 .mirrored = true}},
                      .tails = {{.way = {{0, 0.05f, -1.05f},
                                         {0, 0, -1.32f},
                                         {0.02f, -0.4f, -1.44f},
                                         {0, -0.95f, -1.34f},
                                         {0.02f, -1.4f, -1.16f}},
                                 .width = 0.22f,
                                 .strands = 6}},
                      .buns = {{{0, 0.05f, -1.1f}, {0.13f, 0.14f, 0.12f}}}});
    // 7: a fringe of big tufts.
    {
        // Seven tufts from -74 to 74 degrees. The last point of each is turned 8 degrees further
        // than the rest, so all tips sweep the same way, and this fringe is not symmetric. It
        // hangs lower at the sides, the opposite of the bride's: 0.4 in the middle and about 0.25
        // at 74 degrees.
        Ways fringe;
        for (const float turn : {-74.0f, -50.0f, -26.0f, 0.0f, 26.0f, 50.0f, 74.0f})
            fringe.push_back({Around(turn, 1.1f, 0.1f), Around(turn, 1.1f, 0.55f),
                              Around(turn, 0.84f, 0.92f),
                              Around(turn + 8, 0.4f - 0.002f * std::abs(turn), 1.03f)});
        // The hair behind starts at 66 degrees and ends at 294, or -66, so it reaches 8 degrees
        // under the outer tufts on both sides. Its 13 ways are 19 degrees apart.
        styles.push_back({.falls = {{.ways = Down(66, 294, 13, {0, 1.08f, -0.1f}, 0.08f),
                                     .strands = 15,
                                     .lift = 0.08f,
                                     .full = 0.045f,
                                     .parts = 0.62f,
                                     .uneven = 0.12f},
                                    {.ways = fringe,
                                     .strands = 7,
                                     .lift = 0.12f,
                                     .full = 0.06f,
                                     .parts = 0.66f,
                                     .uneven = 0.14f}}});
    }
    return styles;
}

// Two high bunches; ribbons are added where the girl is dressed.
HairStyle MakeGirlStyle() {
    // The bunches are written for the positive x side alone, with mirrored set on both the fall
    // and the tail. The two front sections are spelled out for each side instead, because their
    // parting is at x = -0.06 and not in the middle. The knot passed to Aside and the first point
    // of the tail, (0.84, 0.6, -0.3), mark the same place and must be changed together.
    return {.falls = {{.ways = Aside({0.86f, 0.62f, -0.3f}),
                       .strands = 14,
                       .lift = 0.07f,
                       .full = 0.035f,
                       .parts = 1,
                       .uneven = 0,
                       .close = true,
                       .mirrored = true},
                      {.ways = {{{-0.06f, 0.98f, 0.44f},
                                 {0.1f, 0.9f, 0.74f},
                                 {0.42f, 0.62f, 0.88f},
                                 {0.78f, 0.26f, 0.76f}},
                                {{-0.06f, 1.05f, 0.2f},
                                 {0.3f, 1.0f, 0.5f},
                                 {0.74f, 0.66f, 0.6f},
                                 {0.96f, 0.3f, 0.46f}}},
                       .strands = 4,
                       .full = 0.05f,
                       .parts = 0.5f,
                       .uneven = 0.16f},
                      {.ways = {{{-0.06f, 0.98f, 0.44f},
                                 {-0.22f, 0.88f, 0.74f},
                                 {-0.5f, 0.58f, 0.86f},
                                 {-0.82f, 0.2f, 0.72f}},
                                {{-0.06f, 1.05f, 0.2f},
                                 {-0.42f, 0.98f, 0.5f},
                                 {-0.8f, 0.62f, 0.58f},
                                 {-0.98f, 0.26f, 0.44f}}},
                       .strands = 3,
                       .full = 0.05f,
                       .parts = 0.5f,
                       .uneven = 0.16f}},
            .tails = {{.way = {{0.84f, 0.6f, -0.3f},
                               {1.26f, 0.74f, -0.3f},
                               {1.6f, 0.24f, -0.24f},
                               {1.56f, -0.45f, -0.14f},
                               {1.64f, -1.1f, -0.08f}},
                       .width = 0.32f,
                       .strands = 7,
                       .mirrored = true}}};
}

}  // namespace

// Gives the height at which hair ends for a turn in degrees; any finite turn will do, beyond a
// full circle or negative. Down and Back take their ends and starts from it, as does Aside, so a
// change to the table reshapes most generated hair at once.
float Hairline(float turn) {
    // Pairs of turn and height, for one side of the head. The turns must rise from 0 to 180, since
    // the search below relies on their order. The line drops from the forehead at 0.7, dips to
    // -0.3 at 84 degrees between two points at -0.04, and then falls to -0.76 at the back.
    constexpr glm::vec2 Line[] = {{0, 0.7f},     {30, 0.61f},  {56, 0.34f},   {72, -0.04f},
                                  {84, -0.3f},   {94, -0.04f}, {106, -0.24f}, {120, -0.64f},
                                  {150, -0.74f}, {180, -0.76f}};
    // std::remainder brings the turn into -180 to 180, and abs folds the two sides together: 300
    // becomes -60 and then 60, and 360 becomes 0. This makes the hairline symmetric and lets
    // callers run on past 180.
    const float t = std::abs(std::remainder(turn, 360.0f));
    // Finds the stretch of the table that contains t. For 100 degrees it stops at i = 5, between
    // 94 and 106. The limit of 8 keeps i + 1 at 9, the last of the ten entries, so it must follow
    // the table if entries are added or removed.
    int i = 0;
    while (i < 8 && t > Line[i + 1].x) ++i;
    return glm::mix(Line[i].y, Line[i + 1].y, Ease(Line[i].x, Line[i + 1].x, t));
}

// Turns cylinder coordinates into a point: 0 degrees lies on positive z, 90 on positive x. `wide`
// is the distance from the vertical axis, not from the origin, so a point with `wide` 0.98 at
// height 0.7 is 1.2 from the origin. Since Down adds the result to its crown, it can serve as an
// offset as well.
V Around(float turn, float y, float wide) {
    const float t = glm::radians(turn);
    return {std::sin(t) * wide, y, std::cos(t) * wide};
}

// Styles are numbered from 1, and style must be 1 to 6, because operator[] does not check the
// index.
const HairStyle& BrideHair(int style) {
    // Built once, on the first call, and the language makes that first call safe to race from
    // several threads. The list is const and lives until the program ends, so the returned
    // references stay valid and the same number gives the same object.
    static const std::vector<HairStyle> styles = MakeBrideStyles();
    return styles[style - 1];
}
// Works like BrideHair with its own list; here style must be 1 to 7.
const HairStyle& GroomHair(int style) {
    static const std::vector<HairStyle> styles = MakeGroomStyles();
    return styles[style - 1];
}
// There is a single style for the girl, so it takes no number. It too is built on the first call
// and shared by reference afterwards.
const HairStyle& GirlHair() {
    static const HairStyle style = MakeGirlStyle();
    return style;
}

}  // namespace models
