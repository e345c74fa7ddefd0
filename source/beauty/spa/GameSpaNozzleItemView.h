#pragma once

#include <memory>

#include "beauty/spa/SpaCategory.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/routine/Routine.h"
#include "painting/FenuMakeupBrush.h"
#include "painting/FenuMakeupShowerhead.h"
#include "presentation/views/GameView.h"

namespace game {

// The shower that washes foam and cream off the face. It waits beside the face or out of sight, and
// follows the finger in the level.
class GameSpaNozzleItemView : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnCreate() override;
    void OnFirstFrame() override;

    void Show();
    void Hide(Handler<> end);

    // Whether that point of the screen is on it.
    bool IsTouch(const glm::vec2& screenPoint) const;
    void DragStart();
    void OnDrag(const glm::vec2& screenPoint);
    void DragEnd();

protected:
    void OnRegister() override;
    void AddListeners() override;

private:
    Routine MoveTo(glm::vec3 position, Handler<> end);
    void OnChangeCategory(SpaCategory category);
    void OnShowerCollision(const Bounds& bounds);
    void Finish();
    void CheckHitOverPos(const glm::vec2& place);
    void InitPaintData();
    void InitEraseData();
    // In other steps water changes nothing.
    bool IsForWashing() const;
    void HideWater();
    void AddWaterColorAlpha(bool add);

    static constexpr glm::vec3 showPos{0.138f, 1.097f, 0.381f}, hidePos{-0.037f, 1.097f, 0.381f};
    static constexpr float offset = 0.42f;

    Ref<SpaCategorySignal> m_CategorySignal;
    Ref<SpaNextSignal> m_NextSingal;
    float m_ShowDistance = 1;
    Ref<Camera> mainCamera;
    SpaCategory m_Category = SpaCategory::None;
    bool isCategoryFinished = false;
    bool m_isDragged = false;
    bool m_isLeaving = false;
    RoutineHandle m_showing;
    Ref<FenuMakeupShowerhead> waterShowerhead;
    std::shared_ptr<Texture> eraseMask;
    std::shared_ptr<FenuMakeupBrush> m_FenuMakeupBrush;
    std::shared_ptr<Material> waterMat;  // the wet look, over the skin
    Ref<Collider> m_Collider;
    glm::vec2 lastPoint{0};
};

}  // namespace game
