/*
 * Hands finger positions in pixels to Input and runs the frame loop between them, so that the game
 * meets a gesture frame by frame. A Place becomes a pixel when it is made, before the gesture
 * begins, so an object that moves meanwhile isn't followed. Where the frames fall matters: they
 * decide whether a finger still moves when it is lifted. Texts and Reads only look at the scene
 * and run no frame.
 */
#include "support/Player.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/routine/FrameLoop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Text.h"

using namespace engine;

namespace {

constexpr double FrameTime = 1.0 / 30;

// On a screen 1536 pixels high, a unit of the canvas is 2 pixels.
float PixelsPerUnit() {
    return static_cast<float>(Application::ScreenHeight()) / Canvas::Height;
}

void Step() {
    FrameLoop::Step(FrameTime, false);
}

// At least one frame, so even 0 seconds give the game a turn; 0.2 seconds make 6 frames, 0.5 make
// 15.
int FramesIn(float seconds) {
    return std::max(1, static_cast<int>(std::lround(seconds / FrameTime)));
}

// Runs no frame after the last movement. The caller chooses: Swipe lifts at once, so movement and
// lift fall into the same frame, while Drag lets frames pass first.
void Glide(const glm::vec2& from, const glm::vec2& to, float seconds) {
    const int frames = FramesIn(seconds);
    for (int i = 1; i <= frames; ++i) {
        Input::Move(0, from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
        if (i < frames) Step();
    }
}

bool IsSeen(const Text& text) {
    if (!text.IsActive() || text.GetColor().a <= 0 || text.GetText().empty()) return false;
    // Begins at the text itself, for a group at any height above can hide it.
    for (const Transform* place = &text.GetTransform(); place; place = place->GetParent())
        if (const auto group = place->GetComponent<CanvasGroup>(); group && group->GetAlpha() <= 0)
            return false;
    return !!text.GetComponentInParent<Canvas>();
}

}  // namespace

Player::Place::Place(const glm::vec2& canvasPoint) : pixel(canvasPoint * PixelsPerUnit()) {}

glm::vec2 Player::MiddleOf(const std::string& object) {
    const Ref<SceneObject> found = World::Find(object);
    if (!found) throw std::runtime_error("There is no \"" + object + "\" to be seen.");
    return MiddleOf(*found);
}

glm::vec2 Player::MiddleOf(const SceneObject& object) {
    const Transform& place = object.GetTransform();
    const Ref<Canvas> canvas = object.GetComponentInParent<Canvas>();
    const Ref<Camera> camera = canvas ? canvas->GetCamera() : Camera::Main();
    if (!camera) throw std::runtime_error("No camera shows \"" + object.GetName() + "\".");
    const auto* rect = dynamic_cast<const RectTransform*>(&place);
    // An object without a rectangle is touched at its origin.
    const glm::vec3 middle(rect ? rect->GetRect().Center() : glm::vec2(0), 0);
    return camera->WorldToScreen(place.ToWorld(middle));
}

void Player::Tap(const Place& place) {
    PutDown(place);
    Lift();
}

void Player::Hold(const Place& place, float seconds) {
    PutDown(place);
    Wait(seconds);
    Lift();
}

void Player::Drag(const Place& from, const Place& to, float seconds) {
    PutDown(from);
    Glide(from.pixel, to.pixel, seconds);
    // The first frame takes in the last movement; in the second the finger stands still.
    Step();
    Step();
    Lift();
}

void Player::Swipe(const Place& from, const Place& to, float seconds) {
    PutDown(from);
    Glide(from.pixel, to.pixel, seconds);
    Lift();
}

// Both fingers are set before the frame runs, so no frame sees just one of them moved. From 100 to
// 200 units in 0.5 seconds, the gap grows by about 6.7 in each of 15 frames.
void Player::Pinch(const Place& place, float fromGap, float toGap, float seconds) {
    const auto put = [&](float gap, void (*touch)(long long, const glm::vec2&)) {
        const glm::vec2 half(gap * 0.5f * PixelsPerUnit(), 0);
        touch(0, place.pixel - half);
        touch(1, place.pixel + half);
        Step();
    };
    put(fromGap, Input::PutDown);
    const int frames = FramesIn(seconds);
    for (int i = 1; i <= frames; ++i)
        put(fromGap + (toGap - fromGap) * static_cast<float>(i) / static_cast<float>(frames),
            Input::Move);
    Input::Lift(0);
    Input::Lift(1);
    Step();
}

void Player::PutDown(const Place& place, int finger) {
    Input::PutDown(finger, place.pixel);
    Step();
}

void Player::MoveTo(const Place& place, int finger) {
    Input::Move(finger, place.pixel);
    Step();
}

void Player::Lift(int finger) {
    Input::Lift(finger);
    Step();
}

void Player::Wait(float seconds) {
    for (int i = FramesIn(seconds); i > 0; --i) Step();
}

Ref<SceneObject> Player::Under(const Place& place) {
    return EventSystem::Hit(place.pixel);
}

std::vector<std::string> Player::Texts() {
    std::vector<std::string> texts;
    for (const Ref<Text>& text : World::FindComponents<Text>())
        if (IsSeen(*text)) texts.push_back(text->GetText());
    return texts;
}

bool Player::Reads(const std::string& words) {
    const auto texts = Texts();
    return std::any_of(texts.begin(), texts.end(), [&](const std::string& text) {
        return text.find(words) != std::string::npos;
    });
}
