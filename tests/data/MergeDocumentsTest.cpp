/*
 * Checks how two sides of a JSON document are brought together, and what counts as the same
 * document. A table gives the texts known here, the server's text and the expected result, and one
 * loop merges them all. Results are compared with IsSameDocument, so the second test, which pins
 * down that comparison, also carries the first.
 */
#include "data/database/MergeDocuments.h"

#include <gtest/gtest.h>

namespace game {
namespace {

// What changed here since both were the same stays, and everything else is the server's.
TEST(MergeDocuments, KeepsWhatChangedHere) {
    // The texts of a document are, in order, the one here now, the one both sides last agreed on,
    // the one sent without an answer, and the values of a document that nobody has changed. In the
    // first case a went from 1 to 2 here and stays 2, while b is still the agreed 1, so the
    // server's 2 is taken. Where another device went on, a is still the 2 that was sent, so the
    // server's 3 replaces it; b was changed after the sending, so its 2 stays.
    const struct {
        const char* what;
        DocumentTexts document;
        const char* server;
        const char* merged;
    } cases[] = {
        {"each side changed another value",
         {R"({"a":2,"b":1})", R"({"a":1,"b":1})", {}},
         R"({"a":1,"b":2})",
         R"({"a":2,"b":2})"},
        {"both changed one value", {R"({"a":2})", R"({"a":1})", {}}, R"({"a":3})", R"({"a":2})"},
        {"values that only one side has",
         {R"({"new":1,"gone there":1})", R"({"gone here":1,"gone there":1})", {}},
         R"({"gone here":1,"theirs":1})",
         R"({"new":1,"gone there":1,"theirs":1})"},
        {"nothing was agreed yet", {R"({"a":2,"b":1})", {}, {}}, R"({"a":3})", R"({"a":3,"b":1})"},
        {"the server knew nothing of the player",
         {R"({"a":2})", "{}", {}},
         R"({"a":0,"b":1})",
         R"({"a":2,"b":1})"},
        {"values that were never set here",
         {R"({"a":2,"b":"","c":5})", "{}", {}, R"({"a":0,"b":"","c":5})"},
         R"({"a":1,"b":"x","c":6})",
         R"({"a":2,"b":"x","c":6})"},
        {"nothing was ever stored here",
         {"{}", "{}", {}, R"({"a":0,"b":"x"})"},
         R"({"a":1})",
         R"({"a":1,"b":"x"})"},
        {"a text that holds a document",
         {R"({"bag":"{\"a\":2,\"b\":1}"})", R"({"bag":"{\"a\":1,\"b\":1}"})", {}},
         R"({"bag":"{\"a\":1,\"b\":2}"})",
         R"({"bag":"{\"a\": 2, \"b\": 2}"})"},
        {"entries with ids, in a text in a text",
         {R"({"bag":"{\"worn\":\"[{\\\"ID\\\":\\\"Bride\\\",\\\"data\\\":[\\\"gown\\\"]}]\"}"})",
          R"({"bag":"{\"worn\":\"[]\"}"})",
          {}},
         R"({"bag":"{\"worn\":\"[{\\\"ID\\\":\\\"Groom\\\",\\\"data\\\":[\\\"suit\\\"]}]\"}"})",
         R"({"bag":"{\"worn\": \"[{\\\"ID\\\": \\\"Bride\\\", \\\"data\\\": [\\\"gown\\\"]}, )"
         R"({\\\"ID\\\": \\\"Groom\\\", \\\"data\\\": [\\\"suit\\\"]}]\"}"})"},
        {"lists without ids are one value",
         {"{\"a\":[1,2]}", "{\"a\":[1]}", {}},
         "{\"a\":[1,3]}",
         "{\"a\":[1,2]}"},
        // The answer to a push was lost.
        {"it had arrived, and nothing happened since",
         {R"({"a":2})", R"({"a":1})", R"({"a":2})"},
         R"({"a":2,"b":1})",
         R"({"a":2,"b":1})"},
        {"it had arrived, and another device went on",
         {R"({"a":2,"b":2})", R"({"a":1,"b":1})", R"({"a":2,"b":1})"},
         R"({"a":3,"b":1})",
         R"({"a":3,"b":2})"},
        {"it hadn't arrived",
         {R"({"a":2})", R"({"a":1})", R"({"a":2})"},
         R"({"a":1})",
         R"({"a":2})"},
        {"values of another kind",
         {R"({"a":1,"b":"x","bag":"{\"a\":1}"})", R"({"a":1,"b":"x","bag":"{\"a\":1}"})", {}},
         R"({"a":"1","b":{},"bag":"oops"})",
         R"({"a":1,"b":"x","bag":"{\"a\":1}"})"},
        {"what is here can't be read", {"oops", R"({"a":1})", {}}, R"({"a":2})", R"({"a":2})"},
    };
    for (const auto& one : cases) {
        const std::string merged = MergeDocuments(one.document, one.server);
        EXPECT_TRUE(IsSameDocument(merged, one.merged)) << one.what << ": " << merged;
        // Once both are the same, they stay it.
        EXPECT_TRUE(IsSameDocument(MergeDocuments({merged, merged, {}}, merged), merged))
            << one.what;
    }
}

// The order of keys, the spaces and 1.0 for 1 make no difference.
TEST(MergeDocuments, ComparesValuesAndNotTexts) {
    EXPECT_TRUE(IsSameDocument(R"({"a":1,"b":[1.0,true]})", R"({ "b": [1, true], "a": 1 })"));
    // Each of these must differ for a reason of its own: a key is missing, the list has another
    // order, a number has become a text, there is one key more, the root is a list, or the text
    // isn't JSON at all.
    for (const char* other : {R"({"a":1})", R"({"a":1,"b":[true,1]})", R"({"a":"1","b":[1,true]})",
                              R"({"a":1,"b":[1,true],"c":0})", "[]", "oops"})
        EXPECT_FALSE(IsSameDocument(R"({"a":1,"b":[1,true]})", other)) << other;
}

}  // namespace
}  // namespace game
