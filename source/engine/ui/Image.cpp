/*
 * Turns a picture and its rectangle into textured triangles for a canvas mesh. Fill pairs the
 * rectangle with the sprite's share of the texture in a Patch, then passes that on to be sliced or
 * filled radially, or trims it along one axis. Straight and radial fillings take their texture
 * coordinates from the whole patch, so a partly shown picture is cropped, not squeezed. The
 * setters build no mesh; they store a value and call MarkChanged.
 */
#include "engine/ui/Image.h"

#include <algorithm>
#include <array>
#include <cmath>

#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

namespace engine {

// A part of the picture and where it goes, each from its lower left to its upper right corner.
struct Image::Patch {
    glm::vec2 min, max;
    glm::vec2 uvMin{0}, uvMax{1};

    // Maps a place linearly into the texture: with x from 0 to 200 and u from 0.5 to 1, x = 50
    // gives 0.625. The patch must not be empty, as its size is the divisor.
    glm::vec2 UvAt(const glm::vec2& place) const {
        return uvMin + (uvMax - uvMin) * (place - min) / (max - min);
    }
};

namespace {

// The corners go round from the lower left by way of the upper left, each with the matching corner
// of the texture.
void AddQuad(CanvasBatch& mesh, const std::shared_ptr<Texture>& texture, const glm::vec2& min,
             const glm::vec2& max, const glm::vec2& uvMin, const glm::vec2& uvMax, Color32 color) {
    mesh.AddQuad(texture, nullptr, std::nullopt,
                 {BatchVertex{{min, 0}, uvMin, color},
                  BatchVertex{{min.x, max.y, 0}, {uvMin.x, uvMax.y}, color},
                  BatchVertex{{max, 0}, uvMax, color},
                  BatchVertex{{max.x, min.y, 0}, {uvMax.x, uvMin.y}, color}});
}

}  // namespace

void Image::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields("sprite", m_sprite);
    fields("kind", m_kind);
    fields("fillAmount", m_fillAmount);
    fields("clockwise", m_clockwise);
    fields("preserveAspect", m_preserveAspect);
}

void Image::SetSprite(std::shared_ptr<Sprite> sprite) {
    if (m_sprite == sprite) return;
    m_sprite = std::move(sprite);
    MarkChanged();
}

void Image::SetKind(ImageKind kind) {
    m_kind = kind;
    MarkChanged();
}

void Image::SetFillAmount(float amount) {
    // Clamped before the comparison, so that 1.5 on a full image counts as no change.
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (m_fillAmount == amount) return;
    m_fillAmount = amount;
    MarkChanged();
}

void Image::SetClockwise(bool clockwise) {
    m_clockwise = clockwise;
    MarkChanged();
}

void Image::SetPreserveAspect(bool preserve) {
    m_preserveAspect = preserve;
    MarkChanged();
}

glm::vec2 Image::GetNativeSize() const {
    // A sprite 64 pixels wide with 50 pixels per unit comes to 128 canvas units. UnitsPerPixel
    // reads the sprite, so it may be called only where there is one.
    return m_sprite ? m_sprite->GetRect().Size() * UnitsPerPixel() : GetRectTransform().GetSize();
}

void Image::Fill(CanvasBatch& mesh, const Rect& rect, float) {
    Patch whole{rect.Min(), rect.Max()};
    if (rect.width <= 0 || rect.height <= 0) return;
    if (m_sprite) {
        const Rect uv = m_sprite->GetTextureRect();
        whole.uvMin = uv.Min();
        whole.uvMax = uv.Max();
        if (m_preserveAspect) {
            const glm::vec2 own = m_sprite->GetRect().Size();
            // The tighter side decides: a 200 by 100 sprite in a 100 by 100 rectangle is scaled by
            // 0.5, which makes half of it 50 by 25.
            const glm::vec2 half = own * std::min(rect.width / own.x, rect.height / own.y) * 0.5f;
            whole.min = rect.Center() - half;
            whole.max = rect.Center() + half;
        }
    }
    // Without a sprite there are no borders to keep, so a sliced image falls through to the
    // default case and becomes one plain quad. Radial works without a sprite too.
    if (m_kind == ImageKind::Sliced && m_sprite) return FillSliced(mesh, whole);
    if (m_kind == ImageKind::Radial) return FillRadial(mesh, whole);

    Patch part = whole;
    const glm::vec2 shown = (whole.max - whole.min) * m_fillAmount;
    switch (m_kind) {
        case ImageKind::FromLeft:
            part.max.x = whole.min.x + shown.x;
            break;
        case ImageKind::FromRight:
            part.min.x = whole.max.x - shown.x;
            break;
        case ImageKind::FromBottom:
            part.max.y = whole.min.y + shown.y;
            break;
        case ImageKind::FromTop:
            part.min.y = whole.max.y - shown.y;
            break;
        default:
            break;
    }
    // From the right with a quarter filled, x from 0 to 200 leaves 150 to 200, and u starts at
    // 0.75 of the sprite's range.
    part.uvMin = whole.UvAt(part.min);
    part.uvMax = whole.UvAt(part.max);
    AddPatch(mesh, part);
}

void Image::AddPatch(CanvasBatch& mesh, const Patch& patch) {
    // Drops what has no area: a straight filling of 0, or the border pieces of a sprite without
    // borders.
    if (patch.max.x <= patch.min.x || patch.max.y <= patch.min.y) return;
    AddQuad(mesh, m_sprite ? m_sprite->GetTexture() : nullptr, patch.min, patch.max, patch.uvMin,
            patch.uvMax, GetVertexColor());
}

void Image::FillSliced(CanvasBatch& mesh, const Patch& whole) {
    const glm::vec4 border = m_sprite->GetBorder();  // left, bottom, right, top
    const glm::vec2 low(border.x, border.y), high(border.z, border.w);
    // Borders that don't fit beside each other shrink, all alike so that round corners stay round.
    const glm::vec2 room = whole.max - whole.min;
    // The tiny lower limit keeps the next line from dividing by zero where an axis has no borders.
    const glm::vec2 wanted = glm::max((low + high) * UnitsPerPixel(), glm::vec2(1e-6f));
    // One factor for both axes: borders of 20 and 20 units in a width of 30 give 0.75, so each
    // becomes 15 wide, and those above and below shrink as much.
    const float scale = std::min({room.x / wanted.x, room.y / wanted.y, 1.0f}) * UnitsPerPixel();
    const glm::vec2 uvPixel = (whole.uvMax - whole.uvMin) / m_sprite->GetRect().Size();
    const std::array<glm::vec2, 4> places = {whole.min, whole.min + low * scale,
                                             whole.max - high * scale, whole.max};
    // Where there is less room between the borders than in the picture, only the middle of that
    // part is shown: squeezed, its outline would blur. Without borders all of it has to be seen.
    const glm::vec2 innerMin = whole.uvMin + low * uvPixel, innerMax = whole.uvMax - high * uvPixel;
    const glm::vec2 shown = (places[2] - places[1]) / scale * uvPixel;
    // Taken off both ends of the middle part. With 60 pixels between the borders and room for 40
    // at the borders' scale, 10 go on each side. With more room than picture the maximum gives 0
    // and the middle stretches; sign gives 0 on an axis without borders.
    const glm::vec2 cut =
        glm::max((innerMax - innerMin - shown) * 0.5f, glm::vec2(0)) * glm::sign(low + high);
    const std::array<std::array<glm::vec2, 2>, 3> uvs = {
        {{whole.uvMin, innerMin}, {innerMin + cut, innerMax - cut}, {innerMax, whole.uvMax}}};
    for (std::size_t y = 0; y < 3; ++y)
        for (std::size_t x = 0; x < 3; ++x)
            AddPatch(mesh, {{places[x].x, places[y].y},
                            {places[x + 1].x, places[y + 1].y},
                            {uvs[x][0].x, uvs[y][0].y},
                            {uvs[x][1].x, uvs[y][1].y}});
}

void Image::FillRadial(CanvasBatch& mesh, const Patch& whole) {
    if (m_fillAmount <= 0) return;
    // Fans from the middle: from the top to each corner on the way, and to where the filling ends.
    // Angles are shares of a turn.
    const float corner = 0.125f;
    std::vector<float> stops = {0};
    // Only corners before the end count: half a turn gives the stops 0, 0.125, 0.375 and 0.5,
    // hence three triangles.
    for (const float angle : {corner, 3 * corner, 5 * corner, 7 * corner})
        if (angle < m_fillAmount) stops.push_back(angle);
    stops.push_back(m_fillAmount);

    const glm::vec2 middle = (whole.min + whole.max) * 0.5f, half = whole.max - middle;
    const Color32 color = GetVertexColor();
    std::vector<BatchVertex> vertices = {{{middle, 0}, whole.UvAt(middle), color}};
    for (const float stop : stops) {
        const float angle = glm::radians(360 * stop) * (m_clockwise ? 1.0f : -1.0f);
        // Sine for x and cosine for y put angle 0 at the top and let it grow clockwise. Dividing
        // by the larger of the two takes an eighth of a turn from (0.71, 0.71) to (1, 1), exactly
        // the corner, whatever the rectangle's proportions.
        const glm::vec2 way(std::sin(angle), std::cos(angle));
        // Out to the edge of a square, which the rectangle stretches.
        const glm::vec2 place = middle + half * way / std::max(std::abs(way.x), std::abs(way.y));
        vertices.push_back({{place, 0}, whole.UvAt(place), color});
    }
    std::vector<std::uint32_t> corners;
    // Vertex 0 is the middle; each triangle joins it to two neighbouring stops, so the first one
    // is complete at index 2.
    for (std::uint32_t i = 2; i < vertices.size(); ++i)
        corners.insert(corners.end(), {0, i - 1, i});
    mesh.Add(m_sprite ? m_sprite->GetTexture() : nullptr, nullptr, std::nullopt, vertices, corners);
}

void RawImage::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields("texture", m_texture);
}

void RawImage::SetTexture(std::shared_ptr<Texture> texture) {
    m_texture = std::move(texture);
    MarkChanged();
}

glm::vec2 RawImage::GetNativeSize() const {
    // One canvas unit for each pixel of the texture, unlike Image, which goes by the sprite's
    // pixels per unit.
    return m_texture ? glm::vec2(m_texture->GetWidth(), m_texture->GetHeight())
                     : GetRectTransform().GetSize();
}

void RawImage::Fill(CanvasBatch& mesh, const Rect& rect, float) {
    AddQuad(mesh, m_texture, rect.Min(), rect.Max(), {0, 0}, {1, 1}, GetVertexColor());
}

}  // namespace engine
