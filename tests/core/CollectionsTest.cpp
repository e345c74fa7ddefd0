/*
 * Covers the small containers and helpers of the core: a cache with a limit, maps that make up
 * values for missing keys, an event that doesn't keep its listeners alive, sorting by several
 * keys, and tuples. Most need nothing but themselves. The cache also depends on frames, so its
 * helper brings an engine, and the test steps the frame loop between groups of calls.
 */
#include <gtest/gtest.h>

#include <optional>

#include "core/collections/AutoDictionary.h"
#include "core/collections/Cache.h"
#include "core/collections/DefaultingDictionary.h"
#include "core/collections/DictionaryMapper.h"
#include "core/collections/OrderedEnumerable.h"
#include "core/collections/Pair.h"
#include "core/collections/Retainer.h"
#include "core/collections/Tuple.h"
#include "core/collections/WeakDelegateEvent.h"
#include "engine/Engine.h"
#include "engine/routine/FrameLoop.h"

using namespace game;

namespace {

// A cache of two entries whose values name their keys.
struct SmallCache {
    // Engine and text are declared before the cache, so they exist earlier and outlive it. The
    // second callback of the cache holds the address of this struct, which therefore has to stay
    // where it is.
    Engine engine{EngineOptions{}};
    std::string destroyed;
    SortedCache<std::string, std::string> cache{
        [](const std::string& key) { return "value " + key; },
        [this](const std::string& value) { destroyed += value.back(); }, 2};

    // Asks with ContainsKey, because Get would count as a use and change which entry goes next.
    std::string Keys() const {
        std::string keys;
        for (const char* key : {"a", "b", "c", "d", "e"})
            if (cache.ContainsKey(key)) keys += key;
        return keys;
    }
};

}  // namespace

TEST(Cache, DropsWhatIsAskedForLeastOften) {
    SmallCache small;
    auto& cache = small.cache;
    cache.Add("a");
    cache.Add("b");
    cache.Add("c");
    EXPECT_EQ(small.Keys(), "abc") << "nothing can go in the frame in which all were made";

    FrameLoop::Step(1);
    EXPECT_EQ(cache.Get("a", false), "value a");
    EXPECT_EQ(cache.Get("b", true), "value b");
    // Each Add makes room by dropping one entry that is free. First c goes, which nobody has asked
    // for. The next Add drops a, since b is retained and d was made in this frame.
    cache.Add("d");
    EXPECT_EQ(small.Keys(), "abd");
    cache.Add("e", "own e");
    EXPECT_EQ(small.Keys(), "bde") << "b is retained";
    EXPECT_EQ(small.destroyed, "ca");

    FrameLoop::Step(1);
    // Frees b by its value instead of its key. As e is retained by the Get below and d can't go, b
    // is the one that leaves when a comes back.
    cache.ReleaseValue("value b");
    cache.Release("d");
    cache.Get("e", true);
    cache.Add("a");
    EXPECT_EQ(small.Keys(), "ade") << "d was released too often and can't go any more";
}

TEST(Maps, GiveValuesForMissingKeys) {
    const auto twice = [](const int& key) { return key * 2; };
    AutoDictionary<int, int> automatic(twice);
    CachedMapper<int, int> cached(twice), cachedNothing;
    DictionaryMapper<int, int> mapper(twice), mapsNothing;
    DefaultingDictionary<int, int> defaulting(7);
    Index<int, int> index;

    EXPECT_EQ(automatic[4], 8);
    EXPECT_EQ(cached[4], 8);
    EXPECT_EQ(cachedNothing[4], 0);
    EXPECT_EQ(mapper[4], 8);
    EXPECT_EQ(mapsNothing[4], 0);
    EXPECT_EQ(defaulting[4], 7);
    index[4].push_back(1);
    EXPECT_EQ(index[4], std::vector{1});
    // These three store what they made up, one entry each. The mapper and the defaulting
    // dictionary answer without storing, so their sizes remain 0.
    EXPECT_EQ(automatic.size() + cached.size() + cachedNothing.size(), 3u);
    EXPECT_EQ(mapper.size() + mapsNothing.size() + defaulting.Count(), 0u);

    // A stored entry takes precedence over the function, which would give 8.
    mapper.insert_or_assign(4, 5);
    EXPECT_EQ(mapper[4], 5);
}

TEST(DefaultingDictionary, KeepsTheOrderOfItsKeys) {
    DefaultingDictionary<std::string, int> numbers;
    for (const char* key : {"c", "a", "d", "b"}) EXPECT_TRUE(numbers.AddIfMissing(key, 1));
    EXPECT_FALSE(numbers.AddIfMissing("a", 9));
    numbers.Set("d", 2);
    EXPECT_TRUE(numbers.Remove("a"));
    EXPECT_FALSE(numbers.Remove("a"));
    // Setting d above changed its value in place, but a was removed, so it joins again at the end:
    // c, d, b, a.
    numbers.Set("a", 3);
    std::string told;
    for (const auto& [key, value] : numbers) told += key + std::to_string(value);
    EXPECT_EQ(told, "c1d2b1a3");
    // The removal has moved b forward by one place, and the lookup has to follow.
    EXPECT_EQ(numbers["b"], 1);
}

TEST(WeakDelegateEvent, CallsWhoIsStillThere) {
    using Callback = std::function<void()>;
    std::string told;
    WeakDelegateEvent<Callback> event;
    // The event doesn't own its listeners; this pointer keeps the callback alive.
    const auto kept = std::make_shared<Callback>([&] { told += "kept "; });
    auto gone = std::make_shared<Callback>([&] { told += "gone "; });
    event.Add(kept);
    event.Add(gone);
    Retainer retainer;
    {
        const auto retained = std::make_shared<Callback>([&] { told += "retained "; });
        // The retainer holds on to the callback after the local pointer has gone at the end of the
        // block.
        retainer.Retain(retained);
        event.Add(retained);
    }
    // The three calls tell "kept gone retained", then "kept retained" once gone is released, then
    // "retained" after the removal.
    event.Invoke();
    gone.reset();
    event.Invoke();
    event.Remove(kept);
    event.Invoke();
    EXPECT_EQ(told, "kept gone retained kept retained retained ");
    try {
        // The type is refused when the event is constructed, at run time, so FAIL is reached only
        // if nothing was thrown.
        WeakDelegateEvent<std::string> wrong;
        FAIL();
    } catch (const std::logic_error& error) {
        EXPECT_TRUE(std::string(error.what()).ends_with(" is not a delegate type")) << error.what();
    }
}

TEST(OrderedEnumerable, SortsByFurtherKeys) {
    const OrderedEnumerable<std::string> byLength(
        {"bb", "a", "cd", "ba", "c"}, [](const std::string& a, const std::string& b) {
            // Cast before subtracting, as sizes are unsigned and 1 - 2 would wrap around.
            return static_cast<int>(a.size()) - static_cast<int>(b.size());
        });
    const auto first = [](const std::string& text) { return text[0]; };
    const auto last = [](const std::string& text) { return text.back(); };
    // Length puts a and c before the rest. The first letter, descending, gives c, a and then cd
    // before bb and ba, and the last letter decides between those two.
    EXPECT_EQ(byLength.ThenByDescending(first).ThenBy(last).ToList(),
              (std::vector<std::string>{"c", "a", "cd", "ba", "bb"}));
}

TEST(Tuple, ComparesHashesAndPrintsItemByItem) {
    using Missing = std::optional<int>;
    EXPECT_EQ(CreateTuple(std::string("a"), 1), CreateTuple(std::string("a"), 1));
    EXPECT_LT(CreateTuple(1, 2), CreateTuple(1, 3));
    EXPECT_GT(CreateTuple(2, 0), CreateTuple(1, 9));
    // A missing item sorts before any value, even a negative one.
    EXPECT_LT(CreateTuple(Missing()), CreateTuple(Missing(-5)));
    const auto backwards = [](int a, int b) { return b - a; };
    // The first items are equal, so the second decide: 3 - 2 = 1, which is greater than 0.
    EXPECT_GT(CreateTuple(1, 2).CompareTo(CreateTuple(1, 3), backwards), 0);
    EXPECT_TRUE(
        CreateTuple(1, 2).Equals(CreateTuple(3, 4), [](int a, int b) { return a + 2 == b; }));

    // The eighth argument is itself a tuple with the remaining items, and the text shows all nine
    // in one row.
    const auto nine = Tuple<int, int, int, int, int, int, int, Tuple<int, int>>(
        1, 2, 3, 4, 5, 6, 7, Tuple<int, int>(8, 9));
    EXPECT_EQ(nine.ToString(), "(1, 2, 3, 4, 5, 6, 7, 8, 9)");
    EXPECT_EQ(CreateTuple(1, 2, 3, 4, 5, 6, 7, 8).Rest().Item1(), 8);
    EXPECT_EQ(CreateTuple(Missing(), 5).ToString(), "(, 5)");

    // The hash of an int is the int itself.
    const auto mix = [](int a, int b) { return a * 33 ^ b; };
    EXPECT_EQ(CreateTuple(7).GetHashCode(), 7);
    // A missing item counts as 0, and 0 * 33 ^ 5 is 5.
    EXPECT_EQ(CreateTuple(Missing(), 5).GetHashCode(), 5);
    // Multiplication comes before the xor: mix(1, 2) is 33 ^ 2 = 35, and mix(35, 3) is 1155 ^ 3 =
    // 1152.
    EXPECT_EQ(CreateTuple(1, 2, 3).GetHashCode(), mix(mix(1, 2), 3));
    // From four items on, pairs are mixed first and then their results, so the grouping matters
    // and not only the order.
    EXPECT_EQ(CreateTuple(1, 2, 3, 4, 5).GetHashCode(), mix(mix(mix(1, 2), mix(3, 4)), 5));
    EXPECT_EQ(CreateTuple(1, 2, 3, 4, 5, 6, 7).GetHashCode(),
              mix(mix(mix(1, 2), mix(3, 4)), mix(mix(5, 6), 7)));
    EXPECT_EQ(nine.GetHashCode(),
              mix(mix(mix(1, 2), mix(3, 4)), mix(mix(5, 6), mix(7, mix(8, 9)))));
    // The hash of a pair ignores the order of its two texts, so a swapped pair has the same one.
    EXPECT_EQ((StringPair{"a", "b"}.GetHashCode()), (StringPair{"b", "a"}.GetHashCode()));
}
