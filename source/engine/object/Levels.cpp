/*
 * Queues level loads and reads ahead what a level will need, all in one shared State. Load only
 * puts an entry in the queue. RunLoads first spends a little time on reading ahead, then takes
 * each due load through its states: the template is fetched, held back if activation isn't
 * allowed, then built into the world and announced, or reported as missing.
 */
#include "engine/object/Levels.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <set>
#include <vector>

#include "engine/animation/AnimatorController.h"
#include "engine/device/Console.h"
#include "engine/object/Template.h"
#include "engine/object/TemplateTree.h"
#include "engine/object/TreeBuilder.h"
#include "engine/object/World.h"
#include "engine/render/Texture.h"
#include "engine/resource/Resources.h"

namespace engine {
namespace {

const std::string Folder = "Levels/";

// What a level will need.
struct Ahead {
    std::vector<std::string> paths;  // still to be read, perhaps
    // Keeps paths that were already read as well, so templates that name each other don't go round
    // in circles.
    std::set<std::string> known;
    // Shared ownership keeps these in memory until the whole Ahead is replaced.
    std::vector<std::shared_ptr<Resource>> read;
    std::vector<std::shared_ptr<Texture>> pictures;  // that the driver hasn't got yet

    // Any text among the settings may be the path of a resource.
    void Add(const Setting& setting) {
        if (const auto* text = std::get_if<std::string>(&setting.value)) Add(*text);
        if (const auto* list = std::get_if<Setting::List>(&setting.value))
            for (const Setting& item : list->items) Add(item);
        if (const auto* group = std::get_if<Setting::Group>(&setting.value))
            for (const Setting& field : group->fields) Add(field);
    }
    void Add(const std::string& path) {
        if (!path.empty() && known.insert(path).second) paths.push_back(path);
    }
    bool ReadNext() {
        if (paths.empty()) return false;
        // Copied before the pop, because Read may add to the same list.
        const std::string path = paths.back();
        paths.pop_back();
        Read(path);
        return true;
    }
    // Tries one path as each type in turn. A template leads on: the texts in its parts' settings
    // join the paths, so starting from the level alone reaches what it names, and what that names
    // in turn.
    void Read(const std::string& path) {
        const std::size_t before = read.size();
        for (const std::type_index type :
             {std::type_index(typeid(Template)), std::type_index(typeid(Texture)),
              std::type_index(typeid(AnimatorController))}) {
            // A model is also a controller of the clips that it brings, but seldom used so.
            if (type == typeid(AnimatorController) && read.size() > before) break;
            // Most setting texts needn't be paths at all, so one that fits no resource is passed
            // over without an error.
            if (!Resources::Exists(path, type)) continue;
            const auto resource = Resources::Load(path, type);
            read.push_back(resource);
            if (auto picture = std::dynamic_pointer_cast<Texture>(resource))
                pictures.push_back(std::move(picture));
            const auto* source = dynamic_cast<const Template*>(resource.get());
            if (!source) continue;
            for (const Template::Tree::Node& node : source->GetTree().nodes)
                for (const Template::Tree::Part& part : node.parts)
                    if (part.settings) Add(*part.settings);
        }
    }
};

struct State {
    Ahead ahead;
    std::vector<std::shared_ptr<LevelLoad>> loads;
    std::string current;
    Event<int, const std::string&> loaded;
};

State& The() {
    static State state;
    return state;
}

// The position in the list of level templates, or -1 when the name isn't among them.
int IndexOf(const std::string& name) {
    const std::vector<std::string> all = Resources::List(Folder, typeid(Template));
    const auto found = std::find(all.begin(), all.end(), Folder + name);
    return found == all.end() ? -1 : static_cast<int>(found - all.begin());
}

}  // namespace

float LevelLoad::Progress() const {
    switch (m_state) {
        case State::Waiting:
            return 0;
        case State::Loaded:
            return 0.9f;
        case State::Done:
            return 1;
    }
    return 1;
}

std::shared_ptr<LevelLoad> Levels::Load(const std::string& name) {
    auto load = std::make_shared<LevelLoad>();
    load->m_name = name;
    // The queue shares ownership with the caller, so a load goes on even if the caller drops the
    // result. Only a held-back one is given up then.
    The().loads.push_back(load);
    return load;
}

std::shared_ptr<LevelLoad> Levels::LoadAdditive(const std::string& name) {
    auto load = Load(name);
    load->m_additive = true;
    return load;
}

void Levels::Prepare(const std::string& name) {
    // Throws away what an earlier call had gathered, even if its level never opened.
    The().ahead = {};
    The().ahead.Add(Folder + name);
}

void Levels::PrepareNow(const std::string& name) {
    Prepare(name);
    // Only reads; sending the pictures is left to ReadAhead.
    while (The().ahead.ReadNext()) {
    }
}

bool Levels::Exists(const std::string& name) {
    return Resources::Exists(Folder + name, typeid(Template));
}

bool Levels::IsLoading() {
    return !The().loads.empty();
}
const std::string& Levels::CurrentName() {
    return The().current;
}
Event<int, const std::string&>& Levels::Loaded() {
    return The().loaded;
}

void Levels::ReadAhead() {
    // A small part of a frame.
    constexpr std::chrono::milliseconds Longest(5);
    const auto begin = std::chrono::steady_clock::now();
    Ahead& ahead = The().ahead;
    // Asked before each step, not during it, so one large resource can still run past the limit.
    const auto hasTime = [&] { return std::chrono::steady_clock::now() - begin < Longest; };
    while (hasTime() && ahead.ReadNext()) {
    }
    // Pictures get their turn only once there are no paths left and time remains. One whose
    // SendAhead returns false stays at the back and is tried again at the next call.
    while (!ahead.pictures.empty() && hasTime() && ahead.pictures.back()->SendAhead())
        ahead.pictures.pop_back();
}

void Levels::RunLoads() {
    ReadAhead();
    if (The().loads.empty()) return;
    // Loads asked for by the hooks of these wait for the next frame.
    const std::vector<std::shared_ptr<LevelLoad>> due = The().loads;
    for (const auto& load : due) {
        if (load->m_state == LevelLoad::State::Waiting) {
            load->m_level = Resources::Load<Template>(Folder + load->m_name);
            // Loaded is set even when no template came back. The empty m_level then leads to
            // ReportMissing below, whether or not activation is allowed.
            load->m_state = LevelLoad::State::Loaded;
        }
        if (load->m_level && !load->m_allowed) {
            // Held back by somebody who has gone: only the two lists here know it.
            if (load.use_count() == 2) std::erase(The().loads, load);
            continue;
        }
        if (load->m_level)
            Open(*load);
        else
            ReportMissing(*load);
        // Set after the hooks have run, so whoever sees Done finds the level built.
        load->m_state = LevelLoad::State::Done;
        std::erase(The().loads, load);
    }
}

void Levels::Open(LevelLoad& load) {
    if (!load.m_additive) {
        World::Clear(false);
        // Set before building, so code that runs during the build already sees the new name.
        The().current = load.m_name;
    }
    // Takes the template out of the load, so a caller who keeps the finished load doesn't keep the
    // template too. The temporary holds it until Build returns.
    TreeBuilder::Build(*std::exchange(load.m_level, nullptr), nullptr);
    // Dropped only after the build, which can still use what was read ahead. An additive level
    // leaves it for the level it was prepared for.
    if (!load.m_additive) The().ahead = {};
    The().loaded.Invoke(IndexOf(load.m_name), load.m_name);
}

void Levels::ReportMissing(LevelLoad& load) {
    load.m_failed = true;
    const std::string file = Folder + load.m_name + ".level.json";
    // A file that exists but gave no template counts as broken.
    Console::Error(fmt::format("The level {} can't be opened: {} {}. The game stays where it is.",
                               load.m_name, file,
                               Exists(load.m_name) ? "is broken" : "is missing"));
}

void Levels::Reset() {
    // Drops the listeners of the loaded event too. Loads still queued never become done.
    The() = State();
}

}  // namespace engine
