#pragma once

#include <array>
#include <glm/glm.hpp>
#include <vector>

#include "Model.h"

namespace models {

// Where every bone is, in the world.
using Pose = std::array<glm::mat4, BoneCount>;

Pose Rest(const Figure& figure);

// Takes pictures of models in the game's own look: two tones, an ink line, a clear background.
class Camera {
public:
    // From a place towards another, with the height of the view at that distance in metres.
    Camera(const glm::vec3& place, const glm::vec3& target, float height);

    struct Subject {
        const Model* model;
        Pose pose;
        glm::mat4 place{1};
        // Morph weights by name, 0 to 1.
        std::vector<std::pair<std::string, float>> morphs = {};
    };
    Picture Take(const std::vector<Subject>& subjects, int width, int height) const;

    // The camera that fills a square picture with the parts, seen from an angle around them.
    static Camera Around(const Model& model, float yaw, float pitch);

private:
    glm::mat4 m_View;
    float m_Distance, m_Height;
};

}  // namespace models
