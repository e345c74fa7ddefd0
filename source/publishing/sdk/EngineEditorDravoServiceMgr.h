#pragma once

#include "publishing/sdk/PlatformDravoServiceMgr.h"

namespace game {

// The wrapper in the developers' tools: works without any native side.
class EngineEditorDravoServiceMgr : public PlatformDravoServiceMgr {
public:
    using PlatformDravoServiceMgr::PlatformDravoServiceMgr;

    bool Setup(const std::string&, const std::optional<std::string>&) override {
        Console::Log("EngineEditor::initializeDravoService stub");
        _rootDravoServiceMgr->AppIsReady();
        return true;
    }
    std::string GetStore() override { return "google"; }
};

}  // namespace game
