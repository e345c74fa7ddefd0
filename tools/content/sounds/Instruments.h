#pragma once

#include <string>
#include <vector>

// One tone of an instrument at 44100 samples a second, peaking at about 1: "box" (a music box),
// "bell", "wood", "pop", "harp", "felt",
// "strings", "flute", "bass", "voice" and "slide" (both to the pitch "to"),
// "hiss", "swish", "bubbles", "tick", "shaker". Noises take the pitch as their colour. Throws
// std::runtime_error for any other.
std::vector<float> PlayTone(const std::string& instrument, double pitch, double to, double seconds);

// "c5" or "f#4" in cycles a second; plain numbers are taken as they are.
double ReadPitch(const std::string& word);
