#pragma once

#include <vector>

#include "beauty/spa/SpaPasteButton.h"
#include "beauty/spa/SpaTrayView.h"

namespace game {

// The second part of the mask: once there is cream on the face and cucumber on both eyes, a tray
// comes for the slices, and then the water.
class SpaMaskControl : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;
    void OnDestroy() override;

    void CheckFaceFinished();
    void ShowNozzel();

private:
    void OnPasted(SpaPasteButton&);
    void OnRemoved(SpaPasteButton&);
    void OfferTray();

    std::string m_TrayTemplate;
    Ref<SpaPlantControl> m_PlantControl;
    Ref<SpaTrayView> m_Tray;
    std::vector<Ref<SpaPasteButton>> m_Cucumbers;
    bool m_finisehd = false;
    int m_Cucumbercount = 0;  // on the eyes
};

}  // namespace game
