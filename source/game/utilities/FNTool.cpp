/*
 * Turns points between the screen, the interface and the level, reads and writes colours and
 * vectors as text, and changes the look of meshes and images. The functions keep no state of their
 * own and ask for cameras, canvas and materials at the time of the call. The two text readers
 * share one path: InBrackets cuts out the numbers, ReadNumbers checks and converts them, and the
 * caller logs and takes a default when that gives nothing.
 */
#include "game/utilities/FNTool.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <optional>

#include "core/document/NumberText.h"
#include "core/utilities/Random.h"
#include "engine/animation/Animation.h"
#include "engine/object/World.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/scenes/GameMainController.h"

namespace game {
namespace {

// A little more than one step of 255, which is about 0.0039, so shares one step apart still count
// as the same and those two steps apart don't.
constexpr float SameColor = 0.004f;
// What SetImageAlpha puts in place of zero or less; about one step of 255.
constexpr float LeastAlpha = 0.004f;

// As many numbers as asked for, parted by commas.
template <std::size_t N>
std::optional<std::array<float, N>> ReadNumbers(std::string_view text) {
    std::array<float, N> numbers{};
    for (std::size_t i = 0; i < N; ++i) {
        const std::size_t comma = text.find(',');
        // A comma has to follow each number but the last. With N = 3, "1,2" stops at the second
        // number, which has none, and "1,2,3,4" at the third, which has one.
        if ((comma == std::string_view::npos) != (i == N - 1)) return std::nullopt;
        const auto number = ParseNumber<float>(text.substr(0, comma));
        if (!number) return std::nullopt;
        numbers[i] = *number;
        // Without a comma the rest is dropped, because npos + 1 would wrap to 0 and leave the text
        // as it was.
        text.remove_prefix(comma == std::string_view::npos ? text.size() : comma + 1);
    }
    return numbers;
}

// What stands between the first brackets; empty without any.
std::string_view InBrackets(std::string_view text) {
    const std::size_t open = text.find('(');
    const std::size_t close = text.find(')');
    // A closing bracket ahead of the opening one would make the length below wrap round.
    if (open == std::string_view::npos || close == std::string_view::npos || close < open)
        return {};
    // In "RGBA(1,0,0,1)" the brackets stand at 4 and 12, which leaves the seven characters between
    // them.
    return text.substr(open + 1, close - open - 1);
}

// Without a mesh renderer the list is empty, so the loops in SetColor and SetOpacity do nothing.
std::vector<std::shared_ptr<Material>> MaterialsOf(const SceneObject& object) {
    const Ref<MeshRenderer> renderer = object.GetComponent<MeshRenderer>();
    return renderer ? renderer->GetMaterials() : std::vector<std::shared_ptr<Material>>();
}

}  // namespace

glm::vec3 FNTool::GetScreenToUIWorldPos(const glm::vec3& screenPos) {
    const Ref<Camera> camera = GameMainController::UICamera();
    return camera ? camera->ScreenToWorld(screenPos) : screenPos;
}

glm::vec3 FNTool::GetUIToScreenPos(const glm::vec3& uiPos) {
    const Ref<Camera> camera = GameMainController::UICamera();
    return camera ? camera->WorldToScreen(uiPos) : uiPos;
}

glm::vec3 FNTool::GetSceneToScreenPos(const glm::vec3& scenePos) {
    const Ref<Camera> camera = Camera::Main();
    return camera ? camera->WorldToScreen(scenePos) : scenePos;
}

glm::vec3 FNTool::GetSceneToUIWorldPos(const glm::vec3& scenePos) {
    glm::vec3 place = GetScreenToUIWorldPos(GetSceneToScreenPos(scenePos));
    // The depth came from the main camera and means nothing to the interface, so it is dropped.
    place.z = 0;
    return place;
}

glm::vec2 FNTool::GetSceneSize(float z) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return {0, 0};
    // ScreenToWorld wants the distance from the camera, not the world's z, so a point at that z is
    // measured first.
    const float depth = camera->WorldToScreen({0, 0, z}).z;
    const glm::vec2 lower = camera->ScreenToWorld({0, 0, depth});
    const glm::vec2 upper = camera->ScreenToWorld({camera->GetScreenSize(), depth});
    // A turned camera can put the upper corner at the smaller coordinate; the size stays positive.
    return glm::abs(upper - lower);
}

glm::vec2 FNTool::GetWindowSize() {
    const Ref<Canvas> canvas = World::FindComponent<Canvas>();
    // A canvas whose transform isn't a RectTransform gives zero, just like no canvas.
    const auto* rect = canvas ? dynamic_cast<RectTransform*>(&canvas->GetTransform()) : nullptr;
    return rect ? rect->GetSize() : glm::vec2(0);
}

Color FNTool::Color1To255(const Color& color) {
    // 0.5 gives 127.5, which becomes 128. Shares outside 0 to 1 aren't cut off.
    const auto whole = [](float share) { return std::nearbyint(share * 255); };
    return {whole(color.r), whole(color.g), whole(color.b), whole(color.a)};
}

bool FNTool::ColorEqual(const Color& a, const Color& b) {
    const auto isSame = [](float x, float y) { return std::abs(x - y) <= SameColor; };
    return isSame(a.r, b.r) && isSame(a.g, b.g) && isSame(a.b, b.b);
}

FNColorType FNTool::ColorType(const Color& color) {
    // Written in steps of 255 and turned into shares for the comparison. One step off still
    // matches: (250, 1, 255) is Powder, while (249, 0, 255) is None.
    static const struct {
        Color color;
        FNColorType type;
    } families[] = {
        {{255, 0, 0}, FNColorType::Red},      {{251, 0, 255}, FNColorType::Powder},
        {{93, 0, 255}, FNColorType::Purple},  {{0, 86, 255}, FNColorType::Blue},
        {{0, 255, 149}, FNColorType::Young},  {{104, 255, 0}, FNColorType::Green},
        {{255, 237, 0}, FNColorType::Yellow}, {{255, 121, 0}, FNColorType::Orange},
    };
    if (color.a == 0) return FNColorType::None;
    for (const auto& family : families)
        if (ColorEqual(color, Color255To1(family.color))) return family.type;
    return FNColorType::None;
}

Color FNTool::StringToColor(std::string_view text) {
    // An empty text gives white without a message, unlike one that can't be read.
    if (text.empty()) return Color::White;
    if (const auto numbers = ReadNumbers<4>(InBrackets(text)))
        return {(*numbers)[0], (*numbers)[1], (*numbers)[2], (*numbers)[3]};
    Console::Error(fmt::format("\"{}\" is no colour; white is taken.", text));
    return Color::White;
}

void FNTool::SetColor(SceneObject& object, const Color& color) {
    for (const auto& material : MaterialsOf(object)) material->SetColor(color);
}

void FNTool::SetOpacity(SceneObject& object, std::string_view property, float opacity) {
    // The colour is read first so that its red, green and blue stay as they are.
    for (const auto& material : MaterialsOf(object))
        material->SetColor(property, material->GetColor(property).WithAlpha(opacity));
}

void FNTool::SetImageOpacity(Image* image, float opacity) {
    if (image) image->SetColor(image->GetColor().WithAlpha(opacity));
}

void FNTool::SetImageOpacity(SceneObject& object, float opacity) {
    SetImageOpacity(object.GetComponent<Image>().Get(), opacity);
}

void FNTool::SetImageAlpha(Image* image, float alpha) {
    if (!image) return Console::Error("找不到图片");
    // A tiny alpha above zero, such as 0.001, passes unchanged, and so does one above 1.
    SetImageOpacity(image, alpha > 0 ? alpha : LeastAlpha);
}

void FNTool::SetMaterialAlpha(Material& material, float alpha) {
    material.SetColor(material.GetColor().WithAlpha(std::clamp(alpha, 0.0f, 1.0f)));
}

std::shared_ptr<Sprite> FNTool::TextureToSprite(std::shared_ptr<Texture> texture) {
    return texture ? std::make_shared<Sprite>(std::move(texture)) : nullptr;
}

std::shared_ptr<Sprite> FNTool::GetSprite(const std::string& path) {
    std::error_code problem;
    // With an error code, trouble on the way to the file counts as no file instead of throwing.
    if (!std::filesystem::is_regular_file(path, problem)) return nullptr;
    return TextureToSprite(Texture::ReadFile(path));
}

void FNTool::SetImageSprite(Image* image, const std::string& path, const glm::vec2& box) {
    if (!image) return;
    const auto sprite = GetSprite(path);
    if (!sprite) return;
    image->SetSprite(sprite);
    const glm::vec2 picture = sprite->GetRect().Size();
    // The smaller ratio fits both sides: a picture of 200 by 100 in a box of 100 by 100 takes 0.5
    // and becomes 100 by 50. A picture smaller than the box is enlarged.
    image->GetRectTransform().SetSize(picture * std::min(box.x / picture.x, box.y / picture.y));
}

void FNTool::RemoveAllChildren(SceneObject& object) {
    // A copy of the list, so the loop doesn't depend on what Destroy does to the object's own.
    const std::vector<Transform*> children = object.GetTransform().GetChildren();
    for (Transform* child : children)
        if (child->GetObject().IsActive()) child->GetObject().Destroy();
}

Ref<SceneObject> FNTool::GetGameobjectInChildren(SceneObject& object, std::string_view name) {
    // Compared before the search, so the object is found whether or not it is active.
    if (object.GetName() == name) return &object;
    for (const Ref<Transform>& place : object.GetComponentsInChildren<Transform>())
        if (place->GetName() == name) return &place->GetObject();
    return nullptr;
}

void FNTool::PlayParticle(SceneObject& object) {
    for (const auto& system : object.GetComponentsInChildren<ParticleSystem>()) system->Play();
}

void FNTool::StopParticle(SceneObject& object) {
    for (const auto& system : object.GetComponentsInChildren<ParticleSystem>()) system->Stop();
}

float FNTool::GetAnimLength(const SceneObject& object, std::string_view clip) {
    const Ref<Animation> animation = object.GetComponent<Animation>();
    const auto found = animation ? animation->GetClip(clip) : nullptr;
    return found ? found->GetLength() : 0;
}

std::string FNTool::Vector3ToString(const glm::vec3& vector) {
    return fmt::format("({}, {}, {})", vector.x, vector.y, vector.z);
}

glm::vec3 FNTool::CreateVecotr3(std::string_view text) {
    if (text.empty()) return {0, 0, 0};
    if (const auto numbers = ReadNumbers<3>(InBrackets(text)))
        return {(*numbers)[0], (*numbers)[1], (*numbers)[2]};
    Console::Error(fmt::format("\"{}\" is no place; zero is taken.", text));
    return {0, 0, 0};
}

std::string FNTool::DateToStirng(Date date) {
    // Rounds down also before 1970, so the time left over stays between 0 and 24 hours.
    const auto day = std::chrono::floor<std::chrono::days>(date);
    const std::chrono::year_month_day calendar(day);
    const std::chrono::hh_mm_ss time(std::chrono::floor<std::chrono::seconds>(date - day));
    // The numbers aren't padded with zeros: five past seven ends in 7时5分0秒.
    return fmt::format("{}年{}月{}日{}时{}分{}秒", static_cast<int>(calendar.year()),
                       static_cast<unsigned>(calendar.month()),
                       static_cast<unsigned>(calendar.day()), time.hours().count(),
                       time.minutes().count(), time.seconds().count());
}

std::int64_t FNTool::GetTime() {
    return std::chrono::floor<std::chrono::seconds>(Clock::Now()).time_since_epoch().count();
}

int FNTool::RandomByWeight(const std::vector<int>& weights) {
    int sum = 0;
    for (const int weight : weights) sum += weight;
    int drawn = Random::Range(0, sum);
    // Takes weights off the drawn number until it falls below zero. With {1, 3} the sum is 4: a 0
    // ends at index 0, while 1, 2 and 3 end at index 1. A weight of 0 takes nothing off, so its
    // index isn't drawn.
    for (std::size_t i = 0; i < weights.size(); ++i)
        if ((drawn -= weights[i]) < 0) return static_cast<int>(i);
    return 0;
}

bool FNTool::RandomBool() {
    return Random::Range(0.0f, 2.0f) >= 1;
}

}  // namespace game
