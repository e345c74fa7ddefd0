#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "core/logging/Debugger.h"
#include "data/database/IGameDB.h"
#include "data/models/SyncSignals.h"
#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"

namespace game {

// The base of the models of configuration tables: holds all rows of T's table, read-only, and loads
// them again when a sync changed the table. Rows are handed out as copies.
template <std::derived_from<IConfigData> T>
class ConfigModel : public Object {
public:
    void Inject(Injector& injector) override {
        injector(_gameDB);
        injector(syncConfigsSignal);
    }
    void OnInjected() override { Init(); }

    void Init() {
        _class = ClassName();
        _loggerModule = CoreLogger::RegisterModule(_class);
        Load();
        syncConfigsSignal->AddListener(this, &ConfigModel::OnConfigSync);
    }

    bool Load() {
        _configs = _gameDB->template LoadConfig<T>();
        const std::size_t shown = std::min(_configs.size(), _maxLogItems);
        std::string text = fmt::format("LOAD CONFIG ({}) got {} configs:", _class, _configs.size());
        for (std::size_t i = 0; i < shown; ++i) text += "\n" + _configs[i].ToLogString();
        if (shown < _configs.size())
            text += fmt::format(
                "\n.... (Reached maximum items to display. Displayed {} items out of {})", shown,
                _configs.size());
        Console::Log(text);
        return true;
    }

    std::vector<T> GetAllConfigs() const { return _configs; }
    // An unknown id is an error.
    T GetConfig(const std::string& id) const {
        const T* config = FindConfig(id);
        Debugger::Assert(
            config != nullptr,
            _class + ".GetConfig(id) - Request for config data with illegal id: " + id);
        return *config;
    }

protected:
    // The first row with that id; null when there is none.
    const T* FindConfig(const std::string& id) const {
        const auto found = std::find_if(_configs.begin(), _configs.end(),
                                        [&](const T& row) { return row.GetId() == id; });
        return found == _configs.end() ? nullptr : &*found;
    }

    Ref<IGameDB> _gameDB;
    Ref<SyncConfigsSignal> syncConfigsSignal;
    std::string _class;
    int _loggerModule = 0;
    std::vector<T> _configs;

private:
    static constexpr std::size_t _maxLogItems = 25;

    void OnConfigSync(const std::vector<std::string>& affectedTables) {
        if (std::count(affectedTables.begin(), affectedTables.end(), T().GetTableName())) Load();
    }
};

}  // namespace game
