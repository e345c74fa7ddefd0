#pragma once

#include <string>

#include "core/utilities/TextOf.h"
#include "engine/device/Console.h"
#include "engine/ui/InputField.h"
#include "publishing/sdk/DravoMgr.h"

// Components for developers who try out one service of the publishing SDK without the game: see
// Levels/PublishingDemo. Each starts the SDK by itself, writes down what it hears, and offers its
// operations to buttons.
namespace game {

// Their base: starts the SDK and writes down what its events bring.
class SdkDemo : public Component {
protected:
    // Says so when it has worked, also for the second demo of a level.
    bool SetUp() const;
    template <class... A>
    void WriteDown(Event<A...>& event, const std::string& name) {
        event.Add(this, [this, name](A... values) {
            std::string line = ClassName() + " - " + name;
            ((line += " " + TextOf(values)), ...);
            Console::Log(line);
        });
    }
};

class DravoSDKCoreDemo : public SdkDemo {
public:
    void OnFirstFrame() override;
};

class BannersDemo : public SdkDemo {
public:
    void Offer(Operations& operations) override;
    void OnFirstFrame() override;
    void ShowBanners();
    void HideBanners();
};

class DemoRewardedAds : public SdkDemo {
public:
    void Offer(Operations& operations) override;
    void OnCreate() override;
    void ShowAd();
    void IsAdReady();
};

class LocationMgrDemo : public SdkDemo {
public:
    static constexpr const char* TEST_LOCATION = "moreApps";
    static constexpr const char* SESSION_START_LOCATION_NAME = "sessionStart";

    void Offer(Operations& operations) override;
    void OnFirstFrame() override;
    void ReportLocation();
    void IsLocationReady();
    void Show();
};

class RateUsDemo : public SdkDemo {
public:
    void Offer(Operations& operations) override;
    void OnFirstFrame() override { SetUp(); }
    void onAddSatisfactionPointClick();
    void onAddLargeSatClick();
    void onShouldShowClick();
    void onShowClick();
    void onNeverShowClick();
};

class NativeCampaignDemoScene : public SdkDemo {
public:
    void Offer(Operations& operations) override;
    void OnFirstFrame() override;
    void Show();
    void Hide();

private:
    std::string Location() const;

    Ref<InputField> m_location;
};

// Turns its object all the time, so that one sees whether the game goes on beside the campaign.
class NativeCampaignDemoSceneCubeRotator : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;

private:
    float speed = 2;  // degrees a second
};

class AnalyticsDemo : public SdkDemo {
public:
    void Offer(Operations& operations) override;
    void OnFirstFrame() override;
    void LogEvent();
    void LogTimedEvent();
    void EndTimedEvent();
};

}  // namespace game
