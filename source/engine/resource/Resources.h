#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/resource/Resource.h"
#include "engine/routine/Operation.h"

namespace engine {

// A text file: a table, a configuration document, a list.
class TextResource : public Resource {
public:
    explicit TextResource(std::string text) : m_text(std::move(text)) {}
    const std::string& GetText() const { return m_text; }

private:
    std::string m_text;
};

// A resource on its way.
class ResourceLoad : public Operation {
public:
    bool IsDone() const override { return m_done; }
    const std::shared_ptr<Resource>& Result() const { return m_result; }

private:
    friend class Resources;
    bool m_done = false;
    std::shared_ptr<Resource> m_result;
};

// The game's resources, by path without ending ("UI/Common/button_next") and by type: one path may
// hold a template, a texture and a text. Names are case-sensitive and may hold dots. What is
// missing or of another type reads as none.
class Resources {
public:
    template <class T>
    static std::shared_ptr<T> Load(const std::string& path) {
        return std::static_pointer_cast<T>(Load(path, typeid(T)));
    }
    static std::shared_ptr<Resource> Load(const std::string& path, std::type_index type);
    // Any type: a template before a texture, before everything else.
    static std::shared_ptr<Resource> LoadAny(const std::string& path);
    // All resources of a type whose path begins with the folder.
    template <class T>
    static std::vector<std::shared_ptr<T>> LoadAll(const std::string& folder) {
        std::vector<std::shared_ptr<T>> all;
        for (const std::string& path : List(folder, typeid(T)))
            if (auto one = Load<T>(path)) all.push_back(std::move(one));
        return all;
    }
    // Loaded at the start of a later frame.
    static std::shared_ptr<ResourceLoad> LoadLater(const std::string& path, std::type_index type);

    // From a folder of its own: what doesn't belong to the game's resources. The type Resource
    // stands for any.
    static std::shared_ptr<Resource> LoadFrom(const std::filesystem::path& folder,
                                              const std::string& path, std::type_index type);
    static bool Exists(const std::string& path, std::type_index type);
    // The paths of that type in a folder and below, in order.
    static std::vector<std::string> List(const std::string& folder, std::type_index type);

    // Drops what only the cache still holds.
    static void ReleaseUnused();
    // Takes one out of the cache; its users keep it.
    static void Unload(const std::shared_ptr<Resource>& resource);

    // Files below these folders are resources; an earlier folder hides the same name in later ones.
    // "content/*" stands for all folders in "content".
    static void SetFolders(const std::vector<std::filesystem::path>& folders);
    // How files with an ending (".png") become resources of a type. The loader may give none,
    // having logged why. Types that are found first by LoadAny are entered first.
    using Loader = std::function<std::shared_ptr<Resource>(const std::filesystem::path& file,
                                                           const std::string& path)>;
    static void AddLoader(std::type_index type, std::string ending, Loader loader);
    // How a part of another resource is found: the mesh "Head" of a model is
    // "Characters/Bride#Head". The whole keeps its parts.
    using PartFinder =
        std::function<std::shared_ptr<Resource>(const std::string& whole, const std::string& part)>;
    static void AddPartFinder(std::type_index type, PartFinder finder);

    // The frame loop's step for LoadLater.
    static void RunLoads();
    static void Reset();
};

}  // namespace engine
