/*
 * Works through a copy of the calls on each click, since running one may change the list.
 */
#include "engine/ui/Button.h"

#include "engine/object/SceneObject.h"

namespace engine {

void Button::Click() {
    for (const Call& call : std::vector<Call>(m_calls)) call.Run();
    m_clicked.Invoke();
}

}  // namespace engine
