/*
 * Runs the shelf as a small state machine: it downloads the index, waits, downloads an icon, has
 * it displayed and waits again. Callbacks and routines move the status on, and OnFrame acts only
 * during the wait, so one icon is under way at a time. A single shared controller serves the game.
 * The display is a function that comes and goes with its view, and without one the wait stands
 * still.
 */
#include "publishing/shelf/FenuAppShelfIconController.h"

#include <algorithm>

#include "engine/device/Console.h"
#include "engine/object/DateText.h"
#include "engine/resource/Preferences.h"
#include "engine/routine/Clock.h"
#include "publishing/shelf/FenuAdDownloadManager.h"

namespace game {
namespace {

constexpr const char* mRecordUpdateTimeKey = "fenu_ad_update_time";
constexpr const char* mRecordUpdateVersionKey = "fenu_ad_update_version";
// An index may ask for none, and icons may fail: nobody is asked more often than this.
constexpr double ShortestDelay = 2;

void Warn(std::string_view text) {
    Console::Warning(fmt::format("FenuAppShelfIconController{}", text));
}

}  // namespace

void FenuAppShelfIconController::InitAd(const std::string& url) {
    if (url.empty()) return;
    if (!SharedController) {
        SceneObject::Create("_AppShelfController").AddComponent<FenuAppShelfIconController>();
        isPaused = false;
    }
    // Set by OnCreate while the component was being added, so a new controller is already here.
    SharedController->StartDownloadIndexData(url);
}

bool FenuAppShelfIconController::AdIsDisplaying() {
    return SharedController && SharedController->mStatus == ProcessStatus::ImageDisplay;
}

void FenuAppShelfIconController::OnCreate() {
    // A second controller removes itself and leaves the shared one untouched.
    if (SharedController && SharedController != this) {
        Console::Warning("sss");
        return Destroy();
    }
    SharedController = this;
    GameView::OnCreate();
}

void FenuAppShelfIconController::StartDownloadIndexData(const std::string& url) {
    // Calls of InitAd while the shelf runs change nothing, not even with another address.
    if (mStatus != ProcessStatus::Non) {
        Warn("->StartDownloadIndexData: ad process ALREADY started.");
        return;
    }
    mStatus = ProcessStatus::DataDownload;
    StartRoutine(FenuAdDownloadManager::DownloadIndexData(
        url, {this, &FenuAppShelfIconController::IndexDataDownloadFinished}));
}

void FenuAppShelfIconController::IndexDataDownloadFinished(
    const std::optional<FenuAdIndexData>& index) {
    // Comes before the checks, so that after a failure InitAd can try again.
    mStatus = ProcessStatus::Non;
    if (!index) {
        Warn("->IndexDataDownloadFinished: index data download failed.");
        return;
    }
    if (index->AppDatas.empty()) {
        Warn("->IndexDataDownloadFinished: can NOT get app datas.");
        return;
    }
    // Has to be copied before the pointers below are taken: mMainAppData and mCurrAppData point
    // into its list, which must not change while they are in use.
    mIndexData = *index;
    const auto& apps = mIndexData.AppDatas;
    const auto main = std::ranges::find(apps, mIndexData.MainAppId, &FenuAdIndexAppData::Id);
    // 0 has to be ruled out, as entries without an id have 0 too and the first of them would be
    // found.
    mMainAppData = mIndexData.MainAppId != 0 && main != apps.end() ? &*main : nullptr;
    // Needed before the first icon, whose file name carries the version.
    SetUpdateVersion();
    mCurrAppData = nullptr;
    // The first step adds 1 and so starts with entry 0.
    mCurrAppDataIndex = -1;
    StartLoopDelay();
}

// A newer index brings new icons, also under the names of old ones.
void FenuAppShelfIconController::SetUpdateVersion() {
    const auto store = [this] {
        Preferences::SetString(mRecordUpdateTimeKey, mIndexData.UpdateTime);
        Preferences::SetInt(mRecordUpdateVersionKey, mUpdateVersion);
    };
    // The first index ever seen gets version 0.
    if (!Preferences::HasKey(mRecordUpdateTimeKey)) {
        mUpdateVersion = 0;
        return store();
    }
    mUpdateVersion = Preferences::GetInt(mRecordUpdateVersionKey);
    const std::string last = Preferences::GetString(mRecordUpdateTimeKey);
    const auto before = ParseDate(last), now = ParseDate(mIndexData.UpdateTime);
    // With two readable dates only a later one counts, so an older index from the cache doesn't
    // raise the version. If either can't be read, any difference counts.
    const bool isNew = before && now ? *now > *before : last != mIndexData.UpdateTime;
    if (!isNew) return;
    // From 3 to 4, for example: "icon_3.png" no longer matches, and "icon_4.png" is downloaded.
    ++mUpdateVersion;
    store();
}

void FenuAppShelfIconController::StartLoopDelay() {
    mStatus = ProcessStatus::LoopDelay;
    // A delay of 0 becomes 2 seconds, while 10 stays 10.
    mCurrLoopDelay = std::max(mIndexData.LoopDelay, ShortestDelay);
}

void FenuAppShelfIconController::OnFrame() {
    if (mStatus != ProcessStatus::LoopDelay || isPaused) return;
    // A display that has just come gets its icon at once.
    if (mShouldDisplay != NeedDisplay()) {
        // Remembers the last answer, so that the wait is cut short once, when a display arrives,
        // and not on each frame.
        mShouldDisplay = NeedDisplay();
        if (mShouldDisplay) mCurrLoopDelay = 0;
    }
    if (!mShouldDisplay) return;
    if (mCurrLoopDelay > 0)
        mCurrLoopDelay -= Clock::FrameTime();
    else
        StartDownloadNextImage();
}

void FenuAppShelfIconController::StartDownloadNextImage() {
    // The main app stays once it is shown. The status remains LoopDelay, so this is asked again
    // each frame until mCurrAppData is cleared.
    if (mMainAppData && mCurrAppData == mMainAppData) return;
    const auto& apps = mIndexData.AppDatas;
    // Three entries give 0, 1, 2, 0. The list can't be empty here, as IndexDataDownloadFinished
    // turns such an index away.
    mCurrAppDataIndex = (mCurrAppDataIndex + 1) % static_cast<int>(apps.size());
    mCurrAppData = mMainAppData ? mMainAppData : &apps[static_cast<std::size_t>(mCurrAppDataIndex)];
    // Stops OnFrame from starting a second download before this one has reported back.
    mStatus = ProcessStatus::ImageDownload;
    StartRoutine(FenuAdDownloadManager::DownloadImage(
        mCurrAppData->Icon, mUpdateVersion,
        {this, &FenuAppShelfIconController::ImageDonwloadFinished}));
}

void FenuAppShelfIconController::ImageDonwloadFinished(const std::shared_ptr<Texture>& picture) {
    if (picture) {
        StartRoutine(DisplayImage(picture));
        return;
    }
    Warn("->ImageDonwloadFinished: image download failed.");
    // Lets the main app be tried again after the delay. Without a main app the index has already
    // moved on, so the next entry gets its turn.
    mCurrAppData = nullptr;
    StartLoopDelay();
}

Routine FenuAppShelfIconController::DisplayImage(std::shared_ptr<Texture> picture) {
    mStatus = ProcessStatus::ImageDisplay;
    while (isPaused) co_yield FrameEnd;
    // Asked anew, since the display may have gone during the download or the pause.
    if (NeedDisplay()) {
        Routine display = DisplayAdCoroutneFunc(std::move(picture));
        co_yield display;
    }
    // Only what somebody has taken, who is still there, counts as shown.
    if (!NeedDisplay()) mCurrAppData = nullptr;
    // The delay starts after the display has finished, so the gap between two icons is longer than
    // the delay alone.
    StartLoopDelay();
}

}  // namespace game
