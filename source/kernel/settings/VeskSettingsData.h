#pragma once

#include <memory>
#include <string>

#include "core/Namespace.h"
#include "engine/object/Fields.h"

namespace game {

// The framework's switches, set by the developers and shipped as the resource "VeskSettingsData".
class VeskSettingsData {
public:
    // The shipped settings, read once; the defaults below where there are none.
    static VeskSettingsData& Instance();
    // Reads the resource anew at the next use.
    static void Reset();

    void Describe(Fields& fields);

    bool IsConnectionEnabled() const { return _isConnectionEnabled; }
    void SetIsConnectionEnabled(bool value) { _isConnectionEnabled = value; }
    bool SocialScoreRefreshCoolDownEnabled() const { return _socialScoreRefreshCoolDownEnabled; }
    void SetSocialScoreRefreshCoolDownEnabled(bool value) {
        _socialScoreRefreshCoolDownEnabled = value;
    }
    bool IsDebugEnabled() const { return _isDebugEnabled; }
    void SetIsDebugEnabled(bool value) { _isDebugEnabled = value; }
    bool IsRewardSystemEnabled() const { return _isRewardSystemEnabled; }
    void SetIsRewardSystemEnabled(bool value) { _isRewardSystemEnabled = value; }
    bool isEventSystemEnabled() const { return _isEventSystemEnabled; }
    void SetisEventSystemEnabled(bool value) { _isEventSystemEnabled = value; }
    bool IsCoreLoggerEnabled() const { return _isCoreLoggerEnabled; }
    // Also lets the logger's Info and Debug lines through, or holds them back.
    void SetIsCoreLoggerEnabled(bool value);
    bool IsShowingSessionStartInEditor() const { return _isShowingSessionStartInEditor; }
    void SetIsShowingSessionStartInEditor(bool value) { _isShowingSessionStartInEditor = value; }

    // Developers write the file: the game keeps nothing here.
    void Save() {}
    std::string ToString() const;

private:
    bool _isConnectionEnabled = true;
    bool _socialScoreRefreshCoolDownEnabled = true;
    bool _isDebugEnabled = true;
    bool _isRewardSystemEnabled = true;
    bool _isEventSystemEnabled = true;
    bool _isCoreLoggerEnabled = false;
    bool _isShowingSessionStartInEditor = false;
};

}  // namespace game
