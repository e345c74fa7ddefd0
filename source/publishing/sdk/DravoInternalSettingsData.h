#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Fields.h"
#include "engine/resource/Resource.h"

namespace game {

// What the developers' tools keep about the wrapper, in a file "X.sdk.json" below
// DravoUtils::DravoRootPath.
class DravoInternalSettingsData : public Resource {
public:
    void Describe(Fields& fields) { fields("socialGamePackage", socialGamePackage); }
    std::string ToString() const { return "socialGamePackage:" + socialGamePackage; }

    std::string socialGamePackage;
};

}  // namespace game
