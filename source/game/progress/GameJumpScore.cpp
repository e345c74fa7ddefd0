/*
 * Creates a floating score label under a given parent, writes the gained number on it and lets it
 * rise. Create does all of this in one call, and the label destroys its own object when the rise
 * is over, so a caller need not keep the returned reference.
 */
#include "game/progress/GameJumpScore.h"

#include "engine/routine/Routine.h"
#include "game/utilities/FNAction.h"
#include "game/utilities/FNLoad.h"

namespace game {
namespace {

constexpr float Height = 70;
constexpr float RiseSeconds = 0.5f;

}  // namespace

void GameJumpScore::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_Text", m_Text);
}

Ref<GameJumpScore> GameJumpScore::Create(int score, Transform& parent) {
    // Null when the resource can't be loaded; the caller then simply has no label.
    const auto label = FNLoad::LoadResource<GameJumpScore>("JumpScore", &parent, true);
    if (!label) return nullptr;
    label->SetScore(score);
    label->Play();
    return label;
}

void GameJumpScore::SetScore(int score) {
    if (m_Text) m_Text->SetText("+" + std::to_string(score));
}

void GameJumpScore::Play() {
    StartRoutine(Rise());
}

Routine GameJumpScore::Rise() {
    if (m_Text) FNAction::MoveLocalY(m_Text->GetObject(), Height, RiseSeconds, Ease::Linear);
    // The tween runs by itself, so the routine waits for exactly its duration before the object
    // goes.
    co_yield Seconds(RiseSeconds);
    GetObject().Destroy();
}

}  // namespace game
