#include <cstdlib>
#include <optional>

#include "Shown.h"
#include "app/App.h"
#include "engine/device/Window.h"
#include "engine/object/Levels.h"
#include "engine/routine/FrameLoop.h"

using namespace game;

// The game's whole start: its kernel, modules, contexts and commands, until the first frame of the
// level that it opens with. With a level's name it starts with that one instead, without all these.
int main(int count, char** arguments) {
    const auto driver = Window::LoadDriver();
    std::optional<Window> opened;
    const Engine engine(App::Options(PROJECT_FOLDER));
    const std::string first = count > 1 ? arguments[1] : App::FirstLevel;
    const auto boot = App::Start(first);
    FrameLoop::Step(0, false);
    Window& window = opened.emplace(WindowOptions{"The whole start"});
    constexpr int Longest = 300;
    for (int frame = 0; frame < Longest; ++frame) {
        window.Poll();
        FrameLoop::Step(1.0 / 30);
        window.Present();
        if (!boot->IsDone() || Levels::CurrentName() == App::FirstLevel) continue;
        TellShown();
        std::_Exit(0);
    }
    return 1;
}
