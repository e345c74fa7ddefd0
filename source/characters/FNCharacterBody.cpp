/*
 * Names the parts of a body, its meshes and the places of the cameras, and draws tattoos on the
 * body's mesh. The skin is the first material and the tattoo the second, and both tattoo methods
 * keep to that order.
 */
#include "characters/FNCharacterBody.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "engine/resource/Resources.h"

namespace game {

void FNCharacterBody::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("Body", Body);
    fields("Head", Head);
    fields("Eye", Eye);
    fields("EyeBlow", EyeBlow);
    fields("Eyelash", Eyelash);
    fields("BodyRenderer", BodyRenderer);
    fields("HeadRenderer", HeadRenderer);
    fields("EyeRenderer", EyeRenderer);
    fields("EyelashRenderer", EyelashRenderer);
    fields("SnapshotDress", SnapshotDress);
    fields("SnapshotHead", SnapshotHead);
    fields("SnapshotCharacter", SnapshotCharacter);
}

void FNCharacterBody::SetTattoo(int index) {
    // The number is filled up to three digits: 7 gives "tattoo/tattoo_007".
    const std::string path = fmt::format("tattoo/tattoo_{:03}", index);
    const auto picture = Resources::Load<Texture>(path);
    if (!picture) return Console::Error(path + " is null");
    auto materials = BodyRenderer->GetMaterials();
    // Counts on the skin's material being there already, so that the added one becomes the second.
    // When there is a tattoo, its material is used again with the new picture.
    if (materials.size() < 2)
        materials.push_back(
            std::make_shared<Material>("CUSTOM/Toon/Transparent_Cutout/HSVDiscolor"));
    materials.resize(2);
    materials[1]->SetTexture(picture);
    materials[1]->SetColor(Color::White);
    BodyRenderer->SetMaterials(std::move(materials));
}

void FNCharacterBody::RemoveTatton() {
    auto materials = BodyRenderer->GetMaterials();
    // Without a second material there is no tattoo, and the skin stays untouched.
    if (materials.size() < 2) return;
    materials.resize(1);
    BodyRenderer->SetMaterials(std::move(materials));
}

}  // namespace game
