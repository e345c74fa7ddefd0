/*
 * Reads a JSON file into whatever values a callback describes, and reports problems on the console
 * under the file's name.
 */
#include "core/utilities/SettingsAsset.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"
#include "engine/resource/Files.h"

namespace game {
namespace {

// Gives the callback a Describe method for the reader; it holds only a reference, so the callback
// must outlive it.
struct Settings {
    const std::function<void(Fields&)>& describe;
    void Describe(Fields& fields) { describe(fields); }
};

}  // namespace

bool ReadSettings(const std::filesystem::path& file, const std::function<void(Fields&)>& describe) {
    const auto text = Files::Read(file);
    const Json json = ParseJson(text.value_or(""));
    if (!json.is_object()) {
        Console::Error(file.string() + ": these are no settings");
        return false;
    }
    Settings settings{describe};
    JsonReader(json, [&](const std::string& field, std::string_view problem) {
        Console::Error(fmt::format("{}: {}: {}", file.string(), field, problem));
    }).Read(settings);
    // Problems with single fields are only logged and don't make the result false.
    return true;
}

}  // namespace game
