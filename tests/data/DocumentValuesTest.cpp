/*
 * Checks that documents are compared by their values, and which notes a save leaves about what it
 * changed. ChangeNotes::Add takes the earlier notes, the texts of a save and its time, and gives
 * the notes for the next call. The results are compared with IsSameDocument, so the order of their
 * members doesn't matter.
 */
#include "data/database/DocumentValues.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <chrono>

#include "data/database/ChangeNotes.h"

namespace game {
namespace {

TEST(DocumentValues, AreComparedAndNotTheirTexts) {
    const auto isSame = DocumentValues::IsSameDocument;
    EXPECT_TRUE(isSame(R"({"a":1,"b":[1.0,true]})", R"({ "b": [1, true], "a": 1 })"));
    // In turn: a member gone, a list in another order, a number as a text, a member too many,
    // another kind of document, and no document at all, which is merely different and throws
    // nothing.
    for (const char* other : {R"({"a":1})", R"({"a":1,"b":[true,1]})", R"({"a":"1","b":[1,true]})",
                              R"({"a":1,"b":[1,true],"c":0})", "[]", "oops"})
        EXPECT_FALSE(isSame(R"({"a":1,"b":[1,true]})", other)) << other;
}

TEST(DocumentValues, AreNotedWithTheirLastChange) {
    const struct {
        const char *before, *after, *notes;
    } saves[] = {
        {"{}", R"({"gold":1,"bag":"{\"veil\":1}"})", R"({"gold":1,"bag":{"veil":1}})"},
        {R"({"gold":1,"bag":"{\"veil\":1}"})", R"({"gold":2,"bag":"{\"veil\":1,\"cake\":1}"})",
         R"({"gold":2,"bag":{"veil":1,"cake":2}})"},
        // Also what was taken off, in a text in a text.
        {R"({"worn":"[{\"ID\":\"Bride\",\"data\":[\"Bridge|Veil|1|1|\",\"Bridge|Belt|1|1|\"]}]"})",
         R"({"worn":"[{\"ID\":\"Bride\",\"data\":[\"Bridge|Veil|1|1|\"]}]"})",
         R"({"gold":2,"bag":{"veil":1,"cake":2},"worn":{":Bride":{"data":{"Belt":3}}}})"},
        {R"({"worn":[1]})", R"({"worn":[1]})",
         R"({"gold":2,"bag":{"veil":1,"cake":2},"worn":{":Bride":{"data":{"Belt":3}}}})"},
    };
    // The notes of one save go into the next, so the order of the rows counts. Gold is noted with
    // 1 and then 2, while the veil, unchanged by the second save, keeps its 1. The fourth save
    // changes nothing and leaves no 4.
    std::string notes;
    Date time;
    for (const auto& save : saves) {
        notes = ChangeNotes::Add(notes, {save.before, "{}", save.after}, time += Date::duration(1));
        EXPECT_TRUE(DocumentValues::IsSameDocument(notes, save.notes)) << notes;
    }
}

TEST(DocumentValues, AreNotedOnlyIfTheyDiffer) {
    const struct {
        const char *before, *after, *notes;
    } saves[] = {
        {R"({"a": [1, 2.0], "b": "\u00e9"})", R"({"a":[1,2],"b":"é"})", "{}"},
        // A damaged text hinders no save.
        {R"({"a":"{\"b\":\u00"})", R"({"a":"{\"b\":1}"})", R"({"a":{"b":1}})"},
    };
    const auto note = [](const std::string& before, const std::string& after) {
        return ChangeNotes::Add("", {before, "{}", after}, Date(Date::duration(1)));
    };
    const auto isSame = DocumentValues::IsSameDocument;
    for (const auto& save : saves) {
        const std::string notes = note(save.before, save.after);
        EXPECT_TRUE(isSame(notes, save.notes)) << notes;
    }

    // Each of very many is found at once.
    std::string many = "[";
    // Each item ends with a comma, so one more has to close the list. That last one is x before
    // and y after: y is noted with its member, x, which is gone, with the time alone.
    for (int i = 0; i < 50000; ++i) many += fmt::format(R"({{"id":"{}"}},)", i);
    const auto start = std::chrono::steady_clock::now();
    const std::string notes =
        note(R"({"a":)" + many + R"({"id":"x"}]})", R"({"a":)" + many + R"({"id":"y"}]})");
    EXPECT_TRUE(isSame(notes, R"({"a":{":y":{"id":1},":x":1}})")) << notes;
    // A search through the whole list for each item would take up to 50000 * 50000 comparisons,
    // which this generous limit is meant to catch.
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(20));
}

}  // namespace
}  // namespace game
