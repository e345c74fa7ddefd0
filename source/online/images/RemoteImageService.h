#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "core/tasks/IRoutineRunner.h"
#include "data/models/AssetData.h"
#include "engine/render/Texture.h"
#include "engine/routine/Operation.h"
#include "engine/routine/Routine.h"

namespace game {

// A picture on its way; a routine can wait for it.
class RemoteImage : public Operation {
public:
    bool IsDone() const override { return m_isDone; }
    // None while it is on its way, and when it can't be had.
    const std::shared_ptr<Texture>& Picture() const { return m_picture; }
    // Why it can't be had.
    const std::string& Error() const { return m_error; }

private:
    friend class RemoteImageService;

    bool m_isDone = false;
    std::shared_ptr<Texture> m_picture;
    std::string m_error;
};

// Loads pictures that didn't come with the game: of players, and of live events. Each is fetched
// once and kept as a file.
class RemoteImageService : public Object {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init();

    // Where the pictures of the game server lie.
    std::string StorageUrl() const;
    // Takes an address (Image) or a name in the storage (ServerImage).
    std::shared_ptr<RemoteImage> LoadRemoteImage(const AssetData& assetData);
    std::shared_ptr<RemoteImage> getCachedWWW(const std::string& url);

private:
    Routine doLoad(std::shared_ptr<RemoteImage> image, std::string url);

    Ref<IRoutineRunner> routineRunner;
    std::string _bucketId;
};

}  // namespace game
