#include <gtest/gtest.h>

#include "wardrobe/dressup/DressData.h"

using namespace game;
using enum DressCategory;

TEST(DressData, DrawsOutfitsThatDifferWhereTheCatalogueAllowsIt) {
    const DressData& catalogue = DressData::Instance();
    const DressData::Items worn = {{DressType::Bridge, Shoes, 3, 1},
                                   {DressType::Bridge, Dress, 7, 1}};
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
