#pragma once

#include <vector>

#include "engine/object/Event.h"
#include "engine/object/Operations.h"
#include "engine/ui/Control.h"

namespace engine {

// Can be clicked.
class Button : public Control, public IPointerClickHandler {
public:
    void Describe(Fields& fields) override {
        Control::Describe(fields);
        fields("onClick", m_calls);
    }

    Event<>& Clicked() { return m_clicked; }
    // Runs the calls from the file, then the listeners.
    void Click();

    void OnPointerClick(const PointerEvent&) override {
        if (IsInteractable()) Click();
    }

private:
    std::vector<Call> m_calls;
    Event<> m_clicked;
};

}  // namespace engine
