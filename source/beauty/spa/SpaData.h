#pragma once

#include <vector>

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "beauty/spa/SpaCategory.h"
#include "engine/object/Ref.h"

namespace game {

class SpaCharacterControl;
class SpaParticleControl;

// The points that a tool must reach, and those that it has reached.
class SpaItemData {
public:
    explicit SpaItemData(std::vector<glm::vec2> points) : m_PosData(std::move(points)) {}

    const std::vector<glm::vec2>& PosData() const { return m_PosData; }
    const std::vector<int>& FinishedData() const { return m_FinishedData; }
    bool IsAllFinished() const { return m_FinishedData.size() == m_PosData.size(); }
    bool IsFinished(int index) const;
    void AddFinished(int index);
    void Clear() { m_FinishedData.clear(); }

private:
    std::vector<glm::vec2> m_PosData;
    std::vector<int> m_FinishedData;
};

// What the tools of the spa share: how far the treatment of the face has come. Places on the face
// are texture coordinates, distances between them are squared.
class SpaData {
public:
    static SpaData& Instance();
    static std::vector<SpaCategory> GetCategory();
    static const Ref<SpaCharacterControl>& CharacterControl() {
        return Instance().m_CharacterControl;
    }
    // The first point that near; -1 for none.
    static int FindNear(const std::vector<glm::vec2>& points, const glm::vec2& place, float reach);
    static int FindNearest(const std::vector<glm::vec2>& points, const glm::vec2& place,
                           float reach);
    // The first of those that aren't done.
    static int FindNear(const SpaItemData& points, const glm::vec2& place, float reach);

    // Everything is to be cleaned, and to be washed, again.
    void InitCleanserData();
    // Both eyes are free again.
    void InitMaskData();
    void InitPimpleData();

    // Takes the free eye that is nearest.
    glm::vec3 GetCucumberNearPos(const glm::vec3& position);
    // A slice has been put on.
    bool InCucumberState() const { return m_CucumberPos.size() != 2; }
    bool IsCleaserFinished() const { return m_PaintPosList.empty(); }

    void AddPimple(int index) { m_PimpleData.AddFinished(index); }
    void AddPimpleSwab(int index) { m_PimpleSwabData.AddFinished(index); }
    bool ContainsPimpleZhen(int index) const { return m_PimpleData.IsFinished(index); }
    bool ContainsPimpleSwab(int index) const { return m_PimpleSwabData.IsFinished(index); }
    bool ArePimplesFinished() const {
        return m_PimpleData.IsAllFinished() && m_PimpleSwabData.IsAllFinished();
    }

    Ref<SpaCharacterControl> m_CharacterControl;
    Ref<SpaParticleControl> m_Particle;
    SpaItemData m_PimpleData, m_PimpleSwabData;  // popped, and swabbed
    SpaItemData m_PouchData, m_ConcealerData;
    std::vector<glm::vec2> m_PaintPosList, m_NozzlePos;  // still to be cleaned, and to be washed
    std::vector<glm::vec3> m_CucumberPos;

private:
    SpaData();

    static const std::vector<glm::vec2> m_PimplePos;
};

}  // namespace game
