/*
 * Runs the screen on which the player decorates the aisle: it slides the panel in and the scene
 * aside, fills a grid with the items of the clicked category, and loads or removes what is picked.
 * Clicks arrive through two signals that Inject fills, so it has to run before AddListeners.
 * mSelectItem keeps one index per category and decides which button of a rebuilt grid starts as
 * selected. Ornaments hang under tagged objects of the scene, not under the panel.
 */
#include "wedding/ceremony/VenueScreenControl.h"

#include "engine/ioc/Injector.h"
#include "engine/object/World.h"
#include "engine/render/MeshRenderer.h"
#include "engine/resource/Resources.h"
#include "game/audio/FNSound.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"
#include "wedding/ceremony/VenueMaskMove.h"
#include "wedding/ceremony/WeddingAnimationData.h"

namespace game {

void VenueScreenControl::Describe(Fields& fields) {
    WeddingScreenBaseControl::Describe(fields);
    fields("m_ItemContent", m_ItemContent);
    fields("m_DoorLocalPosition", m_DoorLocalPosition);
    fields("m_DoorLocalAngle", m_DoorLocalAngle);
    fields("mAnimEndPos", mAnimEndPos);
    fields("mAnimTime", mAnimTime);
    fields("m_ScenePixels", m_ScenePixels);
}

void VenueScreenControl::Inject(Injector& injector) {
    WeddingScreenBaseControl::Inject(injector);
    injector(OnVenueCategoryClick);
    injector(OnVenueItemClick);
}

void VenueScreenControl::AddListeners() {
    WeddingScreenBaseControl::AddListeners();
    OnVenueCategoryClick->AddListener(this, &VenueScreenControl::OnCategoryClick);
    OnVenueItemClick->AddListener(this, &VenueScreenControl::OnItemClick);
}

void VenueScreenControl::InitControl() {
    WeddingScreenBaseControl::InitControl();
    InitVenueScreen();
}

void VenueScreenControl::InitVenueScreen() {
    if (const Ref<Camera> camera = Camera::Main()) {
        camera->GetTransform().SetLocalPosition(m_DoorLocalPosition);
        camera->GetTransform().SetLocalAngles(m_DoorLocalAngle);
    }
    SlideScene(m_ScenePixels);
    // The panel starts at its hidden place and needs mAnimTime to reach 0, just as long as the
    // scene takes to move aside.
    m_ScreenRoot->GetTransform().SetLocalPosition({mAnimEndPos, 0, 0});
    FNAction::MoveLocalX(*m_ScreenRoot, 0, mAnimTime, Ease::Linear);
}

// The backdrop has a camera of its own, and both stay in step.
void VenueScreenControl::SlideScene(float pixels) {
    // Leaves out the interface's camera, cameras that draw into a target, and those with an order
    // above 0.
    const Ref<Camera> interface = GameMainController::UICamera();
    for (const Ref<Camera>& camera : Camera::Active())
        if (camera != interface && !camera->GetTarget() && camera->GetOrder() <= 0)
            FNAction::MoveCameraRectXByPixels(camera, pixels, mAnimTime, true);
}

void VenueScreenControl::OnCategoryClick(VenueCategoryButton* button) {
    AddItems(button->category);
    ChangeCameraAction(button->category);
}

// Nothing moves the camera while there is something to choose.
void VenueScreenControl::ChangeCameraAction(VenueCategory) {
    if (const Ref<Camera> camera = Camera::Main()) FNAction::Stop(camera->GetObject());
}

void VenueScreenControl::AddItems(VenueCategory category) {
    Transform& list = m_ItemContent->GetTransform();
    // Held as a list of its own, so the loop doesn't depend on what Destroy does to the children.
    const std::vector<Transform*> old = list.GetChildren();
    for (Transform* item : old) item->GetObject().Destroy();

    const int count = VenueCategoryExtensions::Count(category);
    // Items count from 1, and the number is padded to three digits in the name: item 7 ends in
    // _007.
    for (int index = 1; index <= count; ++index) {
        const auto item = FNLoad::Load<VenueItemButton>("VenueItemButton", &list);
        if (!item) return;
        item->GetObject().SetName(
            fmt::format("{}_{:03}", VenueCategoryExtensions::GetName(category), index));
        const auto chosen = mSelectItem.find(category);
        // Music starts with 4 as its choice, so that button is marked before the player has picked
        // anything.
        item->Init({category, index}, chosen != mSelectItem.end() && chosen->second == index);
    }

    const float spacing = category == VenueCategory::d_Musics ? 50.0f : 80.0f;
    m_ItemContent->SetSpacing({m_ItemContent->GetSpacing().x, spacing});
    // Height is reckoned as one cell and one gap per item, with 768 as the least. With cells 100
    // high and a spacing of 80, five items give 900, while three give 540 and are raised to 768.
    const float pitch = m_ItemContent->GetCellSize().y + spacing;
    auto& place = dynamic_cast<RectTransform&>(list);
    place.SetSizeDelta(
        {place.GetSizeDelta().x, std::max(static_cast<float>(count) * pitch, 768.0f)});
    // A list that was scrolled for the last category starts from 0 again.
    place.SetAnchoredPosition({place.GetAnchoredPosition().x, 0});
    Resources::ReleaseUnused();
}

void VenueScreenControl::OnItemClick(VenueItemButton* button) {
    const VenueItemButtonData& data = button->ItemData();
    WeddingFlowerGirlAnimData::Pose(flowerGirlCtrl);
    // select() is read as the state after the click: false drops the category's choice, true
    // replaces it, so a category has one choice at most.
    if (!button->select()) {
        mSelectItem.erase(data.category);
        if (data.category == VenueCategory::d_Musics)
            FNSound::PlayBgMusic(GameSceneID::WeddingCeremony);
        else
            CleanOrnament(data.category);
    } else {
        mSelectItem[data.category] = data.index;
        if (data.category == VenueCategory::d_Musics)
            PlayMusic(data);
        else
            AddOrnament(data);
    }
    Resources::ReleaseUnused();
}

void VenueScreenControl::PlayMusic(const VenueItemButtonData& data) {
    // Index 4 becomes wedding_du_04.
    FNSound::PlayBgMusic(fmt::format("wedding_du_{:02}", data.index));
}

void VenueScreenControl::CleanOrnament(VenueCategory category) {
    const Ref<SceneObject> parent = World::FindByTag(VenueCategoryExtensions::ParentTag(category));
    if (!parent) return;
    // Ornament, effect and mask are loaded under the same parent, so emptying it removes the three
    // together.
    const std::vector<Transform*> old = parent->GetTransform().GetChildren();
    for (Transform* ornament : old) ornament->GetObject().Destroy();
}

void VenueScreenControl::AddOrnament(const VenueItemButtonData& data) {
    const Ref<SceneObject> parent =
        World::FindByTag(VenueCategoryExtensions::ParentTag(data.category));
    if (!parent) return;
    // Has to come before the loading below, or it would take the new ornament away with the old
    // one.
    CleanOrnament(data.category);
    FNSound::Play("4.03");
    const auto load = [&](const std::string& path) {
        return FNLoad::LoadSceneObject(path, &parent->GetTransform(), true);
    };
    const Ref<SceneObject> ornament =
        load(VenueCategoryExtensions::ModelPerfabPath(data.category, data.index));
    // Petals lie below whatever else stands on the aisle.
    if (ornament && data.category == VenueCategory::b_AislePetals)
        for (const auto& petals : ornament->GetComponentsInChildren<MeshRenderer>(true))
            petals->GetMaterial()->SetQueue(petals->GetMaterial()->GetQueue() - 1);
    const Ref<SceneObject> effect =
        load(VenueCategoryExtensions::EffectPerfabPath(data.category, data.index));
    const Ref<SceneObject> mask =
        load(VenueCategoryExtensions::MaskPerfabPath(data.category, data.index));
    const auto move = mask ? mask->GetComponent<VenueMaskMove>() : nullptr;
    if (!move) return;
    // The mask raises the ornament's renderers along with its own in its first frame, so it is
    // told about the ornament right after loading. A null ornament is fine here, as the mask
    // checks target.
    move->target = ornament;
    move->effect = effect;
}

Routine VenueScreenControl::NextScreenButtonClick() {
    // The way in, played backwards. The base class ends the step only after the panel is out of
    // sight.
    SlideScene(0);
    FNAction::MoveLocalX(*m_ScreenRoot, mAnimEndPos, mAnimTime, Ease::Linear);
    co_yield Seconds(mAnimTime);
    Routine ending = WeddingScreenBaseControl::NextScreenButtonClick();
    co_yield ending;
}

}  // namespace game
