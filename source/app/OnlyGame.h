#pragma once

#include <filesystem>

namespace game {

// One game at a time on the same files: a second one would write over what a child does in the
// first. While one of these exists, the folder belongs to its process.
class OnlyGame {
public:
    explicit OnlyGame(const std::filesystem::path& folder);
    ~OnlyGame();
    OnlyGame(const OnlyGame&) = delete;
    OnlyGame& operator=(const OnlyGame&) = delete;

    // False while another game plays on these files. It was then asked to show itself.
    bool IsFirst() const { return m_isFirst; }
    // Whether another start has asked for this game, once for each time.
    static bool TakeCall();

private:
    int m_file = -1;
    bool m_isFirst = true;
};

}  // namespace game
