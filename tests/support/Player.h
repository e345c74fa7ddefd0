#pragma once

#include <string>
#include <vector>

#include <glm/vec2.hpp>

#include "engine/object/SceneObject.h"

// Plays in a test as a child does: with fingers on the screen, through the same input as on a
// device. Whatever covers an object gets its taps. Every movement takes frames; none is drawn.
class Player {
public:
    // A place to touch: an object, by name or by a path of names, or a point of the canvas, 768
    // units high, counted from its lower left corner. An object that isn't shown raises an error.
    struct Place {
        Place(const char* object) : pixel(MiddleOf(object)) {}
        Place(const std::string& object) : pixel(MiddleOf(object)) {}
        Place(const engine::SceneObject& object) : pixel(MiddleOf(object)) {}
        Place(const glm::vec2& canvasPoint);
        glm::vec2 pixel;
    };

    static void Tap(const Place& place);
    // Stays down for that long before it is lifted.
    static void Hold(const Place& place, float seconds);
    // Moves at an even speed, and rests for a frame before it lets go.
    static void Drag(const Place& from, const Place& to, float seconds = 0.5f);
    // Lets go while moving.
    static void Swipe(const Place& from, const Place& to, float seconds = 0.2f);
    // Two fingers beside the place, whose gap goes from one width to the other, in units of the
    // canvas.
    static void Pinch(const Place& place, float fromGap, float toGap, float seconds = 0.5f);

    // Single steps, for what must happen in between. Each takes a frame.
    static void PutDown(const Place& place, int finger = 0);
    static void MoveTo(const Place& place, int finger = 0);
    static void Lift(int finger = 0);
    static void Wait(float seconds);

    // What a tap there would reach; none beside the interface.
    static engine::Ref<engine::SceneObject> Under(const Place& place);
    // The texts on the screen, the lowest first, and whether one of them contains the words.
    static std::vector<std::string> Texts();
    static bool Reads(const std::string& words);

private:
    static glm::vec2 MiddleOf(const std::string& object);
    static glm::vec2 MiddleOf(const engine::SceneObject& object);
};
