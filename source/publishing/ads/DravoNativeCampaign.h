#pragma once

#include <map>
#include <optional>

#include "core/document/DataElement.h"
#include "publishing/ads/IDravoNativeCampaign.h"
#include "publishing/sdk/DravoVariants.h"

namespace game {

class DravoNativeCampaignVideoPlayer;

// What the platforms' variants can do besides: they know the films that the game plays itself, and
// are told what becomes of them.
class IDravoNativeCampaignInternal : public IDravoNativeCampaign {
public:
    // As JSON.
    virtual std::optional<std::string> GetVideoProperties(const std::string& location) = 0;
    virtual void OnShown(const std::string& videoId, const std::string& location) = 0;
    virtual void OnHide(const std::string& videoId) = 0;
    virtual void OnClick(const std::string& videoId) = 0;
};

class AndroidDravoNativeCampaign : public AndroidDravoService<IDravoNativeCampaignInternal> {
public:
    explicit AndroidDravoNativeCampaign(const Ref<IDravoServiceManager>& manager)
        : AndroidDravoService(manager, "getNativeCampaign") {}

    bool ShowLocation(const std::string& location, const Ref<RectTransform>& rectTransform,
                      const Ref<Camera>& camera) override;
    bool ShowLocation(const std::string& location, float xPosition, float yPosition, float width,
                      float height, float angle) override;
    // The game plays its films itself.
    bool Show(const std::string&) override { return false; }
    bool HideLocation(const std::string& location) override;
    bool Hide(const std::string& location) override { return HideLocation(location); }
    bool IsReady(const std::string& location) override;
    std::optional<std::string> GetVideoProperties(const std::string& location) override;
    void OnShown(const std::string& videoId, const std::string& location) override;
    void OnHide(const std::string& videoId) override;
    void OnClick(const std::string& videoId) override;

private:
    // Without the SDK's object that is logged, with who was asked.
    template <class R = void, class... A>
    R AskFor(const char* who, const std::string& method, A&&... arguments);
};

class IPhoneDravoNativeCampaign : public Object, public IDravoNativeCampaignInternal {
public:
    void dravoStartedEvent() override {}
    bool ShowLocation(const std::string&, const Ref<RectTransform>&, const Ref<Camera>&) override {
        return false;
    }
    bool ShowLocation(const std::string&, float, float, float, float, float) override {
        return false;
    }
    bool Show(const std::string&) override { return false; }
    bool HideLocation(const std::string&) override { return false; }
    bool Hide(const std::string&) override { return false; }
    bool IsReady(const std::string&) override { return false; }
    std::optional<std::string> GetVideoProperties(const std::string&) override { return "What"; }
    void OnShown(const std::string&, const std::string&) override {}
    void OnHide(const std::string&) override {}
    void OnClick(const std::string&) override {}
};

class EngineDravoNativeCampaign : public IPhoneDravoNativeCampaign {
public:
    using IPhoneDravoNativeCampaign::ShowLocation;
    bool ShowLocation(const std::string&, const Ref<RectTransform>&, const Ref<Camera>&) override {
        return true;
    }
    bool HideLocation(const std::string&) override { return true; }
    std::optional<std::string> GetVideoProperties(const std::string&) override {
        return std::nullopt;
    }
};

// The SDK's content inside the game's own screen: drawn there by the SDK, or a film that a player
// of the scene shows.
class DravoNativeCampaign : public Object, public IDravoNativeCampaign {
public:
    explicit DravoNativeCampaign(const Ref<IDravoServiceManager>& manager);

    void dravoStartedEvent() override {}
    bool ShowLocation(const std::string& location, const Ref<RectTransform>& rectTransform,
                      const Ref<Camera>& camera) override {
        return _impl->ShowLocation(location, rectTransform, camera);
    }
    bool ShowLocation(const std::string& location, float xPosition, float yPosition, float width,
                      float height, float angle) override {
        return _impl->ShowLocation(location, xPosition, yPosition, width, height, angle);
    }
    bool HideLocation(const std::string& location) override {
        return _impl->HideLocation(location);
    }
    bool IsReady(const std::string& location) override { return _impl->IsReady(location); }
    // Play and stop the scene's film for that location.
    bool Show(const std::string& location) override;
    bool Hide(const std::string& location) override;

    // A JSON object, or null.
    DataElement GetVideoProperties(const std::string& location);
    void OnShown(const std::string& videoId, const std::string& location);
    void OnHide(const std::string& videoId);
    void OnClick(const std::string& videoId);

    // False for a second one of the same location, which then isn't used.
    bool AddVideoPlayer(const std::string& location, Ref<DravoNativeCampaignVideoPlayer> player);
    void RemoveVideoPlayer(const std::string& location);

private:
    // None, with a warning that names who asked.
    Ref<DravoNativeCampaignVideoPlayer> FindPlayer(const char* who, const std::string& location);

    Owned<Object> m_variant;
    Ref<IDravoNativeCampaignInternal> _impl;
    std::map<std::string, Ref<DravoNativeCampaignVideoPlayer>> _engineVideoPlayers;
};

}  // namespace game
