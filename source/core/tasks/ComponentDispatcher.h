#pragma once

#include <deque>
#include <functional>
#include <vector>

#include "core/tasks/IDispatcher.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace game {

// Runs posted actions, one step per frame for as long as its object lives.
class ComponentDispatcher : public Component, public IDispatcher {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override { m_serves = true; }
    // Hiding the object ends the loop, so each showing begins one.
    void OnEnable() override;
    void OnDestroy() override;

    // A delay below 1 never comes up: such an action is dropped.
    void Post(std::function<void()> action, int minFrameDelay) override;
    void Send(const std::function<void()>& action) override { action(); }

    // The most new entries that one step takes on; no limit, if negative.
    int actionsPerIteration = -1;

private:
    struct Entry {
        std::function<void()> action;
        int delay = 0;
    };

    Routine Run();
    void RunPosted();

    bool m_serves = false;  // not in subclasses that leave out OnCreate
    std::vector<Entry> m_posted;
    std::deque<Entry> m_new;
};

}  // namespace game
