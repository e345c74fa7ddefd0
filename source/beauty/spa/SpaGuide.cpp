#include "beauty/spa/SpaGuide.h"

#include <algorithm>

#include "wardrobe/facemorph/FaceMorphType.h"

namespace game {
namespace {

// The last shapes of the face have other cheeks: the places of the icons from the fourth on.
constexpr int FirstOtherShape = 5;
constexpr std::size_t FirstMoved = 3;
const glm::vec3 OtherPlaces[] = {
    {-173.2f, -49.3f, 0}, {7.7f, -30.9f, 0}, {57.7f, -68.9f, 0}, {-11.8f, -135.7f, 0}};

}  // namespace

void SpaGuide::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_Icons", m_Icons);
}

void SpaGuide::OnFirstFrame() {
    if (MorphTypeExtensions::GetCategoryRecord(FaceMorphType::b_Face) < FirstOtherShape) return;
    for (std::size_t i = 0; i < std::size(OtherPlaces) && FirstMoved + i < m_Icons.size(); ++i)
        m_Icons[FirstMoved + i]->GetTransform().SetLocalPosition(OtherPlaces[i]);
}

void SpaGuide::InitState(const std::vector<int>& finished) {
    for (std::size_t i = 0; i < m_Icons.size(); ++i)
        m_Icons[i]->SetActive(std::find(finished.begin(), finished.end(), static_cast<int>(i)) ==
                              finished.end());
}

}  // namespace game
