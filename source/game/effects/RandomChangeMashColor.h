#pragma once

#include <vector>

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "game/effects/MatProperty.h"

namespace engine {
class Material;
class MeshRenderer;
}  // namespace engine

namespace game {

// Gives the meshes on the object and below it a new colour every now and then.
class RandomChangeMashColor : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

private:
    Routine ChangeColors();
    Color PickColor() const;
    // The one that is changed; without a name when the material has none of them.
    static MatProperty FindColor(const Material& material);

    bool m_RandomSameColor = true;
    float m_Time = 1.5f;
    std::vector<Color> m_Colors;
    std::vector<Ref<MeshRenderer>> m_RenderList;
};

}  // namespace game
