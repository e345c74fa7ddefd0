/*
 * Makes one small guest run about, flips between two pictures as it goes, and takes a click as a
 * hit. The index chooses the path and the sound. A hit guest stops, shrinks and is hidden; dieEnd
 * then adds it to the count in HairSalonData, and the fourth hit closes the popup. OnEnable and
 * OnDisable reset the guest, so the same object can serve again.
 */
#include "beauty/hairsalon/HairSalonBug1View.h"

#include <glm/geometric.hpp>

#include "beauty/hairsalon/HairSalonData.h"
#include "beauty/hairsalon/HairSalonFindBugView.h"
#include "engine/object/Operations.h"
#include "engine/routine/Clock.h"
#include "game/audio/FNSound.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNPosition.h"
#include "game/utilities/FNRandom.h"

namespace game {

void HairSalonBug1View::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("bug", bug);
    fields("sp1", sp1);
    fields("sp2", sp2);
    fields("dieSp", dieSp);
    fields("bugPanel", bugPanel);
    fields("ps", ps);
    fields("index", index);
}

void HairSalonBug1View::Offer(Operations& operations) {
    GameView::Offer(operations);
    operations("onClickHandler", this, &HairSalonBug1View::onClickHandler);
}

void HairSalonBug1View::OnEnable() {
    GameView::OnEnable();
    // Undoes the shrinking and the last picture of an earlier hit.
    GetTransform().SetLocalScale(glm::vec3(1));
    bug->SetSprite(sp1);
    StartRunning();
}

void HairSalonBug1View::StartRunning() {
    const auto runToAndFro = [this](int axis, float from, float to, float seconds, float delay) {
        glm::vec3 place = GetTransform().GetLocalPosition();
        // Put at one end first, so that the to and fro covers the whole way: index 1 runs from x =
        // -220 to 220 in 1.5 seconds.
        place[axis] = from;
        GetTransform().SetLocalPosition(place);
        Tweens::MoveLocalAxis(GetObject(), axis, to, seconds).SetDelay(delay).SetPingPong();
    };
    if (index == 1) runToAndFro(0, -220, 220, 1.5f, 0.2f);
    if (index == 2) {
        bug2Pos = bug->GetRectTransform().GetAnchoredPosition();
        randomRun();
    }
    if (index == 3) bug3Move(-100);
    if (index == 4) runToAndFro(1, 180, -110, 2, 0.3f);
}

void HairSalonBug1View::randomRun() {
    const glm::vec3 target = getRandomPos();
    const float seconds = glm::distance(bug2Pos, glm::vec2(target)) / 450 * 2;
    // The end of each run starts the next, with a new target and pause, so this goes on until it
    // is stopped.
    Tweens::MoveLocal(GetObject(), target, seconds)
        .SetDelay(FNRandom::Range(0.1f, 0.6f))
        .OnComplete(Handler<>(this, &HairSalonBug1View::randomRun));
}

glm::vec3 HairSalonBug1View::getRandomPos() {
    return {FNRandom::Range(-200, 200), FNRandom::Range(-180, 180), -0.8f};
}

void HairSalonBug1View::bug3Move(float x) {
    // Turns between x = -100 and x = 0, with a random pause before each run.
    Tweens::MoveLocalAxis(GetObject(), 0, x, 1.5f)
        .SetDelay(FNRandom::Range(0.1f, 0.6f))
        .OnComplete(Handler<>(this, [this, x] { bug3Move(x == 0 ? -100 : 0); }));
}

void HairSalonBug1View::OnFrame() {
    if (isDead) return;
    if (countTime >= hzTime) {
        // Subtracting keeps the remainder, so the pace stays even: if hzTime were 0.2, a countTime
        // of 0.23 would leave 0.03.
        countTime -= hzTime;
        spIndex = spIndex == 1 ? 2 : 1;
        bug->SetSprite(spIndex == 1 ? sp1 : sp2);
    }
    countTime += Clock::FrameTime();
}

void HairSalonBug1View::onClickHandler() {
    if (isDead) return;
    // Set at once, because the guest can still be clicked during the 0.6 seconds of shrinking and
    // must not count twice.
    isDead = true;
    FNSound::Play(GameAudioType::Button_Normal);
    bug->SetSprite(dieSp);
    // Ends the run before the shrinking begins on the same object.
    FNAction::Stop(GetObject());
    FNAction::ScaleTo(GetObject(), glm::vec3(0), 0.6f, Ease::InBack)
        .OnComplete(Handler<>(this, &HairSalonBug1View::dieEnd));
    constexpr GameAudioType Sounds[] = {
        GameAudioType::HairSalon_findBug1, GameAudioType::HairSalon_findBug2,
        GameAudioType::HairSalon_findBug3, GameAudioType::HairSalon_findBug4};
    // The index has to be from 1 to 4, as the array starts at 0: index 4 plays Sounds[3].
    FNSound::Play(Sounds[index - 1]);
    if (ps) ps->SetActive(true);
}

void HairSalonBug1View::dieEnd() {
    if (ps) ps->SetActive(false);
    GetObject().SetActive(false);
    // Counted first and compared afterwards: the third hit gives 3 and changes nothing, the fourth
    // gives 4 and ends the popup.
    if (++HairSalonData::Instance().hitBugs > 3) bugPanel->doneExit();
}

void HairSalonBug1View::OnDisable() {
    GameView::OnDisable();
    isDead = false;
    // Without this a run could go on, and start the next one, on a hidden guest.
    FNAction::Stop(GetObject());
}

}  // namespace game
