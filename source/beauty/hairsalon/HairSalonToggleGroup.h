#pragma once

#include <vector>

#include "beauty/hairsalon/HairSalonSignals.h"
#include "game/ui/FNButton.h"

namespace game {

// Shows one of the last two steps: 0 the bottles, 1 the combs.
class HairSalonToggleBtn : public FNToggleButton {
public:
    void Describe(Fields& fields) override;
    void Inject(Injector& injector) override;
    void UpdateSprite() override;

protected:
    void AddListeners() override;
    void OnButtonClick() override;

private:
    void toggleChangeHandler(int _index, bool _ison);

    Ref<HairSalonToggleChangeSignal> toggleChangeSignal;
    Ref<HairSalonToNextStepSignal> toNextStepSignal;
    int index = 0;
    Ref<Image> m_icon;
    std::shared_ptr<Sprite> m_Selected, m_UnSlected;
};

// The two buttons together.
class HairSalonToggleGroup : public Component {
public:
    void Describe(Fields& fields) override;

    // Keeps fingers off.
    void setlock(bool b) { img->SetActive(b); }
    void onByIndex(int index, bool isOn);

private:
    std::vector<Ref<HairSalonToggleBtn>> toggleList;
    Ref<SceneObject> img;
};

}  // namespace game
