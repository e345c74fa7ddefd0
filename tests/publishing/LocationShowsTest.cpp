#include <algorithm>
#include <map>
#include <set>
#include <vector>

#include "engine/routine/Clock.h"
#include "publishing/DeviceFixture.h"

namespace game {
namespace {

// In seconds from the first request on.
struct Advert {
    const char* name;
    double asked, begins, ends;
};
using Adverts = std::vector<Advert>;

// How the SDK reports a begin or an end.
enum How { Right, Unnamed, Twice, Late, Missing, FirstMissing /* of several */, Count };

class LocationShowsTest : public DeviceTest {
protected:
    LocationShowsTest() {
        Start();
        for (const char* call : {"Locations.isLocationReady", "Locations.show"})
            device->Tell(call, std::int64_t{3});
        Hub().pauseGameMusicEvent.Add([this](bool pause) { m_isSilent = pause; });
        for (auto* event : {&Hub().onClosedEvent, &Hub().onShownFailedEvent})
            event->Add([this](const std::string& name, std::int64_t) { m_over.insert(name); });
    }

    // What the game makes of them:
    //   .  it keeps still under each, and goes on within two seconds, or four if no end is reported
    //   w  it goes on only when no advert may last or wait any longer
    //   P  it plays under one
    char Play(const Adverts& adverts, How begin, How end, const char* endMessage) {
        m_reports.clear();
        m_over.clear();
        double lastEnd = 0;
        for (const Advert& one : adverts) {
            lastEnd = std::max(lastEnd, one.ends);
            Add(one.begins, "OnShown", one.name, begin);
            const bool isFirst = &one == &adverts[0];
            Add(one.ends, endMessage, one.name,
                end != FirstMissing ? end
                : isFirst           ? Missing
                : begin == Unnamed  ? Unnamed
                                    : Right);
        }
        const double start = Clock::RealTime();
        double time = 0, back = 0;
        std::size_t asked = 0;
        int playing = 0;  // frames
        // For a while longer: it must stay so.
        for (; time < 300 && (!m_reports.empty() || time < std::max(lastEnd, back) + 4);
             time = Clock::RealTime() - start) {
            if (asked < adverts.size() && time >= adverts[asked].asked)
                DravoMgr::Instance()->GetLocationManagerService()->Show(adverts[asked++].name);
            bool isThere = false, goesOn = false;
            m_hasView = false;
            for (const Advert& one : adverts) {
                m_hasView |= time >= one.begins + 0.3 && time < one.ends + 0.4;
                if (time < one.begins || time >= one.ends) continue;
                isThere = true;
                goesOn |= m_over.contains(one.name);
            }
            for (; !m_reports.empty() && time >= m_reports.begin()->first;
                 m_reports.erase(m_reports.begin()))
                Java::SendMessage("DravoEventSystem", m_reports.begin()->second.first,
                                  m_reports.begin()->second.second);
            FrameLoop::Step(0.1);
            const bool isBlocked = Hub().AreTouchesBlocked();
            goesOn |= !m_isSilent || (!isBlocked && begin < Late);
            if (isThere && goesOn) ++playing;
            if (m_isSilent || isBlocked) back = time;
        }
        for (const Advert& one : adverts)
            EXPECT_TRUE(m_over.contains(one.name)) << "Nobody hears of the end of " << one.name;
        return playing > 1 ? 'P' : back > lastEnd + (end < Missing ? 2 : 4) ? 'w' : '.';
    }
    void Add(double time, const char* message, const std::string& name, How how) {
        const std::string named = R"({"location": ")" + name + R"("})";
        const auto add = [&](double late, const std::string& text) {
            m_reports.emplace(time + late, std::pair(message, text));
        };
        if (how != Missing) add(how == Late ? 0.9 : 0, how == Unnamed ? "{}" : named);
        if (how == Twice) add(0.7, named);
    }

    std::multimap<double, std::pair<std::string, std::string>> m_reports;
    std::set<std::string> m_over;  // whose end was told
    bool m_hasView = false;        // it fades in and out
    bool m_isSilent = false;
};

// Begins that are reported in each way, and for each of them the ends.
TEST_F(LocationShowsTest, KeepTheGameStillWhateverTheSdkSays) {
    const std::pair<const char*, std::function<JavaValue()>> sdks[] = {
        {"knows", [this] { return m_hasView; }},
        {"says no", [] { return false; }},
        {"says yes", [] { return true; }},
        {"fails", []() -> JavaValue { throw JavaError("broken"); }},
    };
    const struct {
        const char* name;
        Adverts adverts;
        // By an SDK that knows whether its view is there, and by the others. Nobody can tell then
        // whether an advert is over whose end isn't reported.
        const char *known, *unknown;
    } cases[] = {
        {"one after the other",
         {{"a", 0, 0.5, 8}, {"b", 12, 12.5, 20}},
         "...... ...... ...... ...... ......",
         "....ww ....ww ....ww ....ww ......"},
        {"half a second apart",
         {{"a", 0, 0.5, 8}, {"b", 8.2, 8.5, 16}},
         "...... ...... ...... ...... ......",
         "....ww ....ww ....ww ....ww ......"},
        {"overlapping",
         {{"a", 0, 0.5, 8}, {"b", 6, 7, 16}},
         "...... ...... ...... ...... ......",
         "....ww ....ww ....ww ....ww ......"},
        // An end without a name counts as that of the first. One that never seems to begin is given
        // up after ten seconds.
        {"one over the other",
         {{"a", 0, 0.5, 20}, {"b", 6, 7, 16}},
         ".P.... .P...P .P.... .P.... PPPPPP",
         ".P..ww .P..wP .P..ww .P..ww PPPPPP"},
    };
    for (const auto& [sdk, answer] : sdks)
        for (const auto& one : cases)
            for (const char* endMessage : {"OnClosed", "OnShownFailed"}) {
                SCOPED_TRACE(fmt::format("The SDK {}, {}, {}", sdk, one.name, endMessage));
                device->Tell("Locations.isViewVisible",
                             [answer](const JavaValues&) { return answer(); });
                std::string told;
                for (int begin = 0; begin <= Missing; ++begin) {
                    if (begin > 0) told += ' ';
                    for (int end = 0; end < Count; ++end)
                        told += Play(one.adverts, How(begin), How(end), endMessage);
                }
                EXPECT_EQ(told, &answer == &sdks[0].second ? one.known : one.unknown);
            }
}

}  // namespace
}  // namespace game
