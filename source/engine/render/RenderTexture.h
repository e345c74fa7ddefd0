#pragma once

#include "engine/object/Rect.h"
#include "engine/render/Texture.h"

namespace engine {

// A texture that cameras draw into, with a depth buffer. It can be shown like any other texture;
// its pixels are read by Read. If it keeps levels, each drawing makes them anew.
class RenderTexture : public Texture {
public:
    // With 4 samples, edges are smooth; it takes fewer where the driver has no more.
    RenderTexture(int width, int height, int samples = 1);

    // A copy of a part of the picture (in pixels from the lower left corner, cut at the edges) as a
    // texture of its own; without alpha all of it is opaque.
    std::shared_ptr<Texture> Read(const Rect& region, bool hasAlpha) const;
    std::shared_ptr<Texture> Read(bool hasAlpha) const;

    // Begins with the colours of another target of its size, or of the screen (null).
    void TakeOver(const RenderTexture* before) const;

    // For drawing: the frame buffer, and what must follow after drawing into it.
    unsigned GetFramebuffer() const;
    void Finish() const;
    unsigned GetGpuName() const override;

private:
    void Make() const;
    void MakeLevels() const;

    mutable int m_samples;
    mutable GpuObject m_frame, m_depth;
    // With several samples: where they are drawn before they are put together.
    mutable GpuObject m_sampleFrame, m_sampleColor;
};

}  // namespace engine
