#pragma once

#include <fmt/args.h>

#include <map>
#include <string>
#include <vector>

#include "core/Namespace.h"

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
    // Puts the values into "{0}", "{1}" and so on. A text that doesn't fit them comes as it is.
    template <class... A>
    static std::string Format(const std::string& key, const A&... values) {
        fmt::dynamic_format_arg_store<fmt::format_context> store;
        (store.push_back(values), ...);
        return FillIn(Get(key), store);
    }
    static bool Exists(const std::string& key);

    static const std::string& language();
    static void language(const std::string& name);
    static const std::vector<std::string>& knownLanguages();

    // A language of its own, in the place of what was loaded.
    static void Set(const std::string& languageName, const std::string& bytes);
    static void Set(const std::string& languageName, Table table);
    // Replaces the table with columns. False when it names no language.
    static bool LoadCSV(const std::string& bytes);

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
