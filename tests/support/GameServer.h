#pragma once

#include <condition_variable>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <nlohmann/json.hpp>
#include <string>
#include <thread>
#include <vector>

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

// A game server on this machine, for the tests and for whoever wants to see the game sync. It
// answers every request of the game's, keeps players, their rows and teams in memory, and can fail
// in every way.
class GameServer {
public:
    using Json = nlohmann::json;

    // What happens to a request.
    enum class Trouble {
        None,
        LostRequest,  // the line breaks before it has arrived
        LostAnswer,   // ... and when it has been carried out
        CutAnswer,    // ... in the middle of the answer
        Silence,      // no answer ever comes
        Slow,         // it comes half a second late
        Failure,      // status 500, and nothing has happened
        Expired,      // the session has ended
        Foreign,      // something on the way answers "{}" in the server's place
        Late,         // the line breaks, and a push arrives when DeliverLate is called
    };

    // At that port of the loopback, or at any free one.
    explicit GameServer(int port = 0);
    ~GameServer();
    GameServer(const GameServer&) = delete;
    GameServer& operator=(const GameServer&) = delete;

    // What the game's setting "server" needs.
    std::string Address() const;
    // After a stop nobody answers there. All sessions end with it; what the server knows stays.
    void Stop();
    void Start();

    // Both are asked on the server's own threads, with the request as "GET
    // players/1?maxProgress=0".
    using Judge = std::function<Trouble(const std::string& request)>;
    void SetTrouble(Judge judge);
    void SetTrouble(Trouble trouble) {
        SetTrouble([trouble](const std::string&) { return trouble; });
    }
    void DeliverLate();
    using Rewrite = std::function<std::string(const std::string& request, std::string answer)>;
    void SetRewrite(Rewrite rewrite);

    // What it was asked so far.
    std::vector<std::string> Requests() const;
    int CountRequests(const std::string& begin) const;
    // The body of the last request.
    std::string LastBody() const;

    // What it knows. Rows are JSON objects with an "id".
    std::vector<std::int64_t> Players() const;
    Json Document(std::int64_t player, const std::string& state) const;
    Json SharedRow(std::int64_t player, const std::string& table, const std::string& id) const;
    void SetDocument(std::int64_t player, const std::string& state, const Json& document);
    void SetSharedRow(std::int64_t player, const std::string& table, const Json& row);
    void SetConfig(const std::string& table, const Json& row);
    // From then on get-data answers ask for all documents.
    void SetRunFullSync(bool isOn) { m_runsFullSync = isOn; }
    void SetScores(const std::string& level, const Json& rows);
    void AddTeam(const Json& team);
    // The bytes of a file, at "pictures/" and its name.
    void SetPicture(const std::string& name, const std::string& bytes);
    // All files below a folder, by their paths there.
    void SetPictures(const std::string& folder);
    // The clock, in ISO form; real time runs on from there.
    void SetTime(const std::string& now);
    // Gives the time in microseconds in the place of the machine's clock.
    void SetClock(std::function<std::int64_t()> clock);

private:
    struct Row {
        Json value;
        std::int64_t stamp = 0;
    };
    using Table = std::map<std::string, Row>;
    struct Player {
        Table documents;
        std::map<std::string, Table> shared;
        std::int64_t created = 0;
        int maxProgress = 0;
        std::string name;
        Json team;  // her place in it
    };
    struct Answer {
        int status = 200;
        Json value;
    };
    using Operation = std::function<Answer(const httplib::Request& request)>;

    void AddRoutes();
    void AddPlayerRoutes();
    void AddEventRoutes();
    void AddTeamRoutes();
    enum class Needs { Nothing, Session };
    void On(const std::string& method, const std::string& path, Needs needs, Operation operation);
    void Reply(const httplib::Request& request, httplib::Response& response, Needs needs,
               const Operation& operation);
    void KeepForLater(const httplib::Request& request);
    void Rest(double seconds);

    Answer Login(const httplib::Request& request);
    Answer GetData(const httplib::Request& request);
    Answer Save(Player& player, const httplib::Request& request);
    Answer Connect(const httplib::Request& request);
    Answer Register(const httplib::Request& request);
    Json Leaderboard(const std::string& event);
    Player& Of(const httplib::Request& request);

    // Microseconds; later than every stamp before, whatever the clock says.
    std::int64_t NewStamp();
    std::string Now() const;

    mutable std::mutex m_lock;
    std::condition_variable m_stopped;
    bool m_isRunning = false;
    int m_port = 0;
    std::unique_ptr<httplib::Server> m_server;
    std::thread m_thread;
    Judge m_judge;
    Rewrite m_rewrite;
    std::vector<std::function<void()>> m_late;
    std::vector<std::string> m_requests;
    std::string m_lastBody;

    std::map<std::int64_t, Player> m_players;
    std::map<std::string, std::int64_t> m_sessions;  // players by tokens
    std::map<std::string, std::int64_t> m_accounts;  // players by "network:id"
    std::map<std::string, Table> m_configs;
    std::map<std::string, Json> m_scores;  // by level
    std::map<std::string, Json> m_teams;
    std::map<std::string, std::string> m_pictures;
    std::function<std::int64_t()> m_clock;
    std::int64_t m_lastStamp = 0;
    std::int64_t m_clockOffset = 0;
    bool m_runsFullSync = false;
    int m_sessionCount = 0;
};
