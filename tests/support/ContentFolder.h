/*
 * Makes a folder with a unique name in the system's temporary directory, which chained calls of
 * Add fill, and removes it with its contents at the end.
 */
#pragma once

#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>

#include <unistd.h>

// A folder of files that a test writes itself; it goes with the test.
class ContentFolder {
public:
    ContentFolder() {
        std::string name = (std::filesystem::temp_directory_path() / "content-XXXXXX").string();
        // mkdtemp writes the unique letters over the X's, so it needs the string's own writable
        // buffer.
        path = mkdtemp(name.data());
    }
    ~ContentFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    ContentFolder(const ContentFolder&) = delete;
    ContentFolder& operator=(const ContentFolder&) = delete;

    ContentFolder& Add(const std::string& file, std::string_view text) {
        std::filesystem::create_directories((path / file).parent_path());
        std::ofstream(path / file, std::ios::binary) << text;
        return *this;
    }

    std::filesystem::path path;
};
