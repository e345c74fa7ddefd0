/*
 * Turns items and single models into recipes that write models, colour variants and icons when
 * they are run. An item's model is built once, on first use, and its recipes dye copies of that
 * sample, so none sees another's colours. The first dye yields a whole model; each later one
 * yields a small file that names the first and lists the values of the dyed materials. Icons go
 * through Photograph, which arranges, poses and frames what is seen.
 */
#include <fmt/format.h>

#include <glm/gtc/constants.hpp>
#include <memory>
#include <mutex>

#include "Camera.h"
#include "Gltf.h"
#include "Wardrobe.h"

namespace models {
namespace {

constexpr float IconInk = 3;  // pixels of a picture that is shown at half its size

// Dyes a copy through Colourise and notes the values that result, so a variant follows the same
// rules as a whole model. Materials the dye doesn't name are left out. Entries go by material
// name: where pieces share one, the last stands.
void WriteVariant(const Model& model, const std::string& path, const Dye& dye,
                  const std::filesystem::path& target) {
    Json materials = Json::object();
    Model dyed = model;
    Colourise(dyed, dye);
    for (const Part& part : dyed.parts) {
        for (const Piece& piece : part.pieces) {
            const Material& material = piece.material;
            if (!dye.count(material.name)) continue;
            if (material.dye.a > 0)
                materials[material.name] = {{"_Discolor", Numbers(material.dye)}};
            else
                materials[material.name] = {{"color", HexText(material.colour)},
                                            {"shade", HexText(material.Shade())}};
            if (const auto& print = material.DyedPrint(); print.picture)
                materials[material.name]["texture"] = print.path;
        }
    }
    WriteText({{"model", path}, {"materials", materials}}, target);
}

// The recipes hold the sample and a copy of the item themselves, since they can run after the
// caller's list is gone. File names count dyes from one: number 7 in its second dye ends in
// 007_color_002.
void AddItem(Recipes& recipes, const Item& item) {
    const std::string name = fmt::format("{}_{}_{:03}", item.scene, item.category, item.number);
    const std::string folder = item.scene + "/" + item.category + "/";
    const Shared sample = Once(item.make);
    const auto shared = std::make_shared<const Item>(item);
    for (std::size_t i = 0; i < shared->dyes.size(); ++i) {
        const std::string variant = fmt::format("{}_color_{:03}", name, i + 1);
        if (i == 0) {
            recipes.push_back(
                {folder + variant + ".glb", "", [=](const std::filesystem::path& target) {
                     Model model = sample();
                     Colourise(model, shared->dyes[0]);
                     Write(model, target);
                 }});
        } else {
            const std::string first = fmt::format("{}{}_color_001", folder, name);
            recipes.push_back(
                {folder + variant + ".variant.json", "", [=](const std::filesystem::path& target) {
                     WriteVariant(sample(), first, shared->dyes[i], target);
                 }});
        }
        if (!shared->icon) continue;
        const std::string icon =
            fmt::format("{}_{}_{:03}_color_{:03}", item.scene, item.category,
                        item.iconNumber ? item.iconNumber : item.number, i + 1);
        recipes.push_back({"UI/" + folder + "DUICON_" + icon + ".png", "",
                           [=](const std::filesystem::path& target) {
                               // A copy, because Colourise works in place and the sample serves
                               // the item's other recipes too.
                               Model model = sample();
                               Colourise(model, shared->dyes[i]);
                               const Picture photo = Photograph(model, shared->view, 256, 256);
                               // White cloth has to stand out from the list's white tiles.
                               if (shared->view.height > 0) return photo.WriteSmall(target);
                               photo.Outlined(IconInk, palette::Ink).WriteSmall(target);
                           }});
    }
}

}  // namespace

// Copies of the returned function share one sample, so the model is built on the first call to any
// of them, even from several threads. If `make` throws, the next call tries again. The reference
// holds as long as one copy of the function lives.
Shared Once(std::function<Model()> make) {
    struct Sample {
        std::once_flag made;
        Model model;
    };
    return [make = std::move(make), sample = std::make_shared<Sample>()]() -> const Model& {
        std::call_once(sample->made, [&] { sample->model = make(); });
        return sample->model;
    };
}

// Changes the model in place; materials without an entry in the dye stay as they are. One with the
// discolouring shader keeps its colour and only stores the dye, while the others take a new colour
// but keep their own alpha.
void Colourise(Model& model, const Dye& dye) {
    for (Part& part : model.parts) {
        for (Piece& piece : part.pieces) {
            const auto colour = dye.find(piece.material.name);
            if (colour == dye.end()) continue;
            if (piece.material.shader == "CUSTOM/Toon/HSVDiscolor") {
                piece.material.dye = colour->second;
                continue;
            }
            if (piece.material.mode == Material::Mode::Clear) {
                // Hair and face shine through a veil: full colour or shadows would make them grey.
                piece.material.colour =
                    colour->second.Mix(palette::White, 0.5f).Alpha(piece.material.colour.a);
                continue;
            }
            piece.material.colour = colour->second.Alpha(piece.material.colour.a);
            piece.material.shade = {0, 0, 0, 0};
            if (const auto& print = piece.material.DyedPrint(); print.picture)
                piece.material.texture = print.picture;
        }
    }
}

// Takes the model by value, so that arranging it for the picture leaves the caller's alone.
Picture Photograph(Model model, const View& view, int width, int height) {
    if (view.arrange)
        for (Part& part : model.parts)
            for (Piece& piece : part.pieces) piece.mesh.Each(view.arrange);
    // A posed view needs a model with a figure, which is dereferenced here.
    const Pose pose = view.posed ? World(Bend(*model.figure, view.stance)) : Rest(model);
    std::vector<Camera::Subject> subjects = {{&model, pose}};
    // With whoever wears it, unless the view says what is seen.
    Model framed = model;
    // The wearer's parts join only this copy, which sets the frame; the subjects stay separate, so
    // the wearer can be hidden and still count for the size.
    if (view.wearer && view.height == 0)
        for (const Part& part : view.wearer().parts) framed.parts.push_back(part);
    const Camera camera = Camera::Around({&framed, pose}, glm::radians(view.turn),
                                         glm::radians(view.above), view.middle, view.height);
    if (view.wearer) {
        subjects.push_back({&view.wearer(), pose});
        subjects.back().hidden = !view.wearerShown;
    }
    return camera.Take(subjects, width, height);
}

void AddItems(Recipes& recipes, const std::vector<Item>& items) {
    for (const Item& item : items) AddItem(recipes, item);
}

// Builds its model anew in each run instead of sharing a sample. The second recipe writes the
// sprite settings under the same path.
void AddIcon(Recipes& recipes, const std::string& path, std::function<Model()> make,
             const View& view) {
    recipes.push_back(
        {path + ".png", "", [make = std::move(make), view](const std::filesystem::path& target) {
             Photograph(make(), view, 360, 360)
                 .Outlined(1.5f * IconInk, palette::Ink)
                 .WriteSmall(target);
         }});
    recipes.push_back({path + ".sprite.json", "", [](const std::filesystem::path& target) {
                           WriteText({{"pixelsPerUnit", 200}}, target);
                       }});
}

}  // namespace models
