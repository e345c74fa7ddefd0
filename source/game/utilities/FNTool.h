#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "core/document/DataElement.h"
#include "engine/device/Console.h"
#include "engine/object/Enums.h"
#include "engine/object/SceneObject.h"
#include "engine/object/Types.h"
#include "engine/routine/Clock.h"
#include "game/data/DressColors.h"
#include "game/utilities/FNInput.h"
#include "game/utilities/GameServices.h"

namespace engine {
class Image;
class Material;
class Sprite;
class Texture;
}  // namespace engine

namespace game {

// Small helpers that every scene uses. Screen points count in pixels from the lower left corner,
// with the distance from the camera as their z.
class FNTool {
public:
    // Between the screen, the interface's camera and the level's main camera. Without the camera
    // the point comes back as it was.
    static glm::vec3 GetScreenToUIWorldPos(const glm::vec3& screenPos);
    static glm::vec3 GetUIToScreenPos(const glm::vec3& uiPos);
    static glm::vec3 GetSceneToScreenPos(const glm::vec3& scenePos);
    // The place of the interface that covers a point of the level, at z = 0.
    static glm::vec3 GetSceneToUIWorldPos(const glm::vec3& scenePos);
    // How much the main camera shows at that depth of the world, in its units.
    static glm::vec2 GetSceneSize(float z);
    // The size of the interface, in its own units.
    static glm::vec2 GetWindowSize();

    static Color Color255To1(const Color& color) {
        return {color.r / 255, color.g / 255, color.b / 255, color.a / 255};
    }
    static Color Color255To1(float r, float g, float b, float a) {
        return Color255To1(Color(r, g, b, a));
    }
    // In whole numbers, halves to the even one.
    static Color Color1To255(const Color& color);
    // As good as equal; whatever their alpha.
    static bool ColorEqual(const Color& a, const Color& b);
    // None for a clear colour, and for one of no family.
    static FNColorType ColorType(const Color& color);
    // Reads "RGBA(r, g, b, a)"; white for anything else.
    static Color StringToColor(std::string_view text);

    // On the object's own mesh: the main colour, or the alpha of one of its colours.
    static void SetColor(SceneObject& object, const Color& color);
    static void SetOpacity(SceneObject& object, std::string_view property, float opacity);
    static void SetImageOpacity(Image* image, float opacity);
    static void SetImageOpacity(SceneObject& object, float opacity);
    // Never quite clear.
    static void SetImageAlpha(Image* image, float alpha);
    static void SetMaterialAlpha(Material& material, float alpha);

    // All of the texture.
    static std::shared_ptr<Sprite> TextureToSprite(std::shared_ptr<Texture> texture);
    // From a PNG or JPEG file anywhere on the device; none where there is none.
    static std::shared_ptr<Sprite> GetSprite(const std::string& path);
    // The same on an image, as large as the box allows without distortion.
    static void SetImageSprite(Image* image, const std::string& path, const glm::vec2& box);

    // Those that are active, at the end of the frame.
    static void RemoveAllChildren(SceneObject& object);
    // The object itself or an active one below it.
    static Ref<SceneObject> GetGameobjectInChildren(SceneObject& object, std::string_view name);
    static void PlayParticle(SceneObject& object);
    static void StopParticle(SceneObject& object);
    template <class T>
    static void DestroyObject(const Ref<T>& object) {
        if (object) object->Destroy();
    }
    // Of the clip of that name, or the object's own; 0 without one.
    static float GetAnimLength(const SceneObject& object, std::string_view clip = {});

    static std::string Vector3ToString(const glm::vec3& vector);
    // Reads "(x, y, z)"; zero for anything else.
    static glm::vec3 CreateVecotr3(std::string_view text);
    static std::string DateToStirng(Date date);
    // Whole seconds since 1970.
    static std::int64_t GetTime();

    // An index, the more often the greater its weight; 0 when there is no weight at all.
    static int RandomByWeight(const std::vector<int>& weights);
    static bool RandomBool();
    // The value of that name. An unknown one is logged, and gives the enum's 0.
    template <class T>
    static T GetEnmu(std::string_view name) {
        if (const auto value = ParseEnum<T>(name)) return *value;
        Console::Error(NameOf<T>() + " has no value \"" + std::string(name) + "\".");
        return T{};
    }
    template <class T>
    static T TrunEnum(std::string_view name) {
        return GetEnmu<T>(name);
    }
    // Whether it is an object with such a key.
    static bool JSContainsKey(const DataElement& json, const std::string& key) {
        return json.ContainsKey(key);
    }
    // The game isn't played with keys.
    static bool GetKeyDown(Key key) { return FNInput::GetKeyDown(key); }
    // What the game's context binds to the class.
    template <class T>
    static Ref<T> GetInstance() {
        return FindGameService<T>();
    }
};

}  // namespace game
