#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "core/Namespace.h"

namespace game {

// What is handed out of a row that may be missing.
template <class T>
std::optional<T> CopyOf(const T* row) {
    return row ? std::optional(*row) : std::nullopt;
}

// A member of a row that may be missing; then what is empty for its type.
template <class T, class M>
M MemberOf(const T* row, M T::*member) {
    return row ? row->*member : M();
}

// The rows in the order of a member; those with equal ones keep theirs.
template <class T, class M>
std::vector<T> SortedBy(std::vector<T> rows, M T::*member) {
    std::ranges::stable_sort(rows, {}, member);
    return rows;
}

}  // namespace game
