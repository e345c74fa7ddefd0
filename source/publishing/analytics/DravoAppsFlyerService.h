/*
 * Sends attribution events through the variant for the platform, and tells the caller whether each
 * was taken. The Android form asks a Java object, while the other two share a stub that refuses
 * everything. The facade adds nothing to the answer, so false can mean a missing object, a refusal
 * or a platform without the service.
 */
#pragma once

#include "publishing/analytics/IDravoAppsFlyer.h"
#include "publishing/sdk/DravoUtils.h"
#include "publishing/sdk/DravoVariants.h"

namespace game {

class AndroidDravoAppsFlyer : public AndroidDravoService<IDravoAppsFlyer> {
public:
    explicit AndroidDravoAppsFlyer(const Ref<IDravoServiceManager>& manager)
        : AndroidDravoService(manager, "getAppsFlyer") {}

    Ref<IDravoAppsFlyer> GetImplementation() override { return this; }
    bool LogEvent(const std::string& eventName, const AnalyticsParams& eventParams) override {
        // Checked at each call, so an object that turns up later is used from then on.
        if (!GetEngineJavaObject()) {
            Console::Warning(
                "Not calling android dravo appsflyer LogEvent !, cause object is null");
            return false;
        }
        // The result is what the Java method returns, after the parameters are turned into a JSON
        // object.
        return Ask<bool>("logEvent", eventName,
                         DravoUtils::CreateJavaJSONObjectFromDictionary(eventParams));
    }
};

// Sends nothing.
class AppsFlyerStub : public Object, public IDravoAppsFlyer {
public:
    void dravoStartedEvent() override {}
    Ref<IDravoAppsFlyer> GetImplementation() override { return this; }
    // False rather than true, so callers don't count the event as sent.
    bool LogEvent(const std::string&, const AnalyticsParams&) override { return false; }
};
// A type of its own for each platform, as MakeVariant is given three.
class IphoneDravoAppsFlyer : public AppsFlyerStub {};
class EngineEditorDravoAppsFlyer : public AppsFlyerStub {};

// The SDK's attribution on the platform that the game runs on.
class DravoAppsFlyerService : public DravoFacade<IDravoAppsFlyer> {
public:
    explicit DravoAppsFlyerService(const Ref<IDravoServiceManager>& manager)
        : DravoFacade(
              MakeVariant<AndroidDravoAppsFlyer, IphoneDravoAppsFlyer, EngineEditorDravoAppsFlyer>(
                  manager, "AppsFlyer")) {}

    // The variant itself and not the facade.
    Ref<IDravoAppsFlyer> GetImplementation() override { return _impl; }
    bool LogEvent(const std::string& eventName, const AnalyticsParams& eventParams) override {
        return _impl->LogEvent(eventName, eventParams);
    }
};

}  // namespace game
