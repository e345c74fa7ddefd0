#pragma once

#include "beauty/hairsalon/HairSalonSignals.h"
#include "engine/ui/Image.h"
#include "presentation/views/GameView.h"

namespace game {

// A spot of the hair, as one of the tools sees it: it gets foam, is rinsed or is dried, once, when
// the tool has moved over it for long enough.
class HairSalonPaoWater : public GameView {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void OnFrame() override;

    // For each movement of a tool with that tip. The foam is reported with the tool's number.
    void testShowPaoHit(const Transform& trigger, int tool);
    void testClearPaoHit(const Transform& trigger);
    void testClearWaterHit(const Transform& trigger);
    void stopWaterShake() { waterInShake = false; }

    Transform& waterRect() const { return water->GetTransform(); }

private:
    bool IsUnder(const Transform& trigger) const;
    // Adds this frame to the time that a tool has worked; true when that is enough.
    static bool HasWorked(float& time, float needed);
    void showPaoComplete(int tool);
    void showWaterComplete();
    void clearWaterComplete();

    static constexpr float showPaoNeedTime = 0.3f, clearPaoNeedTime = 0.5f;
    static constexpr float clearWaterNeedTime = 0.8f;

    Ref<HairSalonClearWaterSignal> clearWaterSignal;
    Ref<HairSalonShowPaoSignal> showPaoSignal;
    Ref<HairSalonDyeWaterClearSignal> waterClearSignal;
    Ref<Image> pao, water;
    int index = 1;  // of the drops on the wet hair that dry with it, 1 to 10
    bool hasShowPao = false, hasShowWater = false, hasClearWater = false;
    float showPaotime = 0, clearPaotime = 0, clearWatertime = 0;
    bool waterInShake = false;
    float l = 0;  // for how long the water has been shaken
};

}  // namespace game
