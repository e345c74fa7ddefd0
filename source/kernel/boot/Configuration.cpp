/*
 * Reads the kernel's configuration documents and sets the logger thresholds from one of them.
 * GetConfiguration merges the copies of a document and keeps the result in s_config until
 * ForgetConfigurations, so a changed document isn't seen before that.
 */
#include <map>

#include "core/logging/CoreLogger.h"
#include "core/logging/ModuleLog.h"
#include "kernel/boot/GameApplication.h"

// The kernel's configuration documents.
namespace game {
namespace {

const ModuleLog Log(LoggerModules::GameApplication);

std::map<std::string, DataElement> s_config;

}  // namespace

void GameApplication::ForgetConfigurations() {
    s_config.clear();
}

DataElement GameApplication::GetConfiguration(const std::string& id) {
    const std::string path = "Config/" + (id.empty() ? s_defaultConfigName : id);
    if (const auto known = s_config.find(path); known != s_config.end()) return known->second;
    const auto copies = LoadCascadingFrameworkResource<TextResource>(path);
    // Not kept: a document that is missing now is looked for again at the next call.
    if (copies.empty()) return DataElement::Null();
    DataElement root = DataElement::Parse(copies.front()->GetText());
    // The first copy is the base, and the later ones are merged into it in the order they were
    // found.
    for (std::size_t i = 1; i < copies.size(); ++i)
        root.Merge(DataElement::Parse(copies[i]->GetText()));
    return s_config[path] = root;
}

void GameApplication::LoadLoggerConfig() {
    const DataElement doc = GetConfiguration("logger");
    if (doc.IsNull()) return;
    const std::string defaultName(CoreLogger::DefaultModuleName);
    const int threshold = doc.ContainsKey(defaultName)
                              ? CoreLogger::Severity::ParseSeverity(doc[defaultName].ToString())
                              : 0;
    Log.Debug(
        "/////////////////////////// setting logger thresholds "
        "////////////////////////");
    // The default goes to every module first, so that the document's own entries below can
    // override it.
    for (const std::string& name : CoreLogger::Modules()) CoreLogger::SetThreshold(name, threshold);
    CoreLogger::SetThreshold(threshold);
    for (const auto& [name, severity] : doc.GetDataPairs())
        CoreLogger::SetThreshold(name, CoreLogger::Severity::ParseSeverity(severity.ToString()));
}

}  // namespace game
