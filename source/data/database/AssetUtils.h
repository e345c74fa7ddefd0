#pragma once

#include <string>

#include "core/Namespace.h"

namespace game {

class AssetUtils {
public:
    // Copies a file that came with the game to a place where it can be written. Reading it out of
    // an application package may take 8 seconds at most.
    static bool CopyStreamingAssetsFile(const std::string& streamingAssetsfileRelativePath,
                                        const std::string& destinationFilePath);
    // Shipped files lie in the package one by one: there is no archive to open.
    static void UnzipAndroidStreamingAsset() {}
};

}  // namespace game
