/*
 * Declares a suite that adds its tests by itself as soon as its references are injected, with one
 * private method for each kind of test.
 */
#pragma once

#include "presentation/debug/TestSuite.h"
#include "social/accounts/SocialStateModel.h"
#include "social/events/EventSystemService.h"

namespace game {

// The checks of live events.
class EventsTestSuite : public TestSuite {
public:
    void Inject(Injector& injector) override;
    void OnInjected() override;

private:
    using Ask = Promise<EventLeaderboardData> (EventSystemService::*)(const std::string& eventID);

    void AddNameTest();
    void AddRegistrationTest();
    void AddLeaderboardTest(Ask ask, const char* description, const char* title);
    void AddScoreTest();
    std::vector<TestPrecondition> WhenOnline(
        const std::function<bool(EventSystemService& events)>& has, const char* otherwise) const;

    Ref<EventSystemService> eventSystemService;
    Ref<SocialStateModel> socialStateModel;
    Ref<NetworkCheck> networkCheck;
};

}  // namespace game
