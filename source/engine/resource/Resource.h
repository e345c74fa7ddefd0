#pragma once

#include <string>

namespace engine {

// The base of everything that is loaded by path: templates, textures, texts, models, sounds. Users
// hold resources by shared pointer.
class Resource {
public:
    Resource() = default;
    Resource(const Resource&) = delete;
    Resource& operator=(const Resource&) = delete;
    virtual ~Resource() = default;

    // The path it was loaded by, without ending; empty for what was made at run time.
    const std::string& GetPath() const { return m_path; }
    // The last part of the path.
    std::string GetName() const { return m_path.substr(m_path.rfind('/') + 1); }
    void SetPath(std::string path) { m_path = std::move(path); }

private:
    std::string m_path;
};

}  // namespace engine
