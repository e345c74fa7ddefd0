#include <cstdio>
#include <fstream>
#include <memory>
#include <stdexcept>

#include "../Recipe.h"
#include "Sketchbook.h"

namespace {

namespace fs = std::filesystem;

// A font of a Debian package, and beside it what its licence says, which goes wherever it goes.
void AddFont(Recipes& recipes, const std::string& name, const std::string& source,
             const std::vector<std::string>& licence) {
    recipes.push_back({"Fonts/" + name, source, [source](const fs::path& target) {
                           fs::copy_file(source, target, fs::copy_options::overwrite_existing);
                       }});
    recipes.push_back({"Fonts/" + fs::path(name).stem().string() + ".licence.txt", source,
                       [licence](const fs::path& target) {
                           std::ofstream file(target);
                           for (const std::string& text : licence)
                               if (!(file << std::ifstream(text).rdbuf() << '\n'))
                                   throw std::runtime_error("can't copy " + text);
                           if (!file.flush()) throw std::runtime_error("can't write");
                       }});
}

// Beside a picture: how many pixels it has for each unit of a level, which shows as a hundred units
// of the interface, and the widths (in pixels: left, bottom, right, top) that keep their size when
// the picture is stretched.
void WriteSpriteFacts(const Sketchbook::Sketch& sketch, const fs::path& target) {
    const auto option = [&](const char* name, const char* otherwise) {
        const auto found = sketch.options.find(name);
        return found == sketch.options.end() ? std::string(otherwise) : found->second;
    };
    std::ofstream file(target);
    file << "{\"border\": [" << option("border", "0,0,0,0")
         << "], \"pixelsPerUnit\": " << 100 * std::stod(option("px", "2")) << "}\n";
    if (!file.flush()) throw std::runtime_error("can't write");
}

}  // namespace

void AddPictures(Recipes& recipes) {
    AddFont(recipes, "Latin.ttf", "/usr/share/fonts/truetype/comfortaa/Comfortaa-Bold.ttf",
            {"/usr/share/doc/fonts-comfortaa/copyright"});
    AddFont(
        recipes, "Asian.ttc", "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc",
        {"/usr/share/doc/fonts-wqy-microhei/copyright", "/usr/share/common-licenses/Apache-2.0"});

    const auto book = std::make_shared<Sketchbook>("pictures/sketches");
    for (const auto& [name, sketch] : book->Pictures()) {
        const std::string text = book->Text(sketch);
        recipes.push_back({name + ".png", text,
                           [book, name](const fs::path& target) { book->Make(name, target); }});
        recipes.push_back({name + ".sprite.json", text, [&sketch, book](const fs::path& target) {
                               WriteSpriteFacts(sketch, target);
                           }});
    }
}
