#pragma once

#include <vector>

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/object/Handler.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Image.h"

namespace game {

// A tray that comes in to take what is lifted off the face, and leaves with it.
class SpaTrayView : public Component {
public:
    // Below that place, by its own place there. None when the template is missing.
    static Ref<SpaTrayView> Create(const std::string& path, Transform* parent);

    // What the tray waits for draws the eye by blinking, and can be touched all the time.
    static void Blink(Image& picture, bool shown);

    void Describe(Fields& fields) override;

    void Show(Handler<> end);
    void Leave(Handler<> end) { MoveTo(m_EndPos, std::move(end)); }
    void MoveTo(const glm::vec3& position, Handler<> end);
    // None outside of the slots.
    Ref<Transform> GetIconPosTrans(std::size_t index) const;

private:
    Routine Move(glm::vec3 position, Handler<> end);

    glm::vec3 m_StartPos{0}, m_EndPos{0}, m_TartetPos{0};
    std::vector<Ref<Transform>> m_IconPosTranses;
    RoutineHandle m_move;
};

}  // namespace game
