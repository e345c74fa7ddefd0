#pragma once

#include "characters/FNCharacterManager.h"
#include "engine/animation/Animation.h"

namespace game {

// One shot of the ceremony's film: its animation moves two places, from one of which the main
// camera looks at the other. When the shot is over, its object is gone. Without an animation that
// is at once.
class WeddingMainCameraControl : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;

private:
    void PlaceCamera();

    Ref<Transform> m_CameraPosition, m_CameraTarget;
    bool m_follow = true;
    Ref<Animation> m_animation;
    float m_length = 0, m_time = 0;
};

// A guest whose eyes follow the bride while she passes, and who claps for the couple.
class GuestLookAtBride : public GameView {
public:
    void Inject(Injector& injector) override;
    Routine Play();
    void Clap();

protected:
    void AddListeners() override;

private:
    void TurnHead(const glm::vec3& bride);

    Ref<FNCharacterManager> m_characters;
    glm::vec3 m_originAngles{0};
    Ref<Transform> m_neck;
    float m_headTurn = 0;
};

// The ring that the groom puts on the bride's finger. Its animation leads it there with his hand;
// then it stays.
class BindRingOnBride : public GameView {
public:
    void Inject(Injector& injector) override;

protected:
    void AddListeners() override;

private:
    Routine BindRing();

    Ref<FNCharacterManager> m_characters;
};

}  // namespace game
