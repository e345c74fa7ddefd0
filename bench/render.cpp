// What drawing costs on one core, without the driver's own work.
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/device/Window.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/Mesh.h"
#include "engine/render/Painter.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/Skinning.h"

using namespace engine;

namespace {

constexpr std::size_t VertexCount = 5000, BoneCount = 50;

// Like a person: most vertices follow one or two bones, some three or four.
std::shared_ptr<Mesh> MakePerson() {
    auto mesh = std::make_shared<Mesh>();
    for (std::uint32_t i = 0; i < VertexCount; ++i) {
        const auto at = static_cast<float>(i) / VertexCount;
        mesh->positions.push_back(
            {std::sin(at * 600) * 0.2f, at * 1.7f, std::cos(at * 600) * 0.2f});
        mesh->normals.push_back({std::sin(at * 600), 0, std::cos(at * 600)});
        const auto bone = [&](std::uint32_t k) {
            return static_cast<std::uint16_t>((i / 100 + k) % BoneCount);
        };
        const BoneShares kinds[] = {
            {{bone(0)}, {1}},
            {{bone(0), bone(1)}, {0.7f, 0.3f}},
            {{bone(0), bone(1)}, {0.5f, 0.5f}},
            {{bone(0), bone(1), bone(2), bone(3)}, {0.4f, 0.3f, 0.2f, 0.1f}}};
        mesh->boneShares.push_back(kinds[i % 4]);
        if (i >= 2) mesh->corners.insert(mesh->corners.end(), {i - 2, i - 1, i});
    }
    mesh->submeshes = {{0, static_cast<std::uint32_t>(mesh->corners.size())}};
    mesh->bindPoses.assign(BoneCount, glm::mat4(1));
    mesh->Changed();
    return mesh;
}

// Ten people of 5,000 vertices: under 1 ms.
void SkinTenPeople(benchmark::State& state) {
    const auto person = MakePerson();
    std::vector<MovingVertex> source(VertexCount), result(VertexCount);
    for (std::size_t i = 0; i < VertexCount; ++i)
        source[i] = {person->positions[i], person->normals[i]};
    const std::vector<glm::mat4> bones(BoneCount, glm::mat4(1.1f));
    for (auto _ : state) {
        for (int i = 0; i < 10; ++i) MoveByBones(source, person->boneShares, bones, result);
        benchmark::DoNotOptimize(result.data());
    }
}
BENCHMARK(SkinTenPeople)->Unit(benchmark::kMillisecond);

// A screen picture of 1024 x 768 as a PNG file: under 40 ms.
void EncodeScreenPicture(benchmark::State& state) {
    // Flat areas with soft shades, like what the game shows.
    Texture picture(1024, 768, {}, false);
    auto& pixels = picture.EditPixels();
    for (int i = 0; i < 1024 * 768; ++i) {
        const int x = i % 1024, y = i / 1024;
        const int shade = (x / 90 + y / 70) % 5 * 30 + (x * x + y * y) % 977 / 200;
        pixels[static_cast<std::size_t>(i)] =
            Color32(static_cast<std::uint8_t>(255 - shade), static_cast<std::uint8_t>(200 - y / 10),
                    static_cast<std::uint8_t>(210 + x / 30));
    }
    for (auto _ : state) benchmark::DoNotOptimize(picture.EncodePng());
}
BENCHMARK(EncodeScreenPicture)->Unit(benchmark::kMillisecond);

// A room with a moving doll in eight parts and sixty things: what a camera does before it draws.
void PrepareShowroom(benchmark::State& state) {
    Window window({"bench", 1024, 768, true});
    EngineOptions options;
    options.contentFolders = {PROJECT_FOLDER "/content"};
    Engine engine(options);
    auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    camera.GetTransform().SetPosition({0, 1, -4});
    const auto material = std::make_shared<Material>("Toon");
    std::vector<Ref<Transform>> bones;
    for (std::size_t i = 0; i < BoneCount; ++i)
        bones.push_back(
            &SceneObject::Create("Bone", i ? bones[i / 2].Get() : nullptr).GetTransform());
    const auto person = MakePerson();
    for (int i = 0; i < 8; ++i) {
        auto& part = SceneObject::Create("Part").AddComponent<SkinnedMeshRenderer>();
        part.SetMesh(person);
        part.SetMaterials({material});
        part.SetBones(bones);
    }
    const auto thing = Mesh::Quad();
    for (int i = 0; i < 60; ++i) {
        auto& one = SceneObject::Create("Thing").AddComponent<MeshRenderer>();
        one.SetMesh(thing);
        one.SetMaterials({material});
        one.GetTransform().SetPosition({i % 8 - 4, i / 8, 3});
    }
    for (auto _ : state) {
        bones[0]->Rotate({0, 1, 0});
        DrawList list(camera, camera.GetProjection());
        for (Renderer* renderer : Renderer::All())
            if (renderer->IsActive() && camera.Sees(renderer->GetObject().GetLayer()))
                renderer->Gather(list);
        benchmark::DoNotOptimize(list.Sort().data());
    }
}
BENCHMARK(PrepareShowroom)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
