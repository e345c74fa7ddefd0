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
    int currentIndex = -1;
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
int Levels::CurrentIndex() {
    return The().currentIndex;
}
Event<int, const std::string&>& Levels::Loaded() {
    return The().loaded;
}

void Levels::RunLoads() {
    // Loads asked for by the hooks of these wait for the next frame.
    const std::vector<std::shared_ptr<LevelLoad>> due = The().loads;
    for (const auto& load : due) {
        std::shared_ptr<Template> level;
        if (load->m_state == LevelLoad::State::Waiting) {
            level = Resources::Load<Template>(Folder + load->m_name);
            load->m_state = LevelLoad::State::Loaded;
            if (!level) {
                Console::Error(fmt::format("There is no level \"{}\"; the game stays where it is.",
                                           load->m_name));
                load->m_failed = true;
                load->m_state = LevelLoad::State::Done;
                std::erase(The().loads, load);
                continue;
            }
        }
        if (!load->m_allowed) continue;
        if (!level) level = Resources::Load<Template>(Folder + load->m_name);

        if (!load->m_additive) {
            World::Clear(false);
            The().current = load->m_name;
            The().currentIndex = IndexOf(load->m_name);
        }
        if (level) TreeBuilder::Build(*level, nullptr);
        load->m_state = LevelLoad::State::Done;
        std::erase(The().loads, load);
        The().loaded.Invoke(load->m_additive ? IndexOf(load->m_name) : The().currentIndex,
                            load->m_name);
    }
}

void Levels::Reset() {
    The() = State();
}

}  // namespace engine
