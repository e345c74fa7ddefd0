#include "publishing/locations/LocationShows.h"

#include <algorithm>
#include <functional>

#include "engine/input/Input.h"
#include "engine/routine/Clock.h"
#include "kernel/services/ILocationManager.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {
namespace {

// Seconds that the SDK may take to show what it has accepted.
constexpr double LongestWait = 10;
// Seconds in which an end may be reported once more, or a begin after its end.
constexpr double RepeatTime = 3;
// Seconds without a view between two parts of one show; and between two shows in a row, which is
// enough once an end has been reported.
constexpr double LongestGap = 3;
constexpr double GapAfterEnd = 1;

// What the SDK says; none if it fails.
std::optional<bool> SeesView() {
    return AskDravo(&DravoMgr::GetLocationManagerService, std::optional<bool>(),
                    [](IDravoLocationManagerService& it) { return it.IsViewVisible(); });
}

}  // namespace

bool LocationShows::Expect(const std::string& location, std::int64_t attributes) {
    // A view that it sees while it shows nothing is none of these.
    if (m_shows.empty()) m_isBelieved = SeesView() == false;
    const auto show = Find(location, false);
    if (show != m_shows.end() && !show->covers) return false;
    m_shows.push_back({location, attributes});
    return true;
}

LocationShows::Shows LocationShows::Withdraw(const std::string& location) {
    return Take(
        [name = location](const Show& show) { return show.location == name && !show.covers; });
}

std::optional<LocationShows::Show> LocationShows::Begin(const std::string& location,
                                                        std::int64_t attributes) {
    auto show = Find(location, false);
    if (show != m_shows.end() && attributes != 0) show->attributes = attributes;
    if (show == m_shows.end()) show = FirstRequest();
    if (show == m_shows.end() && AreThere()) show = m_shows.end() - 1;  // told once more
    if (show == m_shows.end()) {
        ForgetOldEnds();
        if (!m_ends.empty() && !HaveView()) return std::nullopt;
        show = m_shows.insert(show, {location});
    }
    if (!show->covers) show->seconds = 0;
    show->covers = true;
    show->attributes |= attributes;
    return *show;
}

std::optional<LocationShows::Shows> LocationShows::End(const std::string& location, bool wasShown) {
    ForgetOldEnds();
    const bool mayBeOthers = !m_ends.empty(), isRepeated = m_ends.contains(location);
    if (m_shows.empty()) return Shows();

    auto show = Find(location, wasShown);
    const bool isNamed = show != m_shows.end() && (wasShown || !show->covers);
    const bool hasView = HaveView();
    if (!isNamed && (hasView || isRepeated)) {
        // If the view is only fading out, it is over soon.
        m_ends.emplace(location, Clock::RealTime());
        return std::nullopt;
    }
    // What was only asked for may be over, too: not shown, or shown without a report.
    if (show == m_shows.end() && (!wasShown || !(mayBeOthers || AreThere()))) show = FirstRequest();

    Shows ended;
    if (show != m_shows.end() && !show->covers) {
        ended = Withdraw(show->location);
    } else {
        // With what began before it. Without its name it isn't what has hardly begun over another.
        const double least =
            show != m_shows.end() ? show->seconds : std::min(RepeatTime, Longest());
        ended = Take([&](const Show& one) {
            return one.covers && (hasView ? one.seconds == least : one.seconds >= least);
        });
    }
    if (ended.empty()) return std::nullopt;
    m_ends[location] = Clock::RealTime();
    return ended;
}

LocationShows::Shows LocationShows::TakeForgotten() {
    if (m_shows.empty()) return {};
    ForgetOldEnds();
    const bool hasView = HaveView(), isFree = !hasView && !AreThere(), areLate = !TakeTouch();
    // The application may have been in the background meanwhile.
    const double passed = std::min(Clock::RealFrameTime(), 1.0f);
    m_unseen = hasView ? 0 : m_unseen + passed;
    for (Show& show : m_shows) {
        if (show.covers && hasView) show.wasSeen = true;
        if (show.covers || isFree) show.seconds += passed;
    }
    const bool isGone = m_unseen >= (m_ends.empty() ? LongestGap : GapAfterEnd);
    return Take([&](const Show& show) {
        if (!show.covers) return show.seconds >= LongestWait;
        return !hasView && (areLate || (show.wasSeen && isGone));
    });
}

template <class F>
LocationShows::Shows LocationShows::Take(F&& isOver) {
    const auto over = std::stable_partition(m_shows.begin(), m_shows.end(), std::not_fn(isOver));
    const Shows ended(over, m_shows.end());
    m_shows.erase(over, m_shows.end());
    for (const Show& show : ended)
        if (show.covers) m_ends[show.location] = Clock::RealTime();
    return ended;
}

bool LocationShows::HaveView() {
    // A finger that reaches the game tells better.
    if (!m_isBelieved || (!TakeTouch() && !Input::Touches().empty())) return false;
    const std::optional<bool> answer = SeesView();
    m_isBelieved = answer.has_value();
    return answer == true;
}

void LocationShows::ForgetOldEnds() {
    std::erase_if(m_ends, [now = Clock::RealTime()](const auto& end) {
        return now - end.second >= RepeatTime;
    });
}

bool LocationShows::AreThere() const {
    return std::any_of(m_shows.begin(), m_shows.end(),
                       [](const Show& show) { return show.covers; });
}

double LocationShows::Longest() const {
    double longest = 0;
    for (const Show& show : m_shows)
        if (show.covers) longest = std::max(longest, show.seconds);
    return longest;
}

bool LocationShows::TakeTouch() const {
    return std::any_of(m_shows.begin(), m_shows.end(), [](const Show& show) {
        return show.covers && show.seconds < ILocationManager::LongestShow;
    });
}

bool LocationShows::AreHeard() const {
    return std::any_of(m_shows.begin(), m_shows.end(), [](const Show& show) {
        return (show.attributes & LocationAttributes::PlaysMusic) != 0;
    });
}

LocationShows::Shows::iterator LocationShows::Find(const std::string& location, bool covers) {
    auto found = m_shows.end();
    for (auto show = m_shows.begin(); show != m_shows.end(); ++show)
        if (show->location == location &&
            (found == m_shows.end() || show->covers == covers || found->covers != covers))
            found = show;
    return found;
}

LocationShows::Shows::iterator LocationShows::FirstRequest() {
    return std::find_if(m_shows.begin(), m_shows.end(),
                        [](const Show& show) { return !show.covers; });
}

}  // namespace game
