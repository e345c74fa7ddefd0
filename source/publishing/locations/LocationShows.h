#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "core/Namespace.h"

namespace game {

// What the publishing SDK shows over the game, or has been asked to show, as far as one can tell:
// its reports may name something else, contradict each other, come twice, late or never.
//
// A report about a show that nobody knows means the one that is known. Once an end was reported,
// all that still seems to be shown is over as soon as the SDK sees no view of its own. That decides
// at a show's limit, too; before, it says nothing, since it may mean that nobody can answer.
class LocationShows {
public:
    struct Show {
        std::string location;
        std::int64_t attributes = 0;
        double limit = 0;     // in real time; from then on it takes no touch
        bool covers = false;  // it is on the screen, not only asked for
    };
    using Shows = std::vector<Show>;

    // The SDK was asked for it, and accepted.
    void Expect(const std::string& location, std::int64_t attributes);
    // One begins, under that name: gives the one that is meant.
    Show Begin(const std::string& location, std::int64_t attributes);
    // One is over, or couldn't be shown: gives all that are over with this.
    Shows End(const std::string& location, bool wasShown);
    // Gives those that are over without a report.
    Shows TakeForgotten();
    void Clear() { m_shows.clear(); }

    // Whether one on the screen keeps fingers from the game, and whether one has a sound of its
    // own.
    bool TakeTouch() const;
    bool AreHeard() const;

private:
    Shows::iterator Find(const std::string& location);
    Shows::iterator FirstRequest();
    bool AreThere() const;  // on the screen
    // After so many seconds, if an end was reported since something was last asked for.
    void DoubtEnd(double delay);

    static constexpr double Never = std::numeric_limits<double>::infinity();

    Shows m_shows;                 // the older ones first
    double m_inDoubtFrom = Never;  // in real time, whether those on the screen are still there
    // What the last end was reported of, until something is asked for: another report of it says
    // nothing new, and what seems to begin may be over already.
    std::optional<std::string> m_lastEnd;
};

}  // namespace game
