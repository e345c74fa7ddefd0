/*
 * Parses the JSON texts of configuration and shared rows for the loading templates, logging what
 * doesn't fit.
 */
#include "data/database/IGameDB.h"

#include "core/document/JsonText.h"
#include "engine/device/Console.h"
#include "engine/object/Types.h"

namespace game {

bool IGameDB::ReadConfig(const std::string& text, IConfigData& row) {
    const auto report = [&](const std::string& problem) {
        Console::Error(
            "game::" + ShortName(typeid(row)) +
            ":GameDB Loading config item failed by model exception:\nException message: " +
            problem);
    };
    try {
        // A member that doesn't fit costs neither its row nor the table.
        const std::string problems = FromJson(text, row);
        if (!problems.empty()) report(problems + "\nItem: " + text);
        // Still true with members that didn't fit: false would make LoadConfig drop the whole
        // table.
        return true;
    } catch (const JsonTextError& error) {
        report(error.what());
        return false;
    }
}

bool IGameDB::ReadShared(const std::string& text, ISharedData& row) {
    std::string problems;
    try {
        problems = FromJson(text, row);
        // Stricter than ReadConfig: one member that doesn't fit is enough for LoadSharedState to
        // leave the row out, though the other rows still load.
        if (problems.empty()) return true;
    } catch (const JsonTextError& error) {
        problems = error.what();
    }
    Console::Log("GameDB Loading shared item failed by  exception:\nException message: " +
                 problems + "\nSkipped item: " + text);
    return false;
}

}  // namespace game
