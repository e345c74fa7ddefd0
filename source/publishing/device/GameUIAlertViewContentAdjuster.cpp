/*
 * Fills an alert's title, message and button texts and arranges one or two buttons. ShowAlert
 * calls UpdateContent once the modal has been added, and buttons reach Close through the offered
 * operation.
 */
#include "publishing/device/GameUIAlertViewContentAdjuster.h"

#include "engine/object/Operations.h"
#include "presentation/modals/AppModalView.h"

namespace game {

void GameUIAlertViewContentAdjuster::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("title", m_title);
    fields("message", m_message);
    fields("buttonOne", m_buttonOne);
    fields("buttonTwo", m_buttonTwo);
    fields("buttonOffsetX", buttonOffsetX);
}

void GameUIAlertViewContentAdjuster::Offer(Operations& operations) {
    Component::Offer(operations);
    operations("Close", this, &GameUIAlertViewContentAdjuster::Close);
}

void GameUIAlertViewContentAdjuster::Close() {
    if (const auto view = GetComponent<AppModalView>()) view->Close();
}

void GameUIAlertViewContentAdjuster::UpdateContent(const std::string& title,
                                                   const std::string& message,
                                                   const std::string& buttonOne,
                                                   const std::string& buttonTwo) {
    m_title->SetText(title);
    m_message->SetText(message);
    m_buttonOne->SetText(buttonOne);
    m_buttonTwo->SetText(buttonTwo);
    // Each text's parent is what gets moved and hidden, so both texts need one.
    Transform& first = *m_buttonOne->GetTransform().GetParent();
    Transform& second = *m_buttonTwo->GetTransform().GetParent();
    const bool hasTwo = !buttonTwo.empty();
    second.GetObject().SetActive(hasTwo);
    glm::vec3 place = first.GetLocalPosition();
    // With an offset of 120 two buttons stand at -120 and 120, while a single one goes to 0. The
    // second takes its height and depth from the first, and x is set anew each time, so repeated
    // calls don't shift anything.
    place.x = hasTwo ? -buttonOffsetX : 0;
    first.SetLocalPosition(place);
    place.x = buttonOffsetX;
    second.SetLocalPosition(place);
}

}  // namespace game
