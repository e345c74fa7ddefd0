#pragma once

#include <string>

#include "core/document/DataElement.h"
#include "engine/object/Object.h"

namespace game {

// The settings of the connection to the game server: the configuration document "connection".
class ConfigurationService : public Object {
public:
    void OnInjected() override { Init(); }
    void Init() { _connConfig = ReadConnection(); }
    // The document itself; the Null node when there is none, or none that can be read: the game
    // starts all the same.
    static DataElement ReadConnection();

    // Stands for what the document lacks.
    static constexpr const char* Missing = "N/A";
    std::string GetConfigParam(const std::string& key) const;
    std::string GetServerUrl() const { return GetConfigParam("server"); }

private:
    DataElement _connConfig;
};

}  // namespace game
