/*
 * Runs through the friends in RelationshipStateModel and asks RemoteImageService for their
 * pictures. The returned values are not used; the calls are made for the cache alone.
 */
#include "social/friends/HandleRelationshipsUpdateCommand.h"

#include "engine/ioc/Injector.h"

namespace game {

void HandleRelationshipsUpdateCommand::Inject(Injector& injector) {
    injector(remoteImageService);
    injector(relationshipStateModel);
}

void HandleRelationshipsUpdateCommand::Execute() {
    Console::Log("HandleRelationshipsUpdageCommand.Execute - Updating all images");
    for (const RelationshipStateData& one : relationshipStateModel->GetAllSharedState()) {
        const std::string url = relationshipStateModel->GetFriendImage(one.id);
        // Friends without a picture have an empty address, which is not worth a request.
        if (url.empty()) continue;
        Console::Log("HandleRelationshipsUpdateCommand - Adding image to cache...");
        remoteImageService->getCachedWWW(url);
    }
}

}  // namespace game
