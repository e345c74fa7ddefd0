/*
 * Turns the player's choices into skin colour and blend shape weights. Init binds one body for
 * Morph, while SetFace works on whichever body it is given; both ways end in Apply, which stores
 * the option before it changes the model. The binding is static, so it is shared by all callers.
 */
#include "wardrobe/facemorph/FaceMorphControl.h"

#include "engine/device/Console.h"
#include "game/data/GameData.h"
#include "game/record/GameRecordStateModel.h"

namespace game {
namespace {

// The number of options, of blend shapes in a group and of skin tones; the mappings below rely on
// these being equal.
constexpr int Options = 6;

Ref<FNCharacterBody>& BoundBody() {
    static Ref<FNCharacterBody> body;
    return body;
}

}  // namespace

void FaceMorphControl::Init(FNCharacterBody& body) {
    if (!BoundBody()) BoundBody() = &body;
    SetFace(*BoundBody());
}

void FaceMorphControl::SetFace(FNCharacterBody& body) {
    const auto apply = [&] {
        for (const FaceMorphType type : MorphTypeExtensions::All)
            Apply(body, type, MorphTypeExtensions::GetCategoryRecord(type));
    };
    // Each choice is stored while it is applied.
    const auto& record = GameData::Instance().recordStateModel;
    // Without a record the choices still come from memory and the face is applied all the same.
    if (!record) return apply();
    record->Together(apply);
}

void FaceMorphControl::Morph(FaceMorphType type, int option) {
    if (!BoundBody())
        return Console::Error("变形时找不到模型，请确定已经初始化或初始化的模型没有被删除");
    Apply(*BoundBody(), type, option);
}

void FaceMorphControl::Apply(FNCharacterBody& body, FaceMorphType type, int option) {
    MorphTypeExtensions::SetCategoryRecord(type, option);
    // Options count from 1 and shapes from 0, in opposite order: option 1 gives shape 5, option 6
    // gives shape 0.
    const int shape = Options - option;
    // The head's groups of six lie side by side: mouth from 0, nose from 6, face from 12, eyes
    // from 18. The head therefore needs at least 24 shapes.
    switch (type) {
        case FaceMorphType::a_Color:
            // Tones are mirrored too: option 1 takes tone 6, the lightest, and option 6 takes tone
            // 1.
            for (const auto& part : {body.HeadRenderer, body.BodyRenderer})
                if (part) part->GetMaterial()->SetColor(GetColorByIndex(Options + 1 - option));
            break;
        // Option 6 gives shape 0 at weight 100, and option 5, whose shape would be 1, gives shape
        // 0 at 80.
        case FaceMorphType::b_Face:
            // The second shape isn't used: in its place the first one counts less.
            SetBlendShapeWeight(body.HeadRenderer, 12, Options, shape == 1 ? 0 : shape,
                                shape == 1 ? 80 : 100);
            break;
        // Eyes and lashes are separate meshes and take the same shape as the head, or they would
        // no longer fit it.
        case FaceMorphType::c_Eye:
            SetBlendShapeWeight(body.HeadRenderer, 18, Options, shape, 100);
            SetBlendShapeWeight(body.EyeRenderer, 0, Options, shape, 100);
            SetBlendShapeWeight(body.EyelashRenderer, 0, Options, shape, 100);
            break;
        case FaceMorphType::d_Nose:
            SetBlendShapeWeight(body.HeadRenderer, 6, Options, shape, 100);
            break;
        case FaceMorphType::e_Mouth:
            SetBlendShapeWeight(body.HeadRenderer, 0, Options, shape, 100);
            break;
    }
}

void FaceMorphControl::SetBlendShapeWeight(const Ref<SkinnedMeshRenderer>& renderer, int first,
                                           int count, int shape, float weight) {
    if (!renderer) return Console::Error("Renderer no exist!");
    const int shapes = static_cast<int>(renderer->GetBlendShapeCount());
    // The whole group is checked before a weight is written, so a call that fails leaves the
    // renderer as it was.
    if (first < 0 || shape < 0 || shape >= count || shapes < first + count)
        return Console::Error(fmt::format("{}: Shape index out of range[{}]. ({}, {}, {})",
                                          renderer->GetObject().GetName(), shapes, first, count,
                                          shape));
    // The rest of the group goes to 0, or the previous choice would blend into the new one.
    for (int i = 0; i < count; ++i)
        renderer->SetBlendShapeWeight(static_cast<std::size_t>(first + i), i == shape ? weight : 0);
}

Color FaceMorphControl::GetColorByIndex(int tone) {
    constexpr int tones[Options][3] = {{120, 102, 92},  {139, 118, 107}, {161, 137, 123},
                                       {163, 146, 137}, {161, 154, 149}, {155, 155, 155}};
    // Tones count from 1; anything outside 1 to 6 gives white instead of reading past the table.
    if (tone < 1 || tone > Options) return Color::White;
    const auto& [red, green, blue] = tones[tone - 1];
    return {red / 255.0f, green / 255.0f, blue / 255.0f, 1};
}

}  // namespace game
