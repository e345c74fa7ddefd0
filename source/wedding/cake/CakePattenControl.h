#pragma once

#include <memory>
#include <vector>

#include "presentation/views/GameView.h"
#include "wedding/cake/CakePattenItem.h"

namespace game {

// Prints patterns around the tiers of a cake, with a stamp that follows the finger.
class CakePattenControl : public GameView {
public:
    void OnCreate() override;
    void OnDestroy() override;

    // What of a material is printed on: its colours, and its relief.
    static constexpr const char *m_StrTexture_Base = "_MainTex", *m_StrTexture_Normal = "_BumpMap";

    void Init();
    void SetPattenIndex(int index);
    void SetColorIndex(int index);
    void SetEraseEnable(bool enable);
    // Where the stamp of a finger there reaches the cake; false when it doesn't.
    bool Paint(const glm::vec2& screenPos);
    void PaintEnd();
    // Holds the stamp before the cake.
    void SetDisablState(const glm::vec2& screenPos);
    void ShowTool(bool show);
    bool IsTouch(const engine::Collider& collider) const;
    // The tier of that surface; -1 for anything else.
    int FindLayer(const engine::Collider& collider) const;

private:
    void PaintByLayer(int layer, const RayHit& hit);
    void Press(bool press);
    Ref<SceneObject> PattenAnimator();

    std::shared_ptr<FenuMakeupBrush> CurrentBrush;
    int m_CurPattenIndex = -1, m_ItemIndex = -1;
    Ref<SceneObject> m_PattenAnimator;
    glm::vec3 m_PattenOffset{0};
    std::vector<Ref<CakePattenItem>> m_PattenItemList;
    bool IsPress = false;
};

}  // namespace game
