/*
 * Renders toon-shaded models with ink outlines into a picture on the CPU. Take bends every vertex
 * by its morphs and bones into view space, projects it twice, once as the surface and once as a
 * slightly wider hull, and then fills triangles on a Canvas three times finer than the picture.
 * Its passes share one colour and one depth buffer, so their order matters: surfaces, ink, holes
 * cut by hidden subjects, then see-through pieces. Around picks a camera that frames a subject,
 * and the pose functions use the same bone convention as the drawing.
 */
#include "Camera.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <limits>

namespace models {
namespace {

// Each pixel averages Fine * Fine = 9 samples, so drawing time and buffer size grow with its
// square.
constexpr int Fine = 3;             // samples along each side of a pixel
constexpr float InkWidth = 1.6f;    // pixels at 768 lines
constexpr float InkBehind = 0.02f;  // metres, which makes lines inside a figure thinner

// A vertex after projection. The normal is in view space, where z points towards the camera, and
// clip is kept undivided because Triangle needs its w.
struct Corner {
    glm::vec4 clip;
    glm::vec3 normal;
    glm::vec2 uv, detail;
    float dim;
};

// A depth-buffered triangle filler that works in samples, not pixels. Triangles may come in any
// order as long as they write depth; those that don't must come last.
class Canvas {
public:
    Canvas(int width, int height)
        : m_Width(width * Fine),
          m_Height(height * Fine),
          m_Colours(static_cast<std::size_t>(m_Width) * m_Height, glm::vec4(0)),
          m_Depths(m_Colours.size(), std::numeric_limits<float>::max()) {}

    // Calls paint for every covered sample that nothing hides; it gives straight colour and alpha.
    // A negative alpha cuts a hole.
    template <class Paint>
    void Triangle(const Corner& a, const Corner& b, const Corner& c, int side, bool writeDepth,
                  const Paint& paint) {
        // There is no clipping: a triangle with even one corner at or behind the camera is dropped
        // whole, since dividing by a w near or below zero would throw that corner across the
        // picture.
        if (a.clip.w <= 0.01f || b.clip.w <= 0.01f || c.clip.w <= 0.01f) return;
        const glm::vec3 pa = Place(a), pb = Place(b), pc = Place(c);
        const float area = Cross(pa, pb, pc);
        // The picture's y runs down, so faces towards the camera have a negative area.
        if (area == 0 || (side > 0 && area > 0) || (side < 0 && area < 0)) return;
        // Clamping the box to the canvas keeps the indices valid, and a triangle wholly outside
        // gets an empty loop.
        const int left = std::max(0, static_cast<int>(std::floor(std::min({pa.x, pb.x, pc.x}))));
        const int right =
            std::min(m_Width - 1, static_cast<int>(std::ceil(std::max({pa.x, pb.x, pc.x}))));
        const int top = std::max(0, static_cast<int>(std::floor(std::min({pa.y, pb.y, pc.y}))));
        const int bottom =
            std::min(m_Height - 1, static_cast<int>(std::ceil(std::max({pa.y, pb.y, pc.y}))));
        for (int y = top; y <= bottom; ++y) {
            for (int x = left; x <= right; ++x) {
                const glm::vec3 p(x + 0.5f, y + 0.5f, 0);
                // Dividing by the signed area makes all three shares positive inside the triangle,
                // whichever way it winds.
                const float u = Cross(pb, pc, p) / area, v = Cross(pc, pa, p) / area, w = 1 - u - v;
                if (u < 0 || v < 0 || w < 0) continue;
                // Depth after the division by w is linear across the picture, so the plain shares
                // are right here; everything else needs the shares divided by w below, or textures
                // would swim on slanted faces.
                const float depth = u * pa.z + v * pb.z + w * pc.z;
                const std::size_t index = static_cast<std::size_t>(y) * m_Width + x;
                if (depth >= m_Depths[index]) continue;
                const float ua = u / a.clip.w, vb = v / b.clip.w, wc = w / c.clip.w,
                            sum = ua + vb + wc;
                const glm::vec3 normal = (a.normal * ua + b.normal * vb + c.normal * wc) / sum;
                const glm::vec2 uv = (a.uv * ua + b.uv * vb + c.uv * wc) / sum;
                const glm::vec2 detail = (a.detail * ua + b.detail * vb + c.detail * wc) / sum;
                glm::vec4 colour = paint(normal, uv, detail);
                const float dim = (a.dim * ua + b.dim * vb + c.dim * wc) / sum;
                if (dim > 0) colour *= glm::vec4(Dimmed(dim), 1);
                glm::vec4& under = m_Colours[index];
                // A hole clears the colour but keeps its own depth, so what is drawn later behind
                // it stays hidden too.
                if (colour.a < 0) {
                    under = glm::vec4(0);
                    m_Depths[index] = depth;
                    continue;
                }
                // Must come before the depth write: the empty parts of a cutout would otherwise
                // hide what lies behind them.
                if (colour.a <= 0.003f) continue;
                if (writeDepth) m_Depths[index] = depth;
                under = glm::vec4(glm::vec3(colour) * colour.a, colour.a) + under * (1 - colour.a);
            }
        }
    }

    // Averages the samples while they are still multiplied by alpha, then divides it out. With 3
    // of 9 samples opaque red the sum is (1/3, 0, 0, 1/3), which gives pure red at alpha 1/3 with
    // no dark fringe.
    Picture Shrink() const {
        Picture picture(m_Width / Fine, m_Height / Fine);
        for (int y = 0; y < picture.Height(); ++y) {
            for (int x = 0; x < picture.Width(); ++x) {
                glm::vec4 sum(0);
                for (int j = 0; j < Fine; ++j)
                    for (int i = 0; i < Fine; ++i)
                        sum += m_Colours[static_cast<std::size_t>(y * Fine + j) * m_Width +
                                         x * Fine + i];
                sum /= Fine * Fine;
                if (sum.a > 0) picture.At(x, y) = glm::vec4(glm::vec3(sum) / sum.a, sum.a);
            }
        }
        return picture;
    }

private:
    glm::vec3 Place(const Corner& corner) const {
        const glm::vec3 p = glm::vec3(corner.clip) / corner.clip.w;
        return {(p.x * 0.5f + 0.5f) * m_Width, (0.5f - p.y * 0.5f) * m_Height, p.z};
    }
    static float Cross(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c) {
        return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
    }

    int m_Width, m_Height;
    std::vector<glm::vec4> m_Colours;  // multiplied by alpha
    std::vector<float> m_Depths;
};

// A smooth step that also runs backwards: Soft(0.26, 0.12, x) is 1 up to 0.12, 0.5 at 0.19 and 0
// from 0.26. The two ends must differ.
float Soft(float from, float to, float value) {
    const float share = glm::clamp((value - from) / (to - from), 0.0f, 1.0f);
    return share * share * (3 - 2 * share);
}

// Dyes don't cover hair wholly.
constexpr float HairDye = 0.8f;

// What the engine's shader does for hair: lines between strands, and a band of light across them.
glm::vec3 Strands(const glm::vec3& colour, const glm::vec3& normal, const glm::vec3& up,
                  const glm::vec3& light, const glm::vec2& detail) {
    // The whole part of detail.x numbers the strand and the rest runs across it; inside is 0 at
    // the strand's edges and 1 in its middle.
    const float strand = std::floor(detail.x), across = detail.x - strand;
    const float inside = 1 - std::abs(across * 2 - 1);
    // Straight down, flattened onto the surface. It shrinks to nothing where the normal points up
    // or down, hence the floor on the length and the fading of the band there.
    const glm::vec3 fall = normal * glm::dot(normal, up) - up;
    const glm::vec3 down = fall / std::max(glm::length(fall), 0.001f);
    const glm::vec3 along =
        down * std::cos(detail.y) + glm::cross(normal, down) * std::sin(detail.y);
    // Shifts the band by strand and across each strand, so its edge is jagged instead of a smooth
    // ring.
    const float notch = 0.11f * (std::sin(strand * 2.4f) + 1.2f * inside - 0.6f);
    // The light is strongest where the strand lies square to the direction halfway between light
    // and viewer, that is where away is near 0.
    const float away = glm::dot(along, glm::normalize(light + glm::vec3(0, 0, 1))) - 0.02f + notch;
    const float band = Soft(0.26f, 0.12f, std::abs(away)) * Soft(0.05f, 0.4f, glm::length(fall));
    const glm::vec3 own = colour * glm::mix(0.82f, 1.0f, Soft(0, 0.22f, inside));
    return glm::mix(own, glm::sqrt(own) * 0.88f + 0.1f, 0.62f * band);
}

// One piece ready for drawing. Corners and hull run parallel to the mesh's vertices, so the same
// triangle indices serve both; piece points into the subject's model, which must outlive the
// drawing.
struct Drawn {
    const Piece* piece;
    bool hidden;
    std::vector<Corner> corners, hull;
};

// How every bone moves what it carries; things without bones just move with their place.
std::vector<glm::mat4> Moves(const Camera::Subject& subject, const glm::mat4& view) {
    const Figure* figure = subject.model->figure;
    std::vector<glm::mat4> moves(BoneCount, view * subject.place);
    for (int i = 0; figure && i < BoneCount; ++i)
        moves[i] = view * subject.place * subject.pose[i] *
                   glm::translate(glm::mat4(1), -figure->Joint(static_cast<Bone>(i)));
    return moves;
}

// Blends the bones' moves by their shares. The last element adds up the shares, so 0 means the
// vertex has none and follows entry 0, which for things without bones is simply their place.
glm::mat4 Carried(const Vertex& vertex, const std::vector<glm::mat4>& moves) {
    glm::mat4 move(0);
    for (const auto& share : vertex.weights)
        move += moves[static_cast<int>(share.bone)] * share.amount;
    return move[3][3] == 0 ? moves[0] : move;
}

}  // namespace

// Each bone sits at its joint, unturned. Moves takes the joint off again, so this pose leaves the
// mesh as modelled.
Pose Rest(const Figure& figure) {
    Pose pose;
    for (int i = 0; i < BoneCount; ++i)
        pose[i] = glm::translate(glm::mat4(1), figure.Joint(static_cast<Bone>(i)));
    return pose;
}

Pose Rest(const Model& model) {
    return model.figure ? Rest(*model.figure) : Pose{};
}

// The same blend as in drawing, but in the figure's own space, without morphs, view or place. The
// shares should add up to 1, as there is no fallback for a vertex without any.
glm::vec3 Moved(const Figure& figure, const Pose& pose, const Vertex& vertex) {
    glm::vec3 place(0);
    for (const auto& share : vertex.weights)
        place += share.amount * glm::vec3(pose[static_cast<int>(share.bone)] *
                                          glm::vec4(vertex.position - figure.Joint(share.bone), 1));
    return place;
}

// Height is how much the picture shows from top to bottom at the target's distance. The view must
// not be straight up or down, because the y axis serves as up.
Camera::Camera(const glm::vec3& place, const glm::vec3& target, float height)
    : m_View(glm::lookAt(place, target, glm::vec3(0, 1, 0))),
      m_Distance(glm::length(target - place)),
      m_Height(height) {}

Picture Camera::Take(const std::vector<Subject>& subjects, int width, int height) const {
    const float reach = m_Distance * 0.02f;
    // Scales the height at the target back to the near plane. With distance 5 and height 1, reach
    // is 0.1 and top 0.01, which grows to 0.5 at distance 5: half the height.
    const float top = reach * m_Height / 2 / m_Distance;
    const float right = top * static_cast<float>(width) / static_cast<float>(height);
    const glm::mat4 lens = glm::frustum(-right, right, -top, top, reach, m_Distance * 4);
    // From the upper left of the picture, whichever way the figure turns.
    const glm::vec3 light = glm::normalize(glm::vec3(-0.5f, 0.62f, 0.6f));
    const glm::vec3 up(m_View * glm::vec4(0, 1, 0, 0));
    // Lines scale with the picture but stop thinning at 0.55: 3.2 pixels at 1536 lines, 1.6 at 768
    // and 0.88 at 384.
    const float width768 = InkWidth * std::max(static_cast<float>(height) / 768, 0.55f);

    std::vector<Drawn> all;
    for (const Subject& subject : subjects) {
        const std::vector<glm::mat4> moves = Moves(subject, m_View);
        for (const Part& part : subject.model->parts) {
            for (const Piece& piece : part.pieces) {
                Drawn drawn{&piece, subject.hidden, {}, {}};
                for (std::size_t v = 0; v < piece.mesh.vertices.size(); ++v) {
                    const Vertex& vertex = piece.mesh.vertices[v];
                    glm::vec3 shape = vertex.position;
                    for (const Morph& morph : piece.mesh.morphs)
                        for (const auto& [name, weight] : subject.morphs)
                            if (morph.name == name) shape += morph.moves[v] * weight;
                    const glm::mat4 move = Carried(vertex, moves);
                    const glm::vec4 place = move * glm::vec4(shape, 1);
                    const glm::vec3 normal = glm::normalize(glm::mat3(move) * vertex.normal);
                    drawn.corners.push_back(
                        {lens * place, normal, vertex.uv, vertex.detail, vertex.dim});
                    // Pushed away along the line of sight, the hull keeps its place in the picture
                    // and only loses in depth, so surfaces close behind an inner edge cover its
                    // line.
                    glm::vec4 hull =
                        lens * (place + glm::vec4(glm::normalize(glm::vec3(place)) * InkBehind, 0));
                    // Widens the hull in the picture along the normal, less where the surface
                    // nearly faces the camera. Clip space spans 2 units and is divided by w later,
                    // hence the 2 and hull.w: 1.6 pixels stay 1.6 at any distance.
                    const glm::vec2 out(normal);
                    if (glm::length(out) > 0.001f)
                        hull += glm::vec4(
                            glm::normalize(out) * std::min(glm::length(out) * 3, 1.0f) * 2.0f *
                                width768 * vertex.ink * hull.w / glm::vec2(width, height),
                            0, 0);
                    drawn.hull.push_back({hull, normal, vertex.uv, vertex.detail, vertex.dim});
                }
                all.push_back(std::move(drawn));
            }
        }
    }

    Canvas canvas(width, height);
    const auto draw = [&](const Drawn& drawn, bool hull, int side, bool writeDepth,
                          const auto& paint) {
        const std::vector<Corner>& corners = hull ? drawn.hull : drawn.corners;
        const auto& triangles = drawn.piece->mesh.triangles;
        for (std::size_t i = 0; i + 2 < triangles.size(); i += 3)
            canvas.Triangle(corners[triangles[i]], corners[triangles[i + 1]],
                            corners[triangles[i + 2]], side, writeDepth, paint);
    };
    const auto paint = [&](const Drawn& drawn) {
        const Material& material = drawn.piece->material;
        const glm::vec4 lit = Rgba(material.colour), shade = Rgba(material.Shade());
        const bool isHair = material.shader == "CUSTOM/Toon/HSVDiscolor";
        // Light and material are held by reference, so the painter may only be used while Take
        // runs and the model lives; the colours are copied.
        return
            [=, &light, &material](glm::vec3 normal, const glm::vec2& uv, const glm::vec2& detail) {
                normal = glm::normalize(normal);
                // A normal pointing away from the camera means the back of a two-sided piece is
                // seen; it is lit as if turned round, then darkened by the material's inside.
                const bool isInside = material.bothSides && normal.z < 0;
                if (isInside) normal = -normal;
                const glm::vec4 texture =
                    material.texture ? material.texture->Sample(uv) : glm::vec4(1);
                // Without a blur of its own a material turns from shade to lit between -0.02 and
                // 0.16, halfway at 0.07.
                const float edge = material.shadeBlur > 0 ? material.shadeEdge : 0.07f;
                const float blur = material.shadeBlur > 0 ? material.shadeBlur : 0.09f;
                const float tone = Soft(edge - blur, edge + blur, glm::dot(normal, light)) *
                                   (isInside ? material.inside : 1);
                const glm::vec3 colour = glm::mix(glm::vec3(shade), glm::vec3(lit), tone);
                float alpha = material.mode == Material::Mode::Solid ? 1 : texture.a * lit.a;
                if (material.mode == Material::Mode::Cutout) alpha = alpha > 0.5f ? 1 : 0;
                const glm::vec3 own = Dyed(glm::vec3(texture), material.dye) * material.exposure;
                if (isHair)
                    return glm::vec4(Strands(colour * own, normal, up, light, detail), alpha);
                return glm::vec4(colour * own, alpha);
            };
    };
    // Ink takes on a little of what it surrounds.
    const auto ink = [](const Drawn& drawn) {
        const Material& material = drawn.piece->material;
        return [&material](const glm::vec3&, const glm::vec2& uv, const glm::vec2&) {
            const glm::vec3 line(Rgba(palette::Ink)), own(Rgba(material.colour));
            glm::vec3 texture(material.texture ? material.texture->Sample(uv) : glm::vec4(1));
            texture = Dyed(texture, material.dye) * material.exposure;
            return glm::vec4(glm::mix(line, own * texture * line, 0.35f), 1);
        };
    };
    // Solid and cutout surfaces fill the depth buffer first, so the later passes are tested
    // against them.
    for (const Drawn& drawn : all)
        if (!drawn.hidden && drawn.piece->material.mode != Material::Mode::Clear)
            draw(drawn, false, drawn.piece->material.bothSides ? 0 : 1, true, paint(drawn));
    // Only the hull's far side is drawn, so the surface covers it except where the hull sticks out
    // past an edge. Cutouts get no ink.
    for (const Drawn& drawn : all)
        if (!drawn.hidden && drawn.piece->material.mode == Material::Mode::Solid)
            draw(drawn, true, -1, true, ink(drawn));
    // Hidden subjects cut their shape out of what is behind them and leave what is in front. This
    // has to follow the ink, or lines behind them would survive.
    for (const Drawn& drawn : all)
        if (drawn.hidden && drawn.piece->material.mode == Material::Mode::Solid)
            draw(drawn, false, 1, true, [](const glm::vec3&, const glm::vec2&, const glm::vec2&) {
                return glm::vec4(-1);
            });
    // See-through pieces blend over the finished picture in list order and write no depth, so one
    // never hides another.
    for (const Drawn& drawn : all)
        if (!drawn.hidden && drawn.piece->material.mode == Material::Mode::Clear)
            draw(drawn, false, drawn.piece->material.bothSides ? 0 : 1, false, paint(drawn));
    return canvas.Shrink();
}

// With yaw and pitch 0 the camera looks from +z; a growing yaw moves it towards +x. A positive
// height frames exactly that much around middle, whatever the subject's size; otherwise middle is
// ignored and the subject is measured.
Camera Camera::Around(const Subject& subject, float yaw, float pitch, float middle, float height) {
    const glm::vec3 way(std::sin(yaw) * std::cos(pitch), std::sin(pitch),
                        std::cos(yaw) * std::cos(pitch));
    if (height > 0)
        return Camera(glm::vec3(0, middle, 0) + way * height * 5.0f, {0, middle, 0}, height);

    // The box around everything, in the directions of the picture.
    const glm::mat4 view = glm::lookAt(way, glm::vec3(0), glm::vec3(0, 1, 0));
    const std::vector<glm::mat4> moves = Moves(subject, view);
    glm::vec3 low(1e9f), high(-1e9f);
    for (const Part& part : subject.model->parts) {
        for (const Piece& piece : part.pieces) {
            for (const Vertex& vertex : piece.mesh.vertices) {
                const glm::vec3 place = Carried(vertex, moves) * glm::vec4(vertex.position, 1);
                low = glm::min(low, place);
                high = glm::max(high, place);
            }
        }
    }
    constexpr float Away = 6;  // heights of the picture
    // What is nearer than the middle takes more room.
    const float wide = std::max(high.x - low.x, high.y - low.y);
    // Enlarges the frame so that the nearest side of the box still fits, with 4% to spare. For
    // wide 1 and a depth of 1.2 the divisor is 1 - 0.6 / 6 = 0.9, so size is about 1.16. Size is
    // the picture's height, so the fit across relies on a picture at least as wide as it is high.
    const float size = wide * 1.04f / (1 - (high.z - low.z) / 2 / (wide * Away));
    // The box was measured in view space, so its middle has to go back to world space before the
    // camera can aim at it.
    const glm::vec3 target = glm::inverse(view) * glm::vec4((low + high) / 2.0f, 1);
    return Camera(target + way * size * Away, target, size);
}

}  // namespace models
