#include <cstdlib>

#include "../Recipe.h"
#include "Acting.h"
#include "Body.h"
#include "Camera.h"
#include "Fabric.h"
#include "Hair.h"
#include "Head.h"
#include "People.h"
#include "Shapes.h"
#include "Tailor.h"
#include "Wardrobe.h"

using namespace models;

void Sheet(const std::vector<Model>& people, const std::filesystem::path& target) {
    const int n = static_cast<int>(people.size());
    Picture sheet(n * 3 * 500, 1300, glm::vec4(0.93f, 0.96f, 1, 1));
    const float yaws[] = {0, 0.7f, 3.14f};
    for (int k = 0; k < n; ++k) {
        const Figure& f = *people[k].figure;
        for (int i = 0; i < 3; ++i) {
            const glm::vec3 way(std::sin(yaws[i]), 0.12f, std::cos(yaws[i]));
            const glm::vec3 middle(0, f.Measures().head * 0.57f, 0);
            const float tall = f.Measures().head * 1.22f;
            sheet.Place(
                Camera(middle + way * 8.0f, middle, tall).Take({{&people[k], Rest(f)}}, 500, 800),
                (k * 3 + i) * 500, 0);
            const glm::vec3 face(0, f.Measures().head, 0);
            sheet.Place(
                Camera(face + way * 2.0f, face, 0.55f).Take({{&people[k], Rest(f)}}, 500, 500),
                (k * 3 + i) * 500, 800);
        }
    }
    sheet.Write(target);
}

Model Bride(int hair, const Neckline& neck, const SkirtCut& cut, Sleeve sleeve, Colour colour) {
    const Figure& figure = Figure::Of(Person::Bride);
    Model body{&figure, HeadParts(figure, {}, {}, false), {}};
    body.parts.push_back({"Body", {{BodySkin(figure), Skin("Body", palette::Skins[0])}}});
    body.parts.push_back({"Hair", {{Hair(figure, BrideHair(hair)), HairMaterial(Hex(0xB8743F))}}});
    const Tailor tailor(figure);
    Material cloth;
    cloth.name = "Cloth";
    cloth.colour = colour;
    cloth.texture = Fabric(neck[0] > 14 ? Weave::Dots : Weave::Lace);
    Material trim;
    trim.name = "Trim";
    trim.colour = palette::Pink;
    Mesh dress = tailor.Bodice(neck, 0.007f, tailor.Waist() - 0.004f);
    dress.Add(tailor.Skirt(cut, 0.007f));
    dress.Add(tailor.Sleeves(sleeve, 0.007f));
    Mesh sash = tailor.Sash(tailor.Waist(), 0.018f, 0.013f);
    const glm::vec3 back = tailor.Around(3.14f, tailor.Waist(), 0.02f);
    sash.Add(tailor.Sewn(Bow(0.9f), back, {0, 0, -1}, 0.2f, figure.CarryTorso(back)));
    body.parts.push_back({"Dress", {{dress, cloth}, {sash, trim}}});
    for (auto& part : body.parts)
        for (auto& piece : part.pieces)
            std::printf("%s %zu\n", part.name.c_str(), piece.mesh.vertices.size());
    return body;
}

void Motion(const Model& person, const Clip& clip, const std::filesystem::path& target) {
    const auto frames = Bake(*person.figure, clip);
    Picture sheet(6 * 380, 2 * 560, glm::vec4(0.93f, 0.96f, 1, 1));
    const float tall = person.figure->Measures().head * 1.3f;
    for (int i = 0; i < 6; ++i)
        for (int j = 0; j < 2; ++j) {
            const float yaw = j ? 1.2f : 0.2f;
            const glm::vec3 way(std::sin(yaw), 0.12f, std::cos(yaw)), middle(0, tall * 0.45f, 0);
            const std::size_t frame = static_cast<std::size_t>(i) * (frames.size() - 1) / 5;
            sheet.Place(Camera(middle + way * 8.0f, middle, tall)
                            .Take({{&person, World(frames[frame])}}, 380, 560),
                        i * 380, j * 560);
        }
    sheet.Write(target);
}

void AddModels(Recipes& recipes) {
    AddPeople(recipes);
    AddWardrobe(recipes);
    if (std::getenv("SHEETS")) {
        for (const ClipSet& set : ClipSets())
            for (const Clip& clip : set.clips)
                recipes.push_back(
                    {"Sheets/" + set.name + "/" + clip.name + ".png", "",
                     [&clip](const std::filesystem::path& target) {
                         SkirtCut ball;
                         ball.silhouette = silhouettes::Princess;
                         Motion(Bride(1, necklines::Heart, ball, Sleeve::None, palette::White),
                                clip, target);
                     }});
        recipes.push_back(
            {"Sheets/body.png", "", [](const std::filesystem::path& target) {
                 SkirtCut ball;
                 ball.silhouette = silhouettes::Ball;
                 SkirtCut mermaid;
                 mermaid.silhouette = silhouettes::Mermaid;
                 mermaid.train = 0.2f;
                 Sheet({Bride(1, necklines::Heart, ball, Sleeve::Puff, palette::White),
                        Bride(2, necklines::Vee, mermaid, Sleeve::Long, palette::PinkPale)},
                       target);
             }});
    }
}
