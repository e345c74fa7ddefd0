/*
 * Runs the popup in which the bugs are caught, from its opening to the signals that follow its
 * closing. The first frame clears the count, dyes the pictures of hair like the bride's own and
 * lets the bugs out. Closing by the button and closing through doneExit take the same way; toNext
 * alone tells them apart, and PlayEnd moves the salon on if it is set.
 */
#include "beauty/hairsalon/HairSalonFindBugView.h"

#include "beauty/hairsalon/HairSalonBug1View.h"
#include "beauty/hairsalon/HairSalonData.h"
#include "beauty/hairsalon/HairSalonHair.h"
#include "engine/ioc/Injector.h"
#include "engine/object/Operations.h"
#include "engine/tween/Tween.h"
#include "game/audio/FNSound.h"
#include "game/ui/FNButton.h"

namespace game {
namespace {

constexpr float Seconds = 0.5f;

}  // namespace

void HairSalonFindBugView::Describe(Fields& fields) {
    FNPopupView::Describe(fields);
    fields("hair1", hair1);
    fields("hair2", hair2);
    fields("bug1", bug1);
    fields("bug2", bug2);
    fields("bug3", bug3);
    fields("bug4", bug4);
    fields("closeBtn", closeBtn);
}

void HairSalonFindBugView::Inject(Injector& injector) {
    FNPopupView::Inject(injector);
    injector(m_CharacterManager);
    injector(switchAnimation);
    injector(toNextStepSignal);
    injector(completePsSignal);
    injector(resetSignal);
}

void HairSalonFindBugView::Offer(Operations& operations) {
    FNPopupView::Offer(operations);
    operations("doneExit", this, &HairSalonFindBugView::doneExit);
}

void HairSalonFindBugView::OnEnable() {
    FNPopupView::OnEnable();
    closeBtn->onClick.Add(this, &HairSalonFindBugView::closeHandler);
}

void HairSalonFindBugView::OnDisable() {
    FNPopupView::OnDisable();
    // Cleared for the next opening, so PlayEnd has to have read it before the popup is disabled.
    toNext = false;
    closeBtn->onClick.Remove(this, &HairSalonFindBugView::closeHandler);
}

void HairSalonFindBugView::OnFirstFrame() {
    FNPopupView::OnFirstFrame();
    // One that was caught while the last popup closed counted for nothing.
    HairSalonData::Instance().hitBugs = 0;
    FNSound::Play(GameAudioType::Button_Normal);
    ShowHair();
    for (const auto& bug : {bug1, bug2, bug3, bug4}) bug->GetObject().SetActive(true);
}

void HairSalonFindBugView::ShowHair() {
    // White with no alpha stands for hair without dye, and stays if there is no bride or her hair
    // has no colour of its own.
    Color tint(1, 1, 1, 0);
    if (const auto& bride = m_CharacterManager->MainCharacter) {
        const Color worn = bride->Dress()->GetDressItem(DressCategory::Hair).hairColor;
        if (worn.a != 0) tint = worn;
    }
    for (const auto& hair : {hair1, hair2}) {
        // Each picture gets a copy to tint, so that others with the same material keep their
        // colour.
        const auto material = hair->GetMaterial()->Copy();
        material->SetColor(HairSalonHair::Dye, tint);
        hair->SetMaterial(material);
    }
}

// It comes out of the middle of the screen, and goes back there.
float HairSalonFindBugView::Show() {
    Transform& place = GetTransform();
    // Read before the popup is put in the middle, as this is where the move has to end.
    const glm::vec3 target = place.GetLocalPosition();
    place.SetLocalPosition(glm::vec3(0));
    place.SetLocalScale(glm::vec3(0));
    GetObject().SetActive(true);
    // Both tweens run on real time, so the popup opens even while the game's time stands still.
    Tweens::Scale(GetObject(), glm::vec3(1), Seconds).SetEase(Ease::OutBack).SetIgnoreTimeScale();
    Tweens::MoveLocal(GetObject(), target, Seconds).SetEase(Ease::InOutSine).SetIgnoreTimeScale();
    return Seconds;
}

float HairSalonFindBugView::Hide() {
    // Closed while it still opens, it would otherwise be pulled two ways at once.
    Tweens::Cancel(GetObject());
    Tweens::Scale(GetObject(), glm::vec3(0), Seconds).SetEase(Ease::InBack).SetIgnoreTimeScale();
    Tweens::MoveLocal(GetObject(), glm::vec3(0), Seconds)
        .SetEase(Ease::InOutSine)
        .SetIgnoreTimeScale();
    return Seconds;
}

void HairSalonFindBugView::doneExit() {
    // Set before the popup closes, because PlayEnd looks at it on the way out.
    toNext = true;
    ClosePopup();
}

void HairSalonFindBugView::PlayEnd() {
    HairSalonData::Instance().hitBugs = 0;
    // Closed by the button: the step isn't done, and the salon stays where it is.
    if (!toNext) return;
    toNextStepSignal->Dispatch(HairSalonStepType::Bacteria_comb);
    switchAnimation->Dispatch(GameData::Instance().CA_Salon_Win, true);
    completePsSignal->Dispatch();
}

void HairSalonFindBugView::OnDelayClose() {
    // Sent whether or not the bugs were caught, unlike the signals of PlayEnd.
    resetSignal->Dispatch();
}

}  // namespace game
