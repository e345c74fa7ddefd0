#pragma once

#include <array>
#include <glm/glm.hpp>
#include <vector>

#include "Model.h"

namespace models {

// Where every bone is, in the world.
using Pose = std::array<glm::mat4, BoneCount>;

Pose Rest(const Figure& figure);
// A thing without bones has any pose.
Pose Rest(const Model& model);

// Where a vertex comes to lie in a pose.
glm::vec3 Moved(const Figure& figure, const Pose& pose, const Vertex& vertex);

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
        bool hidden = false;  // hides what is behind it without being seen
    };
    Picture Take(const std::vector<Subject>& subjects, int width, int height) const;

    // The camera that fills a square picture with somebody or something, seen from an angle; or
    // with a part of the world, as high as asked.
    static Camera Around(const Subject& subject, float yaw, float pitch, float middle = 0,
                         float height = 0);

private:
    glm::mat4 m_View;
    float m_Distance, m_Height;
};

}  // namespace models
