#pragma once

#include "beauty/spa/SpaDragButton.h"

namespace game {

// The needle pops the pimples, the swab takes away what is left; each works on every pimple once,
// in any order.
class SpaPimpleButton : public SpaDragButton {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

protected:
    void OnButtonPress(bool press) override;
    void BeginUse() override;
    void Use() override;
    void EndUse() override;

private:
    void Treat(int pimple);

    std::shared_ptr<Texture> canvasMask;
    std::shared_ptr<FenuMakeupPattern> m_Patten;
    SpaCategory m_category = SpaCategory::Pimple;
    bool m_Finished = false;
};

}  // namespace game
