#include "engine/object/Levels.h"

#include <fmt/format.h>

#include <algorithm>
#include <vector>

#include "engine/device/Console.h"
#include "engine/object/Template.h"
#include "engine/object/TreeBuilder.h"
#include "engine/object/World.h"
#include "engine/resource/Resources.h"

namespace engine {
namespace {

const std::string Folder = "Levels/";

struct State {
    std::vector<std::shared_ptr<LevelLoad>> loads;
    std::string current;
    Event<int, const std::string&> loaded;
};

State& The() {
    static State state;
    return state;
}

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
    The().loads.push_back(load);
    return load;
}

std::shared_ptr<LevelLoad> Levels::LoadAdditive(const std::string& name) {
    auto load = Load(name);
    load->m_additive = true;
    return load;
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

void Levels::RunLoads() {
    if (The().loads.empty()) return;
    // Loads asked for by the hooks of these wait for the next frame.
    const std::vector<std::shared_ptr<LevelLoad>> due = The().loads;
    for (const auto& load : due) {
        if (load->m_state == LevelLoad::State::Waiting) {
            load->m_level = Resources::Load<Template>(Folder + load->m_name);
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
        load->m_state = LevelLoad::State::Done;
        std::erase(The().loads, load);
    }
}

void Levels::Open(LevelLoad& load) {
    if (!load.m_additive) {
        World::Clear(false);
        The().current = load.m_name;
    }
    TreeBuilder::Build(*std::exchange(load.m_level, nullptr), nullptr);
    The().loaded.Invoke(IndexOf(load.m_name), load.m_name);
}

void Levels::ReportMissing(LevelLoad& load) {
    load.m_failed = true;
    const std::string file = Folder + load.m_name + ".level.json";
    Console::Error(fmt::format("The level {} can't be opened: {} {}. The game stays where it is.",
                               load.m_name, file,
                               Exists(load.m_name) ? "is broken" : "is missing"));
}

void Levels::Reset() {
    The() = State();
}

}  // namespace engine
