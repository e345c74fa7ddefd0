/*
 * Shows the wedding album as a popup that unfolds from the map's album button and folds back into
 * it. Init finds that button and reads when the album was last opened; Show then fills each page
 * from its picture file and lets those written since then drop in. A tap only stores the page's
 * scene and closes the popup, and the signal with that scene goes out when the closing is over.
 * The static flag for new pictures is cleared on opening.
 */
#include "album/WeddingBookPopup.h"

#include <sys/stat.h>

#include "album/CharacterSnapshotControl.h"
#include "engine/ioc/Injector.h"
#include "engine/object/DateText.h"
#include "engine/render/ParticleSystem.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "game/analytics/FNBehavior.h"
#include "game/audio/FNSound.h"
#include "game/record/GameRecordStateModel.h"
#include "game/scenes/FNSceneBase.h"
#include "game/scenes/GameMainController.h"
#include "game/ui/FNButton.h"
#include "game/utilities/FNTool.h"

namespace game {
namespace {

constexpr const char* LastOpenKey = "WeddingBookPopupLastOpenTime";
constexpr float MoveSeconds = 0.5f;
constexpr float DropSeconds = 2;

struct Page {
    GameButtonID button;
    GameSceneID scene;
    float box;        // of its picture; 0 for a page without one
    float aside = 0;  // how far left of the picture's middle somebody stands
};

// Links each page's button to the scene whose picture it shows and to which it leads. Where the
// last number is left out, the picture isn't shifted.
constexpr Page Pages[] = {
    {GameButtonID::WeddingBook_BrideDress, GameSceneID::Dress_Bride, 280, 12.4f},
    {GameButtonID::WeddingBook_GroomDress, GameSceneID::Dress_Groom, 280, 6.2f},
    {GameButtonID::WeddingBook_Cake, GameSceneID::Cakedesign, 185},
    {GameButtonID::WeddingBook_Hair, GameSceneID::HairSalon, 185},
    {GameButtonID::WeddingBook_MakeUp, GameSceneID::MakeUp, 185},
    {GameButtonID::WeddingBook_Spa, GameSceneID::Spa, 185},
    {GameButtonID::WeddingBook_Photo, GameSceneID::CoverShoot, 185},
    {GameButtonID::WeddingBook_Gown, GameSceneID::GownDesign, 185},
    {GameButtonID::WeddingBook_Wedding, GameSceneID::WeddingCeremony, 0},
};

// Null for a button that is no page, which callers have to check.
const Page* FindPage(const FNButton& button) {
    for (const Page& page : Pages)
        if (page.button == button.ButtonID()) return &page;
    return nullptr;
}

// None when the file isn't there.
std::optional<Date> WrittenAt(const std::string& path) {
    struct stat facts {};
    if (stat(path.c_str(), &facts) != 0) return std::nullopt;
    // The part below a second is kept, from nanoseconds to microseconds: 1,500,000 becomes 1,500.
    // So a picture taken in the same second as an opening can still be told apart as earlier or
    // later.
    return Date(std::chrono::seconds(facts.st_mtim.tv_sec) +
                std::chrono::microseconds(facts.st_mtim.tv_nsec / 1000));
}

}  // namespace

void WeddingBookPopup::Inject(Injector& injector) {
    FNPopupView::Inject(injector);
    injector(CloseSingnal);
    injector(m_record);
}

void WeddingBookPopup::Init() {
    HadSceneFinished = false;
    FNPopupView::Init();
    // Kept before Show moves the popup onto the button, as this is where the opening has to end.
    m_place = GetTransform().GetPosition();
    if (const Ref<FNSceneBase> scene = GameMainController::SceneManager())
        for (const Ref<FNButton>& button : scene->GetComponentsInChildren<FNButton>())
            if (button->ButtonID() == GameButtonID::WeddingBook) m_albumButton = button;
    const Date now = Clock::Now();
    // Read before the next line overwrites it. Without a stored time now is taken, so at the first
    // opening the pictures already there count as old and don't drop in.
    m_lastOpened = ParseDate(m_record->GetString(LastOpenKey)).value_or(now);
    m_record->SetData(LastOpenKey, DateText(now));
}

float WeddingBookPopup::Show() {
    for (const Ref<FNButton>& button : GetComponentsInChildren<FNButton>()) ShowPicture(*button);
    // Another tap of the finger that opened it would meet a page on its way, or then the cross.
    m_taps.Begin();
    // Where the scene has no album button, opening and closing fall back to the base popup's own
    // way.
    if (!m_albumButton) return FNPopupView::Show();
    GetTransform().SetLocalScale(glm::vec3(0.05f));
    GetTransform().SetPosition(ButtonPlace());
    GetObject().SetActive(true);
    // Goes on at its normal pace even when game time is slowed or stopped.
    Tweens::Scale(GetObject(), glm::vec3(1), MoveSeconds).SetIgnoreTimeScale();
    Tweens::Move(GetObject(), m_place, MoveSeconds).SetIgnoreTimeScale();
    FNSound::Play(GameAudioType::Button_Store);
    return MoveSeconds;
}

float WeddingBookPopup::Hide() {
    if (!m_albumButton) return FNPopupView::Hide();
    // The album may be closed while it still unfolds, and the opening tweens would pull against
    // the closing ones.
    Tweens::Cancel(GetObject());
    Tweens::Scale(GetObject(), glm::vec3(0), MoveSeconds).SetIgnoreTimeScale();
    Tweens::Move(GetObject(), ButtonPlace(), MoveSeconds).SetIgnoreTimeScale();
    return MoveSeconds;
}

glm::vec3 WeddingBookPopup::ButtonPlace() const {
    // The button's place is taken into its own canvas and from there, with the same flat
    // coordinates, out through the popup's canvas. Depth is dropped on the way.
    const Transform& map = m_albumButton->GetComponentInParent<Canvas>()->GetTransform();
    const glm::vec2 place(map.ToLocal(m_albumButton->GetTransform().GetPosition()));
    return GetComponentInParent<Canvas>()->GetTransform().ToWorld({place, 0});
}

void WeddingBookPopup::ShowPicture(FNButton& button) {
    const Page* page = FindPage(button);
    const Ref<Image> picture = button.GetComponent<Image>();
    if (!page || page->box == 0 || !picture) return;
    const std::string path = CharacterSnapshotControl::WeddingBookSnapPath(page->scene);
    const auto written = WrittenAt(path);
    if (!written) return;
    FNTool::SetImageSprite(picture.Get(), path, glm::vec2(page->box));
    Transform& place = picture->GetTransform();
    // Added to the present position, so this must run once per popup: a second call would put the
    // bride's picture 24.8 aside instead of 12.4.
    place.SetLocalPosition(place.GetLocalPosition() + glm::vec3(page->aside, 0, 0));
    // Comes after the shift, since DropIn takes the present position as the end of the fall.
    if (*written >= m_lastOpened) DropIn(*picture);
}

void WeddingBookPopup::DropIn(Image& picture) {
    Transform& place = picture.GetTransform();
    const glm::vec3 end = place.GetLocalPosition();
    if (const Ref<ParticleSystem> sparkle = picture.GetComponentInChildren<ParticleSystem>()) {
        // Beside the picture, which would cut it off. The album is still folded up to nothing, so
        // the place can't be carried over through the world.
        sparkle->GetTransform().SetParent(place.GetParent(), false);
        sparkle->GetTransform().SetLocalPosition(end);
        sparkle->Play();
    }
    // The fall starts one picture height above the end: a picture 185 high begins 185 higher.
    const float height = picture.GetRectTransform().GetRect().height;
    place.SetLocalPosition(end + glm::vec3(0, height, 0));
    Tweens::MoveLocal(picture.GetObject(), end, DropSeconds)
        .SetEase(Ease::OutBounce)
        .SetIgnoreTimeScale();
}

void WeddingBookPopup::OnButtonClick(FNButton& button) {
    if (m_taps.IsTooSoon()) return;
    // Any other button leaves the choice at None, and the album closes without leading to a scene.
    if (const Page* page = FindPage(button)) m_chosen = page->scene;
    ClosePopup();
}

void WeddingBookPopup::OnDelayClose() {
    FNBehavior::SetSceneState(SceneEnterEventType::From_Other, GameSceneID::Map);
    FNPopupView::OnDelayClose();
    // Sent last, after the base class has done its closing, so that listeners find the popup's own
    // work finished.
    if (m_chosen != GameSceneID::None) CloseSingnal->Dispatch(m_chosen);
}

}  // namespace game
