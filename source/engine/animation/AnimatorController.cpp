/*
 * Builds the table of playable states from a JSON text or straight from a clip set, and answers
 * lookups by name. Parse makes an empty controller and lets a JsonReader fill it through Describe,
 * which merges sets and states and then checks the names that refer to them. Once the text is a
 * JSON object, Parse returns a controller even if single fields were reported.
 */
#include "engine/animation/AnimatorController.h"

#include <algorithm>

#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"

namespace engine {

void AnimatorController::State::Describe(Fields& fields) {
    fields("clip", clip);
    fields("speed", speed);
    fields("loop", loop);
}

void AnimatorController::Transition::Describe(Fields& fields) {
    fields("on", on);
    fields("off", off);
    fields("to", to);
    fields("fade", fade);
}

void AnimatorController::Describe(Fields& fields) {
    std::vector<std::shared_ptr<AnimationSet>> sets;
    std::map<std::string, State> states;
    fields("sets", sets);
    fields("states", states);
    fields("transitions", m_transitions);
    fields("start", m_start);
    fields("fade", m_fade);

    // Sets go in first, so a state of the file replaces a clip of the same name, and a later set
    // replaces an earlier one.
    for (const auto& set : sets)
        if (set) Add(*set);
    for (auto& [name, state] : states)
        if (state.clip) m_states[name] = std::move(state);
    // Runs after the merge, since a start or target may name a clip of a set as well as a listed
    // state. A state dropped for lack of a clip is reported here if something refers to it.
    const auto check = [&](const std::string& state) {
        if (!Find(state)) fields.Fail("there is no state \"" + state + "\"");
    };
    if (!m_start.empty()) check(m_start);
    for (const Transition& transition : m_transitions) check(transition.to);
}

void AnimatorController::Add(const AnimationSet& set) {
    for (const auto& clip : set.GetClips()) m_states[clip->GetName()] = {clip};
}

std::shared_ptr<AnimatorController> AnimatorController::Parse(std::string_view text,
                                                              const std::filesystem::path& file) {
    const Json json = ParseJson(text);
    if (!json.is_object()) {
        Console::Error(file.string() + ": this is no controller");
        return nullptr;
    }
    auto controller = std::make_shared<AnimatorController>();
    JsonReader(json, [&](const std::string& field, std::string_view problem) {
        Console::Error(fmt::format("{}: {}: {}", file.string(), field, problem));
    }).Read(*controller);
    return controller;
}

const AnimatorController::State* AnimatorController::Find(std::string_view name) const {
    const auto found = m_states.find(name);
    // Points into the map, so it holds only as long as the controller and this entry do.
    return found == m_states.end() ? nullptr : &found->second;
}

const AnimatorController::Transition* AnimatorController::FindTransition(std::string_view name,
                                                                         bool on) const {
    // The first match in file order wins. With {"off": "press", "to": "standby"}, clearing "press"
    // finds it, while setting "press" compares the empty "on" and passes it over.
    const auto found =
        std::find_if(m_transitions.begin(), m_transitions.end(),
                     [&](const Transition& one) { return (on ? one.on : one.off) == name; });
    return found == m_transitions.end() ? nullptr : &*found;
}

}  // namespace engine
