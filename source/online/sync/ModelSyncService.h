#pragma once

#include <string>
#include <vector>

#include "core/document/DataElement.h"
#include "core/tasks/ICoroutineFactory.h"
#include "data/database/IGameDB.h"
#include "data/models/SyncSignals.h"
#include "engine/ioc/Promise.h"
#include "online/client/ConnectionHandler.h"
#include "online/clock/ServerTime.h"
#include "online/sync/ConnectionSignals.h"
#include "online/sync/ISyncService.h"
#include "online/sync/SyncStore.h"

namespace game {

// Keeps the game database in step with the game server: logs the player in, fetches what the server
// has, and sends what changed here. The configuration document "connection" says how ("syncType"),
// how long the start-up waits ("syncLoopLength") and whether SyncData works ("syncEnabled").
//
// What changed here since both sides were last the same is never replaced by the server's, and
// before anything is sent, the server's changes are fetched: she may have played on another device.
class ModelSyncService : public Object, public ISyncService {
public:
    // All the time, when asked to, or never.
    enum class SyncType { Continuous = 0, OnDemand = 1, Off = 2 };
    enum class SyncLoopState {
        LoggingIn = 0,
        GettingSync = 1,
        Connected = 2,
        DisconnectedOnHold = 3
    };

    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init();
    // For tools that want the server's configuration and nothing of a player.
    void Init(bool editorMode) { _editorMode = editorMode; }

    // Resolved when the game may go on: the server's data has come, or isn't waited for.
    Promise<> TryConnectToServer();

    int GetMaxProgress() override;
    void ReportMaxProgress(int maxProgress) override;
    void SyncData() override;
    void GetServerTime() override;

    SyncLoopState State() const { return _syncState; }
    bool IsTimeOut() const { return _timedOut; }
    // Ends when the flow is in that state, or after the length of the start-up's wait.
    Routine WaitForState(SyncLoopState state);

    // Goes on as another player of the server ("0": a new one). Everything of the present player is
    // sent first; when that or the other's data can't be had, nothing changes.
    void SwitchUserAndRestartFlow(const std::string& newPlayerId);
    // Fetches the server's data again, then sends what changed here when that is wanted.
    void RestartFlow(bool sync);
    // These log in again.
    void RestartFlowAfterUserSwitch() { Restart(SyncLoopState::LoggingIn); }
    void RestartFlowAfterBackground() { Restart(SyncLoopState::LoggingIn); }
    void ResumeConnectionAfterHold() { Restart(SyncLoopState::LoggingIn); }

    // Puts the sync on hold after a request that failed, also one of another service.
    void HandleErrorResponse(RequestResult result, const std::string& response);
    // Its button goes on after a hold.
    void ShowErrorDialog(const std::string& title, const std::string& message,
                         const std::string& button);

    // Asks whether this version of the game may still talk to the server.
    Routine TryGetVersion();
    // For the developers' tools, in an upload scene only.
    Routine UploadConfig(std::shared_ptr<const IConfigData> data);
    static bool IsUploadScene();

private:
    class Turn;

    SyncType ReadSettings();
    void Start(const RoutineFactory& routine);
    Routine WaitForStart();
    // Ends early when the state changes; from here on answers count again.
    Routine WaitWhileInState(double secs, SyncLoopState state);
    Routine AsyncLoop();
    Routine StartOnDemandMode(bool sync);
    Routine StepFlow();
    void Restart(SyncLoopState state);
    Routine SwitchUser();
    Routine AdoptPlayer(std::string player);

    // Each ends when its answer has been handled; the first three wait for their turn.
    Routine TryLogin();
    Routine TryGetPlayerData();
    Routine TrySyncData();
    Routine TryGetServerTime();
    Routine FetchData();

    void HandleLoginResponse(RequestResult result, const std::string& response);
    // Of a login that comes too late for the start-up.
    void KeepNewPlayer(RequestResult result, const std::string& response);
    void HandleGetdataResponse(RequestResult result, const std::string& response);
    void HandleSyncStateResponse(RequestResult result, const std::string& response,
                                 bool hadChanges);
    void HandleServerTimeResponse(RequestResult result, const std::string& response);
    void HandleGetVersionResponse(RequestResult result, const std::string& response);
    void HandleUploadConfigRepsonse(RequestResult result, const std::string& response);
    SyncLoopState HandleServerError(const ServerErrorData& error);
    // The answer's object; without one the sync is on hold.
    std::optional<DataElement> ReadAnswer(RequestResult result, const std::string& response);
    void SetServerTime(const DataElement& answer);
    bool CheckSyncTimeout() const;
    void Announce(const SyncStore::Changes& changes);
    void CompleteFetch();

    SyncType syncType = SyncType::Continuous;
    double syncLoopLength = 5;
    bool _dataSyncEnabled = true;
    bool _loggedIn = false;
    SyncLoopState _syncState = SyncLoopState::LoggingIn;
    FlowDisconnectReason _flowDisconnectReason = FlowDisconnectReason::Undefined;
    bool _timedOut = false;
    bool _editorMode = false;
    bool _isExchanging = false;  // the flow's requests go one after the other
    bool _isBehind = false;      // the server has what isn't here yet
    std::string _nextPlayer;     // whom to go on as
    Promise<> promise;

    Owned<ConnectionHandler> _connectionHandler;
    std::optional<SyncStore> _store;
    Ref<ICoroutineFactory> _coroutineFactory;
    Ref<ModelSyncStartSignal> modelSyncStartSignal;
    Ref<SyncStatesSignal> syncStatesSignal;
    Ref<SyncConfigsSignal> syncConfigsSignal;
    Ref<SyncSharedStateSignal> syncSharedStateSignal;
    Ref<ModelSyncCompletedSignal> modelSyncCompletedSignal;
    Ref<ConnectionDisconnectedSignal> connectionDisconnectedSignal;
    Ref<IGameDB> _gameDB;
    Ref<ServerTime> _serverTime;
};

}  // namespace game
