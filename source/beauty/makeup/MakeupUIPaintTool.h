#pragma once

#include <set>

#include "beauty/makeup/MakeupSignals.h"
#include "beauty/makeup/MakeupUITip.h"
#include "characters/FNCharacterManager.h"
#include "engine/ui/Image.h"
#include "presentation/views/GameView.h"

namespace game {

// The tool in the player's hand: a picture that lies askew beside the finger, so that its tip can
// be seen. Where the tip goes, paint goes. Also shows on the face where the open category's tools
// belong, until one of them is used.
class MakeupUIPaintTool : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFrame() override;

    bool HasTool() const { return m_ToolImage && m_ToolImage->GetSprite(); }
    bool HasTips() const { return !!m_TipObject; }

    // By points of the screen.
    void MoveToolStart(const glm::vec2& screenPoint);
    void MoveTool(const glm::vec2& screenPoint);
    void MoveToolEnd();

    void ShowTips();
    void HideTips();
    void ClearTips();
    // The same angle between -180 and 180.
    static float ClampAnlge(float angle);

protected:
    void OnRegister() override;
    void OnUnRegister() override;
    void AddListeners() override;
    virtual void InitTool();

private:
    void OnCategoryChanged(MakeupCategoryTypeData* category);
    void OnCategoryItemChanged(MakeupItemData* item);
    void InitToolImage(const std::string& path, MakeupToolDirection direction);
    void ResetToolTransform();
    void ClearToolImage();
    void SwitchTips(const std::string& path);
    void PutTool(const glm::vec2& screenPoint);

    Ref<MakeupPaintSignal> paintSignal;
    Ref<MakeupPaintEndSignal> paintEndSignal;
    Ref<MakeupCategoryChangeSignal> categoryChangeSingal;
    Ref<MakeupCategoryItemChangeSignal> categoryItemChangeSingal;
    Ref<FNCharacterManager> m_CharacterManager;

    MakeupItemData_Paint* m_Data = nullptr;
    Ref<Image> m_ToolImage;
    Ref<RectTransform> m_ToolRectTrans;
    glm::vec3 m_ToolInitPos{0};
    bool m_ShowToolWhenIdle = false;

    // How the bride is turned when tips fit her face.
    static constexpr float m_CharacterFaceAngle = -8;
    Ref<SceneObject> m_TipObject;
    Ref<Transform> m_TipTrans;
    bool m_ShouldShowTips = false;  // until the category's first stroke
    // The guide's finger comes with the tip, once for each category.
    bool m_ShouldShowFinger = false;
    std::set<MakeupCategoryType> m_ShowedTips;
};

}  // namespace game
