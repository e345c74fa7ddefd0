/*
 * Sets the game's language, asks for permissions, shows alerts, gives camera factors and sends the
 * reminder signal when the application pauses or quits. RequestPremission may first run ShowAlert,
 * to explain or to offer the settings, and then runs Ask, which waits for the device's answer.
 * These routines last over several frames, so they hand results to each other through shared
 * pointers. An alert ends either by a click from namebuttonSignal or by its modal closing, and
 * both paths meet in the Alert state that ShowAlert polls. Inject must have filled the references
 * before permissions, alerts or reminders are used.
 */
#include "publishing/device/GamePluginManager.h"

#include <algorithm>
#include <span>
#include <utility>

#include "core/utilities/TextOf.h"
#include "engine/device/Application.h"
#include "engine/ioc/Injector.h"
#include "game/record/GameRecordStateModel.h"
#include "game/texts/GameLocalization.h"
#include "presentation/modals/AppModalHandle.h"
#include "publishing/device/FenuCommonAndroid.h"
#include "publishing/device/GameUIAlertViewContentAdjuster.h"
#include "publishing/permissions/AndroidPermissionsWrapper.h"
#include "publishing/sdk/DravoUtils.h"

namespace game {
namespace {

using Permissions = const std::vector<std::string>&;
using Grants = const std::vector<bool>&;

// What the game record keeps of permissions that the player was asked for. The two of the storage
// are one to the player.
constexpr std::pair<std::string_view, int> mPermissionFlagsMapping[] = {
    {GamePluginManager::PERMISSION_CAMERA, 1},
    {GamePluginManager::PERMISSION_READ_EXTERNAL_STORAGE, 2},
    {GamePluginManager::PERMISSION_WRITE_EXTERNAL_STORAGE, 2},
};

// Gives 0 for a permission that the table lacks, which RequestPremission answers with false
// without asking. Both storage permissions give 2, so a record of 3 means that camera and storage
// have been asked for.
int RequestBit(std::string_view permission) {
    for (const auto& [name, bit] : mPermissionFlagsMapping)
        if (name == permission) return bit;
    return 0;
}

bool IsAndroid() {
    return Application::Facts().platform == Platform::Android;
}

// Parts of the names of devices whose cameras see the other way round than others.
constexpr std::string_view FrontReversed[] = {"Amazon KF", "KFJW"};
constexpr std::string_view BackReversed[] = {"Amazon KF", "Nexus 5X"};

// Flips the sign of the usual factor when the model's name contains one of the parts, at whatever
// place. With BackReversed, a model "LGE Nexus 5X" turns -1 into 1, while a model without a match
// keeps -1.
float Reverse(std::span<const std::string_view> devices, float others) {
    const std::string& model = Application::Facts().deviceModel;
    const bool isReversed = std::any_of(devices.begin(), devices.end(), [&](std::string_view part) {
        return model.find(part) != std::string::npos;
    });
    return isReversed ? -others : others;
}

}  // namespace

// What an open alert has come to.
struct GamePluginManager::Alert {
    // Set by the first click. From then on further clicks are ignored, and the modal's closing
    // leaves the ending to EndAlert.
    bool isClicked = false;
    bool clickOne = false;
    // ShowAlert waits while this is true, so every way of ending an alert has to clear it.
    bool processing = true;
};

void GamePluginManager::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(requestGeneralLocalNotificationSignal);
    injector(modalityManager);
    injector(recordStateModel);
    injector(namebuttonSignal);
}

void GamePluginManager::OnRegister() {
    GameView::OnRegister();
    InitLanguage();
    Application::PauseChanged().Add(this, &GamePluginManager::OnPause);
    Application::Quitting().Add(this, &GamePluginManager::Remind);
}

void GamePluginManager::OnUnRegister() {
    // Takes back what OnRegister added; a handler left behind would still send reminders for a
    // view that is no longer registered.
    Application::PauseChanged().Remove(this, &GamePluginManager::OnPause);
    Application::Quitting().Remove(this, &GamePluginManager::Remind);
    GameView::OnUnRegister();
}

void GamePluginManager::InitLanguage() {
    // On Android the plug-in's code is parsed, and so is its fallback "en-US" when the plug-in
    // gives no answer.
    mLanguage = IsAndroid() ? GameLanguages::Parse(FenuCommonAndroid::GetCurrentLanguage())
                            : GameLanguages::OfDevice();
    GameLocalization::localizationHasBeenSet(true);
    GameLocalization::language(GameLanguages::GetTextName(mLanguage));
}

// On Android the usual factor across is -1 and a listed device gets 1; on other platforms the
// usual factor is 1.
float GamePluginManager::FrontCamScaleXReverse() const {
    return Reverse(FrontReversed, IsAndroid() ? -1 : 1);
}
float GamePluginManager::FrontCamScaleYReverse() const {
    return Reverse(FrontReversed, 1);
}
float GamePluginManager::BackCamScaleXReverse() const {
    return Reverse(BackReversed, 1);
}
float GamePluginManager::BackCamScaleYReverse() const {
    return Reverse(BackReversed, IsAndroid() ? -1 : 1);
}

// The texts are taken by value because the routine goes on after the call that created it, when a
// caller's strings may be gone.
Routine GamePluginManager::RequestPremission(std::string permission, std::string requestRationale,
                                             Handler<bool> callback) {
    Console::Warning(fmt::format("RequestPremission: [{}] {}", permission, requestRationale));
    const auto granted = std::make_shared<bool>(false);
    const int bit = RequestBit(permission);
    // For an unlisted permission the wrapper isn't fetched, so isHeld stays false and that is what
    // the callback gets.
    const Ref<AndroidPermissionsWrapper> device =
        bit == 0 ? nullptr : AndroidPermissionsWrapper::Instance();
    const bool isHeld = device && device->CheckSelfPermission(permission);
    if (bit == 0 || isHeld) {
        callback(isHeld);
        co_return;
    }
    const std::string title = GameLocalization::Get("txt_prompt_title_info");
    if (device && device->ShouldShowRequestPermissionRationale(permission)) {
        Console::Log("RequestPremission: ShouldShowRequestPermissionRationale -> true");
        Console::Log("RequestPremission: show request rationale");
        Routine alert = ShowAlert(title, requestRationale,
                                  GameLocalization::Get("txt_prompt_button_ok"), "", nullptr);
        co_yield alert;
    } else if (recordStateModel->PermissionRequestFlag() & bit) {
        // The player has said never to ask again; only the device's settings can change that.
        Console::Log("RequestPremission: already request");
        Console::Log("RequestPremission: show request rationale");
        // Shared because the alert's handler writes it and this routine reads it after the alert
        // has ended. An alert closed without a click reports false, so it counts as cancelling.
        const auto isWilling = std::make_shared<bool>(false);
        Routine alert = ShowAlert(title, requestRationale,
                                  GameLocalization::Get("txt_permission_open_settings"),
                                  GameLocalization::Get("txt_prompt_button_cancel"),
                                  [isWilling](bool firstButton) { *isWilling = firstButton; });
        co_yield alert;
        if (!*isWilling) {
            callback(false);
            co_return;
        }
        Console::Log("RequestPremission: OpenAppSettings start");
        // Opening the settings doesn't end the request: the routine goes on to Ask, and the
        // callback gets the answer from there.
        OpenAppSettings();
        co_yield FrameEnd;
        co_yield FrameEnd;
        Console::Log("RequestPremission: OpenAppSettings end");
    }
    // The bit is stored only here because the branch above reads it to tell a repeated request
    // from a first one. The other bits are kept: a record of 1 with bit 2 becomes 3.
    recordStateModel->SetPermissionRequestFlag(recordStateModel->PermissionRequestFlag() | bit);
    Routine request = Ask(permission, granted);
    co_yield request;
    callback(*granted);
}

Routine GamePluginManager::Ask(std::string permission, std::shared_ptr<bool> granted) {
    Console::Log("RequestPremission: request start");
    if (IsAndroid()) {
        const Ref<AndroidPermissionsWrapper> device = AndroidPermissionsWrapper::Instance();
        // Without a wrapper this starts as answered, so the loop below doesn't wait and granted
        // keeps its false.
        const auto isAnswered = std::make_shared<bool>(!device);
        const Handler<Permissions, Grants> answer(
            this, [permission, granted, isAnswered](Permissions names, Grants grants) {
                // An empty answer means that the player was not even asked.
                if (names.empty()) *isAnswered = true;
                // Entries for other permissions are passed over, so an answer that concerns only
                // those leaves the routine waiting. The grants are read by the index of the names,
                // so both lists must run in the same order.
                for (std::size_t i = 0; i < names.size() && !*isAnswered; ++i) {
                    Console::Log(fmt::format("RequestPremission: [{}]<->[{}]: {}", names[i],
                                             permission, TextOf(static_cast<bool>(grants[i]))));
                    if (names[i] != permission) continue;
                    *granted = grants[i];
                    *isAnswered = true;
                }
            });
        if (device) {
            // The handler is added before the request goes out, so an answer that arrives during
            // the call is heard. A request that returns false counts as answered, or the loop
            // could wait for an event that doesn't come.
            device->OnRequestPermissionsResultEvent.Add(answer);
            if (!device->RequestPermissions({permission})) *isAnswered = true;
        }
        while (!*isAnswered) co_yield NextFrame;
        // Taken off once answered, so that this handler doesn't run for the results of later
        // requests.
        if (device) device->OnRequestPermissionsResultEvent.Remove(answer);
    } else {
        // Elsewhere nobody has to be asked.
        co_yield RealSeconds(1);
        *granted = true;
    }
    Console::Log("RequestPremission: request end -> granted: " + TextOf(*granted));
}

Routine GamePluginManager::ShowAlert(std::string title, std::string message, std::string buttonOne,
                                     std::string buttonTwo, Handler<bool> callback) {
    const auto alert = std::make_shared<Alert>();
    const Handler<std::string> clickEvent(this, [this, alert](const std::string& button) {
        // The exchange marks the click and tells whether one came before, so a double click starts
        // EndAlert only once.
        if (std::exchange(alert->isClicked, true)) return;
        StartRoutine(EndAlert(alert, button));
    });
    namebuttonSignal->AddListener(clickEvent);
    const auto modal =
        std::make_shared<AppModalHandle>("ShowAlertViewUIPrefab", IModalMaskType::NonMasked);
    // It may close without a click; a click counts only after the modal has closed.
    modal->CloseCompleteEvent().Add([alert](const ModalHandlePtr&) {
        if (!alert->isClicked) alert->processing = false;
    });
    modalityManager->Add(modal, true, false);
    // Without a parent, or an adjuster below it, the texts are not filled in, but the alert still
    // waits for a click or for its closing.
    if (const Ref<SceneObject> modals = modal->Parent())
        if (const auto view = modals->GetComponentInChildren<GameUIAlertViewContentAdjuster>())
            view->UpdateContent(title, message, buttonOne, buttonTwo);
    while (alert->processing) co_yield NextFrame;
    // If the listener stayed after an alert that closed without a click, the next button elsewhere
    // would still start EndAlert for it.
    namebuttonSignal->RemoveListener(clickEvent);
    callback(alert->clickOne);
}

// Ends a clicked alert after 0.3 seconds. The name "ShowAlertViewOne" gives true and every other
// name false, so the first button's object must keep that name.
Routine GamePluginManager::EndAlert(std::shared_ptr<Alert> alert, std::string button) {
    co_yield RealSeconds(0.3);
    alert->clickOne = button == "ShowAlertViewOne";
    alert->processing = false;
}

void GamePluginManager::OpenAppSettings() {
    if (!IsAndroid()) return;
    Guarded("opening the device's settings", [] {
        const JavaObject activity = DravoUtils::CurrentActivity();
        if (!activity) return;
        const auto package = activity.Call<std::string>("getPackageName");
        const auto action = JavaObject::Class("android.provider.Settings")
                                .Get<std::string>("ACTION_APPLICATION_DETAILS_SETTINGS");
        // Android's details page finds the application by an address made of "package:" and its
        // name, such as "package:com.example.game".
        const auto page =
            JavaObject::Class("android.net.Uri").Call<JavaObject>("parse", "package:" + package);
        activity.Call("startActivity", JavaObject::New("android.content.Intent", action, page));
    });
}

}  // namespace game
