#pragma once

#include "engine/ui/Text.h"
#include "presentation/views/GameView.h"

namespace game {

class GameGoldModel;

// A bag that shows the player's gold.
class SceneGoldPlayControl : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;

    // That of the current scene; none where it has none.
    static Ref<SceneGoldPlayControl> Instance();
    // A new one under the interface's camera.
    static Ref<SceneGoldPlayControl> Create();

    // The number that is shown.
    int mCurGold() const { return _mGold; }
    void SetmCurGold(int gold);
    void SetpanleLoclPosition(const glm::vec2& position);

protected:
    void AddListeners() override;

private:
    Routine ShowStored();

    Ref<GameGoldModel> mGoldModel;
    Ref<Text> m_GoldCount;
    Ref<SceneObject> m_Glod;
    Ref<Transform> m_Panel;
    Ref<Transform> m_FlyTextPos;
    glm::vec3 mGoldOriginPos{0};
    int _mGold = 0;
    int _mRealGold = 0;
};

}  // namespace game
