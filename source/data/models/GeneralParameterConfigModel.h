#pragma once

#include <string>

#include "data/models/ConfigModel.h"

namespace game {

// One named value of the table "general_parameter_config".
struct GeneralParameterConfigData : IConfigData {
    std::string id;
    std::string type;  // "string", "int", "float" or "bool"
    std::string value;
    std::string description;

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "general_parameter_config"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

// The application's tunables. Each read names the value that stands in for a parameter that is
// missing, stored as another type or unreadable.
class GeneralParameterConfigModel : public ConfigModel<GeneralParameterConfigData> {
public:
    std::string GetString(const std::string& id, const std::string& defaultValue) const;
    int GetInt(const std::string& id, int defaultValue) const;
    float GetFloat(const std::string& id, float defaultValue) const;
    bool GetBool(const std::string& id, bool defaultValue) const;

private:
    // Null, with a warning, when there is none of that type.
    const std::string* FindValue(const char* operation, const std::string& id,
                                 const std::string& type) const;
};

}  // namespace game
