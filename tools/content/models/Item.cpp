#include <fmt/format.h>

#include <fstream>
#include <glm/gtc/constants.hpp>
#include <memory>
#include <mutex>
#include <nlohmann/json.hpp>

#include "Camera.h"
#include "Wardrobe.h"

namespace models {
namespace {

// The model of an item, made when the first of its files needs it.
class Sample {
public:
    explicit Sample(std::function<Model()> make) : m_Make(std::move(make)) {}
    const Model& Get() {
        std::call_once(m_Once, [this] { m_Model = m_Make(); });
        return m_Model;
    }

private:
    std::function<Model()> m_Make;
    std::once_flag m_Once;
    Model m_Model;
};

void WriteVariant(const Model& model, const std::string& path, const Dye& dye,
                  const std::filesystem::path& target) {
    nlohmann::ordered_json materials;
    Model dyed = model;
    Colourise(dyed, dye);
    for (const Part& part : dyed.parts)
        for (const Piece& piece : part.pieces)
            if (dye.count(piece.material.name))
                materials[piece.material.name] = {{"color", HexText(piece.material.colour)},
                                                  {"shade", HexText(piece.material.Shade())}};
    std::ofstream file(target);
    file << nlohmann::ordered_json{{"model", path}, {"materials", materials}}.dump(1) << '\n';
    if (!file.flush()) throw std::runtime_error("can't write");
}

void WriteIcon(Model model, const Dye& dye, const Item& item, const std::filesystem::path& target) {
    Colourise(model, dye);
    const Camera camera = Camera::Around(model, glm::radians(item.turn), glm::radians(item.above));
    std::vector<Camera::Subject> subjects = {{&model, Rest(*model.figure)}};
    Model wearer;
    if (item.wearer) {
        wearer = item.wearer();
        subjects.push_back({&wearer, Rest(*wearer.figure)});
    }
    camera.Take(subjects, 256, 256).Write(target);
}

}  // namespace

void Colourise(Model& model, const Dye& dye) {
    for (Part& part : model.parts) {
        for (Piece& piece : part.pieces) {
            const auto colour = dye.find(piece.material.name);
            if (colour == dye.end()) continue;
            piece.material.colour = colour->second.Alpha(piece.material.colour.a);
            piece.material.shade = {0, 0, 0, 0};
        }
    }
}

void AddItem(Recipes& recipes, Item item) {
    const std::string name = fmt::format("{}_{}_{:03}", item.scene, item.category, item.number);
    const std::string folder = item.scene + "/" + item.category + "/";
    const auto sample = std::make_shared<Sample>(item.make);
    const auto shared = std::make_shared<const Item>(std::move(item));
    for (std::size_t i = 0; i < shared->dyes.size(); ++i) {
        const std::string variant = fmt::format("{}_color_{:03}", name, i + 1);
        if (i == 0) {
            recipes.push_back(
                {folder + variant + ".glb", "", [=](const std::filesystem::path& target) {
                     Model model = sample->Get();
                     Colourise(model, shared->dyes[0]);
                     Write(model, target);
                 }});
        } else {
            const std::string first = fmt::format("{}{}_color_001", folder, name);
            recipes.push_back(
                {folder + variant + ".variant.json", "", [=](const std::filesystem::path& target) {
                     WriteVariant(sample->Get(), first, shared->dyes[i], target);
                 }});
        }
        if (!shared->icon) continue;
        recipes.push_back({"UI/" + folder + "DUICON_" + variant + ".png", "",
                           [=](const std::filesystem::path& target) {
                               WriteIcon(sample->Get(), shared->dyes[i], *shared, target);
                           }});
    }
}

}  // namespace models
