#include "engine/render/Model.h"

namespace engine {

std::string Model::PathOf(int node) const {
    const ModelNode& here = nodes[static_cast<std::size_t>(node)];
    return here.parent < 0 ? here.name : PathOf(here.parent) + "/" + here.name;
}

void InstallModels() {}

}  // namespace engine
