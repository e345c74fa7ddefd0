#pragma once

#include <memory>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/AnimationPose.h"
#include "engine/object/Component.h"

namespace engine {

// What plays clips on its object and everything below it. A frame sets all poses, then makes the
// calls of the clips: each exactly once when its time comes, also when a frame jumps over several
// or another clip takes over in that very frame.
class AnimationPlayer : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

    // The clip that plays or has come to its end; none after Stop.
    const std::shared_ptr<const AnimationClip>& GetCurrentClip() const { return m_clip; }
    // How far it has come in its present round, from 0 to 1.
    float GetNormalizedTime() const;
    // False when it has come to its end.
    bool IsPlaying() const;
    // The pose stays as it is.
    void Stop();
    // Shows what plays as it is at this moment, without passing over any longer: for a picture that
    // is taken now.
    void Settle();

    float GetSpeed() const { return m_speed; }
    void SetSpeed(float speed) { m_speed = speed; }

    // The frame loop's step.
    static void Run();

protected:
    // From the beginning, passing over from the present pose in so many seconds; but at once while
    // nobody has seen that pose.
    void Start(std::shared_ptr<const AnimationClip> clip, WrapMode mode, float clipSpeed,
               float fade);
    void SetClipSpeed(float speed) { m_clipSpeed = speed; }
    // What is shown belongs to something else: the next clip doesn't pass over from it.
    void Forget() { m_isSeen = false; }
    // Shows one pose at once and ends what plays.
    void Show(const std::shared_ptr<const AnimationClip>& clip, float time);

private:
    double Now() const;
    // Brings the clip's time up to this frame and notes the calls that are due.
    void Advance();
    void NoteCalls(double from, double to) const;
    float ClipTime() const;
    bool IsAtEnd() const;
    void Evaluate();

    float m_speed = 1;
    // Popups move also while the game's clock stands.
    bool m_realTime = false;

    AnimationPose m_pose;
    std::shared_ptr<const AnimationClip> m_clip;
    WrapMode m_mode = WrapMode::Once;
    float m_clipSpeed = 1;
    bool m_isShown = false;  // since OnEnable
    bool m_isSeen = false;   // a clip has shown a pose since then
    double m_lastNow = 0;
    double m_time = 0;  // since its start, through all rounds
    double m_calledUntil = 0;
    float m_fade = 0;  // seconds
    double m_fadeTime = 0;
    bool m_isSettled = true;  // the last pose is there: nothing more to do
};

}  // namespace engine
