#pragma once

#include <algorithm>
#include <string>

#include "data/models/ConfigModel.h"
#include "engine/device/Application.h"

namespace game {

// The base of the tables that give a name of the game's the id that it has in the platform's store.
template <class T>
class StoreConfigModel : public ConfigModel<T> {
public:
    static std::string GetStoreType() {
        return Application::Facts().platform == Platform::Android ? "google" : "ios";
    }

protected:
    // The first row with that name for this store or for all; null when there is none.
    const T* FindByName(const std::string& name) const {
        const auto found = std::ranges::find_if(this->_configs, [&](const T& row) {
            return row.name == name && (row.store == GetStoreType() || row.store == "all");
        });
        return found == this->_configs.end() ? nullptr : &*found;
    }
};

}  // namespace game
