/*
 * Rethrows the error being handled to learn its type, so it must be called within a catch block;
 * elsewhere the bare throw ends the program.
 */
#include "core/tasks/ErrorText.h"

#include "engine/object/Types.h"

namespace game {

ErrorText CurrentErrorText() {
    try {
        throw;
    } catch (const std::exception& error) {
        return {error.what(), ShortName(typeid(error))};
    } catch (...) {
        return {"unknown error", ""};
    }
}

}  // namespace game
