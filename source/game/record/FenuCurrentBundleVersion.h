#pragma once

namespace game {

// The version that this build counts as: the game record tells a new one by it.
class FenuCurrentBundleVersion {
public:
    static constexpr const char* version = "1.0.2";
};

}  // namespace game
