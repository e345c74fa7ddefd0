/*
 * Plays through the showroom in one window: a wave, new clothes and hair, a smile, painting,
 * turning and a photograph. Touches go through Player to buttons by name or to points of the body
 * that are projected onto the canvas, and the results are read from the doll, her dress and her
 * materials. The steps build on each other, since later ones start from the clothes, face and
 * angle that earlier ones left.
 */
#include <gtest/gtest.h>

#include "app/showroom/Showroom.h"
#include "characters/FNCharacterBody.h"
#include "driver/Driver.h"
#include "engine/device/Window.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "support/Player.h"

using namespace game;

namespace {

// On the canvas, from where it is in the level.
glm::vec2 OnCanvas(const glm::vec3& place) {
    const glm::vec3 pixel = Camera::Main()->WorldToScreen(place);
    // The canvas is 768 units high whatever the screen: at 1536 pixels, pixel 600 becomes 300.
    return glm::vec2(pixel) * (768.0f / static_cast<float>(Application::ScreenHeight()));
}

}  // namespace

// Everything that a look at the bride needs, by finger: from the touch to the picture's file.
TEST(Showroom, ShowsTheBrideFromAllSides) {
    // Declared before the driver, so the window is also destroyed after it.
    const Window window({"Showroom"});
    Driver driver("Showroom");
    driver.Step(10);
    const Ref<Showroom> room = World::FindComponent<Showroom>();
    ASSERT_TRUE(room && room->Doll());
    FNCharacterControl& doll = *room->Doll();
    const Ref<FNCharacterDress> dress = doll.Dress();
    const Ref<SkinnedMeshRenderer> head = dress->body->HeadRenderer;
    const glm::vec2 face =
        OnCanvas(dress->body->SnapshotHead ? glm::vec3(0, 1.42f, 0.1f) : glm::vec3(0));
    const glm::vec2 knee = OnCanvas({0, 0.4f, 0});

    Player::Tap(knee);
    driver.Step(3);
    ASSERT_TRUE(doll.Animation()->CurrAnimData());
    EXPECT_EQ(doll.Animation()->CurrAnimData()->AnimName, "pose04") << "She waves.";

    const int before = dress->GetDressItem(DressCategory::Dress).itemIndex;
    Player::Tap("DressButton");
    Player::Tap("HairButton");
    // Counted from where the dress was before the tap.
    EXPECT_EQ(dress->GetDressItem(DressCategory::Dress).itemIndex, before + 1);
    EXPECT_EQ(dress->GetDressItem(DressCategory::Hair).itemIndex, 2);
    // After the last one comes the first again, in another colour.
    for (int i = 0; i < 10; ++i) room->NextDress();
    for (int i = 0; i < 6; ++i) room->NextHair();
    // Ten more dresses and six more hairs lead back to the same items. The loop counts depend on
    // how many there are, so longer lists need other numbers here.
    EXPECT_EQ(dress->GetDressItem(DressCategory::Dress).itemIndex, before + 1);
    EXPECT_EQ(dress->GetDressItem(DressCategory::Dress).colorIndex, 2);
    EXPECT_EQ(dress->GetDressItem(DressCategory::Hair).itemIndex, 2);
    EXPECT_FALSE(driver.Console().Have("is null")) << driver.Console().Text();

    Player::Tap("SmileButton");
    driver.Step(15);
    // The sum over the shapes doesn't depend on which of them make the smile.
    float smile = 0;
    for (std::size_t i = 0; i < head->GetBlendShapeCount(); ++i)
        smile += head->GetBlendShapeWeight(i);
    EXPECT_NEAR(smile, 100, 0.01f);

    // Kept from before the stroke, to compare both the texture itself and its pixels with what
    // comes after.
    const auto skin = head->GetMaterial()->GetTexture();
    Player::Drag(face, face + glm::vec2(12, 4));
    const auto painted = head->GetMaterial()->GetTexture();
    EXPECT_NE(painted, skin) << "The face that everybody shares stays clean.";
    EXPECT_NE(painted->GetPixels(), skin->GetPixels());
    // A stroke on the face paints and must not turn her; the same gesture at the knee does turn
    // her.
    EXPECT_NEAR(doll.GetTransform().GetAngles().y, 0, 0.01f);
    Player::Drag(knee, knee + glm::vec2(100, 0));
    EXPECT_GT(std::abs(doll.GetTransform().GetAngles().y), 10);

    Player::Tap("CameraButton");
    // Read back from the file, so the saving is tested along with the picture.
    const auto picture = Texture::ReadFile(Showroom::PicturePath());
    ASSERT_TRUE(picture);
    const std::vector<Color32>& pixels = picture->GetPixels();
    const auto countAlpha = [&](int alpha) {
        // Counts exact values: half-transparent pixels, as at soft edges, belong to neither group.
        return std::count_if(pixels.begin(), pixels.end(),
                             [&](const Color32& pixel) { return pixel.a == alpha; });
    };
    EXPECT_GT(countAlpha(0), 1000) << "around her";
    EXPECT_GT(countAlpha(255), 1000) << "herself";
}
