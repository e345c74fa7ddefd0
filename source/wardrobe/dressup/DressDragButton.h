#pragma once

#include "engine/ui/Image.h"
#include "game/lists/FNScrollDragButton.h"

namespace game {

// An entry of a list of things to wear, with a mark for what is worn. Where entries can be pulled
// out of their list, others hear how far it is carried, and may mark it when it is back.
class DressDragButton : public FNScrollDragButton {
public:
    void Describe(Fields& fields) override;

    virtual void SetSelected(bool selected = true);
    void SetUnSelected() { SetSelected(false); }
    void Switch() { SetSelected(!InSelected); }
    // The mark.
    const Ref<SceneObject>& selected() const { return m_Selected; }
    // Whether it stands for something to wear, rather than for nothing.
    virtual bool EnableSelcted() const = 0;

    Handler<DressDragButton&> onDressDragStart, onDressDragEnd;
    Handler<DressDragButton&, DragMoveType> onDressDragMove;
    // With a call that marks it when it is given true.
    Handler<DressDragButton&, Handler<bool>> onMoveBackFinish;

protected:
    // No picture for an empty path.
    static void ShowPicture(const Ref<Image>& image, const std::string& path);
    void OnStartDarg() override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;
    void MoveBackFinish() override;

private:
    void OnDressSelected(bool pSelected);

    Ref<SceneObject> m_Selected;
    // Somebody may take the mark away while it is carried.
    bool m_MoveSelectSprite = false;
    bool InSelected = false;
};

}  // namespace game
