#pragma once

#include <exception>
#include <string_view>
#include <utility>

namespace engine {

// Writes the error being handled to the console, with what was being tried.
void ReportCurrentError(std::string_view doing);

// Runs something that must not take others down with it: its error is logged and goes no further.
template <class F>
void Guarded(std::string_view doing, F&& action) {
    try {
        std::forward<F>(action)();
    } catch (...) {
        ReportCurrentError(doing);
    }
}

}  // namespace engine
