#pragma once

namespace game {

// The way a list scrolls, the way an entry is pulled out of it, and the way a finger goes.
enum class DragMoveType { Both = 0, Horizontal = 1, Vertical = 2, None = 3 };

}  // namespace game
