/*
 * Makes and deletes names of the drawing context, each stamped with the number of the context it
 * was made in. Name compares that number with the present one and gives 0 when they differ, which
 * is how owners learn that they must make the object again.
 */
#include "engine/render/GpuObject.h"

#include <GLES3/gl3.h>

#include <utility>

#include "engine/device/Window.h"

namespace engine {

bool GpuObject::CanDraw() {
    return Window::ContextNumber() != 0;
}

unsigned GpuObject::Name() const {
    return m_name && m_context == Window::ContextNumber() ? m_name : 0;
}

unsigned GpuObject::Make(Kind kind) {
    // Must come before the kind and context change, since they decide how the old object is
    // deleted.
    Free();
    m_kind = kind;
    m_context = Window::ContextNumber();
    switch (kind) {
        case Kind::None:
            break;
        case Kind::Texture:
            glGenTextures(1, &m_name);
            break;
        case Kind::Buffer:
            glGenBuffers(1, &m_name);
            break;
        case Kind::VertexArray:
            glGenVertexArrays(1, &m_name);
            break;
        case Kind::Framebuffer:
            glGenFramebuffers(1, &m_name);
            break;
        case Kind::Renderbuffer:
            glGenRenderbuffers(1, &m_name);
            break;
        case Kind::Program:
            m_name = glCreateProgram();
            break;
    }
    return m_name;
}

void GpuObject::Free() {
    // Asked before the name is cleared; it is 0 for another context's name, so nothing is deleted
    // then.
    const unsigned name = Name();
    m_name = 0;
    if (!name) return;
    switch (m_kind) {
        case Kind::None:
            break;
        case Kind::Texture:
            glDeleteTextures(1, &name);
            break;
        case Kind::Buffer:
            glDeleteBuffers(1, &name);
            break;
        case Kind::VertexArray:
            glDeleteVertexArrays(1, &name);
            break;
        case Kind::Framebuffer:
            glDeleteFramebuffers(1, &name);
            break;
        case Kind::Renderbuffer:
            glDeleteRenderbuffers(1, &name);
            break;
        case Kind::Program:
            glDeleteProgram(name);
            break;
    }
}

// Assigning by move leaves the old object in the other side, whose destructor or next Make frees
// it.
void GpuObject::Swap(GpuObject& other) {
    std::swap(m_name, other.m_name);
    std::swap(m_context, other.m_context);
    std::swap(m_kind, other.m_kind);
}

}  // namespace engine
