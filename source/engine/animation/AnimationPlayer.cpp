/*
 * Keeps the time of playing clips and sets their poses. Once a frame, Run lets each shown player
 * advance its time, note the clip's calls that have come due in a list shared by all players, and
 * apply its pose; only then are the calls made, so they find the poses set. Start and Stop advance
 * the old clip before they replace it, because its calls up to that moment would otherwise be
 * lost.
 */
#include "engine/animation/AnimationPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/device/Console.h"
#include "engine/routine/Clock.h"

namespace engine {
namespace {

// Code waits exactly a clip's length and then relies on its end.
constexpr double Early = 0.001;

std::vector<AnimationPlayer*>& Players() {
    static std::vector<AnimationPlayer*> players;
    return players;
}

// Holds the clip because the event points into it: the player may have dropped the clip before the
// call is made.
struct DueCall {
    Ref<SceneObject> object;
    std::shared_ptr<const AnimationClip> clip;
    const AnimationEvent* event;
};

std::vector<DueCall>& DueCalls() {
    static std::vector<DueCall> calls;
    return calls;
}

}  // namespace

void AnimationPlayer::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("speed", m_speed);
    fields("realTime", m_realTime);
}

void AnimationPlayer::OnEnable() {
    // The time while hidden must not count in the next step.
    m_lastNow = Now();
    m_isShown = true;
    m_isSeen = false;
    Players().push_back(this);
}

void AnimationPlayer::OnDisable() {
    m_isShown = false;
    std::erase(Players(), this);
}

double AnimationPlayer::Now() const {
    return m_realTime ? Clock::RealTime() : Clock::Time();
}

void AnimationPlayer::Start(std::shared_ptr<const AnimationClip> clip, WrapMode mode,
                            float clipSpeed, float fade) {
    Advance();
    if (mode == WrapMode::Default) mode = clip->IsLooping() ? WrapMode::Loop : WrapMode::Once;
    m_clip = std::move(clip);
    m_mode = mode;
    m_clipSpeed = clipSpeed;
    m_lastNow = Now();
    m_time = m_fadeTime = 0;
    // NoteCalls leaves out the start of its span, so a start at 0 would lose that call.
    m_calledUntil = -1;  // a call at 0 is still to come
    m_fade = m_isSeen ? fade : 0;
    m_isSettled = false;
    m_pose.Take(m_clip, GetTransform());
}

void AnimationPlayer::Stop() {
    Advance();
    m_clip = nullptr;
    m_isSettled = true;
}

void AnimationPlayer::Settle() {
    // Without a fade the share is 1, so the clip's full pose appears.
    m_fade = 0;
    Evaluate();
}

void AnimationPlayer::Show(const std::shared_ptr<const AnimationClip>& clip, float time) {
    Stop();
    // Taking the same clip again would only look up its objects anew.
    if (m_pose.GetClip() != clip) m_pose.Take(clip, GetTransform());
    m_pose.Apply(time);
}

void AnimationPlayer::Advance() {
    const double now = Now(), passed = now - std::exchange(m_lastNow, now);
    // Another component of the object may come here before OnEnable: what passed while it was
    // hidden doesn't count.
    if (!m_clip || !m_isShown) return;
    m_time += passed * m_speed * m_clipSpeed;
    m_fadeTime += passed;
    // Each span begins where the last one ended, with the start left out and the end included, so
    // no call is missed or made twice. Looking ahead by Early makes a call at 1 due at 0.9995.
    NoteCalls(m_calledUntil, m_time + Early);
    m_calledUntil = m_time + Early;
}

void AnimationPlayer::NoteCalls(double from, double to) const {
    const double length = m_clip->GetLength();
    const bool isLooping = m_mode == WrapMode::Loop && length > 0;
    // A frame that is longer than the clip makes each call once.
    if (isLooping) from = std::max(from, to - length);
    // Goes through the rounds that the span touches. With a length of 2, an event at 0.5 and a
    // span from 1.9 to 2.6, round 0 gives 0.5, which is past, and round 1 gives 2.5, which is due.
    // A loop of length 0 would never leave this, hence the check of the length above.
    for (double round = isLooping ? std::max(0.0, std::floor(from / length)) : 0;
         round * length <= to; ++round) {
        for (const AnimationEvent& event : m_clip->GetEvents()) {
            const double time = round * length + event.time;
            if (time > from && time <= to) DueCalls().push_back({&GetObject(), m_clip, &event});
        }
        if (!isLooping) return;
    }
}

bool AnimationPlayer::IsAtEnd() const {
    return m_mode != WrapMode::Loop && m_mode != WrapMode::PingPong &&
           m_time >= static_cast<double>(m_clip->GetLength()) - Early;
}

bool AnimationPlayer::IsPlaying() const {
    return m_clip && (m_mode == WrapMode::ClampForever || !IsAtEnd());
}

float AnimationPlayer::ClipTime() const {
    const double length = m_clip->GetLength();
    if (IsAtEnd() || length <= 0) return m_clip->GetLength();
    if (m_mode == WrapMode::Loop) return static_cast<float>(std::fmod(m_time, length));
    if (m_mode != WrapMode::PingPong) return static_cast<float>(m_time);
    // There and back is one period: with a length of 2, a time of 3 is on the way back, at 4 - 3 =
    // 1.
    const double there = std::fmod(m_time, 2 * length);
    return static_cast<float>(there < length ? there : 2 * length - there);
}

float AnimationPlayer::GetNormalizedTime() const {
    return !m_clip || m_clip->GetLength() <= 0 ? 0 : ClipTime() / m_clip->GetLength();
}

void AnimationPlayer::Evaluate() {
    Advance();
    if (m_clip) m_isSeen = true;
    // Stop settles too, so from here on there is a clip.
    if (m_isSettled) return;
    // After 0.1 of 0.4 seconds the share is 0.25. A fade of 0 gives 1 without dividing.
    const float share = m_fadeTime < m_fade ? static_cast<float>(m_fadeTime) / m_fade : 1;
    m_pose.Apply(ClipTime(), share);
    // From here on others may move what the clip has moved.
    m_isSettled = IsAtEnd() && share >= 1;
}

void AnimationPlayer::Run() {
    // By index: a component that is moved may show or hide others.
    for (std::size_t i = 0; i < Players().size(); ++i)
        Guarded("animating", [&] { Players()[i]->Evaluate(); });

    // The list is emptied first: an operation may start or stop clips, which notes new calls.
    // Those wait for the next frame instead of changing the list under this loop.
    for (const DueCall& due : std::exchange(DueCalls(), {})) {
        if (!due.object || !due.object->IsActive()) continue;
        if (!due.object->Call(due.event->call, due.event->value))
            Console::Error(fmt::format("{}: {} offers no operation {}", due.clip->GetPath(),
                                       due.object->GetName(), due.event->call));
    }
}

}  // namespace engine
