#include "data/ContextsFixture.h"
#include "data/database/GameDbInitializer.h"
#include "data/models/SettingsStateModel.h"

namespace game {
namespace {

// Even without any database on the device or beside the game, it starts and keeps what the player
// does.
TEST_F(ContextsTest, HaveTheDatabaseFromTheBeginning) {
    Boot();
    ASSERT_TRUE(Context::Root());
    EXPECT_TRUE(Saw("GameDB.DownloadDefaultDB() - not supported."));

    const auto module = GameApplication::Instance()->ModuleContainer()->Get<GameDbInitializer>();
    EXPECT_EQ(Get<IGameDB>(), module->GameDB());
    const auto settings = Get<SettingsStateModel>();
    ASSERT_TRUE(settings);
    EXPECT_TRUE(settings->ToggleSound());
    SettingsStateData stored;
    EXPECT_EQ(module->GameDB()->LoadState(stored), StateReading::Done);
    EXPECT_FALSE(stored.sound);
    Application::ReportPause(true);
    EXPECT_TRUE(Saw("Debug:GameDbInitializer:OnApplicationPause True"));
}

}  // namespace
}  // namespace game
