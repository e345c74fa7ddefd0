#pragma once

#include <memory>
#include <vector>

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class MeshRenderer;
class Sprite;
class Text;
}  // namespace engine

namespace game {

// Shows and hides another object in turns.
class UIAutoActive : public Component {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void OnFirstFrame() override;
    void OnFrame() override;
    // Hidden, it stays so.
    void ShowEffect(bool show);

private:
    float timeDuration = 1, delayTime = 0;
    Ref<SceneObject> targetAnimObj;
    double timeRecord = 0;  // when it is due
    bool stopEffect = false;
};

// Shows pictures on the object's image one after the other, also while the game's clock stands.
class SpriteAnimaton : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override { StopRoutine(m_Coroutine); }

private:
    Routine Play(double speed);

    float m_Time = 1;  // for all of them
    std::vector<std::shared_ptr<Sprite>> m_Sprites;
    std::size_t m_Index = 1;
    RoutineHandle m_Coroutine;
};

// Gives the meshes on the object and below it a new colour every now and then.
class RandomChangeMashColor : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

private:
    Routine ChangeColors();
    Color PickColor() const;

    bool m_RandomSameColor = true;
    float m_Time = 1.5f;
    std::vector<Color> m_Colors;
    std::vector<Ref<MeshRenderer>> m_RenderList;
};

// Underlines the object's text with as many strokes as fit below it.
class TextUnderLine : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;

private:
    Ref<Text> underlineText;
};

// Turns its object about its own axes.
class FNRotate : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

    float speed = 2;  // degrees a second
    bool m_Rotate_X = false, m_Rotate_Y = false, m_Rotate_Z = false;
};

}  // namespace game
