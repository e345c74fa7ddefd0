#pragma once

#include "kernel/services/ICrashTools.h"
#include "kernel/utilities/ApplicationExtensions.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {

// Hands the game's breadcrumbs to the publishing SDK's tool for crash reports, if there is one.
class DravoCrashTools : public Object, public ICrashTools {
public:
    void AddBreadCrumb(const std::string& crumb) override {
        Tell([&](IDravoCrashTool& tool) { tool.AddBreadCrumb(crumb); });
    }
    void ClearAllBreadCrumbs() override {
        Tell([](IDravoCrashTool& tool) { tool.ClearAllBreradCrumbs(); });
    }

private:
    template <class F>
    void Tell(F&& action) const {
        if (!IsStandAlone && DravoMgr::HasCrashMonitoringTool())
            TellDravo(&DravoMgr::GetCrashMonitoringToolService, std::forward<F>(action));
    }

    bool IsStandAlone = ApplicationExtensions::IsStandalone();
};

}  // namespace game
