#pragma once

#include "engine/device/Console.h"
#include "kernel/services/IShareService.h"

namespace game {

// Shares through the publishing SDK, which has no share service in this game: nothing is shared.
class ShareService : public Object, public IShareService {
public:
    void Init() override { Console::Log("ShareService : Init"); }
    void ShareWithImage(const std::string&, const std::string&, const std::string&,
                        const std::string&) override {}
};

}  // namespace game
