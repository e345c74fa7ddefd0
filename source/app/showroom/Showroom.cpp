/*
 * Keeps one character under this object's transform and changes her in answer to gestures and to
 * the operations that Offer names. OnFirstFrame makes her and then subscribes to taps and drags. A
 * drag settles at its start whether it paints or turns her: FitFace prepares a collider and a skin
 * texture of her own, Paint casts a ray at the collider, and Dab blends colour in where it hits.
 * Dress and hair take their next state from what she wears, while the smile is counted in m_smile.
 */
#include "app/showroom/Showroom.h"

#include <algorithm>
#include <cmath>

#include "album/CharacterSnapshotControl.h"
#include "characters/FNCharacterBody.h"
#include "engine/device/Application.h"
#include "engine/object/Operations.h"
#include "engine/physics/Rays.h"
#include "engine/tween/Tween.h"
#include "engine/ui/EventSystem.h"
#include "game/utilities/FNTool.h"

namespace game {
namespace {

// What there is of a kind.
struct Stock {
    DressCategory category;
    // PutOnNext counts both from 1 up to and including these numbers, so ten dresses in five
    // colours make 50 steps before the first one returns.
    int items, colors;
};
constexpr Stock Dresses{DressCategory::Dress, 10, 5}, Hairs{DressCategory::Hair, 6, 9};
// Of the shapes that the face knows, those that smile.
constexpr const char* Smiles[] = {"mouth_2", "mouth_0"};
constexpr Color Blush{0.91f, 0.35f, 0.57f, 1};
constexpr float BrushSize = 0.035f;  // of the face's width
// How many dots make a line from the lower to the upper edge of the screen.
constexpr float DotsPerScreen = 150;

// Stands and breathes until somebody touches her; then she waves.
class Standing : public ISceneAnimationData {
public:
    AnimationPtr GetNextAnimData() override { return GameData::Instance().CA_Basic_Standby; }
    // The part makes no difference here: the Body that OnTap passes gets the same pose as any
    // other.
    AnimationPtr GetTouchData(CharacterPart) override {
        return GameData::Instance().CA_Basic_Pose_04;
    }
};

// A soft round dot, nearly opaque in the middle.
void Dab(Texture& skin, const glm::vec2& uv) {
    const int width = skin.GetWidth(), height = skin.GetHeight();
    // The width sets the radius in both directions, which keeps the dot round in pixels: 512
    // pixels give a radius of 17.92.
    const float radius = BrushSize * static_cast<float>(width);
    const glm::vec2 middle = uv * glm::vec2(width, height);
    std::vector<Color32>& pixels = skin.EditPixels();
    // Both ends are clamped to the texture, so a dot at the edge is cut off instead of reaching
    // outside the pixels. With the radius 17.92, a middle at x = 5 covers the columns 0 to 22.
    const auto from = [&](float place) { return std::max(0, static_cast<int>(place - radius)); };
    const auto to = [&](float place, int size) {
        return std::min(size - 1, static_cast<int>(place + radius));
    };
    for (int y = from(middle.y); y <= to(middle.y, height); ++y)
        for (int x = from(middle.x); x <= to(middle.x, width); ++x) {
            const float distance = glm::length(glm::vec2(x, y) - middle) / radius;
            if (distance >= 1) continue;
            Color32& pixel = pixels[static_cast<std::size_t>(y * width + x)];
            const Color before = pixel.ToColor();
            // Half blush in the middle, 0.375 at half the radius, nothing at the rim. Overlapping
            // dots add up: two on the same spot leave about a quarter of the old colour in their
            // middle.
            const float share = 0.5f * (1 - distance * distance);
            pixel = Color32(Color{std::lerp(before.r, Blush.r, share),
                                  std::lerp(before.g, Blush.g, share),
                                  std::lerp(before.b, Blush.b, share), before.a});
        }
    skin.Upload();
}

// All items in one colour, then in the next one.
void PutOnNext(FNCharacterDress& dress, const Stock& stock) {
    const FNDressItemData worn = dress.GetDressItem(stock.category);
    // The remainder wraps the last item to the first, and only that wrap moves the colour on.
    // Dress 3 in colour 2 is followed by dress 4 in colour 2, dress 10 in colour 2 by dress 1 in
    // colour 3, and dress 10 in colour 5 by dress 1 in colour 1.
    const int item = worn.itemIndex % stock.items + 1;
    const int color = item > 1 ? worn.colorIndex : worn.colorIndex % stock.colors + 1;
    dress.AddDress(FNDressItemData(DressType::Bridge, stock.category, item, color));
}

}  // namespace

void Showroom::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_picture", m_picture);
}

void Showroom::Offer(Operations& operations) {
    Component::Offer(operations);
    operations("NextDress", this, &Showroom::NextDress);
    operations("NextHair", this, &Showroom::NextHair);
    operations("Smile", this, &Showroom::Smile);
    operations("TakePicture", this, &Showroom::TakePicture);
}

void Showroom::OnFirstFrame() {
    m_doll = FNCharacterControl::CreateCharacter(GameCharacterID::Bridge, &GetTransform());
    // OnTap and OnDrag use m_doll without asking, so they are subscribed only once there is a
    // character.
    if (!m_doll) return;
    m_doll->Dress()->AddBasic();
    m_doll->Animation()->SetAnimatorController("common_animator");
    m_doll->Animation()->SetAnimationData(std::make_shared<Standing>());
    m_doll->Animation()->SwitchAnimation();
    Gestures::Tapped().Add(this, &Showroom::OnTap);
    Gestures::Dragged().Add(this, &Showroom::OnDrag);
}

void Showroom::OnTap(const TapGesture&) {
    if (!EventSystem::IsPointerOver() && m_doll->IsTouch())
        m_doll->Animation()->PlayTouch(CharacterPart::Body);
}

void Showroom::OnDrag(const DragGesture& gesture) {
    if (gesture.phase == GesturePhase::Started) {
        // Done anew at the start of a drag, because the animation may have moved her head since
        // the last one. It has to come before Paint, which needs m_face and m_skin.
        FitFace();
        m_isPainting = Paint(gesture.start);
    }
    // What the start decided holds for the whole drag: a painting finger that slips off her face
    // leaves no dots there, but doesn't begin to turn her.
    if (m_isPainting)
        PaintLine(gesture.position - gesture.delta, gesture.position);
    else
        m_doll->GetTransform().Rotate({0, -gesture.delta.x * 0.5f, 0});
}

void Showroom::FitFace() {
    const Ref<SkinnedMeshRenderer> head = m_doll->Dress()->body->HeadRenderer;
    // Collider and skin are made once, so later drags add to what is already painted and renew
    // just the mesh.
    if (!m_face) {
        m_face = &SceneObject::Create("Face", &head->GetTransform()).AddComponent<MeshCollider>();
        // Her face is everybody's: she gets one of her own to paint on.
        const auto shared = head->GetMaterial()->GetTexture();
        m_skin = std::make_shared<Texture>(shared->GetWidth(), shared->GetHeight());
        m_skin->SetPixels(shared->GetPixels());
        m_skin->KeepLevels();
        head->GetMaterial()->SetTexture(m_skin);
    }
    m_face->SetMesh(head->Bake());
}

bool Showroom::Paint(const glm::vec2& point) {
    const RayHit hit = Rays::Cast(*m_face, Camera::Main()->ScreenToRay(point));
    if (hit) Dab(*m_skin, hit.uv);
    return !!hit;
}

void Showroom::PaintLine(const glm::vec2& from, const glm::vec2& to) {
    const float gap = static_cast<float>(Application::ScreenHeight()) / DotsPerScreen;
    // Rounded up, so that dots are never further apart than the gap: at a height of 1500 the gap
    // is 10, and a stroke of 35 gets 4 dots. The loop leaves out the starting point, which the
    // step before has painted; a stroke of no length gets no dots and no division by zero.
    const int dots = static_cast<int>(std::ceil(glm::distance(from, to) / gap));
    for (int i = 1; i <= dots; ++i)
        Paint(glm::mix(from, to, static_cast<float>(i) / static_cast<float>(dots)));
}

void Showroom::NextDress() {
    PutOnNext(*m_doll->Dress(), Dresses);
}

void Showroom::NextHair() {
    PutOnNext(*m_doll->Dress(), Hairs);
}

void Showroom::Smile() {
    const Ref<SkinnedMeshRenderer> head = m_doll->Dress()->body->HeadRenderer;
    const auto set = [head](int smile, float weight) {
        // 0 stands for no smile and has no shape; 1 and 2 are the entries of Smiles. A shape that
        // the head doesn't have is passed over.
        const int shape = smile == 0 ? -1 : head->FindBlendShape(Smiles[smile - 1]);
        if (shape >= 0) head->SetBlendShapeWeight(static_cast<std::size_t>(shape), weight);
    };
    const int before = m_smile;
    m_smile = (m_smile + 1) % (static_cast<int>(std::size(Smiles)) + 1);
    // Both numbers are copied into the tween, because another press can change m_smile while it
    // still runs. One shape fades out as the other fades in.
    Tweens::Value(GetObject(), 0, 100, 0.3f, [set, before, now = m_smile](float weight) {
        set(before, 100 - weight);
        set(now, weight);
    });
}

std::string Showroom::PicturePath() {
    return CharacterSnapshotControl::SnapShotPath(SnapshotPath::Character);
}

void Showroom::TakePicture() {
    const std::string path = PicturePath();
    CharacterSnapshotControl::Shot(path, 512, 1u << m_doll->GetObject().GetLayer(),
                                   {0, 1.76f, 2.96f}, {12, 180, 0});
    // Without an image to show it in, the picture is still taken.
    if (!m_picture) return;
    m_picture->GetObject().SetActive(true);
    FNTool::SetImageSprite(m_picture.Get(), path, {300, 450});
    m_picture->GetTransform().SetLocalScale(glm::vec3(0));
    Tweens::Scale(m_picture->GetObject(), glm::vec3(1), 0.4f).SetEase(Ease::OutBack);
}

}  // namespace game
