#include "engine/ioc/View.h"

#include <stdexcept>

#include "engine/ioc/Context.h"

namespace engine {

Context* View::FindContextAbove() const {
    for (const Transform* place = &GetTransform(); place; place = place->GetParent())
        if (const Ref<IContextView> holder = place->GetObject().GetComponent<IContextView>())
            if (Context* context = holder->GetContext()) return context;
    return nullptr;
}

void View::OnCreate() {
    if (!m_autoRegisters || m_registered) return;
    if (Context* context = FindContextAbove()) context->AddView(*this);
}

void View::OnFirstFrame() {
    if (!m_autoRegisters || m_registered) return;
    Context* context = FindContextAbove();
    if (!context) context = Context::Root();
    if (context)
        context->AddView(*this);
    else if (m_requiresContext)
        throw std::runtime_error(ClassName() + " on " + GetName() +
                                 " needs a context, and there is none.");
}

}  // namespace engine
