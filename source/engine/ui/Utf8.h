#pragma once

#include <string>
#include <string_view>

namespace engine {

// Texts are stored as UTF-8; whoever counts letters takes them apart. Bytes that are no UTF-8 read
// as U+FFFD.
std::u32string ToLetters(std::string_view text);
std::string ToUtf8(std::u32string_view letters);

}  // namespace engine
