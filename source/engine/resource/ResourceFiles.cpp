/*
 * Builds the index of resource files, from path without ending to the file for each ending.
 * SetPlaces only stores a search; FindAhead may start it early, and the first call of All takes
 * its result and drops it. A new SetPlaces replaces a search that was begun, so FindAhead belongs
 * after the last one.
 */
#include "engine/resource/ResourceFiles.h"

#include <memory>

#include "engine/device/Prepared.h"

namespace engine {
namespace {

struct State {
    ResourceFiles::Index files;
    std::unique_ptr<Prepared<ResourceFiles::Index>> search;  // until somebody asks
};

State& The() {
    static State state;
    return state;
}

// Names may hold dots, so the ending is the longest of those that fit.
ResourceFiles::Index Find(const std::vector<std::filesystem::path>& folders,
                          const std::vector<std::string>& endings) {
    // A folder that can't be read is as good as empty.
    constexpr auto how = std::filesystem::directory_options::follow_directory_symlink |
                         std::filesystem::directory_options::skip_permission_denied;
    // With the root "content/" and the ending ".png", "content/UI/a.b.png" is entered as "UI/a.b".
    // If ".b.png" is an ending as well, it wins, and the name is "UI/a".
    ResourceFiles::Index files;
    for (const std::filesystem::path& folder : folders) {
        const std::string root = folder.string() + '/';
        std::error_code error;
        for (std::filesystem::recursive_directory_iterator entry(root, how, error), end;
             entry != end; entry.increment(error)) {
            if (entry->is_directory(error)) continue;
            const std::string& path = entry->path().native();
            const std::string* longest = nullptr;
            for (const std::string& ending : endings)
                if (path.ends_with(ending) && (!longest || ending.size() > longest->size()))
                    longest = &ending;
            if (!longest) continue;
            const std::size_t length = path.size() - root.size() - longest->size();
            // emplace leaves an existing entry alone, which is how earlier folders hide later
            // ones. This holds for each ending by itself.
            files[path.substr(root.size(), length)].emplace(*longest, path);
        }
    }
    return files;
}

}  // namespace

void ResourceFiles::SetPlaces(std::vector<std::filesystem::path> folders,
                              std::vector<std::string> endings) {
    // The search owns its lists, since it may run long after this call and on another core.
    The().search = std::make_unique<Prepared<Index>>(
        [folders = std::move(folders), endings = std::move(endings)] {
            return Find(folders, endings);
        });
}

void ResourceFiles::FindAhead() {
    if (The().search) The().search->Begin();
}

const ResourceFiles::Index& ResourceFiles::All() {
    State& state = The();
    if (state.search) {
        // This replaces the old index, so pointers into it don't outlast a SetPlaces followed by
        // All.
        state.files = state.search->Take();
        state.search.reset();
    }
    return state.files;
}

}  // namespace engine
