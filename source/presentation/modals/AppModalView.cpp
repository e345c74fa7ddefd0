/*
 * Takes a modal's view through its states and tells its listeners at each step. The state changes
 * before any listener or overridable method is called, so a call coming back in from there sees
 * the new state. Closing can be cut short, but its completion is still announced.
 */
#include "presentation/modals/AppModalView.h"

namespace game {

// Whoever waits for the end must not wait for ever.
void AppModalView::OnDestroy() {
    _state = States::Closed;
    if (!m_hasClosed) m_closeComplete.Invoke();
}

void AppModalView::Open() {
    if (_state == States::Opening || _state == States::Open) return;
    GetObject().SetActive(true);
    _state = States::Opening;
    m_hasClosed = false;
    m_open.Invoke();
    // A listener may have closed it.
    if (_state == States::Opening) OnOpen();
}

void AppModalView::OnOpenComplete() {
    _state = States::Open;
    m_openComplete.Invoke();
}

void AppModalView::Close() {
    if (_state == States::Closing) return;
    // Read before the state changes. A view that is still opening or in the background skips
    // OnClose and completes at once.
    const bool isSeen = _state != States::Opening && !_isInBackground;
    _state = States::Closing;
    if (isSeen)
        OnClose();
    else
        OnCloseComplete();
}

void AppModalView::OnCloseComplete() {
    _state = States::Closed;
    m_hasClosed = true;
    _isInBackground = false;
    GetObject().SetActive(false);
    m_closeComplete.Invoke();
}

void AppModalView::MoveToBackground() {
    if (_state == States::Closing) return OnCloseComplete();
    _isInBackground = true;
    GetObject().SetActive(false);
}

void AppModalView::RetunToForeground() {
    if (_state == States::Closing) return;
    _isInBackground = false;
    GetObject().SetActive(true);
}

}  // namespace game
