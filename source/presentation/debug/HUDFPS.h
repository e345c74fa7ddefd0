#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/ui/RectTransform.h"
#include "presentation/debug/FrameRate.h"

namespace game {

// A little window over the game with the frames a second, green while there are enough.
class HUDFPS : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override { m_rate.CountFrame(); }
    void OnDisable() override;

    // In pixels from the upper left corner of the screen.
    Rect startRect{10, 10, 75, 50};
    bool updateColor = true;
    bool allowDrag = true;
    // Seconds between two readings.
    float frequency = 0.5f;
    int nbDecimal = 1;
    // The last reading.
    std::string sFPS;
    Color color;

private:
    Routine Read();
    void Draw();

    FrameRate m_rate;
};

}  // namespace game
