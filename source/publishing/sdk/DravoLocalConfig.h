#pragma once

#include <nlohmann/json_fwd.hpp>

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>

#include "core/Namespace.h"

namespace game {

// The publishing SDK's configuration, looked up by paths of keys:
//   config.GetLong({"rateUs", "coolDown"}, 0)
// A value of another type than the one asked for reads as the default: 5.0 is no whole number, and
// the text "true" is no truth.
class DravoLocalConfig {
public:
    using Path = std::initializer_list<std::string_view>;

    // Nothing in it.
    DravoLocalConfig() = default;
    // The same for a text that is no JSON object, with a message.
    explicit DravoLocalConfig(std::string_view configJson);

    // None for a path that leads nowhere.
    const nlohmann::ordered_json* Get(Path path) const;
    std::string GetString(Path path, const std::string& fallback = {}) const;
    std::int64_t GetLong(Path path, std::int64_t fallback) const;
    bool GetBool(Path path, bool fallback) const;
    const nlohmann::ordered_json* GetArray(Path path) const;

private:
    std::shared_ptr<const nlohmann::ordered_json> _dravoConfig;
};

}  // namespace game
