/*
 * Gives the salon's tools their common behaviour: a tool changes its picture and tilts when a drag
 * begins, and gets both back when it has returned to its place. A tap, or the panel, makes the
 * guide's finger lead from the tool to the place that the derived class names in FindPlace.
 * Further helpers let derived tools quieten the bride and keep a sound going.
 */
#include "beauty/hairsalon/HairSalonBaseItem.h"

#include "beauty/hairsalon/HairSalonAnimationData.h"
#include "engine/ioc/Injector.h"
#include "game/audio/FNSound.h"
#include "game/guide/FNGuideManager.h"
#include "game/scenes/GameMainController.h"

namespace game {
namespace {

constexpr float UsualTilt = 30;
// From the middle of the head to the hair beside it, so that no finger points at her eyes.
constexpr glm::vec3 ToHair{1.65f, 0.3f, 0};

}  // namespace

void HairSalonBaseItem::Describe(Fields& fields) {
    FNDragButton::Describe(fields);
    fields("baseImg", baseImg);
    fields("dragSp", dragSp);
    fields("Trigger", Trigger);
    fields("m_EnableDrag", m_EnableDrag);
}

void HairSalonBaseItem::Inject(Injector& injector) {
    FNDragButton::Inject(injector);
    injector(switchAnimation);
    injector(m_CharacterManager);
}

void HairSalonBaseItem::OnCreate() {
    FNDragButton::OnCreate();
    // Kept before a drag can change the picture, because MoveBackFinish needs it.
    baseSp = baseImg->GetSprite();
}

void HairSalonBaseItem::OnBeginDrag(const PointerEvent& event) {
    FNDragButton::OnBeginDrag(event);
    // One that stays in its place would stay tilted, too.
    if (!IsInUse()) return;
    if (const auto guide = GameMainController::Guide()) guide->HideFinger();
    if (dragSp) ShowPicture(dragSp);
    // A dragRoatationZ of 45 tilts it by 45 degrees; 0 falls back to 30.
    GetTransform().SetLocalAngles({0, 0, dragRoatationZ > 0 ? dragRoatationZ : UsualTilt});
}

void HairSalonBaseItem::MoveBackFinish() {
    FNDragButton::MoveBackFinish();
    if (dragSp) ShowPicture(baseSp);
    GetTransform().SetLocalAngles(glm::vec3(0));
}

void HairSalonBaseItem::ShowPicture(const std::shared_ptr<Sprite>& picture) const {
    baseImg->SetSprite(picture);
    // The two pictures may differ in size, and without this one would be stretched to the other's.
    baseImg->SetNativeSize();
}

void HairSalonBaseItem::OnButtonClick() {
    FNDragButton::OnButtonClick();
    if (!IsBusy()) ShowUse();
}

void HairSalonBaseItem::ShowUse() const {
    const auto guide = GameMainController::Guide();
    const Ref<Transform> place = FindPlace();
    // Without a guide or a place there is nothing to show.
    if (guide && place)
        guide->ShowFinger(GetTransform().GetPosition(), place->GetPosition() + ToHair, false);
}

void HairSalonBaseItem::skipPos(bool skip) const {
    const auto table =
        std::dynamic_pointer_cast<HairSalonAnimationData>(Bride().Animation()->SceneAnimData());
    // The cast gives null when the bride has another kind of animation data, and the call then
    // does nothing.
    if (table) table->skipPos(skip);
}

void HairSalonBaseItem::KeepPlaying(const Ref<AudioSource>& sound) {
    // Meant to be called with every move: the test for a playing sound keeps it from starting over
    // each time.
    if (sound && FNSound::GetSoundEnable() && !sound->IsPlaying()) sound->Play();
}

}  // namespace game
