/*
 * Follows events by a clock that the tests set, from opening to conclusion. Events are rows of
 * event_config; EventSystemService compares their times with that clock and answers with a state,
 * the open events and a signal for an ended one. One test lets events pass without joining and
 * reads the time left. The other joins an event, sends a score to the server, reads the ranks back
 * and concludes it. The steps build on each other: the clock moves forward, and what was saved
 * earlier still counts.
 */
#include "social/SocialFixture.h"
#include "social/accounts/SocialStateModel.h"
#include "social/events/EventSystemService.h"

namespace game {
namespace {

using Json = GameServer::Json;

class EventTest : public SocialFixture {
protected:
    // Events by their ids, and from when to when they last.
    static void SetEvents(const std::vector<std::array<std::string, 3>>& events) {
        // The levels are the same for each event, and the check of GetRandomLevelForEvent counts
        // on just these two.
        for (const auto& [id, start, end] : events)
            SetRows("event_config", {{id, R"("startTime":")" + start + R"(","endTime":")" + end +
                                              R"(","levels":["Spa","Map"])"}});
    }
    std::string State() { return EnumText(Get<EventSystemService>()->CheckEventState()); }
    // Takes the first event of the list, so its order matters: at 12:00:01 gown and veil are both
    // open, and gown, which ends sooner, has to lead.
    static std::string Open() {
        const auto open = Get<EventSystemService>()->GetAvailableEvents();
        return open.empty() ? "" : open[0].id;
    }
    // What a promise came to: "" while it is on its way.
    template <class T>
    static std::string Wait(const Promise<T>& promise) {
        // Stays empty when Until gives up on an unsettled promise, so a comparison with "ok" fails
        // then too, and a refusal shows its reason.
        std::string reason;
        promise.OnFail([&](const std::string& text) { reason = "failed: " + text; });
        Device::Until([&] { return promise.IsSettled(); });
        return promise.IsResolved() ? "ok" : reason;
    }
};

TEST_F(EventTest, OpenAndEndByTheServersClock) {
    StartOnline();
    // With a day in 2001 these are long over, so the table below sees its own three events alone.
    for (const char* shipped :
         {"winter_wedding", "spring_wedding", "summer_wedding", "autumn_wedding"})
        SetEvents({{shipped, "2001-01-01T00:00:00Z", "2001-01-02T00:00:00Z"}});
    SetEvents({{"cake", "2026-05-01T10:00:00Z", "2026-05-01T12:00:00Z"},
               {"gown", "2026-05-01T12:00:00Z", "2026-05-01T14:00:00Z"},
               {"veil", "2026-05-01T12:00:00Z", "2026-05-03T13:00:00Z"}});
    std::string ended;
    Get<EventEndedSignal>()->AddListener([&](const std::string& id) {
        ended += id + ";";
        // The ended event has to be off the list before the signal goes out.
        EXPECT_NE(Open(), id) << "A listener may look for the next one.";
    });
    // The second of the start does not count yet: cake, from 10:00:00, is open at 10:00:01. The
    // last column grows from row to row, as the listener adds one id for each event that ends.
    const struct {
        const char *time, *state, *open, *ended;
    } cases[] = {
        {"2026-05-01T10:00:00Z", "noEvents", "", ""},
        {"2026-05-01T10:00:01Z", "showAvailable", "cake", ""},
        {"2026-05-01T12:00:01Z", "showAvailable", "gown", "cake;"},
        {"2026-05-01T14:00:01Z", "showAvailable", "veil", "cake;gown;"},
        {"2026-05-04T14:00:01Z", "noEvents", "", "cake;gown;veil;"},
    };
    for (const auto& one : cases) {
        // Wherever the device is.
        Clock::SetZoneOffset(Clock::ZoneOffset() + std::chrono::hours(5));
        SetClock(one.time);
        EXPECT_EQ(State(), one.state) << one.time;
        EXPECT_EQ(Open(), one.open) << one.time;
        EXPECT_EQ(ended, one.ended) << one.time;
    }
    // A new one comes with a sync.
    SetEvents({{"ring", "2026-05-01T10:00:00Z", "2026-05-06T15:05:10Z"}});
    EXPECT_EQ(Open(), "ring");
    const Ref<EventSystemService> events = Get<EventSystemService>();
    const auto left = [&] {
        return events->TimeUntilEventEndsFormatted("ring", "{0} days", "{0}:{1:02}:{2:02}");
    };
    // The clock still stands at 14:00:01 on the 4th, so 2 days and 1:05:09 are left, and the first
    // pattern drops the rest. A day and an hour later it is 1 day and 0:05:09, which the second
    // pattern shows as 24 hours. After the end the text is empty.
    EXPECT_EQ(left(), "2 days");
    SetClock("2026-05-05T15:00:01Z");
    EXPECT_EQ(left(), "24:05:09");
    SetClock("2026-05-07T15:00:01Z");
    EXPECT_EQ(left(), "");
    EXPECT_THAT(events->GetRandomLevelForEvent("ring"), testing::AnyOf("Spa", "Map"));
    // By now the events are over, which would give noEvents; the missing connection comes first.
    Get<NetworkCheck>()->SetFakeNoConnection(true);
    EXPECT_EQ(State(), "noInternet");
}

TEST_F(EventTest, PlayersTakePart) {
    server.SetTime("2027-01-10T12:00:00Z");
    StartOnline(Settings(R"(, "syncType": "Continuous")"));
    ASSERT_TRUE(Device::Connects());
    SetClock("2027-01-10T12:00:00Z");
    const Ref<EventSystemService> events = Get<EventSystemService>();
    // The ë and the & would show a mistake in encoding or escaping on the way to the registered
    // event.
    Get<SocialStateModel>()->SetPlayerName("Zoë & Ana");
    EXPECT_EQ(Wait(events->RegisterToEvent("winter_wedding")), "ok");
    EXPECT_EQ(State(), "showCurrent");
    ASSERT_EQ(events->GetCurrentEvents().size(), 1u);
    EXPECT_EQ(events->GetCurrentEvents()[0].playerName, "Zoë & Ana");

    // The best score counts, so the 5 must not replace the 8. The third call names an event that
    // was not joined.
    events->UpdateEventScore("winter_wedding", 8);
    events->UpdateEventScore("winter_wedding", 5);
    events->UpdateEventScore("spring_wedding", 5);
    ASSERT_TRUE(Device::Until([&] {
        // There may be no row before the first upload, so it is checked to be an object before its
        // score is read.
        const Json row = server.SharedRow(PlayerId(), "event_state", "winter_wedding");
        return row.is_object() && row.value("score", 0) == 8;
    }));
    const auto top = events->GetTopLeaderboard("winter_wedding");
    EXPECT_EQ(Wait(top), "ok");
    top.Then([](const EventLeaderboardData& board) {
        EXPECT_EQ(board.rank, 1);
        ASSERT_TRUE(board.leaderboardData);
        EXPECT_EQ(board.leaderboardData->at(0).score, 8);
    });
    EXPECT_EQ(Wait(events->GetRankAndNeighbours("winter_wedding")), "ok");

    // It ends, and waits for the player until it is concluded.
    SetClock("2027-03-20T00:00:01Z");
    EXPECT_EQ(State(), "showAvailable");
    EXPECT_EQ(events->GetEndedEvents().size(), 1u);
    const Ref<EventStateModel> model = Get<EventStateModel>();
    EventStateData other;
    other.id = "spring_wedding";
    // Saved straight into the model, without a registration, so that two events wait to be
    // concluded.
    model->SaveEvent(other);
    std::string concluded;
    Get<EventConcludedSignal>()->AddListener([&](const std::string& id) { concluded += id + ";"; });
    // A concluded event leaves the list, so front() gives the other one on the second pass.
    for (int i = 0; i < 2; ++i) model->SetConcluded(model->GetUnConcludedEvents().front().id);
    EXPECT_THAT(concluded,
                testing::AnyOf("winter_wedding;spring_wedding;", "spring_wedding;winter_wedding;"));
    EXPECT_TRUE(events->GetEndedEvents().empty());

    // An id may also come as a number.
    server.SetRewrite([](const std::string& request, std::string answer) {
        const std::size_t id = answer.find("\"42\"");
        // Drops the quotes around the id, four characters with them, and only in answers to a
        // registration.
        if (request.starts_with("POST events/") && id != answer.npos) answer.replace(id, 4, "42");
        return answer;
    });
    EXPECT_EQ(Wait(events->RegisterToEvent("42")), "ok");
    EXPECT_FALSE(model->IsConcluded("42"));
}

}  // namespace
}  // namespace game
