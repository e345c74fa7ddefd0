#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/object/Event.h"

namespace game {

// Shows something behind the modals that catches all taps.
class IModalsCanvas {
public:
    virtual ~IModalsCanvas() = default;
    virtual Event<>& MaskClickEvent() = 0;
    virtual void ShowMask() = 0;
    virtual void HideMask() = 0;
};

// The canvas that all modals lie on, with a mask that fills the screen.
class ModalsCanvas : public Component, public IModalsCanvas {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

    Event<>& MaskClickEvent() override { return m_maskClick; }
    void ShowMask() override;
    void HideMask() override;

    Ref<SceneObject> mask;

private:
    Event<> m_maskClick;
};

}  // namespace game
