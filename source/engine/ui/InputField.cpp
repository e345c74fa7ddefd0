/*
 * Lets the player edit a line of text while its object is selected. Selection starts an edit, each
 * selected frame applies typed text and keys, and deselection ends it and reports the result. The
 * text is kept as UTF-8 while the caret counts letters, so Edit converts to letters and back.
 */
#include "engine/ui/InputField.h"

#include <algorithm>
#include <cmath>

#include "engine/input/Input.h"
#include "engine/routine/Clock.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Utf8.h"

namespace engine {

void InputField::Describe(Fields& fields) {
    Control::Describe(fields);
    fields("text", m_text);
    fields("label", m_label);
    fields("hint", m_hint);
}

void InputField::SetText(std::string text) {
    m_text = std::move(text);
    // The caret goes to the end. Changed isn't invoked here, only for the player's edits.
    m_caret = ToLetters(m_text).size();
    Show();
}

void InputField::Show() {
    if (m_label) m_label->SetText(m_text);
    if (m_hint) m_hint->SetEnabled(m_text.empty());
}

void InputField::OnSelect() {
    if (!IsInteractable()) return;
    m_caret = ToLetters(m_text).size();
    m_isEdited = true;
    Input::ShowKeyboard(true);
}

void InputField::EndEdit() {
    m_isEdited = false;
    Input::ShowKeyboard(false);
    if (m_caretImage) m_caretImage->SetEnabled(false);
}

void InputField::OnDeselect() {
    // A selection that was refused, or an edit that OnDisable has already ended, reports nothing.
    if (!m_isEdited) return;
    EndEdit();
    m_entered.Invoke(m_text);
}

// What is hidden hears of no selection, and the player isn't done with it.
void InputField::OnDisable() {
    if (!m_isEdited) return;
    // Must come before the deselection: OnDeselect then finds no edit and doesn't invoke Entered.
    EndEdit();
    if (EventSystem::GetSelected() == &GetObject()) EventSystem::Select(nullptr);
}

void InputField::OnUpdateSelected() {
    if (!IsInteractable()) return;
    if (!m_isEdited) OnSelect();  // it refused until now
    const std::string before = m_text;
    Edit();
    if (m_text != before) {
        Show();
        m_changed.Invoke(m_text);
    }
    ShowCaret();
    // Last, so that what was typed in the same frame is in the text before the edit ends.
    if (Input::IsPressed(Key::Enter)) EventSystem::Select(nullptr);
}

void InputField::Edit() {
    std::u32string letters = ToLetters(m_text);
    // Describe can replace the text without moving the caret, which may then lie past the end.
    m_caret = std::min(m_caret, letters.size());
    const std::u32string typed = ToLetters(Input::TypedText());
    letters.insert(m_caret, typed);
    m_caret += typed.size();
    for (const Key key : Input::PressedKeys()) {
        // With "abc" and the caret at 2 this removes the b and leaves the caret at 1.
        if (key == Key::Backspace && m_caret > 0) letters.erase(--m_caret, 1);
        if (key == Key::Delete && m_caret < letters.size()) letters.erase(m_caret, 1);
        if (key == Key::Left && m_caret > 0) --m_caret;
        if (key == Key::Right && m_caret < letters.size()) ++m_caret;
        if (key == Key::Home) m_caret = 0;
        if (key == Key::End) m_caret = letters.size();
    }
    m_text = ToUtf8(letters);
}

void InputField::ShowCaret() {
    if (!m_label) return;
    if (!m_caretImage) {
        SceneObject& object = SceneObject::CreateRect("Caret", &m_label->GetTransform());
        m_caretImage = &object.AddComponent<Image>();
        m_caretImage->SetCatchesPointer(false);
    }
    const float size = m_label->GetShownSize();
    m_caretImage->SetColor(m_label->GetColor());
    m_caretImage->GetRectTransform().SetSize({std::max(size / 16, 1.0f), size});
    const glm::vec2 foot = m_label->GetLetterPlace(m_caret);
    // With its pivot in the middle, the caret reaches from 0.15 of the letter size below the foot
    // to 0.85 above.
    m_caretImage->GetTransform().SetLocalPosition({foot.x, foot.y + size * 0.35f, 0});
    // Blinks: on for the first 0.6 of each second.
    m_caretImage->SetEnabled(std::fmod(Clock::RealTime(), 1.0) < 0.6);
}

}  // namespace engine
