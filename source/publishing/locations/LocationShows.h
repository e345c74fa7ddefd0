#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "core/Namespace.h"
#include "kernel/services/ILocationManager.h"

namespace game {

// What the publishing SDK shows over the game, or has been asked to show. Its reports may name
// something else, come twice, late or never, and it may not know whether it has a view. So:
//
// - A show is asked for or on the screen. An end under a name that nobody knows means what is on
//   the screen, or else what was asked for; a begin or a failure the other way round.
// - What the SDK has seen on the screen, and hasn't for three seconds, is over. Its view says
//   nothing else.
// - A request has ten seconds in which nothing else covers the game. What begins without a request,
//   and isn't seen, has three: its end was reported before. Nothing lasts longer than LongestShow.
class LocationShows {
public:
    struct Show {
        std::string location;
        std::int64_t attributes = 0;
        bool covers = false;  // it is on the screen, not only asked for
        // In so many seconds it is over: in any case, and if nothing is seen of it.
        double left = ILocationManager::LongestShow, leftUnseen = 10;
    };
    using Shows = std::vector<Show>;

    // The SDK is being asked for it; it may begin within the request. False if it was already.
    bool Expect(const std::string& location, std::int64_t attributes);
    // The SDK has refused.
    void Withdraw(const std::string& location);
    // One begins, under that name: gives the one that is meant.
    Show Begin(const std::string& location, std::int64_t attributes);
    // One is over, or couldn't be shown: gives the one that is meant. None if it was over already.
    std::optional<Show> End(const std::string& location, bool wasShown);
    // Gives those that are over without a report. Once for each frame, with its seconds, and
    // whether anything covers the game.
    Shows TakeForgotten(double passed, bool isCovered);
    Shows TakeAll() { return std::exchange(m_shows, {}); }

    // Whether one on the screen keeps fingers from the game; and whether one has a sound of its
    // own, also if it is only asked for.
    bool TakeTouch() const;
    bool AreHeard() const;

private:
    // The one that a report under that name means; if there are both, one on the screen or not.
    Shows::iterator Find(const std::string& location, bool covers);

    Shows m_shows;                  // in the order in which they were asked for
    std::set<std::string> m_asked;  // the names of all so far
};

}  // namespace game
