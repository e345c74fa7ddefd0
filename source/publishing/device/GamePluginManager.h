#pragma once

#include <memory>
#include <string>

#include "game/texts/GameLanguage.h"
#include "game/ui/FenuNameButtonView.h"
#include "kernel/services/IModalityManager.h"
#include "kernel/signals/FrameworkSignals.h"
#include "publishing/permissions/IAndroidPermissionWrapper.h"

namespace game {

class GameRecordStateModel;

// What the game wants of the device: the language that it speaks, permissions, which way round its
// cameras see, and reminders for the time after the game.
class GamePluginManager : public GameView {
public:
    static constexpr const char* PERMISSION_CAMERA = VeskAndroidPermissions::CAMERA;
    static constexpr const char* PERMISSION_READ_EXTERNAL_STORAGE =
        VeskAndroidPermissions::READ_EXTERNAL_STORAGE;
    static constexpr const char* PERMISSION_WRITE_EXTERNAL_STORAGE =
        VeskAndroidPermissions::WRITE_EXTERNAL_STORAGE;

    void Inject(Injector& injector) override;

    GameLanguage Language() const { return mLanguage; }
    bool IsGFWCustomized() const { return false; }
    void ClearLocalNotifications() {}
    // Factors for a camera's picture: -1 where the device turns it over.
    float FrontCamScaleXReverse() const;
    float FrontCamScaleYReverse() const;
    float BackCamScaleXReverse() const;
    float BackCamScaleYReverse() const;

    // Asks the player for a permission, unless the game has it: explains why where the device
    // advises to, and leads to the device's settings where it no longer asks. Calls back once.
    Routine RequestPremission(std::string permission, std::string requestRationale,
                              Handler<bool> callback);
    // Ends with whether the first button was clicked. An empty second text leaves one button.
    Routine ShowAlert(std::string title, std::string message, std::string buttonOne,
                      std::string buttonTwo, Handler<bool> callback);
    static void OpenAppSettings();

protected:
    void OnRegister() override;
    void OnUnRegister() override;

private:
    struct Alert;

    void InitLanguage();
    Routine Ask(std::string permission, std::shared_ptr<bool> granted);
    Routine EndAlert(std::shared_ptr<Alert> alert, std::string button);
    void Remind() { requestGeneralLocalNotificationSignal->Dispatch(); }
    void OnPause(bool paused) {
        if (paused) Remind();
    }

    Ref<RequestGeneralLocalNotificationSignal> requestGeneralLocalNotificationSignal;
    Ref<IModalityManager> modalityManager;
    Ref<GameRecordStateModel> recordStateModel;
    Ref<GameCommonNameButtonSignal> namebuttonSignal;
    GameLanguage mLanguage = GameLanguage::English;
};

}  // namespace game
