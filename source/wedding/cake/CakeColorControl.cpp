/*
 * Paints cream on one layer of the cake. Two paint kits work on the same material, one for the
 * colour texture and one for the property texture, and get the same strokes, brush and mask. They
 * are made together on the first frame and dropped together, so testing one of them is enough.
 * Colour signals reach every listening layer, and each picks out its own by number; SetColor()
 * instead covers the layer at once and ends painting for good.
 */
#include "wedding/cake/CakeColorControl.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "engine/render/Renderer.h"
#include "engine/resource/Resources.h"
#include "wedding/cake/CakeData.h"

namespace game {
namespace {

constexpr int TextureSize = 256;
constexpr Color Nothing{1, 1, 1, 0};

}  // namespace

void CakeColorControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_layerNumber", m_layerNumber);
}

void CakeColorControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_ColorSignal);
    injector(m_ColorEndSignal);
}

void CakeColorControl::AddListeners() {
    m_ColorSignal->AddListener(this, &CakeColorControl::AddColor);
    m_ColorEndSignal->AddListener(this, &CakeColorControl::EndColor);
}

void CakeColorControl::OnFirstFrame() {
    GameView::OnFirstFrame();
    InitPaintKit();
}

void CakeColorControl::OnDestroy() {
    GameView::OnDestroy();
    CleanAsset();
}

void CakeColorControl::InitPaintKit() {
    // Set only once a renderer was found, so a call without one can be repeated. It stays set
    // after the kits are dropped, so they aren't made a second time.
    if (m_Inited) return;
    const Ref<Renderer> renderer = GetComponent<Renderer>();
    if (!renderer) return;
    m_Inited = true;
    m_Collider = GetComponent<engine::Collider>();
    m_Material = renderer->GetMaterial();
    m_PaintKit =
        std::make_unique<FNPaintOneKit>(m_Material, "_MainTex", TextureSize, TextureSize, Nothing);
    // Only the colour kit gets this pixel function. It captures this, which holds because the kit
    // belongs to this object.
    m_PaintKit->PaintPixelFunc = [this](auto... values) { return PaintPixel(values...); };
    m_EffectPaintKit = std::make_unique<FNPaintOneKit>(m_Material, "_PropertyTex", TextureSize,
                                                       TextureSize, Nothing);
}

void CakeColorControl::SetMask(std::shared_ptr<FenuMakeupMask> mask,
                               std::shared_ptr<FenuMakeupPattern> shape) {
    if (!m_PaintKit) return;
    m_PaintKit->CurrentPaintMask = m_EffectPaintKit->CurrentPaintMask = std::move(mask);
    // The shape goes to the colour kit alone; the other kit's pattern depends on the chosen cream
    // and is set in SetEffectKit().
    m_PaintKit->CurrentPattern = std::move(shape);
}

void CakeColorControl::SetBrush(const std::shared_ptr<FenuMakeupBrush>& brush) {
    if (m_PaintKit) m_PaintKit->CurrentBrush = m_EffectPaintKit->CurrentBrush = brush;
}

void CakeColorControl::AddColor(int index, int _layerNumber, glm::vec2 textureCoord) {
    // A stroke that moves from layer 1 to layer 2 ends on layer 1 here, while layer 2 paints on.
    if (_layerNumber != m_layerNumber) return EndColor();
    if (!m_PaintKit) return;
    CakeData::Instance().m_FrostingRecord.AddFinshed(index, m_layerNumber);
    // Comes before painting, so that the stroke already uses the pattern of this index.
    ResetMat(index);
    m_PaintKit->Paint(textureCoord.x, textureCoord.y);
    m_EffectPaintKit->Paint(textureCoord.x, textureCoord.y);
}

void CakeColorControl::EndColor() {
    if (!m_PaintKit) return;
    m_PaintKit->PaintEnd();
    m_EffectPaintKit->PaintEnd();
}

void CakeColorControl::ResetMat(int index) {
    // AddColor() comes here for each point of a stroke; the texture is loaded only when the index
    // changes.
    if (index == m_CurColorIndex) return;
    m_CurColorIndex = index;
    SetEffectKit(index);
}

void CakeColorControl::SetEffectKit(int index) {
    if (m_EffectPaintKit)
        m_EffectPaintKit->CurrentPattern = std::make_shared<FenuMakeupPattern>(
            Resources::Load<Texture>(fmt::format("cake_colormat_{}", index)));
}

// Does nothing before InitPaintKit() has made the kits. Afterwards they are gone, so later
// strokes, brushes and masks have no effect.
void CakeColorControl::SetColor(int index) {
    if (!m_PaintKit) return;
    // One tap that covers everything.
    const glm::vec2 size(2 * static_cast<float>(std::max(Application::ScreenWidth(), TextureSize)));
    // The brush is centred and twice as wide as the screen: 1080 pixels give 2160. On a screen
    // narrower than the texture, 256 counts instead and gives 512.
    SetBrush(std::make_shared<FenuMakeupBrush>(Texture::White(), size, FenuMakeupBrush::Grey));
    ResetMat(index);
    for (FNPaintOneKit* kit : {m_PaintKit.get(), m_EffectPaintKit.get()}) {
        kit->Paint(0.5f, 0.5f);
        kit->PaintEnd();
    }
    m_PaintKit.reset();
    m_EffectPaintKit.reset();
}

// The new cream replaces the layer's colour, while the opacity builds up. A layer alpha of 100 and
// a brush alpha of 60 give 160 if the cream is opaque; with a brush of 200 the sum of 300 is held
// at the cream's 255. A pixel that mask, brush or pattern leaves out keeps its value.
Color32 CakeColorControl::PaintPixel(Color32 pLayerColor, std::uint8_t pMaskAlpha,
                                     std::uint8_t pBrushAlpha, Color32 pBrushMixColor,
                                     Color32 pPatternColor) const {
    if (pMaskAlpha == 0 || pBrushAlpha == 0 || pPatternColor.a == 0) return pLayerColor;
    const Color pattern = pPatternColor.ToColor();
    Color32 cream(Color(pattern.r * m_MixColor.r, pattern.g * m_MixColor.g,
                        pattern.b * m_MixColor.b, pattern.a * m_MixColor.a));
    cream = PaintKit::Mix(cream, pBrushMixColor);
    cream.a = static_cast<std::uint8_t>(std::min<int>(cream.a, pLayerColor.a + pBrushAlpha));
    return cream;
}

void CakeColorControl::CleanAsset() {
    // Nothing is left to clean if the kits were never made or SetColor() has dropped them.
    if (!m_PaintKit) return;
    m_PaintKit->CleanTexture();
    m_EffectPaintKit->CleanTexture();
    m_PaintKit.reset();
    m_EffectPaintKit.reset();
}

}  // namespace game
