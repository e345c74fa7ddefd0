#pragma once

#include <string>

#include "engine/object/Event.h"
#include "engine/ui/Control.h"

namespace engine {

class Image;
class Text;

// One line of text that the player can change while the field is selected.
class InputField : public Control, public ISelectHandler {
public:
    void Describe(Fields& fields) override;

    const std::string& GetText() const { return m_text; }
    void SetText(std::string text);
    Event<const std::string&>& Changed() { return m_changed; }
    // When the player is done: by Enter, or by pressing something else.
    Event<const std::string&>& Entered() { return m_entered; }

    void OnFirstFrame() override { Show(); }
    void OnDisable() override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnUpdateSelected() override;

private:
    void EndEdit();
    void Edit();
    void Show();
    void ShowCaret();

    std::string m_text;
    Ref<Text> m_label;
    // Shown while the field is empty.
    Ref<Text> m_hint;
    bool m_isEdited = false;
    std::size_t m_caret = 0;  // among the letters
    Ref<Image> m_caretImage;
    Event<const std::string&> m_changed, m_entered;
};

}  // namespace engine
