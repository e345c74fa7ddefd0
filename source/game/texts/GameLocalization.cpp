/*
 * Looks texts up by key in one of two stores: a table with a column for each language, or a plain
 * table for a single one. With mLanguageIndex set, Get reads that column; without it, Get goes to
 * mOldDictionary. The first use loads the remembered language through language(name) and
 * LoadAndSelect, and SelectLanguage or Set then stores the choice in the preferences. All callers
 * share one state without a lock, so calls from different threads must not overlap.
 */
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
    bool localizationHasBeenSet = false;
    std::vector<std::string> mLanguages;
    // Of a language that has a file of its own.
    GameLocalization::Table mOldDictionary;
    // Each key with its texts; the names of the languages stand under "KEY".
    GameLocalization::Columns mDictionary;
    // Counts from the first language, not from the key: under "KEY,English,Japanese", Japanese is
    // 1. Empty while no column is chosen.
    std::optional<std::size_t> mLanguageIndex;
    std::string mLanguage;
    GameLocalization::Loader loadFunction;
};

State& The() {
    // Built at the first call, so other static objects may use it while they are being set up.
    static State state;
    return state;
}

std::string Remembered() {
    return Preferences::GetString(Preference, "English");
}

std::optional<std::string> Read(const std::string& name) {
    // With a loader set, the files aren't tried, even when it brings nothing.
    if (The().loadFunction) return The().loadFunction(name);
    const auto text = Resources::Load<TextResource>("Texts/" + name);
    return text ? std::optional(text->GetText()) : std::nullopt;
}

void AddCSV(std::vector<std::string> row, bool merge) {
    if (row.size() < 2 || row[0].empty()) return;
    const std::string key = row[0];
    row.erase(row.begin());
    // The later row wins either way; only outside a merge is that worth a warning.
    if (!The().mDictionary.insert_or_assign(key, std::move(row)).second && !merge)
        Console::Warning("Localization key '" + key + "' is already present");
}

}  // namespace

void GameLocalization::LoadAtFirstUse() {
    // Right after Set the flag is off, but language(name) finds the remembered name already in
    // place and returns, so the new table stays.
    if (!The().localizationHasBeenSet) language(Remembered());
}

std::string GameLocalization::Get(const std::string& key) {
    LoadAtFirstUse();
    const State& state = The();
    for (const std::string& name : {key + " Mobile", key}) {
        const auto row = state.mDictionary.find(name);
        if (state.mLanguageIndex && row != state.mDictionary.end()) {
            // A row may be shorter than the header: with index 2 and two texts, "key Mobile" is
            // passed over and the plain key is tried.
            if (*state.mLanguageIndex < row->second.size())
                return row->second[*state.mLanguageIndex];
            continue;
        }
        const auto text = state.mOldDictionary.find(name);
        if (text != state.mOldDictionary.end()) return text->second;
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
        return The().mDictionary.contains(name) || The().mOldDictionary.contains(name);
    };
    // A row counts even if it has no text in the chosen language, so Get may still return the key
    // itself.
    return has(key + " Mobile") || has(key);
}

const std::string& GameLocalization::language() {
    if (The().mLanguage.empty()) {
        const std::vector<std::string>& known = knownLanguages();
        The().mLanguage =
            Preferences::GetString(Preference, known.empty() ? "English" : known.front());
        // Passed as a copy, because SelectLanguage and Set assign mLanguage while they still use
        // the name.
        LoadAndSelect(std::string(The().mLanguage));
    }
    return The().mLanguage;
}

void GameLocalization::language(const std::string& name) {
    if (The().mLanguage == name) return;
    // Stored before loading, so the name stays even where LoadAndSelect returns false.
    The().mLanguage = name;
    LoadAndSelect(name);
}

const std::vector<std::string>& GameLocalization::knownLanguages() {
    // This loads the names but selects no column; that is left to LoadAndSelect.
    if (!The().localizationHasBeenSet) LoadDictionary(Remembered());
    return The().mLanguages;
}

bool GameLocalization::LoadAndSelect(const std::string& value) {
    if (!value.empty()) {
        if (The().mDictionary.empty() && !LoadDictionary(value)) return false;
        if (SelectLanguage(value)) return true;
    }
    // LoadDictionary may have filled mOldDictionary from the language's own file. SelectLanguage
    // then finds no column, yet the texts are there.
    if (!The().mOldDictionary.empty()) return true;
    The().mDictionary.clear();
    if (value.empty()) Preferences::DeleteKey(Preference);
    return false;
}

bool GameLocalization::LoadDictionary(const std::string& value) {
    std::optional<std::string> columns;
    // The flag goes up before the reading, so a loader that calls Get doesn't start the loading
    // again.
    if (!std::exchange(The().localizationHasBeenSet, true)) columns = Read("GameLocalization");
    if (columns && LoadCSV(*columns)) return true;
    if (value.empty()) return false;
    std::optional<std::string> table = Read(value);
    // If the language has no file of its own, a "GameLocalization" text without columns is read as
    // "key = value" lines.
    if (!table) table = std::move(columns);
    if (!table) return false;
    Set(value, *table);
    return true;
}

bool GameLocalization::SelectLanguage(const std::string& name) {
    State& state = The();
    state.mLanguageIndex.reset();
    const auto names = state.mDictionary.find("KEY");
    if (names == state.mDictionary.end()) return false;
    const auto found = std::find(names->second.begin(), names->second.end(), name);
    if (found == names->second.end()) return false;
    // The same number fits each row of texts, because AddCSV takes the key off the names and the
    // texts alike.
    state.mLanguageIndex = static_cast<std::size_t>(found - names->second.begin());
    state.mOldDictionary.clear();
    state.mLanguage = name;
    Preferences::SetString(Preference, name);
    return true;
}

void GameLocalization::Set(const std::string& languageName, const std::string& bytes) {
    Set(languageName, GameByteReader(bytes).ReadDictionary());
}

void GameLocalization::Set(const std::string& languageName, Table table) {
    State& state = The();
    state.mLanguage = languageName;
    Preferences::SetString(Preference, languageName);
    state.mOldDictionary = std::move(table);
    // Without an index Get passes over mDictionary, which is left as it is.
    state.mLanguageIndex.reset();
    state.mLanguages = {languageName};
    // The next change of the language may find the table with columns.
    state.localizationHasBeenSet = false;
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
    // Cleared only once the header is accepted, so a text that names no language leaves the old
    // table whole. A merge keeps mLanguageIndex and the earlier rows, so the added table needs its
    // languages in the same order.
    if (!merge) The().mDictionary.clear();
    The().mLanguages.assign(header->begin() + 1, header->end());
    // The first cell may hold anything; SelectLanguage looks for "KEY", so no text may use that as
    // its key.
    header->front() = "KEY";
    AddCSV(std::move(*header), merge);
    while (auto row = reader.ReadCSV()) AddCSV(std::move(*row), merge);
    return true;
}

const GameLocalization::Columns& GameLocalization::dictionary() {
    LoadAtFirstUse();
    return The().mDictionary;
}

void GameLocalization::dictionary(Columns table) {
    // A filled table counts as looked for, so the next use doesn't load over it.
    The().localizationHasBeenSet = !table.empty();
    The().mDictionary = std::move(table);
}

void GameLocalization::loadFunction(Loader loader) {
    The().loadFunction = std::move(loader);
}

void GameLocalization::localizationHasBeenSet(bool isSet) {
    The().localizationHasBeenSet = isSet;
}

void GameLocalization::Reset() {
    // The loader goes too, but the remembered language stays in the preferences.
    The() = State();
}

}  // namespace game
