/*
 * Three implementations of one interface, from which DravoLocationManagerService picks by
 * platform. The Android one passes each question to Java by method name, the iPhone one gives
 * fixed answers, and the editor one works with the debug button. Callers reach them through the
 * facade, which takes readiness from LocationStatus and not from IsLocationReady here.
 */
#pragma once

#include "publishing/locations/IDravoLocationManagerService.h"
#include "publishing/sdk/DravoVariants.h"

namespace game {

// Asks the SDK's Java side.
class AndroidDravoLocationManagerService
    : public AndroidDravoService<IDravoLocationManagerService> {
public:
    explicit AndroidDravoLocationManagerService(const Ref<IDravoServiceManager>& manager)
        : AndroidDravoService(manager, "getLocationMgr") {}

    bool Setup() override;
    std::int64_t Show(const std::string& location) override {
        return Ask<std::int64_t>("show", location);
    }
    // The Java method is named like a yes or no question but answers with the bits of
    // LocationAttributes, 0 for not ready.
    std::int64_t LocationStatus(const std::string& location) override {
        return Ask<std::int64_t>("isLocationReady", location);
    }
    // The facade answers by the status.
    bool IsLocationReady(const std::string&) override { return false; }
    bool IsViewVisible() override { return Ask<bool>("isViewVisible"); }
    // Ask without a type expects no answer from Java.
    void ReportLocation(const std::string& location) override { Ask("reportLocation", location); }
    Ref<IDravoLocationManagerService> GetImplementation() override { return this; }
    std::optional<std::string> GetLocations() override {
        return Ask<std::optional<std::string>>("getLocations");
    }
    void LevelOfFirstPopupStatus(bool enabled) override { Ask("levelOfFirstPopupStatus", enabled); }
};

// Does nothing.
class IphoneDravoLocationManagerService : public Object, public IDravoLocationManagerService {
public:
    void dravoStartedEvent() override {}
    bool Setup() override { return false; }
    std::int64_t Show(const std::string&) override { return 100; }
    // Not 0, so the facade counts the location as ready. 100 is 64 + 32 + 4, so the bits for an
    // assigned source, 1, and for music, 2, are both clear.
    std::int64_t LocationStatus(const std::string&) override { return 100; }
    bool IsLocationReady(const std::string&) override { return false; }
    bool IsViewVisible() override { return false; }
    void ReportLocation(const std::string&) override {}
    // Makes a new Ref to this object, which works because it is an Object and counts its
    // references itself.
    Ref<IDravoLocationManagerService> GetImplementation() override { return this; }
    std::optional<std::string> GetLocations() override { return "What?"; }
    void LevelOfFirstPopupStatus(bool) override {}
};

// Shows a button with the location's name in the developers' tools.
class EngineEditorDravoLocationManagerService : public Object, public IDravoLocationManagerService {
public:
    void dravoStartedEvent() override {}
    bool Setup() override { return true; }
    std::int64_t Show(const std::string& location) override;
    // Every name is ready here, known or not. The value equals what Show returns, so the music is
    // held and released by the same bits.
    std::int64_t LocationStatus(const std::string&) override {
        return LocationAttributes::PlaysMusic;
    }
    bool IsLocationReady(const std::string&) override { return true; }
    bool IsViewVisible() override;
    void ReportLocation(const std::string&) override {}
    Ref<IDravoLocationManagerService> GetImplementation() override { return this; }
    std::optional<std::string> GetLocations() override { return ""; }
    void LevelOfFirstPopupStatus(bool) override {}
};

}  // namespace game
