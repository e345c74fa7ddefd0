#pragma once

#include <optional>
#include <string>

#include "engine/object/Ref.h"
#include "publishing/sdk/IDravoService.h"

namespace game {

// The SDK's configuration from its server.
class IDravoExternalConfiguration : public IDravoService {
public:
    virtual bool Setup() = 0;
    virtual std::optional<std::string> GetExperimentGroup() = 0;
    virtual Ref<IDravoExternalConfiguration> GetImplementation() = 0;
};

}  // namespace game
