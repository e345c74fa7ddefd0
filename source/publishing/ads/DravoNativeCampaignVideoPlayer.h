#pragma once

#include <filesystem>

#include "engine/ui/Image.h"
#include "engine/video/VideoPlayer.h"
#include "publishing/ads/DravoNativeCampaign.h"

namespace game {

// Shows the SDK's film for a location on the raw image beside it. A click on the button beside it
// is reported to the SDK.
class DravoNativeCampaignVideoPlayer : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

    // False when the SDK has no film for the location. In test mode the shipped one is played.
    bool Play(bool testMode);
    void Stop();
    bool IsPlaying() const { return m_isPlaying; }

    std::string VideoId;  // by which the SDK knows the film

private:
    static Ref<DravoNativeCampaign> Service();
    bool Register();
    void OnDravoReady();
    void OnButtonClick();
    bool Configure();
    Routine LoadAndPlay(bool testMode);
    VideoPlayer& Player();
    void StopListening();
    void OnComplete();
    void OnError(const std::string& message);

    std::string location = "homeScreen";
    std::shared_ptr<VideoClip> editorTestModeOnlyVideo;
    bool _registered = false;
    std::filesystem::path _cachePath;  // of the film to play
    Ref<RawImage> _videoRawImage;
    Ref<VideoPlayer> _videoPlayer;
    bool m_isPlaying = false;  // or still loads
};

}  // namespace game
