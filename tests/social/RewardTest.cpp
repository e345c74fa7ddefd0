#include <atomic>
#include <map>
#include <random>

#include "data/economy/CurrencyStateModel.h"
#include "data/economy/InventoryStateModel.h"
#include "social/SocialFixture.h"
#include "social/rewards/CollectMysteryBoxCommand.h"
#include "social/timers/TickerService.h"

namespace game {
namespace {

using namespace std::chrono;
using Elements = std::vector<GameElementData>;

std::string Text(const Elements& elements) {
    std::string text;
    for (const GameElementData& one : elements)
        text += fmt::format("{}{} {}", text.empty() ? "" : ", ", one.key, one.value);
    return text;
}

class RewardTest : public SocialFixture {
protected:
    std::string Collect(const std::string& reward) {
        return Text(Get<RewardService>()->CollectReward(reward));
    }
};

// Each kind of sequence, claimed at the given times.
TEST_F(RewardTest, FollowsItsSequence) {
    SetRows("reward_config", {{"once", R"("rewardType":2,"delayType":1,"delays":[200000000])"}});
    SetRows("reward_item_config",
            {{"one", R"("rewardConfigId":"once","rewards":[{"key":"hard","value":1}])"}});
    const struct {
        const char* reward;
        std::vector<std::pair<const char*, const char*>> claims;  // when, and what it gave
    } cases[] = {
        // The waits are 1, 2 and 4 hours, each before the item of its place.
        {"gifts",
         {{"2026-05-01T10:00:00Z", "soft 10"},
          {"2026-05-01T11:59:59Z", ""},
          {"2026-05-01T12:00:00Z", "energy 1"},
          {"2026-05-01T15:59:59Z", ""},
          {"2026-05-01T16:00:00Z", "gift_box 1"},
          {"2026-05-01T17:00:00Z", "soft 10"},
          {"2026-05-01T18:00:00Z", ""}}},
        // A wait of many lives.
        {"once", {{"2026-05-01T10:00:00Z", "hard 1"}, {"2027-05-01T10:00:00Z", ""}}},
        // A calendar skips the days that were missed, counted to the morning at six.
        {"countdown",
         {{"2026-05-01T10:00:00Z", "soft 10"},
          {"2026-05-02T09:59:59Z", ""},
          {"2026-05-04T12:00:00Z", "rose_petals 1"},
          {"2026-05-20T12:00:00Z", "soft 10"}}},
        // A streak goes on with the next day, and starts over after a missed one.
        {"daily",
         {{"2026-05-01T10:00:00Z", "soft 5"},
          {"2026-05-02T10:00:00Z", "soft 10"},
          {"2026-05-03T23:00:00Z", "soft 20"},
          {"2026-05-05T23:00:00Z", "soft 5"},
          {"2026-05-06T23:00:00Z", "soft 10"}}},
    };
    for (const auto& one : cases)
        for (const auto& [time, given] : one.claims) {
            SetClock(time);
            EXPECT_EQ(Collect(one.reward), given) << one.reward << " " << time;
        }
    EXPECT_EQ(Get<CurrencyStateModel>()->GetCurrencyAmount("soft"), 20 + 20 + 50);
    EXPECT_EQ(Get<InventoryStateModel>()->GetQuantity("gift_box"), 1);
    EXPECT_EQ(Collect("nothing"), "");
}

// A child plays now and then for some weeks, mostly without a network, while the server's clock
// comes late, the device's is turned and the family travels. Whatever happens, an hour lies between
// two gifts; and where a server tells the time, none has to be waited for longer.
TEST_F(RewardTest, GivesNoGiftTwiceAndLosesNone) {
    SetRows("reward_config", {{"gift", R"("rewardType":2,"delayType":0,"delays":[1])"}});
    SetRows("reward_item_config",
            {{"a", R"("rewardConfigId":"gift","index":0,"rewards":[{"key":"soft","value":1}])"},
             {"b", R"("rewardConfigId":"gift","index":1,"rewards":[{"key":"soft","value":1}])"}});
    std::mt19937 random(5);
    const auto draw = [&](int max) { return std::uniform_int_distribution<int>(0, max)(random); };
    Date now = *ParseDate("2026-05-01T12:00:00Z");
    std::optional<Date> last;
    int gifts = 0;
    // After another start, the device's clock tells how old a gift is that was given while no
    // server told the time. Only then must it be right.
    bool isClockNeeded = false;
    for (int session = 0; session < 60; ++session) {
        const seconds pause = draw(2) ? minutes(draw(40)) : hours(draw(80));
        now += pause;
        Start(Offline, pause);
        for (int look = draw(12); look >= 0; --look) {
            const seconds wait = minutes(draw(25));
            now += wait;
            Pass(wait);
            if (!isClockNeeded && draw(3) == 0) Clock::SetNow(Clock::Now() + hours(draw(96) - 48));
            if (draw(3) == 0) Clock::SetZoneOffset(hours(draw(20) - 10));
            if (draw(4) == 0) {
                SetClock(DateText(now));
                isClockNeeded = false;
            }
            // The clocks show whole seconds.
            const auto passed = last ? now - *last : Date::duration(days(1));
            if (!Collect("gift").empty()) {
                EXPECT_GT(passed, hours(1) - seconds(5)) << session << ": " << DateText(now);
                last = now;
                ++gifts;
                isClockNeeded = !Get<ServerTime>()->IsSet();
            } else if (Get<ServerTime>()->IsSet()) {
                EXPECT_LT(passed, hours(1) + seconds(5)) << session << ": " << DateText(now);
            }
        }
    }
    EXPECT_GT(gifts, 60);
}

// The clock is set when the game goes online, and with it the dates of the gifts taken here.
TEST_F(RewardTest, KnowsTheGiftsTakenOnAnotherDevice) {
    static std::atomic<int> passed = 0;  // hours
    server.SetClock([] {
        const auto now = system_clock::now() + hours(passed);
        return duration_cast<microseconds>(now.time_since_epoch()).count();
    });
    Start(Settings());
    ASSERT_TRUE(Device::Connects());
    const std::int64_t player = PlayerId();
    Start(Offline, hours(5));
    EXPECT_EQ(Collect("gifts"), "soft 10");
    passed = 6;
    Json claims;
    for (const char* item : {"gifts_0", "gifts_1"})
        claims.push_back({{"rewardItemConfigId", item},
                          {"rewardConfigId", "gifts"},
                          {"rewardDate", "2026-12-24T13:00:00Z"}});
    server.SetDocument(player, "rewardState", {{"rewards", claims}});
    passed = 7;
    Start(Settings(), hours(2));
    EXPECT_EQ(Get<RewardStateModel>()->GetLastRewardIndex("gifts"), 0);
    ASSERT_TRUE(Device::Connects());
    EXPECT_EQ(Get<RewardStateModel>()->GetLastRewardIndex("gifts"), 1);
}

TEST_F(RewardTest, DrawsAsTheWeightsSay) {
    Get<ProgressStateModel>()->ReportLevel(3);
    for (const char* reward : {"throw_bouquet", "box_small", "box_large"}) {
        const auto items = Get<RewardItemConfigModel>()->GetRewards(reward);
        float weights = 0;
        for (const auto& item : items) weights += item.weight;
        constexpr int Draws = 1000;
        std::map<std::string, int> drawn;
        for (int i = 0; i < Draws; ++i) {
            Get<RewardService>()->CollectImmediateRandomReward(reward);
            ++drawn[Get<RewardStateModel>()->GetLastReward(reward)->id];
        }
        for (const auto& item : items) {
            const float share = item.weight / weights;
            // Five times the deviation: wrong by chance less than once in a million.
            const float room = 5 * std::sqrt(Draws * share * (1 - share));
            EXPECT_NEAR(drawn[item.id], Draws * share, room) << item.id;
        }
    }
    // Only what was asked for, and only what has a weight.
    SetRows("reward_item_config",
            {{"box_small_2", R"("rewardConfigId":"box_small","index":2,"weight":0)"}});
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(Get<RewardService>()
                      ->CollectRandomReward("box_small", {"box_small_1", "box_small_2", "x"}, true)
                      .rewardItemId,
                  "box_small_1");
    EXPECT_EQ(
        Get<RewardService>()->CollectRandomReward("box_small", {"box_small_2"}, true).rewardItemId,
        "");
}

// The first gift is 10 coins; a video doubles it, friends raise it by half.
TEST_F(RewardTest, IsRaisedByVideosAndFriends) {
    const struct {
        const char* config;
        bool video, friends;
        const char* given;
    } cases[] = {
        {R"("rvFactor":2,"socialFactor":1.5)", false, false, "soft 10"},
        {R"("rvFactor":2,"socialFactor":1.5)", true, false, "soft 20"},
        {R"("rvFactor":2,"socialFactor":1.5)", false, false, "soft 10"},  // for one claim only
        {R"("rvFactor":2,"socialFactor":1.5)", false, true, "soft 15"},
        {R"("rvFactor":2,"socialFactor":1.5)", true, true, "soft 20"},
        {R"("rvFactor":2,"socialFactor":1.5,"doubleFactor":true)", true, true, "soft 30"},
        {R"("rvFactor":0.25,"socialFactor":1)", true, true, "soft 2"},  // halves to the even one
    };
    for (const auto& one : cases) {
        SetRows("reward_config", {{"gifts", one.config}});
        if (one.video) Get<RewardService>()->ActivateRVFactor("gifts");
        if (one.friends) Get<RewardService>()->ActivateSocialFactor("gifts");
        EXPECT_EQ(Text(Get<RewardService>()->ClaimItemConfigId("gifts_0")), one.given)
            << one.config;
    }
}

TEST_F(RewardTest, OpensBoxes) {
    std::string opened;
    Get<MysteryBoxOpenedSignal>()->AddListener([&](const MysteryBoxData& box) {
        opened += box.rewardItemId.empty() ? "nothing" : box.rewardItemId.substr(0, 9);
    });
    const auto open = [&](const char* id, const ItemConfigData& like) {
        opened.clear();
        Get<InventoryStateModel>()->SetQuantity(id, 2);
        ItemConfigData box = like;
        box.id = id;
        Get<OpenMysteryBoxSignal>()->Dispatch(box);
        return fmt::format("{} {}", opened, Get<InventoryStateModel>()->GetQuantity(id));
    };
    const auto box = [](const char* reward, ItemType type = ItemType::Reward) {
        ItemConfigData item;
        item.itemType = type;
        item.itemTypeKey = reward;
        return item;
    };
    EXPECT_EQ(open("gift_box", box("box_small")), "box_small 1");
    // Not before the third level: until then the chest is kept.
    EXPECT_EQ(open("wedding_chest", box("box_large")), "nothing 2");
    Get<ProgressStateModel>()->ReportLevel(3);
    EXPECT_EQ(open("wedding_chest", box("box_large")), "box_large 1");

    EXPECT_EQ(open("gift_box", box("throw_bouquet")), " 2");
    EXPECT_TRUE(
        device->console->Have("using a reward of a different type. Reward Id: throw_bouquet"));
    EXPECT_EQ(open("gift_box", box("lost")), " 2");
    EXPECT_TRUE(device->console->Have("Cannot find reward with id : lost"));
    EXPECT_EQ(open("gift_box", box("box_small", ItemType::Item)), " 2");
    EXPECT_TRUE(device->console->Have("input item is not of reward type : gift_box"));
}

}  // namespace
}  // namespace game
