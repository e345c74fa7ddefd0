#include "Wardrobe.h"

#include "Fabric.h"
#include "Hair.h"
#include "Shapes.h"
#include "Shoes.h"
#include "Tailor.h"

namespace models {
namespace {

Material Cloth(const char* name, const Colour& colour, Weave weave = Weave::Plain) {
    Material material;
    material.name = name;
    material.colour = colour;
    material.texture = Fabric(weave);
    return material;
}

Model Worn(Person person, const std::string& name, std::vector<Piece> pieces) {
    return {&Figure::Of(person), {{name, std::move(pieces)}}, {}};
}

struct Gown {
    Neckline neckline;
    SkirtCut skirt;
    Sleeve sleeve;
    Weave weave;
    float bow;
};

const Gown Gowns[] = {
    {necklines::Heart, {silhouettes::Princess}, Sleeve::None, Weave::Plain, 0.9f},
    {necklines::Vee, {silhouettes::Mermaid}, Sleeve::Long, Weave::Lace, 0},
};

Model MakeGown(const Gown& gown) {
    const Figure& figure = Figure::Of(Person::Bride);
    const Tailor tailor(figure);
    Mesh dress = tailor.Bodice(gown.neckline, 0.007f, tailor.Waist() - 0.004f);
    dress.Add(tailor.Skirt(gown.skirt, 0.007f));
    dress.Add(tailor.Sleeves(gown.sleeve, 0.007f));
    Mesh sash = tailor.Sash(tailor.Waist(), 0.016f, 0.013f);
    if (gown.bow > 0) {
        const glm::vec3 back = tailor.Around(glm::pi<float>(), tailor.Waist(), 0.02f);
        sash.Add(tailor.Sewn(Bow(gown.bow), back, {0, 0, -1}, 0.2f, figure.CarryTorso(back)));
    }
    return Worn(Person::Bride, "Dress",
                {{std::move(dress), Cloth("Cloth", palette::White, gown.weave)},
                 {std::move(sash), Cloth("Trim", palette::PinkPale)}});
}

}  // namespace

void AddWardrobe(Recipes& recipes) {
    int number = 0;
    for (const Gown& gown : Gowns)
        AddItem(recipes, {.scene = "bridge",
                          .category = "dress",
                          .number = ++number,
                          .make = [&gown] { return MakeGown(gown); },
                          .dyes = {{}, {{"Cloth", Hex(0xBFE0F8)}}}});
    for (int style = 1; style <= 2; ++style)
        AddItem(recipes, {.scene = "bridge",
                          .category = "hair",
                          .number = style,
                          .make =
                              [style] {
                                  const Figure& figure = Figure::Of(Person::Bride);
                                  return Worn(Person::Bride, "Hair",
                                              {{Hair(figure, BrideHair(style)),
                                                HairMaterial(Hex(0xB8743F))}});
                              },
                          .icon = false});
    AddItem(recipes, {.scene = "bridge",
                      .category = "shoes",
                      .make =
                          [] {
                              return Worn(Person::Bride, "Shoes",
                                          Shoes(Figure::Of(Person::Bride), Footwear::Pumps,
                                                palette::White, palette::Pink, Bow(0)));
                          },
                      .turn = 35,
                      .above = 25});
}

}  // namespace models
