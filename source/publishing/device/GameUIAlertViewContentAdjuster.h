#pragma once

#include <string>

#include "core/Namespace.h"
#include "engine/ui/Text.h"

namespace game {

// A little window with a message and one button or two.
class GameUIAlertViewContentAdjuster : public Component {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;

    // An empty last text leaves one button, in the middle.
    void UpdateContent(const std::string& title, const std::string& message,
                       const std::string& buttonOne, const std::string& buttonTwo);
    void Close();

private:
    Ref<Text> m_title;
    Ref<Text> m_message;
    // On the buttons, each right below its own.
    Ref<Text> m_buttonOne;
    Ref<Text> m_buttonTwo;
    // How far from the middle the buttons are when there are two.
    float buttonOffsetX = 112;
};

}  // namespace game
