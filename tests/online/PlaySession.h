#pragma once

#include <chrono>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/routine/Clock.h"

namespace game {

// What a child does at one device, in a process of its own that can be killed at any moment. The
// device's folder holds the session's steps ("steps.txt"), clock ("clock.txt") and settings
// ("settings.json"); every change that was saved is noted in "done.txt".
//
// Time runs faster than the machine's, at the same pace on all devices and for the server, which
// asks Now.
//
// Steps: "wait SECONDS"; "settle", which waits until nothing changes any more; "switch PLAYER";
// "set VALUE PLAYER KEY", which is passed over unless that player plays at that moment.
class PlaySession {
public:
    struct Change {
        int value = 0;
        std::string player;
        std::string key;
    };

    // The program's other face.
    static int Run(const std::filesystem::path& folder);

    static Date Now();
    // From now on. A busy machine needs time for each request.
    static void SetPace(int pace);

    struct Ways {
        // After so many seconds of the machine's it is killed, if it hasn't ended by itself. 0 lets
        // it come to its end.
        double killAfter = 0;
        std::chrono::seconds clockBehind{};  // the device's
    };
    static void Play(const std::filesystem::path& folder, const std::string& settings,
                     const std::vector<std::string>& steps, Ways ways);
    static std::vector<Change> Done(const std::filesystem::path& folder);

    // Everything that can be changed, one key for each way in which the game stores values.
    static const std::vector<std::string>& Keys();
    // What lies on the device's disk: the player, and the values by key, or those that stand in
    // notes beside the documents.
    static std::string Player(const std::filesystem::path& folder);
    static std::map<std::string, int> Values(const std::filesystem::path& folder,
                                             const std::string& note = "");
    // These need no clock to tell which is the last one.
    static bool OnlyGrows(const std::string& key) {
        return key == "minutes" || key.starts_with("level");
    }
};

}  // namespace game
