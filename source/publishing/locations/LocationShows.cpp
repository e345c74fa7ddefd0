#include "publishing/locations/LocationShows.h"

#include <algorithm>
#include <functional>

#include "engine/input/Input.h"
#include "engine/routine/Clock.h"
#include "kernel/services/ILocationManager.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {
namespace {

// Seconds until the view of what has just begun can be seen.
constexpr double ViewTime = 1;

// Of what begins now.
double LatestEnd() {
    return Clock::RealTime() + ILocationManager::LongestShow;
}

bool IsCovered() {
    // A finger that reaches the game tells better than the SDK.
    return Input::Touches().empty() &&
           AskDravo(&DravoMgr::GetLocationManagerService, false,
                    [](IDravoLocationManagerService& it) { return it.IsViewVisible(); });
}

}  // namespace

void LocationShows::Expect(const std::string& location, std::int64_t attributes) {
    m_lastEnd.reset();
    // It may be shown already, within the request.
    auto show = Find(location);
    if (show == m_shows.end()) show = m_shows.insert(show, Show{location});
    show->attributes = attributes;
    show->limit = LatestEnd();
}

LocationShows::Show LocationShows::Begin(const std::string& location, std::int64_t attributes) {
    auto show = Find(location);
    if (show != m_shows.end()) {
        if (attributes != 0) show->attributes = attributes;
        if (!show->covers) DoubtEnd(ViewTime);
    } else {
        DoubtEnd(0);
        show = FirstRequest();
        if (show == m_shows.end()) show = m_shows.begin();  // told once more
        if (show == m_shows.end()) show = m_shows.insert(show, Show{location, 0, LatestEnd()});
    }
    show->covers = true;
    show->attributes |= attributes;
    return *show;
}

LocationShows::Shows LocationShows::End(const std::string& location, bool wasShown) {
    auto show = Find(location);
    if (show == m_shows.end() && location != m_lastEnd && !(wasShown && AreThere()))
        show = FirstRequest();
    m_lastEnd = location;
    Shows ended;
    // A second request that fails may leave on the screen what the first one shows.
    if (show != m_shows.end() && (wasShown || !show->covers)) {
        ended.push_back(*show);
        m_shows.erase(show);
    }
    DoubtEnd(0);
    const Shows others = TakeForgotten();
    ended.insert(ended.end(), others.begin(), others.end());
    return ended;
}

LocationShows::Shows LocationShows::TakeForgotten() {
    const auto mayBeOver = [this, now = Clock::RealTime()](const Show& show) {
        return now >= show.limit || (now >= m_inDoubtFrom && show.covers);
    };
    if (std::none_of(m_shows.begin(), m_shows.end(), mayBeOver) || IsCovered()) return {};
    const auto over = std::stable_partition(m_shows.begin(), m_shows.end(), std::not_fn(mayBeOver));
    const Shows ended(over, m_shows.end());
    m_shows.erase(over, m_shows.end());
    return ended;
}

void LocationShows::DoubtEnd(double delay) {
    m_inDoubtFrom = m_lastEnd ? Clock::RealTime() + delay : Never;
}

bool LocationShows::AreThere() const {
    return std::any_of(m_shows.begin(), m_shows.end(),
                       [](const Show& show) { return show.covers; });
}

bool LocationShows::TakeTouch() const {
    return std::any_of(m_shows.begin(), m_shows.end(), [now = Clock::RealTime()](const Show& show) {
        return show.covers && now < show.limit;
    });
}

bool LocationShows::AreHeard() const {
    return std::any_of(m_shows.begin(), m_shows.end(), [](const Show& show) {
        return show.covers && (show.attributes & LocationAttributes::PlaysMusic) != 0;
    });
}

LocationShows::Shows::iterator LocationShows::Find(const std::string& location) {
    return std::find_if(m_shows.begin(), m_shows.end(),
                        [&](const Show& show) { return show.location == location; });
}

LocationShows::Shows::iterator LocationShows::FirstRequest() {
    return std::find_if(m_shows.begin(), m_shows.end(),
                        [](const Show& show) { return !show.covers; });
}

}  // namespace game
