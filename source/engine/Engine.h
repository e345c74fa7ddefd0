#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/device/Application.h"

namespace engine {

class NativeSide;

// How an engine starts.
struct EngineOptions {
    ApplicationFacts facts;
    // Folders with the game's resources; earlier ones hide the same names in later ones.
    std::vector<std::filesystem::path> contentFolders;
    // What the device has of Java; none for a device without.
    std::shared_ptr<NativeSide> nativeSide = nullptr;
};

// The engine as a whole: while one exists, everything in this folder works. One at a time; a test
// can make one after the other.
class Engine {
public:
    explicit Engine(EngineOptions options);
    // Ends all scene objects with their hooks, then the contexts.
    ~Engine();
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;
};

}  // namespace engine
