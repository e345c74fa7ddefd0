#pragma once

#include "characters/FNCharacterControl.h"
#include "wedding/ceremony/WeddingScreenBaseControl.h"

namespace game {

enum class FlowerGirlDressTypes {
    Dress_001 = 0,
    Dress_002 = 1,
    Dress_003 = 2,
    Dress_004 = 3,
    Dress_005 = 4,
};

class FlowerGirlDressTypesExtensions {
public:
    // As the catalogue of all clothes has it.
    static FNDressItemData DressItem(FlowerGirlDressTypes type) {
        return {DressType::Flowergirl, DressCategory::Dress, static_cast<int>(type) + 1, 1};
    }
    static std::string DressPerfabsPath(FlowerGirlDressTypes type) {
        return DressItem(type).GetTemplatesPath();
    }
};

class FlowerGirlDressItemButton : public FNButton {
public:
    void Describe(Fields& fields) override;

    FlowerGirlDressTypes type = FlowerGirlDressTypes::Dress_001;
    void SetselectState(bool selectState);

protected:
    void AddListeners() override;
    void OnButtonClick() override;

private:
    Ref<SceneObject> m_Select;
};

// Lies on the girl: she gets other hair with her first dress.
class UpdateFlowerGirlHair : public Component {
public:
    void Describe(Fields& fields) override;
    void UpdateHair();

private:
    std::shared_ptr<Material> m_HairMat;
    Ref<Renderer> m_Render;
};

// The player dresses the flower girl. When the player has gone on, the screen stays, hidden, until
// the girl's turn comes: then she walks down the aisle, throws flowers, and is gone with the
// screen.
class FlowerGirlScreenControl : public WeddingScreenBaseControl {
public:
    void Describe(Fields& fields) override;
    void OnDestroy() override;

    static constexpr const char* Template = "Canvas_FollowGirl";
    static void AddDress(FNCharacterControl& girl, FlowerGirlDressTypes type);

    Ref<FNCharacterControl> flowerGirlCtrl;
    bool startPlay = false;  // her turn has come

protected:
    void InitControl() override;
    Routine NextScreenButtonClick() override;

private:
    Routine InitGirl();
    void InitDressItem();
    void OnDressItemClick(FNButton& button);
    Routine Walk();
    void BindBasket();
    Routine PlayFlowerEffet(float delay, bool first);

    std::vector<Ref<FlowerGirlDressItemButton>> mDressItems;
    float mAnimStartPos = 310, mAnimEndPos = 0;  // of the panel: hidden and shown
    float mAnimTime = 0.7f;
    glm::vec3 mMainCameraPos{0, 0.7f, 13}, mMainCameraAngle{5, -180, 0};
};

}  // namespace game
