/*
 * Asks the game server about teams and settles a promise with what it answers. A public method
 * fills in a Question and names a reader; Ask sends the request, logs the answer and lets the
 * reader turn it into the result. AskAsTeam does the same after the country code has arrived, with
 * the player's team filled in. Some readers also have effects: joining replaces the document in
 * the team model, and a score that was read is stored in the preferences and announced by signal.
 * Those effects come before the promise is resolved, so its listeners see the new state.
 */
#include "social/teams/TeamSyncService.h"

#include <cstdio>

#include "core/logging/Masked.h"
#include "data/database/MVPlayerPrefs.h"
#include "kernel/utilities/StringLoggingExtensions.h"
#include "social/AnswerText.h"

namespace game {
namespace {

constexpr const char* TeamScoreKey = "TeamScore";

struct TeamScore {
    int score = 0;
    void Describe(Fields& fields) { fields("score", score); }
};

const std::string& Tag() {
    static const std::string tag = StringLoggingExtensions::Bold(
        StringLoggingExtensions::Colored("TeamSyncService", Colors::teal));
    return tag;
}

// "06:30:00"; midnight for anything else.
std::chrono::seconds ParseTimeOfDay(const std::string& text) {
    unsigned hours = 0, minutes = 0, seconds = 0;
    char rest = 0;
    // The final %c is there to catch trailing text: "06:30:00" fills three fields and passes,
    // "06:30:00x" fills four and is refused. The ranges are checked as well, so "24:00:00" counts
    // as midnight too.
    const int found = std::sscanf(text.c_str(), "%2u:%2u:%2u%c", &hours, &minutes, &seconds, &rest);
    if (found != 3 || hours > 23 || minutes > 59 || seconds > 59) return {};
    return std::chrono::hours(hours) + std::chrono::minutes(minutes) +
           std::chrono::seconds(seconds);
}

template <class T>
Promise<T> WithoutTeam() {
    // Comes back already failed, and no request is sent.
    const Promise<T> promise;
    promise.Fail("Error : Attempted to update team score before a team was joined");
    return promise;
}

// An answer that isn't the server's must not pass for a team of nobody.
void Expect(bool isThere, const char* what) {
    if (!isThere) throw DataError(std::string("The answer has no ") + what);
}

template <Described T>
std::vector<T> ReadList(const std::string& answer) {
    return AnswerText::ReadList<T>(DataElement::Parse(answer));
}

}  // namespace

void TeamSyncService::Inject(Injector& injector) {
    injector(teamStateModel);
    injector(connectionHandler);
    injector(routineRunner);
    injector(regionalService);
    injector(serverTime);
    injector(generalParameters);
    injector(logger);
    injector(teamScoreUpdatedSignal);
}

void TeamSyncService::Init() {
    // Read once, at injection; a parameter that changes later has no effect until Init runs again.
    _resetTime = generalParameters->GetString("TeamsResetTime", "00:00:00");
}

template <class T>
Promise<T> TeamSyncService::Ask(const Question& question,
                                std::function<T(const std::string& answer)> read,
                                const Promise<T>& promise) {
    // The lambda keeps its own copies of the question, the reader and the promise, since the
    // answer comes after Ask has returned. The copied promise settles the one that the caller
    // holds.
    const ConnectionHandler::Callback callback(
        this, [=, this](RequestResult result, const std::string& response) {
            logger->Log(Tag(), Masked(fmt::format("{} (result={})\nresponse={}", question.handler,
                                                  EnumText(result), response)));
            if (result != RequestResult::Ok) return promise.Fail(response);
            // Filled inside the try but resolved after it, so that an exception from a listener of
            // the promise isn't taken for an unreadable answer and turned into a failure.
            std::optional<T> answer;
            try {
                answer = read(response);
            } catch (const std::exception& error) {
                return promise.Fail(error.what());
            }
            promise.Resolve(*answer);
        });
    routineRunner->StartCoroutine(connectionHandler->SendRequest(
        question.type, callback, question.score, question.team, question.name, question.flag));
    return promise;
}

template <class T>
Promise<T> TeamSyncService::AskAsTeam(Question question,
                                      std::function<T(const std::string& answer)> read) {
    // Made here and passed on to Ask, because the caller needs a promise before the request can be
    // sent.
    const Promise<T> promise;
    const Promise<std::string> country = regionalService->GetCountryCode();
    country.Then(this, [=, this](const std::string& code) {
        logger->Log(Tag(), "CountryCode :" + code);
        Question asked = question;
        asked.team.id = teamStateModel->GetTeamId();
        // Copies of a TeamData share their teamInfo, so a new one is made before the country is
        // written; otherwise the captured question would change too. The id and the country are
        // those of the moment when the code arrives.
        asked.team.teamInfo = std::make_shared<TeamInfo>();
        asked.team.teamInfo->countryId = teamStateModel->GetTeamCountry();
        Ask<T>(asked, read, promise);
    });
    // No request goes out in this case, so Ask can't settle the promise.
    country.OnFail([promise](const std::string& reason) { promise.Fail(reason); });
    return promise;
}

Promise<std::vector<TeamData>> TeamSyncService::GetTeamsByName(const std::string& namePrefix) {
    return Ask<std::vector<TeamData>>(
        {TeamRequestType::GetTeamsByName, "HandleGetTeamsByNameResponse", {}, 0, namePrefix},
        ReadList<TeamData>);
}

// Only the flag ends up in the request, yet the call waits for the country code and fails if that
// can't be had.
Promise<std::vector<TeamData>> TeamSyncService::GetTopTeams(bool calcRankChanges) {
    return AskAsTeam<std::vector<TeamData>>({TeamRequestType::GetTeamLeaderboard,
                                             "HandleGetTopTeamsResponse",
                                             {},
                                             0,
                                             "",
                                             calcRankChanges},
                                            ReadList<TeamData>);
}

// The path needs just the team's id, which is at hand, so there is no wait for the country code.
Promise<std::vector<TeamStateData>> TeamSyncService::GetTeamTopPlayers() {
    return Ask<std::vector<TeamStateData>>({TeamRequestType::GetPlayersLeaderboard,
                                            "HandleGetTopPlayersResponse",
                                            {teamStateModel->GetTeamId()}},
                                           ReadList<TeamStateData>);
}

Promise<TopData> TeamSyncService::RefreshTopIds() {
    // The request's path contains the team's id, so without a team there is nothing to ask for.
    if (!teamStateModel->PlayerHasATeam()) return WithoutTeam<TopData>();
    return AskAsTeam<TopData>({TeamRequestType::GetTop, "HandleRefreshTopIdsResponse"},
                              AnswerText::Read<TopData>);
}

Promise<TeamStateData> TeamSyncService::JoinTeam(const std::string& teamId) {
    // With an empty id the path would be "teams//players"; "0" keeps it well formed as
    // "teams/0/players".
    return Ask<TeamStateData>(
        {TeamRequestType::JoinTeam, "HandleJoinTeamResponse", {teamId.empty() ? "0" : teamId}},
        [this](const std::string& answer) {
            const auto joined = AnswerText::Read<TeamStateData>(answer);
            Expect(!joined.teamInfo->id.empty(), "team");
            // Follows the check, so an answer without a team leaves the present one as it is.
            teamStateModel->SetState(joined);
            return joined;
        });
}

Promise<TeamData> TeamSyncService::GetTeamData(const std::string& teamId) {
    // A second promise is needed to change the reason of a failure: callers get the stored score
    // as text, such as "120", or "0" if none was stored, instead of the error from Ask.
    const Promise<TeamData> promise;
    const Promise<TeamData> answer =
        Ask<TeamData>({TeamRequestType::GetTeam, "HandleGetTeamDataResponse", {teamId}},
                      [this](const std::string& text) {
                          const auto team = AnswerText::Read<TeamData>(text);
                          Expect(!team.id.empty(), "team");
                          NotifyTeamScoreIsUpdated(team.score);
                          return team;
                      });
    answer.Then([promise](const TeamData& team) { promise.Resolve(team); });
    answer.OnFail([promise](const std::string&) {
        promise.Fail(std::to_string(MVPlayerPrefs::GetValue(TeamScoreKey, 0)));
    });
    return promise;
}

Promise<int> TeamSyncService::UpdateTeamScore(int scoreToAdd) {
    if (!teamStateModel->PlayerHasATeam()) return WithoutTeam<int>();
    return Ask<int>({TeamRequestType::UpdateScore, "HandleUpdateTeamScoreResponse", {}, scoreToAdd},
                    [this](const std::string& answer) {
                        const DataElement given = DataElement::Parse(answer)["score"];
                        // TeamScore starts at 0, so an answer without a score could pass for a
                        // real 0, be stored and be announced. The check on the raw element keeps
                        // the two apart.
                        Expect(given.GetDataType() == DataType::Number, "score");
                        const int score = AnswerText::Read<TeamScore>(answer).score;
                        NotifyTeamScoreIsUpdated(score);
                        return score;
                    });
}

void TeamSyncService::NotifyTeamScoreIsUpdated(int teamScore) {
    // Stored before the signal, so a listener that reads the preference gets the new score. The
    // team model isn't touched here.
    MVPlayerPrefs::SetValue(TeamScoreKey, teamScore);
    teamScoreUpdatedSignal->Dispatch(teamScore);
}

std::chrono::seconds TeamSyncService::TimeUntilNextTeamScoreReset() {
    using namespace std::chrono;
    // Taking off the zone offset makes the reset the same moment for players in different time
    // zones. The part since midnight is what remains after whole days are removed.
    const auto now = floor<seconds>(serverTime->GetLocalTime() - Clock::ZoneOffset());
    const auto sinceMidnight = now - floor<days>(now);
    const seconds left = ParseTimeOfDay(_resetTime) - sinceMidnight;
    // With a reset at 06:30:00, 05:00:00 leaves 1.5 hours. 08:00:00 gives minus 1.5 hours, so a
    // day is added and 22.5 hours are left. At the very second of the reset the result is 0, not a
    // full day.
    return left < seconds(0) ? left + days(1) : left;
}

}  // namespace game
