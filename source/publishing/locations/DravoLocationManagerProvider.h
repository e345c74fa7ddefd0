#pragma once

#include <map>
#include <vector>

#include "kernel/services/ComponentService.h"
#include "kernel/services/ICrashTools.h"
#include "kernel/services/ILocationManager.h"
#include "kernel/signals/FrameworkSignals.h"

namespace game {

// The publishing SDK's locations as the game asks for them. Every request gets one answer, and what
// the SDK can't do counts as not ready.
class DravoLocationManagerProvider : public NullService, public ILocationManager {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override;

    Ref<LocationLoadedSignal> locationLoadedSignal() const override { return m_loadedSignal; }
    void SetlocationLoadedSignal(Ref<LocationLoadedSignal> signal) override {
        m_loadedSignal = std::move(signal);
    }
    Ref<LocationClosedSignal> locationClosedSignal() const override { return m_closedSignal; }
    void SetlocationClosedSignal(Ref<LocationClosedSignal> signal) override {
        m_closedSignal = std::move(signal);
    }
    bool IsReady(const ApplicationLocation& location) override;
    bool IsViewVisible() override;
    Ref<IPopupHandle> Get(const ApplicationLocation& location) override;
    // One at a time for each location: a second request ends both.
    Promise<LocationResult> Show(const ApplicationLocation& location) override;

private:
    // Keeps a handle for whoever has asked for it.
    struct Request : Object {
        void Inject(Injector& injector) override;

        Ref<IPopupHandle> handle;
        std::int64_t closedIn = -1;  // the frame; -1 until then
    };

    void OnShown(const std::string& name, bool success, std::int64_t attributes);
    void OnClosed(const std::string& name, std::int64_t attributes);

    Ref<ICrashTools> crashTools;
    Ref<PauseGameMusicSignal> pauseGameMusicSignal;
    Ref<LocationLoadedSignal> m_loadedSignal;
    Ref<LocationShownSignal> locationShownSignal;
    Ref<LocationClosedSignal> m_closedSignal;
    std::map<const ApplicationLocation*, Promise<LocationResult>> locationResultPromises;
    std::vector<Owned<Request>> m_requests;
};

}  // namespace game
