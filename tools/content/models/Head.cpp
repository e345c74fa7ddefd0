#include "Head.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

#include "../FaceMap.h"
#include "Body.h"
#include "Shapes.h"

namespace models {
namespace {

using facemap::Point;

constexpr float Pi = glm::pi<float>();

// The face's own coordinates, in half head widths.
Point OnHead(const Figure& figure, const glm::vec3& point) {
    const Build& b = figure.Measures();
    return {point.x / b.headRadius, (point.y - b.head) / b.headRadius};
}

// The place on the skin, lifted a little, that lies at a point of the face.
glm::vec3 OnSkin(const Figure& figure, const Face& face, Point at, float lift) {
    const Build& b = figure.Measures();
    const Field head = [&](const glm::vec3& p) { return Head(figure, face, p); };
    const glm::vec3 inside(at.x * b.headRadius, b.head + at.y * b.headRadius, 0);
    return Leave(head, inside, {0, 0, 1}, lift, b.headRadius * 1.5f);
}

// Moves the part of the face around the mouth; its texture moves along.
glm::vec3 MoveMouth(const Figure& figure, const Face& face, const glm::vec3& point) {
    const float r = figure.Measures().headRadius;
    const Point at = OnHead(figure, point);
    if (point.z < 0) return point;
    const float x = at.x - facemap::Mouth.x, y = at.y - facemap::Mouth.y;
    const float near = 1 - Ease(0.16f, 0.42f, std::sqrt(x * x + 1.8f * y * y));
    glm::vec3 moved = point;
    moved.x += near * x * (face.mouthWidth - 1) * r;
    moved.y += near * (face.mouthHeight * 0.1f + std::min(x * x, 0.04f) * face.mouthSmile * 2) * r;
    return moved;
}

Weights CarryHead(const Figure& figure, const glm::vec3& point) {
    const Build& b = figure.Measures();
    Weights weights;
    float rest = 1;
    for (const bool right : {false, true}) {
        const glm::vec3 corner = figure.Joint(Side(Bone::MouthL, right));
        const float gap = glm::length(glm::vec2(point - corner)) / b.headRadius;
        const float share = point.z < 0 ? 0 : 0.9f * (1 - Ease(0.02f, 0.24f, gap));
        weights.Add(Side(Bone::MouthL, right), share);
        rest -= share;
    }
    weights.Add(Bone::Head, rest);
    return weights;
}

// Shapes of which the player chooses one in each row; the names follow the order of the meshes.
struct Shape {
    const char* name;
    Face face;
};

constexpr Shape Shapes[] = {
    // clang-format off
    {"mouth_0", {.mouthWidth = 1.35f, .mouthSmile = 0.5f}},
    {"mouth_1", {.mouthWidth = 0.72f, .mouthSmile = 0.2f}},
    {"mouth_2", {.mouthWidth = 1.15f, .mouthSmile = 1.3f}},
    {"mouth_3", {}},
    {"mouth_4", {.mouthWidth = 0.85f, .mouthSmile = 0.9f, .mouthHeight = 0.35f}},
    {"mouth_5", {.mouthWidth = 1.2f, .mouthSmile = -0.3f, .mouthHeight = -0.2f}},
    {"nose_0", {.nose = 1.7f, .noseWidth = 1.3f}},
    {"nose_1", {.nose = 0.3f}},
    {"nose_2", {.nose = 1.3f, .noseWidth = 0.8f, .noseHeight = 0.6f}},
    {"nose_3", {}},
    {"nose_4", {.nose = 1.1f, .noseWidth = 1.6f, .noseHeight = -0.4f}},
    {"nose_5", {.nose = 1.6f, .noseWidth = 0.75f, .noseHeight = -0.3f}},
    {"face_0", {.jaw = 0.9f, .chin = 1.1f}},
    {"face_1", {.jaw = 1.05f}},
    {"face_2", {.jaw = 1.14f, .chin = 0.95f, .cheeks = 1.08f}},
    {"face_3", {}},
    {"face_4", {.jaw = 0.88f, .chin = 0.96f, .cheeks = 0.94f}},
    {"face_5", {.jaw = 1.06f, .chin = 1.1f, .cheeks = 1.0f}},
    {"eye_0", {.eyeWidth = 1.12f, .eyeHeight = 0.86f, .eyeTilt = 0.14f}},
    {"eye_1", {.eyeWidth = 1.14f, .eyeHeight = 1.12f}},
    {"eye_2", {.eyeWidth = 0.95f, .eyeHeight = 1.0f, .eyeTilt = -0.14f}},
    {"eye_3", {}},
    {"eye_4", {.eyeWidth = 1.1f, .eyeHeight = 1.0f, .eyeTilt = 0.2f}},
    {"eye_5", {.eyeWidth = 0.9f, .eyeHeight = 0.9f, .eyeApart = 1.06f}},
    // clang-format on
};
constexpr int FirstEyeShape = 18;

// Builds a mesh for the plain face and adds how it differs for each of the shapes from `first` on.
Mesh Shaped(const std::function<Mesh(const Face&)>& make, const Face& face, bool shapes,
            int first) {
    Mesh mesh = make(face);
    if (!shapes) return mesh;
    for (int i = first; i < static_cast<int>(std::size(Shapes)); ++i) {
        const Mesh other = make(Shapes[i].face);
        Morph morph{Shapes[i].name, {}};
        for (std::size_t v = 0; v < mesh.vertices.size(); ++v)
            morph.moves.push_back(other.vertices[v].position - mesh.vertices[v].position);
        mesh.morphs.push_back(std::move(morph));
    }
    return mesh;
}

Mesh Skull(const Figure& figure, const Face& face) {
    const Build& b = figure.Measures();
    const Field head = [&](const glm::vec3& p) { return Head(figure, face, p); };
    const glm::vec3 middle(0, b.head - 0.15f * b.headRadius, 0);
    // Most points lie in the face, the fewest behind.
    Mesh mesh = Sheet(52, 40, [&](float across, float along) {
        const float t = across * 2 - 1, s = along * 2 - 1;
        const float yaw = Pi * (0.4f * t + 0.6f * t * t * t);
        const float pitch = Pi / 2 * (0.72f * s + 0.28f * s * s * s);
        const glm::vec3 way(std::sin(yaw) * std::cos(pitch), std::sin(pitch),
                            std::cos(yaw) * std::cos(pitch));
        Vertex vertex;
        vertex.position = Leave(head, middle, way, 0, b.headRadius * 2);
        Point at = OnHead(figure, vertex.position);
        vertex.ink = Ease(0.12f, 0.3f, glm::length(glm::vec2(at.x, at.y - facemap::Nose.y)));
        // Behind the ears the picture ends in plain skin.
        if (vertex.position.z < 0) at.x = std::copysign(1.06f, t);
        const Point uv = facemap::OnFace(at), lids = facemap::OnLids(at);
        vertex.uv = {uv.x, 1 - uv.y};
        vertex.detail = {lids.x, 1 - lids.y};
        vertex.position = MoveMouth(figure, face, vertex.position);
        return vertex;
    });
    // A face is lit as if it were a ball, which keeps it clean.
    for (Vertex& vertex : mesh.vertices) {
        const glm::vec3 ball = glm::normalize((vertex.position - middle) * glm::vec3(1, 0.85f, 1));
        vertex.normal = glm::normalize(glm::mix(vertex.normal, ball, 0.75f));
    }
    return mesh;
}

// The edge of an open eye, from its middle, with the angle counted from the nose's side upwards.
Point EyeEdge(const Face& face, float angle) {
    const float c = std::cos(angle), s = std::sin(angle);
    const auto square = [](float value, float power) {
        return std::copysign(std::pow(std::abs(value), power), value);
    };
    Point edge = {-facemap::EyeHalf.x * face.eyeWidth * square(c, 0.85f),
                  facemap::EyeHalf.y * face.eyeHeight * square(s, s > 0 ? 0.9f : 0.8f)};
    if (s < 0) edge.y *= 0.92f;
    edge.y += edge.x * (0.1f + face.eyeTilt) * 1.2f;
    return edge;
}

Mesh Eyes(const Figure& figure, const Face& face) {
    Mesh both;
    for (const bool right : {false, true}) {
        const float side = right ? -1.0f : 1.0f;
        Mesh eye = Sheet(22, 5, [&](float across, float along) {
            const float ring = std::sqrt(along);
            const Point edge = EyeEdge(face, across * 2 * Pi);
            const Point at = {(facemap::Eye.x * face.eyeApart + edge.x * ring) * side,
                              facemap::Eye.y + edge.y * ring};
            Vertex vertex;
            vertex.position = OnSkin(figure, face, at, 0.0016f);
            // Both eyes are lit from the same side, so their pictures aren't mirrored.
            vertex.uv = {0.5f + 0.5f * edge.x * ring * side / facemap::EyeHalf.x / 1.08f,
                         0.5f - 0.5f * edge.y * ring / facemap::EyeHalf.y / 1.12f};
            vertex.ink = 0;
            vertex.weights = Side(Bone::EyeL, right);
            return vertex;
        });
        if (right) eye.Flip();
        for (Vertex& vertex : eye.vertices) vertex.normal = {side * 0.3f, 0.2f, 0.93f};
        both.Add(eye);
    }
    return both;
}

// A piece of the face as wide and high as its picture, for lashes and brows.
Mesh Patch(const Figure& figure, const Face& face, Point middle, Point half, float tilt, float lift,
           Bone bone) {
    Mesh both;
    for (const bool right : {false, true}) {
        const float side = right ? -1.0f : 1.0f;
        Mesh patch = Sheet(10, 6, [&](float across, float along) {
            const Point from = {half.x * (2 * across - 1), half.y * (2 * along - 1)};
            const Point at = {(middle.x + from.x) * side, middle.y + from.y + from.x * tilt};
            Vertex vertex;
            vertex.position = OnSkin(figure, face, at, lift);
            // Textures repeat, so their very edges stay out of sight.
            vertex.uv = {glm::mix(0.01f, 0.99f, across), glm::mix(0.99f, 0.01f, along)};
            vertex.ink = 0;
            vertex.weights = Side(bone, right);
            return vertex;
        });
        if (right) patch.Flip();
        for (Vertex& vertex : patch.vertices) vertex.normal = {side * 0.3f, 0.2f, 0.93f};
        both.Add(patch);
    }
    return both;
}

constexpr Point LashHalf = {0.36f, 0.36f};

Mesh Lashes(const Figure& figure, const Face& face) {
    return Patch(figure, face, {facemap::Eye.x * face.eyeApart, facemap::Eye.y},
                 {LashHalf.x * face.eyeWidth, LashHalf.y * face.eyeHeight}, face.eyeTilt * 1.2f,
                 0.0034f, Bone::LashL);
}

Mesh Brows(const Figure& figure, const Face& face) {
    return Patch(figure, face, facemap::Brow, {0.3f, 0.15f}, 0, 0.003f, Bone::BrowL);
}

// A mouth open in a laugh. It waits behind the skin until a clip brings it forward.
constexpr Point MouthHalf = {0.13f, 0.1f};

Mesh OpenMouth(const Figure& figure, const Face& face) {
    const float r = figure.Measures().headRadius;
    Mesh mouth = Sheet(8, 6, [&](float across, float along) {
        const Point at = {MouthHalf.x * (2 * across - 1),
                          facemap::Mouth.y - 0.035f + MouthHalf.y * (2 * along - 1)};
        Vertex vertex;
        vertex.position = OnSkin(figure, face, at, 0.004f) - glm::vec3(0, 0, MouthDepth * r);
        vertex.uv = {glm::mix(0.01f, 0.99f, across), glm::mix(0.99f, 0.01f, along)};
        vertex.ink = 0;
        vertex.weights = Bone::Mouth;
        return vertex;
    });
    for (Vertex& vertex : mouth.vertices) vertex.normal = {0, 0.3f, 0.95f};
    return mouth;
}

// ---- Pictures -----------------------------------------------------------------------------------

void Ink(cairo_t* pen, const Colour& colour) {
    cairo_set_source_rgba(pen, colour.r, colour.g, colour.b, colour.a);
}

void Oval(cairo_t* pen, double x, double y, double rx, double ry) {
    cairo_save(pen);
    cairo_translate(pen, x, y);
    cairo_scale(pen, rx, ry);
    cairo_new_sub_path(pen);
    cairo_arc(pen, 0, 0, 1, 0, 2 * Pi);
    cairo_restore(pen);
}

// The colours of a face's texture are those of light skin; the material makes them darker.
std::shared_ptr<Picture> FacePicture(const Looks& looks) {
    // First drawn straight, in face coordinates from -1.2 to 1.2, then bent onto the texture.
    constexpr float Reach = 1.2f;
    const auto x = [](float value) { return (value + Reach) / 2 / Reach; };
    const auto y = [](float value) { return (Reach - value) / 2 / Reach; };
    const auto face = Picture::Drawn(1024, 1024, [&](cairo_t* pen) {
        Ink(pen, LightSkin);
        cairo_paint(pen);
        for (const double side : {-1.0, 1.0}) {
            const double cx = x(static_cast<float>(side) * facemap::Cheek.x),
                         cy = y(facemap::Cheek.y);
            cairo_pattern_t* cloud = cairo_pattern_create_radial(cx, cy, 0, cx, cy, 0.1);
            const Colour pink = Hex(0xFF9FA8);
            cairo_pattern_add_color_stop_rgba(cloud, 0, pink.r, pink.g, pink.b, 0.75 * looks.blush);
            cairo_pattern_add_color_stop_rgba(cloud, 0.45, pink.r, pink.g, pink.b,
                                              0.5 * looks.blush);
            cairo_pattern_add_color_stop_rgba(cloud, 1, pink.r, pink.g, pink.b, 0);
            cairo_set_source(pen, cloud);
            cairo_paint(pen);
            cairo_pattern_destroy(cloud);
            if (!looks.freckles) continue;
            Ink(pen, Hex(0xDDA58C));
            for (int i = 0; i < 3; ++i) {
                Oval(pen, cx + (i - 1) * 0.024, cy + (i == 1 ? -0.012 : 0.006) - 0.01, 0.005,
                     0.005);
                cairo_fill(pen);
            }
        }
        // The mouth: a smile with a hint of the lower lip.
        const double mx = x(0), my = y(facemap::Mouth.y), w = 0.055;
        Ink(pen, looks.lips.Alpha(0.75f));
        cairo_move_to(pen, mx - 0.6 * w, my + 0.014);
        cairo_curve_to(pen, mx - 0.3 * w, my + 0.04, mx + 0.3 * w, my + 0.04, mx + 0.6 * w,
                       my + 0.014);
        cairo_curve_to(pen, mx + 0.3 * w, my + 0.024, mx - 0.3 * w, my + 0.024, mx - 0.6 * w,
                       my + 0.014);
        cairo_fill(pen);
        Ink(pen, looks.lips.Mix(palette::Ink, 0.55f));
        cairo_set_line_cap(pen, CAIRO_LINE_CAP_ROUND);
        cairo_set_line_width(pen, 0.0085);
        cairo_move_to(pen, mx - w, my);
        cairo_curve_to(pen, mx - 0.5 * w, my + 0.021, mx + 0.5 * w, my + 0.021, mx + w, my);
        cairo_stroke(pen);
        // A touch of shade below the nose.
        Ink(pen, Hex(0xE0B0B4));
        cairo_set_line_width(pen, 0.007);
        const double ny = y(facemap::Nose.y - 0.045f);
        cairo_move_to(pen, mx - 0.012, ny);
        cairo_curve_to(pen, mx - 0.004, ny + 0.007, mx + 0.004, ny + 0.007, mx + 0.012, ny);
        cairo_stroke(pen);
    });
    constexpr int Size = 512;
    auto texture = std::make_shared<Picture>(Size, Size);
    for (int j = 0; j < Size; ++j) {
        for (int i = 0; i < Size; ++i) {
            const Point at = facemap::FromFace({(i + 0.5f) / Size, 1 - (j + 0.5f) / Size});
            const glm::vec2 place(x(at.x), y(at.y));
            texture->At(i, j) = face->Sample(glm::clamp(place, 0.002f, 0.998f));
        }
    }
    return texture;
}

std::shared_ptr<Picture> EyePicture(const Looks& looks) {
    return Picture::Drawn(256, 256, [&](cairo_t* pen) {
        Ink(pen, Hex(0xFFFDFB));
        cairo_paint(pen);
        // The upper lid's shade on the white.
        cairo_pattern_t* lid = cairo_pattern_create_linear(0, 0, 0, 0.4);
        cairo_pattern_add_color_stop_rgba(lid, 0, 0.72, 0.6, 0.8, 0.95);
        cairo_pattern_add_color_stop_rgba(lid, 0.5, 0.8, 0.72, 0.88, 0.6);
        cairo_pattern_add_color_stop_rgba(lid, 1, 1, 1, 1, 0);
        cairo_set_source(pen, lid);
        cairo_paint(pen);
        cairo_pattern_destroy(lid);

        const double cx = 0.5, cy = 0.5, rx = 0.385, ry = 0.44;
        Ink(pen, looks.iris.Mix(palette::Ink, 0.72f));
        Oval(pen, cx, cy, rx, ry);
        cairo_fill(pen);
        cairo_pattern_t* glow = cairo_pattern_create_linear(0, cy - ry, 0, cy + ry);
        const Colour dark = looks.iris.Mix(palette::Ink, 0.5f),
                     light = looks.iris.Mix(Hex(0xFFFFFF), 0.5f);
        cairo_pattern_add_color_stop_rgb(glow, 0, dark.r, dark.g, dark.b);
        cairo_pattern_add_color_stop_rgb(glow, 0.55, looks.iris.r, looks.iris.g, looks.iris.b);
        cairo_pattern_add_color_stop_rgb(glow, 1, light.r, light.g, light.b);
        cairo_set_source(pen, glow);
        Oval(pen, cx, cy, rx * 0.88, ry * 0.9);
        cairo_fill(pen);
        cairo_pattern_destroy(glow);
        // A glow from below, the pupil, and two white lights.
        Ink(pen, looks.iris.Mix(Hex(0xFFFFFF), 0.62f).Alpha(0.55f));
        Oval(pen, cx, cy + 0.25, rx * 0.6, ry * 0.28);
        cairo_fill(pen);
        Ink(pen, palette::Ink.Mix(Hex(0x000000), 0.2f));
        Oval(pen, cx, cy - 0.02, rx * 0.46, ry * 0.48);
        cairo_fill(pen);
        Ink(pen, Hex(0xFFFFFF));
        Oval(pen, cx - 0.13, cy - 0.18, 0.115, 0.13);
        cairo_fill(pen);
        Oval(pen, cx + 0.15, cy + 0.19, 0.058, 0.064);
        cairo_fill(pen);
    });
}

// Follows the upper edge of the eye; drawn for an eye whose outer corner is on the right.
std::shared_ptr<Picture> LashPicture(const Looks& looks) {
    return Picture::Drawn(256, 256, [&](cairo_t* pen) {
        const auto place = [](float share) {
            const Point edge = EyeEdge({}, (0.02f + 1.06f * share) * Pi);
            return glm::dvec2(0.5 + 0.5 * edge.x / LashHalf.x, 0.5 - 0.5 * edge.y / LashHalf.y);
        };
        const auto out = [&](float share) {
            return glm::normalize(place(share) - glm::dvec2(0.5, 0.52));
        };
        Ink(pen, palette::Ink.Mix(Hex(0x201018), 0.5f));
        // A band that swells towards the outer corner and runs out on both ends.
        constexpr int Steps = 48;
        const auto thick = [&](float share) {
            return (0.016 + 0.05 * Ease(0.1f, 0.85f, share)) * Ease(0, 0.12f, share) *
                   Ease(1, 0.9f, share) * (0.55 + 0.45 * looks.lashes);
        };
        for (int i = 0; i <= Steps; ++i) {
            const float share = static_cast<float>(i) / Steps;
            const glm::dvec2 p =
                place(share) - out(share) * 0.016 * static_cast<double>(Ease(1, 0.9f, share));
            cairo_line_to(pen, p.x, p.y);
        }
        for (int i = Steps; i >= 0; --i) {
            const float share = static_cast<float>(i) / Steps;
            const glm::dvec2 p = place(share) + out(share) * thick(share);
            cairo_line_to(pen, p.x, p.y);
        }
        cairo_close_path(pen);
        cairo_fill(pen);
        // Three curved flicks at the outer corner.
        const struct {
            float share;
            double length;
        } flicks[] = {{0.9f, 0.15}, {0.78f, 0.135}, {0.66f, 0.1}};
        for (const auto& flick : flicks) {
            const double length = flick.length * (looks.lashes - 0.25) / 0.75;
            if (length < 0.02) continue;
            const glm::dvec2 low = place(flick.share + 0.05f), high = place(flick.share - 0.07f);
            const glm::dvec2 way = glm::normalize(out(flick.share) + glm::dvec2(0.35, -0.25));
            const glm::dvec2 tip =
                place(flick.share) + out(flick.share) * thick(flick.share) + way * length;
            const glm::dvec2 bend = tip - glm::dvec2(way.x * 0.5, way.y * 0.1) * length;
            cairo_move_to(pen, low.x, low.y);
            cairo_curve_to(pen, bend.x, bend.y + 0.01, bend.x, bend.y + 0.01, tip.x, tip.y);
            cairo_curve_to(pen, bend.x - 0.01, bend.y - 0.02, bend.x - 0.02, bend.y - 0.02, high.x,
                           high.y);
            cairo_close_path(pen);
            cairo_fill(pen);
        }
    });
}

std::shared_ptr<Picture> BrowPicture(const Looks& looks) {
    return Picture::Drawn(256, 128, [&](cairo_t* pen) {
        Ink(pen, looks.brow);
        const double thick = 0.05 * looks.browSize;
        cairo_move_to(pen, 0.14, 0.25);
        cairo_curve_to(pen, 0.34, 0.13, 0.64, 0.14, 0.88, 0.33);
        cairo_curve_to(pen, 0.66, 0.17 + 0.9 * thick, 0.36, 0.15 + 1.2 * thick, 0.16,
                       0.25 + 1.3 * thick);
        cairo_curve_to(pen, 0.1, 0.27 + thick, 0.1, 0.27, 0.14, 0.25);
        cairo_fill(pen);
    });
}

std::shared_ptr<Picture> MouthPicture() {
    return Picture::Drawn(128, 98, [&](cairo_t* pen) {
        const auto shape = [pen] {
            cairo_move_to(pen, 0.08, 0.12);
            cairo_curve_to(pen, 0.3, 0.24, 0.7, 0.24, 0.92, 0.12);
            cairo_curve_to(pen, 0.94, 0.46, 0.72, 0.7, 0.5, 0.7);
            cairo_curve_to(pen, 0.28, 0.7, 0.06, 0.46, 0.08, 0.12);
        };
        shape();
        cairo_save(pen);
        cairo_clip(pen);
        Ink(pen, Hex(0x9C3450));
        cairo_paint(pen);
        Ink(pen, Hex(0xFF8FA0));
        Oval(pen, 0.5, 0.72, 0.26, 0.2);
        cairo_fill(pen);
        Ink(pen, Hex(0xFFFFFF));
        Oval(pen, 0.5, 0.13, 0.33, 0.13);
        cairo_fill(pen);
        cairo_restore(pen);
        shape();
        Ink(pen, Hex(0x7A2A46));
        cairo_set_line_join(pen, CAIRO_LINE_JOIN_ROUND);
        cairo_set_line_width(pen, 0.05);
        cairo_stroke(pen);
    });
}

}  // namespace

float Head(const Figure& figure, const Face& face, const glm::vec3& point) {
    const Build& b = figure.Measures();
    const float r = b.headRadius;
    // In half head widths from the middle of the skull, which is symmetric.
    const glm::vec3 p(std::abs(point.x) / r, (point.y - b.head) / r, point.z / r);
    float head = Egg(p, {0, 0.1f, -0.04f}, {1.0f, 1.0f, 0.98f});
    const glm::vec3 jaw(0.58f * face.jaw, 0.5f * face.chin, 0.66f);
    head = Join(head, Egg(p, {0, -0.48f, 0.22f}, jaw), 0.34f);
    head = Join(head, Egg(p, {0.4f * face.cheeks, -0.4f, 0.36f}, glm::vec3(0.37f) * face.cheeks),
                0.2f);
    const glm::vec3 nose(0, facemap::Nose.y + 0.08f * face.noseHeight, 0.93f);
    head = Join(head,
                Egg(p, nose, glm::vec3(0.075f * face.noseWidth, 0.06f, 0.035f + 0.05f * face.nose)),
                0.07f);
    const glm::vec3 ear(0.96f, -0.2f, -0.08f);
    head = Join(head, Egg(p, ear, {0.08f, 0.15f, 0.1f}), 0.04f);
    return head * r;
}

std::vector<Part> HeadParts(const Figure& figure, const Looks& looks, const Face& face,
                            bool shapes) {
    const auto named = [](const char* name, std::shared_ptr<Picture> texture, Material::Mode mode) {
        Material material;
        material.name = name;
        material.texture = std::move(texture);
        material.mode = mode;
        material.clamped = true;
        return material;
    };
    Material skin = Skin("Head", looks.skin);
    skin.texture = FacePicture(looks);
    skin.clamped = true;
    Material eye = named("Eye", EyePicture(looks), Material::Mode::Solid);
    eye.shade = Hex(0xFFFFFF);
    Material lash = named("Eyelash", LashPicture(looks), Material::Mode::Clear);
    lash.bothSides = true;  // they turn over when the eye shuts
    const Material mouth = named("Mouth", MouthPicture(), Material::Mode::Clear);
    const Material brow = named("EyeBlow", BrowPicture(looks), Material::Mode::Clear);

    Mesh skull = Shaped([&](const Face& other) { return Skull(figure, other); }, face, shapes, 0);
    skull.Carry([&](const glm::vec3& point) { return CarryHead(figure, point); });
    Mesh eyes =
        Shaped([&](const Face& other) { return Eyes(figure, other); }, face, shapes, FirstEyeShape);
    Mesh lashes = Shaped([&](const Face& other) { return Lashes(figure, other); }, face, shapes,
                         FirstEyeShape);
    return {{"Head", {{std::move(skull), skin}}},
            {"Eye", {{std::move(eyes), eye}}},
            {"Eyelash", {{std::move(lashes), lash}}},
            {"EyeBlow", {{Brows(figure, face), brow}}},
            {"Mouth", {{OpenMouth(figure, face), mouth}}}};
}

}  // namespace models
