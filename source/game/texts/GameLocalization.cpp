#include "game/texts/GameLocalization.h"

#include <algorithm>
#include <optional>

#include "engine/device/Console.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/Resources.h"
#include "game/texts/GameByteReader.h"

namespace game {
namespace {

constexpr const char* Preference = "Language";

struct State {
    bool wasSet = false;
    std::vector<std::string> languages;
    GameLocalization::Table table;
    // Each key with its texts; the names of the languages stand under "KEY".
    GameLocalization::Columns columns;
    std::optional<std::size_t> column;
    std::string language;
    GameLocalization::Loader load;
};

State& The() {
    static State state;
    return state;
}

std::string Remembered() {
    return Preferences::GetString(Preference, "English");
}

std::optional<std::string> Read(const std::string& name) {
    if (The().load) return The().load(name);
    const auto text = Resources::Load<TextResource>("Texts/" + name);
    return text ? std::optional(text->GetText()) : std::nullopt;
}

void Enter(std::vector<std::string> row, bool merge) {
    if (row.size() < 2 || row[0].empty()) return;
    const std::string key = row[0];
    row.erase(row.begin());
    if (!The().columns.insert_or_assign(key, std::move(row)).second && !merge)
        Console::Warning("Localization key '" + key + "' is already present");
}

}  // namespace

void GameLocalization::LoadAtFirstUse() {
    if (!The().wasSet) language(Remembered());
}

std::string GameLocalization::Get(const std::string& key) {
    LoadAtFirstUse();
    const State& state = The();
    for (const std::string& name : {key + " Mobile", key}) {
        const auto row = state.columns.find(name);
        if (state.column && row != state.columns.end()) {
            if (*state.column < row->second.size()) return row->second[*state.column];
            continue;
        }
        const auto text = state.table.find(name);
        if (text != state.table.end()) return text->second;
    }
    return key;
}

std::string GameLocalization::FillIn(
    const std::string& text, const fmt::dynamic_format_arg_store<fmt::format_context>& values) {
    try {
        return fmt::vformat(text, values);
    } catch (const fmt::format_error& error) {
        Console::Warning(fmt::format("The text \"{}\" can't be filled in: {}", text, error.what()));
        return text;
    }
}

bool GameLocalization::Exists(const std::string& key) {
    LoadAtFirstUse();
    const auto has = [](const std::string& name) {
        return The().columns.contains(name) || The().table.contains(name);
    };
    return has(key + " Mobile") || has(key);
}

const std::string& GameLocalization::language() {
    if (The().language.empty()) {
        const std::vector<std::string>& known = knownLanguages();
        The().language =
            Preferences::GetString(Preference, known.empty() ? "English" : known.front());
        LoadAndSelect(std::string(The().language));
    }
    return The().language;
}

void GameLocalization::language(const std::string& name) {
    if (The().language == name) return;
    The().language = name;
    LoadAndSelect(name);
}

const std::vector<std::string>& GameLocalization::knownLanguages() {
    if (!The().wasSet) LoadDictionary(Remembered());
    return The().languages;
}

bool GameLocalization::LoadAndSelect(const std::string& value) {
    if (!value.empty()) {
        if (The().columns.empty() && !LoadDictionary(value)) return false;
        if (SelectLanguage(value)) return true;
    }
    if (!The().table.empty()) return true;
    The().columns.clear();
    if (value.empty()) Preferences::DeleteKey(Preference);
    return false;
}

bool GameLocalization::LoadDictionary(const std::string& value) {
    std::optional<std::string> columns;
    if (!std::exchange(The().wasSet, true)) columns = Read("GameLocalization");
    if (columns && LoadCSV(*columns)) return true;
    if (value.empty()) return false;
    std::optional<std::string> table = Read(value);
    if (!table) table = std::move(columns);
    if (!table) return false;
    Set(value, *table);
    return true;
}

bool GameLocalization::SelectLanguage(const std::string& name) {
    State& state = The();
    state.column.reset();
    const auto names = state.columns.find("KEY");
    if (names == state.columns.end()) return false;
    const auto found = std::find(names->second.begin(), names->second.end(), name);
    if (found == names->second.end()) return false;
    state.column = static_cast<std::size_t>(found - names->second.begin());
    state.table.clear();
    state.language = name;
    Preferences::SetString(Preference, name);
    return true;
}

void GameLocalization::Set(const std::string& languageName, const std::string& bytes) {
    Set(languageName, GameByteReader(bytes).ReadDictionary());
}

void GameLocalization::Set(const std::string& languageName, Table table) {
    State& state = The();
    state.language = languageName;
    Preferences::SetString(Preference, languageName);
    state.table = std::move(table);
    state.column.reset();
    state.languages = {languageName};
    // The next change of the language may find the table with columns.
    state.wasSet = false;
}

void GameLocalization::Load(const TextResource& text) {
    Set(text.GetName(), text.GetText());
}

bool GameLocalization::LoadCSV(const TextResource& text, bool merge) {
    return LoadCSV(text.GetText(), merge);
}

bool GameLocalization::LoadCSV(const std::string& bytes, bool merge) {
    GameByteReader reader(bytes);
    auto header = reader.ReadCSV();
    if (!header || header->size() < 2) return false;
    if (!merge) The().columns.clear();
    The().languages.assign(header->begin() + 1, header->end());
    header->front() = "KEY";
    Enter(std::move(*header), merge);
    while (auto row = reader.ReadCSV()) Enter(std::move(*row), merge);
    return true;
}

const GameLocalization::Columns& GameLocalization::dictionary() {
    LoadAtFirstUse();
    return The().columns;
}

void GameLocalization::dictionary(Columns table) {
    The().wasSet = !table.empty();
    The().columns = std::move(table);
}

void GameLocalization::loadFunction(Loader loader) {
    The().load = std::move(loader);
}

void GameLocalization::localizationHasBeenSet(bool isSet) {
    The().wasSet = isSet;
}

void GameLocalization::Reset() {
    The() = State();
}

}  // namespace game
