#include "engine/object/Template.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "engine/object/TreeBuilder.h"

namespace engine {

Template::~Template() = default;

std::shared_ptr<Template> Template::Parse(std::string_view text, const std::string& path) {
    Json document;
    try {
        // Comments are welcome in files that people write.
        document = Json::parse(text, nullptr, true, true);
    } catch (const Json::parse_error& error) {
        Console::Error(fmt::format("{} can't be read: {}", path, error.what()));
        return nullptr;
    }
    auto tree = TreeBuilder::Read(document, path);
    if (!tree) return nullptr;
    auto made = std::make_shared<Template>();
    made->m_tree = std::move(tree);
    return made;
}

}  // namespace engine
