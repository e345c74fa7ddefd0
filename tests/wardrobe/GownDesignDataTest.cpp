#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <optional>

#include <nlohmann/json.hpp>

#include "engine/Engine.h"
#include "engine/resource/Files.h"
#include "engine/resource/Preferences.h"
#include "support/ConsoleLines.h"
#include "support/ContentFolder.h"
#include "wardrobe/gowns/GownDesignData.h"

namespace game {
namespace {

using testing::ElementsAre;
using enum DressCategory;

constexpr const char* SaveKey = "growndesign_save";

FNDressItemData Part(DressCategory category, int number, int color = 1) {
    return {DressType::GownDesign, category, number, color};
}

class GownDesignDataTest : public testing::Test {
protected:
    GownDesignDataTest() { Start(); }
    ~GownDesignDataTest() override { GownDesignData::Reset(); }

    // A new run on the files that the one before has left, however it ended.
    void Start() {
        GownDesignData::Reset();
        m_engine.reset();
        EngineOptions options;
        options.facts.dataFolder = m_files.path;
        m_engine.emplace(options);
        console.emplace();
    }
    static GownDesignDressData Gown(int icon) {
        const GownDesignDressData gown(Part(Top, 5), Part(Bottom, 3), {}, Part(Corsage, 303, 2),
                                       Part(Sleeve, 2), 2, 4, icon);
        Files::Write(std::filesystem::path(gown.GetIconPath()), "picture");
        return gown;
    }
    static bool HasPicture(int icon) {
        return std::filesystem::exists(
            GownDesignDressData({}, {}, {}, {}, {}, 0, 0, icon).GetIconPath());
    }
    static std::vector<int> Icons() {
        std::vector<int> icons;
        for (const auto& gown : GownDesignData::Instance().dressDataList)
            icons.push_back(gown.iconIndex);
        return icons;
    }

    std::optional<ConsoleLines> console;

private:
    ContentFolder m_files;
    std::optional<Engine> m_engine;
};

TEST_F(GownDesignDataTest, KeepsTheLatestGownsWithTheirPictures) {
    for (int icon = 1; icon <= 11; ++icon) GownDesignData::Instance().AddDesignData(Gown(icon));
    EXPECT_FALSE(HasPicture(1));
    GownDesignData::Instance().DeleteDesignData(Gown(7));
    EXPECT_FALSE(HasPicture(7));
    GownDesignData::Instance().DeleteDesignData(Gown(99));
    // No frame has ended since.
    Start();
    EXPECT_THAT(Icons(), ElementsAre(11, 10, 9, 8, 6, 5, 4, 3, 2));
    for (const int icon : Icons()) EXPECT_TRUE(HasPicture(icon)) << icon;
    EXPECT_EQ(GownDesignData::Instance().dressDataList.front(), Gown(11));
    EXPECT_EQ(Gown(1500000000).ToString(),
              R"({"top":"GownDesign|Top|1|5|","bottom":"GownDesign|Bottom|1|3|",)"
              R"("belt":"Bridge|None|0|0|","corsage":"GownDesign|Corsage|2|303|",)"
              R"("sleeve":"GownDesign|Sleeve|1|2|","tex":"2","color":"4","icon":"1500000000"})");
}

TEST_F(GownDesignDataTest, SkipsOnlyWhatCantBeRead) {
    const auto saved = [](auto... elements) { return nlohmann::json::array({elements...}).dump(); };
    const std::string first = Gown(1).ToString(), last = Gown(2).ToString();
    const struct {
        std::string text;
        std::vector<int> icons;
        int complaints;
    } cases[] = {
        {saved(first, "{\"top\":", last), {1, 2}, 1},
        {saved(first, 5, nullptr, "{}", last), {1, 2}, 3},
        {saved(first, first.substr(0, first.size() - 3) + "x\"}"), {1}, 1},
        {"{}", {}, 0},
        {"[\"", {}, 0},
        {"", {}, 0},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.text);
        Preferences::SetString(SaveKey, one.text);
        Preferences::Save();
        Start();
        EXPECT_EQ(Icons(), one.icons);
        EXPECT_EQ(std::ssize(console->lines), one.complaints);
    }
}

}  // namespace
}  // namespace game
