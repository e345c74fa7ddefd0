#pragma once

#include <array>

#include "Fabric.h"
#include "Model.h"

namespace models {

// How high cloth comes, as angles above the middle of the chest, at turns of 0, 30, 60, 90, 130 and
// 180 degrees from the front. Above 70 it covers the shoulders.
using Neckline = std::array<float, 6>;

namespace necklines {
inline constexpr Neckline Sweetheart = {15, 33, 25, 12, 8, 5};
inline constexpr Neckline Straight = {25, 25, 22, 12, 9, 8};
inline constexpr Neckline Vee = {12, 52, 74, 75, 72, 45};
inline constexpr Neckline Boat = {66, 67, 72, 74, 70, 64};
inline constexpr Neckline Round = {62, 66, 74, 76, 74, 68};
inline constexpr Neckline High = {77, 77, 78, 78, 78, 77};
inline constexpr Neckline Square = {28, 40, 73, 74, 72, 42};
inline constexpr Neckline Halter = {60, 72, 40, 12, 6, 3};
inline constexpr Neckline Jacket = {-38, 40, 74, 76, 75, 72};
}  // namespace necklines

// How far a skirt stands off the body, in metres for a grown-up, at six places from waist to hem.
struct Silhouette {
    std::array<float, 6> flare;
    int folds = 10;
    float fold = 0.02f;  // how deep they are at the hem
    float loose = 1;     // 1 swings by itself, 0 follows the legs
};

namespace silhouettes {
inline constexpr Silhouette Crinoline = {{0.005f, 0.13f, 0.2f, 0.26f, 0.31f, 0.35f}, 12, 0.035f};
inline constexpr Silhouette Princess = {{0.002f, 0.05f, 0.11f, 0.18f, 0.24f, 0.3f}, 10, 0.03f};
inline constexpr Silhouette Line = {{0, 0.015f, 0.05f, 0.09f, 0.13f, 0.17f}, 8, 0.022f};
inline constexpr Silhouette Mermaid = {{0, 0.002f, 0.006f, 0.015f, 0.1f, 0.24f}, 10, 0.035f, 0.45f};
inline constexpr Silhouette Column = {{0, 0.004f, 0.012f, 0.027f, 0.052f, 0.088f}, 6, 0.01f, 0.4f};
inline constexpr Silhouette Bell = {{0.005f, 0.09f, 0.15f, 0.19f, 0.22f, 0.24f}, 14, 0.022f};
inline constexpr Silhouette Coat = {{0.002f, 0.004f, 0.008f, 0.012f, 0.016f, 0.02f}, 0, 0, 0.25f};
}  // namespace silhouettes

struct SkirtCut {
    Silhouette silhouette = silhouettes::Princess;
    float hem = 0.02f;  // height of the hem
    float train = 0;    // how far it trails behind
    float rise = 0;     // how much higher the hem is in front
    int tiers = 1;
    float scallop = 0;  // waves along the hem
};

enum class Sleeve { None, Strap, Cap, Puff, Short, Long, Bell, Balloon, Fallen };

enum class Ornament { None, Rose, Daisy, Bow, Heart, Star, Gem, Pearl, Leaf };

// Ornaments in a row on a skirt, from one turn (in degrees from the front, to the wearer's left)
// and height (0 waist, 1 hem) to another.
struct Garland {
    Ornament kind = Ornament::None;
    int count = 1;
    float turnFrom = 0, turnTo = 0, downFrom = 0, downTo = 0;
    float size = 0.05f;
};

// Sews clothes onto one person's body.
class Tailor {
public:
    explicit Tailor(const Figure& figure) : m_Figure(figure) {}

    // A point on the clothed torso: turn from the front, and height or angle from the chest.
    glm::vec3 Around(float turn, float height, float lift) const;
    glm::vec3 Wrapped(float turn, float angle, float lift) const;
    // The angle at which cloth on the torso comes to a height.
    float AngleAt(float turn, float height, float lift) const;

    Mesh Bodice(const Neckline& neckline, float lift, float bottom) const;
    // A point of a skirt, 0..1 from the waist down, and the skirt itself.
    glm::vec3 OnSkirt(const SkirtCut& cut, float turn, float down, float lift = 0) const;
    Mesh Skirt(const SkirtCut& cut, float lift) const;
    // A band around the skirt between two heights given as shares, sewn on top.
    Mesh SkirtBand(const SkirtCut& cut, float from, float to, float lift) const;
    Mesh Sleeves(Sleeve kind, float lift) const;
    // Over both shoulders; so wide.
    Mesh Straps(float width, float lift) const;
    // From a place on the arms (0 shoulder, 1 elbow, 2 wrist) to the fingertips or just the
    // knuckles.
    Mesh Gloves(float from, bool fingers, float lift) const;
    // Trousers down to a height, grown by `lift` above and by `wide` more below.
    Mesh Trousers(float lift, float wide, float hem) const;
    // A collar around the neck, of a height, standing off, and open in front by so many degrees.
    Mesh Collar(float height, float flare, float open) const;
    // A band around the waist.
    Mesh Sash(float middle, float half, float lift) const;
    // A band along the upper edge of a bodice: as wide as asked on the chest, `back` times that
    // behind the neck.
    Mesh Edging(const Neckline& neckline, float lift, float width, float back = 1) const;

    // Puts an ornament on a place so that it faces away from the body, and moves as the cloth does.
    Mesh Sewn(Mesh ornament, const glm::vec3& place, const glm::vec3& away, float size,
              const Weights& weights, float tilt = 0) const;

    Mesh Sewn(const SkirtCut& cut, const Garland& garland, float lift) const;

    float Scale() const;
    float Waist() const { return m_Figure.Measures().waist; }

private:
    // The torso with as much of the arms as cloth without sleeves has to cover.
    float Torso(const glm::vec3& point) const;
    float Neck(const Neckline& neckline, float turn, float lift) const;
    glm::vec2 AroundArm(const glm::vec3& point) const;
    Mesh FittedSleeves(float to, float lift, float wide) const;

    const Figure& m_Figure;
};

// A fine one for where few are seen closely.
Mesh Make(Ornament kind, bool fine = true);

// A thing to wear, of one object.
Model Worn(Person person, const std::string& name, std::vector<Piece> pieces);

}  // namespace models
