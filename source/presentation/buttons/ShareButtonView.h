#pragma once

#include "data/models/GeneralParameterConfigModel.h"
#include "engine/object/Operations.h"
#include "kernel/services/INetworkCheck.h"
#include "kernel/services/IShareService.h"
#include "presentation/views/GameView.h"

namespace game {

// Offers the game to the player's friends, with the texts of the general parameters.
class ShareButtonView : public MainView {
public:
    void Inject(Injector& injector) override;
    void Offer(Operations& operations) override;

    void OnClick();

private:
    Ref<IShareService> shareService;
    Ref<GeneralParameterConfigModel> generalParameterConfigModel;
    Ref<INetworkCheck> networkCheck;
};

}  // namespace game
