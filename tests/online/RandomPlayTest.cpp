#include <unistd.h>

#include <atomic>
#include <cstdlib>
#include <future>
#include <random>
#include <set>

#include "online/PlaySession.h"
#include "online/SyncFixture.h"

namespace game {
namespace {

std::uint32_t FromEnvironment(const char* name, std::uint32_t otherwise) {
    const char* text = std::getenv(name);
    return text ? static_cast<std::uint32_t>(std::strtoul(text, nullptr, 10)) : otherwise;
}

// She plays now here, now there. Sessions are killed, also right after a tap; the server fails in
// every way and is started anew, pushes arrive late, players are switched; in the end both devices
// hold what was done last.
//
// Every value is a number of its own, so that nothing can be taken for something else. Only one
// case is open: a value was changed on both devices, and before the last change reached the server
// the other device sent something. The server can't tell then which of the two is the newer one.
// Nor can anybody when a device's clock was set between its change and the next contact.
class RandomPlayTest : public SyncFixture {
protected:
    using Values = std::map<std::string, int>;

    explicit RandomPlayTest(int pace = 15) {
        PlaySession::SetPace(pace);
        server.SetClock([] { return PlaySession::Now().time_since_epoch().count(); });
        // In memory, where there is such a folder: trips to the disk would last seconds at this
        // pace.
        std::error_code ignored;
        for (const int number : {0, 1}) {
            std::filesystem::create_directories(Memory(number), ignored);
            std::filesystem::create_directories(Folder(number) / "data");
            if (!ignored)
                std::filesystem::create_directory_symlink(Memory(number),
                                                          Folder(number) / "data/DB");
        }
    }
    ~RandomPlayTest() override {
        std::error_code ignored;
        for (const int number : {0, 1}) std::filesystem::remove_all(Memory(number), ignored);
    }

    int Draw(std::ptrdiff_t count) {
        return std::uniform_int_distribution(0, static_cast<int>(count) - 1)(m_random);
    }

    static std::filesystem::path Memory(int number) {
        return fmt::format("/dev/shm/random-play-{}-{}", getpid(), number);
    }
    std::filesystem::path Folder(int number) const {
        return number == 0 ? first.path : second.path;
    }

    void SetTroubles(bool maySwitch) {
        // Mostly well, at times troubled, at times gone; or only what she sends gets lost.
        const int permille = std::vector{0, 0, 100, 500, 1000}[static_cast<std::size_t>(Draw(5))];
        const bool isOnlyForPushes = Draw(2) == 0;
        const auto random = std::make_shared<std::mt19937>(m_random());
        const auto lock = std::make_shared<std::mutex>();
        server.SetTrouble([=, this](const std::string& request) {
            const std::lock_guard guard(*lock);
            if ((*random)() % 20 == 0) server.DeliverLate();
            if (static_cast<int>((*random)() % 1000) >= permille) return Trouble::None;
            const bool isPush =
                request.starts_with("POST players/") && !request.starts_with("POST players/login");
            if (isOnlyForPushes && !isPush) return Trouble::None;
            const auto trouble = static_cast<Trouble>((*random)() % 10);
            // Who has gone on as another player can't mend what arrives after that.
            if (maySwitch && trouble == Trouble::Late) return Trouble::None;
            // The clocks are compared to the millisecond here.
            const bool tellsTime =
                request == "GET serverTime" || request.starts_with("POST players/");
            return tellsTime && trouble == Trouble::Slow ? Trouble::None : trouble;
        });
    }

    void Play(int number, const std::vector<std::string>& steps, double killAfter = 0) {
        const auto behind = std::chrono::years(m_isBehind[number] ? 11 : 0);
        PlaySession::Play(Folder(number), Settings(), steps, {killAfter, behind});
    }

    Values On(int number, const std::string& note = "") const {
        return PlaySession::Values(Folder(number), note);
    }

    // Before a device may send something: which of its values have a time that isn't by its clock.
    void NoteUntimed(int number) {
        const std::string player = PlaySession::Player(Folder(number));
        const Values here = On(number), seen = On(number, "agreed:state:");
        for (const auto& [key, value] : here) {
            const int last = m_done[player][key];
            if (!PlaySession::OnlyGrows(key) && value != last && value != seen.at(key) &&
                m_madeBehind.contains(value) != m_isBehind[number])
                m_open[player][key].insert({value, last});
        }
    }
    // ... and which values of the other one's are in the open case.
    void NoteOpen(int number) {
        NoteUntimed(number);
        const int other = 1 - number;
        const std::string player = PlaySession::Player(Folder(other));
        const Values theirs = On(other), seen = On(other, "agreed:state:");
        const Values there = AtServer(player);
        const Values here = PlaySession::Player(Folder(number)) == player ? On(number) : there;
        for (const std::string& key : PlaySession::Keys()) {
            const int last = m_done[player][key];
            if (PlaySession::OnlyGrows(key) || theirs.at(key) != last || there.at(key) == last)
                continue;
            for (const int value : {here.at(key), there.at(key)})
                if (m_madeBy[number].contains(value) && value != seen.at(key))
                    m_open[player][key].insert({value, last});
        }
    }

    // Once both devices have sent everything.
    void ExpectDone(const std::string& player) {
        const Values values = AtServer(player);
        for (const auto& [key, value] : values) {
            const std::set<int>& open = m_open[player][key];
            if (open.contains(m_done[player][key]))
                EXPECT_TRUE(open.contains(value)) << key << " is " << value;
            else
                EXPECT_EQ(value, m_done[player][key]) << key;
        }
        m_done[player] = values;
        m_open[player].clear();
    }

    Values AtServer(const std::string& player) {
        const std::int64_t id = std::stoll(player);
        const Json record = server.Document(id, "GameRecordState");
        const std::string bag = record.is_object() ? record.value("SaveStr", "") : "";
        const Json saved = bag.empty() ? Json::object() : Json::parse(bag);
        const auto of = [](const Json& document, const char* key) {
            return document.is_object() ? document.value(key, 0) : 0;
        };
        Values values;
        for (const std::string& key : PlaySession::Keys()) values[key] = saved.value(key, 0);
        values["gold"] = of(server.Document(id, "data_gold"), "m_gold");
        values["minutes"] = of(record, "durationTime");
        const Json settings = server.Document(id, "settingsState");
        values["language"] =
            settings.is_object() ? std::atoi(settings.value("language", "").c_str()) : 0;
        for (const std::string& level : {std::string("1"), std::string("2")})
            values["level" + level] = of(server.SharedRow(id, "level_state", level), "score");
        return values;
    }

    // Whether the server has gone back to an older value than the device knows to be there: a push
    // has arrived late. The device puts that right next time, unless its clock was set meanwhile.
    bool IsUndone(int number) {
        const Values seen = On(number, "agreed:state:");
        const Values there = AtServer(PlaySession::Player(Folder(number)));
        return std::ranges::any_of(PlaySession::Keys(), [&](const std::string& key) {
            return !PlaySession::OnlyGrows(key) && there.at(key) < seen.at(key);
        });
    }

    void PlayAtRandom(int number) {
        // The battery was flat, or somebody has set the clock after that.
        if (!IsUndone(number) && Draw(5) == 0) m_isBehind[number] = !m_isBehind[number];
        const std::vector<std::string>& keys = PlaySession::Keys();
        std::map<int, std::map<std::string, std::string>> planned;  // keys by value and player
        std::vector<std::string> steps;
        for (int i = Draw(8); i >= 0; --i) {
            const int what = Draw(10);
            if (what == 0) {
                steps.push_back("switch " + m_players[static_cast<std::size_t>(Draw(2))]);
            } else if (what < 4) {
                steps.push_back("wait " + std::to_string(Draw(12)));
            } else {
                m_madeBy[number].insert(++m_value);
                if (m_isBehind[number]) m_madeBehind.insert(m_value);
                for (const std::string& player : m_players) {
                    const std::string& key = keys[static_cast<std::size_t>(Draw(std::ssize(keys)))];
                    steps.push_back(fmt::format("set {} {} {}", m_value, player, key));
                    planned[m_value][player] = key;
                }
            }
        }
        const double killAfter = Draw(3) == 0 ? 0.05 * (1 + Draw(60)) : 0;
        SetTroubles(std::ranges::any_of(
            steps, [](const std::string& step) { return step.starts_with("switch"); }));
        NoteOpen(number);
        Play(number, steps, killAfter);
        server.DeliverLate();

        for (const PlaySession::Change& change : PlaySession::Done(Folder(number)))
            m_done[change.player][change.key] = change.value;
        // The last one may have been saved and not noted any more.
        const std::string player = PlaySession::Player(Folder(number));
        const Values here = On(number);
        for (const auto& [value, keys] : planned)
            for (const auto& [who, key] : keys)
                if (who == player && here.at(key) == value && value > m_done[player][key])
                    m_done[player][key] = value;
        // A change that was saved is there.
        for (const PlaySession::Change& change : PlaySession::Done(Folder(number))) {
            if (change.player != player) continue;
            EXPECT_EQ(here.at(change.key), m_done[player][change.key]) << change.key;
        }
    }

    // Each device goes online as each player, and then all hold the same.
    void Settle() {
        server.SetTrouble(Trouble::None);
        for (const std::string& player : m_players) {
            for (const int number : {0, 1, 0}) {
                NoteOpen(number);
                Play(number, {"wait 8", "switch " + player, "settle"});
            }
            for (const int number : {0, 1}) {
                SCOPED_TRACE("device " + std::to_string(number));
                EXPECT_EQ(PlaySession::Player(Folder(number)), player);
                EXPECT_EQ(On(number), AtServer(player));
            }
            ExpectDone(player);
        }
    }

    std::mt19937 m_random;
    std::vector<std::string> m_players;
    int m_value = 0;
    bool m_isBehind[2] = {};               // the devices' clocks
    std::set<int> m_madeBy[2];             // values by device
    std::set<int> m_madeBehind;            // those with a wrong time
    std::map<std::string, Values> m_done;  // by player: what was done last
    // Where several values may win, these.
    std::map<std::string, std::map<std::string, std::set<int>>> m_open;
};

TEST_F(RandomPlayTest, EndsWithWhatWasDoneLast) {
    const std::uint32_t seed = FromEnvironment("SYNC_SEED", std::random_device()());
    const std::uint32_t sessions = FromEnvironment("SYNC_SESSIONS", 30);
    std::cout << "To repeat this: SYNC_SEED=" << seed << " SYNC_SESSIONS=" << sessions << "\n";
    m_random.seed(seed);
    // Each device begins with a player of its own.
    for (const int number : {0, 1}) {
        Play(number, {"wait 10"});
        m_players.push_back(PlaySession::Player(Folder(number)));
        m_done[m_players.back()] = PlaySession::Values(Folder(number));
    }
    ASSERT_NE(m_players[0], m_players[1]);
    for (std::uint32_t i = 0; i < sessions && !HasFailure(); ++i) {
        SCOPED_TRACE("session " + std::to_string(i));
        if (Draw(10) == 0) {
            server.Stop();
            server.Start();
        }
        PlayAtRandom(Draw(2));
        if (i % 30 == 29 || i + 1 == sessions) Settle();
    }
}

// Here it matters which of two requests comes first.
class RandomPlayAtOnceTest : public RandomPlayTest {
protected:
    RandomPlayAtOnceTest() : RandomPlayTest(5) {}
};

// Two sisters play as the same bride at once, each on a tablet, and choose among the same three
// veils. One of their last choices stays, and so does what only one of them has chosen.
TEST_F(RandomPlayAtOnceTest, KeepsTheLastChoices) {
    const std::uint32_t seed = FromEnvironment("SYNC_SEED", std::random_device()());
    std::cout << "SYNC_SEED=" << seed << "\n";
    m_random.seed(seed);
    Play(0, {"wait 10"});
    const std::string player = PlaySession::Player(Folder(0));
    Play(1, {"wait 10", "switch " + player, "wait 10"});
    ASSERT_EQ(PlaySession::Player(Folder(1)), player);
    // Answers take up to half a second.
    server.SetTrouble([delay = std::make_shared<std::atomic<std::uint32_t>>(seed)](auto&) {
        *delay = *delay * 1664525 + 1013904223;
        std::this_thread::sleep_for(std::chrono::milliseconds(*delay >> 25));
        return Trouble::None;
    });
    const std::uint32_t rounds = FromEnvironment("SYNC_SESSIONS", 30) / 10;
    for (std::uint32_t round = 0; round < rounds && !HasFailure(); ++round) {
        SCOPED_TRACE("round " + std::to_string(round));
        std::map<std::string, std::set<int>> last;
        std::vector<std::future<void>> sessions;
        for (const int number : {0, 1}) {
            m_isBehind[number] = Draw(4) == 0;
            std::vector<std::string> steps = {"wait 4"};
            Values chosen;
            int left = 40;
            for (int i = 0; i < 12; ++i) {
                const std::string key = Draw(2) ? "veil" : number == 0 ? "gown" : "cake";
                chosen[key] = 1 + (chosen[key] + Draw(2)) % 3;
                steps.push_back(fmt::format("set {} {} {}", chosen[key], player, key));
                const int wait = Draw(4);
                steps.push_back("wait " + std::to_string(wait));
                left -= wait;
            }
            steps.insert(steps.end(), {"wait " + std::to_string(left), "settle"});
            for (const auto& [key, value] : chosen) last[key].insert(value);
            sessions.push_back(std::async(std::launch::async, [=, this] { Play(number, steps); }));
        }
        for (std::future<void>& session : sessions) session.get();
        for (const auto& [key, choices] : last)
            EXPECT_TRUE(choices.contains(AtServer(player).at(key))) << key;
        for (const int number : {0, 1})
            EXPECT_EQ(PlaySession::Values(Folder(number)), AtServer(player)) << number;
    }
}

}  // namespace
}  // namespace game
