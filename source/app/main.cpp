#include <GLES3/gl3.h>
#include <chrono>
#include <cstdio>
#include "engine/device/Window.h"
int main() {
    auto t0 = std::chrono::steady_clock::now();
    engine::Window w({"x"});
    std::printf("%s | %s | %f\n", glGetString(GL_VERSION), glGetString(GL_RENDERER),
                std::chrono::duration<double>(std::chrono::steady_clock::now() - t0).count());
    glClearColor(1, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    unsigned char p[4];
    glReadPixels(5, 5, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, p);
    std::printf("%d %d\n", p[0], p[1]);
    w.Present();
}
