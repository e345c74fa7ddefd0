#pragma once

#include <memory>
#include <string>
#include <vector>

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/resource/Resource.h"

namespace engine {

// An object of a model.
struct ModelNode {
    std::string name;
    int parent = -1;  // parents come first
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};
    int mesh = -1;  // among the model's meshes
    int skin = -1;
};

// The nodes that are a mesh's bones, in the mesh's order.
struct ModelSkin {
    std::vector<int> bones;
    int root = -1;
};

struct ModelMesh {
    std::shared_ptr<Mesh> mesh;
    std::vector<std::shared_ptr<Material>> materials;  // one for each submesh
    std::vector<float> weights;                        // of the blend shapes, 0 to 100
    std::string name;
};

// What one track of a clip moves.
enum class TrackTarget { Position, Rotation, Scale, BlendShapes };

// The values of one node over time, as the file gives them.
struct ModelTrack {
    int node = -1;
    TrackTarget target = TrackTarget::Position;
    // Linear between the keys, or kept until the next; curves are turned into close keys.
    bool isStepped = false;
    std::vector<float> times;
    // For each key 3 numbers (position, scale), 4 (rotation: x, y, z, w) or one for each blend
    // shape (0 to 100).
    std::vector<float> values;
};

struct ModelEvent {
    float time = 0;
    std::string call;
    std::string value;  // what the call hands over; mostly nothing
};

struct ModelClip {
    std::string name;
    float length = 0;
    bool loops = false;
    std::vector<ModelTrack> tracks;
    std::vector<ModelEvent> events;
};

// A model file (glTF 2.0, ".glb") in the engine's own space, left-handed and facing the viewer's
// way. Loaded as a template it is the objects themselves; its parts are resources too: a mesh is
// "Path#Name", and so is a material.
class Model : public Resource {
public:
    // None, with a message, when the file is broken.
    static std::shared_ptr<Model> Parse(std::string_view bytes, const std::string& path);
    // The place of a node below the top of the model: "Hips/Spine/Neck".
    std::string PathOf(int node) const;
    // By name; -1 when there is none.
    int FindNode(std::string_view name) const;

    std::vector<ModelNode> nodes;
    std::vector<ModelMesh> meshes;
    std::vector<ModelSkin> skins;
    std::vector<std::shared_ptr<Material>> materials;
    std::vector<std::shared_ptr<Texture>> textures;
    std::vector<ModelClip> clips;
};

// Enters the loaders for models, their parts and their variants.
void InstallModels();

}  // namespace engine
