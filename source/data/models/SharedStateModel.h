/*
 * Keeps a table's rows in memory next to a map of those still waiting to be written. A save puts
 * its row into the map first, then tries to write the whole map, and what was written drops out.
 * Each load starts from the database and puts the waiting rows on top, so a reload doesn't undo
 * them.
 */
#pragma once

#include <algorithm>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/logging/Masked.h"
#include "data/database/IGameDB.h"
#include "data/database/PlayerInfoService.h"
#include "data/models/SyncSignals.h"
#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"
#include "engine/resource/Unsaved.h"

namespace game {

// The base of the models of shared-state tables: holds all rows of T's table, saves one at a time,
// and loads them again after that and when a sync changed the table. Rows are handed out as copies.
// One that can't be saved lies over the stored ones until there is room again.
template <std::derived_from<ISharedData> T>
class SharedStateModel : public Object {
public:
    void Inject(Injector& injector) override {
        injector(_gameDB);
        injector(syncSharedStateSignal);
    }
    void OnInjected() override { Init(); }

    // The table is registered before the first load reads it, and the listener is added last, when
    // the rows are in place.
    void Init() {
        _class = ClassName();
        _gameDB->RegisterAndInitSharedState(T().GetTableName());
        Load();
        ValidateInit();
        syncSharedStateSignal->AddListener(this, &SharedStateModel::OnSharedStateSync);
    }

    bool Load() {
        _sharedStateItems = _gameDB->template LoadSharedState<T>();
        for (const auto& [id, row] : _unsaved) LayOver(row);
        std::string text = fmt::format("LOAD SHAREDSTATE ({}) got {} sharedStates:", _class,
                                       _sharedStateItems.size());
        for (const T& row : _sharedStateItems) text += "\n" + row.ToLogString();
        Console::Log(Masked(text));
        return true;
    }
    virtual bool ValidateInit() { return true; }

    // True means that this row was written, even if others still wait. If A is waiting and B is
    // saved, B's success gives true, and Load lays A over the stored rows again.
    bool Save(const T& shared) {
        const std::string id = shared.GetId();
        // A newer version of a waiting row replaces the older one, so only the latest is written.
        _unsaved.insert_or_assign(id, shared);
        SaveMissing();
        if (!_unsaved.contains(id)) return Load();
        LayOver(_unsaved.at(id));
        return false;
    }
    bool DeleteSharedState(const T& shared) {
        // Erased before Load, which would otherwise bring the row back. A row that was never
        // stored counts as deleted too.
        const bool wasUnsaved = _unsaved.erase(shared.GetId()) > 0;
        return (_gameDB->DeleteSharedState(shared) || wasUnsaved) && Load();
    }
    void OnClearSharedState() {
        _unsaved.clear();
        _sharedStateItems.clear();
        _gameDB->template ClearSharedStateData<T>();
    }

    std::vector<T> GetAllSharedState() const { return _sharedStateItems; }
    // Changes to the returned copy reach the model only through Save.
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
    // Whether nothing is missing any more.
    bool SaveMissing() {
        // Tries all the waiting rows, not just the newest, and drops each one that the database
        // accepts.
        std::erase_if(_unsaved,
                      [this](const auto& row) { return _gameDB->UpdateSharedState(row.second); });
        _player = PlayerInfoService().PlayerId();
        const std::string table = T().GetTableName();
        if (_unsaved.empty())
            Unsaved::Remove(table);
        else
            Unsaved::Add(table, [self = Ref<SharedStateModel>(this)](auto&) {
                // A self that has become empty answers true, as there is no model left to save
                // for.
                return !self || self->SaveMissing();
            });
        return _unsaved.empty();
    }

    // Replaces the row with the same id in its place, or appends it when there is none, so an id
    // isn't doubled.
    void LayOver(const T& row) {
        const auto stored =
            std::find_if(_sharedStateItems.begin(), _sharedStateItems.end(),
                         [id = row.GetId()](const T& one) { return one.GetId() == id; });
        if (stored == _sharedStateItems.end())
            _sharedStateItems.push_back(row);
        else
            *stored = row;
    }

    void OnSharedStateSync(const std::vector<std::string>& affectedTables) {
        if (!std::count(affectedTables.begin(), affectedTables.end(), T().GetTableName())) return;
        // Another player has taken over.
        if (_player != PlayerInfoService().PlayerId()) _unsaved.clear();
        // Runs after the check of the player, so that one player's waiting rows aren't laid over
        // another's. Before the first save _player is empty, but then no row is waiting either.
        Load();
        ValidateAfterSync();
    }

    std::map<std::string, T> _unsaved;  // by id
    std::string _player;                // whose these are
};

}  // namespace game
