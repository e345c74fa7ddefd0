/*
 * Runs one change of scene as a single routine on an object that is kept across level loads.
 * Create puts up an overlay with a picture of the old scene; the first frame starts Switch, which
 * goes through the level "Empty", may wait for an advert, and then loads the scene that m_GameData
 * names. Signals from outside can hold the routine up: one asks it to keep the cover, the other
 * tells it that the advert is over. Scene status and touch are taken at the start and given back
 * at the end, or in OnDestroy if the end wasn't reached.
 */
#include "game/scenes/SceneSwitchControl.h"

#include "engine/device/Application.h"
#include "engine/device/Memory.h"
#include "engine/ioc/Injector.h"
#include "engine/object/Levels.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/render/Painter.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Clock.h"
#include "engine/ui/EventSystem.h"
#include "game/analytics/FNBehavior.h"
#include "game/data/GameData.h"
#include "game/scenes/GameMainController.h"

namespace game {
namespace {

// No scene may hold a child's game for longer, in seconds of real time.
constexpr double LongestKeep = 10;
// Minutes that must have been played before the first advert between scenes.
constexpr int AdvertFreeMinutes = 3;

}  // namespace

void SceneSwitchControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_OldScene", m_OldScene);
    fields("m_Cover", m_Cover);
}

void SceneSwitchControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(interstitialAdResultSignal);
    injector(locationManager);
    injector(m_GameData);
    injector(m_KeepSignal);
    injector(m_FishedSignal);
}

Ref<SceneSwitchControl> SceneSwitchControl::Create() {
    const auto source = Resources::Load<Template>("UI Scene Transition");
    if (source) {
        // The picture is taken before the overlay exists, so that the overlay isn't in it.
        const std::shared_ptr<Texture> picture = Painter::TakeScreenPicture();
        const auto control = World::Instantiate(*source).GetComponent<SceneSwitchControl>();
        if (!control || !control->m_OldScene) return control;
        // Without a picture the image's whole object goes. Switch therefore checks m_OldScene
        // before it uses it.
        if (picture)
            control->m_OldScene->SetTexture(picture);
        else
            control->m_OldScene->GetObject().Destroy();
        return control;
    }
    // The overlay is only to look at: the switch works without it.
    Console::Error("UI Scene Transition is null");
    return &SceneObject::Create("UI Scene Transition").AddComponent<SceneSwitchControl>();
}

void SceneSwitchControl::AddListeners() {
    interstitialAdResultSignal->AddListener(this, &SceneSwitchControl::OnInterstitialAdResutl);
}

void SceneSwitchControl::OnFirstFrame() {
    GameView::OnFirstFrame();
    StartRoutine(Switch());
}

void SceneSwitchControl::OnDestroy() {
    m_KeepSignal->RemoveListener(this, &SceneSwitchControl::OnKeepTransition);
    // Destroyed in the middle, by whatever: the player must be able to go on.
    const Ref<GameMainController> controller = GameMainController::Instance();
    // Once m_finished is set, the next switch may already have locked the touch, and a late
    // OnDestroy must not unlock it.
    if (!m_finished && controller) {
        GameMainController::SetSceneStaus(SceneStatus::Play);
        controller->SetTouchEnable(true);
    }
    GameView::OnDestroy();
}

Routine SceneSwitchControl::Switch() {
    GameMainController::ForgetScene();
    // The routine runs on through two level loads, so its object has to outlast them.
    GetObject().Persist();
    m_KeepSignal->AddListener(this, &SceneSwitchControl::OnKeepTransition);
    GameMainController::SetSceneStaus(SceneStatus::Ready);
    GameMainController::Instance()->SetTouchEnable(false);

    // Going through "Empty" lets ReleaseUnused run between the old level and the new one, so that
    // both needn't be in memory at once.
    Levels::Load("Empty");
    while (Levels::IsLoading()) co_yield FrameEnd;
    Resources::ReleaseUnused();
    Levels::Prepare(GameSceneIDExtensions::GetSceneName(m_GameData->CurSceneID()));
    co_yield Seconds(0.5);
    // The image goes first and the pictures are forgotten a frame later, when nothing here shows
    // them any more.
    if (m_OldScene) m_OldScene->GetObject().Destroy();
    co_yield NextFrame;
    Painter::ForgetPictures();
    Routine advert = ShowInterstitial();
    co_yield advert;
    co_yield Seconds(0.5);

    // The ID is asked for again, not kept from Prepare, so the one that counts is the one after
    // the advert.
    Levels::Load(GameSceneIDExtensions::GetSceneName(m_GameData->CurSceneID()));
    while (Levels::IsLoading()) co_yield FrameEnd;
    // The limit counts from the end of loading: loaded at 100.0, the scene is let go at 110.0 even
    // if the keep flag is still set.
    const double loaded = Clock::RealTime();
    while (m_OnKeepTransition && Clock::RealTime() - loaded < LongestKeep) co_yield FrameEnd;
    Resources::ReleaseUnused();
    co_yield FrameEnd;
    // Only now: the new scene has taken what it needed.
    Memory::GiveBack();

    // Half a centimetre in pixels, with 2.54 cm to the inch: 96 dpi gives 96 * 0.5 / 2.54 = 18.9,
    // cut to 18. A screen that reports no density counts as 96.
    const float dpi = Application::ScreenDpi() > 0 ? Application::ScreenDpi() : 96;
    EventSystem::SetDragThreshold(static_cast<int>(dpi * 0.5f / 2.54f));
    GameMainController::SetSceneStaus(SceneStatus::Play);
    // From here on the next switch may begin, also within the signal.
    m_finished = true;
    GameMainController::SetCurrentSwitch(nullptr);
    GameMainController::Instance()->SetTouchEnable(true);
    m_FishedSignal->Dispatch();
    Routine leaving = Dissolve();
    co_yield leaving;
    GetObject().Destroy();
}

Routine SceneSwitchControl::Dissolve() {
    constexpr float Time = 0.3f;
    // After 0.15 s the alpha is 1 - 0.15 / 0.3 = 0.5. Without a cover the loop doesn't start, and
    // Switch goes straight on to destroy the object.
    for (float passed = 0; m_Cover && passed < Time; passed += Clock::FrameTime()) {
        m_Cover->SetAlpha(1 - passed / Time);
        co_yield NextFrame;
    }
}

Routine SceneSwitchControl::ShowInterstitial() {
    const ApplicationLocation& location = ApplicationLocation::SceneTransitions;
    if (FNBehavior::GameDuration() < AdvertFreeMinutes || !locationManager ||
        !locationManager->IsReady(location))
        co_return;
    // Cleared before Show: cleared after it, an answer that came during the call would be lost and
    // the loop below would wait on.
    mIsInterstitlaAdClosed = false;
    Console::Warning("Test : Insterstitial Start !!!");
    // One that fails to show is over, too.
    locationManager->Show(location)
        .Then(this,
              [this](const LocationResult& result) {
                  // A success leaves the flag alone; OnInterstitialAdResutl ends the wait when the
                  // advert's result comes in.
                  if (!result.success) mIsInterstitlaAdClosed = true;
              })
        .OnFail(this, [this](const std::string&) { mIsInterstitlaAdClosed = true; });
    while (!mIsInterstitlaAdClosed) co_yield FrameEnd;
}

void SceneSwitchControl::OnInterstitialAdResutl(LocationResult result) {
    Console::Warning("Test : OnInterstitialAdResutl is : " + result.ToString());
    // Locations are compared by address, so a copy of one of these two wouldn't match and wouldn't
    // end the wait.
    if (result.location != &ApplicationLocation::Interstitial &&
        result.location != &ApplicationLocation::SceneTransitions)
        return;
    Console::Log("Test : Insterstitial End !!!");
    mIsInterstitlaAdClosed = true;
}

}  // namespace game
