/*
 * Keeps the player's data on this device and on the server in step through a small state machine:
 * log in, fetch, then push. In continuous mode an endless loop drives it; on demand, a pass runs
 * until it is connected or has timed out. The handlers of the answers store the data, move
 * _syncState and dispatch the signals, and the routines look at the state afterwards to choose
 * what comes next. Login, fetch, push and the switch to another player take turns through
 * _isExchanging, while _timedOut marks answers that come too late. Inject has to run before Init,
 * and Init before any routine is started.
 */
#include "online/sync/ModelSyncService.h"

#include <strings.h>

#include "core/document/NumberText.h"
#include "data/database/MVPlayerPrefs.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"
#include "engine/object/Levels.h"
#include "engine/resource/Unsaved.h"
#include "kernel/boot/GameApplication.h"
#include "kernel/settings/ConfigurationService.h"
#include "kernel/settings/VeskSettingsData.h"
#include "online/sync/SyncKeys.h"
#include "online/sync/SyncLog.h"
#include "presentation/modals/GeneralDialogData.h"

namespace game {
namespace {

// The first is the pause before each push of the continuous loop. The second is how long that loop
// sleeps on hold before it looks at the state again.
constexpr double PushInterval = 5, HoldInterval = 1;  // seconds
// From a step of the flow that led nowhere to the next one.
constexpr double RetryInterval = 5;

// At once: what the database holds belongs to this player.
void SetPlayerId(const std::string& id) {
    MVPlayerPrefs::SetValue(keyPlayerId, id);
    MVPlayerPrefs::Save();
}

}  // namespace

// Holds the flow's line to the server for as long as it lives.
class ModelSyncService::Turn {
public:
    // Takes the line without asking whether it is free. So a routine first waits until
    // _isExchanging is false and then creates its Turn with no yield in between, or two of them
    // could hold it at once.
    explicit Turn(ModelSyncService& service) : m_service(service) { service._isExchanging = true; }
    // Runs on each way out of the routine, an early co_return included, so no path has to give the
    // line back by hand.
    ~Turn() { m_service._isExchanging = false; }
    // A copy would free the line at its own end while the first holder is still busy.
    Turn(const Turn&) = delete;
    Turn& operator=(const Turn&) = delete;

private:
    ModelSyncService& m_service;
};

void ModelSyncService::Inject(Injector& injector) {
    injector(modelSyncStartSignal);
    injector(syncStatesSignal);
    injector(syncConfigsSignal);
    injector(syncSharedStateSignal);
    injector(modelSyncCompletedSignal);
    injector(connectionDisconnectedSignal);
    injector(_gameDB);
    injector(_serverTime);
}

// The handler and the store both work on the database that Inject has filled in, and Start needs
// the coroutine factory that is fetched here.
void ModelSyncService::Init() {
    _connectionHandler = MakeOwned<ConnectionHandler>();
    _connectionHandler->Init(_gameDB);
    _store.emplace(_gameDB);
    _coroutineFactory = GameApplication::Instance()->CoroutineFactory();
    // The game may have ended between the two places that say who plays. What lies in the database
    // is the player's whom the database names.
    const std::string owner = _gameDB->LoadSyncInfo(keyPlayerId);
    // Both an empty text and "0" stand for no known player. With "17" in the database and "0" in
    // the preferences, the preferences become "17"; with "0" in the database they stay as they
    // are.
    const bool isKnown = !owner.empty() && owner != "0";
    if (isKnown && owner != MVPlayerPrefs::GetValue(keyPlayerId, "0")) SetPlayerId(owner);
}

// ---- start-up

bool ModelSyncService::IsUploadScene() {
    return Levels::CurrentName().find("Upload") != std::string::npos;
}

// A setting that is absent leaves its field as it was. An absent syncType means Continuous, but
// one that matches no name is logged and means OnDemand.
ModelSyncService::SyncType ModelSyncService::ReadSettings() {
    const DataElement settings = ConfigurationService::ReadConnection();
    Guarded("reading the settings of the sync", [&] {
        if (!settings["syncLoopLength"].IsNull())
            syncLoopLength = settings["syncLoopLength"].ToFloat();
        if (!settings["syncEnabled"].IsNull()) _dataSyncEnabled = settings["syncEnabled"].ToBool();
    });
    if (settings["syncType"].IsNull()) return SyncType::Continuous;
    const std::string text = settings["syncType"].ToString();
    std::optional<SyncType> type;
    EachEnumValue<SyncType>([&](SyncType value, std::string_view name) {
        // Upper and lower case count as the same. The name is copied into a string because a
        // string_view need not end in the zero that strcasecmp looks for.
        if (strcasecmp(text.c_str(), std::string(name).c_str()) == 0) type = value;
    });
    if (!type)
        SyncLog::Error(fmt::format(
            "Wrong configuraton in connection config file, the {} key is not of the type SyncType "
            "\n Message received:there is no \"{}\"",
            "syncType", text));
    return type.value_or(SyncType::OnDemand);
}

// The promise is resolved at once when there is nothing to connect to. Otherwise two routines run
// side by side, and it is resolved by whichever comes first: CompleteFetch after a stored fetch,
// or WaitForStart when its patience ends. So start-up goes on without a server too.
Promise<> ModelSyncService::TryConnectToServer() {
    const auto skip = [this](const char* reason) {
        SyncLog::Log(reason);
        promise.Resolve();
        return promise;
    };
    if (IsUploadScene())
        return skip("Running in upload mode - skipping connection with the server...");
    if (Application::Facts().isEditor && !VeskSettingsData::Instance().IsConnectionEnabled())
        return skip(
            "Editor Connection is disabled in vesk settings - will not fetch GLD from the server");
    syncType = ReadSettings();
    if (syncType == SyncType::Off) {
        promise.Resolve();
        return promise;
    }
    Start([this] { return WaitForStart(); });
    Start([this] {
        return syncType == SyncType::Continuous ? AsyncLoop() : StartOnDemandMode(false);
    });
    return promise;
}

// The lambdas passed in are plain functions that call a member coroutine. Its arguments by value
// live on in the coroutine itself, so a captured value such as sync needn't outlive the call.
void ModelSyncService::Start(const RoutineFactory& routine) {
    _coroutineFactory->StartCoroutine(routine);
}

// Looks once a second and gives up after syncLoopLength seconds. A state reached after 3.4 seconds
// is noticed at 4, and one that is entered and left between two looks is missed. The caller has to
// check _syncState itself, since a time-out ends the wait in the same way.
Routine ModelSyncService::WaitForState(SyncLoopState state) {
    SyncLog::Log(
        fmt::format("Waiting for state={} (current={})", EnumText(state), EnumText(_syncState)));
    int waited = 0;
    for (; _syncState != state && waited < syncLoopLength; ++waited) co_yield RealSeconds(1);
    SyncLog::Log(fmt::format("ModelSyncService state: {} Waited for state={} {} seconds.",
                             EnumText(_syncState), EnumText(state), waited));
}

Routine ModelSyncService::WaitForStart() {
    Routine waiting = WaitForState(SyncLoopState::Connected);
    co_yield waiting;
    if (_syncState == SyncLoopState::Connected) co_return;
    // From here on CheckSyncTimeout turns answers away, and a pass on demand ends. The continuous
    // loop carries on, because its next pause clears the flag.
    _timedOut = true;
    SyncLog::Log("ModelSync - Timing out...");
    promise.Resolve();
    modelSyncCompletedSignal->Dispatch();
}

// ---- the flow

Routine ModelSyncService::WaitWhileInState(double secs, SyncLoopState state) {
    // Clearing the flag here lets the continuous loop recover from a start-up that timed out: the
    // answers to its next try are taken again.
    _timedOut = false;
    while (secs > 0 && _syncState == state) {
        // Sleeping at most a second at a time lets a change of state end the pause early. If the
        // state changes after 2.3 of 5 seconds, the routine returns after the third sleep.
        const double step = std::min(secs, 1.0);
        co_yield RealSeconds(step);
        secs -= step;
    }
}

// Does one login or one fetch, depending on the state, and pauses if that led no further. Callers
// put it in a loop and must not call it when already connected, since anything but LoggingIn leads
// to a fetch.
Routine ModelSyncService::StepFlow() {
    const SyncLoopState before = _syncState;
    Routine step = before == SyncLoopState::LoggingIn ? TryLogin() : TryGetPlayerData();
    co_yield step;
    // Relies on the order of the enum's values: LoggingIn to GettingSync is progress and the next
    // step follows at once. A state that stayed the same is none, and the pause below keeps failed
    // tries from following each other without a break.
    const bool hasMoved = _syncState > before && !_timedOut;
    // A pass on demand ends with the start-up's patience.
    if (hasMoved || (_timedOut && syncType != SyncType::Continuous)) co_return;
    Routine pause = WaitWhileInState(RetryInterval, _syncState);
    co_yield pause;
}

// Never returns. It pushes after each pause even if nothing has changed here, because the answer
// to an empty push shows whether the server has something newer.
Routine ModelSyncService::AsyncLoop() {
    while (true) {
        if (_syncState == SyncLoopState::Connected) {
            Routine pause = WaitWhileInState(PushInterval, SyncLoopState::Connected);
            co_yield pause;
            Routine push = TrySyncData();
            co_yield push;
        } else if (_syncState == SyncLoopState::DisconnectedOnHold) {
            // Nothing is sent on hold. The loop goes on when something else has moved the state.
            Routine pause = WaitWhileInState(HoldInterval, SyncLoopState::DisconnectedOnHold);
            co_yield pause;
        } else {
            Routine step = StepFlow();
            co_yield step;
        }
    }
}

// Repeats steps until the state has reached Connected or the time is up. With sync set, a push
// follows, but just when the state really is Connected.
Routine ModelSyncService::StartOnDemandMode(bool sync) {
    _timedOut = false;
    while (_syncState < SyncLoopState::Connected && !_timedOut) {
        Routine step = StepFlow();
        co_yield step;
    }
    if (!sync || _syncState != SyncLoopState::Connected) co_return;
    Routine push = TrySyncData();
    co_yield push;
}

void ModelSyncService::SyncData() {
    if (syncType != SyncType::OnDemand)
        return SyncLog::Warning(
            "SyncData will only work when syncType is OnDemand, sync type is now " +
            EnumText(syncType));
    if (!_dataSyncEnabled)
        return SyncLog::Warning("DataSync is disabled, will not attempt to sync player state");
    _timedOut = false;
    if (_syncState == SyncLoopState::Connected) return Start([this] { return TrySyncData(); });
    // _loggedIn is set once a fetch has been completed. Being below or beside Connected after that
    // means that another step or a failure is in the way, so the call is refused. Before the first
    // completed fetch, the whole pass is run instead, with the push at its end.
    if (_loggedIn)
        return SyncLog::Warning(
            "Sync Data was called before sync state is ready, listen to the "
            "ModelSyncCompletedSignal to know when it is safe to sync data. Current Sync State:" +
            EnumText(_syncState));
    _syncState = SyncLoopState::LoggingIn;
    Start([this] { return StartOnDemandMode(true); });
}

void ModelSyncService::Restart(SyncLoopState state) {
    // Set before the signal, so that its listeners already find the new state.
    _syncState = state;
    modelSyncStartSignal->Dispatch();
}

// Begins with the fetch and doesn't log in again. Where AsyncLoop is running as well, both may
// want to fetch; the one whose turn comes second finds the state moved on and leaves.
void ModelSyncService::RestartFlow(bool sync) {
    Restart(SyncLoopState::GettingSync);
    Start([this, sync] { return StartOnDemandMode(sync); });
}

// ---- another player

void ModelSyncService::SwitchUserAndRestartFlow(const std::string& newPlayerId) {
    // A switch that is on its way takes the last wish into account.
    const bool isSwitching = !_nextPlayer.empty();
    // A _nextPlayer that isn't empty is also the mark that SwitchUser is running. If "A" is asked
    // for and then "B" while A's data is on its way, no second routine starts: AdoptPlayer sees
    // that the wish has changed, stores nothing, and the loop goes round again for "B".
    _nextPlayer = newPlayerId;
    if (!isSwitching) Start([this] { return SwitchUser(); });
}

Routine ModelSyncService::SwitchUser() {
    modelSyncStartSignal->Dispatch();
    while (!_nextPlayer.empty()) {
        // Whatever the present player did belongs to her, on the server too.
        Unsaved::Retry();
        // Brings a flow that is on hold back to its beginning, so that the pass below logs in and
        // fetches before it pushes.
        if (_syncState != SyncLoopState::Connected) _syncState = SyncLoopState::LoggingIn;
        Routine sending = StartOnDemandMode(true);
        co_yield sending;
        // A failed login, fetch or push leaves another state than Connected. Going on would
        // replace data that the server has not received.
        if (_syncState != SyncLoopState::Connected) {
            SyncLog::Warning("What changed here can't be sent: the player stays.");
            break;
        }
        while (_isExchanging) co_yield NextFrame;
        // Held while AdoptPlayer runs, so that no request of the present player gets in between.
        // It ends with this round of the loop, which the next round's push needs, since that waits
        // for a turn of its own.
        const Turn turn(*this);
        Routine adopting = AdoptPlayer(_nextPlayer);
        co_yield adopting;
    }
    _nextPlayer.clear();
}

// All of the other player's data is here before anything of the present one goes: a switch happens
// as a whole or not at all.
Routine ModelSyncService::AdoptPlayer(std::string player) {
    // A handler of its own acts as the other player, so the one that serves the present player
    // keeps its access if the switch comes to nothing. The id is taken by value because
    // _nextPlayer may change during the requests.
    const Owned<ConnectionHandler> other = MakeOwned<ConnectionHandler>();
    other->Init(_gameDB);
    std::optional<DataElement> answer;
    const ConnectionHandler::Callback take = [&answer](RequestResult result,
                                                       const std::string& response) {
        answer = result == RequestResult::Ok ? SyncStore::Read(response) : std::nullopt;
    };
    other->ActAs({player, ""});
    Routine login = other->SendRequest(RequestType::Login, take);
    co_yield login;
    const std::optional<PlayerAccess> access =
        answer ? SyncStore::ReadAccess(*answer) : std::nullopt;
    // Without this, the login's answer would pass for the fetched data whenever it held no access,
    // and the empty access would be read below.
    answer.reset();
    if (access) {
        other->ActAs(*access);
        Routine fetching = other->SendRequest(RequestType::GetData, take);
        co_yield fetching;
    }
    // While the requests ran, the present player may have gone on, or the wish may be another.
    if (answer && (_nextPlayer != player || _gameDB->HasOutdatedData())) co_return;
    // Ends the loop in SwitchUser, whether the replacement works or not. The early return above
    // leaves the wish in place instead, so the loop first sends the new changes and then tries
    // again.
    _nextPlayer.clear();
    const auto changes = answer ? _store->ReplacePlayer(*access, *answer) : std::nullopt;
    if (!changes) {
        SyncLog::Warning("The other player's data can't be had: the present one stays.");
        co_return;
    }
    // The database has been changed by now, and the preferences follow. If the game ends between
    // the two, Init puts the database's id into the preferences.
    SetPlayerId(access->id);
    Announce(*changes);
    CompleteFetch();
}

// ---- requests

// Each comes to its turn when those before it have been answered, and looks whether it is still
// wanted.
Routine ModelSyncService::TryLogin() {
    while (_isExchanging) co_yield NextFrame;
    // The wait may have been long, and another routine may have logged in meanwhile. A second
    // login would then be pointless.
    if (_syncState != SyncLoopState::LoggingIn) co_return;
    const Turn turn(*this);
    SyncLog::Log("TryLogin");
    _gameDB->SaveSyncInfo(keyToken, "");
    Routine request = _connectionHandler->SendRequest(
        RequestType::Login, {this, &ModelSyncService::HandleLoginResponse});
    co_yield request;
}

Routine ModelSyncService::TryGetPlayerData() {
    while (_isExchanging) co_yield NextFrame;
    if (_syncState != SyncLoopState::GettingSync) co_return;
    const Turn turn(*this);
    Routine fetching = FetchData();
    co_yield fetching;
}

// Runs within the caller's Turn and doesn't wait for one: TrySyncData calls it while holding the
// line and would wait for itself forever.
Routine ModelSyncService::FetchData() {
    SyncLog::Log("TryGetPlayerData");
    // HandleGetdataResponse clears this once the data is stored. TrySyncData reads it to learn
    // whether the fetch worked, so a failed, late or unstorable answer keeps the push from going
    // out.
    _isBehind = true;  // until the answer is stored
    // Which of two changes is the newer one can only be told by the server's clock. Without an
    // answer the data is worth having all the same.
    if (!_serverTime->IsSet() && _gameDB->HasOutdatedData()) {
        const SyncLoopState before = _syncState;
        const auto take = [this](RequestResult result, const std::string& response) {
            // A failure here is passed over instead of going to HandleErrorResponse, which would
            // put the flow on hold and prevent the fetch.
            if (result != RequestResult::Ok) return;
            if (const auto answer = SyncStore::Read(response)) SetServerTime(*answer);
        };
        Routine asking = _connectionHandler->SendRequest(RequestType::GetServerTime, {this, take});
        co_yield asking;
        // Something else moved the flow while the clock was being asked. _isBehind is still true,
        // so a push that called this is given up as well.
        if (_syncState != before) co_return;
    }
    _store->NoteFetch();
    Routine request = _connectionHandler->SendRequest(
        RequestType::GetData, {this, &ModelSyncService::HandleGetdataResponse});
    co_yield request;
}

// Fetches first if there are local changes, then sends them, and repeats both after a failure that
// may pass. Without local changes it goes straight to the push, whose answer may show that a fetch
// is due.
Routine ModelSyncService::TrySyncData() {
    while (_isExchanging) co_yield NextFrame;
    if (_syncState < SyncLoopState::Connected) co_return;
    const Turn turn(*this);
    for (int attempt = 1;; ++attempt) {
        if (_gameDB->HasOutdatedData()) {
            // Documents are sent whole: without the server's changes they would take these away.
            // That goes for each try, since a game may be put aside for days between two of them.
            Routine fetching = FetchData();
            co_yield fetching;
            if (_isBehind || _syncState != SyncLoopState::Connected) co_return;
        }
        // Asked again after the fetch, which may have altered what is left to send, and before
        // TakeChanges, so that it speaks of this very body.
        const bool hasChanges = _gameDB->HasOutdatedData();
        const std::string body = _store->TakeChanges();
        SyncLog::Log("TrySyncData updates:\n" + Masked(body));
        bool isOver = true;
        // Holds this round's variables by reference. That works because the request is awaited
        // below before any of them goes out of scope.
        const auto handle = [&](RequestResult result, const std::string& response) {
            // With a limit of 3, a failure that may pass is retried after attempts 1 and 2, and
            // the third goes to HandleSyncStateResponse like a success or a lasting failure.
            isOver = !MayPass(result) || attempt == ConnectionHandler::MaxRequestRetries;
            if (isOver) return HandleSyncStateResponse(result, response, hasChanges);
            SyncLog::Log(fmt::format("Request [SyncData] failed with result [{}] retrying #{}",
                                     EnumText(result), attempt));
        };
        Routine request = _connectionHandler->SendRequest(RequestType::SyncData, handle, body);
        co_yield request;
        if (isOver) break;
        // What was on its way counts as unsent again, so the next round fetches, merges and takes
        // it along with whatever has changed since.
        _gameDB->SetSyncStatus(SyncStatus::InProgress, SyncStatus::Outdated);
        co_yield RealSeconds(ConnectionHandler::RequestFailWaitTime);
    }
    // An empty push has shown that the server is ahead. The fetch follows in the same turn, so
    // nothing else gets in between.
    if (!_isBehind || _syncState != SyncLoopState::Connected) co_return;
    Routine fetching = FetchData();
    co_yield fetching;
}

void ModelSyncService::GetServerTime() {
    Start([this] { return TryGetServerTime(); });
}

// Hands on the request's routine without waiting for a turn, so it may run beside a fetch or a
// push.
Routine ModelSyncService::TryGetServerTime() {
    return _connectionHandler->SendRequest(RequestType::GetServerTime,
                                           {this, &ModelSyncService::HandleServerTimeResponse});
}

Routine ModelSyncService::TryGetVersion() {
    SyncLog::Log("TryGetVersion");
    _gameDB->SaveSyncInfo(keyToken, "");
    return _connectionHandler->SendRequest(RequestType::GetVersion,
                                           {this, &ModelSyncService::HandleGetVersionResponse});
}

// The row must not be null, as it is read without a check. Outside the editor's upload scene an
// empty routine comes back and nothing is sent.
Routine ModelSyncService::UploadConfig(std::shared_ptr<const IConfigData> row) {
    if (!IsUploadScene() || !Application::Facts().isEditor) {
        SyncLog::Error("Uploading is only allowed from upload scene & in engine editor");
        return {};
    }
    return _connectionHandler->SendRequest(
        RequestType::UploadConfig, {this, &ModelSyncService::HandleUploadConfigRepsonse},
        SyncStore::UploadText(*row), {},
        SyncStore::AdjustTableToServerTableName(row->GetTableName(), *row));
}

// ---- answers

bool ModelSyncService::CheckSyncTimeout() const {
    // WaitForStart sets the flag; a pause, a new pass, SyncData or a completed fetch clears it. An
    // answer that arrives in between is too late.
    if (_timedOut) SyncLog::Warning("ModelSync - Stopping sync flow due to time out");
    return _timedOut;
}

std::optional<DataElement> ModelSyncService::ReadAnswer(RequestResult result,
                                                        const std::string& response) {
    std::optional<DataElement> answer;
    if (result == RequestResult::Ok) {
        answer = SyncStore::Read(response);
        // An answer that is Ok but can't be read is handled as an error of the server. Whenever
        // this returns nothing, HandleErrorResponse has already run and the caller just leaves.
        if (!answer) result = RequestResult::InternalServerError;
    }
    if (!answer) HandleErrorResponse(result, response);
    return answer;
}

void ModelSyncService::HandleLoginResponse(RequestResult result, const std::string& response) {
    if (CheckSyncTimeout()) return KeepNewPlayer(result, response);
    // The text holds the token.
    SyncLog::Log(fmt::format("HandleLoginResponse (result={})", EnumText(result)));
    const auto answer = ReadAnswer(result, response);
    if (!answer) return;
    // "0" means that this device has no player yet, so any id is accepted. Otherwise the id has to
    // be the same: with "17" here, an answer for "18" puts the flow on hold and stores nothing.
    const std::string known = MVPlayerPrefs::GetValue(keyPlayerId, "0");
    const auto access = SyncStore::ReadAccess(*answer);
    // What is here belongs to the known player and to nobody else.
    if (!access || (known != "0" && access->id != known)) {
        SyncLog::Error("The server didn't log in the player.");
        return HandleErrorResponse(RequestResult::InternalServerError, "");
    }
    SyncLog::Log("Got playerId:" + Masked("id=" + access->id));
    // If the access can't be stored, the state stays LoggingIn, and StepFlow tries again after its
    // pause.
    if (!_store->StoreAccess(*access, known == "0")) return;
    SetPlayerId(access->id);
    _syncState = SyncLoopState::GettingSync;
}

// Without her id, the next login would make the server another one.
void ModelSyncService::KeepNewPlayer(RequestResult result, const std::string& response) {
    // For a player whose id is known, a late answer has nothing that must be kept. The state isn't
    // moved in either case, so the login is repeated.
    if (result != RequestResult::Ok || MVPlayerPrefs::GetValue(keyPlayerId, "0") != "0") return;
    const auto answer = SyncStore::Read(response);
    const auto access = answer ? SyncStore::ReadAccess(*answer) : std::nullopt;
    if (access && _store->StoreAccess(*access, true)) SetPlayerId(access->id);
}

void ModelSyncService::HandleGetdataResponse(RequestResult result, const std::string& response) {
    if (CheckSyncTimeout()) return;
    SyncLog::Log(fmt::format("HandleGetdataResponse (result={})\nresponse={}", EnumText(result),
                             SyncLog::Cut(response)));
    const auto answer = ReadAnswer(result, response);
    if (!answer) return;
    // What there was no room for until now takes part, instead of being read over.
    Unsaved::Retry();
    const auto ahead =
        _serverTime->IsSet() ? std::optional(_serverTime->AheadOfDevice()) : std::nullopt;
    const auto changes =
        _editorMode ? _store->StoreConfigs(*answer) : _store->StoreData(*answer, ahead);
    // No value means that nothing was stored: _isBehind stays true and the state stays where it
    // was. That differs from an empty set of changes, which is a success with nothing new.
    if (!changes || _editorMode) return;
    _isBehind = false;
    if (answer->ContainsKey(keyLastConfigUpdate))
        _serverTime->SetAtLeast((*answer)[keyLastConfigUpdate].ToString());
    Announce(*changes);
    const DataElement runFullSync = (*answer)[keyRunFullSync];
    // The type is checked first, so a missing key or a value of another kind doesn't start a full
    // push.
    if (runFullSync.GetDataType() == DataType::Boolean && runFullSync.ToBool()) {
        SyncLog::Log("ModelSync - Running full sync");
        // Marks the states as unsent, so that the next push carries them. The push started below
        // waits for the turn that this fetch still holds; by then CompleteFetch has set Connected,
        // without which it would leave at once.
        _gameDB->SetStateDataAsOutdated();
        // Later answers belong to a push, which takes everything along or leaves it to the next.
        if (_syncState == SyncLoopState::GettingSync) Start([this] { return TrySyncData(); });
    }
    CompleteFetch();
}

// Call it after the data is stored. Configurations are announced before the states, and a group
// without changes sends no signal.
void ModelSyncService::Announce(const SyncStore::Changes& changes) {
    if (!changes.configs.empty()) syncConfigsSignal->Dispatch(changes.configs);
    if (!changes.sharedTables.empty()) syncSharedStateSignal->Dispatch(changes.sharedTables);
    if (!changes.states.empty()) syncStatesSignal->Dispatch(changes.states);
}

void ModelSyncService::CompleteFetch() {
    _loggedIn = true;
    // Set before the signal, so that a listener may call SyncData right away and finds the flow
    // connected.
    _syncState = SyncLoopState::Connected;
    _timedOut = false;
    SyncLog::Log("Sending event OnModelSyncCompleted");
    modelSyncCompletedSignal->Dispatch();
    promise.Resolve();
}

void ModelSyncService::HandleSyncStateResponse(RequestResult result, const std::string& response,
                                               bool hadChanges) {
    // A late answer is treated as a failed push, except that it doesn't go through
    // HandleErrorResponse, so the state stays as it is.
    const auto answer = CheckSyncTimeout() ? std::nullopt : ReadAnswer(result, response);
    if (!answer) {
        // It may have arrived there all the same: the next fetch will show.
        _gameDB->SetSyncStatus(SyncStatus::InProgress, SyncStatus::Outdated);
        return;
    }
    // Has to come before StorePush, which is given the difference between the two clocks.
    SetServerTime(*answer);
    // Nothing was sent, and yet something there is newer than the last fetch: the last push itself,
    // or what she has done on another device.
    _isBehind = !hadChanges && _store->IsBehind(*answer);
    // TrySyncData sees the flag and fetches. After a push with changes it is false, since a fetch
    // has come just before.
    if (_isBehind) return;
    Unsaved::Retry();
    if (const auto changes = _store->StorePush(*answer, _serverTime->AheadOfDevice()))
        Announce(*changes);
}

// Unlike the question within FetchData, a failure here goes through ReadAnswer to
// HandleErrorResponse and puts the flow on hold.
void ModelSyncService::HandleServerTimeResponse(RequestResult result, const std::string& response) {
    if (const auto answer = ReadAnswer(result, response)) SetServerTime(*answer);
}

void ModelSyncService::SetServerTime(const DataElement& answer) {
    // An answer without the key leaves the clock as it was.
    if (answer.ContainsKey(keyServerTime)) _serverTime->Set(answer[keyServerTime].ToString());
}

void ModelSyncService::HandleGetVersionResponse(RequestResult result, const std::string& response) {
    SyncLog::Log(fmt::format("HandleGetVersionResponse (result={})\nresponse={}", EnumText(result),
                             SyncLog::Cut(response)));
    if (result != RequestResult::Ok) return HandleErrorResponse(result, response);
    SyncLog::Log("HandleGetVersionResponse - no update required");
}

void ModelSyncService::HandleUploadConfigRepsonse(RequestResult result,
                                                  const std::string& response) {
    if (result == RequestResult::Ok)
        return SyncLog::Log(fmt::format("HandleUploadConfigRepsonse (result={})\nresponse={}",
                                        EnumText(result), SyncLog::Cut(response)));
    SyncLog::Error(
        fmt::format("Error response: {} response: {}", EnumText(result), Masked(response)));
    HandleErrorResponse(result, response);
}

// ---- the highest progress

int ModelSyncService::GetMaxProgress() {
    // A text that is missing or isn't a number counts as 0.
    return ParseInt(_gameDB->LoadSyncInfo(keyMaxProgress)).value_or(0);
}

void ModelSyncService::ReportMaxProgress(int maxProgress) {
    // Replaces the stored number without comparing the two, so the caller has to pass the maximum.
    _gameDB->SaveSyncInfo(keyMaxProgress, std::to_string(maxProgress));
}

// ---- failures

void ModelSyncService::HandleErrorResponse(RequestResult result, const std::string& response) {
    SyncLog::Log(fmt::format("ModelSync.HandleErrorResponse (result={})\nresponse: {}",
                             EnumText(result), SyncLog::Cut(response)));
    // Every failure leads to hold, except the one that HandleServerError answers with a new login.
    // A result that matches none of the cases leaves the previous reason standing, and that is
    // what the signal then reports.
    SyncLoopState state = SyncLoopState::DisconnectedOnHold;
    if (result == RequestResult::NoInternet)
        _flowDisconnectReason = FlowDisconnectReason::NoInternet;
    else if (result == RequestResult::CantReachServer)
        _flowDisconnectReason = FlowDisconnectReason::CantReachServer;
    else if (result == RequestResult::UnAuthorized)
        _flowDisconnectReason = FlowDisconnectReason::ExpiredToken;
    else if (result == RequestResult::InternalServerError)
        _flowDisconnectReason = FlowDisconnectReason::ServerInternalError;
    else if (result == RequestResult::OkWithErrorInside)
        state = HandleServerError(ServerErrorData::Of(response));
    // Both signals come after the change, so their listeners find the new state.
    _syncState = state;
    if (state == SyncLoopState::LoggingIn) modelSyncStartSignal->Dispatch();
    connectionDisconnectedSignal->Dispatch(_flowDisconnectReason);
}

ModelSyncService::SyncLoopState ModelSyncService::HandleServerError(const ServerErrorData& error) {
    SyncLog::Log("Handling server error message: " + Masked(error.ToString()));
    if (error.code == ServerErrorData::ClientMustUpdate)
        _flowDisconnectReason = FlowDisconnectReason::ClientUpdateStarted;
    else if (error.code == 401)
        _flowDisconnectReason = FlowDisconnectReason::ExpiredToken;
    // Code and text must both match exactly. Any other error 500 may be a passing trouble of the
    // server, and forgetting the player's id for it would cut her off from her data.
    if (error.code != 500 || error.message != "User not foundPlayer not found")
        return SyncLoopState::DisconnectedOnHold;
    SyncLog::Log(
        "ModelSync.HandleErrorResponse() - PlayerId not found on server => staring new game");
    // With "0" here, HandleLoginResponse accepts the new id that the server gives. The database
    // needs it too, or Init would bring the old id back at the next start.
    MVPlayerPrefs::SetValue(keyPlayerId, "0");
    _gameDB->SaveSyncInfo(keyPlayerId, "0");
    _gameDB->SaveSyncInfo(keyLastStateUpdate, "");
    return SyncLoopState::LoggingIn;
}

void ModelSyncService::ShowErrorDialog(const std::string& title, const std::string& message,
                                       const std::string& button) {
    GeneralDialogData data;
    data.title = title;
    data.message = message;
    // The player can't just close the dialog: the button, if it has a text, leads to
    // ResumeConnectionAfterHold. With an empty text that button is left out.
    data.hasCloseButton = false;
    if (!button.empty())
        data.buttons = {std::make_shared<DialogButtonData>(
            button, Handler<>(this, &ModelSyncService::ResumeConnectionAfterHold))};
    GameApplication::Instance()->GeneralDialog()->Show(data, true, false, false);
}

}  // namespace game
