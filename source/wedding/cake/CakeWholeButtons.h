#pragma once

#include "wedding/cake/CakeItemButton.h"

namespace game {

// An item that the cake takes as a whole: as soon as it is carried there, or wherever it is let go.
class CakeWholeButton : public CakeItemButton {
public:
    void Inject(Injector& injector) override;

protected:
    void OnStartDarg() override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;
    void MoveBackFinish() override;

    // The cake has another one, and the finger has carried this one to it.
    virtual bool IsReached() const = 0;
    virtual void OnReached() {}
    virtual void OnLetGo() {}

    Ref<CakeItemSingal> m_ItemSingal;
};

class CakeShapeButton : public CakeWholeButton {
protected:
    void OnButtonClick() override;
    bool IsReached() const override;
    void OnLetGo() override;
};

// It goes on top.
class CakeTopperButton : public CakeWholeButton {
protected:
    void OnStartDarg() override;
    bool IsReached() const override;
    void OnReached() override;
};

}  // namespace game
