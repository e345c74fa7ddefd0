#include <fmt/format.h>

#include <glm/gtc/matrix_transform.hpp>

#include "../Recipe.h"
#include "Hair.h"
#include "People.h"
#include "Stances.h"
#include "Tailor.h"
#include "Wardrobe.h"

namespace models {
namespace {

Model Officiant() {
    const Figure& figure = Figure::Of(Person::Groom);
    Model model = Naked(figure,
                        {.skin = palette::Skins[1],
                         .iris = Hex(0x6A86B8),
                         .brow = Hex(0xDAD3DE),
                         .lips = Hex(0xC9705F),
                         .blush = 1,
                         .lashes = 0.2f,
                         .browSize = 2},
                        {.jaw = 1.2f,
                         .cheeks = 1.1f,
                         .nose = 1.8f,
                         .noseWidth = 1.3f,
                         .eyeWidth = 0.85f,
                         .eyeHeight = 0.72f});
    const Tailor tailor(figure);
    const SkirtCut robe{.silhouette = silhouettes::Line};
    Mesh cloth = tailor.Bodice(necklines::High, 0.012f, tailor.Waist() - 0.004f);
    cloth.Add(tailor.Skirt(robe, 0.012f));
    cloth.Add(tailor.Sleeves(Sleeve::Bell, 0.012f));
    Mesh trim = tailor.Collar(0.03f, 0.005f, 6);
    trim.Add(tailor.Edging(necklines::Jacket, 0.017f, 0.05f, 0.6f));
    trim.Add(tailor.Sash(tailor.Waist(), 0.018f, 0.02f));
    model.parts.push_back({"Robe",
                           {{std::move(cloth), Cloth("Cloth", Hex(0x8E7CC8), Weave::Plain, true)},
                            {std::move(trim), Cloth("Trim", palette::Sun)}}});
    model.parts.push_back({"Hair", {{Hair(figure, GroomHair(5)), HairMaterial(Hex(0xD9D3E0))}}});
    model.skeleton = true;
    return model;
}

struct Guest {
    Person person;
    std::vector<std::string> items;
    Colour cloth, hair;
    bool cheering;
};

const Guest Guests[] = {
    {Person::Bride,
     {"bridge/dress/4", "bridge/hair/2", "bridge/shoes/1"},
     Hex(0x8FCDF2),
     Hex(0x7A4A2E),
     false},
    {Person::Groom,
     {"bridegroom/body/1", "bridegroom/suit/6", "bridegroom/hair/7", "bridegroom/shoes/1"},
     Hex(0xC9E8CF),
     Hex(0xD9A24A),
     true},
    {Person::Bride,
     {"bridge/dress/10", "bridge/hair/4", "bridge/shoes/2"},
     Hex(0xFFD9A8),
     Hex(0x3E2622),
     true},
    {Person::Groom,
     {"bridegroom/body/3", "bridegroom/suit/3", "bridegroom/hair/3", "bridegroom/shoes/3"},
     Hex(0xFFB38A),
     Hex(0x3E2622),
     false},
    {Person::Girl,
     {"flowergirl/dress/2", "flowergirl/shoes/2"},
     Hex(0xFFE9B8),
     Hex(0xB8743F),
     true},
    {Person::Groom,
     {"bridegroom/body/4", "bridegroom/suit/5", "bridegroom/hair/2", "bridegroom/shoes/2"},
     Hex(0xC7A8F0),
     Hex(0x2E1C1C),
     true},
};

// Guests stand in one stance for good, without bones.
Model MakeGuest(const Guest& guest) {
    using namespace stances;
    Model model = Naked(guest.person);
    for (const Item& item : Wardrobe())
        for (const std::string& wanted : guest.items)
            if (wanted == fmt::format("{}/{}/{}", item.scene, item.category, item.number))
                for (Part& part : item.make().parts) model.parts.push_back(std::move(part));
    Colourise(model, {{"Cloth", guest.cloth}, {"Hair", guest.hair}});
    const Stance& rest = guest.person == Person::Bride   ? Lady
                         : guest.person == Person::Groom ? Gentleman
                                                         : Child;
    const Stance stance = But(rest, [&](Stance& s) {
        HandsTogether(s, guest.cheering ? -0.05f : -0.45f);
        if (guest.cheering) Laugh(s);
        s.smile = 1;
    });
    const Pose pose = World(Bend(*model.figure, stance));
    for (Part& part : model.parts) {
        for (Piece& piece : part.pieces) {
            piece.mesh.Each([&](Vertex& vertex) {
                glm::mat4 move(0);
                for (const auto& share : vertex.weights)
                    move += share.amount *
                            (pose[static_cast<int>(share.bone)] *
                             glm::translate(glm::mat4(1), -model.figure->Joint(share.bone)));
                vertex.position = glm::vec3(move * glm::vec4(vertex.position, 1));
                vertex.normal = glm::normalize(glm::mat3(move) * vertex.normal);
                vertex.weights = {};
            });
            // Each of them has materials of its own.
            piece.material.name = part.name + " " + piece.material.name;
        }
    }
    model.figure = nullptr;
    return model;
}

}  // namespace

void AddGuests(Recipes& recipes) {
    recipes.push_back({"Models/Character/officiant.glb", "",
                       [](const auto& target) { Write(Officiant(), target); }});
    int number = 0;
    for (const Guest& guest : Guests)
        recipes.push_back({fmt::format("Models/Character/guest_{:03}.glb", ++number), "",
                           [&guest](const auto& target) { Write(MakeGuest(guest), target); }});
}

}  // namespace models
