#pragma once

#include "beauty/makeup/MakeupControlExecutorBase.h"

namespace game {

// Puts an item's texture in the place of the one that the face has.
class MakeupControlChange : public MakeupControlExecutorBase {
public:
    MakeupControlChange(SceneObject& target, std::string property);

    void PaintDirectly() override;
    void OnPaint(const glm::vec2& screenPoint) override { m_ScreenPos = screenPoint; }
    bool OnPaintEnd() override;

protected:
    void SwitchItem(MakeupItemData* oldItem, MakeupItemData* newItem) override;

private:
    std::shared_ptr<Material> m_Material;
    std::string m_MaterialProperty;
    std::shared_ptr<Texture> m_Texture;
    glm::vec2 m_ScreenPos{0};
};

}  // namespace game
