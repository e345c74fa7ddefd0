/*
 * Makes a short-lived number under a parent, lets it rise and fade, then destroys it. Create loads
 * and places it, Init sets the text and starts Play, and Play runs the timing.
 */
#include "game/gold/FlyNumberControl.h"

#include "core/utilities/Random.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "game/utilities/FNLoad.h"

namespace game {
namespace {

const Color RisingNumber{246 / 255.0f, 244 / 255.0f, 99 / 255.0f, 1};

}  // namespace

void FlyNumberControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_text", m_text);
}

Ref<FlyNumberControl> FlyNumberControl::Create(const std::string& pText, Transform& pParent,
                                               bool pIsAdd) {
    // As large as its template has it, whatever the parent's size in the world.
    const auto number = FNLoad::LoadResource<FlyNumberControl>("FlyNumber", &pParent, true);
    if (!number) return nullptr;
    // Placed before Init, as Play reckons its goal from the local height: a number at y 3 rises to
    // 63.
    number->GetTransform().SetLocalPosition(
        {Random::Range(-5.0f, 5.0f), Random::Range(-5.0f, 5.0f), 0});
    number->Init(pText, pIsAdd);
    return number;
}

void FlyNumberControl::Init(const std::string& pText, bool pIsAdd) {
    m_text->SetText(pText);
    if (pIsAdd) m_text->SetColor(RisingNumber);
    StartRoutine(Play());
}

Routine FlyNumberControl::Play() {
    Tweens::MoveLocalAxis(GetObject(), 1, GetTransform().GetLocalPosition().y + 60, 0.6f);
    co_yield Seconds(0.3);
    // The fade runs from 0.3 to 0.6 seconds and ends together with the rise. The object goes at
    // 0.9.
    Tweens::Color(m_text->GetObject(), RisingNumber.WithAlpha(0), 0.3f);
    co_yield Seconds(0.6);
    GetObject().Destroy();
}

}  // namespace game
