/*
 * Loads templates and sprites by path, and takes pictures of what a camera sees. The loaders
 * report a missing resource on the console and leave the scene as it was. The screenshot methods
 * differ in target size, region and smoothing, and all end in Capture, which lends the camera a
 * texture for one drawing. A picture can then go to SaveTexture, which writes it as a PNG.
 */
#include "game/utilities/FNLoad.h"

#include <algorithm>

#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/render/Sprite.h"
#include "engine/resource/Files.h"
#include "engine/resource/Resources.h"
#include "engine/ui/Image.h"

namespace game {
namespace {

std::shared_ptr<Template> Find(const std::string& path, const char* prefix) {
    auto source = Resources::Load<Template>(path);
    // The prefix only marks the message; it isn't part of the path that is loaded.
    if (!source) Console::Error(prefix + path + " is null");
    return source;
}

// Photos have smooth edges. Cut-out ones don't: theirs would take on the ground's colour.
int SamplesFor(bool hasAlpha) {
    return hasAlpha ? 1 : 4;
}

// Points the camera at a texture, draws once, and puts everything back.
std::shared_ptr<Texture> Capture(Ref<Camera> camera, int width, int height, int samples,
                                 const Rect& region, bool hasAlpha) {
    // No camera means the main one. If there is none either, or a side is below one pixel, the
    // result is null, which callers must expect.
    if (!camera) camera = Camera::Main();
    if (!camera || width < 1 || height < 1) return nullptr;
    const auto target = std::make_shared<RenderTexture>(width, height, samples);
    // The camera may already draw into a texture, so its former target is kept and restored rather
    // than cleared.
    const auto before = camera->GetTarget();
    camera->SetTarget(target);
    camera->Draw();
    camera->SetTarget(before);
    return target->Read(region, hasAlpha);
}

int ScreenWidth() {
    return Application::ScreenWidth();
}
int ScreenHeight() {
    return Application::ScreenHeight();
}

}  // namespace

Ref<SceneObject> FNLoad::LoadSceneObject(const std::string& path, const glm::vec3& position) {
    const auto source = Find(path, "FNLoad: ");
    if (!source) return nullptr;
    SceneObject& object = World::Instantiate(*source);
    object.GetTransform().SetPosition(position);
    return &object;
}

Ref<SceneObject> FNLoad::LoadSceneObject(const std::string& path, Transform* parent,
                                         bool keepTemplatePlace) {
    const auto source = Find(path, "");
    if (!source) return nullptr;
    // The parent is given at creation here; otherwise the object is made without one and attached
    // afterwards.
    if (keepTemplatePlace) return &World::Instantiate(*source, parent);
    SceneObject& object = World::Instantiate(*source);
    object.GetTransform().SetParent(parent);
    return &object;
}

Ref<SceneObject> FNLoad::LoadSceneObject(const std::string& path, Transform* parent,
                                         const glm::vec3& localPosition) {
    const Ref<SceneObject> object = LoadSceneObject(path, parent, false);
    // Set after attaching, since the position is relative to the parent.
    if (object) object->GetTransform().SetLocalPosition(localPosition);
    return object;
}

std::shared_ptr<Sprite> FNLoad::LoadSprite(const std::string& name) {
    return Resources::Load<Sprite>("sprite/" + name);
}

void FNLoad::SetSprite(Image& image, const std::string& name, bool nativeSize) {
    const auto sprite = LoadSprite(name);
    // On failure the image keeps the picture it had.
    if (!sprite) return Console::Error(name + " : not sprite");
    image.SetSprite(sprite);
    if (nativeSize) image.SetNativeSize();
}

std::shared_ptr<Texture> FNLoad::GetScreenShot(float ratio) {
    // Fractions are cut off: a ratio of 0.5 on 1920 by 1080 gives 960 by 540. A ratio so small
    // that a side becomes 0 yields null.
    const int width = static_cast<int>(static_cast<float>(ScreenWidth()) * ratio);
    const int height = static_cast<int>(static_cast<float>(ScreenHeight()) * ratio);
    return Capture(nullptr, width, height, 1,
                   {0, 0, static_cast<float>(width), static_cast<float>(height)}, false);
}

std::shared_ptr<Texture> FNLoad::GetScreenShotWithWidth(int width, Ref<Camera> camera,
                                                        bool hasAlpha) {
    const float height = static_cast<float>(ScreenHeight());
    // On a screen narrower than the band, all of it.
    const float band =
        std::min(static_cast<float>(static_cast<int>(static_cast<float>(width) * (height / 768))),
                 static_cast<float>(ScreenWidth()));
    // Centres the band. On 1920 by 1080 a width of 768 becomes 768 * 1080 / 768 = 1080 pixels,
    // with (1920 - 1080) / 2 = 420 left over on each side.
    const float left = (static_cast<float>(ScreenWidth()) - band) * 0.5f;
    return Capture(camera, ScreenWidth(), ScreenHeight(), SamplesFor(hasAlpha),
                   {left, 0, band, height}, hasAlpha);
}

std::shared_ptr<Texture> FNLoad::GetScreenShotWithRect(const Rect& rect, Ref<Camera> camera,
                                                       bool hasAlpha) {
    // The target is only as large as the rectangle, so the picture begins at its corner.
    return Capture(camera, static_cast<int>(rect.width), static_cast<int>(rect.height),
                   SamplesFor(hasAlpha), {0, 0, rect.width, rect.height}, hasAlpha);
}

std::shared_ptr<Texture> FNLoad::GetScreenShotWithRectaa(const Rect& rect, Ref<Camera> camera) {
    // Draws the whole screen and cuts the rectangle out, so its corner counts here, unlike in
    // GetScreenShotWithRect, which uses only its size.
    return Capture(camera, ScreenWidth(), ScreenHeight(), 4, rect, false);
}

std::string FNLoad::SaveTexture(const std::string& fileName, const Texture& texture) {
    const std::string path = (Application::Facts().cacheFolder / fileName).string();
    // An empty result means that the file wasn't written.
    return Files::Write(path, texture.EncodePng()) ? path : "";
}

}  // namespace game
