#pragma once

#include <cstdint>
#include <string>

// A WAV file of silence, for tests that play sounds; or, with another sample, of what isn't.
inline std::string SilentWave(std::uint32_t seconds, char sample = '\x80') {
    const std::uint32_t rate = 8000, size = rate * seconds;  // a byte for each sample
    std::string bytes = "RIFF";
    const auto number = [&](std::uint32_t value, int count) {
        for (int i = 0; i < count; ++i) bytes += static_cast<char>(value >> (8 * i));
    };
    number(36 + size, 4);
    bytes += "WAVEfmt ";
    number(16, 4);
    number(1, 2);  // plain samples
    number(1, 2);  // one channel
    number(rate, 4);
    number(rate, 4);
    number(1, 2);
    number(8, 2);
    bytes += "data";
    number(size, 4);
    return bytes + std::string(size, sample);
}
