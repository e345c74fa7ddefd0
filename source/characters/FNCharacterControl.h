#pragma once

#include "characters/FNCharacterAnimation.h"
#include "characters/FNCharacterBoneControl.h"
#include "characters/FNCharacterDress.h"
#include "characters/FNCharacterTouch.h"
#include "characters/GameShadow.h"
#include "engine/physics/CapsuleCollider.h"
#include "game/data/GameData.h"

namespace game {

// The bride, the groom or the flower girl: the top of the character's object, with everything that
// belongs to it.
class FNCharacterControl : public Component {
public:
    // With a body and no clothes yet. None when the character's template is missing.
    static Ref<FNCharacterControl> CreateCharacter(GameCharacterID id, Transform* parent);

    void OnCreate() override;
    void OnFirstFrame() override;

    GameCharacterID CharacterID = GameCharacterID::None;

    const Ref<FNCharacterAnimation>& Animation() const { return m_animation; }
    const Ref<FNCharacterDress>& Dress() const { return m_dress; }
    const Ref<FNCharacterBoneControl>& Bone() const { return m_bone; }
    // Made when first asked for.
    Ref<GameShadow> Shadow();

    // With its shadow.
    void SetActive(bool active);
    // To the middle of the world, as it stood when it was made.
    void SetDefaultPositon();
    // Flat on the ground, below the character's main bone.
    void InitShadow();
    void SetLayer(int layer);

    // Where clips put a character beside its object, what can be touched goes along.
    void FollowBody();
    // Plays the clip of the part that the pointer is on; false when it isn't on the character.
    bool PlayTouch();
    bool IsTouch() const;

private:
    Ref<FNCharacterAnimation> m_animation;
    Ref<FNCharacterDress> m_dress;
    Ref<FNCharacterTouch> m_touch;
    Ref<FNCharacterBoneControl> m_bone;
    Ref<GameShadow> m_shadow;
    Ref<CapsuleCollider> m_collider;
    glm::quat m_startRotation{1, 0, 0, 0};
};

}  // namespace game
