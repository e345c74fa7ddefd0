#pragma once

#include <SQLiteCpp/SQLiteCpp.h>
#include <fmt/format.h>

#include <chrono>
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "core/document/DataElement.h"
#include "data/database/GameDB.h"
#include "engine/device/Console.h"
#include "engine/routine/Clock.h"

// What the database's own files share: its statements, and the ids of what it notes.
namespace game {

constexpr int BusyTimeout = 1000;  // milliseconds

// A name as an SQL identifier, whatever is in it.
inline std::string Quoted(const std::string& name) {
    std::string quoted = "\"";
    for (const char c : name) quoted += c == '"' ? std::string("\"\"") : std::string(1, c);
    return quoted + '"';
}

// The quoted names of a table and its columns.
struct Table {
    explicit Table(const std::string& table)
        : name(Quoted(table)),
          id(Quoted(table + "_id")),
          data(Quoted(table + "_data")),
          sync(Quoted(table + "_sync")) {}
    std::string name, id, data, sync;
};

inline int Number(SyncStatus status) {
    return static_cast<int>(status);
}

// What comes from outside must not take the place of a document or row that can be read.
inline bool IsJsonObject(const std::string& text) {
    try {
        return DataElement::Parse(text).GetDataType() == DataType::Object;
    } catch (const DataError&) {
        return false;
    }
}

// What the sync must know of the documents lies beside them: rows of the table "state" too, since
// only this one outlives a new version of the database. What both sides last had:
inline std::string AgreedId(const std::string& table, const std::string& id) {
    return "agreed:" + table + ":" + id;
}
// What was sent last and has no answer yet. Once another push is made or the server asked, it
// becomes "late:TIME:table:id": it may still arrive.
inline std::string SentId(const std::string& table, const std::string& id) {
    return "sent:" + table + ":" + id;
}
constexpr auto LateAfter = std::chrono::minutes(10);  // nothing arrives any more
inline std::string LateId(Date date) {
    return fmt::format("late:{:020}", date.time_since_epoch().count());
}
// The last push of a document (DocumentTexts::push). After a pause of that length a new row of them
// begins.
constexpr auto PushPause = std::chrono::seconds(30);
inline std::string PushId(const std::string& state) {
    return "push:state:" + state;
}
// The time of the last contact with the server, by the device's clock.
constexpr auto ContactId = "contact";
// When the values of a document were changed here.
inline std::string ChangedId(const std::string& state) {
    return "changed:state:" + state;
}
// What a new document of its kind holds.
inline std::string FreshId(const std::string& state) {
    return "fresh:state:" + state;
}

// Notes made of rows that are there, by a SELECT that follows.
constexpr auto WriteNotes = "INSERT OR REPLACE INTO state (state_id, state_data, state_sync) ";

inline bool Refuse(const std::string& table, const std::string& id) {
    Console::Error(fmt::format("GameDB - Refused data that is no JSON object: {} {}", table, id));
    return false;
}

// A statement with its bound values.
struct GameDB::Query {
    std::string text;
    std::vector<std::variant<int, std::int64_t, std::string>> values = {};

    SQLite::Statement On(SQLite::Database& connection) const {
        SQLite::Statement statement(connection, text);
        int place = 0;
        for (const auto& value : values)
            std::visit([&](const auto& plain) { statement.bind(++place, plain); }, value);
        return statement;
    }
};

}  // namespace game
