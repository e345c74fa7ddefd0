/*
 * Checks that damaged answers from the server change neither what the player has nor which tables
 * the database holds. The constructor connects a device, gives it a gown and gold, and notes the
 * player and the tables. Suffer then damages the answers to one kind of request, lets the
 * connection resume and compares everything with those notes. The test feeds it answers cut in
 * half, members with unfit values and rows that belong nowhere, and at the end shows that sound
 * answers and pushes still get through.
 */
#include "game/record/GameGoldModel.h"
#include "game/record/GameRecordStateModel.h"
#include "online/SyncFixture.h"

namespace game {
namespace {

// One answer after the other comes back damaged, and each time the flow starts over.
class DamagedAnswersTest : public SyncFixture {
protected:
    DamagedAnswersTest() {
        StartDevice(first);
        EXPECT_TRUE(Device::Connects());
        m_player = PlayerId();
        Device::Get<GameRecordStateModel>()->SetData("gown", "lace");
        Device::Get<GameGoldModel>()->SetGold(7);
        // Gives the sync time to deal with both changes, so that the tables are noted in a settled
        // state.
        Device::Wait(10);
        m_schema = Schema();
    }

    // Joins the table names into one text, so a table that was added or dropped shows as a
    // difference. Rows don't count.
    static std::string Schema() {
        std::string tables;
        for (const std::string& table : Database().GetAllConfigTableNames()) tables += table + " ";
        return tables;
    }

    // Each round raises the veil's number, which leaves something new to push and tells the rounds
    // apart. The count is taken and the damage put in place before the connection resumes, or the
    // first request could slip by unnoticed.
    void Suffer(const std::string& request, const GameServer::Rewrite& damage) {
        Device::Get<GameRecordStateModel>()->SetData("veil", ++m_round);
        const int before = server.CountRequests(request);
        server.SetRewrite([&](const std::string& asked, std::string answer) {
            // Compared by its beginning, because the line goes on with a query such as
            // ?lastStateUpdate=.
            return asked.starts_with(request) ? damage(asked, std::move(answer)) : answer;
        });
        Device::Sync().ResumeConnectionAfterHold();
        EXPECT_TRUE(Device::Until([&] { return server.CountRequests(request) > before; }));
        // The count only tells that the request has arrived. The device still needs time to
        // receive the answer and work on it.
        Device::Wait(1);
        // The rewrite refers to the parameters of this call, so it has to be gone before Suffer
        // returns.
        server.SetRewrite(nullptr);

        EXPECT_EQ(PlayerId(), m_player);
        EXPECT_EQ(Device::Get<GameRecordStateModel>()->GetString("gown"), "lace");
        EXPECT_EQ(Device::Get<GameRecordStateModel>()->GetInt("veil"), m_round);
        EXPECT_EQ(Device::Get<GameGoldModel>()->Gold(), 7);
        EXPECT_EQ(Schema(), m_schema);
    }

    std::int64_t m_player = 0;
    std::string m_schema;
    int m_round = 0;
};

TEST_F(DamagedAnswersTest, TakeNothingAway) {
    const std::string player = "players/" + std::to_string(m_player);
    // Brackets nested 100000 deep would exhaust the stack of a reader that calls itself for each
    // level.
    const std::string deep = std::string(100000, '[') + std::string(100000, ']');
    // Besides wrong kinds there are numbers that don't fit: 1e400 is beyond a double, and the row
    // of nines beyond 64 bits.
    const std::string values[] = {"null",
                                  "true",
                                  "-5",
                                  "1e400",
                                  "99999999999999999999999",
                                  "[]",
                                  "{}",
                                  "[1]",
                                  "\"'; DROP TABLE state; --\"",
                                  "\"../../../etc/passwd\"",
                                  deep};
    const std::pair<std::string, std::vector<std::string>> answers[] = {
        {"POST players/login", {"playerId", "token"}},
        {"GET " + player,
         {"lastStateUpdate", "lastConfigUpdate", "createdDate", "maxProgress", "gameData",
          "listStateData", "playerData", "runFullSync"}},
        {"POST " + player, {"lastStateUpdate", "maxProgress", "serverTime", "listStateData"}},
    };
    for (const auto& [request, members] : answers) {
        SCOPED_TRACE(request);
        // Half of an answer is no longer valid JSON, so nothing of it can be used.
        Suffer(request, [](const std::string&, const std::string& answer) {
            return answer.substr(0, answer.size() / 2);
        });
        // Each member in turn, with one of the values.
        for (std::size_t i = 0; i < members.size() + std::size(values); ++i) {
            // Both indices wrap, so each member and each value gets its turn, though not each
            // pair. The login has 2 members and 11 values, which makes 13 rounds: round 0 sets
            // playerId to null, round 1 token to true, and round 11 token to null.
            const std::string& member = members[i % members.size()];
            const std::string& value = values[i % std::size(values)];
            SCOPED_TRACE(member + " = " + value.substr(0, 30));
            // Cuts off the closing brace and appends the member once more: {"playerId":5} becomes
            // {"playerId":5,"playerId":null}.
            Suffer(request, [&](const std::string&, const std::string& answer) {
                // The last of two equal names counts.
                return answer.substr(0, answer.size() - 1) + ",\"" + member + "\":" + value + "}";
            });
        }
    }

    // Rows that lead somewhere else, or are none.
    Suffer("GET " + player, [](const std::string&, const std::string& answer) {
        // Known tables get rows that lack their values or aren't objects, and other names match no
        // table of the game. Gold of 1 stands under foreign names and 1e300 under the right one;
        // Suffer still expects 7.
        return answer.substr(0, answer.size() - 1) + R"(,
            "gameData": {"state": [{"id": "GameRecordState"}], "x'; DROP TABLE state; --": [{"id": 1}],
                         "text_config": [5, null, {"id": {}}, {"id": "a", "data": "no Base64!"}]},
            "listStateData": {"state": [{"id": "GameRecordState"}], "sqlite_master": [{"id": "x"}],
                              "level_state": [{}, [], {"id": "1", "score": "high"}]},
            "playerData": {"agreed:state:data_gold": {"m_gold": 1}, "../data_gold": {"m_gold": 1},
                           "data_gold": {"m_gold": 1e300}, "GameRecordState": {"SaveStr": 5}}})";
    });

    // And then everything is well again.
    Device::Sync().ResumeConnectionAfterHold();
    Device::Wait(15);
    // The server's gold changes while the device isn't told. The restarted device has to fetch the
    // 8, which shows that sound answers are still accepted.
    server.SetDocument(m_player, "data_gold", {{"m_gold", 8}});
    StartDevice(first);
    EXPECT_TRUE(Device::Connects());
    EXPECT_TRUE(Device::Until([] { return Device::Get<GameGoldModel>()->Gold() == 8; }));
    // The other direction: the number of the last round must have reached the server. SaveStr is a
    // text that itself holds JSON, hence the second parse.
    EXPECT_TRUE(Device::Until([&] {
        const Json record = server.Document(m_player, "GameRecordState");
        return Json::parse(record["SaveStr"].get<std::string>())["veil"] == m_round;
    }));
}

}  // namespace
}  // namespace game
