/*
 * Passes the stages of a drag on to listeners and keeps the mark for what is worn. At the start
 * the base class acts before the listeners, while during a move and at the end the listeners hear
 * of it first. Once the entry is back, the mark returns to it and a listener gets a call with
 * which it can select the entry.
 */
#include "wardrobe/dressup/DressDragButton.h"

#include "engine/device/Console.h"
#include "engine/resource/Resources.h"
#include "game/audio/FNSound.h"
#include "game/scenes/GameMainController.h"

namespace game {

void DressDragButton::Describe(Fields& fields) {
    FNScrollDragButton::Describe(fields);
    fields("m_Selected", m_Selected);
    fields("m_MoveSelectSprite", m_MoveSelectSprite);
}

void DressDragButton::SetSelected(bool selected) {
    InSelected = selected;
    if (m_Selected) m_Selected->SetActive(selected);
}

void DressDragButton::ShowPicture(const Ref<Image>& image, const std::string& path) {
    const auto picture = path.empty() ? nullptr : Resources::Load<Sprite>(path);
    if (!picture && !path.empty()) Console::Error(path + " is null");
    if (!image) return;
    image->SetSprite(picture);
    image->SetEnabled(picture != nullptr);
}

void DressDragButton::OnStartDarg() {
    FNScrollDragButton::OnStartDarg();
    onDressDragStart(*this);
    FNSound::Play(m_SoundType);
}

void DressDragButton::OnFNDragMove(const PointerEvent& event) {
    onDressDragMove(*this, CurMoveType);
    // Outside of play the listeners still hear of the move, but the entry itself does not follow.
    if (GameMainController::SceneStaus() == SceneStatus::Play)
        FNScrollDragButton::OnFNDragMove(event);
}

void DressDragButton::OnFNDragEnd(const PointerEvent& event) {
    onDressDragEnd(*this);
    FNScrollDragButton::OnFNDragEnd(event);
}

void DressDragButton::MoveBackFinish() {
    FNScrollDragButton::MoveBackFinish();
    // A mark that was hung elsewhere during the drag becomes a child again, at its normal size and
    // without catching taps.
    if (m_MoveSelectSprite && m_Selected) {
        m_Selected->GetTransform().SetParent(&GetTransform(), false);
        m_Selected->GetTransform().SetLocalScale(glm::vec3(1));
        if (const auto image = m_Selected->GetComponent<Image>()) image->SetCatchesPointer(false);
    }
    onMoveBackFinish(*this, Handler<bool>(this, &DressDragButton::OnDressSelected));
}

void DressDragButton::OnDressSelected(bool pSelected) {
    // An answer of false changes nothing, so an entry that was already marked stays so.
    if (!pSelected) return;
    SetSelected();
    const auto image = m_Selected ? m_Selected->GetComponent<Image>() : nullptr;
    if (image) image->SetEnabled(true);
}

}  // namespace game
