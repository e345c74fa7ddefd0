#pragma once

#include <functional>
#include <string>

namespace engine {

// What the device has for pages and stores. Without one Application::OpenUrl only says what was
// asked for.
class UrlOpener {
public:
    static void Set(std::function<void(const std::string& url)> open);
    static void Open(const std::string& url);
};

}  // namespace engine
