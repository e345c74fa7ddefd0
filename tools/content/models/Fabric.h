#pragma once

#include <memory>
#include <string>

#include "Model.h"

namespace models {

enum class Weave { Plain, Satin, Dots, Lace, Flowers, Check, Sparkle, Pinstripe };

// The picture of a cloth. Around a skirt it repeats once for every fold; from its top down come a
// part for bodices, sleeves and bands, then the skirt from waist to hem with the shade of the
// folds.
std::shared_ptr<const Picture> Fabric(Weave weave, bool folds = true);
// The same printed in one colour on cloth of another.
std::shared_ptr<const Picture> Printed(Weave weave, const Colour& cloth, const Colour& print);

// Dyes multiply a cloth's picture, and a print in colours of its own would turn into stains. These
// weaves have other pictures for it, where the print is a deeper tone of the cloth: reddish,
// greenish and bluish ones, for dyes with most of that in them. The game has each in a model of its
// own.
inline constexpr Weave Prints[] = {Weave::Dots, Weave::Lace, Weave::Flowers, Weave::Sparkle};
enum class Tone { Red, Green, Blue };
inline constexpr Tone Tones[] = {Tone::Red, Tone::Green, Tone::Blue};
std::string DyedPrintPath(Weave weave, Tone tone);
std::shared_ptr<const Picture> DyedPrint(Weave weave, Tone tone);

// What veils are made of, by how clear it is: net whose folds and patterns are whiter, and the lace
// along its edge. The net repeats in both directions, the lace ends in scallops below.
std::shared_ptr<const Picture> Tulle(Weave weave);
std::shared_ptr<const Picture> LaceEdge();

// The material of clothes.
Material Cloth(const char* name, const Colour& colour, Weave weave = Weave::Plain,
               bool folds = false);

// Where the skirt's part begins, and how many metres the part above it shows.
inline constexpr float SkirtFrom = 0.25f;
inline constexpr float TileHeight = 0.15f, TileWidth = 0.15f;

}  // namespace models
