/*
 * Runs the database helper against real SQLite databases, one in memory and one in a file. Rows
 * turns a result into one line of text, with commas between fields and a semicolon after each row.
 * In the first test each step works on the rows that the earlier ones left, so their order
 * matters.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include <SQLiteCpp/Exception.h>

#include "game/database/FenuSqliteDBHelper.h"
#include "support/ContentFolder.h"

namespace game {
namespace {

std::string Rows(SqliteReader& reader) {
    std::string rows;
    while (reader.Read()) {
        for (int i = 0; i < reader.FieldCount(); ++i) rows += (i ? "," : "") + reader.GetText(i);
        rows += ";";
    }
    return rows;
}

TEST(SqliteHelper, TakesAnyNameAndValue) {
    // A name full of quotes, and a column named after the keyword "group": both work only if the
    // helper quotes them.
    const std::string table = "Brian`s \"order\"; DROP TABLE x";
    FenuSqliteDBHelper db("URI=file::memory:");
    db.CreateTable(table, {"group", "size"}, {"TEXT", "INTEGER"});
    db.InsertInto(table, {"a'); --", "3"});
    db.InsertIntoSpecific(table, {"size", "group"}, {"12", "b"});
    db.InsertInto(table, {"c", "5"});
    EXPECT_EQ(Rows(db.ReadFullTable(table)), "a'); --,3;b,12;c,5;");
    // Conditions must all hold: of 3, 12 and 5 only 5 lies between 3 and 12.
    EXPECT_EQ(Rows(db.SelectWhere(table, {"group"}, {"size", "size"}, {">", "<"}, {"3", "12"})),
              "c;");
    db.UpdateInto(table, {"size"}, {"7"}, "group", "b");
    EXPECT_EQ(Rows(db.SelectWhere(table, {"size"}, {}, {}, {})), "3;7;5;");
    // Here one match is enough: "c" goes by its group and the first row by its size 3, which
    // leaves "b".
    db.Delete(table, {"group", "size"}, {"c", "3"});
    EXPECT_EQ(Rows(db.ReadFullTable(table)), "b,7;");

    // Lists of unequal length, an unknown column and an operator with SQL in it all throw, and the
    // table stays as it was.
    EXPECT_THROW(db.InsertIntoSpecific(table, {"size"}, {}), SQLite::Exception);
    EXPECT_THROW(db.UpdateInto(table, {"size"}, {}, "group", "b"), SQLite::Exception);
    EXPECT_THROW(db.Delete(table, {"size", "group"}, {"7"}), SQLite::Exception);
    EXPECT_THROW(db.SelectWhere(table, {"nothing"}, {}, {}, {}), SQLite::Exception);
    EXPECT_THROW(db.SelectWhere(table, {"size"}, {"size"}, {"=1 OR 1="}, {"1"}), SQLite::Exception);
    EXPECT_EQ(Rows(db.ReadFullTable(table)), "b,7;");
    db.CloseSqlConnection();
    EXPECT_THROW(db.ReadFullTable(table), SQLite::Exception);
}

TEST(SqliteHelper, FindsTables) {
    const ContentFolder folder;
    const std::string path = folder.path / "helper-test.db";
    EXPECT_EQ(FenuSqliteDBHelper::FindTable("cakes", path), 0);
    // SQLite by default creates a file that it opens, but a mere lookup must not leave one behind.
    EXPECT_FALSE(std::filesystem::exists(path));
    FenuSqliteDBHelper(path).CreateTable("cakes", {"name"}, {"TEXT"});
    EXPECT_EQ(FenuSqliteDBHelper::FindTable("cakes", "URI=file:" + path), 1);
    EXPECT_EQ(FenuSqliteDBHelper::FindTable("rings", path), 0);
}

}  // namespace
}  // namespace game
