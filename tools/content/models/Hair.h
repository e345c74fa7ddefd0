#pragma once

#include "Model.h"

namespace models {

// Lengths are in half head widths from the middle of the skull, x to the person's left.
struct HairStyle {
    // Hair that falls as one: a cloth through ways that lie side by side, which parts into strands
    // towards its end.
    struct Fall {
        std::vector<std::vector<glm::vec3>> ways;
        int strands = 8;
        float lift = 0.06f;    // how far it lies above the skin
        float full = 0.05f;    // how round each strand is
        float parts = 0.5f;    // where it begins to part, 1 never
        float uneven = 0.12f;  // how much the strands differ in length
        int lock = 1;          // how many of them end in one tip
        bool close = false;    // combed to the skull
        bool mirrored = false;
    };
    std::vector<Fall> falls = {};
    // A tail of strands around a way.
    struct Tail {
        std::vector<glm::vec3> way;
        float width = 0.3f;
        int strands = 7;
        bool mirrored = false;
        float curl = 0;   // turns that the strands make around it
        float thick = 1;  // its depth as a share of its width
    };
    std::vector<Tail> tails = {};
    struct Plait {
        std::vector<glm::vec3> way;
        float width = 0.2f;
        int lobes = 12;
        bool mirrored = false;
    };
    std::vector<Plait> plaits = {};
    // Strands wound around a middle.
    struct Bun {
        glm::vec3 middle, radii;
        bool mirrored = false;
    };
    std::vector<Bun> buns = {};
    // Hair that stands up in a point.
    struct Spike {
        glm::vec3 root, tip;
        float width = 0.2f;
    };
    std::vector<Spike> spikes = {};
    float coils = 0;  // short curls all over, so high

    // Cloth wound around the head: plain bands, over a cap.
    struct Band {
        std::vector<glm::vec3> way;
        float width = 0.2f, thick = 0.1f;
        bool mirrored = false;
    };
    std::vector<Band> bands = {};
    bool cap = false;
};

// How low hair reaches at a turn in degrees from the front: high on the forehead, down before the
// ears, around them, and low on the nape.
float Hairline(float turn);
// The place at such a turn.
glm::vec3 Around(float turn, float y, float wide = 1);

// Styles count from 1.
const HairStyle& BrideHair(int style);
const HairStyle& GroomHair(int style);
const HairStyle& GirlHair();

// Hair of its own colour, which the game can dye.
Material HairMaterial(const Colour& colour);
// The picture of such hair.
std::shared_ptr<Picture> HairPicture(const Colour& colour);
Mesh Hair(const Figure& figure, const HairStyle& style);
// With a shape "tousled" as before a visit to the hairdresser.
Mesh WithTousled(const Figure& figure, Mesh hair);
// How what is in the hair at a point moves with it.
Weights CarryHair(const Figure& figure, const glm::vec3& point);

}  // namespace models
