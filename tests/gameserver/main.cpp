// A game server for trying the game's sync by hand:
//     cmake --build build/release --target game_server && build/release/tests/game_server
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <string>
#include <thread>

#include "support/GameServer.h"

int main(int count, char** arguments) {
    const int port = count > 1 ? std::atoi(arguments[1]) : 8099;
    if (port <= 0 || port > 65535) {
        std::fprintf(stderr, "usage: game_server [PORT]\n");
        return 2;
    }
    try {
        GameServer server(port);
        std::printf(
            "The server runs. Let the game talk to it with these settings in\n"
            "content/kernel/Framework/Config/connection.json, and start it on two devices, each "
            "with "
            "an\nXDG_DATA_HOME of its own:\n\n"
            "    {\"server\": \"%s\", \"syncType\": \"Continuous\"}\n\n"
            "It forgets everything when it ends (Ctrl+C). What it is asked:\n",
            server.Address().c_str());
        for (std::size_t shown = 0;; std::this_thread::sleep_for(std::chrono::milliseconds(200))) {
            const auto requests = server.Requests();
            for (; shown < requests.size(); ++shown) std::printf("%s\n", requests[shown].c_str());
            std::fflush(stdout);
        }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
