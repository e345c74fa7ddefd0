// Makes the database that comes with the game out of its SQL script.
#include <SQLiteCpp/SQLiteCpp.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <sstream>

int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "usage: database_builder SCRIPT DATABASE\n");
        return 2;
    }
    // The draft lies beside the target, so the rename stays on one file system and an earlier
    // database remains until the new one is complete.
    const std::filesystem::path target = arguments[2], draft = target.string() + ".new";
    try {
        std::ifstream file(arguments[1]);
        std::ostringstream script;
        // Fails for an empty script too, since inserting no characters sets the fail bit.
        if (!(script << file.rdbuf())) throw std::runtime_error("it can't be read");
        std::filesystem::create_directories(target.parent_path());
        std::filesystem::remove(draft);
        // The temporary closes the database at the end of this statement, before the rename.
        SQLite::Database(draft, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE)
            .exec("BEGIN;\n" + script.str() + "\nCOMMIT");
        std::filesystem::rename(draft, target);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", arguments[1], error.what());
        return 1;
    }
}
