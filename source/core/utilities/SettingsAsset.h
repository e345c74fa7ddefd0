#pragma once

#include <concepts>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <utility>

#include "core/Namespace.h"
#include "core/document/JsonText.h"
#include "engine/device/Application.h"
#include "engine/object/Fields.h"
#include "engine/resource/Files.h"
#include "engine/resource/Resources.h"

namespace game {

// Reads the described values of a JSON file; false, with a message, when it isn't one.
bool ReadSettings(const std::filesystem::path& file, const std::function<void(Fields&)>& describe);

// Lets a described resource be loaded from JSON files with that ending (".strings.json").
template <std::derived_from<Resource> T>
void AddSettingsAsset(std::string ending) {
    Resources::AddLoader(
        typeid(T), std::move(ending),
        [](const std::filesystem::path& file, const std::string&) -> std::shared_ptr<Resource> {
            auto asset = std::make_shared<T>();
            const bool isRead =
                ReadSettings(file, [&](Fields& fields) { asset->Describe(fields); });
            return isRead ? asset : nullptr;
        });
}

// For developers: writes a file with the values that a new T has. The game itself writes none.
template <Described T>
bool CreateAsset(const std::string& fileName) {
    return Application::Facts().isEditor && Files::Write(fileName, ToJson(T()));
}

}  // namespace game
