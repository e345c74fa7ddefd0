#include "engine/device/Memory.h"

#include <cstddef>

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include "engine/device/Workers.h"

namespace engine {

void Memory::GiveBack() {
#ifdef __GLIBC__
    // Less than that is soon filled again, and faster than new memory comes.
    constexpr std::size_t Much = 32 << 20;
    if (mallinfo2().fordblks > Much) Workers::Do([] { malloc_trim(0); });
#endif
}

}  // namespace engine
