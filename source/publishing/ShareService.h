#pragma once

#include "engine/device/Console.h"
#include "kernel/services/IShareService.h"
#include "publishing/sdk/DravoMgr.h"

namespace game {

// Shares through the publishing SDK, where that has a share service; else nothing is shared.
class ShareService : public Object, public IShareService {
public:
    void Init() override {
        Console::Log("ShareService : Init");
        if (DravoMgr::IsSupported()) _dravoShare = DravoMgr::Instance()->GetShare();
    }
    void ShareWithImage(const std::string& shareSubject, const std::string& shareBodyText,
                        const std::string& appStoreUrl, const std::string& shareHeadLine) override {
        if (_dravoShare)
            _dravoShare->ShareWithImage(shareSubject, shareBodyText, appStoreUrl, shareHeadLine);
    }

private:
    Ref<IDravoShare> _dravoShare;
};

}  // namespace game
