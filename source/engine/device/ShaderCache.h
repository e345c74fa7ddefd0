#pragma once

namespace engine {

// Where the drawing driver keeps compiled shaders from one start to the next.
class ShaderCache {
public:
    // The driver maps an index with holes into memory, and on a full disk the first write into a
    // hole would end the program. This takes the room for all of it, or else switches the cache
    // off. To be called before the driver is loaded.
    static void Reserve();
};

}  // namespace engine
