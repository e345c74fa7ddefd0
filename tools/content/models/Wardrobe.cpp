#include "Wardrobe.h"

#include "Wardrobes.h"

namespace models {

Material Cloth(const char* name, const Colour& colour, Weave weave, bool folds) {
    Material material;
    material.name = name;
    material.colour = colour;
    material.texture = Fabric(weave, folds);
    // Openings show the inside, which lies in the shade.
    material.bothSides = true;
    material.inside = 0;
    return material;
}

Model Worn(Person person, const std::string& name, std::vector<Piece> pieces) {
    pieces.erase(std::remove_if(pieces.begin(), pieces.end(),
                                [](const Piece& piece) { return piece.mesh.vertices.empty(); }),
                 pieces.end());
    return {&Figure::Of(person), {{name, std::move(pieces)}}, {}};
}

const std::vector<Item>& Wardrobe() {
    static const std::vector<Item> all = [] {
        std::vector<Item> items;
        for (const auto& add : {AddBrideItems, AddGroomItems, AddGirlItems, AddDesignItems})
            add(items);
        return items;
    }();
    return all;
}

}  // namespace models
