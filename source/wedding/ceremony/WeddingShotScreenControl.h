#pragma once

#include "wedding/ceremony/WeddingScreenBaseControl.h"

namespace engine {
class Texture;
}

namespace game {

// A camera button over the party: it takes a picture, which the player looks at while everything
// stands still.
class WeddingShotScreenControl : public WeddingScreenBaseControl {
public:
    void Describe(Fields& fields) override;

    static constexpr const char* Template = "Canvas_Shot";

    std::string shotName;
    // A picture is being looked at.
    bool IsShoting() const { return m_isShoting; }
    void Finish();

protected:
    void RemoveListeners() override;
    void InitControl() override;
    void OnButtonClick(FNButton& button) override;

private:
    void Shot();
    static std::shared_ptr<Texture> TakePicture();

    Ref<SceneObject> m_ShotButton, m_CenterObj;
    Ref<Image> m_Picture;
    bool m_isShoting = false;
};

}  // namespace game
