#include "engine/object/Color.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>

namespace engine {

const Color Color::White{1, 1, 1, 1};
const Color Color::Black{0, 0, 0, 1};
const Color Color::Clear{0, 0, 0, 0};

Color Color::Lerp(const Color& other, float share) const {
    share = std::clamp(share, 0.0f, 1.0f);
    return Color(Vector() + (other.Vector() - Vector()) * share);
}

bool Color::Parse(std::string_view text, Color& color) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return false;
    std::uint32_t value = 0;
    const char* end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data() + 1, end, value, 16);
    if (error != std::errc() || rest != end) return false;
    if (text.size() == 7) value = value << 8 | 255;
    const auto channel = [&](int shift) {
        return static_cast<float>(value >> shift & 255) / 255.0f;
    };
    color = {channel(24), channel(16), channel(8), channel(0)};
    return true;
}

std::string Color::Text() const {
    const auto byte = [](float channel) {
        return static_cast<int>(std::lround(std::clamp(channel, 0.0f, 1.0f) * 255));
    };
    std::string text = fmt::format("#{:02X}{:02X}{:02X}", byte(r), byte(g), byte(b));
    if (byte(a) != 255) text += fmt::format("{:02X}", byte(a));
    return text;
}

}  // namespace engine
