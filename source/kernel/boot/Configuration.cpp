#include <map>

#include "core/logging/CoreLogger.h"
#include "core/logging/ModuleLog.h"
#include "kernel/boot/GameApplication.h"

// The kernel's configuration documents.
namespace game {
namespace {

const ModuleLog Log(LoggerModules::GameApplication);

std::map<std::string, DataElement>& Documents() {
    static std::map<std::string, DataElement> documents;
    return documents;
}

}  // namespace

void GameApplication::ForgetConfigurations() {
    Documents().clear();
}

DataElement GameApplication::GetConfiguration(const std::string& id) {
    const std::string path = "Config/" + (id.empty() ? s_defaultConfigName : id);
    if (const auto known = Documents().find(path); known != Documents().end()) return known->second;
    const auto copies = LoadCascadingFrameworkResource<TextResource>(path);
    if (copies.empty()) return DataElement::Null();
    DataElement root = DataElement::Parse(copies.front()->GetText());
    for (std::size_t i = 1; i < copies.size(); ++i)
        root.Merge(DataElement::Parse(copies[i]->GetText()));
    return Documents()[path] = root;
}

void GameApplication::LoadLoggerConfig() {
    const DataElement document = GetConfiguration("logger");
    if (document.IsNull()) return;
    const std::string defaultName(CoreLogger::DefaultModuleName);
    const int threshold =
        document.ContainsKey(defaultName)
            ? CoreLogger::Severity::ParseSeverity(document[defaultName].ToString())
            : 0;
    Log.Debug(
        "/////////////////////////// setting logger thresholds "
        "////////////////////////");
    for (const std::string& name : CoreLogger::Modules()) CoreLogger::SetThreshold(name, threshold);
    CoreLogger::SetThreshold(threshold);
    for (const auto& [name, severity] : document.GetDataPairs())
        CoreLogger::SetThreshold(name, CoreLogger::Severity::ParseSeverity(severity.ToString()));
}

}  // namespace game
