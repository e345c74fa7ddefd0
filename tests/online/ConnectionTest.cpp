/*
 * Sends single requests through ConnectionHandler to the fixture's test server and checks both
 * ends: the request line that the server recorded and the result that reached the callback. Send
 * starts a request as a coroutine, runs the device until the callback has come, and hands back
 * what it was told. Between requests the tests change how the server behaves through SetTrouble,
 * SetRewrite and Stop, so an expectation belongs to the setting made last before it. The last test
 * does without Send, because it needs two requests under way at the same time.
 */
#include "online/SyncFixture.h"
#include "online/client/ConnectionHandler.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::StartsWith;

class ConnectionTest : public SyncFixture {
protected:
    // What the callback was told last, and how often it was called, so that a request that answers
    // twice is noticed.
    struct Answer {
        RequestResult result;
        std::string text;
        int calls = 0;
    };

    // Lets the request run until it has called back.
    Answer Send(RequestType type, const std::string& data = "", const SocialConnectData& link = {},
                const std::string& table = "") {
        Answer answer{};
        const ConnectionHandler::Callback callback = [&answer](RequestResult result,
                                                               const std::string& text) {
            // The new value is built before it is assigned, so answer.calls is still the old count
            // here: a second callback makes it 2.
            answer = {result, text, answer.calls + 1};
        };
        const Ref<ConnectionHandler> client = Device::Get<ConnectionHandler>();
        // The factory holds the parameters and locals of Send by reference, so it may only be
        // called while Send is still running.
        const RoutineFactory send = [&] {
            return client->SendRequest(type, callback, data, link, table);
        };
        GameApplication::Instance()->CoroutineFactory()->StartCoroutine(send);
        Device::Until([&] { return answer.calls > 0; });
        // The device runs on for a moment after the first callback. Without this a second callback
        // for the same request would come too late for the count below.
        Device::Wait(0.2);
        EXPECT_EQ(answer.calls, 1) << EnumText(type);
        return answer;
    }
};

TEST_F(ConnectionTest, AsksAsTheServerExpects) {
    StartDevice(first);
    // Even after this login the requests below expect players/0: a login sent on its own, outside
    // the sync, doesn't give the device a player id.
    EXPECT_EQ(Send(RequestType::Login).result, RequestResult::Ok);
    SocialConnectData link;
    link.network = SocialNetwork::PlayServices;
    // The values hold characters that would break a query apart. They have to arrive escaped, as
    // a%26b, c%3Dd and Ana%20Bo.
    link.userId = "a&b";
    link.userToken = "c=d";
    link.userName = "Ana Bo";
    // The data goes to different places: "5" becomes a part of the path, "1/2" the single escaped
    // part 1%2F2, and "t" a value of the query, while the document of SyncData doesn't show in the
    // request line. Lines are compared letter by letter, so the spelling of a path such as
    // realtionshipsScore can only change here together with the handler.
    const struct {
        RequestType type;
        const char* data;
        const char* request;
    } cases[] = {
        {RequestType::Login, "", "POST players/login?playerId=0&platform=Android"},
        {RequestType::GetData, "",
         "GET players/0?lastStateUpdate=2015-01-01T12:00:00Z&lastConfigUpdate=2015-01-01T12:00:00Z&"
         "lastSharedUpdate=2015-01-01T12:00:00Z&maxProgress=0"},
        {RequestType::SyncData, R"({"playerData":{}})",
         "POST players/0?lastStateUpdate=2015-01-01T12:00:00Z&"
         "lastSharedUpdate=2015-01-01T12:00:00Z&maxProgress=0"},
        {RequestType::ConnectToSocialNetwork, "",
         "GET players/0/socialstate?type=PlayServices&id=a%26b&socialToken=c%3Dd&"
         "playerName=Ana%20Bo&playerEmail=&playerImage="},
        {RequestType::GetVersion, "", "GET version"},
        {RequestType::GetAvatar, "5", "GET players/5/avatar"},
        {RequestType::GetRelationshipsScores, "1/2", "GET players/0/realtionshipsScore/1%2F2"},
        {RequestType::PushNotificationData, "t", "GET players/0/pushToken?registerToken=t"},
        {RequestType::GetServerTime, "", "GET serverTime"},
        {RequestType::RefreshRelationships, "", "POST players/0/refreshRelationships"},
        {RequestType::EventSystemRegistration, "e", "POST events/e/players/0?playerName="},
        {RequestType::GetTopLeaderboardRequest, "e", "GET events/e/bucket/0/leaderboard/top"},
        {RequestType::GetRankAndNeighboursRequest, "e",
         "GET events/e/bucket/0/leaderboard/neighbors?score=0"},
        {RequestType::GetCountry, "", "GET country"},
    };
    // The link goes along with each type, but only the social request may show it:
    // EventSystemRegistration expects no playerName although the link has one.
    for (const auto& one : cases) {
        Send(one.type, one.data, link);
        EXPECT_EQ(server.Requests().back(), one.request);
    }
    // The first connection turns the same request type from a GET into a POST.
    link.firstTimeConnect = true;
    Send(RequestType::ConnectToSocialNetwork, "", link);
    EXPECT_THAT(server.Requests().back(), StartsWith("POST players/0/socialstate"));
    Send(RequestType::UploadConfig, "[]", {}, "Item");
    EXPECT_EQ(server.Requests().back(), "POST admin/gamedata/Item");
    const std::size_t count = server.Requests().size();
    // Without a table there is nowhere to upload to: the caller is told Ok, and the unchanged
    // count shows that nothing was sent.
    EXPECT_EQ(Send(RequestType::UploadConfig, "[]").result, RequestResult::Ok);
    EXPECT_EQ(server.Requests().size(), count);

    // Whatever is personal stays out of the log.
    for (const char* secret : {"a%26b", "c%3Dd", "Ana", "session-"})
        EXPECT_FALSE(device->console->Have(secret)) << secret;
    // Shows that requests were logged at all. With an empty log the checks above would pass
    // without proving anything.
    EXPECT_TRUE(device->console->Have("SERVER REQUEST: ConnectToNetworkRequest (GET) info:"));
}

TEST_F(ConnectionTest, TellsHowARequestEnded) {
    // The tries are the requests that the server saw for one Send. An expired session is reported
    // after the first, while a failure or a lost, cut or foreign answer is tried three times
    // before the caller hears of it.
    const struct {
        Trouble trouble;
        RequestResult result;
        int tries;
    } cases[] = {
        {Trouble::None, RequestResult::Ok, 1},
        {Trouble::Slow, RequestResult::Ok, 1},
        {Trouble::Expired, RequestResult::UnAuthorized, 1},
        {Trouble::Failure, RequestResult::InternalServerError, 3},
        // The first byte of an answer never came, and the address that tells of the internet is
        // none.
        {Trouble::LostAnswer, RequestResult::NoInternet, 3},
        {Trouble::CutAnswer, RequestResult::InternalServerError, 3},
        {Trouble::Foreign, RequestResult::InternalServerError, 3},
    };
    StartDevice(first);
    for (const auto& one : cases) {
        const std::size_t before = server.Requests().size();
        server.SetTrouble(one.trouble);
        EXPECT_EQ(Send(RequestType::GetCountry).result, one.result) << EnumText(one.trouble);
        EXPECT_EQ(server.Requests().size() - before, one.tries) << EnumText(one.trouble);
    }
    server.SetTrouble(Trouble::None);
    // The request itself succeeds here, but its body carries an error. That is a result of its
    // own, and the text still reaches the caller, who reads code 17 from it as ClientMustUpdate.
    server.SetRewrite([](const std::string&, const std::string&) {
        return std::string(R"({"error":{"code":17,"title":"New"}})");
    });
    const Answer refused = Send(RequestType::GetVersion);
    EXPECT_EQ(refused.result, RequestResult::OkWithErrorInside);
    EXPECT_EQ(ServerErrorData::Of(refused.text).code, ServerErrorData::ClientMustUpdate);
    server.Stop();
    EXPECT_EQ(Send(RequestType::GetVersion).result, RequestResult::NoInternet);

    // As the game ships: no server, and nobody waits for one.
    StartDevice(first, R"({"server": "", "syncType": "Off"})");
    // Unlike the stopped server above, which gives NoInternet, this ends before a request is made,
    // so the log has no line of one.
    EXPECT_EQ(Send(RequestType::GetVersion).result, RequestResult::CantReachServer);
    EXPECT_FALSE(device->console->Have("SERVER REQUEST"));
}

TEST_F(ConnectionTest, KeepsOverlappingRequestsApart) {
    StartDevice(first);
    // Only the country is slow, so the version, though asked second, is answered first.
    server.SetTrouble([](const std::string& request) {
        return request == "GET country" ? Trouble::Slow : Trouble::None;
    });
    std::vector<std::string> answers;
    const Ref<ConnectionHandler> client = Device::Get<ConnectionHandler>();
    for (const RequestType type : {RequestType::GetCountry, RequestType::GetVersion}) {
        const ConnectionHandler::Callback callback =
            [&answers](RequestResult, const std::string& text) { answers.push_back(text); };
        const RoutineFactory send = [&] { return client->SendRequest(type, callback); };
        GameApplication::Instance()->CoroutineFactory()->StartCoroutine(send);
    }
    Device::Until([&] { return answers.size() == 2; }, 100);
    // The version's {} comes first and the country second: neither request waited for the other or
    // got the other's text.
    EXPECT_THAT(answers, ElementsAre("{}", R"({"country":"GB"})"));
}

}  // namespace
}  // namespace game
