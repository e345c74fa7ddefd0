#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "game/ids/GameItemID.h"
#include "game/ids/GameSceneID.h"

namespace game {

// How often each scene was completed, in the game's record.
class SceneCountData {
public:
    static std::string GetKey(GameSceneID id);
    static int Get(GameSceneID id);
    static void Add(GameSceneID id);
};

// The progress of the scene that is being played.
class SceneProcessData {
public:
    explicit SceneProcessData(GameSceneID id) : sceneID(id) {}

    void AddItem(GameItemID id) {
        if (!IsItemCompleted(id)) m_CompletedItems.push_back(id);
    }
    bool IsItemCompleted(GameItemID id) const {
        return std::count(m_CompletedItems.begin(), m_CompletedItems.end(), id) > 0;
    }
    void Clear() {
        m_CompletedItems.clear();
        SceneValue = SceneValue_Unpick = 0;
    }
    // How often the scene was completed before.
    int CompleteTime() const { return SceneCountData::Get(sceneID); }

    GameSceneID sceneID;
    int SceneValue = 0;         // 0 to 100
    int SceneValue_Unpick = 0;  // stars that are not collected yet
    std::vector<GameItemID> m_CompletedItems;
};

// What has been finished of a scene's parts, and the share of all.
template <class T>
class SceneProcessDataOf {
public:
    void AddFinished(T category) {
        if (std::count(m_FinishedData.begin(), m_FinishedData.end(), category) == 0)
            m_FinishedData.push_back(category);
    }
    int GetFinishedCount() const { return static_cast<int>(m_FinishedData.size()); }
    float GetFinishedScore(int maxCount) const {
        return maxCount == 0
                   ? 0
                   : static_cast<float>(GetFinishedCount()) / static_cast<float>(maxCount);
    }

    std::vector<T> m_FinishedData;
};

}  // namespace game
