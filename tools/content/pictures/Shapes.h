#pragma once

#include <string>
#include <vector>

#include "Easel.h"

// The path of a shape such as "heart", from its numbers; throws std::runtime_error for an unknown
// word or too few numbers. Strokes ("line", "arc") take their width first and set it in the paste.
Easel::Path MakeShape(const std::string& word, std::vector<double> numbers, Easel::Paste& paste);
bool IsShape(const std::string& word);
// Letters as a path, centred.
Easel::Path MakeText(double size, double x, double y, const std::string& text);
