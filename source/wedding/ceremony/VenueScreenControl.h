#pragma once

#include <map>

#include "characters/FNCharacterControl.h"
#include "engine/ui/GridLayout.h"
#include "wedding/ceremony/VenueButtons.h"
#include "wedding/ceremony/WeddingScreenBaseControl.h"

namespace game {

// The first step of the ceremony: the player decorates the aisle and chooses its music, while the
// flower girl watches and is pleased. What was chosen stays for the rest of the ceremony.
class VenueScreenControl : public WeddingScreenBaseControl {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    static constexpr const char* Template = "Canvas_Venue";

    Ref<FNCharacterControl> flowerGirlCtrl;

protected:
    void AddListeners() override;
    void InitControl() override;
    Routine NextScreenButtonClick() override;

private:
    void InitVenueScreen();
    void SlideScene(float pixels);
    static void ChangeCameraAction(VenueCategory category);
    void OnCategoryClick(VenueCategoryButton* button);
    void AddItems(VenueCategory category);
    void OnItemClick(VenueItemButton* button);
    static void AddOrnament(const VenueItemButtonData& data);
    static void CleanOrnament(VenueCategory category);
    static void PlayMusic(const VenueItemButtonData& data);

    Ref<VenueCategoryClickSignal> OnVenueCategoryClick;
    Ref<VenueItemClickSignal> OnVenueItemClick;
    Ref<GridLayout> m_ItemContent;
    // How the main camera sees the venue meanwhile.
    glm::vec3 m_DoorLocalPosition{-0.07687812f, 1.325991f, 18.3962f}, m_DoorLocalAngle{-1, 180, 0};
    float mAnimEndPos = 470;  // where the panel is hidden
    float mAnimTime = 0.5f;
    // How far the scene makes room for the panel.
    float m_ScenePixels = 300;
    std::map<VenueCategory, int> mSelectItem{{VenueCategory::d_Musics, 4}};
};

}  // namespace game
