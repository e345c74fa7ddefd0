#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

// One file of the game's content and how to make it.
struct Recipe {
    // Below the content folder, with its ending: "UI/Common/button_next.png".
    std::string path;
    // Everything that the file depends on beside the builder's own code, as text.
    std::string parameters;
    // Writes the file; throws std::runtime_error when it can't.
    std::function<void(const std::filesystem::path& target)> make;
};

using Recipes = std::vector<Recipe>;

// One function for each folder of the builder; a change of its sources makes its files anew.
void AddModels(Recipes& recipes);
void AddPictures(Recipes& recipes);
void AddSounds(Recipes& recipes);
