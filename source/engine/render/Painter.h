#pragma once

#include <memory>

namespace engine {

class Camera;
class RenderTexture;
class Texture;

// Draws pictures with the drawing context. Does nothing without a window.
class Painter {
public:
    // One camera's picture, on the screen or in its target.
    static void Draw(const Camera& camera);
    // All active cameras, then what lies over them.
    static void DrawFrame();
    // What the screen shows, with every change made until now; none without a window.
    static std::shared_ptr<Texture> TakeScreenPicture();
    // Lets the driver go of what its last pictures needed, such as the textures of a level that has
    // gone. It writes over the picture, so this frame must still be drawn.
    static void ForgetPictures();
    // How many triangles and draw calls the last frame had.
    struct Counts {
        int triangles = 0, calls = 0;
    };
    static const Counts& LastCounts();
};

}  // namespace engine
