/*
 * Pins down how MergeRule joins a device's document with the server's. A case gives the texts that
 * the device keeps, the server's text and the expected result; Expect runs the rule, compares, and
 * runs it again on its own result. The basis is a comparison of three: what is here and what the
 * server has, each against what was agreed last. Notes of when a value changed decide where both
 * sides changed it, and later tests add clocks that were behind, pushes that crossed, values that
 * may only grow, and outfits.
 */
#include "online/sync/MergeRule.h"

#include <gtest/gtest.h>

#include <chrono>
#include <ctime>

namespace game {
namespace {

struct Case {
    const char* what;
    // As the cases fill it, by position: the name, what is here, what was agreed, earlier pushes,
    // the values of an untouched document, the notes of when values changed, whether the clock is
    // still behind, and the last push. What is left out at the end stays empty.
    DocumentTexts document;
    std::string server;
    std::string merged;
};

// The server's last change was at that time.
void Expect(const std::vector<Case>& cases, Date::duration changedThere = Date::duration(10)) {
    const MergeRule rule{Date(changedThere)};
    const auto isSame = DocumentValues::IsSameDocument;
    for (const Case& one : cases) {
        const std::string merged = rule(one.document, one.server);
        EXPECT_TRUE(isSame(merged, one.merged)) << one.what << ": " << merged;
        // Once both are the same, they stay it.
        EXPECT_TRUE(isSame(rule({one.document.name, merged, merged}, merged), merged)) << one.what;
    }
}

// In the first case a is 2 here and 1 in both other texts, so it changed here and stays 2; b is 2
// only at the server, so it changed there and becomes 2. Where both changed a value and no time is
// noted, this side wins, as [1,2] does over [1,3].
TEST(MergeRule, KeepsWhatEitherSideChanged) {
    // A missing value isn't taken as deleted: "gone here" comes back from the server, and "gone
    // there" stays. It also matters whether anything was agreed: without an agreed text the
    // server's 3 wins even over a later note, while an agreed {} lets the 2 from here stand. A
    // value that still equals the untouched document counts as never set and gives way.
    Expect({
        {"each side changed another value",
         {"", R"({"a":2,"b":1})", R"({"a":1,"b":1})"},
         R"({"a":1,"b":2})",
         R"({"a":2,"b":2})"},
        {"values that only one side has",
         {"", R"({"new":1,"gone there":1})", R"({"gone here":1,"gone there":1})"},
         R"({"gone here":1,"theirs":1})",
         R"({"new":1,"gone there":1,"theirs":1})"},
        {"nothing was agreed yet",
         {"", R"({"a":2,"b":1})", {}, {}, {}, R"({"a":20})"},
         R"({"a":3})",
         R"({"a":3,"b":1})"},
        {"the server knew nothing of the player",
         {"", R"({"a":2})", "{}"},
         R"({"a":0,"b":1})",
         R"({"a":2,"b":1})"},
        {"values that were never set here",
         {"", R"({"a":2,"b":"","c":5})", "{}", {}, R"({"a":0,"b":"","c":5})"},
         R"({"a":1,"b":"x","c":6})",
         R"({"a":2,"b":"x","c":6})"},
        {"nothing was ever stored here",
         {"", "{}", "{}", {}, R"({"a":0,"b":"x"})"},
         R"({"a":1})",
         R"({"a":1,"b":"x"})"},
        {"a text that holds a document",
         {"", R"({"bag":"{\"a\":2,\"b\":1}"})", R"({"bag":"{\"a\":1,\"b\":1}"})"},
         R"({"bag":"{\"a\":1,\"b\":2}"})",
         R"({"bag":"{\"a\": 2, \"b\": 2}"})"},
        {"entries with ids, in the server's order",
         {"", R"({"a":[{"id":"x","n":2},{"id":"y","n":1}]})", R"({"a":[{"id":"x","n":1}]})"},
         R"({"a":[{"id":"z","n":1},{"id":"x","n":1}]})",
         R"({"a":[{"id":"z","n":1},{"id":"x","n":2},{"id":"y","n":1}]})"},
        {"lists without ids are one value",
         {"", R"({"a":[1,2]})", R"({"a":[1]})"},
         R"({"a":[1,3]})",
         R"({"a":[1,2]})"},
        {"values of another kind",
         {"", R"({"a":1,"b":"x","bag":"{\"a\":1}"})", R"({"a":1,"b":"x","bag":"{\"a\":1}"})"},
         R"({"a":"1","b":{},"bag":"oops"})",
         R"({"a":1,"b":"x","bag":"{\"a\":1}"})"},
        {"an empty text stays one",
         {"", R"({"a":""})", R"({"a":""})"},
         R"({"a":null})",
         R"({"a":""})"},
        {"what is here can't be read", {"", "oops", R"({"a":1})"}, R"({"a":2})", R"({"a":2})"},
    });
}

TEST(MergeRule, KeepsTheNewerOfTwoChanges) {
    // A server value found in an earlier push is no change by someone else. With pushes of 2 and 3
    // behind it, the server's a of 2 and b of 3 are only old news from this device, so both stay 9
    // although their notes are older than the server's change. A 3 that was never pushed does come
    // from elsewhere and wins over the older 2.
    Expect({
        {"each value by itself",
         {"",
          R"({"a":2,"bag":"{\"b\":2,\"c\":2}"})",
          R"({"a":1,"bag":"{\"b\":1,\"c\":1}"})",
          {},
          {},
          R"({"a":5,"bag":{"b":15,"c":5}})"},
         R"({"a":3,"bag":"{\"b\":3,\"c\":3}"})",
         R"({"a":3,"bag":"{\"b\":2,\"c\":3}"})"},
        {"a change of an older game has no time",
         {"", R"({"a":2})", R"({"a":1})", {}, {}, R"({"b":5})"},
         R"({"a":3})",
         R"({"a":2})"},
        {"a push of long ago has arrived",
         {"",
          R"({"a":9,"b":9})",
          R"({"a":9,"b":1})",
          {R"({"a":2,"b":2})", R"({"a":3,"b":3})"},
          {},
          R"({"a":5,"b":5})"},
         R"({"a":2,"b":3})",
         R"({"a":9,"b":9})"},
        {"it had arrived, and another device went on",
         {"",
          R"({"a":2,"b":2})",
          R"({"a":1,"b":1})",
          {R"({"a":2,"b":1})"},
          {},
          R"({"a":5,"b":15})"},
         R"({"a":3,"b":1})",
         R"({"a":3,"b":2})"},
    });
}

TEST(MergeRule, KeepsWhatWasMadeByAClockThatWasBehind) {
    const DocumentTexts document{"", R"({"a":2})", R"({"a":1})", {}, {}, R"({"a":-5})"};
    DocumentTexts stillBehind = document;
    // Both cases have the same texts. With the clock set right since then, the negative note can't
    // be placed before or after the server's change, and the 2 from here is kept; while the clock
    // is still behind, the two times can be compared and the server's 3 wins.
    stillBehind.isClockBehind = true;
    Expect({{"nobody knows when", document, R"({"a":3})", R"({"a":2})"},
            {"by the same clock", stillBehind, R"({"a":3})", R"({"a":3})"}});
}

// The other device sends whole documents, with what it had before this one's push arrived.
TEST(MergeRule, KeepsWhatBothWereSendingAtOnce) {
    // What is here is passed as agreed too, as after a push that was accepted. Against the agreed
    // text alone nothing has changed here, and the server's a of 1 would win; only the record of
    // the push, with its values before and sent, can show that the 2 was overwritten by accident.
    // Doubled braces stand for single ones in the format.
    const auto after = [](const char* here, const char* changed, const char* pushTime,
                          const char* since = "0") {
        const std::string push = fmt::format(
            R"({{"since":{},"time":{},"before":{{"a":1,"b":1}},"sent":{{"a":2,"b":1}}}})", since,
            pushTime);
        return DocumentTexts{"", here, here, {}, {}, changed, false, push};
    };
    const std::string server = R"({"a":1,"b":3})";
    // Only the first case keeps the 2, and each of the other four changes one argument of it. The
    // push lies ten seconds from the server's change, the value here is no longer the one that was
    // sent, the note lies a minute later, or there is no note at all.
    Expect({
        {"at the same moment", after(R"({"a":2,"b":1})", R"({"a":5})", "8"), server,
         R"({"a":2,"b":3})"},
        {"she has gone back to it there", after(R"({"a":2,"b":1})", R"({"a":5})", "10000010"),
         server, server},
        {"it had come to something else since then", after(R"({"a":4,"b":1})", R"({"a":5})", "8"),
         server, server},
        {"both insist for a minute", after(R"({"a":2,"b":1})", R"({"a":60000010})", "8"), server,
         server},
        {"it was never changed here", after(R"({"a":2,"b":1})", "{}", "8"), server, server},
    });
    // She chose it in the car, an hour before there was a server.
    const char* chosen = R"({"a":5})";
    // The server's change and the push both lie at one hour, 3600000000 microseconds. Sending
    // began 10 seconds before that in the first case and 70 in the second, and only the first
    // keeps the 2. The choice itself is almost an hour old in both, so its age doesn't decide.
    Expect({{"it has just been sent", after(R"({"a":2,"b":1})", chosen, "3600000000", "3590000000"),
             server, R"({"a":2,"b":3})"},
            {"both have insisted", after(R"({"a":2,"b":1})", chosen, "3600000000", "3530000000"),
             server, server}},
           std::chrono::hours(1));
}

TEST(MergeRule, KeepsWhatWasReached) {
    // Here the better value wins whatever the notes say: the server's maxLevel of 10 beats a newer
    // 4, and the topScore of 9 beats the server's 8 despite an older note. A level's result is
    // taken whole, since 6 points with the 9 xp of the other side would be a result that nobody
    // reached. A score that is no number loses.
    Expect({
        {"levels and scores",
         {"progressState",
          R"({"maxLevel":4,"topScore":9})",
          R"({"maxLevel":1,"topScore":1})",
          {},
          {},
          R"({"maxLevel":15,"topScore":5})"},
         R"({"maxLevel":10,"topScore":8})",
         R"({"maxLevel":10,"topScore":9})"},
        {"in a live event",
         {"event_state", R"({"score":9,"isConcluded":false})",
          R"({"score":1,"isConcluded":false})"},
         R"({"score":8,"isConcluded":true})",
         R"({"score":9,"isConcluded":true})"},
        {"finished scenes",
         {"GameRecordState",
          R"({"SaveStr":"{\"Spa_Finish_Status\":1}"})",
          "{}",
          {},
          {},
          R"({"SaveStr":15})"},
         R"({"SaveStr":"{\"Spa_Finish_Status\":2}"})",
         R"({"SaveStr":"{\"Spa_Finish_Status\":2}"})"},
        {"the better result, whole, also after an update that knows of none",
         {"level_state", R"({"score":5,"xpGained":9})"},
         R"({"score":6,"xpGained":1})",
         R"({"score":6,"xpGained":1})"},
        {"the same the other way round",
         {"level_state", R"({"score":7,"xpGained":1})"},
         R"({"score":6,"xpGained":9})",
         R"({"score":7,"xpGained":1})"},
        {"a damaged result",
         {"level_state", R"({"score":5,"xpGained":9})", R"({"score":5,"xpGained":9})"},
         R"({"score":"high"})",
         R"({"score":5,"xpGained":9})"},
    });
}

// Outfits stand in the record as texts; "Dress 2 Veil 1" is a bride's.
std::string Record(const std::string& outfit) {
    // Builds three layers of JSON: the record, the text in SaveStr, and in that the text in
    // dress_save. Quotes carry one backslash in the second layer and three in the third. "Dress 2"
    // becomes the item Bridge|Dress|1|2|, and without items the data is an empty text instead of a
    // list.
    std::string items;
    std::istringstream words(outfit);
    for (std::string category, number; words >> category >> number;)
        items +=
            fmt::format(R"({}\\\"Bridge|{}|1|{}|\\\")", items.empty() ? "" : ",", category, number);
    return fmt::format(R"({{"SaveStr":"{{\"dress_save\":\"[{{\\\"ID\\\":\\\"Bridge\\\",)"
                       R"(\\\"data\\\":{}}}]\"}}"}})",
                       items.empty() ? R"(\\\"\\\")" : "[" + items + "]");
}

TEST(MergeRule, DressesPartByPart) {
    // Each category is merged by itself, against the server's change at 10. In the first row the
    // veil changed here at 5, so the server's Veil 3 stays; in the second it changed at 15, so
    // Veil 2 replaces it and moves to the end. Unlike a missing value elsewhere, a missing
    // category means taken off. A newer dress from here removes the server's top and bottom, an
    // older one gives way to them.
    const struct {
        const char *agreed, *here, *changed, *server, *merged;
    } cases[] = {
        {"Dress 1 Veil 1", "Dress 1 Veil 2", R"("Veil":5)", "Dress 2 Veil 3 Gloves 1",
         "Dress 2 Veil 3 Gloves 1"},
        {"Dress 1 Veil 1", "Dress 1 Veil 2", R"("Veil":15)", "Dress 2 Veil 3 Gloves 1",
         "Dress 2 Gloves 1 Veil 2"},
        // In the order in which they were put on there, or the devices would never agree.
        {"Veil 1 Dress 1", "Veil 1 Dress 1", "", "Dress 2 Veil 1", "Dress 2 Veil 1"},
        // Taken off.
        {"Dress 1 Veil 1", "Dress 1", R"("Veil":5)", "Dress 2 Veil 1", "Dress 2"},
        {"Dress 1 Veil 1", "Dress 1 Shoes 1", R"("Veil":15,"Shoes":5)", "Dress 1 Veil 2",
         "Dress 1 Shoes 1"},
        {"Veil 1", "", R"("Veil":5)", "", ""},
        // What can't be worn together, and the skirt that comes with its top.
        {"Top 1 Bottom 1", "Dress 1", R"("Dress":5,"Top":5,"Bottom":5)", "Top 2 Bottom 1",
         "Top 2 Bottom 1"},
        {"Top 1 Bottom 1", "Dress 1", R"("Dress":15,"Top":15,"Bottom":15)", "Top 2 Bottom 1 Veil 1",
         "Veil 1 Dress 1"},
        // A belt goes over a dress, and goes with it.
        {"Dress 1", "Dress 1 Belt 1", R"("Belt":15)", "Dress 2", "Dress 2 Belt 1"},
        {"Dress 1", "Dress 1 Belt 1", R"("Belt":5)", "Dress 2", "Dress 2"},
        {"Dress 1 Belt 1", "Dress 1 Belt 1 Veil 1", R"("Veil":5)", "Dress 2 Belt 1",
         "Veil 1 Dress 2 Belt 1"},
    };
    for (const auto& one : cases) {
        // The key ":Bridge" leads to the list entry whose ID is Bridge, and below its data the
        // times stand by category.
        const std::string notes = fmt::format(
            R"({{"SaveStr":{{"dress_save":{{":Bridge":{{"data":{{{}}}}}}}}}}})", one.changed);
        SCOPED_TRACE(notes);
        Expect({{one.here,
                 {"GameRecordState", Record(one.here), Record(one.agreed), {}, {}, notes},
                 Record(one.server),
                 Record(one.merged)}});
    }
}

// Of whatever length, a list from the server doesn't hold the game.
TEST(MergeRule, TakesNoEndlessListForAnOutfit) {
    // Each of the 8000 items has a category of its own, and its number differs in all three lists,
    // so none can be skipped as unchanged. Work that grows with the square of the length would
    // mean 64 million steps.
    const auto list = [](int number) {
        std::string items;
        for (int i = 0; i < 8000; ++i)
            items += fmt::format(R"({}"Bridge|{}|1|{}|")", i ? "," : "", i, number);
        return "{\"worn\":[" + items + "]}";
    };
    const std::clock_t start = std::clock();  // however busy the machine is
    Expect({{"each side changed everything", {"", list(1), list(0)}, list(2), list(1)}});
    // The limit is processor time and covers building the lists and both runs of the rule in
    // Expect.
    EXPECT_LT(std::clock() - start, 2 * CLOCKS_PER_SEC);
}

}  // namespace
}  // namespace game
