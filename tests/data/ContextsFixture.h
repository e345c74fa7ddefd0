#pragma once

#include "data/DataTypes.h"
#include "kernel/KernelFixture.h"
#include "kernel/KernelTypes.h"

namespace game {

// The contexts as the game makes them, with its database.
class ContextsTest : public KernelTest {
protected:
    ContextsTest() {
        WriteFile("Levels/Boot.level.json", R"({"objects": [{"name": "Boot", "components": [
            {"type": "GameInitializer", "openingScene": "First"}]}]})");
        WriteFile("Levels/First.level.json", R"({"objects": []})");
        WriteFile("LocalFramework/Morvane_Application.template.json",
                  R"({"components": [{"type": "GameApplication"}, {"type": "IocRoot"},
                                     {"type": "GameDbInitializer"}]})");
        AddKernelTypes();
        AddDataTypes();
        AddKernelBindings();
        AddDataBindings();
        StartEngine();
    }
    // With the files that the device has by then.
    void Boot() {
        Levels::Load("Boot");
        for (int i = 0; i < 100 && !Context::Root(); ++i) Step(1);
    }

    template <class T>
    static Ref<T> Get() {
        return Context::Root()->Injections().GetInstance<T>();
    }
};

}  // namespace game
