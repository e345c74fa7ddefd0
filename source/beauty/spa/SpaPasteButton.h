#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/object/Handler.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"

namespace game {

class SpaPlantControl;

// A slice of cucumber: let go anywhere, it flies to a free eye, and later from there to its tray.
class SpaPasteButton : public Component,
                       public IPointerDownHandler,
                       public IPointerUpHandler,
                       public IDragHandler {
public:
    enum class Status { Paste = 0, Remove = 1, Freeze = 2 };

    void Describe(Fields& fields) override;
    void OnFirstFrame() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

    // It can be taken off, into this slot.
    void StartRemoving(Ref<Transform> slot);

    Handler<SpaPasteButton&> onPasteFinished, onRemoveFinished;

private:
    Routine Paste();
    Routine Remove();
    Routine MoveIconTo(glm::vec3 position);
    Routine PromptForRemove();

    static constexpr float m_TargetScale = 1, m_TrayScale = 0.6f, m_DragScale = 1.1f;
    static constexpr float m_AutoMoveSpeed = 1;

    Status m_Status = Status::Paste;
    Ref<Image> m_IconImage;
    Ref<SpaPlantControl> m_PlantControl;
    Ref<Transform> m_OriginParent, m_TrayPosTrans;
    RoutineHandle m_prompt;
};

}  // namespace game
