#include "engine/ioc/Command.h"

namespace engine {

void Command::Release() {
    if (m_released) return;
    m_released = true;
    // Inside Execute the sequence itself looks, when Execute is over.
    if (m_executing) return;
    const Handler<> onEnd = m_onEnd;
    onEnd();
}

}  // namespace engine
