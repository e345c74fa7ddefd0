#include "engine/resource/Unsaved.h"

#include <map>

#include "engine/routine/Clock.h"

namespace engine {
namespace {

constexpr double RetryPause = 60;  // seconds

struct State {
    std::map<std::string, std::function<bool()>> saves;
    Event<> appeared;
    bool hasTold = false;
    double lastTry = 0;
};

State& The() {
    static State state;
    return state;
}

}  // namespace

void Unsaved::Add(const std::string& thing, std::function<bool()> save) {
    if (The().saves.empty()) The().lastTry = Clock::RealTime();
    The().saves[thing] = std::move(save);
}

void Unsaved::Remove(const std::string& thing) {
    The().saves.erase(thing);
}

void Unsaved::Retry() {
    The().lastTry = Clock::RealTime();
    // Saving adds and removes things.
    const auto saves = The().saves;
    for (const auto& [thing, save] : saves)
        Guarded("saving what is missing", [&] {
            if (save()) Remove(thing);
        });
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
