/*
 * Keeps a list of shows, each asked for or on the screen, and works out which one a report means.
 * Expect adds an entry, Begin marks it as covering, and End or Withdraw removes it. TakeForgotten
 * runs the clocks each frame and removes what has run out. Find does the matching for Expect,
 * Begin and End.
 */
#include "publishing/locations/LocationShows.h"

#include <algorithm>

#include "publishing/sdk/DravoMgr.h"

namespace game {
namespace {

// Seconds that the SDK may show nothing between two parts of one show.
constexpr double LongestGap = 3;

bool HasView() {
    return AskDravo(&DravoMgr::GetLocationManagerService, false,
                    [](IDravoLocationManagerService& it) { return it.IsViewVisible(); });
}

}  // namespace

bool LocationShows::Expect(const std::string& location, std::int64_t attributes) {
    // Has to come before Find, which would take a name it doesn't know for any show at all.
    m_asked.insert(location);
    auto show = Find(location, false);
    // Find falls back to a show on the screen. That one isn't waiting, so the new request gets an
    // entry beside it.
    const bool isFirst = show == m_shows.end() || show->covers;
    if (isFirst) show = m_shows.insert(m_shows.end(), Show());
    *show = {location, show->attributes | attributes};  // with all of its time
    return isFirst;
}

void LocationShows::Withdraw(const std::string& location) {
    std::erase_if(m_shows,
                  [&](const Show& show) { return show.location == location && !show.covers; });
}

LocationShows::Show LocationShows::Begin(const std::string& location, std::int64_t attributes) {
    auto show = Find(location, false);
    const bool isAskedFor = show != m_shows.end();
    // Find has given the end of the list, so the new show goes last.
    if (!isAskedFor) show = m_shows.insert(show, {location});
    // The clocks are set at the first begin; a repeated report doesn't prolong the show.
    if (!std::exchange(show->covers, true)) {
        show->left = ILocationManager::LongestShow;
        // On a phone the game rests under it, and no frame would see its view.
        show->leftUnseen = isAskedFor && !HasView() ? ILocationManager::LongestShow : LongestGap;
    }
    // A report with 0 says nothing new, so the bits from the request stay.
    if (attributes != 0) show->attributes = attributes;
    return *show;
}

std::optional<LocationShows::Show> LocationShows::End(const std::string& location, bool wasShown) {
    const auto show = Find(location, wasShown);
    if (show == m_shows.end()) return std::nullopt;
    const Show ended = *show;
    m_shows.erase(show);
    return ended;
}

LocationShows::Shows LocationShows::TakeForgotten(double passed, bool isCovered) {
    if (m_shows.empty()) return {};
    const bool hasView = HasView();
    for (Show& show : m_shows) {
        show.left -= passed;
        // A request's clock stands still while something covers the game, so waiting behind
        // another show doesn't use up its ten seconds.
        if (show.covers || !isCovered) show.leftUnseen -= passed;
        // Comes after the subtraction: with 0.5 left and a frame of 1 second, a visible show goes
        // to -0.5 and back to 3, and stays. The first sight also cuts a longer wait down to 3.
        if (show.covers && hasView) show.leftUnseen = LongestGap;
    }
    // Stable, so both the shows that stay and those handed back keep the order of their requests.
    const auto over = std::stable_partition(m_shows.begin(), m_shows.end(), [](const Show& show) {
        return show.left > 0 && show.leftUnseen > 0;
    });
    const Shows ended(over, m_shows.end());
    m_shows.erase(over, m_shows.end());
    return ended;
}

bool LocationShows::TakeTouch() const {
    return std::any_of(m_shows.begin(), m_shows.end(),
                       [](const Show& show) { return show.covers; });
}

bool LocationShows::AreHeard() const {
    return std::any_of(m_shows.begin(), m_shows.end(), [](const Show& show) {
        return (show.attributes & LocationAttributes::PlaysMusic) != 0;
    });
}

LocationShows::Shows::iterator LocationShows::Find(const std::string& location, bool covers) {
    const auto isNamed = [&](const Show& show) { return show.location == location; };
    // A name once asked for stays known. If retry is over and its end is reported again, nothing
    // matches, and another show on the screen isn't ended by mistake.
    const bool isKnown =
        m_asked.contains(location) || std::any_of(m_shows.begin(), m_shows.end(), isNamed);
    const auto find = [&](bool isOnScreen) {
        return std::find_if(m_shows.begin(), m_shows.end(), [&](const Show& show) {
            return show.covers == isOnScreen && (!isKnown || isNamed(show));
        });
    };
    const auto show = find(covers);
    return show != m_shows.end() ? show : find(!covers);
}

}  // namespace game
