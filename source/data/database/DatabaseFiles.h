#pragma once

#include <memory>
#include <string>

#include "core/Namespace.h"

namespace SQLite {
class Database;
}

namespace game {

// What happens to the game database as a file. Every step leaves either the old or the new file in
// its place, whole, whenever the process is killed.
class DatabaseFiles {
public:
    // No version: the file is no database, is damaged, or has no version table.
    static constexpr int NoDatabase = 0;
    // No answer: somebody holds the file, or it can't be opened now.
    static constexpr int Unreachable = -1;
    static int CheckDBVersion(const std::string& path);

    // Puts a copy of the source in the target's place, with the target's own rows of the table
    // "state"; the work file is in the target's folder. A target that can't be read now stays as it
    // is, and the result is false; one that is damaged gives what can be read of it and is kept as
    // path + ".damaged".
    static bool TableCopyFlow(const std::string& source, const std::string& target,
                              const std::string& work);
    static bool Copy(const std::string& source, const std::string& target);
    // A database with empty tables, for a device that has nothing else.
    static bool MakeEmpty(const std::string& target);

    // Opens the game's own database; waits so many milliseconds for somebody else to be done with
    // it. It can also be read on a full disk.
    static std::unique_ptr<SQLite::Database> Connect(const std::string& path, int busyTimeout);

    // Saves lie in a log beside the file for a while. This brings them into it, so that it is whole
    // by itself; false while somebody else uses it.
    static bool Fold(const std::string& path);

    // Frees a file from a lock that doesn't end, by putting a copy in its place; the copy stays as
    // path + "2". A file that somebody is writing to is left alone.
    static void RepairLock(const std::string& path);
};

}  // namespace game
