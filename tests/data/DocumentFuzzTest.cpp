/*
 * Feeds known texts, each damaged at random, to the fuzzer's target, so that an ordinary test run
 * covers a little of what a fuzzer would.
 */
#include <gtest/gtest.h>

#include <random>
#include <string>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);

namespace game {
namespace {

const std::string Texts[] = {
    R"({"a":null,"b":[1,null,-2.5e-7,12345678901234567890123],"a":{"\u00e9\n\"":"\ud83d\udc70"}})",
    R"([true,false,"",0.1,1e308,-0,{"x":{}},[[[]]],"\\\/\b\f"])",
    R"("1,234.5")",
    R"(  18446744073709551615  )",
    "[-2.5e-790123]",
};

// A short run without a fuzzer: known texts, and these with random bytes changed, doubled or gone.
TEST(DocumentFuzz, TakesAnyText) {
    // The fixed seed gives the same texts in each run, so a failure can be repeated.
    std::mt19937 random(1);
    const std::string pieces = "{}[],:\"\\0123456789.eE+-truefalsn \x80\xff\n";
    for (const std::string& text : Texts)
        for (int round = 0; round < 5000; ++round) {
            std::string changed = text;
            // Round 0 leaves the text as it is, round 5 makes five changes, round 6 none again.
            for (int change = round % 6; change > 0; --change) {
                // The place may be the end itself: an insertion there appends, and an erasure
                // takes nothing.
                const auto place = random() % (changed.size() + 1);
                const auto piece = pieces[random() % pieces.size()];
                if (random() % 3 == 0)
                    changed.insert(place, changed.substr(0, random() % 20));
                else if (random() % 2 == 0)
                    changed.insert(place, 1, piece);
                else
                    changed.erase(place, random() % 4);
            }
            SCOPED_TRACE(changed);
            LLVMFuzzerTestOneInput(reinterpret_cast<const std::uint8_t*>(changed.data()),
                                   changed.size());
        }
}

}  // namespace
}  // namespace game
