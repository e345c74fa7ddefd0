/*
 * Decides for each new modal whether it waits, hides the current one or lies above it, and brings
 * up the next when one closes. Add and OnCloseComplete drive it: the first fills the two lists,
 * the second empties them. With A open, B queued and C stacked, closing C brings A back, and
 * closing A opens B.
 */
#include "presentation/modals/ModalityManager.h"

#include <algorithm>

#include "core/logging/CoreLogger.h"
#include "engine/ui/Canvas.h"

namespace game {

Routine ModalityManager::InitService(IServiceResolver&) {
    const Ref<Canvas> canvas = GetComponentInChildren<Canvas>();
    if (!canvas) {
        CoreLogger::LogError("ModalsService", "cannot find parent canvas in scene");
        co_return;
    }
    _modalsParent = &canvas->GetObject();
    _modalsCanvas = _modalsParent->GetComponent<IModalsCanvas>();
    if (_modalsCanvas) _modalsCanvas->MaskClickEvent().Add(this, &ModalityManager::OnMaskClick);
}

bool ModalityManager::IsHeld(const ModalHandlePtr& handle) const {
    const auto holds = [&](const std::vector<ModalHandlePtr>& list) {
        return std::find(list.begin(), list.end(), handle) != list.end();
    };
    return handle == _current || holds(_sustainedModals) || holds(_queueModals);
}

// A handle that is already held is returned unchanged, so adding it twice doesn't open it twice.
// With both flags set the current modal is kept for later without being hidden; with just one of
// them it goes to the background first.
ModalHandlePtr ModalityManager::Add(ModalHandlePtr handle, bool isOverriding, bool isStacking) {
    if (!handle || IsHeld(handle)) return handle;
    if (_current && !isOverriding && !isStacking) {
        _queueModals.push_back(handle);
        return handle;
    }
    if (_current && isOverriding && isStacking)
        _sustainedModals.push_back(_current);
    else
        SendCurrentToBackground();
    // Checked after the current modal has been put away: if one is now sustained, the mask is left
    // as it is.
    const bool isFirst = _sustainedModals.empty();
    if (isFirst && _modalsCanvas && handle->MaskType() != IModalMaskType::NonMasked)
        _modalsCanvas->ShowMask();
    OpenModal(handle);
    return handle;
}

// A modal in the middle of its closing ends it here, and the next one takes its place, which then
// has to make room as well.
void ModalityManager::SendCurrentToBackground() {
    while (const ModalHandlePtr current = _current) {
        current->MoveToBackground();
        if (_current != current) continue;
        _sustainedModals.push_back(current);
        return;
    }
}

// The handle becomes current and is listened to before it opens, because it may close inside Open,
// and OnCloseComplete then has to recognise it.
void ModalityManager::OpenModal(const ModalHandlePtr& handle) {
    _current = handle;
    handle->SetParent(_modalsParent);
    handle->CloseCompleteEvent().Add(this, &ModalityManager::OnCloseComplete);
    handle->Open();
}

// Takes the handle by value, which keeps it alive while the lists let go of it.
void ModalityManager::OnCloseComplete(ModalHandlePtr closedHandle) {
    closedHandle->CloseCompleteEvent().Remove(this, &ModalityManager::OnCloseComplete);
    closedHandle->Destroy();
    // One that closes behind the current modal just leaves the lists; the foreground stays as it
    // is.
    if (closedHandle != _current) {
        std::erase(_sustainedModals, closedHandle);
        std::erase(_queueModals, closedHandle);
        return;
    }
    _current = nullptr;
    if (!_sustainedModals.empty()) {
        const ModalHandlePtr top = _sustainedModals.back();
        _sustainedModals.pop_back();
        _current = top;
        top->RetunToForeground();
    } else if (!_queueModals.empty()) {
        const ModalHandlePtr first = _queueModals.front();
        _queueModals.erase(_queueModals.begin());
        OpenModal(first);
    } else if (_modalsCanvas) {
        _modalsCanvas->HideMask();
    }
}

void ModalityManager::OnMaskClick() {
    const ModalHandlePtr current = _current;
    if (current && current->MaskType() == IModalMaskType::CloseOnOutSideTap) current->Close();
}

// The others go first, so that none of them comes up when the current one has closed.
void ModalityManager::CloseAllModals() {
    const ModalHandlePtr current = _current;
    if (!current) return;
    const auto sustained = std::exchange(_sustainedModals, {});
    const auto queued = std::exchange(_queueModals, {});
    for (const ModalHandlePtr& handle : sustained) handle->Close();
    // These were never opened, so the manager doesn't listen to them yet; the event is raised for
    // others who wait for their end.
    for (const ModalHandlePtr& handle : queued) handle->CloseCompleteEvent().Invoke(handle);
    current->Close();
}

}  // namespace game
