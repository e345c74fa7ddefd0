#include "Paste.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "Shapes.h"

namespace models {
namespace {

constexpr float Circle = glm::two_pi<float>();
constexpr int PaintCount = static_cast<int>(Paint::Count);

struct Tone {
    Colour above, below;
};

// Scenery is paler than what it stands behind.
constexpr Tone Soft(const Colour& colour, float pale) {
    return {colour.Mix(palette::White, pale),
            colour.Mix(palette::White, pale * 0.62f).Mix(palette::Lilac, 0.1f)};
}

const Tone Tones[PaintCount] = {
    {Colour::Hex(0xFFFFFF), Colour::Hex(0xEFE9FA)},
    Soft(palette::Leaf, 0.22f),
    Soft(palette::Leaf, 0.42f),
    Soft(Colour::Hex(0xC79A7C), 0.3f),
    Soft(palette::Leaf, 0.48f),
    {Colour::Hex(0xCFEBDD), Colour::Hex(0xC3E4D4)},
    {palette::White, Colour::Hex(0xF6E3EC)},
    Soft(palette::Pink, 0.2f),
    Soft(palette::Sky, 0.2f),
    Soft(palette::Lilac, 0.2f),
    Soft(palette::Sun, 0.25f),
    Soft(palette::Sky, 0.45f),
    Soft(palette::Sun, 0.1f),
    Soft(palette::Pink, 0.12f),
    {palette::White, Colour::Hex(0xF8E6F0)},
    Soft(palette::Lilac, 0.1f),
    Soft(palette::Peach, 0.15f),
    Soft(palette::Sun, 0.05f),
    Soft(palette::Sky, 0.15f),
    Soft(palette::Leaf, 0.1f),
    Soft(palette::Pink, 0.62f),
    Soft(palette::Lilac, 0.6f),
    Soft(palette::Sky, 0.6f),
    Soft(palette::Sun, 0.6f),
    Soft(palette::Leaf, 0.62f),
};

std::shared_ptr<const Picture> ToneCard() {
    static const auto card = [] {
        constexpr int Wide = 8, High = 32;
        auto picture = std::make_shared<Picture>(Wide * PaintCount, High);
        for (int x = 0; x < picture->Width(); ++x)
            for (int y = 0; y < High; ++y)
                picture->At(x, y) = Rgba(Tones[x / Wide].above.Mix(
                    Tones[x / Wide].below, static_cast<float>(y) / (High - 1)));
        return picture;
    }();
    return card;
}

// A small dome.
Mesh Button(int around, float radius, float low, float high) {
    return Sheet(around, 1, [=](float across, float along) {
        const float angle = across * Circle;
        Vertex vertex;
        vertex.position = {radius * (1 - along) * std::cos(angle),
                           radius * (1 - along) * std::sin(angle), glm::mix(low, high, along)};
        return vertex;
    });
}

}  // namespace

Material Paste(const char* name) {
    Material material;
    material.name = name;
    material.texture = ToneCard();
    material.clamped = true;
    material.shader = "Toon/Scenery";
    return material;
}

Mesh Painted(Mesh mesh, Paint paint) {
    float low = 1e9f, high = -1e9f;
    for (const Vertex& vertex : mesh.vertices) {
        low = std::min(low, vertex.position.y);
        high = std::max(high, vertex.position.y);
    }
    return mesh.Each([&](Vertex& vertex) {
        vertex.uv = {(static_cast<float>(paint) + 0.5f) / PaintCount,
                     0.03f + 0.94f * (high - vertex.position.y) / std::max(high - low, 0.001f)};
    });
}

float Chance(int seed) {
    const double value = std::sin(seed * 12.9898 + 4.1) * 43758.5453;
    return static_cast<float>(value - std::floor(value));
}

Mesh Block(const glm::vec3& at, const glm::vec3& size, float round, Paint paint) {
    struct Row {
        float inset, high;
    };
    const Row rows[] = {{0, 0},
                        {0, size.y - round},
                        {round * 0.3f, size.y - round * 0.3f},
                        {round, size.y},
                        {std::max(size.x, size.z), size.y}};
    return Painted(
        Sheet(28, 4,
              [&](float across, float along) {
                  const Row& row = rows[std::lround(along * 4)];
                  const float turn = across * Circle, s = std::sin(turn), c = std::cos(turn);
                  const float reach = std::pow(
                      std::pow(std::abs(s), 12.0f) + std::pow(std::abs(c), 12.0f), -1 / 12.0f);
                  Vertex vertex;
                  vertex.position =
                      at + glm::vec3(s * reach * std::max(size.x / 2 - row.inset, 0.0f), row.high,
                                     c * reach * std::max(size.z / 2 - row.inset, 0.0f));
                  return vertex;
              }),
        paint);
}

float Puffs::operator()(const glm::vec3& point) const {
    float distance = 1e9f;
    for (const glm::vec4& ball : balls)
        distance = Join(distance, Egg(point, glm::vec3(ball), {ball.w, ball.w * squash, ball.w}),
                        ball.w * 0.25f);
    return distance;
}

glm::vec3 Puffs::Edge(float yaw, float pitch) const {
    return Leave(
        *this, middle,
        {std::sin(yaw) * std::cos(pitch), std::sin(pitch), std::cos(yaw) * std::cos(pitch)}, 0, 4);
}

Mesh Puffs::Skin(int around, int along, Paint paint) const {
    Mesh mesh = Sheet(around, along, [&](float across, float along) {
        Vertex vertex;
        vertex.position = Edge(across * Circle, (along - 0.5f) * glm::pi<float>());
        return vertex;
    });
    mesh.Each([this](Vertex& vertex) { vertex.normal = Slope(*this, vertex.position); });
    return Painted(std::move(mesh), paint);
}

Mesh Puffs::Lumps(int around, int along, Paint paint) const {
    Mesh mesh;
    for (const glm::vec4& ball : balls)
        mesh.Add(Ball(glm::vec3(ball), {ball.w, ball.w * squash, ball.w}, around, along));
    return Painted(std::move(mesh), paint);
}

Mesh Bloom(Paint petals, Paint heart) {
    Mesh flower =
        Painted(Sheet(15, 1,
                      [](float across, float along) {
                          const float angle = across * Circle;
                          const float reach =
                              0.3f + 0.2f * std::pow(std::abs(std::cos(2.5f * angle)), 0.6f);
                          Vertex vertex;
                          vertex.position = {reach * (1 - along) * std::cos(angle),
                                             reach * (1 - along) * std::sin(angle), 0.1f * along};
                          return vertex;
                      }),
                petals);
    flower.Add(Painted(Button(5, 0.14f, 0.08f, 0.18f), heart));
    return flower;
}

Mesh Pad(const std::vector<glm::vec2>& rim, float thick) {
    const int corners = static_cast<int>(rim.size());
    return Sheet(corners, 2, [&](float across, float along) {
        const glm::vec2& at = rim[std::lround(across * static_cast<float>(corners)) % corners];
        const float side = along * 2 - 1;
        Vertex vertex;
        vertex.position = side == 0 ? glm::vec3(at, 0) : glm::vec3(0, 0, side * thick);
        vertex.normal = side == 0 ? glm::normalize(glm::vec3(at, 0)) : glm::vec3(0, 0, side);
        return vertex;
    });
}

Mesh Pad(int corners, const glm::vec2& size, float thick) {
    std::vector<glm::vec2> rim;
    for (int i = 0; i < corners; ++i) {
        const float angle = Circle * (static_cast<float>(i) + 0.5f) / static_cast<float>(corners);
        rim.push_back(size * glm::vec2(std::sin(angle), std::cos(angle)));
    }
    return Pad(rim, thick);
}

Mesh FlatLeaf(Paint paint) {
    return Painted(Pad({{0.5f, 0},
                        {0.33f, 0.2f},
                        {0, 0.2f},
                        {-0.33f, 0.2f},
                        {-0.5f, 0},
                        {-0.33f, -0.2f},
                        {0, -0.2f},
                        {0.33f, -0.2f}},
                       0.05f),
                   paint);
}

Mesh FullBloom(Paint petals, bool fine) {
    Mesh flower;
    for (int i = 0; i < 5; ++i) {
        Mesh petal = Pad(fine ? 8 : 6, {0.19f, 0.23f}, 0.06f);
        glm::mat4 place = glm::rotate(glm::mat4(1), Circle * static_cast<float>(i) / 5, {0, 0, 1});
        place = glm::rotate(place, 0.144f, {1, 0, 0});
        flower.Add(petal.Move(glm::translate(place, {0, 0.27f, 0})));
    }
    flower = Painted(std::move(flower), petals);
    Mesh heart = Pad(7, glm::vec2(0.13f), 0.09f);
    flower.Add(Painted(heart.Move(glm::translate(glm::mat4(1), {0, 0, 0.06f})), Paint::Sun));
    return flower;
}

glm::mat4 Facing(const glm::vec3& place, const glm::vec3& way, float size, float spin) {
    const glm::vec3 z = glm::normalize(way);
    const glm::vec3 some = std::abs(z.y) > 0.95f ? glm::vec3(0, 0, 1) : glm::vec3(0, 1, 0);
    const glm::vec3 x = glm::normalize(glm::cross(some, z));
    const glm::mat4 frame(glm::vec4(x, 0), glm::vec4(glm::cross(z, x), 0), glm::vec4(z, 0),
                          glm::vec4(place, 1));
    return frame * glm::rotate(glm::mat4(1), spin, {0, 0, 1}) *
           glm::scale(glm::mat4(1), glm::vec3(size));
}

}  // namespace models
