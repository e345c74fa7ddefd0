#pragma once

namespace engine {

class Camera;

// Draws pictures with the drawing context. Does nothing without a window.
class Painter {
public:
    static void Draw(Camera& camera);
    // All active cameras, then what lies over them.
    static void DrawFrame();
};

}  // namespace engine
