/*
 * Draws a frame through OpenGL ES: each active camera in turn, then the overlay batch on top. For
 * a camera, the target is bound, its area cleared, and canvases and renderers are gathered into a
 * sorted DrawList that a Pass draws item by item. A camera with effects goes through textures of
 * its own first. The target, `corner` and the GL state are shared by these steps, so binding comes
 * before clearing, and clearing before drawing. TakeScreenPicture reuses the same path by pointing
 * `screen` at a texture.
 */
#include "engine/render/Painter.h"

#include <GLES3/gl3.h>

#include <algorithm>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/device/Application.h"
#include "engine/device/Guard.h"
#include "engine/object/Transform.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/GpuBatch.h"
#include "engine/render/GpuMesh.h"
#include "engine/render/GpuProgram.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/OverlayBatch.h"
#include "engine/render/Renderer.h"
#include "engine/routine/Clock.h"

namespace engine {
namespace {

// A part of the picture in whole pixels.
struct Area {
    int x = 0, y = 0, width = 0, height = 0;
    friend bool operator==(const Area&, const Area&) = default;
};

// The overlap of two areas. Areas that don't meet get a size of 0 instead of a negative one, which
// glScissor would refuse: 0 to 10 and 20 to 30 give x 20 and width max(10 - 20, 0) = 0.
Area Common(const Area& a, const Area& b) {
    const int x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(std::min(a.x + a.width, b.x + b.width) - x, 0),
            std::max(std::min(a.y + a.height, b.y + b.height) - y, 0)};
}

// Where the cameras without a target draw: the screen, unless a picture of it is being taken.
const RenderTexture* screen = nullptr;
Painter::Counts counts;
// Raised for each PictureFacts that is filled here, so that two pictures don't share a number.
int pictureNumber = 0;

// Of the present target's picture. The screen may be a part of the window.
glm::ivec2 corner(0);

// Framebuffer 0 is the window's own. `corner` changes together with the binding, and SetClip,
// Clear and the constructor of Pass read it, so a target has to be bound here before any of them
// runs.
void BindTarget(const RenderTexture* target) {
    glBindFramebuffer(GL_FRAMEBUFFER, target ? target->GetFramebuffer() : 0);
    corner = target ? glm::ivec2(0) : Application::ScreenCorner();
}

void SetClip(const Area& area) {
    glScissor(corner.x + area.x, corner.y + area.y, area.width, area.height);
}

void Switch(GLenum what, bool on) {
    if (on)
        glEnable(what);
    else
        glDisable(what);
}

// Numbers that aren't listed end up as GL_ONE too, like BlendFactor::One.
GLenum Factor(int number) {
    switch (static_cast<BlendFactor>(number)) {
        case BlendFactor::Zero:
            return GL_ZERO;
        case BlendFactor::SourceAlpha:
            return GL_SRC_ALPHA;
        case BlendFactor::OneMinusSourceAlpha:
            return GL_ONE_MINUS_SRC_ALPHA;
        case BlendFactor::One:
            break;
    }
    return GL_ONE;
}

// A material may say otherwise than its shader.
int Override(const Material& material, std::string_view property, int value) {
    return material.HasProperty(property) ? static_cast<int>(material.GetFloat(property)) : value;
}

// One run through the things of a picture.
class Pass {
public:
    // The corners are those of meshes.
    Pass(const PictureFacts& facts, const Area& area, unsigned corners = 0)
        : m_facts(facts), m_area(area), m_corners(corners) {
        // Viewport and clip are both moved by `corner`, since an area counts from the target's
        // picture while GL counts from the window.
        glViewport(corner.x + area.x, corner.y + area.y, area.width, area.height);
        glEnable(GL_SCISSOR_TEST);
        SetClip(area);
        // Equal depth passes. The second drawing of a thing that hides itself lies exactly on the
        // depth its first one wrote, and a strict comparison would reject it.
        glDepthFunc(GL_LEQUAL);
        // The front of a triangle shows its corners clockwise.
        glFrontFace(GL_CW);
    }

    // Sets the whole state that an item depends on, since the item before it may have left
    // blending, masks, culling or clip in another way.
    void Draw(const DrawList::Item& item) {
        const Material& material = *item.material;
        const Shader::State& state = material.GetShader()->GetState();
        const GpuProgram& program =
            material.GetShader()->GetGpu(material.GetKeywords(), item.isOutline);
        program.Use(m_facts);
        program.SetMatrix(item.matrix);
        program.SetMaterial(material, item.run ? item.run->texture.get() : nullptr);

        const int source = Override(material, "_SrcBlend", state.sourceBlend);
        const int target = Override(material, "_DstBlend", state.targetBlend);
        // Blending goes by the target's factor alone: when that is Zero the source is written as
        // it is, whatever its own factor says.
        const bool mixes = target != static_cast<int>(BlendFactor::Zero);
        Switch(GL_BLEND, mixes);
        // Alpha has factors of its own, so that coverage adds up whatever the colours do: 0.5
        // drawn over 0.5 gives 0.5 + 0.5 * (1 - 0.5) = 0.75.
        if (mixes)
            glBlendFuncSeparate(Factor(source), Factor(target), GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        Switch(GL_DEPTH_TEST, state.testsDepth);
        glDepthMask(Override(material, "_ZWrite", state.writesDepth) != 0);
        Switch(GL_CULL_FACE, item.hidesOneSide);
        // A matrix with a negative determinant mirrors the mesh, which turns clockwise corners
        // into anticlockwise ones, so the side to cull changes as well. An outline shows the far
        // sides and culls the front; an outline that is also mirrored is back at GL_BACK.
        const bool isMirrored = glm::determinant(glm::mat3(item.matrix)) < 0;
        glCullFace(item.isOutline != isMirrored ? GL_FRONT : GL_BACK);

        if (item.batch) {
            item.batch->GetGpu().Update(*item.batch);
            glBindVertexArray(item.batch->GetGpu().GetVertexArray());
            // The clip is set in both branches, because a run before this one may have narrowed
            // it. A run's own clip is cut to the area, so it can't draw outside the camera's part
            // of the target.
            SetClip(item.run->clip ? Common(m_area, PixelsOf(*item.run->clip)) : m_area);
        } else {
            glBindVertexArray(item.vertexArray);
            // The binding of an index buffer belongs to the vertex array that is bound, so this
            // must follow the line above. Meshes share the one buffer that Send filled, and
            // `first` counts from its beginning.
            glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_corners);
            SetClip(m_area);
        }
        // First the depth alone, then the colour: only the nearest surface is left to pass the
        // depth test, so a transparent thing doesn't show its own far parts through itself.
        if (state.hidesItself) {
            glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
            DrawTriangles(item);
        }
        const GLboolean color = state.writesColor;
        glColorMask(color, color, color, color);
        DrawTriangles(item);
    }

private:
    void DrawTriangles(const DrawList::Item& item) {
        // With an index buffer bound, the pointer is an offset in bytes: a first corner of 6
        // becomes 24.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(item.count), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(item.first * sizeof(std::uint32_t)));
        // Counted for each call to GL, so a thing that hides itself counts twice.
        ++counts.calls;
        counts.triangles += static_cast<int>(item.count / 3);
    }

    // Of a rectangle in the world's X and Y.
    Area PixelsOf(const Rect& rect) const {
        // Projects a point at Z 0, divides by w for perspective, and takes -1 to 1 over to the
        // area's pixels. In an area 800 wide that begins at 0, -0.75 becomes 0.125 * 800 = 100.
        const auto pixel = [&](const glm::vec2& point) {
            const glm::vec4 place = m_facts.viewProjection * glm::vec4(point, 0, 1);
            return (glm::vec2(place) / place.w * 0.5f + 0.5f) *
                       glm::vec2(m_area.width, m_area.height) +
                   glm::vec2(m_area.x, m_area.y);
        };
        const glm::vec2 a = pixel(rect.Min()), b = pixel(rect.Max());
        // The projection may swap the two corners, so they are put in order first. Edges are
        // rounded, not sizes, so neighbours keep a common edge: 10.4 to 20.4 and 20.4 to 30.4
        // become 10 to 20 and 20 to 30.
        const glm::ivec2 low(glm::round(glm::min(a, b))), high(glm::round(glm::max(a, b)));
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }

    // Held by reference: the facts must outlive the pass.
    const PictureFacts& m_facts;
    Area m_area;
    unsigned m_corners;
};

// The meshes' triangles of the present picture.
unsigned Send(const std::vector<std::uint32_t>& corners) {
    // One buffer serves all pictures. Each call replaces its contents, so the corners of an
    // earlier picture are gone once the next is sent.
    static GpuObject buffer;
    if (!buffer.Name()) buffer.Make(GpuObject::Kind::Buffer);
    // Without this the binding below would be recorded in whichever vertex array was used last,
    // and change the indices that it draws with.
    glBindVertexArray(0);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffer.Name());
    glBufferData(GL_ELEMENT_ARRAY_BUFFER,
                 static_cast<GLsizeiptr>(corners.size() * sizeof(std::uint32_t)), corners.data(),
                 GL_STREAM_DRAW);
    return buffer.Name();
}

Area WholeArea(const glm::vec2& size) {
    return {0, 0, static_cast<int>(size.x), static_cast<int>(size.y)};
}

// Where a camera draws. One whose full-size rectangle is shifted fills its whole target: what comes
// into view on the other side is drawn too.
Area AreaOf(const Camera& camera) {
    const glm::vec2 size = camera.GetScreenSize();
    const Rect& view = camera.GetViewport();
    const Area whole = WholeArea(size);
    if (view.width >= 1 && view.height >= 1) return whole;
    // Edges are rounded as in PixelsOf, so cameras side by side leave no gap. On a width of 800, a
    // view from 0.5 to 1 gives 400 to 800; what reaches beyond the target is cut off.
    const glm::ivec2 low(glm::round(view.Min() * size)), high(glm::round(view.Max() * size));
    return Common(whole, {low.x, low.y, high.x - low.x, high.y - low.y});
}

// From the camera's viewport, where X and Y run from -1 to 1, to the area that is drawn.
glm::mat4 IntoArea(const Camera& camera, const Area& area) {
    // Where the area is exactly the viewport, scale is 1 and offset 0. A full-size view shifted to
    // x -0.5 draws into the whole target: low is 0, extent 1, and the offset is ((-0.5 - 0) * 2 +
    // 1) / 1 - 1 = -1, which puts the view's middle on the left edge. The area must not be empty,
    // since its extent divides; Draw sees to that.
    const glm::vec2 size = camera.GetScreenSize();
    const Rect& view = camera.GetViewport();
    const glm::vec2 low = glm::vec2(area.x, area.y) / size;
    const glm::vec2 extent = glm::vec2(area.width, area.height) / size;
    const glm::vec2 scale = view.Size() / extent;
    const glm::vec2 offset = ((view.Min() - low) * 2.0f + view.Size()) / extent - 1.0f;
    return glm::scale(glm::translate(glm::mat4(1), glm::vec3(offset, 0)), glm::vec3(scale, 1));
}

// glClear obeys the scissor and the write masks, which the last item drawn may have left closed.
// So the clip is set to the area, and each mask is opened before its buffer is cleared.
// ClearMode::Color clears colour and depth, Nothing clears neither, and other modes clear the
// depth.
void Clear(const Camera& camera, const Area& area) {
    glEnable(GL_SCISSOR_TEST);
    SetClip(area);
    GLbitfield what = 0;
    if (camera.GetClearMode() == ClearMode::Color) {
        const Color& color = camera.GetBackground();
        glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
        glClearColor(color.r, color.g, color.b, color.a);
        what |= GL_COLOR_BUFFER_BIT;
    }
    if (camera.GetClearMode() != ClearMode::Nothing) {
        glDepthMask(GL_TRUE);
        what |= GL_DEPTH_BUFFER_BIT;
    }
    if (what) glClear(what);
}

// The projection comes with IntoArea already in it, so that the shaders and the clip rectangles in
// PixelsOf agree about where things land.
PictureFacts FactsOf(const Camera& camera, const glm::mat4& projection) {
    const Transform& place = camera.GetTransform();
    PictureFacts facts;
    facts.number = ++pictureNumber;
    facts.viewProjection = projection * camera.GetView();
    facts.viewDirection = place.Forward();
    // An orthographic camera sees everything from the same direction: from far away.
    facts.cameraPosition = camera.IsOrthographic()
                               ? place.GetPosition() - facts.viewDirection * 10000.0f
                               : place.GetPosition();
    // Warm light comes from the viewer's upper left, wherever the viewer goes.
    facts.lightDirection =
        glm::normalize(place.Up() * 0.75f - place.Right() * 0.45f - place.Forward() * 0.6f);
    facts.size = camera.GetScreenSize();
    facts.time = static_cast<float>(Clock::Time());
    return facts;
}

void DrawObjects(const Camera& camera, const Area& area) {
    const glm::mat4 projection = IntoArea(camera, area) * camera.GetProjection();
    DrawList list(camera, projection);
    // A copy, since asking a canvas for its picture may change what there is.
    static std::vector<CanvasSource*> spare;
    // Takes the storage of the last call to save an allocation. While it is out, `spare` is empty,
    // so a drawing started from within GetBatch gets a list of its own instead of changing this
    // one.
    std::vector<CanvasSource*> canvases = std::exchange(spare, {});
    canvases = CanvasSource::All();
    for (CanvasSource* canvas : canvases) {
        // A canvas without a camera of its own is drawn by each camera that sees its layer.
        const Camera* only = canvas->GetCanvasCamera();
        if (only && only != &camera) continue;
        if (!camera.Sees(canvas->GetCanvasTransform().GetObject().GetLayer())) continue;
        if (const CanvasBatch* batch = canvas->GetBatch()) list.AddCanvas(*canvas, *batch);
    }
    spare = std::move(canvases);
    for (Renderer* renderer : Renderer::All())
        if (renderer->IsActive() && camera.Sees(renderer->GetObject().GetLayer()))
            renderer->Gather(list);

    const PictureFacts facts = FactsOf(camera, projection);
    // The corners are sent after everything has been gathered, since gathering makes the list grow
    // and the items point into it by number.
    Pass pass(facts, area, Send(list.Corners()));
    for (const DrawList::Item* item : list.Sort()) pass.Draw(*item);
}

// A picture goes through the material to where it belongs.
void Apply(const Material& material, const RenderTexture& picture, const RenderTexture* target,
           const glm::vec2& size) {
    static CanvasBatch quad;
    // The square is built on the first call and kept. Its corners lie half a unit around the
    // middle.
    if (quad.Runs().empty())
        quad.AddQuad(nullptr, nullptr, {},
                     {{{{-0.5f, -0.5f, 0}, {0, 0}},
                       {{-0.5f, 0.5f, 0}, {0, 1}},
                       {{0.5f, 0.5f, 0}, {1, 1}},
                       {{0.5f, -0.5f, 0}, {1, 0}}}});
    // Before the Pass, whose constructor reads the corner that this sets.
    BindTarget(target);
    PictureFacts facts;
    facts.number = ++pictureNumber;
    facts.size = size;
    facts.time = static_cast<float>(Clock::Time());
    CanvasBatch::Run run;
    // Shared pointers without an owner: they point at the picture and the material but never
    // delete them. Both belong to the caller and must last until the drawing below has been
    // issued.
    run.texture = std::shared_ptr<const Texture>(std::shared_ptr<void>(), &picture);
    const std::shared_ptr<const Material> borrowed(std::shared_ptr<void>(), &material);
    Pass(facts, WholeArea(size)).Draw({0, 0, 0, borrowed, 0, 0, 6, glm::mat4(1), &quad, &run});
}

// In the order of the components, which is the order the effects are applied in. Inactive
// components and effects that give no material are left out, so an empty list means the plain way
// of drawing.
std::vector<std::shared_ptr<Material>> EffectsOf(const Camera& camera) {
    std::vector<std::shared_ptr<Material>> materials;
    for (Component* component : camera.GetObject().AllComponents())
        if (auto* effect = dynamic_cast<ICameraEffect*>(component); effect && component->IsActive())
            if (auto material = effect->GetEffectMaterial())
                materials.push_back(std::move(material));
    return materials;
}

// Like a camera's plain picture, but finished in a texture first and put through the effects.
void DrawThrough(const std::vector<std::shared_ptr<Material>>& effects, const Camera& camera,
                 const Area& area, const RenderTexture* target) {
    const glm::vec2 size = camera.GetScreenSize();
    const auto make = [&](int samples) {
        return std::make_unique<RenderTexture>(static_cast<int>(size.x), static_cast<int>(size.y),
                                               samples);
    };
    // Its edges are as smooth as without effects.
    BindTarget(target);
    // GL answers for the framebuffer that is bound, hence the target is bound first.
    GLint samples = 0;
    glGetIntegerv(GL_SAMPLES, &samples);
    // This texture stands in for the target until the effects are through.
    auto picture = make(samples);
    // What earlier cameras left there is a part of it.
    if (camera.GetClearMode() != ClearMode::Color || area != WholeArea(size)) {
        const auto before = make(1);
        before->TakeOver(target);
        // Copied by drawing instead of directly, as `before` has one sample and the picture may
        // have several. A camera that clears its whole target with a colour would wipe all of this
        // out, so it skips the copy.
        Apply(Material("Effects/Copy"), *before, picture.get(), size);
    }
    BindTarget(picture.get());
    Clear(camera, area);
    DrawObjects(camera, area);
    picture->Finish();
    // All but the last effect go into a new texture, which becomes the input of the next; the last
    // one writes to the target. With three effects the loop runs twice, with one not at all. The
    // list must not be empty.
    for (std::size_t i = 0; i + 1 < effects.size(); ++i) {
        auto next = make(1);
        Apply(*effects[i], *picture, next.get(), size);
        picture = std::move(next);
    }
    Apply(*effects.back(), *picture, target, size);
}

}  // namespace

void Painter::Draw(const Camera& camera) {
    if (!GpuObject::CanDraw()) return;
    // A camera's own target comes first; `screen` is null for the window or the texture of
    // TakeScreenPicture.
    const RenderTexture* target = camera.GetTarget() ? camera.GetTarget().get() : screen;
    const Area area = AreaOf(camera);
    // An empty area shows nothing, and IntoArea would divide by its size.
    if (area.width == 0 || area.height == 0) return;

    const auto effects = EffectsOf(camera);
    if (effects.empty()) {
        BindTarget(target);
        Clear(camera, area);
        DrawObjects(camera, area);
    } else {
        DrawThrough(effects, camera, area, target);
    }
    if (target) target->Finish();
    // Leaves the screen bound again, with the matching corner, for whatever draws next.
    BindTarget(screen);
}

void Painter::DrawFrame() {
    if (!GpuObject::CanDraw()) return;
    counts = {};
    // What no camera covers would show what an earlier frame left there.
    BindTarget(screen);
    // An open scissor and a full colour mask, or the clear would miss parts of the screen.
    glDisable(GL_SCISSOR_TEST);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    for (const Ref<Camera>& camera : Camera::Active()) Draw(*camera);

    // Kept between frames; CollectOverlay empties it before it is filled.
    static CanvasBatch overlay;
    CollectOverlay(overlay);
    if (overlay.Runs().empty()) return;
    // Listeners ran in between and may have left another target bound.
    BindTarget(screen);
    PictureFacts facts;
    facts.number = ++pictureNumber;
    facts.size = {Application::ScreenWidth(), Application::ScreenHeight()};
    // Pixels to GL's range with Y upwards: 0 becomes -1 and the full width 1. Z 0 lies in the
    // middle of the depth range.
    facts.viewProjection = glm::orthoLH_NO(0.0f, facts.size.x, 0.0f, facts.size.y, -1.0f, 1.0f);
    glDisable(GL_SCISSOR_TEST);
    glDepthMask(GL_TRUE);
    // The depth of the cameras' things is thrown away, so that it can't hide the overlay.
    glClear(GL_DEPTH_BUFFER_BIT);
    Pass pass(facts, WholeArea(facts.size));
    const auto plain = DrawList::PlainMaterial();
    // Runs are drawn in the order they were collected, without sorting, so later ones lie on top.
    // Runs without a material, as Overlay makes them, take the plain one.
    for (const CanvasBatch::Run& run : overlay.Runs())
        pass.Draw({0, 0, 0, run.material ? run.material : plain, 0, run.first, run.count,
                   glm::mat4(1), &overlay, &run});
}

std::shared_ptr<Texture> Painter::TakeScreenPicture() {
    if (!GpuObject::CanDraw()) return nullptr;
    const RenderTexture picture(Application::ScreenWidth(), Application::ScreenHeight(), 4);
    // While this is set, DrawFrame draws the cameras without a target and the overlay into the
    // picture. It must be null again before the picture goes out of scope. The frame also starts
    // the counts anew, so LastCounts then tells of this one.
    screen = &picture;
    Guarded("drawing a picture of the screen", [] { DrawFrame(); });
    screen = nullptr;
    picture.Finish();
    return picture.Read(false);
}

void Painter::ForgetPictures() {
    if (!GpuObject::CanDraw()) return;
    // A driver that draws in software works on several pictures at once, and frees what one of them
    // needed only when another takes its place. So some empty ones go through all these places.
    constexpr int Places = 8;
    BindTarget(nullptr);
    // Clears obey scissor and masks, so these are opened to reach the whole picture.
    glDisable(GL_SCISSOR_TEST);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glDepthMask(GL_TRUE);
    for (int i = 0; i < Places; ++i) {
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        // Hands each empty picture to the driver before the next one begins.
        glFlush();
    }
}

// A reference to the running counts: they change as soon as more is drawn, so copy them to keep
// them.
const Painter::Counts& Painter::LastCounts() {
    return counts;
}

}  // namespace engine
