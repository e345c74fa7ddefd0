/*
 * Gives a test an engine that reads its content from a temporary folder, and collects what the
 * console shows. A test first writes its files, then calls StartEngine, moves time with Step and
 * searches the collected lines with Saw. Kernel, context bindings and console handlers are static,
 * so the destructor clears them for the next test.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <memory>
#include <string>
#include <vector>

#include "core/logging/CoreLogger.h"
#include "engine/Engine.h"
#include "engine/device/Console.h"
#include "engine/object/Levels.h"
#include "engine/object/World.h"
#include "engine/routine/FrameLoop.h"
#include "kernel/boot/GameApplication.h"
#include "kernel/boot/GameInitializer.h"
#include "kernel/ioc/ContextBindings.h"
#include "kernel/ioc/IocRoot.h"

namespace game {

// An engine whose content a test writes itself, with all lines that the console shows.
class KernelTest : public testing::Test {
protected:
    KernelTest()
        : m_folder(std::filesystem::path(testing::TempDir()) /
                   ("kernel-test-" + std::to_string(getpid()))) {
        // The process id keeps parallel runs apart, but tests of one process share the name, so
        // leftovers are removed first.
        std::filesystem::remove_all(m_folder);
        std::filesystem::create_directories(m_folder);
        Types::Add<GameInitializer>();
        Types::Add<GameApplication>();
        Types::Add<IocRoot>();
        CoreLogger::Enabled = true;
        Console::Written().Add([this](LineKind, const std::string& line) {
            // Without time and padding: "Debug:GameApplication:starting module X".
            std::string text = line;
            // With "7:Debug:X:", 18 blanks and "hello", severity is 1 and blanks is 9. The first
            // part is "Debug:X:", the second starts 19 characters after the colon, and the result
            // is "Debug:X:hello".
            const std::size_t severity = text.find(':');
            if (const std::size_t blanks = text.find(":                  ");
                blanks != std::string::npos)
                text = text.substr(severity + 1, blanks - severity) + text.substr(blanks + 19);
            lines.push_back(text);
        });
    }
    ~KernelTest() override {
        engine.reset();
        GameApplication::Reset();
        ContextBindings::Reset();
        // The handler added in the constructor holds this object and must not outlive it.
        Console::Written().Clear();
        Console::Allow(LineKind::Log, true);
        CoreLogger::Enabled = false;
        std::filesystem::remove_all(m_folder);
    }

    void WriteFile(const std::string& name, const std::string& text) {
        const std::filesystem::path path = m_folder / name;
        std::filesystem::create_directories(path.parent_path());
        std::ofstream(path) << text;
    }
    // After the files are written.
    void StartEngine() {
        EngineOptions options;
        options.facts.isDebugBuild = true;
        options.facts.dataFolder = m_folder / "data";
        options.contentFolders = moreContent;
        options.contentFolders.insert(options.contentFolders.begin(), m_folder);
        // The new engine is built before the assignment drops an old one, so a test that starts
        // again calls engine.reset() first.
        engine = std::make_unique<Engine>(options);
    }
    void Step(int frames) {
        for (int i = 0; i < frames; ++i) FrameLoop::Step(1.0 / 30);
    }
    bool Saw(const std::string& part) const {
        return std::any_of(lines.begin(), lines.end(), [&](const std::string& line) {
            return line.find(part) != std::string::npos;
        });
    }

    std::unique_ptr<Engine> engine;
    std::vector<std::string> lines;
    std::vector<std::filesystem::path> moreContent;  // behind what the test writes

private:
    std::filesystem::path m_folder;
};

}  // namespace game
