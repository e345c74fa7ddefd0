#pragma once

#include "core/Namespace.h"
#include "engine/object/Component.h"

namespace game {

// For a developers' level: starts the publishing SDK by itself and sends events to it, which the
// level's buttons ask for.
class AnalyticsDemo : public Component {
public:
    void Offer(Operations& operations) override;
    void OnFirstFrame() override;

    void LogEvent();
    void LogTimedEvent();
    void EndTimedEvent();
};

}  // namespace game
