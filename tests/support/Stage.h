#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/RectTransform.h"

// An engine with a camera for the interface, its canvas and nothing else, on a screen of 1024 x 768
// pixels: a unit of the canvas is a pixel.
class Stage {
public:
    explicit Stage(engine::EngineOptions options = {});

    engine::RectTransform& Canvas() const { return *m_canvas; }
    // A new object on the canvas, or below another; its middle is counted from the parent's.
    engine::SceneObject& Add(const std::string& name, const engine::Rect& place,
                             engine::SceneObject* parent = nullptr) const;

private:
    engine::Engine m_engine;
    engine::RectTransform* m_canvas = nullptr;
};
