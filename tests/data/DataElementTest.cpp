/*
 * Fixes how DataElement parses, changes, converts and writes JSON-like documents, and how the
 * observable containers report changes. Elements taken out of a document are handles to shared
 * content, so a change made through one shows in its parent. Much of the checking concerns the
 * borders: null against missing, text kept against text written anew, and conversions that work
 * against those that throw DataError. The table-driven tests run each row through several calls,
 * so a new row has to state every expected result.
 */
#include <gtest/gtest.h>

#include <functional>
#include <limits>
#include <map>
#include <sstream>

#include "core/document/DataConversions.h"
#include "core/document/ObservableData.h"
#include "engine/object/Enums.h"

namespace game {
namespace {

// A stored null and a missing key both report IsNull and read as "" and 0 through ToString and
// ToInt. They differ in ToFloat and ToBool, where the null gives 0 and false but the missing one
// throws.
TEST(DataElement, TellsTheTwoKindsOfNothingApart) {
    const DataElement root = DataElement::Parse(R"({"a": null, "b": [1, null, 2]})");
    const DataElement empty = root["a"], missing = root["x"];
    EXPECT_TRUE(root.ContainsKey("a"));
    EXPECT_FALSE(root.ContainsKey("x"));
    EXPECT_TRUE(empty.IsNull() && missing.IsNull());
    EXPECT_EQ(empty.ToString() + missing.ToString(), "");
    EXPECT_EQ(empty.ToInt() + missing.ToInt(), 0);
    EXPECT_EQ(empty.ToFloat(), 0);
    EXPECT_FALSE(empty.ToBool());
    EXPECT_THROW(missing.ToFloat(), DataError);
    EXPECT_THROW(missing.ToBool(), DataError);
    // Parsing leaves nulls out of lists, so [1, null, 2] has two items and the 2 moves to index 1.
    EXPECT_EQ(root["b"].Count(), 2);
    EXPECT_EQ(root["b"][1].ToInt(), 2);

    // Changes to Null() are silently ignored, and indexing it gives null again at any depth, so a
    // chain of lookups needs no checks in between.
    DataElement null = DataElement::Null();
    null.Set("a", 1);
    null.Add(1);
    EXPECT_EQ(null.Count(), 0);
    EXPECT_TRUE(null["a"][5]["b"].IsNull());
}

// A parsed element hands back its source text, spacing included, until it is itself changed.
// Adding to the child leaves the parent's text stale; the Set on the parent makes it write
// everything anew, and then the child's 2 appears too.
TEST(DataElement, KeepsItsTextUntilItIsChangedItself) {
    const std::string text = R"({"b":1,  "a":[true]})";
    DataElement root = DataElement::Parse(text);
    root["a"].Add(2);
    EXPECT_EQ(root.ToString(), text);
    EXPECT_EQ(root["a"].ToString(), "[true, 2]");
    root.Set("c", 3);
    EXPECT_EQ(root.ToString(), R"({"b": 1, "a": [true, 2], "c": 3})");
    EXPECT_TRUE(root.Remove("b"));
    EXPECT_FALSE(root.Remove("b"));
    // Insert keeps an empty element as null, unlike parsing, which drops nulls from lists.
    root["a"].Insert(0, {});
    EXPECT_EQ(root.ToString(), R"({"a": [null, true, 2], "c": 3})");
}

// Each row gives a value, its form inside a document and its form as plain text. They differ for
// strings, which are quoted and escaped, for true and True, and for null, whose text is empty. NaN
// and the infinities are quoted since JSON has no such numbers. A number of 30 digits keeps them
// all instead of passing through a double.
TEST(DataElement, WritesValuesInOneForm) {
    const struct {
        DataElement value;
        std::string json;
        std::string text;
    } cases[] = {
        {1.5, "1.5", "1.5"},
        {1e20, "1E+20", "1E+20"},
        {1e-5, "1E-05", "1E-05"},
        {0.1f, "0.1", "0.1"},
        {0.1 + 0.2, "0.30000000000000004", "0.30000000000000004"},
        {1.0, "1", "1"},
        {100, "100", "100"},
        {std::numeric_limits<std::int64_t>::min(), "-9223372036854775808", "-9223372036854775808"},
        {std::numeric_limits<double>::quiet_NaN(), "\"NaN\"", "NaN"},
        {-std::numeric_limits<double>::infinity(), "\"-Infinity\"", "-Infinity"},
        {true, "true", "True"},
        {"say \"\\\"\n\x01 \u00e9 \U0001F470",
         "\"say \\\"\\\\\\\"\\u000a\\u0001 \u00e9 \U0001F470\"",
         "say \"\\\"\n\x01 \u00e9 \U0001F470"},
        {{}, "null", ""},
        {DataElement::Null(), "null", ""},
        {DataElement::Parse("123456789012345678901234567890"), "123456789012345678901234567890",
         "123456789012345678901234567890"},
        {DataElement::Object(), "{}", "{}"},
        {DataElement::Array(), "[]", "[]"},
    };
    for (const auto& c : cases) {
        DataElement root = DataElement::Object();
        // The quote in the key checks that names are escaped as well as values.
        root.Set("v\"", c.value);
        EXPECT_EQ(root.ToString(), R"({"v\"": )" + c.json + "}");
        EXPECT_EQ(c.value.ToString(), c.text);
        // Reading the written document back has to give the same text, so no value loses anything
        // on the way.
        EXPECT_EQ(DataElement::Parse(root.ToString())["v\""].ToString(), c.text);
    }
}

TEST(DataElement, ConvertsOnlyWhatMakesSense) {
    // Stands for a thrown DataError in the table, so no row may have it as a real result.
    constexpr int Fails = -999;
    // ToInt refuses 5.0 even though it is whole, and numbers beyond the range of int. Text may
    // have spaces around it, a plus sign or commas between thousands, but a comma does not work as
    // a decimal point. Numeric text is no truth value. Empty objects and lists read as 0 through
    // ToInt only.
    const struct {
        DataElement value;
        int whole;
        float real;
        int truth;
    } cases[] = {
        {5, 5, 5, 1},
        {5.0, Fails, 5, 1},
        {std::int64_t{1} << 40, Fails, 1099511627776.0f, 1},
        {" +42 ", 42, 42, Fails},
        {"0.5", Fails, 0.5f, Fails},
        {"0,5", Fails, Fails, Fails},
        {"1,234.5", Fails, 1234.5f, Fails},
        {"99999999999", Fails, 99999999999.0f, Fails},
        {" TRUE", Fails, Fails, 1},
        {"", Fails, Fails, Fails},
        {true, 1, 1, 1},
        {DataElement::Object(), 0, Fails, Fails},
        {DataElement::Array(), 0, Fails, Fails},
    };
    // Only DataError is turned into Fails; any other exception still breaks the test.
    const auto attempt = [](const std::function<float()>& convert) {
        try {
            return convert();
        } catch (const DataError&) {
            return static_cast<float>(Fails);
        }
    };
    for (const auto& c : cases) {
        const std::string text = c.value.ToString();
        EXPECT_EQ(attempt([&] { return static_cast<float>(c.value.ToInt()); }), c.whole) << text;
        EXPECT_EQ(attempt([&] { return c.value.ToFloat(); }), c.real) << text;
        EXPECT_EQ(attempt([&] { return c.value.ToBool() ? 1.0f : 0.0f; }), c.truth) << text;
    }
}

// Merge adds just the keys that are missing. x keeps 1, and s stays as it is instead of gaining q,
// because nested objects are not merged.
TEST(DataElement, MergesAtTheTopLevelOnly) {
    DataElement root = DataElement::Parse(R"({"x":1,"s":{"p":1}})");
    const DataElement other = DataElement::Parse(R"({"x":2,"s":{"q":2},"y":[3]})");
    const std::string before = root.ToString();
    // Merging a list into an object changes nothing, and the object even keeps its source text.
    root.Merge(DataElement::Parse("[1]"));
    EXPECT_EQ(root.ToString(), before);
    root.Merge(other);
    EXPECT_EQ(root.ToString(), R"({"x": 1, "s": {"p": 1}, "y": [3]})");
    // The merged list is shared, not copied: adding to it through the other document raises the
    // count here to 2.
    other["y"].Add(4);
    EXPECT_EQ(root["y"].Count(), 2);
}

TEST(DataElement, RefusesWhatCannotBe) {
    DataElement list = DataElement::Parse("[1, 2]");
    EXPECT_THROW(list[5], DataError);
    EXPECT_THROW(list[-1], DataError);
    EXPECT_THROW(list.Insert(3, 1), DataError);
    EXPECT_THROW(list.RemoveAt(2), DataError);
    // For a repeated key the last value wins but the first place is kept: a is still in front and
    // holds 2. Add, in contrast, refuses a key that exists.
    DataElement object = DataElement::Parse(R"({"a":1,"b":0,"a":2})");
    EXPECT_EQ(object.GetDataPairs().front().second.ToInt(), 2);
    EXPECT_EQ(object.Count(), 2);
    EXPECT_THROW(object.Add("a", 3), DataError);

    EXPECT_TRUE(DataElement::Parse(" ").IsNull());
    EXPECT_TRUE(DataElement::Parse("null").IsNull());
    // Besides broken syntax, this covers invalid UTF-8, a number beyond double and nesting too
    // deep. The last text is well formed, with every bracket closed, so only its depth of 10000
    // can be the reason for the error.
    for (const std::string& text :
         {std::string("{"), std::string("[1,]"), std::string("{} x"), std::string("\"\xff\""),
          std::string("1e999"), std::string(10000, '['),
          std::string(10000, '[') + std::string(10000, ']')})
        EXPECT_THROW(DataElement::Parse(text), DataError) << text.substr(0, 10);
}

using namespace std::chrono_literals;

// ValueOf checks the range of the target type and throws instead of wrapping, as with 256 for 8
// bits or -1 for an unsigned type. A default-made element gives the type's default value, whereas
// DataElement::Null() throws for an int.
TEST(DataElement, TakesValuesOfEveryTypeThatADocumentCanHold) {
    constexpr std::uint64_t Large = std::numeric_limits<std::uint64_t>::max();
    EXPECT_EQ(ValueOf<std::uint64_t>(Large), Large);
    EXPECT_EQ(ValueOf<std::uint64_t>(DataElement::Parse("18446744073709551615")), Large);
    EXPECT_EQ(ValueOf<std::int64_t>(" -9223372036854775808"), std::numeric_limits<long>::min());
    EXPECT_EQ(ValueOf<std::int16_t>(2.5), 2);  // to the even neighbour
    EXPECT_EQ(ValueOf<std::uint8_t>(true), 1);
    EXPECT_EQ(ValueOf<double>("0.1"), 0.1);
    EXPECT_EQ(ValueOf<Decimal>(Decimal("1.50")).digits, "1.50");
    EXPECT_EQ(ValueOf<int>(DataElement()), 0);
    EXPECT_EQ(ValueOf<Address>(DataElement()).text, "http://0.0.0.0/");
    EXPECT_THROW(ValueOf<std::uint8_t>(256), DataError);
    EXPECT_THROW(ValueOf<std::uint64_t>(-1), DataError);
    EXPECT_THROW(ValueOf<std::int64_t>("1.5"), DataError);
    EXPECT_THROW(ValueOf<int>(DataElement::Null()), DataError);

    // A ZonedDate takes the moment in UTC and the offset: noon with -150 minutes is written as
    // 09:30 with -02:30. A span puts whole days before a dot, so 26 hours become 1.02, and writes
    // fractions with six digits.
    const Date noon = std::chrono::sys_days(2026y / 12 / 25) + 12h;
    const struct {
        DataElement value;
        std::string text;
    } cases[] = {
        {noon, "2026-12-25T12:00:00Z"},
        {ZonedDate(noon, 2h), "2026-12-25T14:00:00+02:00"},
        {ZonedDate(noon, -150min), "2026-12-25T09:30:00-02:30"},
        {26h + 3min + 4s, "1.02:03:04"},
        {TimeSpan(-1500ms), "-00:00:01.500000"},
        {Guid({0x12, 0x34, 0x56, 0x78, 0x9a, 0xbc, 0xde, 0xf0, 1, 2, 3, 4, 5, 6, 7, 8}),
         "12345678-9abc-def0-0102-030405060708"},
    };
    for (const auto& [value, text] : cases) {
        EXPECT_EQ(value.ToString(), text);
        EXPECT_THROW(value.GetFormattedString(), DataError) << text;
    }
    EXPECT_EQ(ValueOf<Date>(noon), noon);
    // Only an element that holds a Date gives one; the same moment as text is not parsed.
    EXPECT_THROW(ValueOf<Date>("2026-12-25T12:00:00Z"), DataError);
}

TEST(DataElement, IsMadeOfPlainValuesAndWrittenToStreams) {
    // The empty optional disappears from its list, while the empty vector stays as an empty list
    // that can be added to.
    const std::map<std::string, std::vector<std::optional<double>>> scores{{"a", {1.5, {}}},
                                                                           {"b", {}}};
    DataElement root = ToDataElement(scores);
    std::ostringstream stream;
    root["b"].Add(Decimal("1.50"));
    root.Save(stream);
    EXPECT_EQ(stream.str(), R"({"a": [1.5], "b": [1.50]})");
    const DataElement entry = root["b"][0];
    // IndexOf looks for the same element, not an equal value: the entry taken from the list is
    // found, but a new Decimal with the same digits is not.
    EXPECT_EQ(root["b"].IndexOf(entry), 0);
    EXPECT_EQ(root["b"].IndexOf(Decimal("1.50")), -1);
}

TEST(ObservableData, TellsThoseWhoStillListen) {
    ObservableDataObject data;
    std::string heard;
    const auto listener = [&heard](const char* name) {
        return [&heard, name](CollectionAction action, const auto& oldItems, const auto& newItems) {
            heard += fmt::format("{}:{}-{}+{} ", name, EnumText(action), oldItems.size(),
                                 newItems.size());
        };
    };
    // The handler is kept in a variable because UnSubscribe needs it again. Subscribing it twice
    // still makes it heard once per change.
    const decltype(data)::ChangeHandler plain = listener("plain");
    data.Subscribe(plain);
    data.Subscribe(plain);
    data.Set("a", 1);
    {
        // The subscription lasts as long as the retainer: after this block, the removal of a
        // reaches only the plain listener.
        Retainer retainer;
        data.Subscribe(retainer, listener("kept"));
        data.Set("a", 2);
    }
    data.Remove("a");
    // Removing a key that is already gone tells nobody.
    data.Remove("a");
    data.UnSubscribe(plain);
    data.Set("b", 3);
    EXPECT_EQ(heard, "plain:Add-0+1 plain:Replace-1+1 kept:Replace-1+1 plain:Remove-1+0 ");
    heard.clear();
    data.Subscribe(plain);
    // b exists and keeps 3, so the merge reports only the new c.
    data.Merge(DataElement::Parse(R"({"b": 4, "c": 5})"));
    EXPECT_EQ(heard, "plain:Add-0+1 ");
    EXPECT_EQ(data.Data().ToString(), R"({"b": 3, "c": 5})");

    ObservableDataArray list;
    // Two empty elements are given but one null ends up in the list: Insert keeps it, as in
    // DataElement, and Add leaves it out.
    list.Add(DataElement());
    list.Insert(0, DataElement());
    list.Add(1);
    EXPECT_EQ(list.Data().ToString(), "[null, 1]");
}

}  // namespace
}  // namespace game
