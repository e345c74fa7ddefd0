#pragma once

#include "publishing/sdk/DravoSingleton.h"

namespace game {

// Stands for a rewarded video in the developers' tools: buttons that report each of its steps.
class DravoRewardedAdsButtons : public DravoSingleton<DravoRewardedAdsButtons> {
public:
    void OnEnable() override;
    void OnDisable() override;

    void Show();
    bool AdIsReady() const { return _adIsReady; }
    bool AdIsPlaying() const { return _adIsPlaying; }

private:
    void Draw();
    void Close(bool rewarded);
    static void Send(const char* message);

    bool _visible = false;
    bool _adIsReady = true;
    bool _adIsPlaying = false;
};

}  // namespace game
