#pragma once

#include "data/models/VESKConfigModel.h"
#include "engine/ioc/Command.h"

namespace game {

// The first command of the start-up: binds the services that the game's configuration names, and
// one that does nothing for each of the others.
class LoadBindingsCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    void LoadBinding(const BindingData& binding);
    void LoadNullBindings();

    Ref<VESKConfigModel> veskConfigModel;
};

}  // namespace game
