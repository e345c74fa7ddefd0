/*
 * Reads the SQL script at once and adds a recipe that runs it in one transaction; the text is also
 * the recipe's parameters, so an edit remakes the database.
 */
#include <SQLiteCpp/SQLiteCpp.h>

#include <fstream>
#include <sstream>
#include <stdexcept>

#include "../Recipe.h"

// The tables that the game starts with.
void AddDatabase(Recipes& recipes) {
    std::ostringstream script;
    // An empty script fails here too, for streaming no characters sets the failbit.
    if (!(script << std::ifstream("../../content/data/Database/game.sql").rdbuf()))
        throw std::runtime_error("the database's script can't be read");
    recipes.push_back(
        {"DB/game.db", script.str(), [text = script.str()](const std::filesystem::path& target) {
             SQLite::Database(target, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE)
                 .exec("BEGIN;\n" + text + "\nCOMMIT");
         }});
}
