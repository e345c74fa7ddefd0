#pragma once

#include "characters/FNCharacterManager.h"
#include "presentation/views/GameView.h"

namespace game {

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

    Ref<FNCharacterManager> mCharacterMgr;
    glm::vec3 mOriginLocalAngle{0};
    Ref<Transform> m_neck;
    float m_headTurn = 0;
};

}  // namespace game
