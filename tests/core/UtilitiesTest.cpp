/*
 * Pins down the exact results of the helpers for sequences, lists, texts, numbers, angles, colours
 * and animation clips, above all for empty, missing, duplicate and out-of-range input. The tests
 * share no state: each builds its data in place and compares what a helper returns. Shuffling and
 * drawing are random, so they are held to properties of the result instead of fixed values. Only
 * the last test starts an Engine; it writes its files first, then hands over their folder,
 * registers the types and loads by name.
 */
#include <gtest/gtest.h>

#include <limits>
#include <optional>

#include "core/CoreTypes.h"
#include "core/utilities/ActionExtensions.h"
#include "core/utilities/AnimatorOverrideControllerExtensions.h"
#include "core/utilities/ColorUtils.h"
#include "core/utilities/DictionaryExtensions.h"
#include "core/utilities/DoubleExtensions.h"
#include "core/utilities/EngineCurve.h"
#include "core/utilities/EnumerableExtensions.h"
#include "core/utilities/GeomUtils.h"
#include "core/utilities/ICollectionExtensions.h"
#include "core/utilities/IListExtensions.h"
#include "core/utilities/ObjectExtensions.h"
#include "core/utilities/SettingsAsset.h"
#include "core/utilities/StringExtensions.h"
#include "core/utilities/StringListAsset.h"
#include "engine/Engine.h"
#include "engine/render/Texture.h"
#include "engine/resource/Resources.h"
#include "support/ContentFolder.h"

using namespace game;

namespace {

// Clone adds 100 to the id so that a list made through Clone() can be told from one made by plain
// copying, and the "#" shows that ToString() was used.
struct Row {
    int id = 0;
    Row Clone() const { return {id + 100}; }
    std::string ToString() const { return "#" + std::to_string(id); }
};

}  // namespace

TEST(EnumerableExtensions, ReadSequences) {
    using Enumerable = EnumerableExtensions;
    constexpr int highest = std::numeric_limits<int>::max();
    const std::vector<int> none, numbers{3, 1, 4, 1, 5};
    const auto isEven = [](int number) { return number % 2 == 0; };

    EXPECT_EQ(Enumerable::FirstIndex(numbers, isEven), 2);
    EXPECT_EQ(Enumerable::FirstIndex(none, isEven), -1);
    EXPECT_EQ(Enumerable::Sum(none), 0);
    EXPECT_EQ(Enumerable::Sum(numbers, [](int number) { return -number; }), -14);
    // The sum wraps round on overflow: the highest int plus 1 is the lowest int.
    EXPECT_EQ(Enumerable::Sum(std::vector{highest, 1}), std::numeric_limits<int>::min());
    EXPECT_EQ(Enumerable::Max(none), std::numeric_limits<int>::min());
    EXPECT_EQ(Enumerable::Max(numbers), 5);
    // NaN stands both first and last because every comparison with it is false, so a plain running
    // maximum could get stuck on it or depend on the order.
    EXPECT_EQ(Enumerable::Max(std::vector{std::nan(""), -2.0, std::nan("")}), -2.0);
    // The hash starts from 0 and does hash * 31 + item. An empty optional counts as 0 but still
    // takes its step: 2, then 62, then 62 * 31 + 3 = 1925. Leaving it out would give 65.
    EXPECT_EQ(Enumerable::CalculateHash(std::vector<std::optional<int>>{2, std::nullopt, 3}),
              2 * 31 * 31 + 3);
    // The first item of each key stays, in the order of the list: 3 for the odd numbers and 4 for
    // the even ones.
    EXPECT_EQ(Enumerable::SelectDistinct(numbers, isEven), (std::vector{3, 4}));
    EXPECT_EQ(Enumerable::Aggregate(numbers, std::string(),
                                    [](std::string text, int n) { return text + char('0' + n); }),
              "31415");
    // The odd numbers 3, 1, 1 and 5 share the key false, so the doubled 5 is what remains. The 7
    // is the default for keys that are not there; without one, as in the last check of this test,
    // a missing key reads as 0.
    const auto byParity = Enumerable::ToDefaultingDictionary(
        numbers, isEven, [](int n) { return n * 2; }, 7);
    EXPECT_EQ(byParity[false], 10) << "the last one with a key stays";
    EXPECT_EQ(Enumerable::ToDefaultingDictionary(std::vector{1}, isEven)[true], 0);
}

TEST(ICollectionExtensions, MakeNewLists) {
    using Collection = ICollectionExtensions;
    const std::vector<Row> rows{{1}, {2}};
    const std::vector<std::shared_ptr<Row>> pointers{std::make_shared<Row>(Row{3})};
    const auto id = [](const Row& row) { return row.id; };
    EXPECT_EQ(Collection::Select(Collection::Clone(rows), id), (std::vector{101, 102}));
    // Cloning a list of pointers gives a list of the rows themselves, each made by Clone(): 3
    // becomes 103.
    EXPECT_EQ(Collection::Clone(pointers)[0].id, 103);
    EXPECT_EQ(Collection::ArrayString(rows), "[#1,#2]");
    EXPECT_EQ(Collection::ArrayString(pointers), "[#3]");
    EXPECT_EQ(Collection::ArrayString(std::vector<std::string>{"", "a"}), "[,a]");
    EXPECT_EQ(Collection::ArrayString(std::vector<int>()), "[]");
    EXPECT_EQ(Collection::ArrayString(static_cast<std::vector<int>*>(nullptr)), "null");

    const std::vector<std::shared_ptr<Resource>> resources{std::make_shared<StringListAsset>(),
                                                           std::make_shared<TextResource>("a")};
    const auto texts = Collection::OfType<TextResource>(resources);
    ASSERT_EQ(texts.size(), 1u);
    // The filtered list shares the very same object, as comparing the pointers shows; nothing is
    // copied.
    EXPECT_EQ(texts[0], resources[1]);
}

TEST(IListExtensions, ChangeAndDraw) {
    std::vector<int> list{1, 2, 3, 4, 5, 6};
    std::string asked;
    // The predicate is asked once for each item, from the last to the first, and true means
    // remove. A predicate with side effects therefore sees this order.
    IListExtensions::RemoveAll(list, [&](int number) {
        asked += std::to_string(number);
        return number % 3 != 0;
    });
    EXPECT_EQ(asked, "654321");
    EXPECT_EQ(list, (std::vector{3, 6}));

    // With 50 different numbers, a fair shuffle practically never returns the old order. The
    // inequality would also fail if the list itself were shuffled and then returned.
    list.resize(50);
    for (int i = 0; i < 50; ++i) list[i] = i;
    std::vector<int> shuffled = IListExtensions::Shuffle(list);
    EXPECT_NE(shuffled, list);
    EXPECT_TRUE(std::is_permutation(shuffled.begin(), shuffled.end(), list.begin()));

    std::vector<int> drawn(3);
    // Each of the three items is expected about 100 times in 300 draws, so a bound of 50 leaves
    // ample room for chance and still catches an item that is rarely or never drawn.
    for (int i = 0; i < 300; ++i) ++drawn[IListExtensions::GetRandomItem(std::vector{0, 1, 2})];
    EXPECT_GT(*std::min_element(drawn.begin(), drawn.end()), 50);
    // An empty list yields a default-made item instead of failing.
    EXPECT_EQ(IListExtensions::GetRandomItem(std::vector<std::string>()), "");

    // Only the keys decide what is taken away, so the second map may hold values of another type.
    const auto rest = DictionaryExtensions::Minus(std::unordered_map<int, int>{{1, 2}, {3, 4}},
                                                  std::unordered_map<int, char>{{3, 'a'}});
    EXPECT_EQ(rest, (std::unordered_map<int, int>{{1, 2}}));
}

TEST(StringExtensions, ShortenTextsAndNumbers) {
    // Negative numbers are not shortened at all. From 1000 on, a scaled number below 10 gets three
    // decimals and a larger one gets one. The unit is chosen before rounding, which is why 999999
    // becomes 1000.0K and not 1.000M.
    const struct {
        int number;
        const char* text;
    } cases[] = {{-5000, "-5000"},      {999, "999"},        {1000, "1.000K"},
                 {1500, "1.500K"},      {10450, "10.5K"},    {12345, "12.3K"},
                 {999999, "1000.0K"},   {1234567, "1.235M"}, {123456789, "123.5M"},
                 {2147483647, "2.147G"}};
    for (const auto& one : cases) EXPECT_EQ(StringExtensions::KiloFormat(one.number), one.text);
    // A float is first made a whole number: a half goes away from zero, NaN becomes 0 and too
    // large a value stops at the highest int, hence the same text as for 2147483647.
    EXPECT_EQ(StringExtensions::KiloFormat(-0.5f), "-1");
    EXPECT_EQ(StringExtensions::KiloFormat(std::nanf("")), "0");
    EXPECT_EQ(StringExtensions::KiloFormat(1e30f), "2.147G");

    EXPECT_EQ(StringExtensions::SSubstring("0123456789", 10), "0123456789");
    EXPECT_EQ(StringExtensions::SSubstring("0123456789", 4), "0123... TRUNCATED");
    // The limit counts characters, not bytes: the accented letter takes two bytes in UTF-8 but
    // uses up one of the three places and is not cut in half.
    EXPECT_EQ(StringExtensions::SSubstring("cr\u00e8me", 3), "cr\u00e8... TRUNCATED");
    // Without a named encoding, a letter outside ASCII becomes a single question mark, however
    // many bytes it had.
    EXPECT_EQ(StringExtensions::ToByteArray("cr\u00e8me"), "cr?me");
    EXPECT_EQ(StringExtensions::ToByteArray("cr\u00e8me", StringExtensions::Encoding::Utf8),
              "cr\u00e8me");
    // A letter after an apostrophe does not start a new word, capitals inside a word are lowered,
    // and double spaces stay.
    EXPECT_EQ(StringExtensions::ToTitle("the bride'S  big DAY"), "The Bride's  Big Day");
}

TEST(Helpers, KnowNumbersAndCallbacks) {
    // The mean is 5 and the squared distances add up to 32. Dividing by all 8 values gives 4,
    // whose root is 2; dividing by 7, as for a sample, would give about 2.14.
    EXPECT_EQ(DoubleExtensions::StandardDeviation({2, 4, 4, 4, 5, 5, 7, 9}), 2);
    EXPECT_EQ(DoubleExtensions::StandardDeviation({}), 0);
    EXPECT_TRUE(ObjectExtensions::IsNumber(std::uint64_t(5)));
    EXPECT_TRUE(ObjectExtensions::IsNumber(std::optional(5.0f)));
    // An optional counts as a number only while it holds one. Bool and char do not count, although
    // C++ treats them as arithmetic types.
    EXPECT_FALSE(ObjectExtensions::IsNumber(std::optional<int>()));
    EXPECT_FALSE(ObjectExtensions::IsNumber(true));
    EXPECT_FALSE(ObjectExtensions::IsNumber('5'));
    EXPECT_FALSE(ObjectExtensions::IsNumber(std::string("5")));
    int fired = 0;
    ActionExtensions::SafeFire(std::function<void(int)>([&](int by) { fired += by; }), 3);
    // Calling an empty std::function directly would throw std::bad_function_call; SafeFire skips
    // it.
    ActionExtensions::SafeFire(std::function<void(int)>(), 3);
    EXPECT_EQ(fired, 3);
}

TEST(GeomUtils, ClampsDegrees) {
    constexpr float infinity = std::numeric_limits<float>::infinity();
    // Whole turns are taken off until the angle lies from -360 to 360, both ends included, and the
    // sign stays. 1e10 leaves 280 after 27777777 turns; floats of that size are 1024 apart, so
    // subtracting 360 again and again would never change it. Infinity gives 0.
    const std::pair<float, float> cases[] = {{5, 5},        {725, 5},      {-725, -5}, {360, 360},
                                             {-360, -360},  {-1080, -360}, {720, 360}, {1e10f, 280},
                                             {infinity, 0}, {-infinity, 0}};
    for (const auto& [angle, clamped] : cases)
        EXPECT_EQ(GeomUtils::ClampDegrees(angle), clamped) << angle;
}

TEST(ColorUtils, ConvertsColors) {
    // FromArgb takes alpha first, while Color32 and the hex text have it last: 64 is the final 40
    // in FF800040.
    const Color orange = ColorUtils::FromArgb(64, 255, 128, 0);
    EXPECT_EQ(ColorUtils::ColorToHex({255, 128, 0, 64}, false), "FF8000");
    EXPECT_EQ(ColorUtils::ColorToHex({255, 128, 0, 64}, true), "FF800040");
    // Channels are first limited to 0 and 1, and the fraction is dropped: 0.5 * 255 = 127.5
    // becomes 7F.
    EXPECT_EQ(ColorExtensions::ToHex(Color(2, 0.5f, -1), false), "FF7F00");
    EXPECT_EQ(ColorUtils::HexToColor("FF800040"), orange);
    EXPECT_EQ(ColorUtils::HexToColor("ff8000"), orange.WithAlpha(1));
    for (const char* wrong : {"", "FF80", "FF80000", "GG0000", "#FF8000"})
        EXPECT_EQ(ColorUtils::HexToColor(wrong), Color::Black) << wrong;

    // Pure red has the hue 360, not 0, whereas grey, which has no hue, gives 0.
    const std::pair<Color, float> hues[] = {{{1, 0, 0}, 360},    {{0, 1, 0}, 120}, {{0, 0, 1}, 240},
                                            {{1, 1, 0}, 60},     {{1, 0, 1}, 300}, {orange, 30.1f},
                                            {{.5f, .5f, .5f}, 0}};
    for (const auto& [color, hue] : hues) {
        EXPECT_NEAR(ColorUtils::GetHue(color), hue, 0.02f);
        double h, s, v;
        ColorUtils::ColorToHSV(color, h, s, v);
        const Color back = ColorUtils::ColorFromHSV(h, s, v);
        // The tolerance is a little more than 1/255, so the way back may be off by one step of an
        // 8-bit channel.
        EXPECT_NEAR(back.r, color.r, 0.005f);
        EXPECT_NEAR(back.g, color.g, 0.005f);
        EXPECT_NEAR(back.b, color.b, 0.005f);
    }
    // A negative hue wraps round, -30 being 330. Here 127.5 is rounded up to 128, unlike in ToHex.
    EXPECT_EQ(ColorUtils::ColorFromHSV(-30, 1, 1), ColorUtils::FromArgb(255, 255, 0, 128));
    // Alpha is kept while the colour is inverted; otherwise it would have become 1.
    EXPECT_EQ(ColorUtils::Opposite(Color::White.WithAlpha(0)), Color(0, 0, 0, 0));
    // (0.3 * 0.3 + 0.42) * 255 = 130.05, and (0.3 * 0.3 + 0.35) / 2 * 255 = 56.1
    EXPECT_EQ(ColorUtils::RGB2GRAY({1, 0, 0}), ColorUtils::FromArgb(255, 130, 130, 130));
    EXPECT_EQ(ColorUtils::RGB2GRAYBlack({1, 0, 0}), ColorUtils::FromArgb(255, 56, 56, 56));

    Texture texture(2, 2);
    ColorUtils::SetTextureColor(texture, orange);
    EXPECT_EQ(texture.GetPixels(), std::vector<Color32>(4, {255, 128, 0, 64}));
}

TEST(Animations, CurvesAndReplacedClips) {
    AnimationTrack track;
    track.times = {0, 1};
    track.values = {{0, 0, 0, 0}, {8, 0, 0, 0}};
    // The curve reads the first of the four components and goes straight between keys: a quarter
    // of the way from 0 to 8 is 2.
    EXPECT_EQ(EngineCurve(track).Get(0.25f), 2);

    using Overrides = AnimatorOverrideControllerExtensions;
    const auto clip = [](const char* name) {
        return AnimationClip::Parse("{}", std::string("Clips/") + name);
    };
    const auto walk = clip("walk"), run = clip("run");
    const std::vector<Overrides::ClipPair> pairs{{walk, run}, {walk, walk}, {run, nullptr}};
    EXPECT_EQ(Overrides::GetDump(pairs), "walk => run\nwalk => walk\nrun => null\n");
    // A pair is active only if its replacement exists and differs from the clip itself.
    EXPECT_EQ(Overrides::GetActivePairs(pairs), (std::vector<Overrides::ClipPair>{{walk, run}}));
}

TEST(StringListAsset, IsReadFromAFile) {
    ContentFolder folder;
    folder.Add("Names.strings.json", R"({"strings": ["a", "b"]})").Add("Broken.strings.json", "[]");
    EngineOptions options;
    options.contentFolders = {folder.path};
    options.facts.isEditor = true;
    Engine engine(options);
    AddCoreTypes();
    EXPECT_TRUE(CreateAsset<StringListAsset>(folder.path / "New.strings.json"));
    // This file did not exist when the engine started, so loading has to find assets that were
    // added later. Names leave out the .strings.json ending.
    EXPECT_TRUE(Resources::Load<StringListAsset>("New"));
    const auto asset = Resources::Load<StringListAsset>("Names");
    ASSERT_TRUE(asset);
    EXPECT_EQ(asset->strings, (std::vector<std::string>{"a", "b"}));
    // The root of this file is a list instead of an object, which gives a null asset, not an
    // exception.
    EXPECT_FALSE(Resources::Load<StringListAsset>("Broken"));
}
