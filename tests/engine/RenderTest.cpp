/*
 * Tests the renderer end to end: small scenes are built in a hidden window, a camera draws them,
 * and single pixels of the picture are compared with colours worked out by hand. Other tests look
 * at results that need no picture, such as baked meshes, gathered triangles or loaded files. The
 * fixture gives each test an engine, one camera, a content folder of its own and a record of all
 * console lines written after the engine started. Broken content is judged by that record together
 * with what the loading calls return. Files have to be written through the fixture before they are
 * loaded.
 */
#include <GLES3/gl3.h>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <imgui.h>

#include "engine/Engine.h"
#include "engine/device/Console.h"
#include "engine/device/Window.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/DeveloperWindows.h"
#include "engine/render/DrawList.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Model.h"
#include "engine/render/Overlay.h"
#include "engine/render/Painter.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/resource/Resources.h"
#include "support/ContentFolder.h"
#include "support/Folders.h"

using namespace engine;
using testing::HasSubstr;

namespace {

constexpr int Width = 1024, Height = 768;
const Color32 Red(255, 0, 0), Green(0, 255, 0), Blue(0, 0, 255), Black(0, 0, 0);

void ExpectNear(const glm::vec3& found, const glm::vec3& expected, float error = 0.001f) {
    for (int axis = 0; axis < 3; ++axis)
        EXPECT_NEAR(found[axis], expected[axis], error) << "axis " << axis;
}

// A model file from its description and what its one buffer holds.
std::string MakeGlb(std::string json, const std::vector<float>& numbers) {
    // Copies the number's bytes as they lie in memory, which gives the little-endian words of the
    // format on a little-endian machine.
    const auto word = [](std::size_t value) {
        const auto number = static_cast<std::uint32_t>(value);
        return std::string(reinterpret_cast<const char*>(&number), 4);
    };
    // Parts of the file must fill whole groups of four bytes, and JSON may end in spaces: 29
    // characters become (29 + 3) / 4 * 4 = 32.
    json.resize((json.size() + 3) / 4 * 4, ' ');
    const std::size_t size = numbers.size() * sizeof(float);
    // The 28 bytes are the header of 12 and two part headers of 8 each. The tag of the second part
    // gets its length spelled out, because its zero byte would otherwise end the string.
    return "glTF" + word(2) + word(28 + json.size() + size) + word(json.size()) + "JSON" + json +
           word(size) + std::string("BIN\0", 4) +
           std::string(reinterpret_cast<const char*>(numbers.data()), size);
}

// A hidden window, the game's shaders and a folder for files of the test.
class RenderTest : public testing::Test {
protected:
    // Runs after all members are built, so lines that the engine writes while it starts aren't in
    // the messages.
    RenderTest() {
        Console::Written().Add(
            [this](LineKind, const std::string& line) { messages += line + "\n"; });
        Resources::SetFolders(Options().contentFolders);
        camera = &MakeCamera();
    }
    // The listener holds a pointer to this fixture. It has to go before the members do, or a line
    // written while the engine shuts down would be added to a string that no longer exists.
    ~RenderTest() override { Console::Written().Clear(); }

    // Also called while the engine member is being built, so it may use only members that are
    // declared before the engine.
    EngineOptions Options() const {
        EngineOptions options;
        options.contentFolders = {projectFolder + "/content/*", folder.path};
        return options;
    }
    // Sets the folders again after each file, so that one written in the middle of a test can be
    // loaded by its name.
    void Write(const std::string& name, const std::string& text) {
        folder.Add(name, text);
        Resources::SetFolders(Options().contentFolders);
    }

    // The near plane lies far behind the camera, so that things at or behind its own position are
    // drawn too, like a canvas at z = 0 or a sprite at z = -1.
    static Camera& MakeCamera() {
        auto& made = SceneObject::Create("Camera").AddComponent<Camera>();
        made.SetOrthographic(true);
        made.SetNear(-100);
        return made;
    }
    // A square of one plain colour.
    static MeshRenderer& MakeSquare(const Color32& color, const glm::vec3& position, float size) {
        // The material goes on before the colour, because the colour of a renderer is that of its
        // material. Each square gets a material of its own, so recolouring one leaves the others
        // alone.
        auto& square = SceneObject::Create("Square").AddComponent<MeshRenderer>();
        square.SetMesh(Mesh::Quad());
        square.SetMaterial(std::make_shared<Material>("Background"));
        square.SetColor(color.ToColor());
        square.GetTransform().SetPosition(position);
        square.GetTransform().SetLocalScale(glm::vec3(size));
        return square;
    }
    // What the camera shows at a point of the screen.
    Color32 ColorAt(const glm::vec2& point) {
        // Draws anew on each call, so changes made between two calls show without a frame in
        // between. The target has the window's size, which keeps points from WorldToScreen valid
        // for it. It is taken off again so that later conversions go by the window; the pixel is
        // read through the pointer held here.
        const auto target = std::make_shared<RenderTexture>(Width, Height);
        camera->SetTarget(target);
        camera->Draw();
        camera->SetTarget(nullptr);
        return target->Read({point.x, point.y, 1, 1}, true)->GetPixels()[0];
    }

    // The order of these members matters: the engine's options name the folder's path, so the
    // folder must exist first, and the window opens before the engine starts. They go away in the
    // opposite order.
    ContentFolder folder;
    Window window{{"test", Width, Height, true}};
    Engine engine{Options()};
    std::string messages;
    Camera* camera;
};

}  // namespace

TEST_F(RenderTest, ConvertsBetweenWorldScreenAndViewport) {
    // Half of a vertical field of 60 degrees: 10 * tan(30°) is about 5.77 units. As pixels are
    // square, the same distance to the right ends 384 pixels from the middle, at 512 + 384 = 896.
    const float edge = 10 * std::tan(glm::radians(30.0f));  // upper edge at distance 10
    struct Case {
        bool orthographic;
        Rect viewport;
        glm::vec3 world, screen;
    };
    const Case cases[] = {
        {false, {0, 0, 1, 1}, {0, 0, 10}, {512, 384, 10}},
        {false, {0, 0, 1, 1}, {edge, edge, 10}, {896, 768, 10}},
        {false, {-300 / 1024.0f, 0, 1, 1}, {0, 0, 10}, {212, 384, 10}},
        {false, {0.5f, 0, 0.5f, 1}, {0, edge, 10}, {768, 768, 10}},
        {true, {0, 0, 1, 1}, {1, -5, 7}, {588.8f, 0, 7}},
        // The interface lies in its camera's own plane, and partly behind it.
        {true, {0, 0, 1, 1}, {-1, 5, 0}, {435.2f, 768, 0}},
        {true, {-0.25f, 0.5f, 1, 1}, {0, 0, -3}, {256, 768, -3}},
    };
    // Each case runs there and back. Screen points count from the lower left corner and carry the
    // distance from the camera as z. A viewport that starts outside the screen moves the picture
    // without squeezing it: -300 / 1024 puts the middle at 512 - 300 = 212.
    for (const Case& one : cases) {
        camera->SetOrthographic(one.orthographic);
        camera->SetViewport(one.viewport);
        ExpectNear(camera->WorldToScreen(one.world), one.screen, 0.01f);
        ExpectNear(camera->ScreenToWorld(one.screen), one.world);
        ExpectNear(camera->ViewportToWorld(camera->WorldToViewport(one.world)), one.world);
        // The ray is asked for the point nearest to the world position. Only if the ray passes
        // through that position do the two agree, which holds for a direction of length one.
        const Ray ray = camera->ScreenToRay(glm::vec2(one.screen));
        ExpectNear(ray.At(glm::dot(one.world - ray.origin, ray.direction)), one.world);
    }
    // A camera that looks the other way has its right at the level's left.
    camera->SetOrthographic(false);
    camera->SetViewport({0, 0, 1, 1});
    camera->GetTransform().SetPosition({0, 0, 10});
    // From z = 10 the turned camera looks back at the origin, which is again 10 away, so the edge
    // computed above still fits.
    camera->GetTransform().SetAngles({0, 180, 0});
    ExpectNear(camera->WorldToScreen({-edge, 0, 0}), {896, 384, 10}, 0.01f);
    // With a target, its pixels are the screen.
    camera->SetTarget(std::make_shared<RenderTexture>(200, 100));
    ExpectNear(camera->WorldToScreen({0, 0, 0}), {100, 50, 10}, 0.01f);
}

TEST_F(RenderTest, DrawsWhereItConverts) {
    // Small enough that a point 40 pixels beside its middle is already outside: in the
    // orthographic view 0.2 units are about 15 pixels, in perspective at this distance fewer.
    MakeSquare(Green, {1, 2, 20}, 0.2f);
    for (const bool orthographic : {true, false}) {
        camera->SetOrthographic(orthographic);
        for (const Rect& viewport :
             {Rect{0, 0, 1, 1}, Rect{-0.3f, 0, 1, 1}, Rect{0.25f, 0.5f, 0.5f, 0.5f}}) {
            camera->SetViewport(viewport);
            // Ties the two halves together: the conversion says where the square should be, and
            // the drawn picture has to agree for each viewport and both projections.
            const glm::vec2 point(camera->WorldToScreen({1, 2, 20}));
            EXPECT_EQ(ColorAt(point), Green) << viewport.x;
            EXPECT_EQ(ColorAt(point + glm::vec2(40, 0)), Black) << viewport.x;
        }
    }
    // What a shifted picture leaves free on the right shows more of the level.
    camera->SetOrthographic(true);
    camera->SetViewport({-0.3f, 0, 1, 1});
    MakeSquare(Blue, {8, 0, 20}, 2);
    // Without the shift x = 8 would lie at 512 + 614 = 1126, beyond the 1024 columns. Moved by 0.3
    // * 1024 = 307 pixels it comes to about 819, in the strip that the shifted picture would
    // otherwise leave empty.
    EXPECT_EQ(ColorAt({512 - 307 + 8 * 76.8f, 384}), Blue);
}

// No frame passes between these pictures, so anything the renderer remembers about a square must
// be renewed as soon as colour, place, texture or activity changes.
TEST_F(RenderTest, PicturesTakenInAFrameShowTheLatestChange) {
    MeshRenderer& square = MakeSquare(Red, {0, 0, 5}, 2);
    EXPECT_EQ(ColorAt({512, 384}), Red);
    square.SetColor(Color(0, 1, 0));
    EXPECT_EQ(ColorAt({512, 384}), Green);
    // Three units are 3 * 76.8 = 230 pixels, the offset used for the points below.
    square.GetTransform().SetPosition({3, 0, 5});
    EXPECT_EQ(ColorAt({512, 384}), Black);
    const auto texture = std::make_shared<Texture>(1, 1, Blue);
    square.GetMaterial()->SetTexture(texture);
    // The colour is multiplied with the texture. Left green, it would turn the blue texel black.
    square.SetColor(Color::White);
    EXPECT_EQ(ColorAt({512 + 230, 384}), Blue);
    // Written pixels show when they are uploaded.
    texture->SetPixels({Green});
    EXPECT_EQ(ColorAt({512 + 230, 384}), Blue);
    texture->Upload();
    EXPECT_EQ(ColorAt({512 + 230, 384}), Green);
    square.GetObject().SetActive(false);
    EXPECT_EQ(ColorAt({512 + 230, 384}), Black);
    // Nobody told the camera to clear with alpha until now.
    camera->SetBackground(Color(1, 1, 1, 0));
    EXPECT_EQ(ColorAt({5, 5}), Color32(255, 255, 255, 0));
}

TEST_F(RenderTest, RowsBeginAtTheLowerEdge) {
    Texture texture(2, 3);
    // Only the upper right pixel is see-through. It gives the file an alpha channel to keep, and
    // the points checked below stay in the left column to avoid it.
    texture.SetPixels({Red, Red, Green, Green, Blue, Color32(0, 0, 255, 100)});
    // Writing and reading may both turn the rows around, so this proves only that they agree with
    // each other. Which row is the lower one is settled by the drawn sprite below.
    const auto read = Texture::Decode(texture.EncodePng(), "copy");
    ASSERT_TRUE(read);
    EXPECT_EQ(read->GetPixels(), texture.GetPixels());
    EXPECT_TRUE(read->HasAlpha());
    // The first row of a PNG file is the upper one.
    const std::string png = texture.EncodePng();
    Write("stripes.png", png);
    const auto sprite = Resources::Load<Sprite>("stripes");
    ASSERT_TRUE(sprite);
    auto& renderer = SceneObject::Create("Sprite").AddComponent<SpriteRenderer>();
    renderer.SetSprite(sprite);
    // At one pixel per unit each texel becomes 76.8 screen pixels wide and high. The middles of
    // the left column are then 38 pixels left of the centre, one row below it, at it and one row
    // above it.
    sprite->SetPixelsPerUnit(1);
    // Without this, neighbouring texels would blend and the colours would no longer be exact.
    sprite->GetTexture()->SetFilter(TextureFilter::Point);
    EXPECT_EQ(ColorAt({512 - 38, 384 - 76}), Red);
    EXPECT_EQ(ColorAt({512 - 38, 384}), Green);
    EXPECT_EQ(ColorAt({512 - 38, 384 + 76}), Blue);
    // Also after the driver has got them.
    EXPECT_EQ(sprite->GetTexture()->GetPixels(), texture.GetPixels());
    // With two pixels to a row, index 2 is the left one of the middle row.
    sprite->GetTexture()->EditPixels()[2] = Blue;
    sprite->GetTexture()->Upload();
    EXPECT_EQ(ColorAt({512 - 38, 384}), Blue);
    EXPECT_EQ(sprite->GetTexture()->GetPixels()[2], Blue);

    // Opaque pictures stay so, and a part may reach over the edge.
    const auto target = std::make_shared<RenderTexture>(4, 4, 4);
    camera->SetTarget(target);
    camera->SetBackground(Color(0, 0, 1, 0));
    // No layer is drawn, so the target holds nothing but the background.
    camera->SetLayers(0);
    camera->Draw();
    // Of the four pixels asked for only (3, 3) lies in the 4 x 4 target; the other three come back
    // black instead of failing. Read without alpha, the background's alpha of 0 is dropped as
    // well.
    const auto part = target->Read({3, 3, 2, 2}, false);
    EXPECT_EQ(part->GetPixels(), (std::vector<Color32>{Blue, Black, Black, Black}));
    EXPECT_FALSE(Texture::Decode(part->EncodePng(), "copy")->HasAlpha());
}

TEST_F(RenderTest, SkinsFollowBonesByName) {
    auto mesh = std::make_shared<Mesh>();
    mesh->positions = {{0, 0, 0}, {0, 1, 0}, {0, 2, 0}};
    mesh->boneShares = {BoneShares{{0}, {1}}, BoneShares{{0, 1}, {0.5f, 0.5f}},
                        BoneShares{{2}, {1}}};
    // With bind poses that change nothing, a vertex simply moves along with its bones, which keeps
    // the sums below easy.
    mesh->bindPoses.assign(3, glm::mat4(1));
    mesh->blendShapes = {{"smile", {{0, 0, 1}, {}, {}}, {}}};
    mesh->Changed();
    const auto makeBones = [](std::initializer_list<const char*> names) {
        std::vector<Ref<Transform>> bones;
        for (const char* name : names) bones.push_back(&SceneObject::Create(name).GetTransform());
        return bones;
    };
    auto& skin = SceneObject::Create("Skin").AddComponent<SkinnedMeshRenderer>();
    skin.SetMesh(mesh);
    const auto own = makeBones({"hip", "knee", "veil"});
    skin.SetBones(own);
    own[2]->SetPosition({0, 0, 3});

    const auto others = makeBones({"knee", "toe", "hip"});
    others[0]->SetPosition({4, 0, 0});
    others[2]->SetPosition({2, 0, 0});
    // Bones are matched by name and not by place in the list: hip and knee are found at other
    // indices, toe is left unused, and veil has no partner, so the skin keeps its own bone and a
    // message names it.
    skin.BindTo(others);
    EXPECT_EQ(skin.GetBones(), (std::vector<Ref<Transform>>{others[2], others[0], own[2]}));
    EXPECT_THAT(messages, HasSubstr("veil"));
    skin.SetBlendShapeWeight(0, 50);
    // There is no shape 7. The call is ignored, and reading that weight gives 0.
    skin.SetBlendShapeWeight(7, 50);
    EXPECT_EQ(skin.GetBlendShapeWeight(0), 50);
    EXPECT_EQ(skin.GetBlendShapeWeight(7), 0);

    // Baked around the skin's own object, without its scale.
    skin.GetTransform().SetPosition({1, 0, 0});
    skin.GetTransform().SetLocalScale(glm::vec3(5));
    // The bones stand at x = 2 (hip), x = 4 (knee) and z = 3 (veil), and the skin's own x = 1 is
    // taken off. The first vertex is at 2 - 1 = 1, with half of the smile in z. The second lies
    // halfway between hip and knee: (2 + 4) / 2 - 1 = 2.
    auto baked = skin.Bake();
    ExpectNear(baked->positions[0], {1, 0, 0.5f});
    ExpectNear(baked->positions[1], {2, 1, 0});
    ExpectNear(baked->positions[2], {-1, 2, 3});
    // Moving a bone shows in the next bake without telling the skin: 0 - 1 = -1.
    others[2]->SetPosition({0, 0, 0});
    ExpectNear(skin.Bake()->positions[0], {-1, 0, 0.5f});
    // The bounds are in the world and follow the bones, not the skin's own place or scale: x = 2
    // and y = 1 from the second vertex, y = 2 and z = 3 from the third.
    ExpectNear(skin.GetBounds().max, {2, 2, 3});
}

TEST_F(RenderTest, MaterialsAreSharedUntilWrittenThroughARenderer) {
    Write("Shop/silk.material.json",
          R"({"shader": "Background", "color": "#FF0000", "_Weight": 2.5,
              "input": {"name": "Input_Selection", "textures": ["Shop/a", "Shop/b"]}})");
    Write("Shop/b.png", Texture(1, 1, Blue).EncodePng());
    const auto silk = Resources::Load<Material>("Shop/silk");
    ASSERT_TRUE(silk);
    EXPECT_EQ(silk->GetFloat("_Weight"), 2.5f);
    MeshRenderer& first = MakeSquare(Red, {}, 1);
    MeshRenderer& second = MakeSquare(Red, {}, 1);
    // This replaces the materials that came with the squares, so from here both show the colour of
    // the file.
    for (MeshRenderer* renderer : {&first, &second}) renderer->SetMaterials({silk});
    // Asking a renderer for its material gives it a copy of the shared one, and writing goes to
    // that copy. Reading the colour through the renderer makes no copy.
    first.GetMaterial()->SetColor(Color(0, 1, 0));
    EXPECT_EQ(silk->GetColor(), Color(1, 0, 0));
    EXPECT_EQ(second.GetColor(), Color(1, 0, 0));
    EXPECT_EQ(first.GetColor(), Color(0, 1, 0));
    // The copy is made once; a second one would lose what was written to the first.
    EXPECT_EQ(first.GetMaterial(), first.GetMaterial());

    // The copy of an object starts alike and goes its own way.
    auto copy = World::Instantiate(first.GetObject()).GetComponent<MeshRenderer>();
    EXPECT_EQ(copy->GetColor(), Color(0, 1, 0));
    first.SetColor(Color(0, 0, 1));
    EXPECT_EQ(copy->GetColor(), Color(0, 1, 0));

    // One that the game made and still holds is the renderer's own from the beginning.
    const auto water = std::make_shared<Material>("CUSTOM/Toon/Transparent");
    second.SetMaterials({silk, water});
    EXPECT_EQ(second.GetMaterial(1), water);

    // The float named in the file's input part picks one of the listed textures. The value 2
    // stands for the second, Shop/b, whose single pixel is blue. The choice takes effect when the
    // textures are built.
    silk->SetFloat("Input_Selection", 2);
    silk->BuildTextures();
    ASSERT_TRUE(silk->GetTexture());
    EXPECT_EQ(silk->GetTexture()->GetPixels()[0], Blue);
}

TEST_F(RenderTest, ColorsComeOutAsTheyWereMixed) {
    MeshRenderer& square = MakeSquare(Red, {0, 0, 5}, 2);
    // Puts a fresh material on the same square each time, so no property is left over from the
    // colour shown before. The last one stays on the square and can be changed further.
    const auto show = [&](const char* shader, const char* property, const Color& color) {
        auto material = std::make_shared<Material>(shader);
        material->SetColor(property, color);
        square.SetMaterial(material);
        return ColorAt({512, 384});
    };
    // In the light a surface has exactly its own colour.
    const Color32 pink(255, 143, 184);
    EXPECT_EQ(show("Toon", "_Color", pink.ToColor()), pink);
    // The lightest of the skin tones shows skin as it is, the darkest less than half as bright.
    const char* skin = "CUSTOM/Surface/Rim Wrapped Light";
    const Color32 white(255, 255, 255);
    EXPECT_EQ(show(skin, "_Color", Color32(155, 155, 155).ToColor()), white);
    EXPECT_EQ(show(skin, "_Color", Color32(120, 102, 92).ToColor()), Color32(165, 125, 105));
    // A dye gives its hue to what isn't white, as far as its alpha says.
    // (Hair has a light of its own on top.)
    const char* dyed = "Toon";
    const auto grey = std::make_shared<Texture>(1, 1, Color32(102, 102, 102));
    // Without a texture the surface is white, and a dye leaves white as it is, even at full alpha.
    EXPECT_EQ(show(dyed, "_Discolor", Color(1, 0, 0, 1)), white);
    square.GetMaterial()->SetTexture(grey);
    EXPECT_EQ(ColorAt({512, 384}), Color32(204, 0, 0));
    // At alpha 0 the dye does nothing, and the grey of the texture comes through unchanged.
    square.GetMaterial()->SetColor("_Discolor", Color(1, 0, 0, 0));
    EXPECT_EQ(ColorAt({512, 384}), Color32(102, 102, 102));
    // See-through things mix with what lies behind.
    EXPECT_EQ(show("CUSTOM/Toon/Transparent", "_Color", Color(1, 1, 1, 0.4f)),
              Color32(102, 102, 102));
}

TEST_F(RenderTest, TexturesWithLevelsAreSmoothWhereTheyAreSmall) {
    // Every second column is white: from afar all of it is grey.
    constexpr int Size = 64;
    const auto stripes = std::make_shared<Texture>(Size, Size, Black);
    // Every second pixel of the whole list makes columns only because the rows have an even
    // length.
    for (std::size_t i = 0; i < Size * Size; i += 2)
        stripes->EditPixels()[i] = Color32(255, 255, 255);
    // A tenth of a unit is about 7.7 pixels, so more than eight columns of the texture fall on one
    // pixel. Picking single texels then gives a random-looking mix of black and white.
    MeshRenderer& square = MakeSquare(Color32(255, 255, 255), {0, 0, 5}, 0.1f);
    square.GetMaterial()->SetTexture(stripes);
    // Measures four neighbouring pixels in the middle of the square. Picked texels differ strongly
    // among them, averaged ones hardly at all.
    const auto contrast = [&] {
        int darkest = 255, brightest = 0;
        for (float x = 510; x < 514; ++x) {
            const int value = ColorAt({x, 384}).r;
            darkest = std::min(darkest, value);
            brightest = std::max(brightest, value);
        }
        return brightest - darkest;
    };
    EXPECT_GT(contrast(), 100);
    // From now on smaller, averaged versions of the picture are used where it is drawn small.
    stripes->KeepLevels();
    EXPECT_LT(contrast(), 10);

    // The same for what a camera draws, each time anew.
    Camera& eye = MakeCamera();
    // The second scene stands 100 units aside. The main camera sees less than 7 units to either
    // side, so neither camera shows what belongs to the other.
    eye.GetTransform().SetPosition({100, 0, 0});
    // Ten units fill the height of the view, and the target is as wide as it is high: 64 columns
    // of stripes fall on 64 pixels, so the target gets the same stripes as the texture.
    MeshRenderer& scene = MakeSquare(Color32(255, 255, 255), {100, 0, 5}, 10);
    for (const int samples : {1, 4}) {
        SCOPED_TRACE(samples);
        const auto drawn = std::make_shared<RenderTexture>(Size, Size, samples);
        square.GetMaterial()->SetTexture(drawn);
        eye.SetTarget(drawn);
        scene.GetMaterial()->SetTexture(stripes);
        eye.Draw();
        EXPECT_GT(contrast(), 100);
        // The levels are filled when the camera draws, hence the new drawing after this call.
        drawn->KeepLevels();
        eye.Draw();
        EXPECT_LT(contrast(), 10);
        // Half black and half white give 127.5.
        EXPECT_NEAR(ColorAt({512, 384}).r, 128, 5);
        scene.GetMaterial()->SetTexture(nullptr);
        eye.Draw();
        // Levels left over from the drawing before would still show grey here.
        EXPECT_EQ(ColorAt({512, 384}).r, 255);
    }
}

TEST_F(RenderTest, CanvasesKeepTheirOrderAmongObjects) {
    // The smallest possible canvas: one square of two by two units around the origin. It's never
    // handed to the camera; creating one is enough for it to be drawn until it goes out of scope.
    class Canvas : public CanvasSource {
    public:
        Canvas(SceneObject& object, int order, Color32 color, std::optional<Rect> clip = {})
            : m_object(object), m_order(order) {
            // Takes the depth from the object once, when the canvas is made. Moving the object
            // later leaves the square where it is.
            const auto corner = [&](float x, float y) {
                return BatchVertex{{x, y, object.GetTransform().GetPosition().z}, {}, color};
            };
            m_batch.AddQuad(nullptr, nullptr, clip,
                            {corner(-1, -1), corner(-1, 1), corner(1, 1), corner(1, -1)});
        }
        const CanvasBatch* GetBatch() override { return &m_batch; }
        const Transform& GetCanvasTransform() const override { return m_object.GetTransform(); }
        const Camera* GetCanvasCamera() const override { return nullptr; }
        int GetCanvasOrder() const override { return m_order; }

    private:
        SceneObject& m_object;
        int m_order;
        CanvasBatch m_batch;
    };
    const auto sprite = std::make_shared<Sprite>(std::make_shared<Texture>(30, 30, Green));
    // The sprite becomes a child of the canvas's object, and through that it belongs to the canvas
    // when the order is decided.
    const auto addSprite = [&](SceneObject& canvas, float z) {
        auto& renderer =
            SceneObject::Create("Star", &canvas.GetTransform()).AddComponent<SpriteRenderer>();
        renderer.SetSprite(sprite);
        renderer.GetTransform().SetLocalPosition({0, 0, z});
        return Ref<SpriteRenderer>(&renderer);
    };
    SceneObject& below = SceneObject::Create("Below");
    const Canvas blue(below, 0, Blue);
    EXPECT_EQ(ColorAt({512, 384}), Blue);
    // The camera looks along Z, so a larger z is farther away.
    const auto star = addSprite(below, 1);
    EXPECT_EQ(ColorAt({512, 384}), Blue) << "behind the plane";
    star->GetTransform().SetLocalPosition({0, 0, -1});
    EXPECT_EQ(ColorAt({512, 384}), Green) << "before the plane";
    // A canvas above covers what belongs to the one below, except where it is clipped.
    SceneObject& above = SceneObject::Create("Above");
    // The clip leaves the lower half, from y = -1 to 0. Four pixels below the middle red covers
    // the star although the star is nearer to the camera; four pixels above, the star is still
    // seen.
    const Canvas red(above, 5, Red, Rect{-1, -1, 2, 1});
    EXPECT_EQ(ColorAt({512, 380}), Red);
    EXPECT_EQ(ColorAt({512, 388}), Green);
    above.SetLayer(5);
    // All layers but the fifth: the red canvas follows the layer of its object and vanishes.
    camera->SetLayers(~(1u << 5));
    EXPECT_EQ(ColorAt({512, 380}), Green);
}

TEST_F(RenderTest, EffectsAndOverlaysComeLast) {
    // Fades between the texture _tex1 and the camera's picture; _now is the picture's share.
    // Nothing set yet shows the texture alone, 1 the picture alone.
    class Effect : public Component, public ICameraEffect {
    public:
        std::shared_ptr<Material> material = std::make_shared<Material>("Effects/Fade");
        std::shared_ptr<Material> GetEffectMaterial() override { return material; }
    };
    MeshRenderer& square = MakeSquare(Green, {0, 0, 5}, 2);
    auto& effect = camera->GetObject().AddComponent<Effect>();
    effect.material->SetTexture("_tex1", std::make_shared<Texture>(1, 1, Red));
    EXPECT_EQ(ColorAt({512, 384}), Red);
    effect.material->SetFloat("_now", 1);
    EXPECT_EQ(ColorAt({512, 384}), Green);
    effect.material->SetFloat("_now", 0.6f);
    // 0.6 * 255 = 153 of the picture's green and 0.4 * 255 = 102 of the texture's red.
    EXPECT_EQ(ColorAt({512, 384}), Color32(102, 153, 0));

    // A camera that draws over another's picture takes that through its effect too.
    MakeSquare(Blue, {2, 0, 5}, 2).GetObject().SetLayer(5);
    Camera& first = MakeCamera();
    first.SetOrder(-1);
    first.SetLayers(1u << 5);
    camera->SetLayers(~(1u << 5));
    // The camera clears only the depth and keeps the colours of the one drawn before it, which has
    // the lower order.
    camera->SetClearMode(ClearMode::Depth);
    const auto before = Painter::TakeScreenPicture();
    // 150 pixels are 1.95 units, near the middle of the blue square that only the first camera
    // draws. Its blue is mixed with red at the same 0.6, so the effect has taken in both pictures.
    // Rows count from the lower edge.
    EXPECT_EQ(before->GetPixels()[384 * Width + 512 + 150], Color32(102, 0, 153));
    // The same has to come out in the window itself, not only in a picture taken of it.
    Painter::DrawFrame();
    Color32 onScreen;
    glReadPixels(512 + 150, 384, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &onScreen);
    EXPECT_EQ(onScreen, Color32(102, 0, 153));
    first.GetObject().DestroyNow();
    // Edges stay smooth.
    effect.material->SetFloat("_now", 1);
    square.GetTransform().SetAngles({0, 0, 30});
    const auto smooth = Painter::TakeScreenPicture();
    // A tilted edge cuts through pixels, and one that is half covered gets half the green, 128.
    // Without smoothing there would be only full green and black.
    EXPECT_GT(
        std::count(smooth->GetPixels().begin(), smooth->GetPixels().end(), Color32(0, 128, 0)), 20);
    // The edges are upright again, so the points below lie either fully inside or fully outside
    // the square.
    square.GetTransform().SetAngles({0, 0, 0});
    effect.Destroy();

    Overlay::Drawing().Add([] {
        Overlay::DrawTexture({500, 300, 100, 100}, nullptr, Color(0, 0, 1));
        Overlay::DrawTexture({0, 0, 10, 10}, std::make_shared<Texture>(1, 1, Red));
    });
    const auto picture = Painter::TakeScreenPicture();
    // Without this the overlay would also be drawn into the pictures taken later.
    Overlay::Drawing().Clear();
    ASSERT_TRUE(picture);
    const auto at = [&](int x, int y) {
        return picture->GetPixels()[static_cast<std::size_t>(y * Width + x)];
    };
    // Pairs of neighbours on both sides of an edge show that overlays are placed to the exact
    // pixel and count from the lower left corner.
    EXPECT_EQ(at(499, 384), Green);
    EXPECT_EQ(at(500, 384), Blue);
    EXPECT_EQ(at(9, 9), Red);
    EXPECT_EQ(at(10, 9), Black);

    // Developers' windows lie over all that.
    Ref<SceneObject> owner = &SceneObject::Create("Developer");
    DeveloperWindows::Drawing().Add(owner.Get(), [] {
        ImGui::SetNextWindowPos({400, 300});
        ImGui::SetNextWindowSize({200, 100});
        ImGui::Begin("Frames");
        ImGui::GetWindowDrawList()->AddRectFilled({500, 350}, {520, 370}, IM_COL32(255, 0, 0, 255));
        ImGui::End();
    });
    const auto covered = Painter::TakeScreenPicture();
    // ImGui counts rows from the upper edge, the picture from the lower one: y = 360, in the
    // middle of the filled rectangle, is row 768 - 360 = 408.
    EXPECT_EQ(covered->GetPixels()[(Height - 360) * Width + 510], Red);
}

// Here the coarse form is easily told from the mesh itself: it covers the other half.
TEST_F(RenderTest, MeshesAreCoarserWhereNobodySeesIt) {
    auto mesh = std::make_shared<Mesh>();
    mesh->positions = {{-2, -1, 0}, {-2, 1, 0}, {0, 1, 0}, {0, -1, 0}, {2, 1, 0}, {2, -1, 0}};
    mesh->boneShares.assign(6, BoneShares{{0}, {1}});
    mesh->bindPoses = {glm::mat4(1)};
    // The mesh itself uses only the left half, x from -2 to 0.
    mesh->corners = {0, 1, 2, 0, 2, 3};
    mesh->submeshes = {{0, 6}};
    mesh->Changed();
    // The coarse form covers the right half and may be off by 0.02 units. Near, that is 0.02 *
    // 76.8 = 1.5 pixels, too much to go unseen; at twice the height shown it is 0.77 pixels, and
    // the coarse form is taken.
    mesh->SetCoarseForms({{0.02f, {3, 2, 4, 3, 4, 5}, {{0, 6}}}});
    // Its six corners name only the vertices 2 to 5.
    EXPECT_EQ(mesh->GetCoarseForms()[0].vertexCount, 4u);

    auto& still = SceneObject::Create("Still").AddComponent<MeshRenderer>();
    auto& skin = SceneObject::Create("Skin").AddComponent<SkinnedMeshRenderer>();
    skin.SetBones({&SceneObject::Create("Bone").GetTransform()});
    for (MeshRenderer* renderer : std::initializer_list<MeshRenderer*>{&still, &skin}) {
        SCOPED_TRACE(renderer->GetName());
        renderer->SetMesh(mesh);
        renderer->SetMaterial(std::make_shared<Material>("Background"));
        // The third step shows that the choice is made anew each time and leads back to the whole
        // mesh.
        for (const float halfHeight : {5.0f, 10.0f, 5.0f}) {  // near, far and near again
            camera->SetHalfHeight(halfHeight);
            // One unit in pixels, 76 or 38, which is the middle of either half.
            const int unit = static_cast<int>(384 / halfHeight);
            const bool isNear = halfHeight == 5;
            EXPECT_EQ(ColorAt({512 - unit, 384}) != Black, isNear);
            EXPECT_EQ(ColorAt({512 + unit, 384}) != Black, !isNear);
        }
        // Takes this one out of the picture, or it would show through in the turn of the next.
        renderer->SetMesh(nullptr);
    }
    // Who asks for the whole mesh gets it, however it is seen.
    skin.SetMesh(mesh);
    // Draws once from afar, so that the coarse form is in use when the bake is asked for.
    camera->SetHalfHeight(10);
    camera->Draw();
    EXPECT_EQ(skin.Bake()->positions, mesh->positions);
}

TEST_F(RenderTest, OnlyTrianglesThatCanBeSeenAreDrawn) {
    MeshRenderer& square = MakeSquare(Red, {0, 0, 5}, 2);
    // Counts the triangles that remain after sorting out, three corners each, before anything
    // reaches the driver.
    const auto drawn = [&] {
        DrawList list(*camera, camera->GetProjection());
        square.Gather(list);
        return list.Corners().size() / 3;
    };
    EXPECT_EQ(drawn(), 2u);
    // A negative scale turns the order of the corners around. Unless that is allowed for, the
    // front would be taken for the back.
    square.GetTransform().SetLocalScale({-2, 2, 2});
    EXPECT_EQ(drawn(), 2u) << "A mirrored one shows the same side.";
    square.GetTransform().SetAngles({0, 180, 0});
    EXPECT_EQ(drawn(), 0u);
    square.GetMaterial()->SetFloat("_BothSides", 1);
    EXPECT_EQ(drawn(), 2u);
    EXPECT_NE(ColorAt({512, 384}), Black);
    // Both sides are still allowed here, so it's the place alone, far beyond the 7 units seen to
    // the side, that leaves nothing to draw.
    square.GetTransform().SetPosition({50, 0, 5});
    EXPECT_EQ(drawn(), 0u);
}

TEST_F(RenderTest, ModelsBecomeObjectsThatFaceTheirFront) {
    // A triangle that faces Z, moved by the second of two bones.
    const std::vector<float> numbers = {
        0, 0, 0, 1, 0, 0, 0, 1, 0,                                  // positions
        0, 0, 1, 0, 0, 1,                                           // texture coordinates
        1, 0, 0, 0, 1, 0, 0, 0, 1,      0,      0, 0,               // joints
        1, 0, 0, 0, 1, 0, 0, 0, 0.997f, 0.003f, 0, 0,               // weights
        1, 0, 0, 0, 0, 0, 0, 0, 0,                                  // a blend shape
        1, 0, 0, 0, 0, 1, 0, 0, 0,      0,      1, 0, 0,  0, 0, 1,  // bind poses
        1, 0, 0, 0, 0, 1, 0, 0, 0,      0,      1, 0, -1, 0, 0, 1,  //
        0, 1,                                                       // times
        0, 0, 0, 5, 0, 0,                                           // places
    };
    // The accessors are numbered as the table below lists them, 0 to 7, and number 8, the corners
    // of the coarse form, follows after the loop.
    std::string json = R"({"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": [0, 2]}],
        "nodes": [{"name": "Hip", "children": [1]},
                  {"name": "Knee", "translation": [1, 0, 0]},
                  {"name": "Body", "mesh": 0, "skin": 0}],
        "meshes": [{"name": "Skin", "primitives": [{"attributes": {"POSITION": 0, "TEXCOORD_0": 1,
                    "JOINTS_0": 2, "WEIGHTS_0": 3}, "targets": [{"POSITION": 4}], "material": 0}],
                    "extras": {"targetNames": ["smile"],
                               "coarseForms": [{"error": 0.1, "indices": [8]}]}}],
        "skins": [{"joints": [0, 1], "inverseBindMatrices": 5}],
        "materials": [{"name": "Silk", "pbrMetallicRoughness": {"baseColorFactor": [0, 1, 0, 1]},
                       "extras": {"shader": "Background", "_Weight": 3}}],
        "animations": [{"name": "walk", "channels": [{"sampler": 0, "target": {"node": 1,
                        "path": "translation"}}], "samplers": [{"input": 6, "output": 7}],
                        "extras": {"loop": true, "events": [{"time": 0.5, "call": "Step"}]}}],
        "accessors": [)";
    // A list without data is full of zeros.
    const std::string corners = R"(, {"componentType": 5125, "count": 3, "type": "SCALAR"})";
    std::string views;
    std::size_t offset = 0;
    // Writes one accessor and one buffer view for each block of numbers, in the order in which
    // they lie in the buffer. The last value is the count of floats in one element.
    for (const auto& [type, count, width] : {std::tuple("VEC3", 3, 3),
                                             {"VEC2", 3, 2},
                                             {"VEC4", 3, 4},
                                             {"VEC4", 3, 4},
                                             {"VEC3", 3, 3},
                                             {"MAT4", 2, 16},
                                             {"SCALAR", 2, 1},
                                             {"VEC3", 2, 3}}) {
        const std::size_t length = static_cast<std::size_t>(count * width) * 4;
        const char* comma = offset ? "," : "";
        // Each view has exactly one opening brace, so counting them gives the index of the view
        // that is about to be added. This must therefore come before the views grow.
        json += fmt::format(
            R"({}{{"bufferView": {}, "componentType": 5126, "count": {}, "type": "{}"}})", comma,
            std::count(views.begin(), views.end(), '{'), count, type);
        views += fmt::format(R"({}{{"buffer": 0, "byteOffset": {}, "byteLength": {}}})", comma,
                             offset, length);
        offset += length;
    }
    json += fmt::format(R"({}], "bufferViews": [{}], "buffers": [{{"byteLength": {}}}]}})", corners,
                        views, offset);
    // The table and the numbers have to be kept in step by hand: 88 floats make 352 bytes.
    ASSERT_EQ(offset, numbers.size() * 4);
    const std::string glb = MakeGlb(json, numbers);
    Write("People/doll.glb", glb);
    Write("People/red doll.variant.json",
          R"({"model": "People/doll", "materials": {"Silk": {"color": "#FF0000"}}})");

    const auto doll = Resources::Load<Template>("People/doll");
    ASSERT_TRUE(doll);
    SceneObject& object = World::Instantiate(*doll);
    const auto skin = object.GetComponentInChildren<SkinnedMeshRenderer>();
    const Ref<Transform> knee = object.GetTransform().Find("Hip/Knee");
    ASSERT_TRUE(skin && knee);
    EXPECT_EQ(skin->GetBones()[1], knee);
    EXPECT_EQ(skin->FindBlendShape("smile"), 0);
    EXPECT_EQ(skin->GetSharedMaterial()->GetFloat("_Weight"), 3);
    // What is at the file's right is at the level's left: both are the doll's left hand.
    ExpectNear(knee->GetPosition(), {-1, 0, 0});
    // The second vertex sits right at the knee and goes where the knee goes.
    knee->SetPosition({-2, 0, 0});
    ExpectNear(skin->Bake()->positions[1], {-2, 0, 0});
    // What is too little to be seen goes to the other bone, not to the world's middle.
    EXPECT_EQ(skin->GetMesh()->boneShares[2].shares[0], 1);
    EXPECT_EQ(skin->GetMesh()->uv[2], glm::vec2(0, 0));  // counted from the lower edge
    EXPECT_EQ(skin->GetMesh(), Resources::Load<Mesh>("People/doll#Skin"));
    EXPECT_EQ(skin->GetMesh()->GetCoarseForms().at(0).corners.size(), 3u);

    // Seen from its front, and not from behind.
    camera->GetTransform().SetAngles({0, 180, 0});
    // With the knee at -2 the triangle spans x from -2 to -1. The turned camera shows that on its
    // right, and 100 pixels are 1.3 units, inside the triangle. From the other side the same point
    // lies at 512 - 100, where the back isn't drawn.
    EXPECT_EQ(ColorAt({512 + 100, 384 + 20}), Green);
    camera->GetTransform().SetAngles({0, 0, 0});
    EXPECT_EQ(ColorAt({512 - 100, 384 + 20}), Black);

    object.DestroyNow();
    const auto red = Resources::Load<Template>("People/red doll");
    ASSERT_TRUE(red);
    const auto other = World::Instantiate(*red).GetComponentInChildren<SkinnedMeshRenderer>();
    EXPECT_EQ(other->GetColor(), Color(1, 0, 0));
    // A variant changes the materials only; the mesh is the same object as the model's.
    EXPECT_EQ(other->GetMesh(), Resources::Load<Mesh>("People/doll#Skin"));

    const ModelClip& clip = Resources::Load<Model>("People/doll")->clips.at(0);
    EXPECT_TRUE(clip.loops);
    EXPECT_EQ(clip.events.at(0).call, "Step");
    // Places in tracks are mirrored in x like the bones themselves, so 5 becomes -5.
    EXPECT_EQ(clip.tracks.at(0).values, (std::vector<float>{0, 0, 0, -5, 0, 0}));

    // Whatever is cut off or changed, nothing is read from where nothing is.
    for (std::size_t i = 0; i < glb.size(); i += 13) {
        std::string broken = glb;
        // Flips four bits, so the byte does change. Steps of 13 reach each of the four bytes of a
        // word in turn. Results aren't looked at: what counts is that both calls return.
        broken[i] = static_cast<char>(broken[i] ^ 0x5A);
        Model::Parse(broken, "broken");
        Model::Parse(glb.substr(0, i), "cut");
    }
}

TEST_F(RenderTest, BrokenFilesAreNamedAndTheGameGoesOn) {
    Write("Shaders/Bad.glsl",
          "#include \"Common.glsl\"\n#ifdef VERTEX\nvoid main() { gl_Position = vec4(0); }\n"
          "#else\nvoid main() { result = nonsense; }\n#endif\n");
    Write("Shaders/Bad.shader.json", R"({"program": "Bad", "blend": "sideways"})");
    MeshRenderer& square = MakeSquare(Red, {0, 0, 5}, 2);
    square.SetMaterial(std::make_shared<Material>("Bad"));
    const Color32 loud = ColorAt({512, 384});
    // The bad statement is on the fifth line of the file itself; the included text must not shift
    // that number.
    EXPECT_THAT(messages, HasSubstr("Shaders/Bad.glsl:5"));
    EXPECT_THAT(messages, HasSubstr("sideways"));
    EXPECT_NE(loud, Black);
    square.SetMaterial(std::make_shared<Material>("No such shader"));
    // A missing shader and a broken one look alike, and neither leaves the object invisible.
    EXPECT_EQ(ColorAt({512, 384}), loud);

    Write("broken.png", "not a picture");
    Write("broken.glb", "not a model");
    EXPECT_FALSE(Resources::Load<Texture>("broken"));
    EXPECT_THAT(messages, HasSubstr("broken.png"));
    EXPECT_FALSE(Resources::Load<Template>("broken"));
    EXPECT_THAT(messages, HasSubstr("the model broken"));

    // Its size is right, so that only unpacking it shows what is wrong.
    const std::string whole = Texture(40, 30, Red).EncodePng();
    Write("cut.png", whole.substr(0, whole.size() / 2));
    const auto cut = Resources::Load<Texture>("cut");
    ASSERT_TRUE(cut);
    // The picture keeps its size but its pixels are all the default ones. Reading the file
    // directly, as below, gives nothing at all instead.
    EXPECT_EQ(cut->GetPixels(), std::vector<Color32>(40 * 30));
    EXPECT_THAT(messages, HasSubstr("cut.png"));
    EXPECT_FALSE(Texture::ReadFile(folder.path / "cut.png"));
}

// All that the game has, as they draw surfaces and as they draw outlines.
TEST_F(RenderTest, EveryShaderCanBeCompiled) {
    const std::vector<std::string> paths = Resources::List("Shaders/", typeid(Shader));
    // With an empty list the loop would pass without checking a thing.
    EXPECT_FALSE(paths.empty());
    for (const std::string& path : paths) {
        // Starts each shader with an empty record, so that a failure shows only the messages of
        // the shader named beside it.
        messages.clear();
        const auto shader = Resources::Load<Shader>(path);
        for (const bool outline : {false, true})
            if (shader) shader->GetGpu({}, outline);
        EXPECT_EQ(messages, "") << path;
    }
}

TEST_F(RenderTest, FilesThatWouldExhaustTheDeviceAreNamed) {
    const std::string open(100000, '['), deep = open + std::string(open.size(), ']');
    std::string chain = R"({"asset": {"version": "2.0"}, "scenes": [{"nodes": [0]}], "nodes": [)";
    // Each node has the next one as its only child, which makes a single line of 100000 nodes.
    for (int i = 1; i < 100000; ++i) chain += fmt::format(R"({{"children": [{}]}},)", i);
    std::string longer = MakeGlb(R"({"asset": {"version": "2.0"}})", {1, 2, 3});
    longer[longer.size() - 12 - 6] = 1;  // its numbers are 65536 bytes more than there are
    // The first three files have a comment before the JSON that holds a quote, a closing bracket
    // or a zero byte. None of these may mislead the count of the nesting. The zero byte again
    // needs the length of its string spelled out.
    const std::tuple<const char*, std::string, const char*> files[] = {
        {"deep.template.json", "// \"\n{\"note\": " + deep + "}",
         "deep can't be read: it is nested"},
        {"block.template.json", "/* ] */ {\"note\": " + deep + "}",
         "block can't be read: it is nested"},
        {"null.template.json", std::string("//\0", 3) + "{\"note\": " + deep + "}",
         "null can't be read: it is nested"},
        {"extras.glb", MakeGlb("{\"extras\": " + deep + "}", {1}),
         "extras can't be read: it is nested"},
        {"chain.glb", MakeGlb(chain + "{}]}", {1}), "chain can't be read: its nodes hang too deep"},
        {"longer.glb", longer, "longer can't be read: it is shorter than it says"}};
    for (const auto& [name, text, problem] : files) {
        Write(name, text);
        const std::string path = name;
        // Resources are named without their endings, so everything from the first dot on is cut
        // off.
        EXPECT_FALSE(Resources::Load<Template>(path.substr(0, path.find('.'))));
        EXPECT_THAT(messages, HasSubstr(problem));
    }
    // What is only deep can be used.
    Write("stairs.template.json", R"({"note": ")" + open + R"(", "more": )" +
                                      std::string(499, '[') + std::string(499, ']') + "}");
    // Brackets inside a string don't count as nesting, however many there are. The 499 lists
    // within the object make 500 levels, which is still accepted.
    EXPECT_TRUE(Resources::Load<Template>("stairs"));
}

// Lists without data are full of zeros; those of the bones have a place in the buffer.
TEST_F(RenderTest, ModelsThatDontFitThemselvesDoNoHarm) {
    // Breaks off after the attributes; each of the endings below completes it to a different file.
    // The 64 bytes of the buffer are the 16 floats given to MakeGlb, of which the second accessor
    // reads twelve.
    const std::string mesh = R"({"asset": {"version": "2.0"}, "scenes": [{"nodes": [0]}],
        "nodes": [{"name": "Body", "mesh": 0}], "buffers": [{"byteLength": 64}],
        "bufferViews": [{"buffer": 0, "byteLength": 64}], "accessors": [
            {"componentType": 5126, "count": 3, "type": "VEC3"},
            {"bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC4"},
            {"componentType": 5126, "count": 2, "type": "SCALAR"},
            {"componentType": 5126, "count": 4, "type": "SCALAR"}],
        "meshes": [{"name": "Skin", "primitives": [{"targets": [{"POSITION": 0}], "attributes": )";
    const std::string track = R"({"POSITION": 0}}]}], "animations": [{"name": "smile",
        "samplers": [{"input": 2, "output": 3}],
        "channels": [{"sampler": 0, "target": {"node": 0, "path": "weights"}}]}]})";
    const std::string shares = R"({"POSITION": 0, "JOINTS_0": 1, "WEIGHTS_0": 1}}]}]})";

    // For one shape there are two values at each time.
    Write("smile.glb", MakeGlb(mesh + track, std::vector<float>(16)));
    // Two times and one shape need two values, but the track has four.
    EXPECT_FALSE(Resources::Load<Template>("smile"));
    EXPECT_THAT(messages, HasSubstr("the model smile can't be read: a track doesn't fit"));

    // A picture that claims more than there is.
    const std::string image = R"({"POSITION": 0}}]}], "images": [{"bufferView": 1}],
        "textures": [{"source": 0}]})";
    std::string large = mesh + image;
    const std::string_view views = R"("bufferViews": [{"buffer": 0, "byteLength": 64})";
    // Becomes the view with index 1, the one the picture refers to. It claims 2000000000 bytes of
    // a buffer that has 64, and must be refused before that much is asked for.
    large.insert(large.find(views) + views.size(), R"(, {"buffer": 0, "byteLength": 2000000000})");
    Write("large.glb", MakeGlb(large, std::vector<float>(16)));
    EXPECT_FALSE(Resources::Load<Template>("large"));
    EXPECT_THAT(messages, HasSubstr("the model large can't be read: it is shorter than it says"));

    // Nothing says which bones these are: they would be read from beyond the list.
    Write("still.glb", MakeGlb(mesh + shares, std::vector<float>(16, 60000)));
    const auto still = Resources::Load<Template>("still");
    ASSERT_TRUE(still);
    EXPECT_THAT(messages, HasSubstr("still: the mesh Skin has no skin"));
    const auto skin = World::Instantiate(*still).GetComponentInChildren<SkinnedMeshRenderer>();
    // The model is still usable: its mesh stays as it is in the file, with all positions zero.
    ExpectNear(skin->Bake()->positions[2], {0, 0, 0});
}
