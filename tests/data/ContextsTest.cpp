#include "data/DataTypes.h"

#include "data/database/GameDbInitializer.h"
#include "data/models/SettingsStateModel.h"
#include "kernel/KernelFixture.h"

namespace game {
namespace {

// Even without any database on the device or beside the game, it starts and keeps what the player
// does.
TEST_F(KernelTest, OpensTheDatabaseBeforeTheContexts) {
    WriteFile("Levels/Boot.level.json", R"({"objects": [{"name": "Boot", "components": [
        {"type": "GameInitializer", "openingScene": "First"}]}]})");
    WriteFile("Levels/First.level.json", R"({"objects": []})");
    WriteFile("LocalFramework/Morvane_Application.template.json",
              R"({"components": [{"type": "GameApplication"}, {"type": "IocRoot"},
                                 {"type": "GameDbInitializer"}]})");
    AddDataTypes();
    AddDataBindings();
    StartEngine();
    Levels::Load("Boot");
    for (int i = 0; i < 100 && !Context::Root(); ++i) Step(1);
    ASSERT_TRUE(Context::Root());
    EXPECT_TRUE(Saw("GameDB.DownloadDefaultDB() - not supported."));

    const auto module = GameApplication::Instance()->ModuleContainer()->Get<GameDbInitializer>();
    auto& binder = Context::Root()->Injections();
    EXPECT_EQ(binder.GetInstance<IGameDB>(), module->GameDB());
    const auto settings = binder.GetInstance<SettingsStateModel>();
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
