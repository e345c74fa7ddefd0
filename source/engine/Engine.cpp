#include "engine/Engine.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include "engine/animation/AnimationSystem.h"
#include "engine/audio/Audio.h"
#include "engine/device/Console.h"
#include "engine/device/Guard.h"
#include "engine/device/Http.h"
#include "engine/device/MainThread.h"
#include "engine/device/Workers.h"
#include "engine/ioc/Context.h"
#include "engine/java/Java.h"
#include "engine/object/Levels.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/render/Rendering.h"
#include "engine/resource/Files.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Unsaved.h"
#include "engine/routine/Clock.h"
#include "engine/routine/FrameLoop.h"
#include "engine/routine/Routines.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Interface.h"
#include "engine/video/VideoPlayer.h"

#ifdef __SANITIZE_ADDRESS__
// Drawing drivers are unloaded before the search for leaks, which then takes what they still hold
// for lost. So they stay.
extern "C" int dlclose(void*) {
    return 0;
}
// The one that draws in software forgets a buffer of each window with smooth edges.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:swrast_dri.so\n";
}
extern "C" const char* __lsan_default_options() {
    return "print_suppressions=0";
}
// Of what a library holds for each thread, the search guesses the place from a header that this C
// library doesn't write, and now and then it ends a test there.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0";
}
#endif

namespace engine {
namespace {

// The start asks for much memory, and keeps most of it. As long as that comes in few pieces, the
// system gives it in large pages, which takes a third of the time. Said before anything else runs.
[[maybe_unused]] const bool takesLargePieces = [] {
#ifdef __GLIBC__
    constexpr int Megabyte = 1 << 20;
    mallopt(M_MMAP_THRESHOLD, 32 * Megabyte);
    mallopt(M_TOP_PAD, Megabyte);
    mallopt(M_TRIM_THRESHOLD, 2 * Megabyte);
#endif
    return true;
}();

// Later, pictures and sounds come and go. Among smaller things they would leave holes behind that
// nothing fits into: so each has its memory from the system, and gives it back.
void KeepLargeThingsApart() {
#ifdef __GLIBC__
    constexpr int Large = 1 << 20, Usual = 128 << 10;
    mallopt(M_MMAP_THRESHOLD, Large);
    mallopt(M_TOP_PAD, Usual);
    mallopt(M_TRIM_THRESHOLD, Usual);
    Workers::Do([] { malloc_trim(0); });  // what the start has left
#endif
}

void KeepLargeThingsApartAfterTheStart() {
    constexpr double Start = 2;  // seconds
    FrameLoop::Add(FrameStep::Destruction, [] {
        static bool isStart = true;
        if (isStart && Clock::Time() > Start) {
            isStart = false;
            KeepLargeThingsApart();
        }
    });
}

void AddLoaders() {
    const Resources::Loader loadTemplate =
        [](const std::filesystem::path& file,
           const std::string& path) -> std::shared_ptr<Resource> {
        const auto text = Files::Read(file);
        return text ? Template::Parse(*text, path) : nullptr;
    };
    for (const char* ending : {".template.json", ".level.json"})
        Resources::AddLoader(typeid(Template), ending, loadTemplate);
}

void AddTextLoader() {
    const Resources::Loader loadText = [](const std::filesystem::path& file,
                                          const std::string&) -> std::shared_ptr<Resource> {
        auto text = Files::Read(file);
        return text ? std::make_shared<TextResource>(std::move(*text)) : nullptr;
    };
    for (const char* ending : {".txt", ".json", ".csv"})
        Resources::AddLoader(typeid(TextResource), ending, loadText);
}

}  // namespace

Engine::Engine(EngineOptions options) {
    KeepLargeThingsApartAfterTheStart();
    Clock::Reset();
    // Without a folder of its own, as in most tests, nothing is kept.
    const std::filesystem::path& data = options.facts.dataFolder;
    Preferences::Open(data.empty() ? data : data / "preferences.json");
    Application::SetFacts(std::move(options.facts));
    Java::SetSide(std::move(options.nativeSide));
    AddLoaders();
    InstallRendering();
    InstallPhysics();
    InstallAnimation();
    InstallAudio();
    InstallVideo();
    InstallInterface();
    // Last, so that a name without a type leads to a text only when there is nothing else.
    AddTextLoader();
    Resources::SetFolders(options.contentFolders);
}

Engine::~Engine() {
    Application::Quitting().Invoke();
    Unsaved::Retry();
    World::Clear(true);
    World::RunDestruction();
    Context::Reset();
    Guarded("writing the preferences", [] { Preferences::Save(); });
    Unsaved::Reset();
    World::Reset();
    Routines::Reset();
    Tweens::Reset();
    Levels::Reset();
    Http::Reset();
    Java::SetSide(nullptr);
    MainThread::Reset();
    ResetInterface();
    Resources::Reset();
    FrameLoop::Reset();
    Application::Reset();
    Console::AllowAll();
}

}  // namespace engine
