/*
 * Checks purchases, currencies, items, progress and the reading of the catalogue on a player's
 * database whose catalogue each test fills itself. AddRows and SetPossessions write through
 * IGameDB and then dispatch the sync signals, after which the tests act through the store and the
 * models. Results are looked at from three sides: what a call or model returns, what the signals
 * tell and in which order, and what a fresh read of the database gives. Lists of elements are
 * written and compared as short texts.
 */
#include <SQLiteCpp/SQLiteCpp.h>

#include <limits>
#include <sstream>

#include "core/document/JsonText.h"
#include "data/ContextsFixture.h"
#include "data/economy/ItemConfigModelExtension.h"
#include "data/economy/LevelStateModel.h"
#include "data/economy/StoreManager.h"
#include "engine/resource/Files.h"
#include "support/Folders.h"

namespace game {
namespace {

using enum BuyItemResultCode;
using Elements = std::vector<GameElementData>;

// One more than this would overflow an int; the tests expect amounts to stop here instead.
constexpr int Most = std::numeric_limits<int>::max();

// "soft 5, hard 2" in both directions.
std::string Text(const Elements& elements) {
    // The type of an element isn't written, so a currency and an item with the same key look alike
    // in the text.
    std::string text;
    for (const GameElementData& one : elements)
        text += fmt::format("{}{} {}", text.empty() ? "" : ", ", one.key, one.value);
    return text;
}
Elements Parse(std::string text, GameElementType type) {
    // Without commas the stream splits at blanks: "soft 5, hard 2" gives soft, 5, hard, 2. An
    // empty text gives no elements, and a key can't hold a blank.
    std::erase(text, ',');
    std::istringstream stream(text);
    Elements elements;
    // One element serves all rounds of the loop; its type stays, its key and value are read anew.
    GameElementData one{type};
    while (stream >> one.key >> one.value) elements.push_back(one);
    return elements;
}

// A player's database with a small catalogue.
class EconomyTest : public ContextsTest {
protected:
    // The file has to be in the player's folder before Boot. The temporary connection closes with
    // its statement, and the single transaction spares a wait for the disk after each statement of
    // the script. Both catalogue tables are emptied, so that only what a test adds can be bought.
    EconomyTest() {
        const std::filesystem::path folder = Application::Facts().dataFolder / "DB";
        std::filesystem::create_directories(folder);
        SQLite::Database(folder / "game.db", SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE)
            .exec("BEGIN;" +
                  Files::Read(projectFolder + "/content/data/Database/game.sql").value() +
                  "DELETE FROM item_config; DELETE FROM item_group_config; COMMIT");
        Boot();
        db = Get<IGameDB>();
    }

    // Adds rows, of which the text gives the members beside the id.
    void AddRows(const std::string& table,
                 const std::vector<std::pair<std::string, std::string>>& rows) {
        // The members are bare JSON without braces, and the comma comes only if there are some:
        // "air" with an empty text becomes {"id":"air"}. A row that can't be saved ends this
        // helper, not the test that called it.
        for (const auto& [id, members] : rows)
            ASSERT_TRUE(db->SaveConfig(
                table, id, R"({"id":")" + id + '"' + (members.empty() ? "" : "," + members) + "}"));
        // Sent once and after the last row, so that a listener finds the table complete.
        Get<SyncConfigsSignal>()->Dispatch({table});
    }

    // What the player has, as if a sync had brought it. An item in use has a "*".
    void SetPossessions(const std::string& currencies, const std::string& items) {
        CurrencyStateData balances;
        balances.currencies = Parse(currencies, GameElementType::Currency);
        InventoryStateData inventory;
        for (const GameElementData& one : Parse(items, GameElementType::Item)) {
            // As a number, the flag is the length of the star: "silver*" has 7 characters, of
            // which 7 - 1 are kept, and "veil" keeps all 4.
            const bool inUse = one.key.ends_with('*');
            inventory.items.push_back(
                {one.key.substr(0, one.key.size() - inUse), one.value, "", inUse});
        }
        // Both documents are replaced as a whole before anybody is told, so nothing remains of an
        // earlier case.
        db->SyncState("currencyState", ToJson(balances));
        db->SyncState("inventoryState", ToJson(inventory));
        Get<SyncStatesSignal>()->Dispatch({"currencyState", "inventoryState"});
    }
    // As the database has it.
    std::string StoredCurrencies() {
        // Read into an empty state and not taken from the model, so that a change which was made
        // only in memory shows up.
        CurrencyStateData stored;
        EXPECT_EQ(db->LoadState(stored), StateReading::Done);
        return Text(stored.currencies);
    }
    std::string StoredItems() {
        InventoryStateData stored;
        EXPECT_EQ(db->LoadState(stored), StateReading::Done);
        Elements items;
        for (const ItemData& one : stored.items)
            items.push_back(GameElementData::CreateItem(one.itemConfigId + (one.inUse ? "*" : ""),
                                                        one.quantity));
        return Text(items);
    }

    // Writes down what is told, in its order.
    template <class S>
    void Listen(const std::string& what) {
        // The texts of all signals go into one string, so a test checks their order across
        // different signals too.
        Get<S>()->AddListener([this, what](const auto& told) {
            if (!signals.empty()) signals += "; ";
            signals += what + " ";
            // The members of what is told decide how it is written: the amounts of a currency
            // state, the id of a catalogue item, the text of one element or of a list, or else a
            // plain number. The choice is made at compile time, so a branch needs to fit only the
            // signals that reach it.
            if constexpr (requires { told.currencies; })
                signals += Text(told.currencies);
            else if constexpr (requires { told.costs; })
                signals += told.id;
            else if constexpr (requires { told.key; })
                signals += Text({told});
            else if constexpr (requires { told.begin(); })
                signals += Text(told);
            else
                signals += std::to_string(told);
        });
    }

    // Tests that check several steps clear the signals before each of them.
    Ref<IGameDB> db;
    std::string signals;
};

// Each case sets what the player has, buys one id and compares the result, the signals in their
// order, both stored documents and a line of the log.
TEST_F(EconomyTest, SellsItemsPacksAndUpgrades) {
    const std::string costs100 = R"("costs":[{"key":"soft","value":100}])";
    // The ring's demand for 0 xp is met by a player without any, so only the veil and the stars
    // are told. The cake names soft twice, and the case expects the first price alone to be paid:
    // 100 - 50 = 50. The coins put their 500 soft into the currencies and leave no item behind.
    AddRows("item_config",
            {{"veil", R"("quantity":2,)" + costs100},
             {"ring", costs100 + R"(,"restrictions":[{"type":1,"key":"veil","value":1},
                                                     {"type":2,"key":"stars","value":1},
                                                     {"type":2,"key":"xp","value":0}])"},
             {"tiara", costs100 + R"(,"alternativeCosts":[{"key":"hard","value":1}])"},
             {"cake", R"("costs":[{"key":"soft","value":50},{"key":"soft","value":60}])"},
             {"box", R"("itemType":2,"alternativeCosts":[{"key":"hard","value":1}])"},
             {"coins", R"("itemType":1,"itemTypeKey":"soft","quantity":500,
                          "costs":[{"key":"hard","value":2}])"},
             {"air", ""},
             {"packPrice", R"("itemType":3,"quantity":9,)" + costs100},
             {"bronze", costs100},
             {"silver", costs100},
             {"gold", costs100}});
    // The pack costs what packPrice says: 150 - 100 = 50 soft are left, two veils join the one
    // that is there, and the coins raise soft to 550. The item "lost" is logged and skipped. In a
    // chain the item after the one in use is bought and takes its place: with silver in use that
    // is gold, while a veil outside the chain stays in use. With none in use it is bronze, even if
    // she has one already.
    AddRows("item_group_config", {{"pack", R"("items":["veil","packPrice","lost","coins"])"},
                                  {"single", R"("items":["veil"])"},
                                  {"unpriced", R"("items":["veil","air"])"},
                                  {"empty", ""},
                                  {"chain", R"("type":1,"items":["bronze","silver","gold"])"},
                                  {"emptyChain", R"("type":1)"}});
    Listen<CurrencyIncreasingSignal>("earn");
    Listen<CurrencyDecreasingSignal>("pay");
    Listen<UpdateCurrencySignal>("have");
    Listen<InsufficientCurrencySignal>("never had any, but");
    Listen<RestrictionsNotMetSignal>("need");
    Listen<CollectGameElementsSignal>("get");
    Listen<RewardItemBoughtSignal>("reward");

    // What the cases begin with that pay 100 out of 150 soft.
    const std::string bought = "pay soft 100; have soft 50; get ";
    const struct {
        std::string id, currencies, items;
        BuyItemResultCode result;
        std::string signals, currenciesAfter, itemsAfter;
        std::string line = "";
    } cases[] = {
        {"veil", "soft 150", "", Success, bought + "veil 2", "soft 50", "veil 2"},
        {"veil", "soft 99", "", InsufficientCurrency, "", "soft 99", "",
         "StoreManager.BuyItemByCostArray - Insufficient currency for item - veil"},
        {"veil", "hard 5", "", InsufficientCurrency, "never had any, but hard 5", "hard 5", ""},
        {"ring", "soft 150", "", RestrictionsNotMet, "need veil 1, stars 1", "soft 150", "",
         "StoreManager.BuyItemByCostArray - Restrictions not met for item - ring"},
        // The alternative price is for items that have no other.
        {"tiara", "soft 0, hard 5", "", InsufficientCurrency, "", "soft 0, hard 5", ""},
        {"box", "hard 1", "", Success, "pay hard 1; have hard 0; get box 1; reward box", "hard 0",
         "box 1"},
        {"cake", "soft 100", "", Success, "pay soft 50; have soft 50; get cake 1", "soft 50",
         "cake 1"},
        {"coins", "hard 2", "", Success,
         "pay hard 2; have hard 0; get soft 500; earn soft 500; have hard 0, soft 500",
         "hard 0, soft 500", ""},
        {"air", "soft 150", "", Error, "", "soft 150", "",
         "Attempted to purchase an item with no defined costs"},
        {"nothing", "soft 150", "", Error, "", "soft 150", "",
         "Attempted to buy a non existing group with id nothing"},
        {"pack", "soft 150", "veil 1", Success,
         bought + "soft 0; earn soft 0; have soft 50; get veil 2; get soft 500; earn soft 500; "
                  "have soft 550",
         "soft 550", "veil 3", "BuyItemPack - The catalogue lacks the item lost"},
        {"pack", "soft 99", "", InsufficientCurrency, "", "soft 99", "",
         "buy attempt failed. Result code: InsufficientCurrency"},
        {"single", "soft 150", "", Success, bought + "veil 2", "soft 50", "veil 2"},
        {"unpriced", "soft 150", "", Error, "", "soft 150", "", "Cannot find Pack cost - item"},
        {"empty", "soft 150", "", Error, "", "soft 150", "", "Group contains no items"},
        {"chain", "soft 150", "", Success, bought + "bronze 1", "soft 50", "bronze* 1"},
        {"chain", "soft 150", "bronze 1", Success, bought + "bronze 1", "soft 50", "bronze* 2"},
        {"chain", "soft 150", "veil* 1, silver* 1", Success, bought + "gold 1", "soft 50",
         "veil* 1, silver 1, gold* 1"},
        {"chain", "soft 99", "silver* 1", InsufficientCurrency, "", "soft 99", "silver* 1",
         "BuyUpgrade - Will not collect item"},
        {"chain", "soft 150", "gold* 1", Error, "", "soft 150", "gold* 1",
         "Cannot upgrade item since - no upgrade available for item in group chain"},
        {"emptyChain", "soft 150", "", Error, "", "soft 150", "", "in group emptyChain"},
    };
    const Ref<IStoreManager> store = Get<IStoreManager>();
    // The same store and catalogue serve all cases, so the possessions of each case must reach
    // them through the signals of SetPossessions.
    const Ref<ItemConfigModel> catalogue = Get<ItemConfigModel>();
    for (const auto& c : cases) {
        SCOPED_TRACE(c.id + " with " + c.currencies + " and " + c.items);
        SetPossessions(c.currencies, c.items);
        // Cleared after the possessions are set, so that only what the purchase itself tells is
        // compared.
        signals.clear();
        lines.clear();
        // Stays empty if no answer has come by the time BuyItem or BuyItemGroup returns, and then
        // equals no result. An id that the catalogue doesn't know is bought as a group, which is
        // why "nothing" gets a group's message.
        std::optional<BuyItemResultCode> result;
        (catalogue->GetItem(c.id) ? store->BuyItem(c.id, CurrencyType::AutoDetect)
                                  : store->BuyItemGroup(c.id))
            .Then([&](const BuyItemResult& given) { result = given.resultCode; });
        EXPECT_EQ(result, c.result);
        EXPECT_EQ(signals, c.signals);
        EXPECT_EQ(StoredCurrencies(), c.currenciesAfter);
        EXPECT_EQ(StoredItems(), c.itemsAfter);
        EXPECT_TRUE(Saw(c.line));
    }
}

// The disk may fill up with the price or with the goods, and that may end the transaction.
TEST_F(EconomyTest, SellsNothingThatCannotBeStored) {
    AddRows("item_config", {{"box", R"("itemType":2,"costs":[{"key":"soft","value":100}])"}});
    Listen<UpdateCurrencySignal>("have");
    Listen<RewardItemBoughtSignal>("reward");
    // Clears the signals first, so that what is compared afterwards belongs to this one attempt.
    const auto buy = [this] {
        signals.clear();
        BuyItemResultCode result{};
        Get<IStoreManager>()
            ->BuyItem("box", CurrencyType::AutoDetect)
            .Then([&](const BuyItemResult& given) { result = given.resultCode; });
        return result;
    };
    // Uses a connection of its own, which closes at the end of the statement and leaves no lock to
    // the purchase that follows.
    const auto change = [](const std::string& schema) {
        SQLite::Database(Application::Facts().dataFolder / "DB/game.db", SQLite::OPEN_READWRITE)
            .exec(schema);
    };
    // The price is stored in one document and the goods in the other, so each is refused once.
    // ABORT undoes the failing statement alone and leaves the transaction open; ROLLBACK ends the
    // transaction as well, so there may be none left to roll back.
    for (const char* document : {"currencyState", "inventoryState"})
        for (const char* end : {"ABORT", "ROLLBACK"}) {
            SCOPED_TRACE(fmt::format("{} {}", document, end));
            SetPossessions("soft 150", "box 1");
            // The trigger lies in the database file and so also stops the connection of the game.
            // It refuses the one document and lets the other through.
            change(
                fmt::format("CREATE TRIGGER full BEFORE UPDATE ON state "
                            "WHEN NEW.state_id = '{}' BEGIN SELECT RAISE({}, 'full'); END",
                            document, end));
            EXPECT_EQ(buy(), Error);
            // The price is taken and told first, 150 - 100 = 50, and the failure brings the 150
            // back and tells that too. No reward may be told for a box that she doesn't get.
            EXPECT_EQ(signals, "have soft 50; have soft 150");
            // The models and the file are checked separately: if only one of them went back, the
            // next save would bring the wrong amount.
            EXPECT_EQ(Get<CurrencyStateModel>()->GetCurrencyAmount("soft"), 150);
            EXPECT_EQ(Get<InventoryStateModel>()->GetQuantity("box"), 1);
            EXPECT_EQ(StoredCurrencies() + ", " + StoredItems(), "soft 150, box 1");

            // What she earns meanwhile is hers all the same.
            Get<CurrencyStateModel>()->IncreaseCurrency(CurrenciesType::soft, 5);
            Get<InventoryStateModel>()->IncreaseQuantity("box", 3);
            // The trigger still refuses one of the two documents, so this attempt fails as well,
            // this time without telling of any amount.
            EXPECT_EQ(buy(), Error);
            EXPECT_EQ(signals, "");
            change("DROP TRIGGER full");
            EXPECT_EQ(buy(), Success);
            // What she earned under the trigger has stayed: 150 + 5 - 100 = 55 soft, and 1 + 3 + 1
            // = 5 boxes.
            EXPECT_EQ(signals, "have soft 55; reward box");
            EXPECT_EQ(StoredCurrencies() + ", " + StoredItems(), "soft 55, box 5");
        }
}

TEST_F(EconomyTest, KnowsWhetherThereIsAnythingToBuy) {
    // Air has no price and never counts as something to buy. The veil can be had for 100 soft or 1
    // hard, the swap for 3 gems.
    AddRows("item_config", {{"air", ""},
                            {"veil", R"("costs":[{"key":"soft","value":100}],
                                         "alternativeCosts":[{"key":"hard","value":1}])"},
                            {"swap", R"("costs":[{"key":"gems","value":3}])"}});
    // An item that the inventory lists counts as had, even with a quantity of 0: in the fourth
    // case both prices of the veil could be paid, and still there is nothing to buy. In the fifth
    // the gems pay for the swap.
    const struct {
        std::string currencies, items;
        bool any;
    } cases[] = {{"soft 99, hard 0", "", false},
                 {"soft 100, hard 0", "", true},
                 {"soft 0, hard 1", "", true},
                 {"soft 100, hard 2", "veil 0", false},
                 {"gems 3", "veil 0", true}};
    for (const auto& c : cases) {
        SetPossessions(c.currencies, c.items);
        // Both ways of choosing the currency have to give the same answer.
        for (const CurrencyType type : {CurrencyType::AutoDetect, CurrencyType::VirtualCurrency})
            EXPECT_EQ(Get<StoreManager>()->AnyItemAvailableToBuy(type), c.any) << c.currencies;
    }
}

TEST_F(EconomyTest, CountsWithinTheRangeOfItsNumbers) {
    const Ref<CurrencyStateModel> currencies = Get<CurrencyStateModel>();
    // An amount of 0 is there even before the player has any entry for soft.
    EXPECT_TRUE(currencies->VerifyRestriction(GameElementData::CreateState("soft", 0)));
    EXPECT_TRUE(currencies->IncreaseCurrency(CurrenciesType::soft, Most));
    // The amount is at its limit already; the increase counts as done and leaves it there.
    EXPECT_TRUE(currencies->IncreaseCurrency(CurrenciesType::soft, 1));
    EXPECT_EQ(StoredCurrencies(), fmt::format("soft {}", Most));
    // Refused, but saved.
    EXPECT_TRUE(currencies->DecreaseCurrency(GameElementData::CreateItem("soft", 1)));
    EXPECT_TRUE(Saw("Tried to modify GameElementData of different types."));
    // Taking away -1 would be an increase, so it is logged and the amount stays.
    EXPECT_TRUE(currencies->DecreaseCurrency(CurrenciesType::soft, -1));
    EXPECT_TRUE(Saw("Value cannot be negative"));
    EXPECT_EQ(currencies->GetCurrencyAmount(CurrenciesType::soft), Most);
    GameElementData counter = GameElementData::CreateState("stars", Most);
    // The keys differ, so nothing is added; the value is at the limit, where an addition would
    // overflow.
    EXPECT_EQ((counter += GameElementData::CreateState("moons", 1)).value, Most);

    AddRows("item_config", {{"veil", R"("category":"Dressup_Hair")"}});
    const Ref<InventoryStateModel> items = Get<InventoryStateModel>();
    // An item has to be in the catalogue before she can have any of it.
    EXPECT_FALSE(items->IncreaseQuantity("crown", 1));
    EXPECT_TRUE(Saw("Attempted to access non existing item config"));
    // The catalogue knows the veil, but she has none yet, so it can't be in use.
    EXPECT_FALSE(items->SetItemInUse("veil"));
    EXPECT_TRUE(items->SetQuantity("veil", 2));
    // Taking more than there is gets logged and still counts as done.
    EXPECT_TRUE(items->DecreaseQuantity("veil", 3));
    EXPECT_TRUE(Saw("Tried to decrease veil by 3 when only 2 are available"));
    // Whatever is left from before, the sum stops at the limit, and taking the limit away gives
    // exactly 0.
    EXPECT_TRUE(items->IncreaseQuantity("veil", Most));
    EXPECT_EQ(items->GetQuantity("veil"), Most);
    EXPECT_TRUE(items->DecreaseQuantity("veil", Most));
    EXPECT_EQ(StoredItems(), "veil 0");
    // An item stays in the inventory with a quantity of 0 and is still found by its category.
    EXPECT_EQ(items->GetItemsByCategory(AssetCategoryType::Dressup_Hair).size(), 1u);
    EXPECT_FALSE(items->VerifyRestriction(GameElementData::CreateCurrency(ItemType::Item, 0)));

    // Entries are told apart by type as well as key. The item soft 5 gets an entry beside the
    // currency soft 50, then 5 - 9 = -4 is logged and kept, and Set replaces the currency's 50 by
    // 7.
    Elements list{GameElementData::CreateCurrency(CurrenciesType::soft, 50)};
    GameElementListExtensions::Increase(list, GameElementData::CreateItem("soft", 5));
    GameElementListExtensions::Increase(list, GameElementData::CreateItem("soft", -9));
    GameElementListExtensions::Set(list, GameElementData::CreateCurrency(CurrenciesType::soft, 7));
    EXPECT_EQ(Text(list), "soft 7, soft -4");
    // The second entry shares its key with the first, and the index of the first is given.
    EXPECT_EQ(GameElementListExtensions::GetIndex(list, list[1]), 0);
    EXPECT_TRUE(Saw("<color=yellow>GameElementListExtensions</color> -9"));
}

TEST_F(EconomyTest, FollowsThePlayersProgress) {
    Listen<FirstWinInLevelSignal>("level");
    Listen<RankUpSignal>("rank");
    Listen<TopScoreSignal>("score");
    const Ref<ProgressStateModel> progress = Get<ProgressStateModel>();
    // Only the first report of a level counts; the second returns false and tells nothing.
    EXPECT_TRUE(progress->ReportLevel(4));
    EXPECT_FALSE(progress->ReportLevel(4));
    // This score is taken but not told, as the signals below show. The same score again is no
    // better, and 101 is both taken and told.
    EXPECT_TRUE(progress->ReportScore(100, false));
    EXPECT_FALSE(progress->ReportScore(100, true));
    EXPECT_TRUE(progress->ReportScore(101, true));
    // 99 xp are told as rank 1. With 99 + 300 = 399 she is at rank 3, told in one signal without a
    // 2 between, and the way back to 99 tells nothing.
    EXPECT_TRUE(progress->IncreaseXp(99));
    EXPECT_TRUE(progress->IncreaseXp(300));  // two ranks at once
    EXPECT_TRUE(progress->IncreaseXp(-300));
    EXPECT_EQ(signals, "level 4; score 101; rank 1; rank 3");
    EXPECT_TRUE(progress->IncreaseXp(Most));
    EXPECT_EQ(progress->GetXp(), Most);
    EXPECT_TRUE(progress->ResetRank());

    // A counter that was never set can't be reset.
    EXPECT_FALSE(progress->ResetProgress("stars", 1));
    // The first call fixes the type of the counter; the second changes its value to 2 and leaves
    // the type as it was.
    progress->SetProgress("stars", 1, GameElementType::Item);
    progress->SetProgress("stars", 2, GameElementType::State);
    EXPECT_EQ(progress->GetProgress("stars")->type, GameElementType::Item);
    EXPECT_TRUE(progress->IncreaseProgress("stars", 5));  // a counter of another type
    EXPECT_EQ(progress->GetProgressValue("stars"), 2);
    ProgressStateData stored;
    EXPECT_EQ(db->LoadState(stored), StateReading::Done);
    // The increase made an entry of its own with the same key, and a look by key alone finds the
    // older one, with 2.
    EXPECT_EQ(Text(stored.progress), "stars 2, stars 5");

    progress->ResetXp();
    // Each key is tried at its border: the value that was reached is enough, one more isn't. An
    // item of the same name is no progress, even if 0 of it are asked for.
    for (const auto& [key, most] : std::map<std::string, int>{
             {"maxLevel", 4}, {"rank", 1}, {"xp", 0}, {"topScore", 101}, {"stars", 2}}) {
        EXPECT_TRUE(progress->VerifyRestriction(GameElementData::CreateState(key, most))) << key;
        EXPECT_FALSE(progress->VerifyRestriction(GameElementData::CreateState(key, most + 1)));
        EXPECT_FALSE(progress->VerifyRestriction(GameElementData::CreateItem(key, 0)));
    }
    // Unlike a currency, a counter that doesn't exist isn't met even by 0.
    EXPECT_FALSE(progress->VerifyRestriction(GameElementData::CreateState("moons", 0)));

    const Ref<LevelStateModel> levels = Get<LevelStateModel>();
    // A level that was never saved comes as a new one, which counts as lost.
    LevelStateData level = levels->GetLevel("7");
    EXPECT_EQ(level.id + EnumText(level.status), "7Lost");
    level.progress = {GameElementData::CreateState("xp", 3)};
    level.itemsInUse = {{"veil", 1}};
    EXPECT_TRUE(levels->SetLevel(level));
    EXPECT_EQ(levels->GetLevelProgress("7", ProgressType::xp).value, 3);
    // Progress that the level doesn't list reads as 0.
    EXPECT_EQ(levels->GetLevelProgress("7", ProgressType::rank).value, 0);
    EXPECT_EQ(db->LoadSharedState<LevelStateData>().at(0).itemsInUse.at(0).itemConfigId, "veil");
}

TEST_F(EconomyTest, GivesTheRewardsOfABoxOnceMore) {
    AddRows("item_config", {{"veil", ""}});
    // One reward of each type, and each has to arrive in the document for its type: the veils in
    // the inventory, the hard in the currencies, the boxes in the progress.
    Get<DoubleUpMysteryBoxSignal>()->Dispatch(
        {{GameElementData::CreateItem("veil", 2),
          GameElementData::CreateCurrency(CurrenciesType::hard, 3),
          GameElementData::CreateState("boxes", 1)},
         "veil"});
    EXPECT_EQ(StoredItems(), "veil 2");
    EXPECT_EQ(StoredCurrencies(), "hard 3");
    EXPECT_EQ(Get<ProgressStateModel>()->GetProgressValue("boxes"), 1);
}

TEST_F(EconomyTest, ReadsTheDressUpPartOfTheCatalogue) {
    // The extension is a JSON text inside a string of the document, so the members come with their
    // quotes already escaped.
    const auto extension = [](const std::string& members) {
        return R"("properties":[{"id":"{)" + members + R"(}"}])";
    };
    AddRows("item_config",
            {{"gown", R"("index":3,"category":"Dressup_Dress",
                         "assets":[{"id":"Icon","value":"a"},{"id":"Model","value":"b"},
                                   {"id":"Icon","assetType":2,"value":"c"}],)" +
                          extension(R"(\"person\":\"bride\",\"basicType\":\"Basic\",)"
                                    R"(\"colorType\":\"Color_Red\",\"tag\":\"a__b\",)"
                                    R"(\"lockDefault\":1)")},
             {"towel", R"("category":"Spa_Towel","index":0)"},
             {"belt", R"("category":"Dressup_Dress",)" + extension("")},
             {"stars", R"("properties":[{"id":"stars","value":"3"}])"}});
    using Extension = ItemConfigModelExtension;
    const ItemConfigModel& catalogue = *Get<ItemConfigModel>();
    std::string order;
    for (const ItemConfigData& item : catalogue.GetAllItems()) order += item.id + " ";
    // The index orders the items, not the order of adding: the gown came first but has index 3.
    // Belt and stars have no index and stand with the towel, whose index is 0.
    EXPECT_EQ(order, "towel belt stars gown ");

    // The belt has the same category, but its extension names no basicType, so the gown is the one
    // found.
    const auto gown =
        Extension::GetBasicAssetDataByCategory(catalogue, AssetCategoryType::Dressup_Dress);
    ASSERT_TRUE(gown);
    EXPECT_EQ(gown->targetAssetId, "gown");
    // An extension that names no version counts as version 1, while the towel below, without any
    // extension, gives -1.
    EXPECT_EQ(gown->targetVersion, 1);
    EXPECT_EQ(gown->targetColorType, AssetColorType::Color_Red);
    EXPECT_TRUE(gown->lockDefault && gown->showEffect);
    // Both icons are taken in the order of the list, although their asset types differ.
    EXPECT_THAT(gown->targetIconPaths, testing::ElementsAre("a", "c"));
    EXPECT_THAT(gown->targetSMRPaths, testing::ElementsAre("b"));
    // The tag is split at each underscore, so the two in "a__b" leave an empty text between them.
    EXPECT_THAT(Extension::GetAssetDataTags(catalogue, "gown"), testing::ElementsAre("a", "", "b"));
    const auto towel = Extension::GetFenuAssetDataById(catalogue, "towel");
    EXPECT_EQ(towel->targetCategoryType, AssetCategoryType::Spa_Towel);
    EXPECT_EQ(towel->targetVersion, -1);
    // The gown has index 3 and isn't found under the default index.
    EXPECT_FALSE(Extension::GetBasicAssetDataByCategoryAndIndex(catalogue,
                                                                AssetCategoryType::Dressup_Dress));
    // A property that holds no extension.
    EXPECT_EQ(Extension::GetVersion(catalogue, "stars"), -1);
    EXPECT_TRUE(Saw("The first property of the item stars holds no extension"));
}

}  // namespace
}  // namespace game
