#pragma once

#include "engine/ui/Image.h"
#include "presentation/views/GameView.h"

namespace game {

class HairSalonFindBugView;

// A small guest in the hair. It runs about in a way of its own until a finger catches it.
class HairSalonBug1View : public GameView {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

    void onClickHandler();

private:
    void StartRunning();
    void randomRun();
    static glm::vec3 getRandomPos();
    void bug3Move(float x);
    void dieEnd();

    static constexpr float hzTime = 0.1f;  // for a picture of its walk

    Ref<Image> bug;
    std::shared_ptr<Sprite> sp1, sp2, dieSp;
    Ref<HairSalonFindBugView> bugPanel;
    Ref<SceneObject> ps;  // seen when it is caught
    int index = 1;        // of its way to run, 1 to 4
    float countTime = 0;
    int spIndex = 1;
    bool isDead = false;
    glm::vec2 bug2Pos{0};  // where it began
};

}  // namespace game
