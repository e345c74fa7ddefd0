#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/Namespace.h"

namespace SQLite {
class Database;
class Statement;
}  // namespace SQLite

namespace game {

// The rows that a statement gives, one after the other. Columns count from 0.
class SqliteReader {
public:
    // Runs the statement.
    explicit SqliteReader(std::unique_ptr<SQLite::Statement> statement);
    ~SqliteReader();

    // Goes to the first row, then to the next; false behind the last.
    bool Read();
    int FieldCount() const;
    std::string GetText(int column) const;
    std::int64_t GetInt(int column) const;

private:
    std::unique_ptr<SQLite::Statement> m_statement;
    bool m_hasRow;
    bool m_isFirst = true;
};

// One connection to a database file, for code that reads and changes a table of its own. Names are
// quoted and values are bound, so they may hold anything. All but OpenDB raises SQLite::Exception
// when it fails. A reader is valid until the next statement.
class FenuSqliteDBHelper {
public:
    using Texts = std::vector<std::string>;

    FenuSqliteDBHelper();
    // "URI=file:" and a path, or the path alone.
    explicit FenuSqliteDBHelper(const std::string& connectionString);
    ~FenuSqliteDBHelper();

    // A failure is logged, and leaves no connection.
    void OpenDB(const std::string& connectionString);
    void CloseSqlConnection();

    SqliteReader& ExecuteQuery(const std::string& sqlQuery) { return Run(sqlQuery, {}); }
    SqliteReader& ReadFullTable(const std::string& tableName);
    // One row, with a value for each column of the table, or for those that are named.
    SqliteReader& InsertInto(const std::string& tableName, const Texts& values);
    SqliteReader& InsertIntoSpecific(const std::string& tableName, const Texts& cols,
                                     const Texts& values);
    // In the rows whose column has that value.
    SqliteReader& UpdateInto(const std::string& tableName, const Texts& cols,
                             const Texts& colsvalues, const std::string& selectkey,
                             const std::string& selectvalue);
    // The rows in which at least one of the columns has its value.
    SqliteReader& Delete(const std::string& tableName, const Texts& cols, const Texts& colsvalues);
    SqliteReader& DeleteContents(const std::string& tableName);
    SqliteReader& CreateTable(const std::string& name, const Texts& col, const Texts& colType);
    // Some columns of the rows that fulfil all conditions, each with an operator such as "<".
    SqliteReader& SelectWhere(const std::string& tableName, const Texts& items, const Texts& col,
                              const Texts& operation, const Texts& values);
    // How many tables of that name there are in a database file.
    static int FindTable(const std::string& tableName, const std::string& filePath);

private:
    SqliteReader& Run(const std::string& text, const Texts& values);

    std::unique_ptr<SQLite::Database> dbConnection;
    std::unique_ptr<SqliteReader> reader;
};

}  // namespace game
