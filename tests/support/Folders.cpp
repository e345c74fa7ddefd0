/*
 * Turns two path macros set by the build into strings.
 */
#include "support/Folders.h"

const std::string projectFolder = PROJECT_FOLDER;
const std::string buildFolder = BUILD_FOLDER;
