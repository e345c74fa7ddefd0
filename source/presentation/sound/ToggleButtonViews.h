#pragma once

#include <string>

#include "presentation/sound/SoundManager.h"
#include "presentation/views/GameView.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class SettingsStateModel;

// A switch of a settings screen: its text and one of two icons show how it stands.
class ToggleButtonView : public MainView {
public:
    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void Inject(Injector& injector) override;
    void OnInjected() override { Init(); }

    void Init() { UpdateLabel(); }
    void UpdateLabel();
    virtual void OnClick() = 0;

protected:
    explicit ToggleButtonView(std::string caption) : m_caption(std::move(caption)) {}

    virtual bool IsOn() const = 0;
    void PlayClick(SoundLayer layer);

    Ref<SoundManager> soundManager;

private:
    std::string m_caption;
    Ref<Text> _label;
    Ref<Image> _OnIcon, _OffIcon;
};

// Switches a layer of sounds. Its click is heard only when that switches the layer on.
class LayerToggleButtonView : public ToggleButtonView {
public:
    void OnClick() override;

protected:
    LayerToggleButtonView(std::string caption, SoundLayer layer)
        : ToggleButtonView(std::move(caption)), m_layer(layer) {}

    bool IsOn() const override { return !soundManager->IsLayerMuted(m_layer); }

private:
    SoundLayer m_layer;
};

class SoundToggleButtonView : public LayerToggleButtonView {
public:
    SoundToggleButtonView() : LayerToggleButtonView("SOUND", SoundLayer::Main) {}
};

class MusicToggleButtonView : public LayerToggleButtonView {
public:
    MusicToggleButtonView() : LayerToggleButtonView("MUSIC", SoundLayer::Music) {}
    void OnClick() override;
};

class VibrationToggleButtonView : public ToggleButtonView {
public:
    VibrationToggleButtonView() : ToggleButtonView("VIBRATE") {}
    void Inject(Injector& injector) override;
    void OnClick() override;

protected:
    bool IsOn() const override;

private:
    Ref<SettingsStateModel> settingsStateModel;
};

}  // namespace game
