#pragma once

#include <map>
#include <memory>
#include <set>

#include "beauty/makeup/MakeupControlExecutorBase.h"
#include "beauty/makeup/MakeupSignals.h"
#include "characters/FNCharacterManager.h"
#include "game/scenes/GameSignals.h"
#include "presentation/views/GameView.h"

namespace game {

// Puts on the bride's face what the player chooses and paints, lets her hold still for it, and
// counts in how many categories something was done.
class MakeupControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    // Once the bride is there.
    void Init();
    // Leaves her face as it is, but lets go of it.
    void Clear();

    const std::set<MakeupCategoryType>& ValidPaintCategories() const {
        return m_ValidPaintCategories;
    }
    // From the first one on the player may go on to the next scene.
    void AddValidCategory(MakeupCategoryType type);
    // From 0 to 1.
    float ValidCateogryProgress() const;

    // Without force, a clip that plays already goes on.
    void PlayCharacterAnimation(const AnimationPtr& clip, bool force);
    void MakeCharacterFaceToCamera();
    void ZoomCameraToCharacter(bool zoomIn);

protected:
    void AddListeners() override;

private:
    std::unique_ptr<MakeupControlExecutorBase> CreateExecutor(
        const MakeupCategoryTypeData& category, FNCharacterBody& body) const;

    void OnCategoryChanged(MakeupCategoryTypeData* category);
    void OnCategoryItemChanged(MakeupItemData* item);
    void ApplySwap(MakeupItemData* item);
    void OnPaint(glm::vec2 screenPoint);
    void OnPaintEnd();

    Ref<MakeupCategoryChangeSignal> categoryChangeSignal;
    Ref<MakeupCategoryItemChangeSignal> categoryItemChangeSignal;
    Ref<MakeupPaintSignal> paintSignal;
    Ref<MakeupPaintEndSignal> paintEndSignal;
    Ref<NextButtonEnableSingal> m_NextEnable;
    Ref<FNCharacterManager> m_CharacterManager;
    Ref<MakeupData> m_MakeupData;
    // The face before anything is painted on it.
    std::shared_ptr<Texture> m_DefaultTexture_Cheek, m_DefaultTexture_Lip, m_DefaultTexture_Eyelid;

    Ref<FNCharacterAnimation> m_CharacterAnim;
    std::map<MakeupTargetType, std::unique_ptr<MakeupControlExecutorBase>> m_ControlExecutorDic;
    MakeupCategoryTypeData* m_CurrCategoryData = nullptr;
    MakeupItemData* m_CurrItemData = nullptr;
    MakeupControlExecutorBase* m_CurrControlExecutor = nullptr;
    bool m_IsPainting = false;
    std::set<MakeupCategoryType> m_ValidPaintCategories;
};

}  // namespace game
