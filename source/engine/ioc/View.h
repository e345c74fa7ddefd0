#pragma once

#include "engine/object/Component.h"

namespace engine {

class Context;

// A component that takes part in injection. When created it registers with the context of the next
// parent that has one; failing that, before its first frame, with the root context.
class View : public Component {
public:
    void OnCreate() override;
    void OnFirstFrame() override;

    bool IsRegistered() const { return m_registered; }
    void SetRegistered(bool registered) { m_registered = registered; }
    // A view that requires a context raises an error when there is none at its first frame.
    bool RequiresContext() const { return m_requiresContext; }
    void SetRequiresContext(bool requires_) { m_requiresContext = requires_; }
    // Whether it looks for a context by itself.
    bool AutoRegisters() const { return m_autoRegisters; }
    void SetAutoRegisters(bool autoRegisters) { m_autoRegisters = autoRegisters; }

private:
    Context* FindContextAbove() const;

    bool m_registered = false;
    bool m_requiresContext = true;
    bool m_autoRegisters = true;
};

}  // namespace engine
