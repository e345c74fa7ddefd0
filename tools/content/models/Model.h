#pragma once

#include <algorithm>
#include <array>
#include <filesystem>
#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Figure.h"
#include "Mesh.h"
#include "Picture.h"

namespace models {

struct Material {
    std::string name;
    Colour colour = Hex(0xFFFFFF);
    // In the shade; made from the colour when it is none.
    Colour shade = {0, 0, 0, 0};
    std::shared_ptr<const Picture> texture;
    // How opaque parts and see-through parts of the texture are drawn.
    enum class Mode { Solid, Cutout, Clear } mode = Mode::Solid;
    // Where the shade begins, -1 never and 1 everywhere, and how softly; the shader's own when 0.
    float shadeEdge = 0, shadeBlur = 0;
    bool bothSides = false;
    // Nobody looks into it: of its other side only what has just turned away is drawn.
    bool closed = false;
    // Worn things lie above it, however coarsely both are drawn from afar.
    bool underneath = false;
    float inside = 1;      // how much light falls on the other side
    bool clamped = false;  // the texture doesn't repeat
    // Take the texture's place when the material is dyed: one for colours with most red in them,
    // one for green, one for blue.
    struct Print {
        std::shared_ptr<const Picture> picture;
        std::string path;  // under which the game finds it
    };
    std::array<Print, 3> dyedPrints;
    const Print& DyedPrint() const {
        return dyedPrints[colour.r > std::max(colour.g, colour.b) ? 0
                          : colour.g > colour.b                   ? 1
                                                                  : 2];
    }

    // One of the engine's shaders, and what is special to it.
    std::string shader = "Toon";
    float exposure = 1;         // what the colour is multiplied with
    Colour dye = {1, 1, 1, 0};  // takes the place of the texture's own hue
    // Over the texture and over whatever the game paints there.
    Colour tint = Hex(0xFFFFFF);

    Colour Shade() const;
};

// What light is left where something keeps it off.
glm::vec3 Dimmed(float dim);

// The texture's colour with the hue of the dye, as the engine does it.
glm::vec3 Dyed(const glm::vec3& colour, const Colour& dye);

// What is made of one material.
struct Piece {
    Mesh mesh;
    Material material;
};

// One object of a model, with as many pieces as it has materials.
struct Part {
    std::string name;
    std::vector<Piece> pieces;
    // Hangs stiffly on one bone of the model's skeleton, or stands where it is, instead of bending
    // with all of them: that costs nothing while it moves.
    std::optional<Bone> on = {};
    bool still = false;
    // How many times as closely as at other things one looks at it.
    float care = 1;
};

// A place on a bone where things are held or cameras stand.
struct Anchor {
    std::string name;
    Bone bone = Bone::Root;
    glm::vec3 place{0};
    glm::quat turn{1, 0, 0, 0};
    float scale = 1;
};

struct Model {
    const Figure* figure = nullptr;  // none for things that nobody wears
    std::vector<Part> parts;
    std::vector<Anchor> anchors;
    // With the whole skeleton; what is worn needs just the names of its own bones.
    bool skeleton = false;
};

class Gltf;
// Writes a binary glTF 2.0 file, with whatever `more` adds to it.
void Write(const Model& model, const std::filesystem::path& target,
           const std::function<void(Gltf& file)>& more = {});

}  // namespace models
