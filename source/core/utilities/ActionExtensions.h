#pragma once

#include <utility>

#include "core/Namespace.h"

namespace game {

class ActionExtensions {
public:
    // Calls the callback if there is one.
    template <class F, class... A>
    static void SafeFire(const F& callback, A&&... arguments) {
        if (callback) callback(std::forward<A>(arguments)...);
    }
};

}  // namespace game
