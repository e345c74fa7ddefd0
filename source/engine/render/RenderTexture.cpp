/*
 * Draws into a texture through frame buffers that are made at first use. A camera takes the frame
 * from GetFramebuffer, draws, and then calls Finish, which brings the picture into the texture and
 * renews its smaller levels. With one sample the texture is drawn into directly; with more, a
 * second frame collects the samples and Finish merges them. Showing, copying and reading use the
 * texture's side, so they see what the last Finish has put there.
 */
#include "engine/render/RenderTexture.h"

#include <GLES3/gl3.h>

#include <algorithm>

#include "engine/device/Application.h"

namespace engine {

RenderTexture::RenderTexture(int width, int height, int samples)
    : Texture(width, height, true, Bare()), m_samples(samples) {}

// Does nothing while both the frame and the texture have names; if either lacks one, everything is
// set up again.
void RenderTexture::Make() const {
    if (m_frame.Name() && m_gpu.Name()) return;
    const int width = GetWidth(), height = GetHeight();
    GLint mostSamples = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &mostSamples);
    // The lower number is kept, as the other methods choose the frame by it: 4 wanted and 2
    // possible gives 2.
    m_samples = std::min(m_samples, mostSamples);
    // This may happen in the middle of another picture.
    GLint drawing = 0, reading = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &drawing);
    glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &reading);
    m_frame.Make(GpuObject::Kind::Framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, m_frame.Name());
    // The base's method is called on purpose: the override would call Make again before the
    // texture has a name, without end.
    const unsigned color = Texture::GetGpuName();
    glBindTexture(GL_TEXTURE_2D, color);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, color, 0);
    if (m_samples > 1) {
        m_sampleFrame.Make(GpuObject::Kind::Framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, m_sampleFrame.Name());
        glBindRenderbuffer(GL_RENDERBUFFER, m_sampleColor.Make(GpuObject::Kind::Renderbuffer));
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, m_samples, GL_RGBA8, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER,
                                  m_sampleColor.Name());
    }
    // The depth goes to the frame bound last, which is the one drawn into. It needs as many
    // samples as the colour there; 0 means plain storage.
    glBindRenderbuffer(GL_RENDERBUFFER, m_depth.Make(GpuObject::Kind::Renderbuffer));
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, m_samples > 1 ? m_samples : 0,
                                     GL_DEPTH_COMPONENT24, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, m_depth.Name());
    // What nothing has been drawn into is clear.
    for (const GpuObject* frame : {&m_sampleFrame, &m_frame}) {
        // The scissor test and the write masks limit glClear too, so they are opened first. They
        // stay that way afterwards.
        if (!frame->Name()) continue;
        glBindFramebuffer(GL_FRAMEBUFFER, frame->Name());
        glDisable(GL_SCISSOR_TEST);
        glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
        glDepthMask(GL_TRUE);
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    }
    // Smaller levels must exist even before the first drawing, or a filter that uses them would
    // find the texture incomplete.
    MakeLevels();
    // GL_FRAMEBUFFER binds the drawing and the reading side at once, so both are put back.
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, static_cast<GLuint>(drawing));
    glBindFramebuffer(GL_READ_FRAMEBUFFER, static_cast<GLuint>(reading));
}

unsigned RenderTexture::GetFramebuffer() const {
    Make();
    return m_samples > 1 ? m_sampleFrame.Name() : m_frame.Name();
}

unsigned RenderTexture::GetGpuName() const {
    Make();
    return Texture::GetGpuName();
}

// The order matters: making this texture and finishing the other one may change bindings, so the
// source is bound only after both.
void RenderTexture::TakeOver(const RenderTexture* before) const {
    const unsigned texture = GetGpuName();
    if (before) {
        before->Make();
        before->Finish();
    }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, before ? before->m_frame.Name() : 0);
    glBindTexture(GL_TEXTURE_2D, texture);
    // Of all ways to copy, this one takes a screen with smooth edges and without alpha.
    const glm::ivec2 corner = before ? glm::ivec2(0) : Application::ScreenCorner();
    // This defines the texture's storage anew, so a copy of the screen leaves it without alpha.
    glCopyTexImage2D(GL_TEXTURE_2D, 0, before ? GL_RGBA : GL_RGB, corner.x, corner.y, GetWidth(),
                     GetHeight(), 0);
    MakeLevels();
}

// Merges the samples into the texture's frame; the two rectangles must be equal for that. The
// scissor test would cut the copy, so it is off. The frames stay bound, and the caller has to bind
// what it needs next.
void RenderTexture::Finish() const {
    if (!m_frame.Name()) return;
    if (m_samples > 1) {
        const int width = GetWidth(), height = GetHeight();
        glDisable(GL_SCISSOR_TEST);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, m_sampleFrame.Name());
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_frame.Name());
        glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT,
                          GL_NEAREST);
    }
    MakeLevels();
}

void RenderTexture::MakeLevels() const {
    if (!HasLevels()) return;
    glBindTexture(GL_TEXTURE_2D, Texture::GetGpuName());
    glGenerateMipmap(GL_TEXTURE_2D);
}

std::shared_ptr<Texture> RenderTexture::Read(bool hasAlpha) const {
    return Read({0, 0, static_cast<float>(GetWidth()), static_cast<float>(GetHeight())}, hasAlpha);
}

// Sizes are cut to whole pixels and are at least 1. Where nothing can be drawn, or the region
// misses the picture, the result keeps its initial pixels.
std::shared_ptr<Texture> RenderTexture::Read(const Rect& region, bool hasAlpha) const {
    const int width = std::max(static_cast<int>(region.width), 1);
    const int height = std::max(static_cast<int>(region.height), 1);
    auto result = std::make_shared<Texture>(width, height, Color32(), hasAlpha);
    if (!GpuObject::CanDraw()) return result;
    Make();
    // Reading beyond the edges would leave undefined values.
    const int left = static_cast<int>(region.x), bottom = static_cast<int>(region.y);
    const int x = std::max(left, 0), y = std::max(bottom, 0);
    const int x2 = std::min(left + width, GetWidth()), y2 = std::min(bottom + height, GetHeight());
    if (x2 <= x || y2 <= y) return result;
    std::vector<Color32>& pixels = result->EditPixels();
    // This is the merged frame, since glReadPixels can't read one with several samples.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, m_frame.Name());
    glPixelStorei(GL_PACK_ROW_LENGTH, width);
    // With x -2 and width 10 on a picture 8 wide, columns 0 to 7 land in columns 2 to 9 of the
    // result. The row length of 10 makes each row begin at the right place.
    glReadPixels(x, y, x2 - x, y2 - y, GL_RGBA, GL_UNSIGNED_BYTE,
                 &pixels[static_cast<std::size_t>(y - bottom) * width + (x - left)]);
    glPixelStorei(GL_PACK_ROW_LENGTH, 0);
    if (!hasAlpha)
        for (Color32& pixel : pixels) pixel.a = 255;
    return result;
}

}  // namespace engine
