#pragma once

#include <vector>

#include "beauty/hairsalon/HairSalonBaseItem.h"
#include "beauty/hairsalon/HairSalonPaoWater.h"

namespace game {

// A tool that is done when it has worked on every spot of the hair. The spots lie on the hair, not
// on the panel with the tools, and are seen as long as the tool is.
class HairSalonSpotItem : public HairSalonBaseItem {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    void OnFNDragStart(const PointerEvent& event) override;
    void OnFNDragMove(const PointerEvent& event) override;
    void OnFNDragEnd(const PointerEvent& event) override;
    Ref<Transform> FindPlace() const override { return paoWaterParent; }
    virtual void BeginUse() {}
    // For each spot, whenever the tool has moved.
    virtual void Work(HairSalonPaoWater& spot) = 0;
    // Lets what comes out of the tool take the tool's own place, or takes it away.
    void ShowStream(bool show);
    // Counts a spot that is done. True at the last one: the tool returns then, although the finger
    // is still down.
    bool HasDoneAll();

    Ref<Transform> paoWaterParent;
    std::vector<Ref<HairSalonPaoWater>> paoWaterList;
    bool m_Finished = false;
    Ref<SceneObject> moveTarget;  // the stream; none for some

private:
    int paoLen = 0, m_Done = 0;  // spots
};

}  // namespace game
