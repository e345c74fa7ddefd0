/*
 * Takes one spot of the hair through its stages, as the tools are held over it. Each test adds up
 * the time under a tip, and when there is enough it sets a flag for good, starts a fade and sends
 * its signals. The tools have to call the tests again and again, since time counts only in those
 * calls.
 */
#include "beauty/hairsalon/HairSalonPaoWater.h"

#include <cmath>

#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"
#include "game/audio/FNSound.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNPosition.h"

namespace game {
namespace {

constexpr float FadeSeconds = 1;

Tween& Fade(Image& picture, float alpha) {
    return Tweens::Color(picture.GetObject(), picture.GetColor().WithAlpha(alpha), FadeSeconds);
}

}  // namespace

void HairSalonPaoWater::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("pao", pao);
    fields("water", water);
    fields("index", index);
}

void HairSalonPaoWater::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(clearWaterSignal);
    injector(showPaoSignal);
    injector(waterClearSignal);
}

// Everything to the left of the tip and below it counts: a child needn't aim.
bool HairSalonPaoWater::IsUnder(const Transform& trigger) const {
    constexpr float Reach = 0.25f;
    // From the tip to the spot: with the tip at 1, a spot at 1.2 is within reach and one at 1.3
    // isn't, while one far to the left always passes.
    const glm::vec3 way = GetTransform().GetPosition() - trigger.GetPosition();
    return way.x < Reach && way.y < Reach;
}

bool HairSalonPaoWater::HasWorked(float& time, float needed) {
    // Nothing is taken away when the tip leaves, so short visits add up.
    time += Clock::FrameTime();
    return time >= needed;
}

void HairSalonPaoWater::testShowPaoHit(const Transform& trigger, int tool) {
    // The order matters: time is added last, and only for a spot that is still waiting and under
    // the tip.
    if (hasShowPao || !IsUnder(trigger) || !HasWorked(showPaotime, showPaoNeedTime)) return;
    // Set before the fade and not after it, or the next call would start it all over again.
    hasShowPao = true;
    GetTransform().SetLocalScale(glm::vec3(0));
    FNAction::ScaleTo(GetObject(), glm::vec3(1), FadeSeconds, Ease::OutBack);
    Fade(*pao, 1).OnComplete(Handler<>(this, [this, tool] { showPaoComplete(tool); }));
    FNSound::Play(GameAudioType::HairSalon_pao);
}

void HairSalonPaoWater::showPaoComplete(int tool) {
    showPaotime = 0;
    showPaoSignal->Dispatch(true, tool);
}

void HairSalonPaoWater::testClearPaoHit(const Transform& trigger) {
    if (hasShowWater || !IsUnder(trigger) || !HasWorked(clearPaotime, clearPaoNeedTime)) return;
    hasShowWater = true;
    Fade(*pao, 0).OnComplete(Handler<>(this, [this] { showPaoSignal->Dispatch(true, 1); }));
    Fade(*water, 0).OnComplete(Handler<>(this, &HairSalonPaoWater::showWaterComplete));
}

void HairSalonPaoWater::showWaterComplete() {
    showPaoSignal->Dispatch(false, 1);
    pao->GetObject().SetActive(false);
}

void HairSalonPaoWater::testClearWaterHit(const Transform& trigger) {
    if (hasClearWater) return;
    // Follows the tip from call to call, so the water shakes under it and stops when it moves
    // away.
    waterInShake = IsUnder(trigger);
    if (!waterInShake || !HasWorked(clearWatertime, clearWaterNeedTime)) return;
    hasClearWater = true;
    Fade(*water, 0).OnComplete(Handler<>(this, &HairSalonPaoWater::clearWaterComplete));
    // Sent as the fade begins, so that others can fade along with it; clearWaterSignal follows
    // when it has ended.
    waterClearSignal->Dispatch(index);
}

void HairSalonPaoWater::clearWaterComplete() {
    // The tests return early by now and can't end the shaking any more.
    waterInShake = false;
    water->GetObject().SetActive(false);
    clearWaterSignal->Dispatch();
}

// To and fro, from where it was left.
void HairSalonPaoWater::OnFrame() {
    constexpr float Width = 24, Seconds = 0.5f;
    if (!waterInShake) return;
    l += Clock::FrameTime();
    // Runs from 0 to 2 in one second, and the second half is turned back: after 0.25 s and after
    // 0.75 s the water is at 12, after 0.5 s at 24.
    const float way = std::fmod(l / Seconds, 2.0f);
    FNPosition::SetLocal_X(waterRect(), Width * (way < 1 ? way : 2 - way));
}

}  // namespace game
