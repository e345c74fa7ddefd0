#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace game {

// Reads text tables: lines, rows of cells between commas, and "key = value". The characters \n in a
// cell or value stand for a line break.
class GameByteReader {
public:
    explicit GameByteReader(std::string bytes) : mBuffer(std::move(bytes)) {}

    bool canRead() const { return mOffset < mBuffer.size(); }
    // The next line without its end, or none. Empty lines, and tabs before a line, can be skipped.
    std::optional<std::string> ReadLine(bool skipEmptyLines = true);
    // Cells may stand in quotes, and then hold commas, doubled quotes and line breaks. None at the
    // end, and where a quote isn't closed.
    std::optional<std::vector<std::string>> ReadCSV();
    // All that is left. Lines that begin with "//" are comments.
    std::map<std::string, std::string> ReadDictionary();

private:
    std::string mBuffer;
    std::size_t mOffset = 0;
};

}  // namespace game
