#pragma once

#include <memory>
#include <string>

#include "engine/animation/Animator.h"
#include "engine/object/Handler.h"
#include "engine/routine/Routine.h"
#include "game/data/FNAnimationData.h"

namespace game {

// Plays the clips of a character with their sounds, one after the other: when one has ended, the
// scene's table names the next.
class FNCharacterAnimation : public Component {
public:
    void OnCreate() override;

    // The clips that can be played. Those of before stay when there is no controller of that name.
    void SetAnimatorController(const std::string& name);
    // Shared, because the character may outlive the scene. A table holds no reference to objects of
    // the scene other than by Ref.
    void SetAnimationData(std::shared_ptr<ISceneAnimationData> table) {
        m_sceneAnimData = std::move(table);
    }
    const std::shared_ptr<ISceneAnimationData>& SceneAnimData() const { return m_sceneAnimData; }

    void PlayAnimation(AnimationPtr clip);
    // For those who wait for the clip's end:
    //     Routine posing = animation->StartPlay(clip);
    //     co_yield posing;
    // Such a clip isn't ended by Stop, nor by the next one.
    Routine StartPlay(AnimationPtr clip);
    // The pose stays.
    void Stop();
    // Stands as the clip begins, within the call: for a picture that is taken now. Nothing follows.
    void Pose(const FNAnimationData& clip);
    // Plays what the table names next, while the character is shown.
    void SwitchAnimation();
    void PlayTouch(CharacterPart part);

    // Whether the table goes on when a clip has ended.
    void SetAutoSwithEnable(bool enable) { m_autoSwitch = enable; }
    void SetSoundEnable(bool enable) { m_soundEnable = enable; }
    void SetStopSound();

    // None, and 0 seconds, for a clip that the controller lacks; that is reported.
    std::shared_ptr<AnimationClip> GetAnimationClip(const std::string& name) const;
    float GetAnimatinClipLength(const FNAnimationData& clip) const;
    // What plays now.
    const AnimationPtr& CurrAnimData() const { return m_currAnimData; }

    // Called with every clip that PlayAnimation starts.
    Handler<const AnimationPtr&> m_OnPlayAnimation;

private:
    Routine PlayClip(AnimationPtr clip, int turn);
    RoutineHandle StartClip(const AnimationPtr& clip);
    void PlaySound(const FNAnimationData& clip);
    Ref<Animator> m_animator;
    std::shared_ptr<ISceneAnimationData> m_sceneAnimData;
    AnimationPtr m_currAnimData;
    RoutineHandle m_playing;
    int m_turn = 0;  // counts the clips, so that one that was overtaken knows it
    bool m_autoSwitch = true;
    bool m_soundEnable = true;
};

}  // namespace game
