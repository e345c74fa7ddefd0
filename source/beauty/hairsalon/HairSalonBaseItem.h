#pragma once

#include "beauty/hairsalon/HairSalonSignals.h"
#include "characters/FNCharacterManager.h"
#include "engine/audio/AudioSource.h"
#include "engine/ui/Image.h"
#include "game/ui/FNDragButton.h"

namespace game {

// A tool of the hair salon. It is tilted while it is dragged, and works where its tip is.
class HairSalonBaseItem : public FNDragButton {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnCreate() override;
    void OnBeginDrag(const PointerEvent& event) override;

    // The guide's finger takes it to the hair.
    void ShowUse() const;

protected:
    // A tap alone does nothing: it shows what to do.
    void OnButtonClick() override;
    void MoveBackFinish() override;
    // Where the tool is to be used.
    virtual Ref<Transform> FindPlace() const = 0;

    // In a hand, and not on its way back.
    bool IsInUse() const { return InDrag && !InMoveBack; }
    FNCharacterControl& Bride() const { return *m_CharacterManager->MainCharacter; }
    // Lets the bride do without the mirror, or look into it again.
    void skipPos(bool skip) const;
    // From its beginning when it has ended; not while sounds are off.
    static void KeepPlaying(const Ref<AudioSource>& sound);

    Ref<HairSalonSwitchAnimationSignal> switchAnimation;
    Ref<FNCharacterManager> m_CharacterManager;
    Ref<Image> baseImg;
    Ref<Transform> Trigger;    // the tip
    float dragRoatationZ = 0;  // how far it is tilted; 0 stands for the usual way
    bool m_EnableDrag = true;

private:
    void ShowPicture(const std::shared_ptr<Sprite>& picture) const;

    std::shared_ptr<Sprite> dragSp, baseSp;
};

}  // namespace game
