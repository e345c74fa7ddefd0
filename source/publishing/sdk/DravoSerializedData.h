#pragma once

#include <memory>
#include <string>

#include "core/Namespace.h"
#include "engine/object/Fields.h"

namespace game {

// Facts of the build that is running, from the resource of that name.
class DravoSerializedData {
public:
    // None while the resource can't be loaded.
    static std::shared_ptr<const DravoSerializedData> Instance();
    static void Reset();

    void Describe(Fields& fields);
    std::string ToString() const;

    std::string engineVersion;
    std::string productName;
    std::string bundleIdentifier;
    std::string bundleVersion;
    std::string androidBundleVersionCode;
    std::string dravoVersion;
    std::string buildTime;
    std::string engineScriptingBackend;
};

}  // namespace game
