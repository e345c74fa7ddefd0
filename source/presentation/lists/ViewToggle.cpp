/*
 * Switches the object opened last off before the next goes on. Opening by index checks the range
 * and passes the object on to the other OpenView, which keeps it as the active one.
 */
#include "presentation/lists/ViewToggle.h"

namespace game {

void ViewToggle::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("views", views);
}

void ViewToggle::Offer(Operations& operations) {
    // The cast picks the overload that takes an index.
    operations("OpenView", this, static_cast<void (ViewToggle::*)(int)>(&ViewToggle::OpenView));
}

void ViewToggle::OnCreate() {
    for (const Ref<SceneObject>& view : views)
        if (view) view->SetActive(false);
}

void ViewToggle::OpenView(int viewIndex) {
    if (viewIndex >= 0 && static_cast<std::size_t>(viewIndex) < views.size())
        OpenView(views[static_cast<std::size_t>(viewIndex)]);
}

void ViewToggle::OpenView(Ref<SceneObject> view) {
    if (!view) return;
    // Opening the active view again switches it off and on, and it ends up active.
    if (m_activeView) m_activeView->SetActive(false);
    m_activeView = std::move(view);
    m_activeView->SetActive(true);
}

}  // namespace game
