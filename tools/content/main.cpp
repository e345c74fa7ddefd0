#include <dlfcn.h>
#include <fcntl.h>
#include <sys/file.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstring>
#include <exception>
#include <fstream>
#include <map>
#include <mutex>
#include <set>
#include <sstream>
#include <stdexcept>
#include <thread>

#include "Recipe.h"

namespace fs = std::filesystem;

namespace {

struct Job {
    Recipe recipe;
    std::string mark;  // of all that the file is made from
};

// A chapter is a module that holds just the code which its recipes reach, so its own bytes tell
// whether anything about them changed.
void ReadChapter(const std::string& path, std::vector<Job>& jobs) {
    void* const chapter = dlopen(path.c_str(), RTLD_NOW);
    void* const add = chapter ? dlsym(chapter, "AddChapter") : nullptr;
    if (!add) throw std::runtime_error(dlerror());
    std::ostringstream code;
    code << std::ifstream(path, std::ios::binary).rdbuf();
    const std::string mark = std::to_string(std::hash<std::string>()(code.str()));
    Recipes recipes;
    reinterpret_cast<void (*)(Recipes&)>(add)(recipes);
    for (Recipe& recipe : recipes) {
        const std::size_t all = std::hash<std::string>()(recipe.parameters + '/' + mark);
        jobs.push_back({std::move(recipe), std::to_string(all)});
    }
}

// What was made last time: path -> mark of what it was made from.
using Manifest = std::map<std::string, std::string>;

Manifest ReadManifest(const fs::path& path) {
    Manifest manifest;
    std::ifstream file(path);
    std::string mark, name;
    while (file >> mark && std::getline(file >> std::ws, name)) manifest[name] = mark;
    return manifest;
}

void WriteManifest(const fs::path& path, const Manifest& manifest) {
    const fs::path draft = path.string() + ".new";
    std::ofstream file(draft);
    for (const auto& [name, mark] : manifest) file << mark << ' ' << name << '\n';
    file.close();
    fs::rename(draft, path);
}

// Notes in the manifest what could be made, and returns how much couldn't.
int Make(const std::vector<Job>& jobs, const fs::path& folder, Manifest& manifest) {
    std::atomic<std::size_t> next = 0;
    std::atomic<int> failures = 0;
    std::mutex lock;
    const auto work = [&] {
        for (std::size_t i; (i = next++) < jobs.size();) {
            const fs::path target = folder / jobs[i].recipe.path, draft = target.string() + ".new";
            try {
                fs::create_directories(target.parent_path());
                fs::remove(draft);
                jobs[i].recipe.make(draft);
                fs::rename(draft, target);
                const std::lock_guard guard(lock);
                manifest[jobs[i].recipe.path] = jobs[i].mark;
            } catch (const std::exception& error) {
                ++failures;
                std::fprintf(stderr, "%s: %s\n", jobs[i].recipe.path.c_str(), error.what());
            }
        }
    };
    std::vector<std::thread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        threads.emplace_back(work);
    for (std::thread& thread : threads) thread.join();
    return failures;
}

int Build(const fs::path& folder, const std::vector<std::string>& wanted) {
    std::vector<Job> jobs;
    std::istringstream chapters(CHAPTERS);
    for (std::string path; std::getline(chapters, path, ':');) ReadChapter(path, jobs);

    fs::create_directories(folder);
    // Another preset's builder may be at work in the same folder.
    if (flock(open((folder / ".lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0666), LOCK_EX) != 0)
        throw std::runtime_error(folder.string() + ": " + std::strerror(errno));
    Manifest manifest = ReadManifest(folder / ".manifest");
    // What no recipe makes any more is taken away, so that the game can't lean on it.
    std::set<std::string> known;
    for (const Job& job : jobs) known.insert(job.recipe.path);
    std::erase_if(manifest, [&](const auto& made) {
        return !known.count(made.first) && (fs::remove(folder / made.first), true);
    });
    std::erase_if(jobs, [&](const Job& job) {
        const std::string& path = job.recipe.path;
        if (wanted.empty()) {
            const auto made = manifest.find(path);
            return made != manifest.end() && made->second == job.mark && fs::exists(folder / path);
        }
        return std::none_of(wanted.begin(), wanted.end(), [&](const std::string& part) {
            return path.find(part) != std::string::npos;
        });
    });
    // Whatever ends the work too early, what was to be made doesn't count as made. It stays known,
    // to be taken away when its recipe goes.
    for (const Job& job : jobs) manifest[job.recipe.path] = "unmade";
    WriteManifest(folder / ".manifest", manifest);
    if (jobs.empty()) return 0;

    // Models and sounds take longest, and a model's other files would wait for it.
    std::stable_partition(jobs.begin(), jobs.end(), [](const Job& job) {
        return job.recipe.path.ends_with(".glb") || job.recipe.path.ends_with(".ogg");
    });
    const int failures = Make(jobs, folder, manifest);
    WriteManifest(folder / ".manifest", manifest);
    std::printf("made %zu of %zu files\n", jobs.size() - failures, jobs.size());
    return failures ? 1 : 0;
}

}  // namespace

// usage: content_builder FOLDER [part of a path]...: makes what changed, or just the named files.
int main(int count, char** arguments) {
    if (count < 2) {
        std::fprintf(stderr, "usage: %s FOLDER [part of a path]...\n", arguments[0]);
        return 2;
    }
    try {
        const fs::path folder = fs::absolute(arguments[1]);
        fs::current_path(BUILDER_SOURCES);
        return Build(folder, {arguments + 2, arguments + count});
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
