/*
 * Keeps a save function for each thing that couldn't be written and calls it again until it
 * reports success. RunFrame drives this: it announces the trouble once, as soon as somebody
 * listens, and retries after each pause. Once told, it stays silent until Reset, even if the list
 * empties and fills again.
 */
#include "engine/resource/Unsaved.h"

#include <map>
#include <vector>

#include "engine/routine/Clock.h"

namespace engine {
namespace {

constexpr double RetryPause = 60;  // seconds

struct State {
    std::map<std::string, Unsaved::Save> saves;
    Event<> appeared;
    bool hasTold = false;
    double lastTry = 0;
};

State& The() {
    static State state;
    return state;
}

}  // namespace

void Unsaved::Add(const std::string& thing, Save save) {
    // Starts the pause with the first entry: one added at second 500 is retried after 560, not in
    // the next frame.
    if (The().saves.empty()) The().lastTry = Clock::RealTime();
    The().saves[thing] = std::move(save);
}

// The save function gets the new name at the next try; an entry already under that name is
// replaced.
bool Unsaved::Rename(const std::string& thing, const std::string& name) {
    auto entry = The().saves.extract(thing);
    if (!entry) return false;
    The().saves[name] = std::move(entry.mapped());
    return true;
}

void Unsaved::Remove(const std::string& thing) {
    The().saves.erase(thing);
}

void Unsaved::Retry(const std::string& beginning) {
    The().lastTry = Clock::RealTime();
    // The names are gathered first and each function is copied, because a save may add or remove
    // entries, its own included.
    std::vector<std::string> things;
    for (const auto& [thing, save] : The().saves)
        if (thing.starts_with(beginning)) things.push_back(thing);
    for (const std::string& thing : things) {
        // Saving another one may have removed it.
        const auto entry = The().saves.find(thing);
        if (entry == The().saves.end()) continue;
        Guarded("saving what is missing", [&thing, save = entry->second] {
            if (save(thing)) Remove(thing);
        });
    }
}

Event<>& Unsaved::Appeared() {
    return The().appeared;
}

void Unsaved::RunFrame() {
    State& state = The();
    if (state.saves.empty()) return;
    if (!state.hasTold && state.appeared.HasListeners()) {
        state.hasTold = true;
        state.appeared.Invoke();
    }
    if (Clock::RealTime() - state.lastTry > RetryPause) Retry();
}

void Unsaved::Reset() {
    The() = State();
}

}  // namespace engine
