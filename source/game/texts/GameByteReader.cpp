/*
 * Cuts a text held in memory into lines, and builds rows of cells or a table of keys from them.
 * mOffset is the one reading position and only moves forward, so all ways of reading share it and
 * each goes on where the last one stopped.
 */
#include "game/texts/GameByteReader.h"

#include <algorithm>
#include <string_view>

namespace game {
namespace {

void ReplaceAll(std::string& text, std::string_view what, char with) {
    // The step past the inserted character keeps it from being matched again: four quotes in a row
    // become two, not one.
    for (std::size_t at = 0; (at = text.find(what, at)) != std::string::npos; ++at)
        text.replace(at, what.size(), 1, with);
}

std::string Trimmed(std::string_view text) {
    constexpr const char* Blanks = " \t\r\n\v\f";
    const std::size_t first = text.find_first_not_of(Blanks);
    if (first == std::string_view::npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(Blanks) - first + 1));
}

std::string Unquoted(std::string cell) {
    ReplaceAll(cell, "\"\"", '"');
    return cell;
}

}  // namespace

std::optional<std::string> GameByteReader::ReadLine(bool skipEmptyLines) {
    // The cast keeps bytes from 0x80 up, as in UTF-8, from counting as negative and being skipped
    // where char is signed.
    while (skipEmptyLines && canRead() && static_cast<unsigned char>(mBuffer[mOffset]) < 0x20)
        ++mOffset;
    if (!canRead()) return std::nullopt;
    const std::size_t end = std::min(mBuffer.find_first_of("\r\n", mOffset), mBuffer.size());
    std::string line = mBuffer.substr(mOffset, end - mOffset);
    // After a last line without an end, mOffset lies one past the buffer, and canRead still says
    // no.
    mOffset = end + (mBuffer.compare(end, 2, "\r\n") == 0 ? 2 : 1);
    return line;
}

std::optional<std::vector<std::string>> GameByteReader::ReadCSV() {
    std::vector<std::string> row;
    std::string line;
    std::size_t start = 0;  // of the cell
    bool isQuoted = false;
    while (auto next = ReadLine(!isQuoted)) {
        ReplaceAll(*next, "\\n", '\n');
        line += isQuoted ? "\n" + *next : *next;
        // When a quoted cell goes on in the next line, the scan starts again at the cell's
        // beginning, so doubled quotes are paired afresh.
        for (std::size_t i = start; i < line.size(); ++i) {
            if (line[i] == ',' && !isQuoted) {
                row.push_back(line.substr(start, i - start));
                start = i + 1;
            }
            if (line[i] != '"') continue;
            if (!isQuoted) {
                isQuoted = true;
                start = i + 1;
            } else if (line.compare(i + 1, 1, "\"") == 0) {
                ++i;
            } else {
                // In k,"a,b" the cell starts at 3 and the closing quote is at 6, which gives "a,b"
                // with its comma.
                row.push_back(Unquoted(line.substr(start, i - start)));
                if (i + 1 == line.size()) return row;
                isQuoted = false;
                if (line[i + 1] == ',') start = ++i + 1;
            }
        }
        if (start >= line.size()) return row;
        if (isQuoted) continue;
        row.push_back(line.substr(start));
        return row;
    }
    return std::nullopt;
}

std::map<std::string, std::string> GameByteReader::ReadDictionary() {
    std::map<std::string, std::string> table;
    while (const auto line = ReadLine()) {
        // Only the first sign parts the line: "a=b=c" gives the key "a" and the value "b=c".
        const std::size_t sign = line->find('=');
        if (line->starts_with("//") || sign == std::string::npos) continue;
        const std::string key = Trimmed(std::string_view(*line).substr(0, sign));
        std::string value = Trimmed(std::string_view(*line).substr(sign + 1));
        if (key.empty() || value.empty()) continue;
        // Done after trimming, so that a break written at the end of a value stays.
        ReplaceAll(value, "\\n", '\n');
        table[key] = std::move(value);
    }
    return table;
}

}  // namespace game
