/*
 * Declares a task queue that doubles as the splash screen of the boot. The queue decides how long
 * the show lasts, and the segments decide what is seen meanwhile. Pictures, order and effect are
 * plain fields, to be filled before the start, because the effect is read only once.
 */
#pragma once

#include <vector>

#include "core/tasks/TaskQueue.h"
#include "engine/render/SpriteRenderer.h"
#include "kernel/boot/ISplashScreen.h"
#include "presentation/scenes/TransitionKinds.h"

namespace game {

// Shows full-screen pictures one after another for as long as the tasks on its queue run, blended
// into each other if there is an effect for it.
class SplashScreen : public TaskQueue, public ISplashScreen {
public:
    struct SplashScreenSegment {
        std::shared_ptr<Sprite> sprite;
        // Seconds the picture stays at least; with an effect, the duration of the blend if that is
        // longer.
        float delay = 0;

        void Describe(Fields& fields) {
            fields("sprite", sprite);
            fields("delay", delay);
        }
    };
    struct Transition {
        // Null switches the pictures without a blend.
        std::shared_ptr<Material> effect;
        float duration = 2;

        void Describe(Fields& fields) {
            fields("effect", effect);
            fields("duration", duration);
        }
    };

    SplashScreen();
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;
    void OnFrame() override;
    ITaskQueue& Queue() override { return *this; }
    void ManualStart() override;

    bool TasksPending() const { return Count() > 0; }
    Event<>& Done() override { return m_finished; }

    bool autoFit = true;
    std::vector<SplashScreenSegment> segments;
    bool cyclic = false;
    Transition transition;

private:
    void SetUp();
    Routine ShowPictures();
    float SetSprite(const SplashScreenSegment& segment);

    Ref<Camera> m_camera;
    Ref<SpriteRenderer> m_renderer;
    std::unique_ptr<CaptureCamera> m_capture;
    Ref<ShaderProcessor> m_processor;
    std::size_t m_splashIndex = 0;
    // When the last picture began to be replaced; 0 until then, which keeps OnFrame from moving
    // the blend.
    double m_switchTime = 0;
    int m_loggerModule;
    bool m_isSetUp = false;
    bool m_isShowing = false;
    Event<> m_finished;
};

}  // namespace game
