/*
 * Waits out the ring's flight animation as soon as the view's listeners are added, then hangs the
 * ring on the bride's finger bone.
 */
#include "wedding/ceremony/BindRingOnBride.h"

#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"

namespace game {

void BindRingOnBride::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(mCharMgr);
}

void BindRingOnBride::AddListeners() {
    GameView::AddListeners();
    StartRoutine(BindRing());
}

Routine BindRingOnBride::BindRing() {
    mAnim = GetComponentInChildren<Animation>();
    const auto clip = mAnim ? mAnim->GetClip() : nullptr;
    // A 2 s clip at 0.02 s a frame resumes after 1.98 s; without a clip there is no wait.
    if (clip) co_yield Seconds(clip->GetLength() - Clock::FrameTime());
    if (mAnim) mAnim->Stop();
    if (!mCharMgr->MainCharacter) co_return;
    GetTransform().SetParent(mCharMgr->MainCharacter->Bone()->RingFinger.Get());
}

}  // namespace game
