/*
 * Runs an HTTP server on the local address inside the test's process and plays the game's backend
 * with data held in memory. Requests to routes made with On go through Reply, which notes them,
 * asks the judge what trouble to make, carries out the operation under m_lock and may then delay,
 * rewrite or cut the answer. Operations therefore run with the lock held and must not take it,
 * while the methods that tests call take it themselves. Saved rows get a rising stamp, by which
 * GetData picks what the game doesn't have yet.
 */
#include "support/GameServer.h"

#include <httplib.h>

#include <algorithm>
#include <chrono>
#include <filesystem>

#include "engine/object/DateText.h"
#include "engine/resource/Files.h"

namespace {

using Json = GameServer::Json;
using Micro = std::chrono::microseconds;

// Stamps are microseconds since the epoch; the game sees them as date texts and sends them back to
// be read by ReadStamp.
std::string StampText(std::int64_t stamp) {
    return engine::DateText(std::chrono::sys_time<Micro>(Micro(stamp)));
}

// A missing or unreadable date gives 0, which GetData takes as knowing nothing, so that it sends
// everything.
std::int64_t ReadStamp(const std::string& text) {
    const auto date = engine::ParseDate(text);
    return date ? date->time_since_epoch().count() : 0;
}

std::int64_t DeviceTime() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<Micro>(now).count();
}

// The method and the target without its leading slash but with its query: a GET of /teams?query=R
// becomes "GET teams?query=R".
std::string Describe(const httplib::Request& request) {
    return request.method + " " + request.target.substr(1);
}

// The form of an error inside a body. The status is chosen apart from it: Login sends this with
// 200.
Json ErrorAnswer(int code, const std::string& message) {
    return {
        {"error",
         {{"message", message}, {"type", "error"}, {"code", code}, {"title", ""}, {"when", ""}}}};
}

// Text that doesn't begin with a number gives 0, just like empty text.
std::int64_t ToNumber(const std::string& text) {
    return text.empty() ? 0 : std::strtoll(text.c_str(), nullptr, 10);
}

}  // namespace

// The clock has to be set before the body runs, as NewStamp reads it. Port 0 asks for any free
// port.
GameServer::GameServer(int port) : m_port(port), m_clock(DeviceTime) {
    m_lastStamp = NewStamp();
    Start();
}

GameServer::~GameServer() {
    Stop();
}

std::string GameServer::Address() const {
    return "http://127.0.0.1:" + std::to_string(m_port) + "/";
}

// Also starts the server again after Stop. The port found the first time is kept in m_port, so the
// address stays the same, and so do the players and their data.
void GameServer::Start() {
    m_server = std::make_unique<httplib::Server>();
    m_server->set_keep_alive_max_count(1);  // so that it can stop at once
    // Requests without an answer hold a thread each.
    m_server->new_task_queue = [] { return new httplib::ThreadPool(64); };
    // The routes belong to the httplib server, which is a new one at each start, and have to be
    // there before it listens.
    AddRoutes();
    if (m_port == 0)
        m_port = m_server->bind_to_any_port("127.0.0.1");
    else if (!m_server->bind_to_port("127.0.0.1", m_port))
        throw std::runtime_error("The port " + std::to_string(m_port) + " is taken.");
    // Has to be set before requests arrive, or Rest would return at once.
    m_isRunning = true;
    m_thread = std::thread([this] { m_server->listen_after_bind(); });
    while (!m_server->is_running()) std::this_thread::yield();
}

// A second call finds no server and returns, so the destructor may follow a Stop by the test.
// Tokens are forgotten: after a new start the game has to log in again.
void GameServer::Stop() {
    if (!m_server) return;
    {
        const std::lock_guard lock(m_lock);
        m_isRunning = false;
        m_sessions.clear();
    }
    // Wakes the handlers in Rest before the join; otherwise a silent request could keep its
    // thread, and the join, waiting for up to an hour.
    m_stopped.notify_all();
    m_server->stop();
    m_thread.join();
    m_server.reset();
}

// Waits without holding the lock, so other requests go on meanwhile, and ends early when the
// server stops.
void GameServer::Rest(double seconds) {
    std::unique_lock lock(m_lock);
    m_stopped.wait_for(lock, std::chrono::duration<double>(seconds),
                       [this] { return !m_isRunning; });
}

// Strictly rising even when the clock stands still or goes back: after 100, a clock at 90 gives
// 101 and a clock at 250 gives 250. Two changes thus never share a stamp.
std::int64_t GameServer::NewStamp() {
    return m_lastStamp = std::max(m_lastStamp + 1, m_clock());
}

// The offset is added here and not in NewStamp, so SetTime changes the time the game is told
// without touching the order of changes.
std::string GameServer::Now() const {
    return StampText(m_clock() + m_clockOffset);
}

// ---- answering

void GameServer::On(const std::string& method, const std::string& path, Needs needs,
                    Operation operation) {
    // Owns its copy of the operation, since it is called long after On has returned.
    const auto handler = [this, needs, operation = std::move(operation)](
                             const httplib::Request& request, httplib::Response& response) {
        Reply(request, response, needs, operation);
    };
    // Any method other than GET is registered as POST.
    if (method == "GET")
        m_server->Get(path, handler);
    else
        m_server->Post(path, handler);
}

// The order matters: troubles that lose the request return before the operation, those that spoil
// the answer come after it. A test can so tell apart a change that never happened from one the
// game merely didn't hear of.
void GameServer::Reply(const httplib::Request& request, httplib::Response& response, Needs needs,
                       const Operation& operation) {
    const std::string name = Describe(request);
    Judge judge;
    Rewrite rewrite;
    {
        const std::lock_guard lock(m_lock);
        // Noted before any trouble, so lost requests are counted too.
        m_requests.push_back(name);
        m_lastBody = request.body;
        // Copies, called later without the lock: a judge or rewrite may then use the server's own
        // methods, and a test may replace them meanwhile.
        judge = m_judge;
        rewrite = m_rewrite;
    }
    const Trouble trouble = judge ? judge(name) : Trouble::None;
    // The connection ends without a whole answer when its text stops too early.
    const auto cut = [&response](const std::string& text, std::size_t length) {
        // Announces 100 bytes more than the text has. Of 200 bytes cut at 100, the first call
        // sends 100, and the second, at offset 100, gives up, so the client is left short of the
        // 300 announced.
        response.set_content_provider(
            text.size() + 100, "application/json",
            [text, length](std::size_t offset, std::size_t, httplib::DataSink& sink) {
                if (offset >= length) return false;
                sink.write(text.data(), length);
                return true;
            });
    };
    // Says nothing for an hour or until the server stops, whichever comes first.
    if (trouble == Trouble::Silence) Rest(3600);
    if (trouble == Trouble::Late) KeepForLater(request);
    if (trouble == Trouble::LostRequest || trouble == Trouble::Silence || trouble == Trouble::Late)
        return cut("", 0);
    // A well-formed but empty answer, without a look at the session or the operation.
    if (trouble == Trouble::Foreign) return response.set_content("{}", "application/json");

    Answer answer;
    {
        // Held for the whole operation, so requests are carried out one at a time and a token that
        // was just checked is still there when the operation looks it up.
        const std::lock_guard lock(m_lock);
        if (trouble == Trouble::Failure)
            answer = {500, "The server has a bad day."};
        else if (trouble == Trouble::Expired ||
                 (needs == Needs::Session &&
                  !m_sessions.contains(request.get_header_value("token"))))
            answer = {401, "Who are you?"};
        else
            try {
                answer = operation(request);
            } catch (const std::exception& error) {
                // Malformed JSON, a missing key or an unknown player throws in the operation and
                // is answered with 400 and the exception's text.
                answer = {400, error.what()};
            }
    }
    // It has been carried out by now, and undoes nothing that the next game sends meanwhile.
    if (trouble == Trouble::Slow) Rest(0.5);
    // A plain message is dumped as a JSON string, so it arrives in quotes.
    std::string text = answer.value.dump();
    // Comes before the cut, so CutAnswer halves the rewritten text.
    if (rewrite) text = rewrite(name, std::move(text));
    if (trouble == Trouble::LostAnswer) return cut("", 0);
    if (trouble == Trouble::CutAnswer) return cut(text, text.size() / 2);
    response.status = answer.status;
    response.set_content(text, "application/json");
}

// Keeps only pushes of a player's data. /players/12 gives 12 and fits; /players/12/socialstate
// gives socialstate, and /players/socialstate is not the path that came. Login has the same form
// and is left out by name.
void GameServer::KeepForLater(const httplib::Request& request) {
    const std::string player = request.path.substr(request.path.rfind('/') + 1);
    const bool isPush = request.method == "POST" && request.path == "/players/" + player;
    if (!isPush || player == "login") return;
    const std::lock_guard lock(m_lock);
    // Copies the request, which ends with its handler, and passes the player along: the matches of
    // a copy would still point into the original's path.
    m_late.push_back([this, request, id = ToNumber(player)] { Save(m_players.at(id), request); });
}

// Empties the list first, so a push is delivered once. Its rows get their stamps now and replace
// what was saved since it was sent.
void GameServer::DeliverLate() {
    const std::lock_guard lock(m_lock);
    for (const auto& push : std::exchange(m_late, {})) push();
}

void GameServer::AddRoutes() {
    const auto ok = [](const httplib::Request&) { return Answer{200, Json::object()}; };
    On("GET", "/version", Needs::Nothing, ok);
    On("GET", "/serverTime", Needs::Nothing, [this](const auto&) {
        return Answer{200, {{"serverTime", Now()}}};
    });
    On("GET", "/country", Needs::Nothing, [](const auto&) {
        return Answer{200, {{"country", "GB"}}};
    });
    // Bypasses Reply: pictures need no session and meet no trouble, and the handler takes the lock
    // itself.
    m_server->Get("/pictures/(.*)",
                  [this](const httplib::Request& request, httplib::Response& response) {
                      const std::lock_guard lock(m_lock);
                      m_requests.push_back(Describe(request));
                      const auto found = m_pictures.find(request.matches[1]);
                      response.status = found == m_pictures.end() ? 404 : 200;
                      if (found != m_pictures.end())
                          response.set_content(found->second, "image/png");
                  });
    On("POST", "/analytics/.*", Needs::Session, ok);
    // Stores rows under the table named in the path, with new stamps, so players get them with
    // their next GetData.
    On("POST", "/admin/gamedata/(.*)", Needs::Session, [this](const httplib::Request& request) {
        for (const Json& row : Json::parse(request.body))
            m_configs[request.matches[1]][row.at("id")] = {row, NewStamp()};
        return Answer{200, Json::object()};
    });
    AddPlayerRoutes();
    AddEventRoutes();
    AddTeamRoutes();
}

// ---- players

void GameServer::AddPlayerRoutes() {
    // Wraps a member function as an operation bound to this server.
    const auto as = [this](Answer (GameServer::*operation)(const httplib::Request&)) {
        return [this, operation](const httplib::Request& request) {
            return (this->*operation)(request);
        };
    };
    const auto ok = [](const httplib::Request&) { return Answer{200, Json::object()}; };
    On("POST", "/players/login", Needs::Nothing, as(&GameServer::Login));
    On("GET", R"(/players/(\d+))", Needs::Session, as(&GameServer::GetData));
    On("POST", R"(/players/(\d+))", Needs::Session,
       [this](const httplib::Request& request) { return Save(Of(request), request); });
    On("GET", R"(/players/(\d+)/socialstate)", Needs::Session, as(&GameServer::Connect));
    On("POST", R"(/players/(\d+)/socialstate)", Needs::Session, as(&GameServer::Connect));
    On("POST", R"(/players/(\d+)/refreshRelationships)", Needs::Session, ok);
    On("GET", R"(/players/(\d+)/pushToken)", Needs::Session, ok);
    On("GET", R"(/players/(\d+)/avatar)", Needs::Session, ok);
    On("GET", R"(/players/(\d+)/realtionshipsScore/(.*))", Needs::Session,
       [this](const httplib::Request& request) {
           // A level without scores has an empty list, not an error.
           const auto found = m_scores.find(request.matches[2]);
           return Answer{200, found == m_scores.end() ? Json::array() : found->second};
       });
}

// The player named in the path. An unknown one throws, which Reply turns into a 400.
GameServer::Player& GameServer::Of(const httplib::Request& request) {
    return m_players.at(ToNumber(request.matches[1]));
}

// Without a player id, or with 0, this creates a player one above the highest: after 1, 2 and 5
// comes 6. An unknown id gets an error in the body under status 200. The running count makes each
// token a new one, and earlier tokens stay valid until Stop.
GameServer::Answer GameServer::Login(const httplib::Request& request) {
    std::int64_t id = ToNumber(request.get_param_value("playerId"));
    if (id == 0) {
        id = m_players.empty() ? 1 : m_players.rbegin()->first + 1;
        m_players[id].created = NewStamp();
    }
    if (!m_players.contains(id)) return {200, ErrorAnswer(500, "User not foundPlayer not found")};
    const std::string token =
        "session-" + std::to_string(id) + "-" + std::to_string(++m_sessionCount);
    m_sessions[token] = id;
    return {200, {{"playerId", id}, {"token", token}}};
}

// Sends what is newer than the stamps in the query, with documents, shared rows and configs each
// measured by their own. The newest stamps go along, for the game to send with its next request.
GameServer::Answer GameServer::GetData(const httplib::Request& request) {
    Player& player = Of(request);
    const auto since = [&](const char* key) { return ReadStamp(request.get_param_value(key)); };
    const auto newest = [](std::int64_t stamp, const Table& table) {
        for (const auto& [id, row] : table) stamp = std::max(stamp, row.stamp);
        return stamp;
    };
    const auto changed = [](const std::map<std::string, Table>& tables, std::int64_t known) {
        Json result = Json::object();
        for (const auto& [name, table] : tables)
            for (const auto& [id, row] : table)
                if (row.stamp > known) result[name].push_back(row.value);
        return result;
    };
    Json documents = Json::object();
    for (const auto& [state, row] : player.documents)
        if (row.stamp > since("lastStateUpdate")) documents[state] = row.value;
    // The shared stamp starts from the player's creation and the config stamp from a fixed one, so
    // both are valid dates while there are no rows.
    std::int64_t shared = player.created, configs = 1420113600000000;
    for (const auto& [name, table] : player.shared) shared = newest(shared, table);
    for (const auto& [name, table] : m_configs) configs = newest(configs, table);

    Json answer = {{"lastStateUpdate", StampText(newest(player.created, player.documents))},
                   {"lastSharedStateUpdate", StampText(shared)},
                   {"lastConfigUpdate", StampText(configs)},
                   {"createdDate", StampText(player.created)},
                   {"maxProgress", player.maxProgress},
                   {"gameData", changed(m_configs, since("lastConfigUpdate"))},
                   {"listStateData", changed(player.shared, since("lastSharedUpdate"))},
                   {"playerData", documents}};
    if (m_runsFullSync) answer["runFullSync"] = true;
    return {200, answer};
}

// Replaces documents and rows whole instead of merging them, each with its own new stamp. The body
// has to contain playerData; listStateData may be missing.
GameServer::Answer GameServer::Save(Player& player, const httplib::Request& request) {
    const Json body = Json::parse(request.body);
    for (const auto& [state, document] : body.at("playerData").items())
        player.documents[state] = {document, NewStamp()};
    if (body.contains("listStateData"))
        for (const auto& [table, rows] : body["listStateData"].items())
            for (const Json& row : rows) player.shared[table][row.at("id")] = {row, NewStamp()};
    // Progress only rises: a push with 9 after one with 12 leaves it at 12.
    player.maxProgress = std::max(
        player.maxProgress, static_cast<int>(ToNumber(request.get_param_value("maxProgress"))));

    // The newest stamps after this save, so a game that sends them back isn't given its own rows
    // again.
    std::int64_t states = player.created, shared = player.created;
    for (const auto& [state, row] : player.documents) states = std::max(states, row.stamp);
    for (const auto& [name, table] : player.shared)
        for (const auto& [id, row] : table) shared = std::max(shared, row.stamp);
    return {200,
            {{"lastStateUpdate", StampText(states)},
             {"lastSharedStateUpdate", StampText(shared)},
             {"createdDate", StampText(player.created)},
             {"maxProgress", player.maxProgress},
             {"serverTime", Now()}}};
}

// The first player to connect an account keeps it, as emplace leaves an existing entry alone. If
// player 1 has it and player 2 connects, the answer names 1 and holds no socialState, which goes
// to the owner alone. Reading and posting the social state both end here.
GameServer::Answer GameServer::Connect(const httplib::Request& request) {
    const std::int64_t id = ToNumber(request.matches[1]);
    const std::string account =
        request.get_param_value("type") + ":" + request.get_param_value("id");
    const std::int64_t owner = m_accounts.emplace(account, id).first->second;
    Json answer = {{"playerId", std::to_string(owner)}};
    const Table& documents = m_players.at(owner).documents;
    if (const auto found = documents.find("socialState"); owner == id && found != documents.end())
        answer["socialState"] = found->second.value;
    return {200, answer};
}

// ---- live events

void GameServer::AddEventRoutes() {
    On("POST", R"(/events/([^/]+)/players/(\d+))", Needs::Session,
       [this](const httplib::Request& request) { return Register(request); });
    // The bucket in the path is matched but not used: all buckets show the same leaderboard.
    On("GET", R"(/events/([^/]+)/bucket/(\d+)/leaderboard/top)", Needs::Session,
       [this](const httplib::Request& request) {
           return Answer{200, {{"topLeaderboard", Leaderboard(request.matches[1])}}};
       });
    On("GET", R"(/events/([^/]+)/bucket/(\d+)/leaderboard/neighbors)", Needs::Session,
       [this](const httplib::Request& request) {
           const std::int64_t me = m_sessions.at(request.get_header_value("token"));
           const Json all = Leaderboard(request.matches[1]);
           // The neighbours are the whole leaderboard, and the rank stays -1 for a player who
           // hasn't registered for the event.
           Json answer = {{"neighborsLeaderboard", all}, {"rank", -1}};
           for (const Json& one : all)
               if (one["playerId"] == me) answer["rank"] = one["rank"];
           return Answer{200, answer};
       });
}

// Registering again returns the existing row with its score and stamp; just the player's name is
// renewed. The row lies among the shared rows, so GetData sends it too.
GameServer::Answer GameServer::Register(const httplib::Request& request) {
    const std::string event = request.matches[1];
    Player& player = m_players.at(ToNumber(request.matches[2]));
    player.name = request.get_param_value("playerName");
    // Looking it up creates an empty row, whose null value marks a first registration.
    Row& row = player.shared["event_state"][event];
    if (row.value.is_null())
        row = {{{"id", event},
                {"score", 0},
                {"progressionIndex", 0},
                {"playerName", player.name},
                {"bucket", 1},
                {"isConcluded", false}},
               NewStamp()};
    return {200, row.value};
}

// Lists the players who have a row for the event, the highest score first. Equal scores keep the
// order of the players' ids and still get ranks of their own: with 50, 80 and 50, players 2, 1 and
// 3 get ranks 1, 2 and 3.
Json GameServer::Leaderboard(const std::string& event) {
    std::vector<Json> entries;
    for (auto& [id, player] : m_players)
        if (const auto found = player.shared["event_state"].find(event);
            found != player.shared["event_state"].end())
            entries.push_back({{"playerId", id},
                               {"score", found->second.value.value("score", 0)},
                               {"playerName", player.name}});
    std::ranges::stable_sort(entries, std::greater(),
                             [](const Json& entry) { return entry["score"].get<int>(); });
    for (std::size_t i = 0; i < entries.size(); ++i) entries[i]["rank"] = i + 1;
    return entries;
}

// ---- teams

void GameServer::AddTeamRoutes() {
    const auto leaderboard = [this] {
        std::vector<Json> teams;
        for (const auto& [id, team] : m_teams) teams.push_back(team);
        std::ranges::stable_sort(teams, std::greater(),
                                 [](const Json& team) { return team.value("score", 0); });
        return teams;
    };
    // A player's team is no object until the first join, hence the check before looking inside.
    const auto membersOf = [this](const std::string& team) {
        std::vector<Json> members;
        for (const auto& [id, player] : m_players)
            if (player.team.is_object() && player.team["teamInfo"]["id"] == team)
                members.push_back(player.team);
        return members;
    };
    // Finds names that begin with the query, capitals included; an empty query finds every team.
    On("GET", "/teams", Needs::Session, [this](const httplib::Request& request) {
        const std::string prefix = request.get_param_value("query");
        Json found = Json::array();
        for (const auto& [id, team] : m_teams)
            if (team["teamInfo"].value("name", "").starts_with(prefix)) found.push_back(team);
        return Answer{200, found};
    });
    On("POST", "/teams", Needs::Session, [this](const httplib::Request& request) {
        Json team = Json::parse(request.body);
        // Counts on from the number of teams: beside t1 and t2 the new one is t3. The id is
        // written both to the team and to its teamInfo.
        const std::string id = "t" + std::to_string(m_teams.size() + 1);
        team["id"] = team["teamInfo"]["id"] = id;
        return Answer{200, m_teams[id] = team};
    });
    // Has to be registered before the route for a single team, whose pattern fits this path as
    // well; the first match answers.
    On("GET", "/teams/leaderboard", Needs::Session, [leaderboard](const auto&) {
        return Answer{200, leaderboard()};
    });
    On("GET", R"(/teams/([^/]+)/leaderboard)", Needs::Session,
       [membersOf](const httplib::Request& request) {
           return Answer{200, membersOf(request.matches[1])};
       });
    // Player ids go out as text, so 7 becomes "7", in the order of the ids. Teams come in the
    // order of the leaderboard.
    On("GET", R"(/teams/([^/]+)/top)", Needs::Session,
       [leaderboard, membersOf](const httplib::Request& request) {
           Json players = Json::array(), teams = Json::array();
           for (const Json& one : membersOf(request.matches[1]))
               players.push_back(one["id"].dump());
           for (const Json& team : leaderboard()) teams.push_back(team["id"]);
           return Answer{200, {{"topPlayers", players}, {"topTeams", teams}}};
       });
    On("GET", R"(/teams/([^/]+))", Needs::Session, [this](const httplib::Request& request) {
        const auto found = m_teams.find(request.matches[1]);
        return found == m_teams.end() ? Answer{404, "There is no such team."}
                                      : Answer{200, found->second};
    });
    On("POST", R"(/teams/([^/]+)/players)", Needs::Session,
       [this](const httplib::Request& request) {
           const auto found = m_teams.find(request.matches[1]);
           if (found == m_teams.end()) return Answer{404, "There is no such team."};
           // Who joins is known from the session, not from the path. The new entry replaces the
           // one of an earlier team and starts with score 0.
           const std::int64_t id = m_sessions.at(request.get_header_value("token"));
           found->second["fansCount"] = found->second.value("fansCount", 0) + 1;
           Json& member = m_players.at(id).team;
           member = {{"teamInfo", found->second["teamInfo"]},
                     {"id", id},
                     {"score", 0},
                     {"fansCount", found->second["fansCount"]},
                     {"playerName", request.get_param_value("playerName")},
                     {"playerImage", request.get_param_value("playerImage")}};
           return Answer{200, member};
       });
    // Adds to the team's score and answers with the sum: 40 on top of 300 gives 340. An unknown
    // team throws and becomes a 400.
    On("POST", R"(/teams/([^/]+)/score)", Needs::Session, [this](const httplib::Request& request) {
        Json& team = m_teams.at(request.matches[1]);
        team["score"] = team.value("score", 0) + ToNumber(request.get_param_value("score"));
        return Answer{200, {{"score", team["score"]}}};
    });
}

// ---- what tests look at and change

void GameServer::SetTrouble(Judge judge) {
    const std::lock_guard lock(m_lock);
    m_judge = std::move(judge);
}

// Changes the text of answers after the operation has been carried out, not their status. An empty
// function leaves them as they are.
void GameServer::SetRewrite(Rewrite rewrite) {
    const std::lock_guard lock(m_lock);
    m_rewrite = std::move(rewrite);
}

// A copy, as the server's threads go on adding to the list.
std::vector<std::string> GameServer::Requests() const {
    const std::lock_guard lock(m_lock);
    return m_requests;
}

// Compares beginnings: "POST teams" also counts a POST to teams/t1/score. Requests takes the lock,
// so this doesn't.
int GameServer::CountRequests(const std::string& begin) const {
    const std::vector<std::string> requests = Requests();
    return static_cast<int>(std::ranges::count_if(
        requests, [&](const std::string& request) { return request.starts_with(begin); }));
}

std::string GameServer::LastBody() const {
    const std::lock_guard lock(m_lock);
    return m_lastBody;
}

std::vector<std::int64_t> GameServer::Players() const {
    const std::lock_guard lock(m_lock);
    std::vector<std::int64_t> ids;
    for (const auto& [id, player] : m_players) ids.push_back(id);
    return ids;
}

// Null when the player has no such document; an unknown player throws.
Json GameServer::Document(std::int64_t player, const std::string& state) const {
    const std::lock_guard lock(m_lock);
    const Table& documents = m_players.at(player).documents;
    const auto found = documents.find(state);
    return found == documents.end() ? Json() : found->second.value;
}

// Null when the table or the row is missing.
Json GameServer::SharedRow(std::int64_t player, const std::string& table,
                           const std::string& id) const {
    const std::lock_guard lock(m_lock);
    const auto& tables = m_players.at(player).shared;
    const auto found = tables.find(table);
    if (found == tables.end() || !found->second.contains(id)) return {};
    return found->second.at(id).value;
}

// The new stamp makes it look like a save from another device, which the game gets with its next
// GetData.
void GameServer::SetDocument(std::int64_t player, const std::string& state, const Json& document) {
    const std::lock_guard lock(m_lock);
    m_players.at(player).documents[state] = {document, NewStamp()};
}

// The row has to carry its id, under which it replaces an earlier one.
void GameServer::SetSharedRow(std::int64_t player, const std::string& table, const Json& row) {
    const std::lock_guard lock(m_lock);
    m_players.at(player).shared[table][row.at("id")] = {row, NewStamp()};
}

void GameServer::SetConfig(const std::string& table, const Json& row) {
    const std::lock_guard lock(m_lock);
    m_configs[table][row.at("id")] = {row, NewStamp()};
}

void GameServer::SetScores(const std::string& level, const Json& rows) {
    const std::lock_guard lock(m_lock);
    m_scores[level] = rows;
}

void GameServer::SetPicture(const std::string& name, const std::string& bytes) {
    const std::lock_guard lock(m_lock);
    m_pictures[name] = bytes;
}

// Names are paths relative to the folder, so a/b.png is served as /pictures/a/b.png. What can't be
// read is left out. SetPicture takes the lock for each picture, so it must not be held here.
void GameServer::SetPictures(const std::string& folder) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (const auto bytes = engine::Files::Read(entry.path()))
            SetPicture(std::filesystem::relative(entry.path(), folder).string(), *bytes);
}

// Takes the team as it is, id included, and replaces one with the same id.
void GameServer::AddTeam(const Json& team) {
    const std::lock_guard lock(m_lock);
    m_teams[team.at("id")] = team;
}

// Keeps the distance to the clock, not the time itself, so the server's time runs on from here:
// set to 1500 at clock 1000, it says 1700 at clock 1200.
void GameServer::SetTime(const std::string& now) {
    const std::lock_guard lock(m_lock);
    m_clockOffset = ReadStamp(now) - m_clock();
}

// Replaces the source of both stamps and server time. An offset from SetTime stays, so to get an
// exact time, set the clock first. Stamps go on rising even if the new clock is behind.
void GameServer::SetClock(std::function<std::int64_t()> clock) {
    const std::lock_guard lock(m_lock);
    m_clock = std::move(clock);
}
