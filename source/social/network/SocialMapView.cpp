/*
 * Starts a routine for each person, which fetches the picture and hands it to the map's component
 * with the level reached. Registering shows the player and the friends; a later update of the
 * relationships shows the friends anew.
 */
#include "social/network/SocialMapView.h"

#include "engine/ioc/Injector.h"

namespace game {

void SocialMapView::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(remoteImageService);
    injector(socialStateModel);
    injector(relationshipStateModel);
    injector(relationshipsUpdateSignal);
    injector(socialImageReadySignal);
    injector(syncService);
}

void SocialMapView::OnRegister() {
    GameView::OnRegister();
    // Looked up before the first pictures are asked for, as ShowImage drops them without it. When
    // it is missing, the error is logged and the view carries on without showing any.
    _mapUI = GetComponent<IMapImagesDisplayer>();
    if (!_mapUI)
        Console::Error("Cannot find a behaviour implementing the map images displayer interface");
    ShowImagesOnMap();
}

void SocialMapView::AddListeners() {
    relationshipsUpdateSignal->AddListener(this, &SocialMapView::OnRelationshipsUpdated);
    socialImageReadySignal->AddListener(this, &SocialMapView::OnSocialImageReady);
}

void SocialMapView::ShowImagesOnMap() {
    ShowPlayer();
    ShowFriends();
}

void SocialMapView::OnRelationshipsUpdated() {
    Console::Log("MapView.OnRelationshipsUpdated triggered - Attempt to display friends images");
    // An update that comes while the object is inactive is skipped, not kept for later.
    if (GetObject().IsActive()) ShowFriends();
}

// The empty id tells the map that this is the player; friends come with their own.
void SocialMapView::ShowPlayer() {
    if (socialStateModel->HasProfileImage())
        StartRoutine(ShowImage(socialStateModel->GetProfileImage()->value,
                               syncService->GetMaxProgress(), ""));
}

void SocialMapView::ShowFriends() {
    Console::Warning(fmt::format("MapPlayerView: Getting list of friends. Friend count {}",
                                 relationshipStateModel->GetFriendCount()));
    Console::Warning("MapPlayerView: Showing image thumbnails of friends per level");
    for (const RelationshipStateData& one : relationshipStateModel->GetAllSharedState())
        StartRoutine(ShowImage(relationshipStateModel->GetFriendImage(one.id),
                               relationshipStateModel->GetFriendMaxLevel(one.id), one.id));
}

// The texts are taken by value because the routine outlives the call: after the co_yield, a
// reference to the caller's string could dangle.
Routine SocialMapView::ShowImage(std::string address, int level, std::string friendId) {
    if (address.empty()) co_return;
    const std::shared_ptr<RemoteImage> image = remoteImageService->getCachedWWW(address);
    co_yield image;
    // Level 0 shows nothing even when the picture is there; level 1 is the first to be shown.
    if (image->Picture() && level > 0 && _mapUI)
        _mapUI->DisplayImageForLevel(level, image->Picture(), friendId);
}

}  // namespace game
