/*
 * Paints a film of four seconds that can repeat without a jump. AddFilms registers the recipe;
 * when it runs, MakeParty loads the sketches as surfaces, lays them out anew on one sheet for each
 * moment and hands that sheet to Film. The movements are whole rounds of a sine or falls that wrap
 * around, so the last picture leads to the first.
 */
#include <cmath>
#include <memory>
#include <numbers>

#include "../Recipe.h"
#include "../pictures/Sketchbook.h"
#include "Film.h"

namespace {

namespace fs = std::filesystem;

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

constexpr int Width = 640, Height = 360, Rate = 15, Pictures = 4 * Rate;
// MakeParty picks these by index: wall, scenery, cake, and then the two toys that take turns, so
// the order matters.
constexpr const char* Names[] = {"Places/Title/wall", "Places/Title/scenery", "UI/Popup/age_cake",
                                 "UI/Effects/toy_heart", "UI/Effects/toy_flower"};

Surface Draw(const Sketchbook& book, const std::string& name, const fs::path& draft) {
    book.Make(name, draft);
    Surface picture(cairo_image_surface_create_from_png(draft.c_str()), cairo_surface_destroy);
    fs::remove(draft);
    return picture;
}

// With its middle at that place and so wide.
void Put(cairo_t* pen, const Surface& picture, double x, double y, double wide, double turn = 0) {
    const double width = cairo_image_surface_get_width(picture.get());
    const double height = cairo_image_surface_get_height(picture.get());
    cairo_save(pen);
    cairo_translate(pen, x, y);
    cairo_rotate(pen, turn);
    cairo_scale(pen, wide / width, wide / width);
    cairo_set_source_surface(pen, picture.get(), -width / 2, -height / 2);
    cairo_paint(pen);
    cairo_restore(pen);
}

// A cake sways before the castle, and hearts and flowers fall. The end leads into the beginning.
void MakeParty(const Sketchbook& book, const fs::path& target) {
    std::vector<Surface> pictures;
    for (const char* name : Names)
        pictures.push_back(Draw(book, name, target.string() + ".picture"));
    const Surface sheet(cairo_image_surface_create(CAIRO_FORMAT_RGB24, Width, Height),
                        cairo_surface_destroy);
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen(cairo_create(sheet.get()),
                                                                 cairo_destroy);
    Film film(Width, Height, Rate);
    for (int i = 0; i < Pictures; ++i) {
        // time ends at 59/60, since 1 would show the first picture twice when the film repeats.
        const double time = static_cast<double>(i) / Pictures, turn = 2 * std::numbers::pi * time;
        Put(pen.get(), pictures[0], Width / 2.0, Height / 2.0, 870);
        Put(pen.get(), pictures[1], Width / 2.0, Height / 2.0 + 10, 870);
        for (int toy = 0; toy < 12; ++toy) {
            // The toys start at different heights: toy 2 at time 0.5 gets 1.262, cut to 0.262, and
            // so a y of about 80. The wrap leads from 390 to -30, both outside the 360 rows.
            const double way = std::fmod(time + toy * 0.381, 1);
            Put(pen.get(), pictures[3 + toy % 2], 30 + toy * 53 + 14 * std::sin(turn + toy),
                -30 + way * (Height + 60), 34, 0.5 * std::sin(turn + 2 * toy));
        }
        Put(pen.get(), pictures[2], Width / 2.0, 235 - 8 * std::abs(std::sin(turn)), 190,
            0.06 * std::sin(turn));
        film.Add(sheet.get());
    }
    film.Write(target);
}

}  // namespace

void AddFilms(Recipes& recipes) {
    const auto book = std::make_shared<Sketchbook>("pictures/sketches");
    // The texts of the sketches used here become the recipe's parameters, so changing one of them
    // remakes the film.
    std::string text;
    for (const char* name : Names) text += book->Text(book->Pictures().at(name));
    recipes.push_back(
        {"Default.mp4", text, [book](const fs::path& target) { MakeParty(*book, target); }});
}
