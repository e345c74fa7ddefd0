#pragma once

#include "Head.h"
#include "Model.h"

namespace models {

// A body with its head but without hair and clothes: Body, Head, Eye, Eyelash and EyeBlow.
Model Naked(const Figure& figure, const Looks& looks, const Face& face, bool shapes = false);
// The same for somebody as the game begins.
Model Naked(Person person);

}  // namespace models
