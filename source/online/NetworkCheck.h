#pragma once

#include <string>

#include "core/tasks/ICoroutineFactory.h"
#include "core/tasks/IRoutineRunner.h"
#include "data/models/GeneralParameterConfigModel.h"
#include "engine/ioc/Signal.h"
#include "kernel/services/IModalityManager.h"
#include "kernel/services/INetworkCheck.h"

namespace game {

// True when the internet can be reached again, false when it was lost.
class NetworkConnectionChangedSignal : public Signal<bool> {};

// Knows whether the internet can be reached: asks a fixed address every few seconds.
class NetworkCheck : public Object, public INetworkCheck {
public:
    // The general parameter "NetworkCheckUrl" names another address.
    static const std::string& NetworkCheckUrl();

    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }
    void Init();
    void Init(Ref<ICoroutineFactory> coroutineFactory);

    // What the last question gave; false before the first answer.
    bool HasInternetConnection() override;
    // Asks once more, beside the regular questions.
    void CheckInternetConnectionAsync(Handler<bool> callback);

    // These tell the player, over whatever is open.
    void ShowNoConnectionPopup() override { ShowNoConnectionPopup("", "No internet Connection"); }
    void ShowNoConnectionPopup(const std::string& title, const std::string& message);
    void ShowNoSocialServicePopup();

    // For developers: lets the game believe that there is no connection. Debug builds only.
    void SetFakeNoConnection(bool value);
    bool IsFakingNoConnection() const { return _fakeNoNetworkConnection; }

private:
    void StartPolling();
    Routine Poll();
    static Routine AskOnce(Handler<bool> callback);

    Ref<GeneralParameterConfigModel> generalParameterConfigModel;
    Ref<IRoutineRunner> routineRunner;
    Ref<NetworkConnectionChangedSignal> networkConnectionChangedSignal;
    Ref<IGeneralDialogService> genericDialog;
    Ref<ICoroutineFactory> _coroutineFactory;
    bool _isConnected = false;
    bool _isRunningNetworkCheck = false;
    bool _fakeNoNetworkConnection = false;
};

}  // namespace game
