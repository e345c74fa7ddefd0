/*
 * Registers the component types, the resource loaders and the frame step of animation and
 * particles. Requests for a ".glb" build on each other: a controller asks Resources for the file's
 * set, the set asks for its model, and a single clip is searched in the set by name. A null at one
 * stage is handed on as null to whoever asked.
 */
#include "engine/animation/AnimationSystem.h"

#include "engine/animation/Animation.h"
#include "engine/animation/Animator.h"
#include "engine/render/Model.h"
#include "engine/render/ParticleSystem.h"
#include "engine/resource/Files.h"
#include "engine/resource/Resources.h"
#include "engine/routine/FrameLoop.h"

namespace engine {
namespace {

// Text files of a class that reads itself.
template <class T>
void AddTextLoader(const char* ending) {
    Resources::AddLoader(
        typeid(T), ending,
        [](const std::filesystem::path& file, const std::string&) -> std::shared_ptr<Resource> {
            const auto text = Files::Read(file);
            // A file that can't be read ends here with null, before T::Parse is reached.
            return text ? T::Parse(*text, file) : nullptr;
        });
}

}  // namespace

void InstallAnimation() {
    Types::Add<Animation>();
    Types::Add<Animator>();
    Types::Add<ParticleSystem, Renderer>();

    AddTextLoader<AnimationClip>(".clip.json");
    AddTextLoader<AnimatorController>(".controller.json");
    Resources::AddLoader(
        typeid(AnimationSet), ".glb",
        [](const std::filesystem::path&, const std::string& path) -> std::shared_ptr<Resource> {
            const auto model = Resources::Load<Model>(path);
            return model ? std::make_shared<AnimationSet>(*model) : nullptr;
        });
    // The clips of one file are a controller by themselves.
    Resources::AddLoader(
        typeid(AnimatorController), ".glb",
        [](const std::filesystem::path&, const std::string& path) -> std::shared_ptr<Resource> {
            const auto set = Resources::Load<AnimationSet>(path);
            return set ? std::make_shared<AnimatorController>(*set) : nullptr;
        });
    // Whole is the path of the set and part a clip name, compared exactly by AnimationSet::Find.
    // An unknown name gives null just as a set that doesn't load.
    Resources::AddPartFinder(
        typeid(AnimationClip),
        [](const std::string& whole, const std::string& part) -> std::shared_ptr<Resource> {
            const auto set = Resources::Load<AnimationSet>(whole);
            return set ? set->Find(part) : nullptr;
        });

    FrameLoop::Add(FrameStep::Animation, [] {
        AnimationPlayer::Run();
        ParticleSystem::Run();
    });
}

}  // namespace engine
