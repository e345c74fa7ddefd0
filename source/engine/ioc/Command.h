#pragma once

#include "engine/ioc/Signal.h"
#include "engine/object/Object.h"

namespace engine {

// One piece of work that a signal sets off. A new command is made for each dispatch; its members
// come from the signal's payload and the context. In a sequence the next command waits while this
// one is retained.
class Command : public Object {
public:
    virtual void Execute() = 0;

    // Holds the sequence, until Release. Release may come inside Execute, even before Retain: the
    // command still ends exactly once.
    void Retain() { m_retained = true; }
    void Release();
    // Ends this command and the sequence with it.
    void Fail() {
        m_failed = true;
        Release();
    }

private:
    friend class CommandSequence;

    bool m_retained = false;
    bool m_released = false;
    bool m_failed = false;
    bool m_executing = false;
    Handler<> m_onEnd;
};

}  // namespace engine
