#pragma once

#include <string>

#include "core/Namespace.h"

namespace game {

// What the log says of an error.
struct ErrorText {
    std::string message;
    std::string stack;  // the kind of error: the calls that led to it aren't recorded
};

// Of the error that is being handled.
ErrorText CurrentErrorText();

}  // namespace game
