#include "data/database/DocumentValues.h"

#include <gtest/gtest.h>

#include "data/database/ChangeNotes.h"

namespace game {
namespace {

TEST(DocumentValues, AreComparedAndNotTheirTexts) {
    const auto isSame = DocumentValues::IsSameDocument;
    EXPECT_TRUE(isSame(R"({"a":1,"b":[1.0,true]})", R"({ "b": [1, true], "a": 1 })"));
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
    std::string notes;
    Date time;
    for (const auto& save : saves) {
        notes = ChangeNotes::Add(notes, {save.before, "{}", save.after}, time += Date::duration(1));
        EXPECT_TRUE(DocumentValues::IsSameDocument(notes, save.notes)) << notes;
    }
}

}  // namespace
}  // namespace game
