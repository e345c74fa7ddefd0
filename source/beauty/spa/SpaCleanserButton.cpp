/*
 * Paints foam or cream on the detail texture while the button is dragged, and ticks off the points
 * in SpaData's m_PaintPosList that the stroke passes. A press prepares the kit, the drag then
 * paints and checks, and the release decides what follows. Once the list is empty, the step's
 * layer on the main kit is cleared, so what lay under the foam is gone.
 */
#include "beauty/spa/SpaCleanserButton.h"

#include <utility>

#include <fmt/format.h>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "beauty/spa/GameSpaNozzleItemView.h"
#include "beauty/spa/SpaData.h"
#include "beauty/spa/SpaMaskControl.h"
#include "beauty/spa/SpaPlantControl.h"
#include "game/audio/FNSound.h"

namespace game {

namespace {

// Along a stroke, in the face's texture.
constexpr float CheckDistance = 0.03f;

}  // namespace

void SpaCleanserButton::Describe(Fields& fields) {
    SpaDragButton::Describe(fields);
    fields("brushMask", brushMask);
    fields("canvasMask", canvasMask);
    fields("m_category", m_category);
}

void SpaCleanserButton::OnFirstFrame() {
    SpaDragButton::OnFirstFrame();
    BackAnimation = true;
    m_Patten = std::make_shared<FenuMakeupPattern>(canvasMask, FillMode::CanvasArea);
    m_MaskControl = GetComponentInParent<SpaMaskControl>();
}

void SpaCleanserButton::OnButtonPress(bool press) {
    SpaDragButton::OnButtonPress(press);
    if (!press) return;
    FenuMakeupPaintKit& kit = Face().DetailPaintKit();
    kit.SetCurrentCanvasLayer(SpaCategoryExtensions::GetPaintLayer(m_category));
    kit.IsEraseMode = false;
    // Half the width of the picture, rounded up: 65 gives 33.
    kit.CurrentBrush->SetSize(static_cast<float>((brushMask->GetWidth() + 1) / 2));
    kit.CurrentPattern = m_Patten;
    Face().FaceToCamera();
}

void SpaCleanserButton::BeginUse() {
    Face().SetEyeOpenEnable(false);
    FNSound::Play(GetObject(), GameAudioType::Spa_Cleanser, true);
    // Read anew for each drag, because InitCleanserData may have refilled the list since the last
    // one.
    m_finisehd = SpaData::Instance().IsCleaserFinished();
}

void SpaCleanserButton::Use() {
    FenuMakeupPaintKit& kit = Face().DetailPaintKit();
    const auto hit = FindFaceHit();
    const auto last = std::exchange(m_LastPlace, hit);
    if (!hit) return kit.PaintEnd();
    kit.Paint(hit->x, hit->y);
    // A quick finger has passed what lies between two frames, too.
    const glm::vec2 start = last.value_or(*hit);
    // A move of 0.1 gives 1 + 3 = 4 steps of 0.025 each. At the first touch start equals the hit,
    // which leaves one step, at the hit itself.
    const int steps = 1 + static_cast<int>(glm::distance(start, *hit) / CheckDistance);
    for (int i = 1; i <= steps; ++i)
        CheckPoints(glm::mix(start, *hit, static_cast<float>(i) / static_cast<float>(steps)));
}

void SpaCleanserButton::CheckPoints(const glm::vec2& place) {
    if (m_finisehd) return;
    std::vector<glm::vec2>& points = SpaData::Instance().m_PaintPosList;
    // The reach is squared: 0.0036 means 0.06 in the texture, twice the CheckDistance between two
    // places. One point at most is removed per place.
    const int found = SpaData::FindNear(points, place, 0.0036f);
    if (found >= 0) {
        points.erase(points.begin() + found);
        Console::Warning(fmt::format("Cleanser num {}", points.size()));
    }
    if (!points.empty()) return;
    m_finisehd = true;
    Face().PlayFaceEffect();
    Face().EraseTextures(m_category);
}

void SpaCleanserButton::EndUse() {
    FNSound::Stop(GetObject());
    // The next stroke begins anew.
    Face().DetailPaintKit().PaintEnd();
    m_LastPlace.reset();
    // After cream, the eyes open again only while both eye places are still free.
    if (m_category == SpaCategory::Cleanser || !SpaData::Instance().InCucumberState())
        Face().SetEyeOpenEnable(true);
    if (m_category == SpaCategory::Cleanser && m_finisehd) {
        m_PlantControl->Hide(m_category);
        m_PlantControl->Nozzle()->Show();
    }
    if (m_MaskControl) m_MaskControl->CheckFaceFinished();
}

}  // namespace game
