#pragma once

#include <cstdint>

namespace engine {

// The name of a texture, buffer or program of the drawing context. It goes with its owner; one that
// outlives its window is simply forgotten, since the next context may use the same numbers.
class GpuObject {
public:
    enum class Kind : std::uint8_t {
        None,
        Texture,
        Buffer,
        VertexArray,
        Framebuffer,
        Renderbuffer,
        Program
    };

    GpuObject() = default;
    GpuObject(GpuObject&& other) noexcept { Swap(other); }
    GpuObject& operator=(GpuObject&& other) noexcept {
        Swap(other);
        return *this;
    }
    ~GpuObject() { Free(); }

    // True while there is a window to draw in.
    static bool CanDraw();

    // Makes a new one; what was here goes.
    unsigned Make(Kind kind);
    // 0 when there is none in the present context.
    unsigned Name() const;
    void Free();

private:
    void Swap(GpuObject& other);

    unsigned m_name = 0;
    std::uint32_t m_context = 0;
    Kind m_kind = Kind::None;
};

}  // namespace engine
