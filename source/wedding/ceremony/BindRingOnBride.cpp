#include "wedding/ceremony/BindRingOnBride.h"

#include "engine/animation/Animation.h"
#include "engine/ioc/Injector.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"

namespace game {

void BindRingOnBride::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_characters);
}

void BindRingOnBride::AddListeners() {
    GameView::AddListeners();
    StartRoutine(BindRing());
}

Routine BindRingOnBride::BindRing() {
    const Ref<Animation> flight = GetComponentInChildren<Animation>();
    const auto clip = flight ? flight->GetClip() : nullptr;
    if (clip) co_yield Seconds(clip->GetLength() - Clock::FrameTime());
    if (flight) flight->Stop();
    if (!m_characters->MainCharacter) co_return;
    GetTransform().SetParent(m_characters->MainCharacter->Bone()->RingFinger.Get());
}

}  // namespace game
