#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

// One file of the game's content and how to make it.
struct Recipe {
    // Below the content folder, with its ending: "UI/Common/button_next.png".
    std::string path;
    // What the builder's texts say about the file. It is made anew when this changes, or the code
    // that its chapter reaches.
    std::string parameters;
    // Writes the file; throws std::runtime_error when it can't.
    std::function<void(const std::filesystem::path& target)> make;
};

using Recipes = std::vector<Recipe>;

// The chapters of the content, listed in the builder's CMakeLists.txt. They run in this folder.
void AddDatabase(Recipes& recipes);
void AddPictures(Recipes& recipes);
void AddSounds(Recipes& recipes);
void AddFilms(Recipes& recipes);

namespace models {

// Skeletons, bodies and clips.
void AddPeople(Recipes& recipes);
// Everything that is laid on faces and skin: makeup with its masks and brush, the spa's layers, and
// tattoos.
void AddMakeup(Recipes& recipes);
// The officiant and the guests of the ceremony.
void AddGuests(Recipes& recipes);
// What scenes need besides: the spa's towel, tousled and wet hair, the flower basket; and the lists
// of clips for animators.
void AddExtras(Recipes& recipes);
// The cake kitchen: cakes with their cream and patterns, ribbons, toppers, small decorations, the
// stand, the stamp, and what is painted with.
void AddCakes(Recipes& recipes);
// What the couple eats its cake with: the table, the knife, and plates and bites that stay in their
// hands while they eat.
void AddParty(Recipes& recipes);
// The garden of the ceremony.
void AddVenue(Recipes& recipes);
// What its aisle can be decorated with.
void AddDecor(Recipes& recipes);
// The rings to choose from, the box that they come in, and the soft ground of close shots.
void AddJewels(Recipes& recipes);
// What can be worn; the gown designer's comes with its fabrics, and with the prints of dyed cloth.
void AddBride(Recipes& recipes);
void AddGroom(Recipes& recipes);
void AddGirl(Recipes& recipes);
void AddDesign(Recipes& recipes);
// Contact sheets for whoever works on the models, only with the variable SHEETS: dressed people
// from all sides, every clip in six moments. They are no part of the game.
void AddSheets(Recipes& recipes);

}  // namespace models
