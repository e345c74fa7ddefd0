#pragma once

#include "beauty/spa/SpaDragButton.h"

namespace game {

class SpaMaskControl;

// Spreads foam or cream over the face, until every part of it has got some.
class SpaCleanserButton : public SpaDragButton {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

protected:
    void OnButtonPress(bool press) override;
    void BeginUse() override;
    void Use() override;
    void EndUse() override;

private:
    void CheckPoints(const glm::vec2& place);

    std::shared_ptr<Texture> brushMask;   // tells only how wide a stroke is
    std::shared_ptr<Texture> canvasMask;  // the foam or cream on the whole face
    std::shared_ptr<FenuMakeupPattern> m_Patten;
    SpaCategory m_category = SpaCategory::Cleanser;
    Ref<SpaMaskControl> m_MaskControl;
    std::optional<glm::vec2> m_LastPlace;  // of the stroke, while it is on the face
    bool m_finisehd = false;
};

}  // namespace game
