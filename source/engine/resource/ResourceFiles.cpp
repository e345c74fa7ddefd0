#include "engine/resource/ResourceFiles.h"

#include <dirent.h>

#include <memory>
#include <string_view>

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

// Calls it with every file below a folder, whose name has a stroke at its end.
template <class F>
void ForEachFile(const std::string& folder, const F& call) {
    const std::unique_ptr<DIR, int (*)(DIR*)> opened(opendir(folder.c_str()), &closedir);
    if (!opened) return;
    while (const dirent* entry = readdir(opened.get())) {
        const std::string_view name = entry->d_name;
        if (name == "." || name == "..") continue;
        const std::string path = folder + entry->d_name;
        std::error_code error;
        const bool isFolder = entry->d_type == DT_LNK || entry->d_type == DT_UNKNOWN
                                  ? std::filesystem::is_directory(path, error)
                                  : entry->d_type == DT_DIR;
        if (isFolder)
            ForEachFile(path + '/', call);
        else
            call(path);
    }
}

// Names may hold dots, so the ending is the longest of those that fit.
ResourceFiles::Index Find(const std::vector<std::filesystem::path>& folders,
                          const std::vector<std::string>& endings) {
    ResourceFiles::Index files;
    for (const std::filesystem::path& folder : folders) {
        const std::string root = folder.string() + '/';
        ForEachFile(root, [&](const std::string& path) {
            const std::string* longest = nullptr;
            for (const std::string& ending : endings)
                if (path.ends_with(ending) && (!longest || ending.size() > longest->size()))
                    longest = &ending;
            if (!longest) return;
            const std::size_t length = path.size() - root.size() - longest->size();
            files[path.substr(root.size(), length)].emplace(*longest, path);
        });
    }
    return files;
}

}  // namespace

void ResourceFiles::SetPlaces(std::vector<std::filesystem::path> folders,
                              std::vector<std::string> endings) {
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
        state.files = state.search->Take();
        state.search.reset();
    }
    return state.files;
}

}  // namespace engine
