/*
 * Answers the calls for dialogs, the back button, modals, matches, locations, application facts
 * and sharing with fixed values. The values steer the caller: locations are not ready and not
 * visible, a modal counts as present, and the player counts as master. State is held only by the
 * location classes: two signals that are injected or set, one promise, and the location that a
 * popup handle was given.
 */
#pragma once

#include "kernel/services/ComponentService.h"
#include "kernel/services/IAppInfo.h"
#include "kernel/services/IBackButtonService.h"
#include "kernel/services/ILocationManager.h"
#include "kernel/services/IModalityManager.h"
#include "kernel/services/IRealtimeMultiplayerService.h"
#include "kernel/services/IShareService.h"

// Services that do nothing, for as long as no real one is there. None of them ever fails.
namespace game {

class NullGeneralDialogService : public NullService, public IGeneralDialogService {
public:
    // Gives no handle, so a caller has to test for null before it connects to the dialog's events.
    ModalHandlePtr Show(const GeneralDialogData&, bool, bool, bool) override { return nullptr; }
};

class NullBackButtonService : public NullService, public IBackButtonService {
public:
    // The listener is not stored, which is why RemoveListener has nothing to undo.
    void AddListener(Ref<IBackButtonListener>) override {}
    void RemoveListener(const Ref<IBackButtonListener>&) override {}
    void DefaultBackButtonAction() override {}
};

// Says that a modal is present, so that whoever asks keeps still.
class NullModalityManager : public NullService, public IModalityManager {
public:
    // Hands back the handle it got, as the interface promises, but does not open it.
    ModalHandlePtr Add(ModalHandlePtr handle, bool, bool) override { return handle; }
    bool IsModalPresent() const override { return true; }
    std::string ModalName() const override { return "NullModal"; }
    void CloseAllModals() override {}
};

class NullRealtimeService : public ComponentService, public IRealtimeMultiplayerService {
public:
    void Init() override {}
    void ShowMatchmakerWithMinMaxPlayers(int, int) override {}
    void StartQuickMatch(int, int) override {}
    std::string SendRawMessageToAllPeers(const std::vector<std::uint8_t>&, bool) override {
        // An empty string whatever the bytes were, since nothing is sent.
        return {};
    }
    void DisconnectFromMatch() override {}
    // True, so that code which only the master runs still runs when there are no peers.
    bool IsMaster() const override { return true; }
};

class NullPopupHandle : public Object, public IPopupHandle {
public:
    NullPopupHandle() = default;
    explicit NullPopupHandle(const ApplicationLocation* location) : _location(location) {}

    // A new one at every call, connected to nothing.
    LocationResultSignal& Closed() override;
    const ApplicationLocation* Location() const override { return _location; }
    void SetLocation(const ApplicationLocation* location) override { _location = location; }
    std::string Name() const override { return "Null Popup"; }
    void Open(float timeout) override;
    void Open(Handler<LocationResult> resultCallback, float timeout) override;
    // Stays false even after Open or SetLocation, so a loop that waits for it would not end.
    bool IsReady() override { return false; }
    Ref<LocationResultSignal> Result() const { return nullptr; }

private:
    const ApplicationLocation* _location = nullptr;
};

class NullLocations : public NullService, public ILocationManager {
public:
    // Fills both signals, so that listeners can connect to them as usual. Nothing in this class
    // raises them, and a later call of a setter replaces the injected one.
    void Inject(Injector& injector) override;

    Ref<LocationLoadedSignal> locationLoadedSignal() const override { return m_loadedSignal; }
    void SetlocationLoadedSignal(Ref<LocationLoadedSignal> signal) override {
        m_loadedSignal = std::move(signal);
    }
    Ref<LocationClosedSignal> locationClosedSignal() const override { return m_closedSignal; }
    void SetlocationClosedSignal(Ref<LocationClosedSignal> signal) override {
        m_closedSignal = std::move(signal);
    }
    bool IsReady(const ApplicationLocation&) override { return false; }
    bool IsViewVisible() override { return false; }
    Ref<IPopupHandle> Get(const ApplicationLocation& location) override;
    // One promise for all, which nothing settles.
    Promise<LocationResult> Show(const ApplicationLocation&) override { return promise; }

private:
    Ref<LocationLoadedSignal> m_loadedSignal;
    Ref<LocationClosedSignal> m_closedSignal;
    Promise<LocationResult> promise;
};

class NullAppInfoService : public Object, public IAppInfo {
public:
    std::string ApplicationId() override { return "NullAppInfoService"; }
    std::string BundleIdentifier() override { return "NullBundleIdentifier"; }
    // The version is a text that can still be read as a number, unlike the two identifiers above.
    std::string BundleVersion() override { return "0"; }
};

// IShareService is not an IService, so this class has no initializer and can't be given to the
// ServiceResolver as a provider.
class NullShareServiceProvider : public Object, public IShareService {
public:
    void Init() override;
    void ShareWithImage(const std::string&, const std::string&, const std::string&,
                        const std::string&) override;
};

}  // namespace game
