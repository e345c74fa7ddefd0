/*
 * Finds, loads and caches resources by path and type. Folders and kinds together define the file
 * index, so a change to either asks for a new search. Load looks in the cache first, then sends
 * paths with a '#' to the part finder of the type, and otherwise takes the file from the index and
 * runs its loader. Loaders and part finders may call back into this code, so functions and lists
 * in use are copied or taken out before they run.
 */
#include "engine/resource/Resources.h"

#include <algorithm>
#include <map>
#include <system_error>

#include "engine/device/Guard.h"
#include "engine/object/Event.h"
#include "engine/resource/ResourceFiles.h"

namespace engine {
namespace {

struct Kind {
    std::type_index type;
    std::string ending;
    Resources::Loader load;
};

using Key = std::pair<std::string, std::type_index>;
// Some ask in every frame: looking for one makes no copy of its path.
struct KeyOrder {
    using is_transparent = void;
    using Seen = std::pair<std::string_view, std::type_index>;
    bool operator()(const Seen& a, const Seen& b) const { return a < b; }
};

struct State {
    std::vector<Kind> kinds;
    std::vector<std::filesystem::path> folders;
    std::map<std::type_index, Resources::PartFinder> partFinders;
    std::map<Key, std::shared_ptr<Resource>, KeyOrder> cache;
    struct Later {
        std::shared_ptr<ResourceLoad> load;
        std::string path;
        std::type_index type;
    };
    std::vector<Later> later;
};

State& The() {
    static State state;
    return state;
}

void SetPlaces() {
    std::vector<std::string> endings;
    for (const Kind& kind : The().kinds) endings.push_back(kind.ending);
    ResourceFiles::SetPlaces(The().folders, std::move(endings));
}

// Kinds are tried in the order they were entered: if a type has ".png" before ".jpg" and both
// files exist, the ".png" is taken. The file points into the index and holds only until that is
// replaced.
const Kind* FindKind(const std::string& path, std::type_index type, const std::string** file) {
    const ResourceFiles::Index& files = ResourceFiles::All();
    const auto found = files.find(path);
    if (found == files.end()) return nullptr;
    for (const Kind& kind : The().kinds) {
        if (kind.type != type) continue;
        const auto one = found->second.find(kind.ending);
        if (one == found->second.end()) continue;
        *file = &one->second;
        return &kind;
    }
    return nullptr;
}

}  // namespace

std::shared_ptr<Resource> Resources::Load(const std::string& path, std::type_index type) {
    State& state = The();
    const auto cached = state.cache.find(KeyOrder::Seen(path, type));
    if (cached != state.cache.end()) return cached->second;
    // "Characters/Bride#Head" is split into "Characters/Bride" and "Head"; a second '#' would stay
    // in the part. The result isn't cached here, so the finder is asked each time.
    if (const std::size_t mark = path.find('#'); mark != std::string::npos) {
        const auto finder = state.partFinders.find(type);
        if (finder == state.partFinders.end()) return nullptr;
        return PartFinder(finder->second)(path.substr(0, mark), path.substr(mark + 1));
    }
    const std::string* file = nullptr;
    const Kind* kind = FindKind(path, type, &file);
    if (!kind) return nullptr;
    std::shared_ptr<Resource> loaded;
    // Copies, since the loader may load others or enter kinds.
    const Loader load = kind->load;
    const std::filesystem::path from = *file;
    Guarded("loading " + from.string(), [&] { loaded = load(from, path); });
    // A failure isn't remembered: the next request runs the loader again. The cache therefore
    // never holds an empty pointer.
    if (!loaded) return nullptr;
    loaded->SetPath(path);
    state.cache[{path, type}] = loaded;
    return loaded;
}

std::shared_ptr<Resource> Resources::LoadAny(const std::string& path) {
    std::vector<std::type_index> tried;
    for (const Kind& kind : std::vector<Kind>(The().kinds)) {
        // Load already looks through all endings of a type, so a type entered with several is
        // asked only once.
        if (std::find(tried.begin(), tried.end(), kind.type) != tried.end()) continue;
        tried.push_back(kind.type);
        if (auto found = Load(path, kind.type)) return found;
    }
    return nullptr;
}

std::shared_ptr<ResourceLoad> Resources::LoadLater(const std::string& path, std::type_index type) {
    auto load = std::make_shared<ResourceLoad>();
    The().later.push_back({load, path, type});
    return load;
}

void Resources::RunLoads() {
    // The list is taken out first, so that requests made by a loader wait for the next call and
    // don't disturb this loop.
    for (const State::Later& later : std::exchange(The().later, {})) {
        later.load->m_result = Load(later.path, later.type);
        // Set also when nothing was found; the result is then empty.
        later.load->m_done = true;
    }
}

// Goes past both index and cache, so every call reads the file anew. When a loader gives none, the
// next fitting kind is tried.
std::shared_ptr<Resource> Resources::LoadFrom(const std::filesystem::path& folder,
                                              const std::string& path, std::type_index type) {
    std::shared_ptr<Resource> loaded;
    // Copies, since the loader may enter kinds.
    for (const Kind& kind : std::vector<Kind>(The().kinds)) {
        if (type != typeid(Resource) && kind.type != type) continue;
        const std::filesystem::path file = folder / (path + kind.ending);
        std::error_code error;
        if (!std::filesystem::is_regular_file(file, error)) continue;
        Guarded("loading " + file.string(), [&] { loaded = kind.load(file, path); });
        if (!loaded) continue;
        loaded->SetPath(path);
        break;
    }
    return loaded;
}

// Consults only the index and loads nothing, so true doesn't promise that the loader will succeed.
bool Resources::Exists(const std::string& path, std::type_index type) {
    const std::string* file = nullptr;
    return FindKind(path, type, &file) != nullptr;
}

std::vector<std::string> Resources::List(const std::string& folder, std::type_index type) {
    std::vector<std::string> paths;
    const ResourceFiles::Index& files = ResourceFiles::All();
    // The index is sorted, so all paths with this beginning stand together, starting at the lower
    // bound.
    for (auto it = files.lower_bound(folder); it != files.end() && it->first.starts_with(folder);
         ++it)
        if (Exists(it->first, type)) paths.push_back(it->first);
    return paths;
}

// If a cached template holds the only other pointer to a texture, the texture's count is 2 until
// the template goes; then it is 1, and the texture falls in the same pass or the next.
void Resources::ReleaseUnused() {
    // One may hold the last pointer to another, so this goes on until nothing falls.
    while (std::erase_if(The().cache,
                         [](const auto& entry) { return entry.second.use_count() == 1; }) > 0) {
    }
}

void Resources::Unload(const std::shared_ptr<Resource>& resource) {
    std::erase_if(The().cache, [&](const auto& entry) { return entry.second == resource; });
}

// What is already cached stays, even if the new folders hold another file of that name.
void Resources::SetFolders(const std::vector<std::filesystem::path>& folders) {
    The().folders.clear();
    for (const std::filesystem::path& folder : folders) {
        if (folder.filename() != "*") {
            The().folders.push_back(folder);
            continue;
        }
        // With the error taken here, a parent folder that can't be opened adds nothing instead of
        // throwing.
        std::error_code error;
        for (const auto& room : std::filesystem::directory_iterator(folder.parent_path(), error))
            if (room.is_directory()) The().folders.push_back(room);
    }
    SetPlaces();
}

void Resources::AddLoader(std::type_index type, std::string ending, Loader loader) {
    The().kinds.push_back({type, std::move(ending), std::move(loader)});
    SetPlaces();
}

void Resources::AddPartFinder(std::type_index type, PartFinder finder) {
    The().partFinders[type] = std::move(finder);
}

void Resources::Reset() {
    // Their ends may ask for other resources.
    const auto cache = std::exchange(The().cache, {});
    // The old cache lives until the function returns, so the ends of its resources meet the fresh
    // state.
    The() = State();
    SetPlaces();
}

}  // namespace engine
