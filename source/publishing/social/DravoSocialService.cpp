/*
 * Signs the player in to Google Play Games through GamesClient, reports scores and progress, and
 * opens the leaderboard and achievement screens. A sign-in goes from Authenticate over a ping to
 * the client, whose answer comes to OnAuthenticate. A stored key remembers a refusal or a sign-out
 * and holds back the automatic attempt of Init; a successful sign-in deletes it. A screen asked
 * for too early is remembered in a flag, which OnAuthenticate clears and acts on.
 */
#include "publishing/social/DravoSocialService.h"

#include "core/utilities/TextOf.h"
#include "data/database/MVPlayerPrefs.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/device/Http.h"
#include "publishing/sdk/DravoEventSystem.h"
#include "publishing/sdk/DravoMgr.h"
#include "publishing/sdk/DravoUtils.h"

namespace game {
namespace {

// The SDK's configuration may name another one.
constexpr const char* PingServer = "https://ping.invalid";

// Runs while the constructor builds m_client, since the client takes its scopes only there;
// DravoMgr must therefore be usable before this service is made.
std::vector<std::string> Scopes() {
    // Progress that goes from device to device lies in the player's own store.
    if (!DravoMgr::Instance()->GetCrossDevicePersistency()) return {};
    return {"https://www.googleapis.com/auth/drive.appdata",
            "https://www.googleapis.com/auth/drive.file"};
}

}  // namespace

DravoSocialService::DravoSocialService(const Ref<IDravoServiceManager>&) : m_client(Scopes()) {}

void DravoSocialService::Init() {
    Console::Log("SocialService::Init");
    // Set before the first sign-in, so that no sign-out after it goes unheard.
    m_client.OnSignOut({this, &DravoSocialService::OnGoogleSignOut});
    Authenticate(false);
}

// ---- sign-in

void DravoSocialService::Authenticate(bool isAfterLoadingSequence) {
    Console::Log("SocialService::Authenticate: " + TextOf(isAfterLoadingSequence));
    // Only the key's presence counts, not its value. A call with true passes even after a refusal,
    // as when the player asks for the leaderboard.
    if (!isAfterLoadingSequence && MVPlayerPrefs::HasKey(GooglePlayAuthWasCancelled))
        return Console::Log(
            "SocialService - Will not attempt to authenticate since the user previously cancelled "
            "the request to authenticate");
    DravoEventSystem::Instance()->StartRoutine(PingAndAuthenticate());
}

Routine DravoSocialService::PingAndAuthenticate() {
    HttpRequest ping;
    ping.url = DravoMgr::Instance()->LocalConfig().GetString({"pingServer"}, PingServer) +
               "/Morvane-Test?bundleId=" + Http::Escape(DravoUtils::BundleIdentifier());
    const std::shared_ptr<HttpCall> call = Http::Send(std::move(ping));
    co_yield call;
    // A failed ping ends the attempt without OnAuthenticate, so being offline isn't stored as a
    // refusal.
    if (call->Error().empty()) m_client.Authenticate({this, &DravoSocialService::OnAuthenticate});
}

void DravoSocialService::OnAuthenticate(bool success) {
    if (success) {
        m_isSignedOut = false;
        MVPlayerPrefs::DeleteKey(GooglePlayAuthWasCancelled);
    } else {
        Console::Log("Google play games authentication cancelled");
        // Any failure that the client reports is stored as a refusal, not just a cancelled dialog.
        PreventGoogleAutoSignIn();
    }
    Console::Log("SocialService::OnAuthenticate: " + TextOf(success));
    DravoEventSystem::Instance()->NotifyOnSocialAuthenticate(success);
    // Both flags are cleared on failure too; otherwise a screen asked for before a refusal would
    // open after some later sign-in.
    const bool showAchievements = std::exchange(shouldShowAchivements, false);
    const bool showLeaderboards = std::exchange(shouldShowLeaderboards, false);
    const Handler<GamesScreenStatus> handle(this, &DravoSocialService::ShowUIDelegateHandle);
    if (success && showAchievements) m_client.ShowAchievements(handle);
    if (success && showLeaderboards) m_client.ShowLeaderboard(handle);
}

void DravoSocialService::PreventGoogleAutoSignIn() {
    if (Application::Facts().isDebugBuild)
        Console::Log("disabling auto sign in to google play games");
    MVPlayerPrefs::SetValue(GooglePlayAuthWasCancelled, 1);
    MVPlayerPrefs::Save();
}

void DravoSocialService::SignOut() {
    Console::Log("SocialService::SignOut");
    m_client.SignOut();
    PreventGoogleAutoSignIn();
    ReportSignOut();
}

void DravoSocialService::OnGoogleSignOut(bool) {
    Console::Log("Social Service - OnGoogleSignOut");
    PreventGoogleAutoSignIn();
    ReportSignOut();
}

// The platform may report a sign-out that the game itself asked for: it counts once.
void DravoSocialService::ReportSignOut() {
    // The exchange gives the old value: the first report finds false and raises the event, a
    // second finds true and is silent, until OnAuthenticate sets it back to false.
    if (!std::exchange(m_isSignedOut, true)) DravoEventSystem::Instance()->CallSocialSignOutEvent();
}

// ---- screens

void DravoSocialService::ShowUIDelegateHandle(GamesScreenStatus status) {
    Console::Log("ShowUIDelegateHandle - " + EnumText(status));
    // This status comes from a screen and doesn't pass through OnAuthenticate, so the automatic
    // sign-in has to be stopped here as well. Other statuses are only logged.
    if (status == GamesScreenStatus::NotAuthorized) PreventGoogleAutoSignIn();
}

void DravoSocialService::ShowLeaderboard() {
    if (IsAuthenticated())
        return m_client.ShowLeaderboard({this, &DravoSocialService::ShowUIDelegateHandle});
    Console::Log("MVUSocial::ShowLeaderboard not Authenticated");
    ShowUnAuthenticatedError();
    // Set before Authenticate, because OnAuthenticate reads it to open the screen.
    shouldShowLeaderboards = true;
    Authenticate(true);
}

void DravoSocialService::ShowAchievements() {
    if (IsAuthenticated())
        return m_client.ShowAchievements({this, &DravoSocialService::ShowUIDelegateHandle});
    Console::Log("MVUSocial::Not Authenticated");
    ShowUnAuthenticatedError();
    shouldShowAchivements = true;
    Authenticate(true);
}

void DravoSocialService::ShowUnAuthenticatedError() {
    const auto fail = [](const char* what) {
        Console::Log(fmt::format("Social::ShowUnAuthenticatedError:could not initiate {}.", what));
    };
    // Each Java object can come back empty, and the later steps need it. An early return leaves
    // only this lambda, so the caller still goes on to the sign-in.
    Guarded("telling that nobody is signed in", [&] {
        const JavaObject dialog =
            JavaObject::New("com.morvane.enginedialogandroid.EngineDialogFragment");
        if (!dialog) return fail("dialogObject");
        dialog.Call("setTitle", "");
        dialog.Call("setMessage", "Not connected to Google Play");
        const JavaObject activity = DravoUtils::CurrentActivity();
        if (!activity) return fail("activity");
        const JavaObject manager = activity.Call<JavaObject>("getFragmentManager");
        if (!manager) return fail("fragmentManager");
        dialog.Call("show", manager, "dravoEngineDialog");
    });
}

// ---- reports

bool DravoSocialService::ReportProgress(const std::string& achievementID, double progress) {
    const bool isSignedIn = IsAuthenticated();
    Console::Log(fmt::format("SocialService::ReportProgress id:{} progress:{} IsAuthenticated:{}",
                             achievementID, progress, TextOf(isSignedIn)));
    if (isSignedIn) m_client.ReportProgress(achievementID, static_cast<float>(progress));
    // Tells whether the progress was handed to the client, not whether the platform accepted it.
    return isSignedIn;
}

void DravoSocialService::ResetAllAchievements() {
    Console::Log("SocialService.ResetAllAchievements request");
}

void DravoSocialService::SetPlayerScore(const std::string& leaderboardId, std::int64_t score) {
    TaggedLogger().Log("SocialService",
                       fmt::format("SetPlayerScore:{},Leaderboard id:{} ", score, leaderboardId));
    // While nobody is signed in the score is dropped; it isn't kept for a later sign-in.
    if (IsAuthenticated())
        m_client.ReportScore(leaderboardId, score, {this, &DravoSocialService::OnReportScore});
}

void DravoSocialService::OnReportScore(bool success) {
    Console::Log("SocialService::OnReportScore success:" + TextOf(success));
}

}  // namespace game
