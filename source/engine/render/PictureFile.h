#pragma once

#include <string>

namespace engine {

// Whether the bytes, which a server sent, are a whole PNG or JPEG file that a texture can be made
// from. Unpacks it, so that is work for another core.
bool IsPictureFile(const std::string& bytes);

}  // namespace engine
