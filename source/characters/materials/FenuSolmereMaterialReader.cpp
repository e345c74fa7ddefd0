/*
 * Applies presets to renderers by position on the first frame: the first preset that could be read
 * goes to the first renderer, and so on until either list ends.
 */
#include "characters/materials/FenuSolmereMaterialReader.h"

#include "characters/materials/FenuMaterialDataReader.h"
#include "characters/materials/FenuSolmereMaterialData.h"

namespace game {

void FenuSolmereMaterialReader::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("data", data);
    fields("renderers", renderers);
}

void FenuSolmereMaterialReader::OnFirstFrame() {
    GameView::OnFirstFrame();
    if (!data) return;
    std::size_t place = 0;
    for (const auto& [key, preset] :
         FenuMaterialDataReader::ImportMaterialDatas<FenuSolmereMaterialData>(*data)) {
        if (place == renderers.size()) return;
        const Ref<Renderer> renderer = renderers[place++];
        // A renderer that is gone still uses up its preset, so later pairs don't shift.
        if (!renderer) continue;
        const std::shared_ptr<Material> material = renderer->GetMaterial();
        material->SetName(key);
        preset.WriteProperties(*material);
    }
}

}  // namespace game
