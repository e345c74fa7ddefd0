#include <cstdlib>

#include "app/App.h"
#include "engine/device/Window.h"
#include "engine/object/Levels.h"
#include "engine/routine/FrameLoop.h"

using namespace game;

// The game's whole start: its kernel, modules, contexts and commands, until the first frame of the
// level that it opens with.
int main() {
    Window window({"The whole start"});
    const Engine engine(App::Options(BUILD_FOLDER "/content", PROJECT_FOLDER "/content"));
    const auto boot = App::Start(App::FirstLevel);
    constexpr int Longest = 300;
    for (int frame = 0; frame < Longest; ++frame) {
        window.Poll();
        FrameLoop::Step(1.0 / 30);
        window.Present();
        // The player sees it now: how long the game takes to end is nobody's concern here.
        if (boot->IsDone() && Levels::CurrentName() != App::FirstLevel) std::_Exit(0);
    }
    return 1;
}
