#include "publishing/shelf/FenuAppShelfIconController.h"

#include <algorithm>

#include "engine/device/Console.h"
#include "engine/object/DateText.h"
#include "engine/resource/Preferences.h"
#include "engine/routine/Clock.h"
#include "publishing/shelf/FenuAdDownloadManager.h"

namespace game {
namespace {

constexpr const char* UpdateTimeKey = "fenu_ad_update_time";
constexpr const char* UpdateVersionKey = "fenu_ad_update_version";
// An index may ask for none, and icons may fail: nobody is asked more often than this.
constexpr double ShortestDelay = 2;

void Warn(std::string_view text) {
    Console::Warning(fmt::format("FenuAppShelfIconController{}", text));
}

struct State {
    Ref<FenuAppShelfIconController> shared;
    FenuAppShelfIconController::Display display;
    bool paused = false;
};

State& The() {
    static State state;
    return state;
}

}  // namespace

void FenuAppShelfIconController::InitAd(const std::string& url) {
    if (url.empty()) return;
    if (!The().shared) {
        SceneObject::Create("_AppShelfController").AddComponent<FenuAppShelfIconController>();
        The().paused = false;
    }
    The().shared->StartDownloadIndexData(url);
}

void FenuAppShelfIconController::SetDisplay(Display display) {
    The().display = std::move(display);
}

bool FenuAppShelfIconController::NeedDisplay() {
    return !!The().display;
}

bool FenuAppShelfIconController::AdIsDisplaying() {
    return The().shared && The().shared->mStatus == ProcessStatus::ImageDisplay;
}

bool FenuAppShelfIconController::AdPaused() {
    return The().paused;
}

void FenuAppShelfIconController::SetAdPaused(bool paused) {
    The().paused = paused;
}

void FenuAppShelfIconController::OnCreate() {
    if (The().shared && The().shared != this) {
        Console::Warning("sss");
        return Destroy();
    }
    The().shared = this;
    GameView::OnCreate();
}

void FenuAppShelfIconController::StartDownloadIndexData(const std::string& url) {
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
    mStatus = ProcessStatus::Non;
    if (!index) {
        Warn("->IndexDataDownloadFinished: index data download failed.");
        return;
    }
    if (index->AppDatas.empty()) {
        Warn("->IndexDataDownloadFinished: can NOT get app datas.");
        return;
    }
    mIndexData = *index;
    const auto& apps = mIndexData.AppDatas;
    const auto main = std::ranges::find(apps, mIndexData.MainAppId, &FenuAdIndexAppData::Id);
    mMainApp.reset();
    if (mIndexData.MainAppId != 0 && main != apps.end())
        mMainApp = static_cast<std::size_t>(main - apps.begin());
    SetUpdateVersion();
    mCurrentApp.reset();
    mMainAppIsShown = false;
    StartLoopDelay();
}

// A newer index brings new icons, also under the names of old ones.
void FenuAppShelfIconController::SetUpdateVersion() {
    const auto store = [this] {
        Preferences::SetString(UpdateTimeKey, mIndexData.UpdateTime);
        Preferences::SetInt(UpdateVersionKey, mUpdateVersion);
    };
    if (!Preferences::HasKey(UpdateTimeKey)) {
        mUpdateVersion = 0;
        return store();
    }
    mUpdateVersion = Preferences::GetInt(UpdateVersionKey);
    const std::string last = Preferences::GetString(UpdateTimeKey);
    const auto before = ParseDate(last), now = ParseDate(mIndexData.UpdateTime);
    const bool isNew = before && now ? *now > *before : last != mIndexData.UpdateTime;
    if (!isNew) return;
    ++mUpdateVersion;
    store();
}

void FenuAppShelfIconController::StartLoopDelay() {
    mStatus = ProcessStatus::LoopDelay;
    mCurrLoopDelay = std::max(mIndexData.LoopDelay, ShortestDelay);
}

void FenuAppShelfIconController::OnFrame() {
    if (mStatus != ProcessStatus::LoopDelay || The().paused) return;
    // A display that has just come gets its icon at once.
    if (mShouldDisplay != NeedDisplay()) {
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
    if (mMainApp && mMainAppIsShown) return;
    mCurrentApp =
        mMainApp ? *mMainApp : (mCurrentApp ? *mCurrentApp + 1 : 0) % mIndexData.AppDatas.size();
    mStatus = ProcessStatus::ImageDownload;
    StartRoutine(FenuAdDownloadManager::DownloadImage(
        mIndexData.AppDatas[*mCurrentApp].Icon, mUpdateVersion,
        {this, &FenuAppShelfIconController::ImageDonwloadFinished}));
}

void FenuAppShelfIconController::ImageDonwloadFinished(const std::shared_ptr<Texture>& picture) {
    if (picture) {
        StartRoutine(DisplayImage(picture));
        return;
    }
    Warn("->ImageDonwloadFinished: image download failed.");
    StartLoopDelay();
}

Routine FenuAppShelfIconController::DisplayImage(std::shared_ptr<Texture> picture) {
    mStatus = ProcessStatus::ImageDisplay;
    while (The().paused) co_yield FrameEnd;
    if (The().display) {
        Routine display = The().display(std::move(picture));
        co_yield display;
        // Only what somebody has taken, who is still there, counts as shown.
        mMainAppIsShown = mMainApp && NeedDisplay();
    }
    StartLoopDelay();
}

}  // namespace game
