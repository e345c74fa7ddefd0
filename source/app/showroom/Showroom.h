#pragma once

#include "characters/FNCharacterControl.h"
#include "engine/input/Gestures.h"
#include "engine/physics/MeshCollider.h"
#include "engine/ui/Image.h"

namespace game {

// Shows the bride by herself, to look at what was made for her: a finger turns her, paints on her
// face, or makes her wave; buttons change her dress, her hair and her smile, and take her picture.
class Showroom : public Component {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void OnFirstFrame() override;

    void NextDress();
    void NextHair();
    void Smile();
    // Into a file, with a transparent ground; then it is shown.
    void TakePicture();
    static std::string PicturePath();

    const Ref<FNCharacterControl>& Doll() const { return m_doll; }

private:
    void OnTap(const TapGesture& gesture);
    void OnDrag(const DragGesture& gesture);
    // Makes her face as it is now touchable.
    void FitFace();
    // Puts a dot where her face shows at that point of the screen, if it does.
    bool Paint(const glm::vec2& point);
    void PaintLine(const glm::vec2& from, const glm::vec2& to);

    Ref<FNCharacterControl> m_doll;
    Ref<MeshCollider> m_face;
    std::shared_ptr<Texture> m_skin;
    Ref<Image> m_picture;
    int m_smile = 0;
    bool m_isPainting = false;
};

}  // namespace game
