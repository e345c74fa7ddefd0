#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/object/Handler.h"
#include "engine/render/Texture.h"
#include "engine/routine/Routine.h"
#include "publishing/shelf/FenuAdIndexData.h"

namespace game {

// Fetches the shelf's index and its icons, and keeps what was good for times without a connection.
// Addresses must be https, except for a server on the device itself.
class FenuAdDownloadManager {
public:
    // Each calls back once; with none when there is nothing to be had.
    static Routine DownloadIndexData(std::string url,
                                     Handler<const std::optional<FenuAdIndexData>&> callback);
    static Routine DownloadImage(std::string url, int version,
                                 Handler<const std::shared_ptr<Texture>&> callback);
};

}  // namespace game
