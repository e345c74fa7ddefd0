/*
 * An age wheel is built from copies of one template, a column of items that are shifted together
 * and jump to the other end when they run too far. Drags move it directly; taps, arrows and the
 * end of a drag only set a way and a speed, which OnFrame then works off. After a drag or glide
 * step SetCurAge reads the age in the middle. Confirming, skipping and the back key end in
 * SaveAge, which stores the age and closes the popup.
 */
#include "wedding/title/GameAgeGateManagerView.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Operations.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/routine/Clock.h"
#include "engine/tween/Tween.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "game/analytics/FNFlurry.h"
#include "game/ui/FNButton.h"
#include "game/utilities/FNPosition.h"
#include "online/FenuGcGpgsService.h"
#include "presentation/modals/AppModalView.h"
#include "publishing/privacy/BirthYear.h"

namespace game {
namespace {

// Of whoever skips the question.
constexpr int SkipAge = 6;

float PlaceOf(const GameAgeGateDragView& item) {
    return item.GetTransform().GetLocalPosition().y;
}

}  // namespace

void GameAgeGateManagerView::Describe(Fields& fields) {
    FNPopupView::Describe(fields);
    fields("minAge", minAge);
    fields("maxAge", maxAge);
    fields("curAge", curAge);
    fields("scaleParent", scaleParent);
    fields("scrollRect", scrollRect);
    fields("itemTemplate", itemTemplate);
    fields("itemSizeY", itemSizeY);
    fields("disableOkButton", disableOkButton);
    fields("imageBgUI", imageBgUI);
    fields("fromColor", fromColor);
    fields("toColor", toColor);
    fields("clickScrollSpeed", clickScrollSpeed);
    fields("dragScrollSpeed", dragScrollSpeed);
    fields("dragFactor", dragFactor);
}

void GameAgeGateManagerView::Offer(Operations& operations) {
    FNPopupView::Offer(operations);
    operations("DisappearView", this, &GameAgeGateManagerView::DisappearView);
}

void GameAgeGateManagerView::OnRegister() {
    FNPopupView::OnRegister();
    if (!scaleParent) scaleParent = &GetObject();
    InitAgeItems();
    ListenToDrags(*imageBgUI);
    // InitAgeItems places the wheel without choosing an age, so the button stays covered until a
    // drag or glide calls SetCurAge.
    disableOkButton->SetActive(true);
    AppearView();
}

void GameAgeGateManagerView::InitAgeItems() {
    for (int age = minAge; age <= maxAge; ++age) {
        // Before the first year comes the place where nothing is chosen.
        if (age == 1) AddItem(-1, "--");
        AddItem(age, age == maxAge ? "80+" : std::to_string(age));
    }
    const auto count = static_cast<float>(m_items.size());
    // With the default ages 0 to 99 and the blank place there are 101 items of 60: the limit is 60
    // * 103 / 2 = 3090 and the jump 6061.
    limitPosY = itemSizeY * (count + 2) * 0.5f;
    totalLengthY = count * itemSizeY + 1;
    MoveItems(0);
}

void GameAgeGateManagerView::AddItem(int age, const std::string& label) {
    SceneObject& object = World::Instantiate(*itemTemplate, scrollRect.Get());
    object.SetName(object.GetName() + "_" + std::to_string(std::abs(age)));
    auto& place = dynamic_cast<RectTransform&>(object.GetTransform());
    place.SetSizeDelta({place.GetSizeDelta().x, itemSizeY});
    FNPosition::SetLocal_Y(place, -itemSizeY * static_cast<float>(m_items.size()));
    object.GetComponentInChildren<Text>()->SetText(label);
    const Ref<GameAgeGateDragView> item = object.GetComponent<GameAgeGateDragView>();
    item->targetAge = age;
    item->onClickSignal.Add(this, &GameAgeGateManagerView::onClickEvent);
    ListenToDrags(*item);
    m_items.push_back(item);
}

void GameAgeGateManagerView::ListenToDrags(GameAgeGateDragView& view) {
    view.onBeginDragSignal.Add(this, &GameAgeGateManagerView::onBeginDragEvent);
    view.onDragSignal.Add(this, &GameAgeGateManagerView::onDragEvent);
    view.onEndDragSignal.Add(this, &GameAgeGateManagerView::onEndDragEvent);
}

void GameAgeGateManagerView::AppearView() {
    scaleParent->GetTransform().SetLocalScale(glm::vec3(0));
    Tweens::Scale(*scaleParent, glm::vec3(1), 0.4f).SetEase(Ease::OutBack).SetIgnoreTimeScale();
}

void GameAgeGateManagerView::DisappearView() {
    Tweens::Scale(*scaleParent, glm::vec3(0), 0.4f)
        .SetEase(Ease::InBack)
        .SetIgnoreTimeScale()
        .OnComplete(Handler<>(this, [this] { view->Close(); }));
}

void GameAgeGateManagerView::MoveItems(float way) {
    for (const Ref<GameAgeGateDragView>& item : m_items) {
        Transform& place = item->GetTransform();
        FNPosition::AddLocal_Y(place, way);
        CheckoutItemPos(place);
        SetItemScaleAndColor(place);
    }
}

void GameAgeGateManagerView::CheckoutItemPos(Transform& item) const {
    const float height = item.GetLocalPosition().y;
    // An item at -3120 jumps to 2941. That is inside the other limit, so it doesn't bounce back;
    // height is read once, and one call makes one jump at most.
    if (height < -limitPosY) FNPosition::AddLocal_Y(item, totalLengthY);
    if (height > limitPosY) FNPosition::AddLocal_Y(item, -totalLengthY);
}

void GameAgeGateManagerView::SetItemScaleAndColor(Transform& item) const {
    // 0 in the middle, 1 from one place away on. Halfway, 30 of 60, gives 0.5: scale 1.1 and a
    // colour midway between the two.
    const float away = std::min(std::abs(item.GetLocalPosition().y) / itemSizeY, 1.0f);
    const Ref<Text> label = item.GetObject().GetComponentInChildren<Text>();
    label->GetTransform().SetLocalScale(glm::vec3(1.2f - 0.2f * away));
    label->SetColor(toColor.Lerp(fromColor, away));
}

GameAgeGateDragView& GameAgeGateManagerView::NearestItem(float height) const {
    return **std::min_element(m_items.begin(), m_items.end(), [&](const auto& a, const auto& b) {
        return std::abs(PlaceOf(*a) - height) < std::abs(PlaceOf(*b) - height);
    });
}

void GameAgeGateManagerView::SetCurAge() {
    curAge = NearestItem(0).targetAge;
    // The blank place carries -1, so stopping there covers the button again.
    disableOkButton->SetActive(curAge < 0);
}

void GameAgeGateManagerView::OnFrame() {
    if (m_glideSpeed == 0) return;
    // Takes a share of the rest each frame, so the glide slows down. At speed 15 and 1/60 s the
    // share is a quarter: the rest goes from -120 to -90, and the wheel moves by 30. The cap at 1
    // keeps a long frame from overshooting.
    float left = m_wayToGlide * (1 - std::min(Clock::RealFrameTime() * m_glideSpeed, 1.0f));
    // Shares alone would creep towards 0 for long; the last bit is moved in full, so the item ends
    // in the middle.
    if (std::abs(left) < 0.05f) left = m_glideSpeed = 0;
    MoveItems(left - std::exchange(m_wayToGlide, left));
    SetCurAge();
}

void GameAgeGateManagerView::onClickEvent(GameAgeGateDragView& item) {
    m_wayToGlide = PlaceOf(item);
    m_glideSpeed = m_wayToGlide == 0 ? 0 : clickScrollSpeed;
}

float GameAgeGateManagerView::HeightOf(const PointerEvent& event, glm::vec2 place) const {
    return scrollRect->ToLocal(event.camera->ScreenToWorld({place, 0})).y;
}

void GameAgeGateManagerView::onBeginDragEvent(const PointerEvent&) {
    m_glideSpeed = 0;
}

// By this finger's own way: a thumb may lie on the wheel, too.
void GameAgeGateManagerView::onDragEvent(const PointerEvent& event) {
    MoveItems(HeightOf(event, event.position) - HeightOf(event, event.position - event.delta));
    SetCurAge();
}

// A wheel that was pushed runs on, to the age that it comes nearest to.
void GameAgeGateManagerView::onEndDragEvent(const PointerEvent& event) {
    // Looks ahead against the push: with items at multiples of 60, a last step of 20 upwards gives
    // -200, the item at -180 is nearest, and the wheel runs up by 180. A finger at rest gives 0
    // and merely settles the nearest age.
    m_wayToGlide = PlaceOf(NearestItem(-event.delta.y * dragFactor));
    m_glideSpeed = dragScrollSpeed;
}

void GameAgeGateManagerView::onClickArrawButton(bool isUp) {
    // Adds to what is left, so quick presses count up. Up brings the item above to the middle,
    // from 6 to 5.
    m_wayToGlide += isUp ? itemSizeY : -itemSizeY;
    m_glideSpeed = clickScrollSpeed;
}

void GameAgeGateManagerView::OnButtonClick(FNButton& button) {
    FNPopupView::OnButtonClick(button);
    switch (button.ButtonID()) {
        case GameButtonID::AgeGate_OK:
            return SaveAge(curAge, "FirstTimeFlow_Age_Selected");
        case GameButtonID::AgeGate_Skip:
            return SaveAge(SkipAge, "FirstTimeFlow_Age_Gate_Skipped");
        case GameButtonID::AgeGate_Up:
        case GameButtonID::AgeGate_Down:
            return onClickArrawButton(button.ButtonID() == GameButtonID::AgeGate_Up);
        default:
            break;
    }
}

void GameAgeGateManagerView::SaveAge(int age, const char* event) {
    BirthYear::SetAge(age);
    // Stored before closing, because the service looks for the age when its picker has closed.
    FenuGcGpgsService::Instance()->SetAgeGateAge(age);
    ClosePopup();
    FNFlurry::Count(event);
}

bool GameAgeGateManagerView::OnBackButtonPress() {
    // Without an age, or while already closing, the key is left alone; a second press during the
    // closing would save and count the answer twice.
    if (!IsActive() || curAge < 0 || m_status == PopupStatus::Close) return false;
    SaveAge(curAge, "FirstTimeFlow_Age_Selected");
    return true;
}

void GameAgeGateManagerView::OnShow() {
    FNFlurry::Count("FirstTimeFlow_Age_Gate_Impression");
}

}  // namespace game
