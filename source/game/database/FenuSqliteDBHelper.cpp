/*
 * Builds SQL texts from names and values and runs them on one connection. The statement methods
 * quote the names, put a ? for each value and hand both to Run, which binds the values in order
 * and takes the first step through a new SqliteReader. A change therefore takes effect even if
 * nobody calls Read. Run keeps only the latest reader, and the next statement, OpenDB or
 * CloseSqlConnection ends it, so rows must be read before that. FindTable stands apart and opens a
 * connection of its own.
 */
#include "game/database/FenuSqliteDBHelper.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

#include "engine/device/Console.h"

namespace game {
namespace {

using Texts = FenuSqliteDBHelper::Texts;

std::string PathOf(const std::string& connection) {
    const std::string prefix = "URI=file:";
    return connection.starts_with(prefix) ? connection.substr(prefix.size()) : connection;
}

// Between these marks a name is always a name; between double quotes, SQLite reads an unknown one
// as a text.
std::string Quoted(const std::string& name) {
    // A mark inside the name is doubled, as SQL asks: a`b becomes `a``b`.
    std::string quoted = "`";
    for (const char letter : name) quoted.append(letter == '`' ? 2 : 1, letter);
    return quoted + "`";
}

// The parts that make(i) gives, in a row; the given text when there are none.
template <class F>
std::string Join(std::size_t count, const char* separator, const char* none, F&& make) {
    std::string text = count == 0 ? none : "";
    for (std::size_t i = 0; i < count; ++i) text += (i == 0 ? "" : separator) + make(i);
    return text;
}

// With " = ?" behind, the names a and b become `a` = ?, `b` = ?, the list that SET takes.
std::string JoinNames(const Texts& names, const char* behind = "") {
    return Join(names.size(), ", ", "", [&](std::size_t i) { return Quoted(names[i]) + behind; });
}

std::string Places(const Texts& values) {
    return Join(values.size(), ", ", "", [](std::size_t) { return std::string("?"); });
}

// Uneven lists would pair names with wrong values or leave a ? unbound, which SQLite takes as
// NULL, so they are refused before any text is built.
void CheckLengths(const Texts& columns, const Texts& values) {
    if (columns.size() != values.size()) throw SQLite::Exception("columns.Length != values.Length");
}

// These two can't be bound, and must not bring statements of their own.
void CheckOperator(const std::string& operation) {
    // Compared letter by letter, so "like" in small letters is refused too.
    static const char* const known[] = {
        "=", "==", "<", "<=", ">", ">=", "<>", "!=", "LIKE", "GLOB", "IS", "IS NOT"};
    if (std::find(std::begin(known), std::end(known), operation) == std::end(known))
        throw SQLite::Exception(fmt::format("\"{}\" is no comparison", operation));
}
// Parentheses pass, so VARCHAR(20) is accepted, while DECIMAL(10,2) is refused for its comma.
void CheckType(const std::string& type) {
    if (type.find_first_of(";'\"`,[]") != std::string::npos)
        throw SQLite::Exception(fmt::format("\"{}\" is no column type", type));
}

}  // namespace

// m_hasRow is set from m_statement, so m_statement must stay the first of the two in the class.
SqliteReader::SqliteReader(std::unique_ptr<SQLite::Statement> statement)
    : m_statement(std::move(statement)), m_hasRow(m_statement->executeStep()) {}
SqliteReader::~SqliteReader() = default;

// The constructor has already made the first step, so the first call only reports it. With two
// rows, the calls give true, true, false; later ones stay false without another step, which
// SQLiteCpp would answer with an exception.
bool SqliteReader::Read() {
    if (!std::exchange(m_isFirst, false) && m_hasRow) m_hasRow = m_statement->executeStep();
    return m_hasRow;
}

int SqliteReader::FieldCount() const {
    return m_statement->getColumnCount();
}
std::string SqliteReader::GetText(int column) const {
    return m_statement->getColumn(column).getString();
}
std::int64_t SqliteReader::GetInt(int column) const {
    return m_statement->getColumn(column).getInt64();
}
FenuSqliteDBHelper::FenuSqliteDBHelper() = default;
FenuSqliteDBHelper::FenuSqliteDBHelper(const std::string& connectionString) {
    OpenDB(connectionString);
}
// Defined here, where the SQLite types are complete; the header only declares them. The reader is
// the later member and so is destroyed before its connection.
FenuSqliteDBHelper::~FenuSqliteDBHelper() = default;

void FenuSqliteDBHelper::OpenDB(const std::string& connectionString) {
    // The statement has to end before its database, since SQLite doesn't close a connection that
    // still has open statements.
    reader.reset();
    dbConnection.reset();
    try {
        dbConnection = std::make_unique<SQLite::Database>(
            PathOf(connectionString), SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
        Console::Log("Connected to db");
    } catch (const SQLite::Exception& error) {
        // Nothing is raised here: dbConnection stays empty, and the next statement raises in Run
        // instead.
        Console::Error(fmt::format("Opening {}: {}", connectionString, error.what()));
    }
}

void FenuSqliteDBHelper::CloseSqlConnection() {
    reader.reset();
    dbConnection.reset();
    Console::Log("Disconnected from db.");
}

SqliteReader& FenuSqliteDBHelper::Run(const std::string& text, const Texts& values) {
    reader.reset();
    if (!dbConnection) throw SQLite::Exception("there is no open connection");
    auto statement = std::make_unique<SQLite::Statement>(*dbConnection, text);
    // SQLite counts places from 1. All values are bound as text, and a column with a numeric type
    // converts them where it can. The bound text is a copy, so the reader may outlive the list.
    for (std::size_t i = 0; i < values.size(); ++i)
        statement->bind(static_cast<int>(i) + 1, values[i]);
    reader = std::make_unique<SqliteReader>(std::move(statement));
    return *reader;
}

SqliteReader& FenuSqliteDBHelper::ReadFullTable(const std::string& tableName) {
    return Run("SELECT * FROM " + Quoted(tableName), {});
}

SqliteReader& FenuSqliteDBHelper::InsertInto(const std::string& tableName, const Texts& values) {
    return Run(fmt::format("INSERT INTO {} VALUES ({})", Quoted(tableName), Places(values)),
               values);
}

SqliteReader& FenuSqliteDBHelper::InsertIntoSpecific(const std::string& tableName,
                                                     const Texts& cols, const Texts& values) {
    CheckLengths(cols, values);
    return Run(fmt::format("INSERT INTO {} ({}) VALUES ({})", Quoted(tableName), JoinNames(cols),
                           Places(values)),
               values);
}

SqliteReader& FenuSqliteDBHelper::UpdateInto(const std::string& tableName, const Texts& cols,
                                             const Texts& colsvalues, const std::string& selectkey,
                                             const std::string& selectvalue) {
    CheckLengths(cols, colsvalues);
    const std::string text = fmt::format("UPDATE {} SET {} WHERE {} = ?", Quoted(tableName),
                                         JoinNames(cols, " = ?"), Quoted(selectkey));
    Console::Log(text);
    Texts values = colsvalues;
    // The key's ? is the last one in the text, so its value must come last: two columns fill
    // places 1 and 2, and selectvalue fills 3.
    values.push_back(selectvalue);
    return Run(text, values);
}

SqliteReader& FenuSqliteDBHelper::Delete(const std::string& tableName, const Texts& cols,
                                         const Texts& colsvalues) {
    CheckLengths(cols, colsvalues);
    // Without columns the condition is 0, which no row fulfils, so an empty list deletes nothing;
    // DeleteContents is the way to empty a table.
    const std::string conditions =
        Join(cols.size(), " OR ", "0", [&](std::size_t i) { return Quoted(cols[i]) + " = ?"; });
    const std::string text = fmt::format("DELETE FROM {} WHERE {}", Quoted(tableName), conditions);
    Console::Log(text);
    return Run(text, colsvalues);
}

SqliteReader& FenuSqliteDBHelper::DeleteContents(const std::string& tableName) {
    return Run("DELETE FROM " + Quoted(tableName), {});
}

SqliteReader& FenuSqliteDBHelper::CreateTable(const std::string& name, const Texts& col,
                                              const Texts& colType) {
    if (col.size() != colType.size()) throw SQLite::Exception("columns.Length != colType.Length");
    for (const std::string& type : colType) CheckType(type);
    const std::string columns = Join(
        col.size(), ", ", "", [&](std::size_t i) { return Quoted(col[i]) + " " + colType[i]; });
    return Run(fmt::format("CREATE TABLE {} ({})", Quoted(name), columns), {});
}

SqliteReader& FenuSqliteDBHelper::SelectWhere(const std::string& tableName, const Texts& items,
                                              const Texts& col, const Texts& operation,
                                              const Texts& values) {
    if (col.size() != operation.size() || operation.size() != values.size())
        throw SQLite::Exception("col.Length != operation.Length != values.Length");
    for (const std::string& each : operation) CheckOperator(each);
    // Columns age and name with ">=" and "LIKE" give `age` >= ? AND `name` LIKE ?. Without
    // conditions the text is 1, and all rows are selected.
    const std::string conditions = Join(col.size(), " AND ", "1", [&](std::size_t i) {
        return Quoted(col[i]) + " " + operation[i] + " ?";
    });
    // The items are quoted as names, so "*" would be looked up as a column of that name;
    // ReadFullTable is there for all columns.
    return Run(
        fmt::format("SELECT {} FROM {} WHERE {}", JoinNames(items), Quoted(tableName), conditions),
        values);
}

int FenuSqliteDBHelper::FindTable(const std::string& tableName, const std::string& filePath) {
    const std::string path = PathOf(filePath);
    // The database is opened for reading only, which raises for a missing file, so that case is
    // answered with 0 beforehand.
    if (!std::filesystem::exists(path)) return 0;
    const SQLite::Database database(path);
    // This comparison heeds capitals, although SQLite itself takes table names without regard to
    // them.
    SQLite::Statement statement(
        database, "SELECT count(*) FROM sqlite_master WHERE type = 'table' AND name = ?");
    statement.bind(1, tableName);
    statement.executeStep();
    return statement.getColumn(0).getInt();
}

}  // namespace game
