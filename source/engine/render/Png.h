#pragma once

#include <string>
#include <vector>

#include "engine/render/Color32.h"

namespace engine {

// The bytes of a PNG file for pixels that begin at the lower edge, written for speed.
std::string EncodePng(const std::vector<Color32>& pixels, int width, int height, bool hasAlpha);

}  // namespace engine
