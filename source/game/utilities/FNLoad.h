#pragma once

#include <memory>
#include <string>

#include "core/Namespace.h"
#include "engine/object/SceneObject.h"
#include "engine/render/Camera.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

// Puts templates into the level, pictures onto the interface, and what cameras see into textures.
// What is missing is logged and gives none.
class FNLoad {
public:
    // At a place of the world.
    static Ref<SceneObject> LoadSceneObject(const std::string& path, const glm::vec3& position);
    // Below a parent, which may be none: where the template stands in the world, or with the
    // template's own place in the parent.
    static Ref<SceneObject> LoadSceneObject(const std::string& path, Transform* parent,
                                            bool keepTemplatePlace);
    static Ref<SceneObject> LoadSceneObject(const std::string& path, Transform* parent,
                                            const glm::vec3& localPosition);

    // The component on the new object itself.
    template <class T>
    static Ref<T> Load(const std::string& path, Transform* parent) {
        const Ref<SceneObject> object = LoadSceneObject(path, parent, true);
        return object ? object->GetComponent<T>() : nullptr;
    }
    // The component on the new object or below it.
    template <class T>
    static Ref<T> LoadResource(const std::string& path, Transform* parent, bool keepTemplatePlace) {
        const Ref<SceneObject> object = LoadSceneObject(path, parent, keepTemplatePlace);
        return object ? object->GetComponentInChildren<T>() : nullptr;
    }
    template <class T>
    static Ref<T> LoadResource(const std::string& path, const glm::vec3& position) {
        const Ref<SceneObject> object = LoadSceneObject(path, position);
        return object ? object->GetComponentInChildren<T>() : nullptr;
    }

    // Pictures by their name in the folder "sprite".
    static std::shared_ptr<Sprite> LoadSprite(const std::string& name);
    static void SetSprite(Image& image, const std::string& name, bool nativeSize);

    // Pictures of what a camera sees; the main one, where none is given.
    static std::shared_ptr<Texture> GetScreenShot(float ratio);
    // A band in the middle, of full height, as wide as asked for on a screen of 768 lines.
    static std::shared_ptr<Texture> GetScreenShotWithWidth(int width, Ref<Camera> camera,
                                                           bool hasAlpha);
    static std::shared_ptr<Texture> GetScreenShotWithRect(const Rect& rect, Ref<Camera> camera,
                                                          bool hasAlpha);
    // With smooth edges, cut out of the whole screen.
    static std::shared_ptr<Texture> GetScreenShotWithRectaa(const Rect& rect, Ref<Camera> camera);
    // Writes a PNG into the folder of temporary files and gives its path; empty when that failed.
    static std::string SaveTexture(const std::string& fileName, const Texture& texture);
};

}  // namespace game
