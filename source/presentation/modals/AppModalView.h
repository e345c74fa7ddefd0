#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"
#include "engine/object/Event.h"

namespace game {

// The screen element of a modal, on its topmost object: opens and closes, and tells when either is
// complete. Closing may begin or end inside any of these calls.
class AppModalView : public Component {
public:
    enum class States { Closed = 0, Opening = 1, Open = 2, Closing = 3 };

    void OnDestroy() override;

    void Open();
    // Ends at once when the view is still opening or in the background.
    void Close();

    // A subclass whose opening or closing takes time overrides the first of the two and calls the
    // second at its end.
    virtual void OnOpen() { OnOpenComplete(); }
    virtual void OnOpenComplete();
    virtual void OnClose() { OnCloseComplete(); }
    virtual void OnCloseComplete();
    virtual void RetunToForeground();
    // Completes a closing that is under way.
    virtual void MoveToBackground();

    Event<>& OpenEvent() { return m_open; }
    Event<>& OpenCompleteEvent() { return m_openComplete; }
    // Also when the view is destroyed before it has closed.
    Event<>& CloseCompleteEvent() { return m_closeComplete; }

    States State() const { return _state; }
    bool IsOpen() const { return _state != States::Closed; }
    bool IsInBackground() const { return _isInBackground; }

private:
    Event<> m_open, m_openComplete, m_closeComplete;
    States _state = States::Closed;
    bool _isInBackground = false;
    bool m_hasClosed = false;  // since it was last opened
};

}  // namespace game
