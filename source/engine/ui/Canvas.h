#pragma once

#include <optional>
#include <vector>

#include "engine/render/Bounds.h"
#include "engine/render/CanvasBatch.h"
#include "engine/ui/RectTransform.h"

namespace engine {

class CanvasGroup;
class Graphic;
class RectMask;

// A sheet of the interface: it shows the graphics below its object, later ones over earlier ones.
// It belongs to an orthographic camera, whose picture it fills: 768 units high, as wide as the
// screen makes it, in the camera's own plane. Without such a camera it lies where its object does.
// A canvas below another one is only a part of it.
class Canvas : public Component, public CanvasSource {
public:
    static constexpr float Height = 768;

    void Describe(Fields& fields) override;
    void OnCreate() override;

    // The one that was set, else the nearest above the object.
    Ref<Camera> GetCamera() const;
    void SetCamera(Ref<Camera> camera);
    // Higher ones lie over lower ones.
    int GetOrder() const { return m_order; }
    void SetOrder(int order) { m_order = order; }
    // How many pixels of the screen a unit takes.
    float GetScaleFactor() const;

    // Fits the canvas to its camera. Runs by itself whenever that can have changed.
    void Place();
    // The topmost graphic that catches a pointer at this point of the screen; null if there is
    // none.
    Graphic* Hit(const glm::vec2& point);
    // The canvases that are shown, the topmost first.
    static std::vector<Canvas*> FromTop();

    const CanvasBatch* GetBatch() override;
    const Camera* GetCanvasCamera() const override { return GetCamera().Get(); }
    int GetCanvasOrder() const override { return m_order; }
    const Transform& GetCanvasTransform() const override { return GetTransform(); }

private:
    // What the canvas was last fitted to.
    struct Fit {
        std::uint32_t camera, place;
        float halfHeight, aspect;
        friend bool operator==(const Fit&, const Fit&) = default;
    };
    // An object whose group or mask holds for everything below it.
    struct Scope {
        int parent = -1;
        CanvasGroup* group = nullptr;
        RectMask* mask = nullptr;
        // As last drawn.
        float alpha = 1;
        std::optional<Rect> clip;
    };
    struct Part {
        Graphic* graphic;
        int scope = -1;
        // As last drawn.
        std::uint32_t version = 0, placeVersion = 0;
        bool enabled = false;
    };

    Canvas& Top() const;
    void Gather();
    void GatherBelow(SceneObject& object, int scope);
    bool Catches(const Part& part, const Ray& line) const;
    bool HaveScopesChanged();
    bool HavePartsChanged();
    void Draw();
    void DrawPart(const Part& part);
    glm::vec3 OnWholePixel(const glm::vec3& point) const;

    Ref<Camera> m_camera;
    int m_order = 0;
    std::optional<Fit> m_fit;

    // The tree below, as of that version.
    std::uint64_t m_treeVersion = 0;
    std::vector<Scope> m_scopes;  // parents first
    std::vector<Part> m_parts;    // in drawing order
    bool m_isOld = true;
    float m_drawnScale = 0;
    CanvasBatch m_batch;
    std::vector<BatchVertex> m_moved;
};

}  // namespace engine
