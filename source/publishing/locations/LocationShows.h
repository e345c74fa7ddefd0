#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/Namespace.h"

namespace game {

// What the publishing SDK shows over the game, or has been asked to show, as far as one can tell:
// its reports may name something else, contradict each other, come twice, late or never. Its own
// word about its view helps only where it can be believed: "no" may also mean that it doesn't know,
// and "yes" that it sees something else.
//
// A "no" ends a show only after a "yes" during the same show, and not at once: between two parts of
// an advert there may be no view. An end under a name that nobody knows, or a failure of what is
// shown, ends what is on the screen, unless the SDK sees a view or the report came lately, too.
// What begins takes the place of what was there: both are over with its end, unless the SDK sees a
// view.
class LocationShows {
public:
    struct Show {
        std::string location;
        std::int64_t attributes = 0;
        bool covers = false;  // it is on the screen, not only asked for
        // For how long; or, until then, for how long it has waited with nothing on the screen.
        double seconds = 0;
        bool wasSeen = false;  // by the SDK
    };
    using Shows = std::vector<Show>;

    // The SDK is being asked for it; it may begin within the request. False if it was already.
    bool Expect(const std::string& location, std::int64_t attributes);
    // The SDK has refused, or fails to show it. Gives what was asked for.
    Shows Withdraw(const std::string& location);
    // One begins, under that name: gives the one that is meant. None if it is over already.
    std::optional<Show> Begin(const std::string& location, std::int64_t attributes);
    // One is over, or couldn't be shown: gives all that are over with this. None if the report says
    // nothing new.
    std::optional<Shows> End(const std::string& location, bool wasShown);
    // Gives those that are over without a report. Once for each frame.
    Shows TakeForgotten();
    void Clear() { m_shows.clear(); }

    // Whether one on the screen keeps fingers from the game; and whether one has a sound of its
    // own, also if it is only asked for: its begin may never be reported.
    bool TakeTouch() const;
    bool AreHeard() const;
    // Whether the SDK sees a view of theirs.
    bool HaveView();

private:
    // The last one of that name; one that covers the game, or one that doesn't, before others.
    Shows::iterator Find(const std::string& location, bool covers);
    Shows::iterator FirstRequest();
    bool AreThere() const;  // on the screen
    void ForgetOldEnds();
    double Longest() const;  // the seconds of the first on the screen
    template <class F>
    Shows Take(F&& isOver);

    Shows m_shows;  // in the order in which they were asked for
    // When the last ends were reported, by the reports' names and the shows'.
    std::map<std::string, double> m_ends;
    // Whether the SDK can tell, and means its shows when it says that it sees a view.
    bool m_isBelieved = true;
    double m_unseen = 0;  // for how many seconds it has seen none
};

}  // namespace game
