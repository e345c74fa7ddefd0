/*
 * Turns bytes into text and back by shifting bits through a 32-bit store and counting those not
 * yet used; older bits that move out at the top have been used already.
 */
#include "core/utilities/Base64.h"

#include <cstdint>

namespace game {
namespace {

constexpr std::string_view Digits =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

}  // namespace

std::string Base64::Encode(std::string_view bytes) {
    std::string text;
    std::uint32_t bits = 0;
    int count = 0;  // of the bits that wait
    for (const char byte : bytes) {
        // Without the cast a negative char would set the bits of earlier bytes.
        bits = bits << 8 | static_cast<unsigned char>(byte);
        for (count += 8; count >= 6; count -= 6) text += Digits[bits >> (count - 6) & 63];
    }
    // The byte 'M', 77, gives digit 19 and leaves two bits, which become 16: "TQ==".
    if (count > 0) text += Digits[bits << (6 - count) & 63];
    while (text.size() % 4 != 0) text += '=';
    return text;
}

std::optional<std::string> Base64::Decode(std::string_view text) {
    if (text.size() % 4 != 0) return std::nullopt;
    // At most two signs are padding; a further one isn't among the digits and makes the text
    // invalid.
    for (int i = 0; i < 2 && text.ends_with('='); ++i) text.remove_suffix(1);
    std::string bytes;
    std::uint32_t bits = 0;
    int count = 0;
    for (const char letter : text) {
        const std::size_t digit = Digits.find(letter);
        if (digit == Digits.npos) return std::nullopt;
        bits = bits << 6 | static_cast<std::uint32_t>(digit);
        count += 6;
        if (count < 8) continue;
        count -= 8;
        bytes += static_cast<char>(bits >> count);
    }
    return bytes;
}

}  // namespace game
