/*
 * Makes the album's classes known to the engine and to the game's contexts. AddAlbumTypes
 * registers the components, while AddAlbumBindings first clears the album's static state and then
 * hands over two bindings: the signal with the command that saves a picture, and the signal that
 * the closing album sends.
 */
#include "album/AlbumTypes.h"

#include "album/SaveImageCommand.h"
#include "album/WeddingBookPopup.h"
#include "album/WeddingScoreData.h"
#include "album/WeddingScorePopup.h"
#include "engine/object/Types.h"
#include "kernel/ioc/ContextBindings.h"

namespace game {
namespace {

void BindSaveImage(BaseContext& context, IGameApplication&) {
    BindLocal<SaveImageSignal>(context.Injections());
    context.Commands().Bind<SaveImageSignal>().To<SaveImageCommand>();
}

}  // namespace

void AddAlbumTypes() {
    Types::Add<WeddingBookPopup>();
    Types::Add<WeddingScorePopup>();
    Types::Add<WeddingSocreProcressCtrl>();
}

void AddAlbumBindings() {
    // What an earlier run in this program left behind.
    WeddingScoreData::Reset();
    WeddingBookPopup::HadSceneFinished = false;
    WeddingScorePopup::hadClickVBtn = false;

    ContextBindings::Add(GameBindings::BindSceneSignal, BindSaveImage);
    AddLocal<WeddingBookPopupCloseSignal>(GameBindings::BindCustomClass);
}

}  // namespace game
