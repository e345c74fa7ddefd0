#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/resource/Resource.h"

namespace engine {

class Transform;
class SceneObject;

// A tree of objects in a file, ready to be copied into the level any number of times. Levels are
// written in the same form, with several trees. The form is described in docs/content.md.
class Template : public Resource {
public:
    // Reads the text; problems are logged with the file's name. None when it isn't a template.
    static std::shared_ptr<Template> Parse(std::string_view text, const std::string& path);

    Template();
    ~Template() override;

    struct Tree;
    const Tree& GetTree() const { return *m_tree; }

private:
    std::unique_ptr<Tree> m_tree;
};

}  // namespace engine
