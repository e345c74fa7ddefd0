#include <cstdlib>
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

// She plays now here, now there. Sessions are killed, the server fails in every way and is started
// anew, players are switched; in the end both devices hold what was done last.
//
// Every value is a number of its own, so that nothing can be taken for something else. What one
// device holds that hasn't reached the server is left alone on the other one: which of two changes
// counts is another test's matter.
class RandomPlayTest : public SyncFixture {
protected:
    using Values = std::map<std::string, int>;

    int Draw(int count) { return std::uniform_int_distribution<int>(0, count - 1)(m_random); }

    std::filesystem::path Folder(int number) const {
        return number == 0 ? first.path : second.path;
    }

    void SetTroubles() {
        // Mostly well, at times troubled, at times gone.
        const int permille = std::vector{0, 0, 100, 300, 1000}[static_cast<std::size_t>(Draw(5))];
        const auto random = std::make_shared<std::mt19937>(m_random());
        const auto lock = std::make_shared<std::mutex>();
        server.SetTrouble([=](const std::string&) {
            const std::lock_guard guard(*lock);
            if (static_cast<int>((*random)() % 1000) >= permille) return Trouble::None;
            return static_cast<Trouble>((*random)() % 8);
        });
    }

    // Where the server has another value than the device, which has the newest.
    std::set<std::string> Pending(int number, const std::string& player) {
        std::set<std::string> pending;
        if (PlaySession::Player(Folder(number)) != player) return pending;
        const Values here = PlaySession::Values(Folder(number)), there = AtServer(player);
        for (const std::string& key : PlaySession::Keys())
            if (here.at(key) == m_done[player][key] && there.at(key) != here.at(key))
                pending.insert(key);
        return pending;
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

    void PlayAtRandom(int number) {
        std::map<std::string, std::vector<std::string>> free;
        for (const std::string& player : m_players) {
            const std::set<std::string> pending = Pending(1 - number, player);
            for (const std::string& key : PlaySession::Keys())
                if (!pending.contains(key)) free[player].push_back(key);
        }
        std::map<int, std::map<std::string, std::string>> planned;  // keys by value and player
        std::vector<std::string> steps;
        for (int i = Draw(8); i >= 0; --i) {
            const int what = Draw(10);
            if (what == 0) {
                steps.push_back("switch " + m_players[static_cast<std::size_t>(Draw(2))]);
            } else if (what < 4) {
                steps.push_back("wait " + std::to_string(Draw(12)));
            } else {
                std::string step = "set " + std::to_string(++m_value);
                for (const auto& [player, keys] : free)
                    if (!keys.empty()) {
                        const std::string& key =
                            keys[static_cast<std::size_t>(Draw(static_cast<int>(keys.size())))];
                        step += " " + player + " " + key;
                        planned[m_value][player] = key;
                    }
                steps.push_back(step);
            }
        }
        const double killAfter = Draw(3) == 0 ? 0.05 * (1 + Draw(60)) : 0;
        PlaySession::Play(Folder(number), Settings(), steps, killAfter);

        for (const PlaySession::Change& change : PlaySession::Done(Folder(number)))
            m_done[change.player][change.key] = change.value;
        // The last one may have been saved and not noted any more.
        const std::string player = PlaySession::Player(Folder(number));
        const Values here = PlaySession::Values(Folder(number));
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

    std::mt19937 m_random;
    std::vector<std::string> m_players;
    int m_value = 0;
    std::map<std::string, Values> m_done;  // by player: what was done last
};

TEST_F(RandomPlayTest, EndsWithWhatWasDoneLast) {
    const std::uint32_t seed = FromEnvironment("SYNC_SEED", std::random_device()());
    const std::uint32_t sessions = FromEnvironment("SYNC_SESSIONS", 30);
    std::cout << "To repeat this: SYNC_SEED=" << seed << " SYNC_SESSIONS=" << sessions << "\n";
    m_random.seed(seed);
    // Each device begins with a player of its own.
    for (const int number : {0, 1}) {
        PlaySession::Play(Folder(number), Settings(), {"wait 10"}, 0);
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
        SetTroubles();
        PlayAtRandom(Draw(2));
    }
    server.SetTrouble(Trouble::None);
    for (const std::string& player : m_players) {
        for (const int number : {0, 1, 0})
            PlaySession::Play(Folder(number), Settings(), {"wait 8", "switch " + player, "wait 20"},
                              0);
        for (const int number : {0, 1}) {
            SCOPED_TRACE("device " + std::to_string(number));
            EXPECT_EQ(PlaySession::Player(Folder(number)), player);
            EXPECT_EQ(PlaySession::Values(Folder(number)), m_done[player]);
        }
        EXPECT_EQ(AtServer(player), m_done[player]);
    }
}

}  // namespace
}  // namespace game
