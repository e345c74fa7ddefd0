#pragma once

#include <algorithm>
#include <exception>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "core/document/JsonText.h"
#include "core/logging/Masked.h"
#include "data/database/IGameDB.h"
#include "data/database/PlayerInfoService.h"
#include "data/models/SyncSignals.h"
#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"
#include "engine/resource/Unsaved.h"

namespace game {

// The base of the models of the player's documents. Models change _data and save it at once; it is
// loaded again when a sync changed it. A document that can't be read is never lost: the model works
// on what could be read of it, and its text is kept beside the one that the next save writes.
template <std::derived_from<IStateData> T>
class StateModel : public Object {
public:
    void Inject(Injector& injector) override {
        injector(_gameDB);
        injector(syncStateSignal);
    }
    void OnInjected() override { Init(); }

    virtual void Init() {
        _class = ClassName();
        _player = PlayerInfoService().PlayerId();
        Console::Log("Name is " + _class);
        _gameDB->RegisterState(T());
        Load();
        ValidateInit();
        syncStateSignal->AddListener(this, &StateModel::OnStateSync);
    }

    bool Load() { return Read().has_value(); }
    virtual bool ValidateInit() { return true; }

    // What can't be saved stays in the model, and is saved when there is room again.
    bool Save() { return SaveAs(Change::New); }
    // For what was only put right in _data. To a sync it counts as changed when it was, unless
    // there was no room for news until now.
    bool SaveCorrection() { return SaveAs(_unsaved.value_or(Change::Correction)); }
    // Saves what is waiting for room. False when there still is none.
    bool SaveWaiting() { return !_unsaved || SaveAs(*_unsaved); }

    // Takes back what couldn't be saved: the document is again the stored one.
    void Revert() {
        Unsaved::Remove(_data.GetStateName());
        _unsaved.reset();
        _stored = StateReading::Failed;
        Load();
        PerformAfterSync();
    }

    // Whether the document could be read, or there is none yet.
    bool IsLoaded() const { return _stored != StateReading::Failed; }

    // A copy.
    T GetState() const { return _data; }

protected:
    // Runs after another document has taken the place of the one in _data: a sync brought it, or it
    // could be read only now.
    virtual void PerformAfterSync() {}

    Ref<IGameDB> _gameDB;
    Ref<SyncStatesSignal> syncStateSignal;
    std::string _class;
    T _data;

private:
    enum class Change { New, Correction };

    bool SaveAs(Change change) {
        const std::string name = _data.GetStateName();
        _player = PlayerInfoService().PlayerId();
        const bool isSaved = TrySave(change);
        _unsaved = isSaved ? std::nullopt : std::optional(change);
        if (isSaved)
            Unsaved::Remove(name);
        else
            Unsaved::Add(name, [self = Ref<StateModel>(this), change](auto&) {
                return !self || self->SaveAs(change);
            });
        return isSaved;
    }

    bool TrySave(Change change) {
        const std::string name = _data.GetStateName();
        if (_stored == StateReading::Done)
            return change == Change::New ? _gameDB->UpdateState(name, ToJson(_data))
                                         : _gameDB->CorrectState(name, ToJson(_data));
        // The stored document may be whole and just out of reach: it is worth more than a change
        // made without it.
        if (_stored == StateReading::Failed) {
            Load();
            if (_stored != StateReading::Failed) PerformAfterSync();
            return false;
        }
        if (!_gameDB->ReplaceState(name, ToJson(_data))) return false;
        _stored = StateReading::Done;
        return true;
    }

    void OnStateSync(const std::vector<std::string>& affectedStateIds) {
        if (!std::count(affectedStateIds.begin(), affectedStateIds.end(), T().GetStateName()))
            return;
        const std::string before = std::exchange(_player, PlayerInfoService().PlayerId());
        if (Read() == StateReading::Unreadable) {
            // A value that doesn't fit stays as it was, unless that was another player's, and goes
            // back to the server so.
            if (before != _player) _data = T();
            _gameDB->LoadState(_data);
            Save();
        }
        PerformAfterSync();
    }

    // None after an error.
    std::optional<StateReading> Read() {
        try {
            T stored;
            const StateReading reading = _gameDB->LoadState(stored);
            // When nothing better can be read, the document stays as it is.
            if (reading == StateReading::Done ||
                (_stored == StateReading::Failed && reading != StateReading::Failed)) {
                _data = std::move(stored);
                _stored = reading;
            }
            if (reading == StateReading::Done)
                Console::Log(Masked("LOAD STATE (" + _class + ") " + _data.ToLogString()));
            else
                Console::Log("Loaded empty data for : " + _class);
            return reading;
        } catch (const std::exception& error) {
            Console::Error("Error in " + _class + ".Load: - " + error.what());
            return std::nullopt;
        }
    }

    std::optional<Change> _unsaved;  // the most that is waiting for room
    std::string _player;             // whose document is in _data
    // How the document in _data was read.
    StateReading _stored = StateReading::Failed;
};

}  // namespace game
