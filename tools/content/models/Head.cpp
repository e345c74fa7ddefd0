#include "Head.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

#include "../FaceMap.h"
#include "Body.h"
#include "FacePictures.h"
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

// Moves the parts of the face around mouth and nose; its texture moves along.
glm::vec3 MoveFeatures(const Figure& figure, const Face& face, const glm::vec3& point) {
    const float r = figure.Measures().headRadius;
    const Point at = OnHead(figure, point);
    if (point.z < 0) return point;
    glm::vec3 moved = point;
    {
        const float x = at.x - facemap::Mouth.x, y = at.y - facemap::Mouth.y;
        const float near = 1 - Ease(0.17f, 0.44f, std::sqrt(x * x + 1.8f * y * y));
        moved.x += near * x * (face.mouthWidth - 1) * r;
        moved.y += near *
                   (y * (face.mouthFull - 1) + face.mouthHeight * 0.1f +
                    (std::min(x * x, 0.04f) - 0.008f) * face.mouthSmile * 2) *
                   r;
    }
    const float x = at.x - facemap::Nose.x, y = at.y - facemap::Nose.y;
    const float near = 1 - Ease(0.07f, 0.2f, std::sqrt(x * x + y * y));
    moved.x += near * x * (face.noseWidth - 1) * r;
    moved.y += near * (y * 0.5f * (face.nose - 1) + 0.07f * face.noseHeight) * r;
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

// The middle of an ear, in half head widths from the middle of the skull.
constexpr glm::vec3 Ear(0.97f, -0.2f, -0.1f);

// Shapes of which the player chooses one in each row; the names follow the order of the meshes.
struct Shape {
    const char* name;
    Face face;
};

constexpr Shape Shapes[] = {
    // clang-format off
    {"mouth_0", {.mouthWidth = 1.65f, .mouthSmile = 0.9f}},
    {"mouth_1", {.mouthWidth = 0.55f, .mouthFull = 1.25f, .mouthSmile = 0.3f}},
    {"mouth_2", {.mouthWidth = 1.2f, .mouthSmile = 2.6f}},
    {"mouth_3", {}},
    {"mouth_4", {.mouthWidth = 0.95f, .mouthFull = 1.55f, .mouthSmile = 0.6f}},
    {"mouth_5", {.mouthWidth = 1.35f, .mouthFull = 0.8f, .mouthSmile = 0.1f, .mouthHeight = -0.35f}},
    {"nose_0", {.nose = 1.5f, .noseWidth = 1.7f}},
    {"nose_1", {.nose = 0.4f, .noseWidth = 0.55f}},
    {"nose_2", {.nose = 1.3f, .noseWidth = 0.8f, .noseHeight = 1.1f}},
    {"nose_3", {}},
    {"nose_4", {.nose = 1.2f, .noseWidth = 1.6f, .noseHeight = 0.2f}},
    {"nose_5", {.nose = 1.9f, .noseWidth = 1.1f, .noseHeight = -0.2f}},
    {"face_0", {.jaw = 0.9f, .length = 1.08f, .chin = 0.5f}},
    {"face_1", {.jaw = 1.05f}},
    {"face_2", {.jaw = 1.02f, .length = 1.0f, .cheeks = 0.5f}},
    {"face_3", {}},
    {"face_4", {.jaw = 0.96f, .length = 1.12f, .chin = 0.2f}},
    {"face_5", {.jaw = 1.1f, .length = 1.06f}},
    {"eye_0", {.eyeWidth = 1.2f, .eyeHeight = 0.78f, .eyeTilt = 0.06f}},
    {"eye_1", {.eyeWidth = 1.18f, .eyeHeight = 1.18f}},
    {"eye_2", {.eyeWidth = 1.04f, .eyeHeight = 0.92f, .eyeTilt = -0.2f}},
    {"eye_3", {}},
    {"eye_4", {.eyeWidth = 1.06f, .eyeHeight = 0.95f, .eyeTilt = 0.2f}},
    {"eye_5", {.eyeWidth = 0.82f, .eyeHeight = 0.84f, .eyeApart = 1.04f}},
    // clang-format on
};
constexpr int FirstEyeShape = 18;

// Builds a mesh for the plain face and adds how it differs for each of the shapes from `first` on.
Mesh Shaped(const std::function<Mesh(const Face&)>& make, const Face& face, bool shapes, int first,
            const std::function<void(const Mesh&, Morph&)>& change = {}) {
    Mesh mesh = make(face);
    if (!shapes) return mesh;
    for (int i = first; i < static_cast<int>(std::size(Shapes)); ++i) {
        const Mesh other = make(Shapes[i].face);
        Morph morph{Shapes[i].name, {}};
        for (std::size_t v = 0; v < mesh.vertices.size(); ++v)
            morph.moves.push_back(other.vertices[v].position - mesh.vertices[v].position);
        if (change) change(mesh, morph);
        mesh.morphs.push_back(std::move(morph));
    }
    return mesh;
}

// How wide a face is at a height, against the plain one.
float Width(const Face& face, float height) {
    return 1 + (face.jaw - 1) * Ease(0.25f, -0.75f, height) -
           0.3f * face.chin * Ease(-0.35f, -1.0f, height);
}

// Drawn rather than modelled: an outline, a rim and a hollow, which say from the side whose head it
// is.
Mesh Ears(const Figure& figure, const Face& face) {
    const Build& b = figure.Measures();
    // From the skull to the hollow: how far out of the middle, how high above the skull, how dark.
    constexpr glm::vec3 Rows[] = {{1.07f, -0.02f, 1.5f}, {1, 0.035f, 1.5f},  {0.95f, 0.065f, 0},
                                  {0.86f, 0.1f, 0},      {0.66f, 0.105f, 0}, {0.58f, 0.09f, 0.8f},
                                  {0, 0.086f, 0.5f}};
    // Hers lie under her hair.
    const float out = b.bust > 0 ? 0.65f : 1.0f;
    constexpr int Last = static_cast<int>(std::size(Rows)) - 1;
    Mesh both;
    for (const float side : {-1.0f, 1.0f})
        both.Add(Sheet(18, Last, [&](float across, float along) {
            const glm::vec3& row = Rows[std::lround(along * Last)];
            const float turn = across * 2 * Pi, up = std::cos(turn), back = std::sin(turn);
            // Narrower towards the lobe, and farther out behind.
            const float wide = 0.14f * (1 - 0.3f * Ease(0.2f, -1, up));
            // Round from the front too: it stands off the round skull most in its middle.
            const float high = up * row.x, y = -0.2f + 0.2f * high,
                        off = row.y * std::sqrt(1.1f - std::min(high * high, 1.0f));
            const float skull = std::sqrt(1 - (y - 0.1f) * (y - 0.1f)) + 0.01f;
            const glm::vec3 at(Width(face, y) * (skull + out * (off + 0.02f * back * row.x)), y,
                               -0.1f - wide * back * row.x);
            Vertex vertex;
            vertex.position =
                glm::vec3(side * at.x, at.y, at.z) * b.headRadius + glm::vec3(0, b.head, 0);
            vertex.normal = {side, 0, 0};
            const Point uv = facemap::OnFace({side * 1.06f, at.y});
            vertex.uv = {uv.x, 1 - uv.y};
            vertex.dim = row.z;
            return vertex;
        }));
    return both;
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
        // Towards the ears the picture ends in plain skin, so gently that in profile no blush has
        // an edge.
        at.x = glm::mix(at.x, std::copysign(1.06f, t),
                        Ease(0.5f, 0, vertex.position.z / b.headRadius));
        // Below the fringe.
        vertex.dim = 0.2f * Ease(0.36f, 0.66f, at.y);
        const Point uv = facemap::OnFace(at), lids = facemap::OnLids(at);
        vertex.uv = {uv.x, 1 - uv.y};
        vertex.detail = {lids.x, 1 - lids.y};
        vertex.position = MoveFeatures(figure, face, vertex.position);
        return vertex;
    });
    mesh.Add(Ears(figure, face));
    // A face is lit as if it were a flattened ball, which keeps it clean.
    for (Vertex& vertex : mesh.vertices) {
        const glm::vec3 ball = glm::normalize((vertex.position - middle) * glm::vec3(1, 0.7f, 1));
        vertex.normal = glm::normalize(glm::mix(vertex.normal, ball, 0.92f));
    }
    return mesh;
}

Mesh Eyes(const Figure& figure, const Face& face) {
    Mesh both;
    for (const bool right : {false, true}) {
        const float side = right ? -1.0f : 1.0f;
        Mesh eye = Sheet(22, 5, [&](float across, float along) {
            const float ring = std::sqrt(along);
            const Point edge = EyeEdge(across * 2 * Pi, face);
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

Mesh Lashes(const Figure& figure, const Face& face) {
    return Patch(figure, face, {facemap::Eye.x * face.eyeApart, facemap::Eye.y},
                 {LashHalf.x * face.eyeWidth, LashHalf.y * face.eyeHeight}, face.eyeTilt * 1.2f,
                 0.0034f, Bone::LashL);
}

Mesh Brows(const Figure& figure, const Face& face) {
    return Patch(figure, face, facemap::Brow, {0.3f, 0.15f}, 0, 0.003f, Bone::BrowL);
}

// A mouth open in a laugh. It waits behind the skin until a clip brings it forward.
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

}  // namespace

float Head(const Figure& figure, const Face& face, const glm::vec3& point) {
    const Build& b = figure.Measures();
    const float r = b.headRadius;
    // In half head widths from the middle of the skull, which is symmetric.
    glm::vec3 p(std::abs(point.x) / r, (point.y - b.head) / r, point.z / r);
    // Shapes bend the space in which the face is described.
    if (p.y < -0.2f)
        p.y = -0.2f + (p.y + 0.2f) / (1 + 1.2f * (face.length - 1) * Ease(-0.2f, -0.6f, p.y));
    p.x /= Width(face, p.y);
    float head = Egg(p, {0, 0.1f, -0.04f}, {1.0f, 1.0f, 0.98f});
    head = Join(head, Egg(p, {0, -0.48f, 0.22f}, {0.58f, 0.5f, 0.66f}), 0.5f);
    head = Join(head, Egg(p, {0.4f, -0.34f, 0.36f}, glm::vec3(0.3f)), 0.3f);
    if (face.cheeks > 0)
        head =
            Join(head, Egg(p, {0.54f, -0.4f, 0.3f}, glm::vec3(0.26f + 0.06f * face.cheeks)), 0.5f);
    // In profile: a nose that turns up, lips and a chin.
    const glm::vec3 tip(0, facemap::Nose.y + 0.07f * face.noseHeight, 0.925f + 0.055f * face.nose);
    head = Join(head,
                Bone2(p, {0, tip.y + 0.24f, 0.87f}, tip, 0.03f, 0.042f + 0.012f * face.noseWidth),
                0.09f);
    head = Join(head, Egg(p, {0, facemap::Mouth.y + 0.035f, 0.87f}, {0.13f, 0.045f, 0.07f}), 0.05f);
    head = Join(head, Egg(p, {0, facemap::Mouth.y - 0.06f, 0.845f}, {0.11f, 0.045f, 0.07f}), 0.05f);
    head = Join(head, Egg(p, {0, -0.86f, 0.6f}, {0.2f, 0.12f, 0.18f}), 0.16f);
    head = Join(head, Egg(p, Ear, {0.05f, 0.1f, 0.1f}), 0.04f);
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
    // No edge of a shadow runs across a face, wherever it looks.
    skin.shadeEdge = -0.5f;
    skin.shadeBlur = 0.3f;
    skin.texture = FacePicture(looks);
    skin.clamped = true;
    Material eye = named("Eye", EyePicture(looks.iris), Material::Mode::Solid);
    eye.shade = Hex(0xFFFFFF);
    Material lash = named(
        "Eyelash",
        LashPicture(looks.lashes < 0.5f ? LashStyle{.flicks = {}, .thick = 0.64f} : LashStyle{}),
        Material::Mode::Clear);
    lash.bothSides = true;  // they turn over when the eye shuts
    const Material mouth = named("Mouth", MouthPicture(), Material::Mode::Clear);
    const Material brow =
        named("EyeBlow", BrowPicture({.colour = looks.brow, .thick = looks.browSize}),
              Material::Mode::Clear);

    // Whatever the face's shape, the skin stays behind eyes, lashes and brows, and the ears under
    // the hair.
    const float radius = figure.Measures().headRadius;
    const auto keepInPlace = [&](const Mesh& mesh, Morph& morph) {
        for (std::size_t i = 0; i < mesh.vertices.size(); ++i) {
            const Point at = OnHead(figure, mesh.vertices[i].position);
            const glm::vec2 from(std::abs(at.x) - facemap::Eye.x, at.y - facemap::Eye.y - 0.06f);
            if (mesh.vertices[i].position.z > 0)
                morph.moves[i] *= Ease(1.05f, 1.5f, glm::length(from / glm::vec2(0.34f, 0.4f)));
            const glm::vec3 place(std::abs(at.x), at.y, mesh.vertices[i].position.z / radius);
            morph.moves[i] *= Ease(0.15f, 0.45f, glm::distance(place, Ear));
        }
    };
    Mesh skull = Shaped([&](const Face& other) { return Skull(figure, other); }, face, shapes, 0,
                        keepInPlace);
    skull.Carry([&](const glm::vec3& point) { return CarryHead(figure, point); });
    Mesh eyes =
        Shaped([&](const Face& other) { return Eyes(figure, other); }, face, shapes, FirstEyeShape);
    Mesh lashes = Shaped([&](const Face& other) { return Lashes(figure, other); }, face, shapes,
                         FirstEyeShape);
    return {{"Head", {{std::move(skull), skin}}, {}, false, 2},
            {"Eye", {{std::move(eyes), eye}}},
            {"Eyelash", {{std::move(lashes), lash}}},
            {"EyeBlow", {{Brows(figure, face), brow}}},
            {"Mouth", {{OpenMouth(figure, face), mouth}}}};
}

}  // namespace models
