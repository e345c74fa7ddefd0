/*
 * Holds the points that the spa's tools must reach and the searches that match a tool's place to
 * them. Foam and washing points are removed from their lists when reached, whereas pimples,
 * pouches and concealer spots keep their place and are marked by index. The one instance lives
 * until the program ends, so the Init and Clear methods have to reset it for a new treatment.
 */
#include "beauty/spa/SpaData.h"

#include <algorithm>

#include <glm/geometric.hpp>

#include "engine/device/Console.h"

namespace game {
namespace {

// Squared, which spares the root: points 0.06 apart give 0.0036. Each reach passed to the searches
// must be squared as well.
float Distance(const glm::vec2& a, const glm::vec2& b) {
    return glm::dot(a - b, a - b);
}

}  // namespace

const std::vector<glm::vec2> SpaData::m_PimplePos = {
    {0.3848f, 0.8f},    {0.4609f, 0.7764f}, {0.3262f, 0.6465f}, {0.2461f, 0.5654f},
    {0.5566f, 0.6093f}, {0.6064f, 0.5361f}, {0.5127f, 0.4121f}};

bool SpaItemData::IsFinished(int index) const {
    return std::find(m_FinishedData.begin(), m_FinishedData.end(), index) != m_FinishedData.end();
}

// IsAllFinished compares only counts, so an index must not be entered twice.
void SpaItemData::AddFinished(int index) {
    if (!IsFinished(index)) m_FinishedData.push_back(index);
}

SpaData::SpaData()
    : m_PimpleData(m_PimplePos),
      m_PimpleSwabData(m_PimplePos),
      m_PouchData({{0.2524f, 0.7003f}, {0.6013f, 0.6958f}}),
      m_ConcealerData(
          {{0.2227f, 0.6328f}, {0.2617f, 0.5878f}, {0.5898f, 0.5938f}, {0.6406f, 0.6055f}}) {}

SpaData& SpaData::Instance() {
    static SpaData data;
    return data;
}

std::vector<SpaCategory> SpaData::GetCategory() {
    return {SpaCategory::Cleanser,  SpaCategory::Mask,   SpaCategory::Pimple,
            SpaCategory::Nosestrip, SpaCategory::Steam,  SpaCategory::Pouch,
            SpaCategory::Concealer, SpaCategory::Perfume};
}

int SpaData::FindNear(const std::vector<glm::vec2>& points, const glm::vec2& place, float reach) {
    for (std::size_t i = 0; i < points.size(); ++i)
        if (Distance(points[i], place) < reach) return static_cast<int>(i);
    return -1;
}

int SpaData::FindNear(const SpaItemData& points, const glm::vec2& place, float reach) {
    for (int i = 0; i < static_cast<int>(points.PosData().size()); ++i)
        if (!points.IsFinished(i) && Distance(points.PosData()[i], place) < reach) return i;
    return -1;
}

// The reach shrinks to each closer point found. With squared distances of 0.003 and 0.001 and a
// reach of 0.004, the first point is taken, then replaced by the second. Of two equally near
// points the earlier one stays.
int SpaData::FindNearest(const std::vector<glm::vec2>& points, const glm::vec2& place,
                         float reach) {
    int nearest = -1;
    for (std::size_t i = 0; i < points.size(); ++i) {
        if (Distance(points[i], place) >= reach) continue;
        reach = Distance(points[i], place);
        nearest = static_cast<int>(i);
    }
    return nearest;
}

void SpaData::InitCleanserData() {
    m_PaintPosList = {{0.3086f, 0.8652f}, {0.5781f, 0.8633f}, {0.4277f, 0.7012f},
                      {0.2285f, 0.6836f}, {0.3027f, 0.6367f}, {0.6211f, 0.6936f},
                      {0.5684f, 0.6328f}, {0.4375f, 0.4092f}};
    m_NozzlePos = {{0.3086f, 0.8652f}, {0.5781f, 0.8633f}, {0.4277f, 0.7012f},
                   {0.2734f, 0.6543f}, {0.6016f, 0.6582f}, {0.4375f, 0.4092f}};
}

void SpaData::InitMaskData() {
    // InCucumberState compares the size with two, so this list must start with exactly two places.
    m_CucumberPos = {{-306, 330, 0}, {-160, 334, 0}};
}

void SpaData::InitPimpleData() {
    m_PimpleData.Clear();
    m_PimpleSwabData.Clear();
}

// Each call uses up one place. After InitMaskData two calls succeed; a third logs an error and
// returns the zero vector.
glm::vec3 SpaData::GetCucumberNearPos(const glm::vec3& position) {
    if (m_CucumberPos.empty()) {
        Console::Error(" GetCucumberPos null");
        return glm::vec3(0);
    }
    const auto nearest = std::min_element(
        m_CucumberPos.begin(), m_CucumberPos.end(), [&](const glm::vec3& a, const glm::vec3& b) {
            return glm::distance(a, position) < glm::distance(b, position);
        });
    // Copied before the erase, which makes the iterator invalid.
    const glm::vec3 place = *nearest;
    m_CucumberPos.erase(nearest);
    return place;
}

}  // namespace game
