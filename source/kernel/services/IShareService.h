#pragma once

#include <string>

#include "core/Namespace.h"

namespace game {

// Offers a picture and some texts to the device's share sheet.
class IShareService {
public:
    virtual ~IShareService() = default;
    virtual void Init() = 0;
    virtual void ShareWithImage(const std::string& shareSubject, const std::string& shareBodyText,
                                const std::string& appStoreUrl,
                                const std::string& shareHeadLine) = 0;
};

}  // namespace game
