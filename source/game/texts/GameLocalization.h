#pragma once

#include <fmt/args.h>

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/Namespace.h"

namespace engine {
class TextResource;
}

namespace game {

// What the game says, by key and language. The texts lie in the folder "Texts": one table
// "GameLocalization.csv" with a column for each language, or a file "key = value" for each
// language, named like it. They are read at first use; the language is remembered.
class GameLocalization {
public:
    using Table = std::map<std::string, std::string>;
    using Columns = std::map<std::string, std::vector<std::string>>;

    // A key without a text stands for itself. The text of "key Mobile" goes first.
    static std::string Get(const std::string& key);
    static std::string Localize(const std::string& key) { return Get(key); }
    // Puts the values into "{0}", "{1}" and so on. A text that doesn't fit them comes as it is.
    template <class... A>
    static std::string Format(const std::string& key, const A&... values) {
        fmt::dynamic_format_arg_store<fmt::format_context> store;
        (store.push_back(values), ...);
        return FillIn(Get(key), store);
    }
    static bool Exists(const std::string& key);
    static bool isActive() { return true; }

    static const std::string& language();
    static void language(const std::string& name);
    static const std::vector<std::string>& knownLanguages();

    // The table with columns; an empty one is looked for again.
    static const Columns& dictionary();
    static void dictionary(Columns table);

    // A language of its own, in the place of what was loaded.
    static void Load(const TextResource& text);
    static void Set(const std::string& languageName, const std::string& bytes);
    static void Set(const std::string& languageName, Table table);
    // Replaces the table with columns, or adds to it. False when it names no language.
    static bool LoadCSV(const std::string& bytes, bool merge = false);
    static bool LoadCSV(const TextResource& text, bool merge = false);
    // Brings the texts by name, in the place of the files. None for the files again.
    using Loader = std::function<std::optional<std::string>(const std::string&)>;
    static void loadFunction(Loader loader);

    // Whether the table with columns was looked for. Whoever sets the language from the device says
    // so before.
    static void localizationHasBeenSet(bool isSet);

    // For a new run within one program.
    static void Reset();

private:
    static std::string FillIn(const std::string& text,
                              const fmt::dynamic_format_arg_store<fmt::format_context>& values);
    static void LoadAtFirstUse();
    static bool LoadAndSelect(const std::string& value);
    static bool LoadDictionary(const std::string& value);
    static bool SelectLanguage(const std::string& name);
};

}  // namespace game
