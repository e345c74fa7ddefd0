#include <fstream>
#include <map>
#include <sstream>
#include <stdexcept>

#include "../Recipe.h"
#include "Score.h"

namespace {

namespace fs = std::filesystem;

// A heading and the lines that are indented below it.
struct Entry {
    std::vector<std::string> heading;
    std::vector<std::string> lines;
};

std::vector<std::string> Split(const std::string& text) {
    std::istringstream stream(text);
    std::vector<std::string> words;
    for (std::string word; stream >> word;) words.push_back(word);
    return words;
}

std::vector<Entry> ReadEntries(const std::string& name) {
    std::ifstream file("sounds/scores/" + name);
    if (!file) throw std::runtime_error("no file " + name);
    std::vector<Entry> entries;
    for (std::string line; std::getline(file, line);) {
        if (Split(line).empty() || line[0] == '-') continue;
        if (line[0] != ' ')
            entries.push_back({Split(line), {}});
        else
            entries.at(entries.size() - 1)
                .lines.push_back(line.substr(line.find_first_not_of(' ')));
    }
    return entries;
}

std::string Text(const Entry& entry) {
    std::string text;
    for (const std::string& word : entry.heading) text += word + ' ';
    for (const std::string& line : entry.lines) text += '\n' + line;
    return text;
}

// Chords and melody come in named parts, "A" or "B"; the heading says in which order they are
// played. "D like A" begins a part as a copy, "D played flow flute 0.8" says how it sounds.
Tune ReadTune(const Entry& entry) {
    Tune tune;
    tune.tempo = std::stod(entry.heading.at(1));
    tune.quarters = std::stoi(entry.heading.at(2));
    std::map<std::string, Tune::Part> parts;
    for (const std::string& line : entry.lines) {
        const std::vector<std::string> words = Split(line);
        Tune::Part& part =
            parts.try_emplace(words[0], Tune::Part{entry.heading.at(3)}).first->second;
        const std::string& what = words.at(1);
        if (what == "chords")
            part.chords.insert(part.chords.end(), words.begin() + 2, words.end());
        else if (what == "like")
            part = parts.at(words.at(2));
        else if (what == "played")
            part.style = words.at(2), part.lead = words.at(3), part.level = std::stod(words.at(4));
        else
            part.melody.push_back(line.substr(line.find(' ')));
    }
    for (const char name : entry.heading.at(4)) {
        tune.parts.push_back(parts.at(std::string(1, name)));
        // A part without chords of its own varies the melody over those of "A".
        if (tune.parts.back().chords.empty()) tune.parts.back().chords = parts.at("A").chords;
    }
    return tune;
}

}  // namespace

void AddSounds(Recipes& recipes) {
    for (const Entry& entry : ReadEntries("effects.txt"))
        recipes.push_back({"Sounds/" + entry.heading.at(0) + ".ogg", Text(entry),
                           [entry](const fs::path& target) {
                               const bool loops = entry.heading.back() == "loop";
                               WriteOgg(target, PlayEffect(entry.lines, loops), 0.25f);
                           }});
    for (const Entry& entry : ReadEntries("tunes.txt"))
        recipes.push_back({"Sounds/" + entry.heading.at(0) + ".ogg", Text(entry),
                           [entry](const fs::path& target) {
                               WriteOgg(target, PlayTune(ReadTune(entry)), 0.05f);
                           }});
}
