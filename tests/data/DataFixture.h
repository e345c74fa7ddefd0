/*
 * Sets up a temporary folder with a shipped and a player side, starts an Engine whose facts point
 * at both, and gathers what the console writes meanwhile. Tests prepare files with SetVersion,
 * open the game's database with Start and look into the files with Ask and StateText. These open a
 * connection of their own, so they see what was committed and not what a GameDB holds in memory.
 */
#pragma once

#include <SQLiteCpp/SQLiteCpp.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "core/document/DataElement.h"
#include "data/database/GameDB.h"
#include "engine/Engine.h"
#include "engine/resource/Files.h"
#include "support/Folders.h"

namespace game {

// A device with nothing on it but the shipped database, made from the game's own script.
class DataFixture : public testing::Test {
protected:
    DataFixture() {
        // The process id keeps test programs that run side by side apart; what an earlier process
        // with the same id left behind goes first.
        folder = std::filesystem::temp_directory_path() / ("data_test_" + std::to_string(getpid()));
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder / "shipped/DB");
        SetVersion(ShippedPath(), 1);

        EngineOptions options;
        options.facts.platform = Platform::Linux;
        options.facts.dataFolder = folder / "player";
        options.facts.shippedFolder = folder / "shipped";
        engine = std::make_unique<Engine>(options);
        const auto heard = lines;
        // Shares the list itself and not the fixture. A Log line is kept as it is, another kind
        // gets its name in front, as in "Error: ...".
        listener = [heard](LineKind kind, const std::string& line) {
            heard->push_back((kind == LineKind::Log ? "" : EnumText(kind) + ": ") + line);
        };
        Console::Written().Add(listener);
    }
    ~DataFixture() override {
        Console::Written().Remove(listener);
        engine.reset();
        std::filesystem::remove_all(folder);
    }

    std::string ShippedPath() const { return folder / "shipped/DB/game.db"; }
    std::string LocalPath() const { return folder / "player/DB/game.db"; }

    // Makes the file from the script when it isn't there.
    static void SetVersion(const std::string& path, int version) {
        // Asked before the file is opened, because OPEN_CREATE makes it.
        const bool isNew = !std::filesystem::exists(path);
        SQLite::Database file(path, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
        if (isNew)
            file.exec("BEGIN;" +
                      Files::Read(projectFolder + "/content/data/Database/game.sql").value() +
                      "COMMIT");
        file.exec("UPDATE db_version SET db_version_version = " + std::to_string(version));
    }
    // The first value that a statement gives; "none" without a row.
    static std::string Ask(const std::string& path, const std::string& statement) {
        SQLite::Database file(path, SQLite::OPEN_READWRITE);
        SQLite::Statement query(file, statement);
        return query.executeStep() ? query.getColumn(0).getString() : "none";
    }
    static std::string StateText(const std::string& path, const std::string& id) {
        return Ask(path, "SELECT state_data FROM state WHERE state_id = '" + id + "'");
    }

    // A start of the game.
    Owned<GameDB> Start(const std::string& settings = "{}") {
        auto db = MakeOwned<GameDB>();
        db->InitDB(DataElement::Parse(settings));
        return db;
    }

    // Counts lines, so a line that has the part twice counts once.
    int LinesWith(const std::string& part) const {
        return static_cast<int>(std::count_if(
            lines->begin(), lines->end(),
            [&](const std::string& line) { return line.find(part) != std::string::npos; }));
    }

    std::filesystem::path folder;
    std::unique_ptr<Engine> engine;
    std::shared_ptr<std::vector<std::string>> lines = std::make_shared<std::vector<std::string>>();
    Handler<LineKind, const std::string&> listener;
};

}  // namespace game
