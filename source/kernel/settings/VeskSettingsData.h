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

    bool IsConnectionEnabled() const { return m_isConnectionEnabled; }
    void SetIsConnectionEnabled(bool value) { m_isConnectionEnabled = value; }
    bool SocialScoreRefreshCoolDownEnabled() const { return m_socialScoreRefreshCoolDownEnabled; }
    void SetSocialScoreRefreshCoolDownEnabled(bool value) {
        m_socialScoreRefreshCoolDownEnabled = value;
    }
    bool IsDebugEnabled() const { return m_isDebugEnabled; }
    void SetIsDebugEnabled(bool value) { m_isDebugEnabled = value; }
    bool IsRewardSystemEnabled() const { return m_isRewardSystemEnabled; }
    void SetIsRewardSystemEnabled(bool value) { m_isRewardSystemEnabled = value; }
    bool isEventSystemEnabled() const { return m_isEventSystemEnabled; }
    void SetisEventSystemEnabled(bool value) { m_isEventSystemEnabled = value; }
    bool IsCoreLoggerEnabled() const { return m_isCoreLoggerEnabled; }
    // Also lets the logger's Info and Debug lines through, or holds them back.
    void SetIsCoreLoggerEnabled(bool value);
    bool IsShowingSessionStartInEditor() const { return m_isShowingSessionStartInEditor; }
    void SetIsShowingSessionStartInEditor(bool value) { m_isShowingSessionStartInEditor = value; }

    std::string ToString() const;

private:
    bool m_isConnectionEnabled = true;
    bool m_socialScoreRefreshCoolDownEnabled = true;
    bool m_isDebugEnabled = true;
    bool m_isRewardSystemEnabled = true;
    bool m_isEventSystemEnabled = true;
    bool m_isCoreLoggerEnabled = false;
    bool m_isShowingSessionStartInEditor = false;
};

}  // namespace game
