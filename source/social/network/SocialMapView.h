#pragma once

#include <string>

#include "online/images/RemoteImageService.h"
#include "online/sync/ISyncService.h"
#include "presentation/views/GameView.h"
#include "social/accounts/SocialStateModel.h"
#include "social/friends/RelationshipStateModel.h"

namespace game {

// Puts pictures of people on a map. The map's own component knows where a level lies.
class IMapImagesDisplayer {
public:
    virtual ~IMapImagesDisplayer() = default;
    // The same person may come again, with another level or picture. The player has no friend's id.
    virtual void DisplayImageForLevel(int level, const std::shared_ptr<Texture>& image,
                                      const std::string& friendId) = 0;
};

// Shows on a map how far the player and her friends have come, by their pictures.
class SocialMapView : public GameView {
public:
    void Inject(Injector& injector) override;

    void ShowImagesOnMap();

protected:
    void OnRegister() override;
    void AddListeners() override;

private:
    void OnRelationshipsUpdated();
    void OnSocialImageReady(const std::string&) {}
    void ShowPlayer();
    void ShowFriends();
    Routine ShowImage(std::string address, int level, std::string friendId);

    Ref<RemoteImageService> remoteImageService;
    Ref<SocialStateModel> socialStateModel;
    Ref<RelationshipStateModel> relationshipStateModel;
    Ref<RelationshipsUpdateSignal> relationshipsUpdateSignal;
    Ref<SocialImageReadySignal> socialImageReadySignal;
    Ref<ISyncService> syncService;
    Ref<IMapImagesDisplayer> _mapUI;
};

}  // namespace game
