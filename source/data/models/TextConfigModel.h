#pragma once

#include <string>

#include "data/models/ConfigModel.h"
#include "data/models/SettingsStateModel.h"

namespace game {

// One text in one language.
struct TextConfigData : IConfigData {
    std::string id;
    std::string key;
    std::string value;
    std::string lang;

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "text_config"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

// Texts by key, in the language of the settings.
class TextConfigModel : public ConfigModel<TextConfigData> {
public:
    void Inject(Injector& injector) override {
        ConfigModel::Inject(injector);
        injector(settings);
    }
    // The key itself when there is no such text.
    std::string GetText(const std::string& key) const;

private:
    Ref<SettingsStateModel> settings;
};

}  // namespace game
