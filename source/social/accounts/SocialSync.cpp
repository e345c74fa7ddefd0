/*
 * Links network accounts to the player and fetches the friends' scores from the game server.
 * ConnectToNetwork starts a routine that waits for the model sync, sends the request and leaves
 * the answer to a handler, which keeps the player or switches to another. Scores are fetched per
 * level, with a date in the preferences to hold back repeated requests. Init must come before any
 * request, since it creates the connection handler they go through.
 */
#include "social/accounts/SocialSync.h"

#include <charconv>

#include "core/document/NumberText.h"
#include "core/logging/CoreLogger.h"
#include "core/logging/Masked.h"
#include "core/utilities/StringExtensions.h"
#include "core/utilities/TextOf.h"
#include "data/database/MVPlayerPrefs.h"
#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"
#include "kernel/boot/GameApplication.h"
#include "kernel/settings/ConfigurationService.h"
#include "kernel/settings/VeskSettingsData.h"

namespace game {
namespace {

// The level's id is appended, so each level has its own date: level 12 uses "rslt_12".
constexpr const char* LastRefreshKey = "rslt_";

void Log(std::string_view line) {
    TaggedLogger().Log("SocialSync", line);
}

// Test accounts of the developers' configuration take the place of the device's own; "0" is none.
std::string TestId(SocialNetwork network) {
    const char* key = network == SocialNetwork::Facebook       ? "fakeSFacebookId"
                      : network == SocialNetwork::GameCenter   ? "fakeGameCenterId"
                      : network == SocialNetwork::PlayServices ? "fakePlayServicesId"
                                                               : "";
    const DataElement id = ConfigurationService::ReadConnection()[key];
    // An absent entry becomes "0", so callers have a single value to test for.
    return id.IsNull() ? "0" : id.ToString();
}

// The date as stored texts have it: intervals of 100 ns since 1601.
constexpr std::int64_t EpochAsFileTime = 116444736000000000;

// The factor 10 holds for a clock that counts microseconds: one second is 1,000,000 of them and
// 10,000,000 intervals. A clock with another tick would make the stored dates wrong.
std::int64_t FileTimeNow() {
    return EpochAsFileTime + Clock::Now().time_since_epoch().count() * 10;
}

}  // namespace

void SocialSync::Inject(Injector& injector) {
    injector(socialStateModel);
    injector(gameDB);
    injector(modelSyncService);
    injector(relationshipScoreStateModel);
    injector(generalParameterConfigModel);
    injector(handleSocialServerVerificationSignal);
    injector(socialSyncStartedSignal);
    injector(socialSyncCompletedSignal);
    injector(relationshipsScoresUpdateSignal);
    injector(syncStatesSignal);
    injector(syncSharedStateSignal);
}

void SocialSync::Init() {
    Console::Log("SocialSync.Init");
    _connectionHandler = MakeOwned<ConnectionHandler>();
    _connectionHandler->Init(gameDB);
    CoreLogger::RegisterModule("SocialSync");
}

void SocialSync::Send(RequestType type, ConnectionHandler::Callback callback,
                      const std::string& data) {
    // The factory refers to the arguments of this call and moves the callback out. It must be run
    // before Send returns, and only once.
    const RoutineFactory send = [&] {
        return _connectionHandler->SendRequest(type, std::move(callback), data);
    };
    GameApplication::Instance()->CoroutineFactory()->StartCoroutine(send);
}

// ---- accounts

void SocialSync::ConnectToNetwork(SocialConnectData data) {
    const std::string testId = TestId(data.network);
    const bool isTest = testId != "0";
    Log(fmt::format("SocialSync.ConnectToNetwork: network={} {}{}", EnumText(data.network),
                    Masked("userId=" + data.userId),
                    isTest ? " (after config override)" : " (not overriden by config)"));
    // The replacement happens before the routine starts, so the comparison, the request and the id
    // stored at the end all use the test account.
    if (isTest) data.userId = testId;
    // The reference to data ends with this call, but the routine takes its parameter by value and
    // keeps its own copy through the waits.
    const RoutineFactory connect = [&] { return ConnectToNetworkCoro(data); };
    GameApplication::Instance()->CoroutineFactory()->StartCoroutine(connect);
}

Routine SocialSync::ConnectToNetworkCoro(SocialConnectData data) {
    const std::string network = EnumText(data.network);
    // Already linked: no request is needed. The completed signal still goes out, so listeners can
    // meet it without a started signal before it.
    if (socialStateModel->GetNetworkUserId(data.network) == data.userId) {
        Log("ConnectToNetwork - connected to " + network);
        // Only a login that the player asked for is reported as verified; automatic ones pass
        // silently.
        if (data.initiatedByUser) handleSocialServerVerificationSignal->Dispatch(data.network);
        socialSyncCompletedSignal->Dispatch();
        co_return;
    }
    Log(fmt::format("ConnectToNetworkCoro - attempting to set user id of {} to {}", network,
                    Masked("id=" + data.userId)));
    Log("ConnectToNetworkCoro - waiting for ModelSync to connect");
    Routine waiting = modelSyncService->WaitForState(ModelSyncService::SyncLoopState::Connected);
    co_yield waiting;
    // Read after the wait, because the sync may have brought an id in the meantime. Set earlier,
    // the flag could call a known account new.
    data.firstTimeConnect = socialStateModel->GetNetworkUserId(data.network).empty();
    Log("ConnectToNetworkCoro - sending request, firstTimeConnect= " +
        TextOf(data.firstTimeConnect));
    socialSyncStartedSignal->Dispatch();
    // Holds its own copy of data, as the link is needed again when the answer arrives.
    const auto handle = [this, data](RequestResult result, const std::string& response) {
        HandleConnectToNetworkResponse(data, result, response);
    };
    Routine request = _connectionHandler->SendRequest(RequestType::ConnectToSocialNetwork,
                                                      {this, handle}, {}, data);
    co_yield request;
}

void SocialSync::HandleConnectToNetworkResponse(const SocialConnectData& link, RequestResult result,
                                                const std::string& response) {
    Log(fmt::format("HandleConnectToNetworkResponse (result={})\nresponse={}", EnumText(result),
                    Masked(response)));
    // Failures are handled by the model sync, and the player's state stays as it is.
    if (result != RequestResult::Ok) return modelSyncService->HandleErrorResponse(result, response);
    const auto answer = SyncStore::Read(response);
    const std::string received = answer ? (*answer)["playerId"].ToString() : "";
    // The id must survive the way to a number and back. "12a" gives 12 and "007" gives 7, which no
    // longer match the text; an empty or too large number leaves -1, which doesn't match either.
    // "-5" matches but is refused as negative.
    std::int64_t number = -1;
    std::from_chars(received.data(), received.data() + received.size(), number);
    if (std::to_string(number) != received || number < 0)
        return Log("The answer names no player: nothing changes.");

    // "0" stands for no player yet. If the device has "0" and the answer says "5", that counts as
    // another player and leads to a switch.
    const std::string present = MVPlayerPrefs::GetValue("playerId", "0");
    // What belongs to another player comes with the switch to her, and not before.
    const bool isOther = received != "0" && received != present;
    // The answer is present here: without one, received would be empty and the check above would
    // have returned.
    const DataElement state = (*answer)["socialState"];
    if (!isOther && state.Count() > 0) {
        Log("Got social update");
        // Listeners are told only when the merge reports success.
        if (gameDB->MergeFromServer("state", "socialState", state.ToString(), MergeRule()))
            syncStatesSignal->Dispatch({"socialState"});
    }
    if (isOther) {
        Log("HandleConnectToNetworkResponse - got new user id from server, switching to it");
        // The switch restarts the flow, so neither the id is stored nor the completed signal sent
        // from here.
        return SwitchUser(received);
    }
    if (received == "0") {
        Log("HandleConnectToNetworkResponse - got \"0\", no action required");
    } else {
        Log("HandleConnectToNetworkResponse - got same user id, first time connected to this "
            "network => saving new network user id in state.");
        // Once stored, the next ConnectToNetwork with this account ends at the comparison and
        // sends no request.
        socialStateModel->SetNetworkUserId(link.network, link.userId);
    }
    socialSyncCompletedSignal->Dispatch();
}

// Called for an answer that names another player and from the debug panel. "0" begins a new game.
void SocialSync::SwitchUser(const std::string& playerId) {
    Log(playerId == "0" ? "SwitchUser - staring new game"
                        : "SwitchUser - switching to playerId ***");
    modelSyncService->SwitchUserAndRestartFlow(playerId);
}

// ---- friends

void SocialSync::RefreshRelationships() {
    // Sent without a callback, so nothing here reacts to the outcome.
    Send(RequestType::RefreshRelationships, {});
}

bool SocialSync::IsScoreRefreshDue(const std::string& levelConfigId) const {
    // A level without scores is due whatever its stored date says.
    if (!relationshipScoreStateModel->GetScores(levelConfigId)) {
        Log("SocialSync.RefreshRelationsScores - No scores found for level");
        return true;
    }
    // A level never asked for reads as "0", the year 1601, which is longer ago than any sensible
    // interval.
    const std::string text = MVPlayerPrefs::GetValue(LastRefreshKey + levelConfigId, "0");
    std::int64_t last = 0;
    std::from_chars(text.data(), text.data() + text.size(), last);
    // An hour has 36,000,000,000 intervals. A difference of 54,000,000,000 gives 1.5 hours, which
    // is due under the default interval of 1.
    const double hours = static_cast<double>(FileTimeNow() - last) / (3600 * 1e7);
    const double interval =
        generalParameterConfigModel->GetFloat("RelationsScoreRequestInterval", 1);
    // A time to come was written by a clock that has been set back since.
    if (hours > interval || hours < 0) {
        Log("SocialSync.RefreshRelationsScores - Relations score request interval time passed");
        return true;
    }
    return false;
}

void SocialSync::RefreshRelationsScores(const std::string& levelConfigId) {
    if (!ParseInt(levelConfigId))
        TaggedLogger().LogError("SocialSync",
                                "SocialSync.RefreshRelationsScores - cannot get score for a "
                                "non-numeric level config id. levelConfigId=" +
                                    levelConfigId);
    // Asked even when the cooldown is disabled; its answer then has no effect on the request.
    const bool isDue = IsScoreRefreshDue(levelConfigId);
    if (!VeskSettingsData::Instance().SocialScoreRefreshCoolDownEnabled())
        Log("SocialSync.RefreshRelationsScores - Cooldown is disabled");
    else if (!isDue)
        return Log("SocialSync.RefreshRelationsScores - Skipping scores refresh...");
    Log("SocialSync.RefreshRelationsScores - Attempting to refresh friends scores");
    // Copies the level's id, because the answer comes after this method has returned and the date
    // is stored under that id.
    const auto handle = [this, levelConfigId](RequestResult result, const std::string& response) {
        HandleGetRelationshipsScoresResponse(levelConfigId, result, response);
    };
    Send(RequestType::GetRelationshipsScores, {this, handle}, levelConfigId);
}

void SocialSync::HandleGetRelationshipsScoresResponse(const std::string& levelConfigId,
                                                      RequestResult result,
                                                      const std::string& response) {
    // Also after a failure: a server in trouble isn't asked again at once.
    MVPlayerPrefs::SetValue(LastRefreshKey + levelConfigId, std::to_string(FileTimeNow()));
    // Written out at once, so the date still counts if the game ends right after.
    MVPlayerPrefs::Save();
    if (result != RequestResult::Ok) return Log("error getting relationships scores");
    Log(fmt::format("HandleGetRelationshipsScoresResponse (result={})\nresponse={}",
                    EnumText(result), StringExtensions::SSubstring(Masked(response), 200)));
    DataElement rows;
    // If parsing fails, rows remains an empty element and is turned away by the check for a list
    // below.
    Guarded("reading the friends' scores", [&] { rows = DataElement::Parse(response); });
    if (rows.GetDataType() != DataType::Array)
        return TaggedLogger().LogWarning("SocialSync",
                                         "relationships scores response bad format A");
    const std::string table = RelationshipScoreStateModel::GetTableName();
    // A set, so an id that comes twice in the answer is announced once.
    std::set<std::string> saved;
    // The rows are stored as one batch, and the signals wait until it is through. Listeners that
    // read the table then find all of it.
    const bool isStored = gameDB->Together([&] {
        for (const DataElement& row : SyncStore::WithTextIds(rows).GetItems()) {
            const std::string id = row["id"].ToString();
            Log(fmt::format("Saving sharedItem: table={} id={} data={}", table, id,
                            StringExtensions::SSubstring(Masked(row.ToString()), 200)));
            // A row without an id, or one that can't be saved, is passed over and the others still
            // go in. Only ids that were really saved are announced.
            if (!id.empty() && gameDB->SaveSharedState(table, id, row.ToString())) saved.insert(id);
        }
    });
    // With nothing stored there is nothing to show, so both signals are left out.
    if (!isStored || saved.empty()) return;
    // The first signal names the table that changed, the second the ids of the rows in it.
    syncSharedStateSignal->Dispatch({table});
    relationshipsScoresUpdateSignal->Dispatch(saved);
}

}  // namespace game
