#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Easel.h"

// The drawings of the game as text: the files in sketches/ (README.md beside the builder explains
// how they are written). A sketch can use others, and becomes a picture when its name has a folder.
class Sketchbook {
public:
    struct Line {
        std::string text;
        std::string place;  // where it stands, for errors: "props.txt:12"
    };

    struct Sketch {
        double width = 0, height = 0;
        std::vector<std::string> words;  // what $1, $2 ... stand for when the user says nothing
        std::vector<Line> lines;
        std::map<std::string, std::string> options;
    };

    struct Entry {
        std::string name;
        Sketch sketch;

        // A name with "*" stands for many sketches, one for each row below it.
        bool IsTable() const { return name.find('*') != std::string::npos; }
    };

    // Throws std::runtime_error when a file can't be understood.
    explicit Sketchbook(const std::filesystem::path& folder);

    const std::map<std::string, Sketch>& Pictures() const { return m_Pictures; }
    // All the text that a picture is made from, also that of the sketches it uses.
    std::string Text(const Sketch& sketch) const;
    void Make(const std::string& name, const std::filesystem::path& target) const;

private:
    void Read(const std::filesystem::path& file);
    void ReadLine(const Line& line, Entry& heading);
    void Add(const std::string& name, const Sketch& sketch);
    static std::vector<std::string> Layers(const Sketch& sketch);
    std::unique_ptr<Easel> Paint(const Sketch& sketch) const;
    using Layer = std::function<void(const Easel::Path&, const Easel::Paste&)>;
    // Calls the layer, when there is one, for every shape; else draws them.
    void Draw(Easel& easel, const Sketch& sketch, const std::vector<std::string>& words,
              const Layer& layer = nullptr) const;
    const Sketch& Find(const std::string& name) const;

    std::map<std::string, Sketch> m_Sketches, m_Pictures;
    Sketch* m_Last = nullptr;  // the one that is being read
};
