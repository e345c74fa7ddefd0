#pragma once

#include "engine/object/Component.h"

namespace engine {

// Settings for a part of the interface as a whole: its object and everything below.
class CanvasGroup : public Component {
public:
    void Describe(Fields& fields) override {
        Component::Describe(fields);
        fields("alpha", m_alpha);
        fields("interactable", m_interactable);
        fields("blocksPointer", m_blocksPointer);
    }

    // Multiplied into every colour.
    float GetAlpha() const { return m_alpha; }
    void SetAlpha(float alpha) { m_alpha = alpha; }
    // Whether buttons, toggles and fields react.
    bool IsInteractable() const { return m_interactable; }
    void SetInteractable(bool interactable) { m_interactable = interactable; }
    // Whether pointers are caught here; otherwise they reach what lies behind.
    bool BlocksPointer() const { return m_blocksPointer; }
    void SetBlocksPointer(bool blocks) { m_blocksPointer = blocks; }

private:
    float m_alpha = 1;
    bool m_interactable = true;
    bool m_blocksPointer = true;
};

}  // namespace engine
