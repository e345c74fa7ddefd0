#pragma once

#include <string>

// Where the project lies, and what was built of it. As values, not macros, so that the tests'
// compiled files serve in every checkout.
extern const std::string projectFolder;
extern const std::string buildFolder;
