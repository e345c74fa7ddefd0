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
    fields("mAnimEndPos", m_AnimEndPos);
    fields("mAnimTime", m_AnimTime);
    fields("m_ScenePixels", m_ScenePixels);
}

void VenueScreenControl::Inject(Injector& injector) {
    WeddingScreenBaseControl::Inject(injector);
    injector(m_onCategoryClick);
    injector(m_onItemClick);
}

void VenueScreenControl::AddListeners() {
    WeddingScreenBaseControl::AddListeners();
    m_onCategoryClick->AddListener(this, &VenueScreenControl::OnCategoryClick);
    m_onItemClick->AddListener(this, &VenueScreenControl::OnItemClick);
}

void VenueScreenControl::InitControl() {
    WeddingScreenBaseControl::InitControl();
    if (const Ref<Camera> camera = Camera::Main()) {
        camera->GetTransform().SetLocalPosition(m_DoorLocalPosition);
        camera->GetTransform().SetLocalAngles(m_DoorLocalAngle);
    }
    SlideScene(m_ScenePixels);
    m_ScreenRoot->GetTransform().SetLocalPosition({m_AnimEndPos, 0, 0});
    FNAction::MoveLocalX(*m_ScreenRoot, 0, m_AnimTime, Ease::Linear);
}

// The backdrop has a camera of its own, and both stay in step.
void VenueScreenControl::SlideScene(float pixels) {
    const Ref<Camera> interface = GameMainController::UICamera();
    for (const Ref<Camera>& camera : Camera::Active())
        if (camera != interface && !camera->GetTarget() && camera->GetOrder() <= 0)
            FNAction::MoveCameraRectXByPixels(camera, pixels, m_AnimTime, true);
}

void VenueScreenControl::OnCategoryClick(VenueCategoryButton* button) {
    AddItems(button->category);
}

void VenueScreenControl::AddItems(VenueCategory category) {
    Transform& list = m_ItemContent->GetTransform();
    const std::vector<Transform*> old = list.GetChildren();
    for (Transform* item : old) item->GetObject().Destroy();

    const int count = VenueCategoryExtensions::Count(category);
    for (int index = 1; index <= count; ++index) {
        const auto item = FNLoad::Load<VenueItemButton>("VenueItemButton", &list);
        if (!item) return;
        item->GetObject().SetName(
            fmt::format("{}_{:03}", VenueCategoryExtensions::GetName(category), index));
        const auto chosen = m_selected.find(category);
        item->Init({category, index}, chosen != m_selected.end() && chosen->second == index);
    }

    const float spacing = category == VenueCategory::d_Musics ? 50.0f : 80.0f;
    m_ItemContent->SetSpacing({m_ItemContent->GetSpacing().x, spacing});
    const float pitch = m_ItemContent->GetCellSize().y + spacing;
    auto& place = dynamic_cast<RectTransform&>(list);
    place.SetSizeDelta(
        {place.GetSizeDelta().x, std::max(static_cast<float>(count) * pitch, 768.0f)});
    place.SetAnchoredPosition({place.GetAnchoredPosition().x, 0});
    Resources::ReleaseUnused();
}

void VenueScreenControl::OnItemClick(VenueItemButton* button) {
    const VenueItemButtonData& data = button->ItemData();
    WeddingFlowerGirlAnimData::Pose(flowerGirlCtrl);
    if (!button->IsSelected()) {
        m_selected.erase(data.category);
        if (data.category == VenueCategory::d_Musics)
            FNSound::PlayBgMusic(GameSceneID::WeddingCeremony);
        else
            CleanOrnament(data.category);
    } else {
        m_selected[data.category] = data.index;
        if (data.category == VenueCategory::d_Musics)
            FNSound::PlayBgMusic(fmt::format("wedding_du_{:02}", data.index));
        else
            AddOrnament(data);
    }
    Resources::ReleaseUnused();
}

void VenueScreenControl::CleanOrnament(VenueCategory category) {
    const Ref<SceneObject> parent = World::FindByTag(VenueCategoryExtensions::ParentTag(category));
    if (!parent) return;
    const std::vector<Transform*> old = parent->GetTransform().GetChildren();
    for (Transform* ornament : old) ornament->GetObject().Destroy();
}

void VenueScreenControl::AddOrnament(const VenueItemButtonData& data) {
    const Ref<SceneObject> parent =
        World::FindByTag(VenueCategoryExtensions::ParentTag(data.category));
    if (!parent) return;
    CleanOrnament(data.category);
    FNSound::Play("4.03");
    const auto load = [&](const std::string& path) {
        return FNLoad::LoadSceneObject(path, &parent->GetTransform(), true);
    };
    const Ref<SceneObject> ornament =
        load(VenueCategoryExtensions::ModelPerfabPath(data.category, data.index));
    // Petals lie below whatever else stands on the aisle.
    const auto petals = ornament && data.category == VenueCategory::b_AislePetals
                            ? ornament->GetComponentInChildren<MeshRenderer>(true)
                            : nullptr;
    if (petals) petals->GetMaterial()->SetQueue(petals->GetMaterial()->GetQueue() - 1);
    const Ref<SceneObject> effect =
        load(VenueCategoryExtensions::EffectPerfabPath(data.category, data.index));
    const Ref<SceneObject> mask =
        load(VenueCategoryExtensions::MaskPerfabPath(data.category, data.index));
    const auto move = mask ? mask->GetComponent<VenueMaskMove>() : nullptr;
    if (!move) return;
    move->target = ornament;
    move->effect = effect;
}

Routine VenueScreenControl::NextScreenButtonClick() {
    SlideScene(0);
    FNAction::MoveLocalX(*m_ScreenRoot, m_AnimEndPos, m_AnimTime, Ease::Linear);
    co_yield Seconds(m_AnimTime);
    Routine ending = WeddingScreenBaseControl::NextScreenButtonClick();
    co_yield ending;
}

}  // namespace game
