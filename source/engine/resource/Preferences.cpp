/*
 * Keeps all values in one JSON object in memory and writes it as a whole. Open must come first,
 * since it replaces the state and sets the file; without a file nothing is written. Setters and
 * deletions only mark the state as changed. SaveChanges or Save then writes it, and a failed write
 * is also handed to Unsaved, which calls back to try again.
 */
#include "engine/resource/Preferences.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"
#include "engine/resource/Files.h"
#include "engine/resource/Unsaved.h"

namespace engine {
namespace {

struct State {
    std::filesystem::path file;
    Json values = Json::object();
    bool changed = false;
    bool stuck = false;      // the last attempt to write failed, and nothing has changed since
    bool isNameKept = true;  // a power cut would no longer bring the earlier file back
};

State& The() {
    static State state;
    return state;
}

// The kind is checked before the conversion, so a whole number asked for as a float gives the
// missing value rather than being converted.
template <class T>
T Get(const std::string& key, const T& missing, bool (Json::*isKind)() const noexcept) {
    const Json& values = The().values;
    const auto found = values.find(key);
    return found != values.end() && ((*found).*isKind)() ? found->template get<T>() : missing;
}

void Set(const std::string& key, Json value) {
    Json& stored = The().values[key];
    // JSON compares 1 and 1.0 as equal, so the type is compared too; otherwise SetFloat of 1 over
    // a stored whole 1 would be dropped, and GetFloat would go on missing it. A new key starts as
    // null and so differs from every number or text.
    if (stored == value && stored.type() == value.type()) return;
    stored = std::move(value);
    The().changed = true;
    The().stuck = false;
}

// Sets the flags for both outcomes: after a failure the values stay changed and are stuck until
// the next edit.
bool Write() {
    State& state = The();
    // Texts that aren't proper UTF-8 must not cost the others.
    const std::string text = state.values.dump(1, ' ', false, Json::error_handler_t::replace);
    state.stuck = !Files::Write(state.file, text);
    state.changed = state.stuck;
    state.isNameKept = false;
    // The callback also reports success when nothing is left to write, as after a later write that
    // went through.
    if (state.stuck)
        Unsaved::Add(state.file, [](auto&) { return !The().changed || Write(); });
    else
        Unsaved::Remove(state.file);
    return !state.stuck;
}

}  // namespace

int Preferences::GetInt(const std::string& key, int missing) {
    return Get(key, missing, &Json::is_number_integer);
}
float Preferences::GetFloat(const std::string& key, float missing) {
    return Get(key, missing, &Json::is_number_float);
}
std::string Preferences::GetString(const std::string& key, const std::string& missing) {
    return Get(key, missing, &Json::is_string);
}

void Preferences::SetInt(const std::string& key, int value) {
    Set(key, value);
}
void Preferences::SetFloat(const std::string& key, float value) {
    Set(key, value);
}
void Preferences::SetString(const std::string& key, const std::string& value) {
    Set(key, value);
}

bool Preferences::HasKey(const std::string& key) {
    return The().values.contains(key);
}

void Preferences::DeleteKey(const std::string& key) {
    if (The().values.erase(key) == 0) return;
    The().changed = true;
    The().stuck = false;
}

void Preferences::DeleteAll() {
    if (The().values.empty()) return;
    The().values = Json::object();
    The().changed = true;
    The().stuck = false;
}

void Preferences::Save() {
    // Tries even when stuck, unlike SaveChanges. The folder is synced also when nothing has
    // changed, because an earlier SaveChanges may have renamed the file without doing so.
    State& state = The();
    if (state.file.empty()) return;
    if (state.changed && !Write())
        throw PreferencesError("The preferences can't be written to " + state.file.string());
    if (!state.isNameKept) state.isNameKept = Files::KeepNames(state.file.parent_path());
}

void Preferences::Open(const std::filesystem::path& file) {
    // Changes not yet written to the previous file are dropped here.
    The() = State{file};
    std::error_code error;
    if (!std::filesystem::exists(file, error)) return;
    // One that can't be read at this time would be lost with the next change.
    Json values = ParseJson(Files::Read(file).value_or(""));
    if (values.is_object()) {
        The().values = std::move(values);
        return;
    }
    std::filesystem::rename(file, file.string() + ".damaged", error);
    Console::Error(
        fmt::format("The preferences in {} were damaged and are set aside.", file.string()));
}

void Preferences::SaveChanges() {
    const State& state = The();
    // After a failure there is no point in trying at every frame.
    if (state.changed && !state.stuck && !state.file.empty()) Write();
}

}  // namespace engine
