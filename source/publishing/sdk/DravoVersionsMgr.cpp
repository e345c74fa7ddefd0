/*
 * Finds a package by its version file; "DravoSplash" and "DravoSplash.enginepackage" lead to the
 * same path.
 */
#include "publishing/sdk/DravoVersionsMgr.h"

#include "publishing/sdk/DravoUtils.h"

namespace game {

bool DravoVersionsMgr::IsPackageExist(const std::string& name) {
    const std::string ending = ".enginepackage";
    return DravoUtils::ReadStreamingAssetsFile(
               "dravo/versions/" + name.substr(0, name.find(ending)) + ending + ".version.txt")
        .has_value();
}

}  // namespace game
