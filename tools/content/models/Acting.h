#pragma once

#include <string>
#include <vector>

#include "Clip.h"

namespace models {

// The clips that one animator knows, made for one person.
struct ClipSet {
    std::string name;
    Person person;
    std::vector<Clip> clips;
};

const std::vector<ClipSet>& ClipSets();

}  // namespace models
