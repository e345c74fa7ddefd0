#include <algorithm>
#include <atomic>
#include <cstdio>
#include <exception>
#include <fstream>
#include <functional>
#include <map>
#include <mutex>
#include <sstream>
#include <thread>

#include "Recipe.h"

namespace fs = std::filesystem;

namespace {

std::string ReadAll(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

// A number that changes with any code file of the folder (and of the builder's shared ones). What
// recipes read from other files is part of their parameters.
std::size_t SourceMark(const std::string& folder) {
    std::vector<fs::path> files;
    const auto add = [&](const fs::path& file) {
        if (file.extension() == ".cpp" || file.extension() == ".h") files.push_back(file);
    };
    for (const auto& entry : fs::directory_iterator(BUILDER_SOURCES)) add(entry.path());
    for (const auto& entry : fs::recursive_directory_iterator(fs::path(BUILDER_SOURCES) / folder))
        add(entry.path());
    std::sort(files.begin(), files.end());
    std::size_t mark = 0;
    for (const auto& file : files) mark = mark * 1000003 + std::hash<std::string>()(ReadAll(file));
    return mark;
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

}  // namespace

// usage: content_builder FOLDER [part of a path]...: makes what changed, or just the named files.
int main(int count, char** arguments) {
    if (count < 2) {
        std::fprintf(stderr, "usage: %s FOLDER [part of a path]...\n", arguments[0]);
        return 2;
    }
    const fs::path folder = arguments[1];
    const std::vector<std::string> wanted(arguments + 2, arguments + count);

    struct Job {
        Recipe recipe;
        std::string mark;
    };
    std::vector<Job> jobs;
    fs::create_directories(folder);
    Manifest manifest = ReadManifest(folder / ".manifest");
    Manifest made;

    const std::pair<const char*, void (*)(Recipes&)> groups[] = {
        {"models", AddModels}, {"pictures", AddPictures}, {"sounds", AddSounds}};
    for (const auto& [name, add] : groups) {
        Recipes recipes;
        add(recipes);
        const std::size_t sources = SourceMark(name);
        for (Recipe& recipe : recipes) {
            const std::string mark = std::to_string(
                std::hash<std::string>()(recipe.parameters + '/' + std::to_string(sources)));
            const bool named =
                std::any_of(wanted.begin(), wanted.end(), [&](const std::string& part) {
                    return recipe.path.find(part) != std::string::npos;
                });
            const bool fresh = manifest[recipe.path] == mark && fs::exists(folder / recipe.path);
            if (named || (wanted.empty() && !fresh))
                jobs.push_back({std::move(recipe), mark});
            else if (fresh || !wanted.empty()) {
                if (!manifest[recipe.path].empty()) made[recipe.path] = manifest[recipe.path];
            }
        }
    }

    // What no recipe makes any more is taken away, so that the game can't lean on it.
    if (wanted.empty()) {
        for (const auto& [path, mark] : manifest) {
            const bool known = made.count(path) ||
                               std::any_of(jobs.begin(), jobs.end(),
                                           [&](const Job& job) { return job.recipe.path == path; });
            if (!known) fs::remove(folder / path);
        }
    }

    std::atomic<std::size_t> next = 0;
    std::atomic<int> failures = 0;
    std::mutex lock;
    auto work = [&] {
        for (std::size_t i; (i = next++) < jobs.size();) {
            const Job& job = jobs[i];
            const fs::path target = folder / job.recipe.path;
            try {
                fs::create_directories(target.parent_path());
                job.recipe.make(target);
                const std::lock_guard guard(lock);
                made[job.recipe.path] = job.mark;
            } catch (const std::exception& error) {
                ++failures;
                std::fprintf(stderr, "%s: %s\n", job.recipe.path.c_str(), error.what());
            }
        }
    };
    std::vector<std::thread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        threads.emplace_back(work);
    for (std::thread& thread : threads) thread.join();

    WriteManifest(folder / ".manifest", made);
    if (!jobs.empty()) std::printf("made %zu of %zu files\n", jobs.size() - failures, jobs.size());
    return failures ? 1 : 0;
}
