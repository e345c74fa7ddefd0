#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/render/Texture.h"
#include "engine/routine/Routine.h"
#include "presentation/views/GameView.h"
#include "publishing/shelf/FenuAdIndexData.h"

namespace game {

// Fetches one icon after another of the maker's other games, and hands each to whoever displays
// them. There is one in a scene; without a display it fetches no icons.
class FenuAppShelfIconController : public GameView {
public:
    // Set by whoever displays the icons, while there is somebody.
    static inline std::function<Routine(std::shared_ptr<Texture>)> DisplayAdCoroutneFunc;

    // Begins with the index at this address; an empty one asks nobody.
    static void InitAd(const std::string& url);
    static bool NeedDisplay() { return !!DisplayAdCoroutneFunc; }
    static bool AdIsDisplaying();
    static bool AdPaused() { return isPaused; }
    static void SetAdPaused(bool paused) { isPaused = paused; }

    void OnCreate() override;
    void OnFrame() override;

private:
    enum class ProcessStatus {
        Non = 0,
        DataDownload = 1,
        ImageDownload = 2,
        ImageDisplay = 3,
        LoopDelay = 4,
    };

    void StartDownloadIndexData(const std::string& url);
    void IndexDataDownloadFinished(const std::optional<FenuAdIndexData>& index);
    void SetUpdateVersion();
    void StartLoopDelay();
    void StartDownloadNextImage();
    void ImageDonwloadFinished(const std::shared_ptr<Texture>& picture);
    Routine DisplayImage(std::shared_ptr<Texture> picture);

    static inline Ref<FenuAppShelfIconController> SharedController;
    static inline bool isPaused = false;

    ProcessStatus mStatus = ProcessStatus::Non;
    bool mShouldDisplay = false;
    FenuAdIndexData mIndexData;
    // These two are the index's. The first is shown alone, if there is one; the other's icon is on
    // its way or seen.
    const FenuAdIndexAppData* mMainAppData = nullptr;
    const FenuAdIndexAppData* mCurrAppData = nullptr;
    int mCurrAppDataIndex = -1;  // before the first
    double mCurrLoopDelay = 0;
    int mUpdateVersion = 0;
};

}  // namespace game
