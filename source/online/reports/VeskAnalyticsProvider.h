/*
 * Declares a reporter that takes plain values and turns them into documents for the game server.
 * The public report methods share two private steps, one that starts a document and one that sends
 * it. Both depend on the injected references, and sending also needs the connection made in Init.
 */
#pragma once

#include "core/document/DataElement.h"
#include "core/tasks/IRoutineRunner.h"
#include "kernel/services/IAnalyticsService.h"
#include "online/client/ConnectionHandler.h"

namespace game {

// Sends small reports to the game server: of levels, revives and films. Nobody waits for them.
class VeskAnalyticsProvider : public Object, public IVeskAnalyticsProvider {
public:
    void Inject(Injector& injector) override;
    // Injection has to be finished first, because Init hands gameDB to the connection.
    void OnInjected() override { Init(); }
    void Init();

    void ReviveReport(const std::string& levelConfigId, bool rvAvailable, bool lifeAvailable,
                      bool videoUsed, bool lifeUsed, int reviveCounter, int popupType) override;
    void LevelReport(const std::string& levelConfigId, bool won, bool firstTime, bool firstWin,
                     int score) override;
    void CinemaReport(const std::string& seriesId, const std::string& episodeId,
                      const std::string& actionType, int duration,
                      const std::string& completedStatus) override;
    void CustomReport(const std::string& endPoint, const std::string& data) override;

private:
    // With the members that all reports begin with.
    DataElement NewReport() const;
    void LogVeskEvent(VeskAnalyticsEventType eventType, const std::string& data,
                      const std::string& customEndPoint = {});

    Ref<IGameDB> gameDB;
    Ref<IRoutineRunner> routineRunner;
    // Empty until Init has run, and made here rather than injected, so these reports have a
    // connection of their own.
    Owned<ConnectionHandler> _connectionHandler;
};

}  // namespace game
