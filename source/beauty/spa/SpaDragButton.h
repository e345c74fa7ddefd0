#pragma once

#include <optional>

#include "beauty/spa/SpaCategory.h"
#include "beauty/spa/SpaCharacterControl.h"
#include "engine/ui/Image.h"
#include "game/ui/FNDragButton.h"

namespace game {

class SpaPlantControl;

// A tool of the spa. While it is dragged its picture is lifted out and held beside the finger, so
// that the tool's tip can be seen; the tip is the picture's own place.
class SpaDragButton : public FNDragButton {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFirstFrame() override;

    // For who only taps it, or has never seen such a tool.
    void ShowUse() const;

protected:
    void OnButtonClick() override;
    void OnFNDragStart(const PointerEvent& event) override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;
    // What a tool does in the course of one drag.
    virtual void BeginUse() {}
    virtual void Use() {}
    virtual void EndUse() {}

    static SpaCharacterControl& Face();
    // The point of the screen that a place of the interface is on.
    static glm::vec2 ScreenPoint(const Transform& place);
    // What of the face's texture is under the tip.
    std::optional<glm::vec2> FindFaceHit() const;
    // Together, as if they were one thing.
    static void SetScale(const Ref<SceneObject>& shadow, const Ref<Transform>& picture, bool press);

    Ref<Transform> m_Icon;
    Ref<SceneObject> m_Shadow;
    Ref<SpaNextSignal> m_NextSingal;
    Ref<SpaPlantControl> m_PlantControl;

private:
    void HoldPicture();

    Ref<Transform> m_DragRoot, m_IconPos;
    Ref<Transform> m_IconParent;
    glm::vec3 m_IconOriginPos{0}, m_IconEulerAngles{0};
    friend class SpaNosestripButton;
};

}  // namespace game
