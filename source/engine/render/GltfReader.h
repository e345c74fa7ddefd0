#pragma once

#include <string>
#include <string_view>

namespace engine {

class Model;

// Fills a model from the bytes of a glTF 2.0 binary file. Raises std::runtime_error with a sentence
// that says what is wrong with the file.
void ReadGltf(std::string_view bytes, const std::string& path, Model& model);

}  // namespace engine
