/*
 * Checks the catalogue of clothes in two ways: that random outfits stay within its counts and
 * avoid what is worn, and that its counts agree with the model files in the built content. The
 * second test reads the build folder, so the content must have been built before.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "support/Folders.h"
#include "wardrobe/dressup/DressData.h"

using namespace game;
using enum DressCategory;

TEST(DressData, DrawsOutfitsThatDifferWhereTheCatalogueAllowsIt) {
    const DressData& catalogue = DressData::Instance();
    const DressData::Items worn = {{DressType::Bridge, Shoes, 3, 1},
                                   {DressType::Bridge, Dress, 7, 1}};
    // The outfits are random, and a single one could miss the worn pieces by luck.
    for (int i = 0; i < 200; ++i) {
        for (const FNDressItemData& item :
             catalogue.GetRandomDressDataWithRemove(DressType::Bridge, worn)) {
            const int count = catalogue.GetCount(DressType::Bridge, item.category);
            // The bride has neither hair nor tops to choose from.
            if (count == 0) {
                EXPECT_EQ(item.itemIndex, 1);
                continue;
            }
            EXPECT_TRUE(item.itemIndex >= 1 && item.itemIndex <= count);
            EXPECT_NE(item.itemIndex, item.category == Shoes ? 3 : 7);
        }
    }
}

// Whoever makes a new thing to wear must tell the catalogue, or no list offers it.
TEST(DressData, CountsEveryThingThatWasMade) {
    const std::string made = projectFolder + "/build/content/";
    for (const DressType scene : {DressType::Bridge, DressType::Bridgeroom, DressType::Flowergirl})
        EachEnumValue<DressCategory>([&](DressCategory category, std::string_view name) {
            const int count = DressData::Instance().GetCount(scene, category);
            if (count == 0) return;
            // The last counted item must have a file and the one after it none: with a count of
            // 12, number 12 exists and 13 doesn't. So both a forgotten new item and a count too
            // high are noticed.
            for (const int item : {count, count + 1}) {
                const std::string path =
                    FNDressItemData(scene, category, item, 1).GetTemplatesPath();
                EXPECT_EQ(std::filesystem::exists(made + path + ".glb"), item == count)
                    << path << " doesn't fit the " << count << " of " << name
                    << " in source/wardrobe/dressup/DressData.cpp.";
            }
        });
}
