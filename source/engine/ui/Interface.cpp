/*
 * Connects the interface to the rest of the engine. InstallInterface enters component types and
 * font loaders, then adds the input and layout steps to the frame loop and listens for lost focus
 * and pauses. ResetInterface clears the state of input and fonts, but takes back none of those
 * entries.
 */
#include "engine/ui/Interface.h"

#include "engine/device/Application.h"
#include "engine/input/Gestures.h"
#include "engine/input/Input.h"
#include "engine/object/Types.h"
#include "engine/resource/Resources.h"
#include "engine/routine/FrameLoop.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ColliderTarget.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/GlyphSheet.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace engine {
namespace {

// Holds concrete components only; an abstract base such as LayoutPart has no entry.
void EnterTypes() {
    Types::Add<Canvas>();
    Types::Add<CanvasGroup>();
    Types::Add<RectMask>();
    Types::Add<Image>();
    Types::Add<RawImage>();
    Types::Add<Text>();
    Types::Add<ColliderTarget>();
    Types::Add<Button>();
    Types::Add<Toggle>();
    Types::Add<ToggleGroup>();
    Types::Add<InputField>();
    Types::Add<EventTrigger>();
    Types::Add<GridLayout>();
    Types::Add<SizeFitter>();
    Types::Add<ScrollView>();
}

}  // namespace

void InstallInterface() {
    EnterTypes();
    for (const char* ending : {".ttf", ".otf", ".ttc"})
        Resources::AddLoader(
            typeid(Font), ending,
            [](const std::filesystem::path& file, const std::string&) { return Font::Open(file); });

    FrameLoop::Add(FrameStep::Input, [] {
        // Input begins its frame before the event system and the gestures run.
        Input::BeginFrame();
        EventSystem::Run();
        Gestures::Run();
    });
    FrameLoop::Add(FrameStep::Layout, [] {
        // Canvases come first, since rectangles below them take their sizes from their parents'.
        for (Canvas* canvas : Canvas::FromTop()) canvas->Place();
        LayoutPart::ArrangeAll();
    });
    // Fingers that the window no longer hears of would hold on for ever.
    Application::FocusChanged().Add([](bool focused) {
        if (!focused) Input::CancelTouches();
    });
    Application::PauseChanged().Add([](bool paused) {
        // Only the start of a pause cancels touches; its end changes nothing.
        if (paused) Input::CancelTouches();
    });
}

void ResetInterface() {
    Input::Reset();
    EventSystem::Reset();
    Gestures::Reset();
    Font::Reset();
    GlyphSheet::Reset();
}

}  // namespace engine
