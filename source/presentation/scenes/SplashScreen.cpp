/*
 * Shows the segments in turn while the queue has tasks, then raises m_finished. Starting prepares
 * the camera and the optional effect once, runs ShowPictures beside the queue and lets the queue
 * go. For a blend, ShowPictures captures the old picture and notes the time of the switch, and
 * OnFrame feeds the time since then to the material. A null m_processor means that there is no
 * blending.
 */
#include "presentation/scenes/SplashScreen.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/logging/CoreLogger.h"
#include "engine/routine/Clock.h"

namespace game {

SplashScreen::SplashScreen() : m_loggerModule(CoreLogger::RegisterModule("SplashScreen")) {}

void SplashScreen::Describe(Fields& fields) {
    TaskQueue::Describe(fields);
    fields("autoFit", autoFit);
    fields("segments", segments);
    fields("cyclic", cyclic);
    fields("transition", transition);
}

void SplashScreen::SetUp() {
    // Both OnFirstFrame and ManualStart come here, and only the first call does the work.
    if (std::exchange(m_isSetUp, true)) return;
    m_renderer = GetComponent<SpriteRenderer>();
    const Transform* parent = GetTransform().GetParent();
    // With a parent the search starts there, so a camera beside this object is found as well as
    // one below it.
    const SceneObject& searched = parent ? parent->GetObject() : GetObject();
    m_camera = searched.GetComponentInChildren<Camera>();
    if (!m_camera) m_camera = &SceneObject::Create("Splash_Camera").AddComponent<Camera>();
    m_camera->SetOrthographic(true);
    m_camera->GetTransform().SetPosition({0, 0, -1});
    // The copy is taken once the camera is set up, and before a processor is added to it here.
    m_capture = std::make_unique<CaptureCamera>(m_camera);
    if (!transition.effect) return;
    m_processor = m_camera->GetComponent<ShaderProcessor>();
    if (!m_processor) m_processor = &m_camera->GetObject().AddComponent<ShaderProcessor>();
    // The values below go into a copy, so the shared effect material keeps its own.
    m_processor->material = transition.effect->Copy();
    m_processor->material->SetTexture("_tex1", m_capture->Texture());
    m_processor->material->SetFloat("_startTime", 0);
    m_processor->material->SetFloat("_endTime", transition.duration);
    // Starting at the end time means that no blend is under way until the first switch.
    m_processor->material->SetFloat("_now", transition.duration);
}

void SplashScreen::OnFirstFrame() {
    SetUp();
    if (autoStart) ManualStart();
}

void SplashScreen::OnFrame() {
    if (m_processor && m_switchTime > 0)
        m_processor->material->SetFloat("_now", static_cast<float>(Clock::Time() - m_switchTime));
}

void SplashScreen::ManualStart() {
    // The owner may start it before its first frame, which then starts it once more.
    SetUp();
    // Nothing sets m_isShowing back, so a later start reaches only the queue.
    if (!m_isShowing) StartRoutine(ShowPictures());
    TaskQueue::ManualStart();
}

// Returns the seconds to wait, 0 if the picture did not change. With an effect the wait covers the
// blend: a delay of 1 and a duration of 2 give 2.
float SplashScreen::SetSprite(const SplashScreenSegment& segment) {
    if (!m_renderer || m_renderer->GetSprite() == segment.sprite) return 0;
    CoreLogger::LogDebug(m_loggerModule, "setting new sprite");
    m_renderer->SetSprite(segment.sprite);
    // The view takes half the height, so a sprite 10 units high gives 5 and fills it from top to
    // bottom.
    if (autoFit && segment.sprite) m_camera->SetHalfHeight(segment.sprite->GetSize().y / 2);
    return m_processor ? std::max(segment.delay, transition.duration) : segment.delay;
}

Routine SplashScreen::ShowPictures() {
    m_isShowing = true;
    // An empty renderer makes the first segment count as a change, and keeps the first round from
    // starting a blend.
    if (m_renderer) m_renderer->SetSprite(nullptr);
    const int tasks = Count();
    CoreLogger::LogDebug(m_loggerModule, fmt::format("starting with {} sprites and {} tasks...",
                                                     segments.size(), tasks));
    if (segments.empty()) {
        do co_yield FrameEnd;
        while (TasksPending());
        CoreLogger::LogDebug(m_loggerModule,
                             fmt::format("finished with 0 sprites and {} tasks", tasks));
        m_finished.Invoke();
        co_return;
    }
    int shown = 0;
    while (TasksPending()) {
        // The old picture has to be captured before SetSprite replaces it.
        if (m_processor) m_capture->Capture();
        if (m_renderer && m_renderer->GetSprite()) m_switchTime = Clock::Time();
        co_yield NextFrame;
        const float wait = SetSprite(segments[m_splashIndex]);
        co_yield Seconds(wait);
        ++shown;
        // Three segments give 0, 1, 2, 0 when cyclic and otherwise 0, 1, 2, 2. The early return
        // above keeps the size from being zero here.
        m_splashIndex = cyclic ? (m_splashIndex + 1) % segments.size()
                               : std::min(m_splashIndex + 1, segments.size() - 1);
    }
    CoreLogger::LogDebug(m_loggerModule,
                         fmt::format("done showing {} sprites out of {}, with {} tasks", shown,
                                     segments.size(), tasks));
    m_finished.Invoke();
}

}  // namespace game
