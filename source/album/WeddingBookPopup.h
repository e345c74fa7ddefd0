#pragma once

#include "engine/routine/Clock.h"
#include "engine/ui/Image.h"
#include "game/ids/GameButtonID.h"
#include "game/popups/FNPopupView.h"
#include "game/ui/DoubleTap.h"

namespace game {

class GameRecordStateModel;

// The album was closed by choosing the page of a scene.
class WeddingBookPopupCloseSignal : public Signal<GameSceneID> {};

// The wedding album: a page for each activity, with the picture of what the player made there. New
// pictures drop in. A tap on a page leads to its scene. It grows out of the map's album button.
class WeddingBookPopup : public FNPopupView {
public:
    void Inject(Injector& injector) override;

    // Whether a scene has brought a picture since the album was last opened.
    static inline bool HadSceneFinished = false;

protected:
    void Init() override;
    float Show() override;
    float Hide() override;
    void OnButtonClick(FNButton& button) override;
    void OnDelayClose() override;

private:
    void ShowPicture(FNButton& button);
    static void DropIn(Image& picture);
    // Of the album button, on the popups' canvas: the map's lies elsewhere in the world.
    glm::vec3 ButtonPlace() const;

    Ref<WeddingBookPopupCloseSignal> CloseSingnal;
    Ref<GameRecordStateModel> m_record;
    Ref<FNButton> m_albumButton;
    glm::vec3 m_place{0};
    Date m_lastOpened;
    GameSceneID m_chosen = GameSceneID::None;
    DoubleTap m_taps;
};

}  // namespace game
