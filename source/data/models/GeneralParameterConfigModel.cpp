/*
 * Looks up a named parameter and turns its stored text into the type that the caller asks for.
 * Each getter passes its own type name to FindValue, which checks the row, and then copies or
 * parses the text it gets back. Nothing is cached here, so a reload of the rows shows in the next
 * read.
 */
#include "data/models/GeneralParameterConfigModel.h"

#include "core/document/NumberText.h"

namespace game {

void GeneralParameterConfigData::Describe(Fields& fields) {
    fields("id", id);
    fields("type", type);
    fields("value", value);
    fields("description", description);
}

std::string GeneralParameterConfigData::ToLogString() const {
    return fmt::format("GeneralParameterConfigData: Id:{}, Type:{}, Value:{}, Description:{}", id,
                       type, value, description);
}

// The pointer leads into the model's own rows and is good only until the next Load replaces them,
// so callers must use the text at once.
const std::string* GeneralParameterConfigModel::FindValue(const char* operation,
                                                          const std::string& id,
                                                          const std::string& type) const {
    const GeneralParameterConfigData* row = FindConfig(id);
    if (row && row->type == type) return &row->value;
    CoreLogger::LogWarning(
        _loggerModule,
        row ? fmt::format(
                  "{}: called for id=\"{}\" that stored as type={}. Returning default value.",
                  operation, id, row->type)
            : fmt::format("{}: id=\"{}\" not found. Returning default value.", operation, id));
    return nullptr;
}

std::string GeneralParameterConfigModel::GetString(const std::string& id,
                                                   const std::string& defaultValue) const {
    const std::string* value = FindValue("GetString", id, "string");
    return value ? *value : defaultValue;
}

// A row of type "int" with the text "7" gives 7 here, while GetFloat on the same id finds another
// type and gives its default. A text that ParseInt can't read gives the default too, but without
// FindValue's warning.
int GeneralParameterConfigModel::GetInt(const std::string& id, int defaultValue) const {
    const std::string* value = FindValue("GetInt", id, "int");
    return value ? ParseInt(*value).value_or(defaultValue) : defaultValue;
}

float GeneralParameterConfigModel::GetFloat(const std::string& id, float defaultValue) const {
    const std::string* value = FindValue("GetFloat", id, "float");
    return value ? ParseFloat(*value).value_or(defaultValue) : defaultValue;
}

bool GeneralParameterConfigModel::GetBool(const std::string& id, bool defaultValue) const {
    const std::string* value = FindValue("GetBool", id, "bool");
    return value ? ParseBool(*value).value_or(defaultValue) : defaultValue;
}

}  // namespace game
