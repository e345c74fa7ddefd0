// A game server for trying by hand what the game does with one:
//     cmake --build build/release --target game_server && build/release/tests/game_server
// While it runs, a game that is started from this folder talks to it.
#include <atomic>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <set>
#include <string>
#include <thread>

#include "support/GameServer.h"

namespace {

using Json = GameServer::Json;

// Set by the signal handler and read by the loop in Run, which then returns so that the settings
// file is removed.
std::atomic<bool> isStopped = false;

// The game's settings for this server. They lie among the built content, and go with the server.
class Settings {
public:
    explicit Settings(const std::string& address) {
        std::filesystem::create_directories(m_file.parent_path());
        // The unnamed stream closes at the end of this statement, so the file is written out when
        // the constructor returns. The address ends in a slash, which the storage server's entry
        // does without, so its last character is cut.
        std::ofstream(m_file) << Json{
            {"server", address},
            {"serverDev", address},  // shows the developers' panel
            {"syncType", "Continuous"},
            {"storageServer", address.substr(0, address.size() - 1)},
            {"storageBucketId",
             "pictures"}}.dump(4);
    }
    ~Settings() { std::filesystem::remove(m_file); }

private:
    const std::filesystem::path m_file =
        PROJECT_FOLDER "/build/content/LocalFramework/Config/connection.json";
};

struct Friend {
    const char *id, *name, *picture;
    int level;
};
constexpr Friend Friends[] = {{"101", "Ana", "ana", 2},
                              {"102", "Bo", "bo", 4},
                              {"103", "Mia", "mia", 4},
                              {"104", "Tom", "tom", 7}};

// Relies on the slash at the end of the address: "ana" becomes the address followed by
// pictures/people/ana.png.
Json Picture(const GameServer& server, const std::string& name) {
    return {{"id", name},
            {"assetType", 0},
            {"value", server.Address() + "pictures/people/" + name + ".png"}};
}

// What a new player finds: friends, and a present from one of them.
void Welcome(GameServer& server, std::int64_t player) {
    // Each friend becomes a row of this player's own, with the same ID for the friend and for the
    // social network.
    for (const Friend& one : Friends)
        server.SetSharedRow(player, "relationship_state",
                            {{"id", one.id},
                             {"name", one.name},
                             {"image", Picture(server, one.picture)},
                             {"progress", {{"maxLevel", one.level}}},
                             {"socialNetworks", Json::array({{{"type", 1}, {"id", one.id}}})}});
    // The sender is the first friend, an ID that the rows above have already given the player.
    server.SetSharedRow(player, "request_state",
                        {{"id", "welcome"},
                         {"sender", Friends[0].id},
                         {"receiver", std::to_string(player)},
                         {"type", 1},
                         {"status", 0}});
    server.SetDocument(player, "socialState", {{"profileImage", Picture(server, "player")}});
}

void Fill(GameServer& server) {
    server.SetPictures(PROJECT_FOLDER "/build/content/GameServer");
    // The address for the game's network check leads to this server too.
    server.SetConfig(
        "general_parameter_config",
        {{"id", "NetworkCheckUrl"}, {"type", "string"}, {"value", server.Address() + "version"}});
    for (const char* name : {"Roses", "Ribbons", "Invitations"})
        server.AddTeam(
            {{"id", name}, {"teamInfo", {{"id", name}, {"name", name}}}, {"score", 100}});
}

void Run(int port) {
    // The order matters: the settings need the server's address and are written only when it is
    // filled, so a game that finds them meets a ready server. On the way out they are removed
    // before the server ends.
    GameServer server(port);
    Fill(server);
    const Settings settings(server.Address());
    std::printf(
        "The server runs at %s. Games that you start from this folder now talk to it:\n"
        "    ./play                  the game, which keeps its progress here\n"
        "    ./play --level Friends  what players do together\n"
        "For a second device give it an XDG_DATA_HOME of its own. The server forgets everything "
        "when\n"
        "it ends (Ctrl+C). What it is asked:\n",
        server.Address().c_str());
    std::set<std::int64_t> known;
    for (std::size_t shown = 0; !isStopped;
         std::this_thread::sleep_for(std::chrono::milliseconds(50))) {
        // The insertion tells whether the player is new. Without that, Welcome would write the
        // first state again about every 50 milliseconds, over what has changed since.
        for (const std::int64_t player : server.Players())
            if (known.insert(player).second) Welcome(server, player);
        const auto requests = server.Requests();
        // The list of requests starts from the first one each time, and "shown" remembers how far
        // it was printed.
        for (; shown < requests.size(); ++shown) std::printf("%s\n", requests[shown].c_str());
        std::fflush(stdout);
    }
}

}  // namespace

int main(int count, char** arguments) {
    // For a text that is no number atoi gives 0, which the check below refuses.
    const int port = count > 1 ? std::atoi(arguments[1]) : 8099;
    if (port <= 0 || port > 65535) {
        std::fprintf(stderr, "usage: game_server [PORT]\n");
        return 2;
    }
    // Also when its terminal closes, or whoever reads what it says.
    for (const int signal : {SIGINT, SIGTERM, SIGHUP, SIGPIPE})
        std::signal(signal, [](int) { isStopped = true; });
    // If nothing caught the error, the stack might not be unwound, and the settings file would
    // stay.
    try {
        Run(port);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
