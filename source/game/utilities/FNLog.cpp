#include "game/utilities/FNLog.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Text.h"
#include "game/utilities/FNLoad.h"

namespace game {
namespace {

constexpr float MessageSeconds = 2.5f;

}  // namespace

void FNLog::ShowPopMsg(const std::string& text, float) {
    const Ref<SceneObject> message = FNLoad::LoadSceneObject("UI/Toast", nullptr, true);
    if (!message) return;
    message->Persist();
    // A break at the end would push the words out of the middle.
    message->GetComponentInChildren<Text>()->SetText(
        text.substr(0, text.find_last_not_of('\n') + 1));
    Tweens::Value(*message, 0, 1, MessageSeconds, [](float) {})
        .SetIgnoreTimeScale()
        .OnComplete([message] { message->Destroy(); });
}

}  // namespace game
