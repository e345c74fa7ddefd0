#pragma once

#include "engine/ioc/Command.h"
#include "online/images/RemoteImageService.h"
#include "social/friends/RelationshipStateModel.h"

namespace game {

// Fetches the friends' pictures, so that they are there when somebody shows them.
class HandleRelationshipsUpdateCommand : public Command {
public:
    void Inject(Injector& injector) override;
    void Execute() override;

private:
    Ref<RemoteImageService> remoteImageService;
    Ref<RelationshipStateModel> relationshipStateModel;
};

}  // namespace game
