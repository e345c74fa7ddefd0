#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "core/logging/Masked.h"
#include "data/database/IGameDB.h"
#include "data/models/SyncSignals.h"
#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"

namespace game {

// The base of the models of shared-state tables: holds all rows of T's table, saves one at a time,
// and loads them again after that and when a sync changed the table. Rows are handed out as copies.
template <std::derived_from<ISharedData> T>
class SharedStateModel : public Object {
public:
    void Inject(Injector& injector) override {
        injector(_gameDB);
        injector(syncSharedStateSignal);
    }
    void OnInjected() override { Init(); }

    void Init() {
        _class = ClassName();
        _gameDB->RegisterAndInitSharedState(T().GetTableName());
        Load();
        ValidateInit();
        syncSharedStateSignal->AddListener(this, &SharedStateModel::OnSharedStateSync);
    }

    bool Load() {
        _sharedStateItems = _gameDB->template LoadSharedState<T>();
        std::string text = fmt::format("LOAD SHAREDSTATE ({}) got {} sharedStates:", _class,
                                       _sharedStateItems.size());
        for (const T& row : _sharedStateItems) text += "\n" + row.ToLogString();
        Console::Log(Masked(text));
        return true;
    }
    virtual bool ValidateInit() { return true; }

    bool Save(const T& shared) { return _gameDB->UpdateSharedState(shared) && Load(); }
    bool DeleteSharedState(const T& shared) { return _gameDB->DeleteSharedState(shared) && Load(); }
    void OnClearSharedState() {
        _sharedStateItems.clear();
        _gameDB->template ClearSharedStateData<T>();
    }

    std::vector<T> GetAllSharedState() const { return _sharedStateItems; }
    virtual std::optional<T> GetSharedStateItem(const std::string& id) const {
        const auto found = std::find_if(_sharedStateItems.begin(), _sharedStateItems.end(),
                                        [&](const T& row) { return row.GetId() == id; });
        return found == _sharedStateItems.end() ? std::nullopt : std::optional<T>(*found);
    }
    const std::string& Tag() const { return _class; }

protected:
    // Runs after a sync changed the table.
    virtual bool ValidateAfterSync() { return true; }

    Ref<IGameDB> _gameDB;
    Ref<SyncSharedStateSignal> syncSharedStateSignal;
    std::string _class;
    std::vector<T> _sharedStateItems;

private:
    void OnSharedStateSync(const std::vector<std::string>& affectedTables) {
        if (!std::count(affectedTables.begin(), affectedTables.end(), T().GetTableName())) return;
        Load();
        ValidateAfterSync();
    }
};

}  // namespace game
