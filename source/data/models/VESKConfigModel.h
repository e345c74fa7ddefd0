#pragma once

#include <vector>

#include "data/models/ConfigModel.h"
#include "data/models/VESKConfigData.h"

namespace game {

// The framework's configuration.
class VESKConfigModel : public ConfigModel<VESKConfigData> {
public:
    // Those of the row "Bindings"; none where there is no such row.
    std::vector<BindingData> GetBindings() const {
        const VESKConfigData* row = FindConfig("Bindings");
        return row ? row->bindings : std::vector<BindingData>();
    }
};

}  // namespace game
