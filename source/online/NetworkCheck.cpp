/*
 * Asks one address over and over, keeps the latest answer in a flag and sends a signal when it
 * changes. Injection leads to Init, which settles the address and starts the polling routine.
 * Callers then read the flag without waiting, or have a single question asked that answers through
 * a callback. The address is shared by the whole process, while the flags belong to the object.
 */
#include "online/NetworkCheck.h"

#include "core/utilities/Random.h"
#include "core/utilities/TextOf.h"
#include "engine/device/Application.h"
#include "engine/device/Http.h"
#include "engine/ioc/Injector.h"
#include "kernel/boot/GameApplication.h"
#include "presentation/modals/GeneralDialogData.h"

namespace game {
namespace {

constexpr const char* Tag = "NetworkCheck";
constexpr double _checkDelayTime = 5;  // seconds from one answer to the next question

// A game with a server of its own names it in the general parameter.
std::string _networkCheckUrl = "https://ping.invalid/Morvane-Test";

}  // namespace

// ConnectionHandler pings this address too; before Init has run it is the plain default.
const std::string& NetworkCheck::NetworkCheckUrl() {
    return _networkCheckUrl;
}

void NetworkCheck::Inject(Injector& injector) {
    injector(generalParameterConfigModel);
    injector(routineRunner);
    injector(networkConnectionChangedSignal);
    injector(genericDialog);
}

void NetworkCheck::Init() {
    const std::string configured = generalParameterConfigModel->GetString("NetworkCheckUrl", "");
    if (!configured.empty()) {
        _networkCheckUrl = configured;
        if (Application::Facts().isDebugBuild)
            Console::Log("Overriding default network check url with url: " + _networkCheckUrl);
    } else if (_networkCheckUrl.find("?bundleId=") == std::string::npos) {
        // The address outlives this object, so the search above keeps a second Init from adding
        // the bundle id again.
        _networkCheckUrl += "?bundleId=" + Application::Facts().bundleId;
    }
    Init(GameApplication::Instance()->CoroutineFactory());
}

void NetworkCheck::Init(Ref<ICoroutineFactory> coroutineFactory) {
    _coroutineFactory = std::move(coroutineFactory);
    StartPolling();
}

void NetworkCheck::StartPolling() {
    // The exchange sets the flag and returns its former value, so only the first call starts a
    // routine; a second one would double the questions. The coroutine factory must be set by then.
    if (std::exchange(_isRunningNetworkCheck, true)) return;
    const RoutineFactory poll = [this] { return Poll(); };
    _coroutineFactory->StartCoroutine(poll);
}

Routine NetworkCheck::Poll() {
    while (true) {
        // The number keeps caches from answering.
        HttpRequest request;
        request.url = fmt::format("{}?p={}", _networkCheckUrl, Random::Range(1, 100'000'000));
        const std::shared_ptr<HttpCall> call = Http::Send(request);
        co_yield call;
        // Any text counts as reached, whatever the status; an empty body counts as no connection.
        const bool isReached = !call->Body().empty();
        // The flag starts as false, so a first answer of false sends no signal. Listeners run
        // before the flag changes: they should use the signal's value, as HasInternetConnection
        // still gives the former one.
        if (isReached != _isConnected) networkConnectionChangedSignal->Dispatch(isReached);
        _isConnected = isReached;
        co_yield Seconds(_checkDelayTime);
    }
}

bool NetworkCheck::HasInternetConnection() {
    StartPolling();
    // Faking changes just what is returned here. Polling goes on and its signal still tells the
    // real state.
    return _isConnected && !(_fakeNoNetworkConnection && Application::Facts().isDebugBuild);
}

void NetworkCheck::CheckInternetConnectionAsync(Handler<bool> callback) {
    routineRunner->StartCoroutine(AskOnce(std::move(callback)));
}

// Judges by the absence of an error, not by the body as Poll does. It leaves the remembered flag
// alone and sends no signal, so the callback is the one place where its answer arrives.
Routine NetworkCheck::AskOnce(Handler<bool> callback) {
    HttpRequest request;
    request.url = _networkCheckUrl;
    const std::shared_ptr<HttpCall> call = Http::Send(request);
    co_yield call;
    callback(call->Error().empty());
}

void NetworkCheck::ShowNoConnectionPopup(const std::string& title, const std::string& message) {
    GeneralDialogData data;
    data.title = title;
    data.message = message;
    data.hasCloseButton = false;
    data.buttons = {std::make_shared<BasicDialogButtonData>("OK")};
    genericDialog->Show(data, true, false, false);
}

void NetworkCheck::ShowNoSocialServicePopup() {
    // Every platform other than Android gets the Game Center text.
    if (Application::Facts().platform == Platform::Android)
        ShowNoConnectionPopup("Not Connected to Google Play",
                              "Login to Google Play through device settings");
    else
        ShowNoConnectionPopup("Not connected to Game Center",
                              "Login to Game Center through device settings");
}

void NetworkCheck::SetFakeNoConnection(bool value) {
    TaggedLogger logger;
    logger.Log(Tag, "SetFakeNoConnection : " + TextOf(value));
    if (Application::Facts().isDebugBuild)
        _fakeNoNetworkConnection = value;
    else
        logger.LogError(Tag, "Faking no connection is only allowed in development builds");
}

}  // namespace game
