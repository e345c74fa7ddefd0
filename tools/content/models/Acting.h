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
// Those in which the couple acts together: title page, photo studio and ceremony.
std::vector<ClipSet> CoupleSets();

}  // namespace models
