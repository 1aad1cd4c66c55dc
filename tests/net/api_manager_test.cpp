/*
 * Sends requests through the API manager to a fake server and checks what goes out, what comes
 * back and when. ApiCalls supplies the login state and notes each callback as a line of text in
 * heard, and each exception caught in reported. Answers and errors are mostly delivered frame by
 * frame, so the tests tick the game between sending and looking. The last tests use a plain
 * TestGame for network loss, a build without a secret and the server's clock.
 */
#include "game/net/api_manager.h"

#include <gmock/gmock.h>

#include "engine/base/ciphers.h"
#include "game/core/settings/configuration_controller.h"
#include "game/net/login_state.h"
#include "game/net/messages/abtest_api.h"
#include "game/net/messages/leaderboard_api.h"
#include "game/net/messages/others.h"
#include "game/net/messages/profile.h"
#include "game/save/storage_common.h"
#include "tests/support/fake_device.h"
#include "tests/support/saved_game.h"

namespace net {

namespace {

using testing::ElementsAre;

struct ApiCalls : testing::Test {
    ApiCalls() {
        // The status is read anew each time it is asked for, so a test can change it while a
        // request waits.
        LoginState::Status.Enter([this] { return status; });
        LoginState::Token.Enter([] { return Text("ticket"); });
        LoginState::OnTokenExpire.Enter([this] { heard.push_back("token expired"); });
        LoginState::OnRefreshTokenExpire.Enter([this] { heard.push_back("refresh token expired"); });
        api.exceptionCaught.Add(&api, [this](const Error&, TextView request) { reported.push_back(request); });
        // The empty path stands for whatever has no answer of its own: success with an empty body.
        game.server.Answer("", {.headers = {{"x-errno", "0"}}});
    }
    // RC4 is its own inverse, so the same call makes a server's body and reads a client's.
    static Bytes Ciphered(BytesView bytes) {
        return *Rc4(ConfigurationController::Instance().APIServerSecret(), bytes);
    }

    // Writes down an answer as its name and an error as its code and text. The ending tells
    // whether the error callback was also given the parsed answer.
    template <class Request, class Answer>
    void Send(const Request& request = {}) {
        api.Send<Request, Answer>(
            request, [this](const Answer& answer) { heard.push_back(Format("{0}", answer.Name())); },
            [this](ErrorCode code, const Text& text, const Maybe<Answer>& answer) {
                heard.push_back(Format("{0}: {1}{2}", NameOf(code), text, answer ? ", with the answer" : ""));
            });
    }
    // Borrows the header lookup of HttpAnswer for the last request. A header that was not sent
    // reads as empty.
    Text SentHeader(TextView name) { return HttpAnswer{.headers = game.server.requests.back().headers}.Header(name); }

    // Declared ahead of api, so the game is up when the manager is first asked for.
    save::SavedGame game;
    APIManager& api = APIManager::Instance();
    LoginStatus status = LoginStatus::LOGIN;
    List<Text> heard, reported;
};

}  // namespace

TEST_F(ApiCalls, ARequestIsAPostThatNamesItsMethodAndItsSender) {
    save::GetStorage<save::StorageCommon>().AdsPredictUserGroup = 3;
    // The HTTP method is POST even for an update; the real one travels in x-method.
    Send<CUpdateProfile, SUpdateProfile>();
    const HttpRequest& sent = game.server.requests.back();
    EXPECT_EQ(sent.method, "POST");
    EXPECT_EQ(sent.address, "http://127.0.0.1:8470/api/profile");
    EXPECT_EQ(sent.timeout, 60);
    EXPECT_EQ(sent.body, "");
    for (auto [name, value] : {std::pair{"x-method", "PUT"},
                               {"x-type", "protobuf"},
                               {"x-accept-gzip", "1"},
                               {"x-platform", "Google"},
                               {"x-user-group", "3"},
                               {"x-token", "ticket"}})
        EXPECT_EQ(SentHeader(name), value) << name;
    EXPECT_EQ(SentHeader("x-device-id"), game.device.Facts().uniqueId);

    Send<CGetProfile, SGetProfile>();
    // The timeout belongs to the endpoint: 60 seconds for the update, 15 for the plain read.
    EXPECT_EQ(game.server.requests.back().timeout, 15);
}

TEST_F(ApiCalls, ABodyIsPackedFrom1025BytesOnWhereItsEndpointAllowsIt) {
    for (size_t size : {1024, 1025}) {
        CCreateProfile create;
        // Six bytes go to the two nested fields around the text, each with one for its tag and two
        // for its length. So 1018 letters make 1024 bytes, and the assertion below guards this
        // sum.
        create.profile.Make().json = std::string(size - 6, 'a');
        ASSERT_EQ(create.EncodedSize(), size);
        Send<CCreateProfile, SCreateProfile>(create);
        Bytes sent = Ciphered(game.server.requests.back().body);
        EXPECT_EQ(SentHeader("x-gzip"), size == 1025 ? "1" : "");
        // Packing comes before ciphering, so the body is deciphered first and then unpacked.
        EXPECT_EQ(size == 1025 ? Gunzip(sent) : sent, create.Encode());
    }
    // Far above the limit, yet sent unpacked, because this endpoint does not allow packing.
    CGetConfig config;
    config.route = std::string(5000, 'a');
    Send<CGetConfig, SGetConfig>(config);
    EXPECT_EQ(Ciphered(game.server.requests.back().body), config.Encode());
}

TEST_F(ApiCalls, WhatTheServerSaysBecomesOneAnswerOrOneError) {
    // An x-errno of 0 or below is a success; one that is missing or no number is an unknown error.
    // A bad HTTP status outweighs the x-errno, so 503 with 16 does not report an expired token.
    // Only bodies that cannot be read are reported as exceptions. The two-byte body needs its
    // length given, since its zero would end a plain string.
    const struct {
        HttpReply reply;
        List<Text> heard;
        bool isReported = false;
    } cases[] = {
        {{.headers = {{"x-errno", "-3"}}}, {"SGetConfig"}},
        {{.headers = {{"x-errno", "0"}, {"x-gzip", "yes"}}, .body = Ciphered(Gzip(Bytes("\x42\0", 2)))},
         {"SGetConfig"}},
        {{}, {"UnknownError: Unknow, with the answer"}},
        {{.headers = {{"x-errno", "abc"}}}, {"UnknownError: Unknow, with the answer"}},
        {{.headers = {{"x-errno", "500"}, {"x-errmsg", "no"}}}, {"500: no, with the answer"}},
        {{.headers = {{"x-errno", "16"}}}, {"token expired", "TokenExpireError: Unknow, with the answer"}},
        {{.headers = {{"x-errno", "17"}}},
         {"refresh token expired", "RefreshTokenExpireError: Unknow, with the answer"}},
        {{.status = 503, .headers = {{"x-errno", "16"}}}, {"UnknownError: HTTP status 503"}},
        {{.state = HttpState::Timeout}, {"UnknownError: no answer"}},
        {{.headers = {{"x-errno", "0"}}, .body = Ciphered("\xff")},
         {"UnknownError: The answer is no SGetConfig"},
         true},
        {{.headers = {{"x-errno", "0"}, {"x-gzip", "1"}}, .body = "x"},
         {"UnknownError: The answer is no SGetConfig"},
         true},
    };
    for (const auto& c : cases) {
        heard.clear();
        reported.clear();
        game.server.Answer("/client_config", c.reply);
        Send<CGetConfig, SGetConfig>();
        // Longer than the 15 seconds of the timeout, so the unanswered case ends here as well.
        game.Run(16, 0.5f);
        EXPECT_THAT(heard, testing::ElementsAreArray(c.heard));
        EXPECT_EQ(reported.size(), c.isReported) << c.heard[0].View();
    }
}

TEST_F(ApiCalls, AFrameDeliversOneAnswerAndOneErrorAlsoPastACallbackThatRaises) {
    game.server.Answer("/announcement", {.headers = {{"x-errno", "18"}}});
    Send<CListAnnouncements, SListAnnouncements>();
    // The callback's own error is caught and reported under the request's name, and the empty
    // error handler is allowed.
    api.Send<CGetProfile, SGetProfile>({}, [](const SGetProfile&) { throw Error("burnt"); }, {});
    Send<CGetConfig, SGetConfig>();
    while (reported.empty()) game.Tick();
    EXPECT_THAT(reported, ElementsAre("CGetProfile"));
    EXPECT_THAT(heard, ElementsAre("ServerMaintainingError: Unknow, with the answer"));
    // One answer and one error were delivered in the frame before. The second answer had to wait
    // for this one, and the exception did not lose it.
    game.Tick();
    EXPECT_EQ(heard.back(), "SGetConfig");
}

TEST_F(ApiCalls, ARequestWaitsForALoginThatIsUnderWayButNotForEver) {
    const struct {
        LoginStatus before, after;
        const char* end;
        float seconds;
    } cases[] = {
        {LoginStatus::LOGOUT, LoginStatus::LOGIN, "TokenExpireError: not login", 0},
        {LoginStatus::LOGIN_LOCKING, LoginStatus::LOGIN, "SGetProfile", 1.1f},
        {LoginStatus::TOKEN_EXPIRED, LoginStatus::LOGIN, "SGetProfile", 1.1f},
        {LoginStatus::LOGIN_LOCKING, LoginStatus::LOGOUT, "HttpTimeoutError: timeout wating for login lock", 15},
    };
    // The config needs no login and goes out at once, so one request is sent while the profile
    // waits. Its callbacks are empty, which leaves heard to the profile alone.
    for (const auto& c : cases) {
        heard.clear();
        status = c.before;
        size_t sent = game.server.requests.size();
        api.Send<CGetConfig, SGetConfig>({}, {}, {});
        Send<CGetProfile, SGetProfile>();
        EXPECT_EQ(game.server.requests.size(), sent + 1);
        int frames = 0;
        for (; heard.empty() && frames < 2000; game.Tick())
            if (++frames == 60) status = c.after;
        EXPECT_THAT(heard, ElementsAre(c.end));
        EXPECT_NEAR(float(frames) / 60, c.seconds, 0.06f) << c.end;
    }
}

TEST_F(ApiCalls, ABuildThatNamesOneGroupOfEndpointsLacksTheOthers) {
    // Has to be set before the first request. The profile is still known beside the leaderboard,
    // while the A/B test is not and fails without being sent.
    ConfigurationController::Instance().API_Config_Class_Name = "LeaderboardAPIConfig";
    Send<CListLeaderboard, SListLeaderboard>();
    Send<CGetProfile, SGetProfile>();
    Send<CGetABTestConfig, SGetABTestConfig>();
    EXPECT_THAT(heard, ElementsAre("ApiNotExistsError: api mapping dosen't contain the CGetABTestConfig"));
    EXPECT_EQ(game.server.requests.size(), 2u);
}

TEST_F(ApiCalls, TheHeartBeatsEveryMinuteAndEachAnswerMayTellTheTime) {
    SHeartBeat beat;
    beat.timestamp = 777;
    game.server.Answer("/heart_beat", {.headers = {{"x-errno", "0"}}, .body = Ciphered(beat.Encode())});
    int beats = 0;
    api.heartBeatSent.Add(&api, [&beats] { ++beats; });
    game.Run(30, 0.25f);
    // A beat sent by hand halfway does not put off the one due when the minute is over.
    api.HeartBeat();
    game.Run(30, 0.25f);
    EXPECT_EQ(beats, 1);
    game.Tick(0.25f);
    EXPECT_EQ(beats, 2);
    EXPECT_EQ(api.GetLastSyncServerTime(), 777u);
    game.Leave();
    game.Return();
    game.Tick();
    EXPECT_EQ(beats, 3) << "the time may be another one by now";

    // Lets the third beat's answer arrive first, as its 777 would otherwise overwrite the times
    // below.
    game.Run(1);
    for (const char* time : {"555", "-1", "soon"}) {
        // The time is taken from the header even when the answer is an error. A negative number or
        // a word leaves the 555 in place.
        game.server.Answer("/client_config", {.headers = {{"x-errno", "18"}, {"x-server-time", time}}});
        Send<CGetConfig, SGetConfig>();
        game.Run(1);
        EXPECT_EQ(api.GetLastSyncServerTime(), 555u) << time;
    }
}

TEST(APIManager, WithoutANetworkOneRequestFailsInEachFrame) {
    TestGame game;
    game.device.reach = Reachability::None;
    List<Text> heard;
    auto onError = [&](ErrorCode code, const Text& text, const auto&) { heard.push_back(NameOf(code) + ": " + text); };
    // The failures are queued, not reported from within Send, and each frame hands out one.
    for (int i = 0; i < 2; ++i) APIManager::Instance().Send<CHeartBeat, SHeartBeat>({}, nullptr, onError);
    EXPECT_TRUE(heard.empty());
    game.Tick();
    EXPECT_THAT(heard, testing::ElementsAre("NetworkError: no network"));
    game.Tick();
    EXPECT_EQ(heard.size(), 2);

    // A wrong pair of types is told at once, without waiting for a frame.
    APIManager::Instance().Send<CHeartBeat, SGetConfig>({}, nullptr, onError);
    EXPECT_EQ(heard.back(), "ParameterError: request and response type not match");
}

TEST(APIManager, NoticesALostNetworkWithinASecond) {
    TestGame game;
    EXPECT_TRUE(APIManager::Instance().HasNetwork());
    game.device.reach = Reachability::None;
    // The loss shows after the next check, not at the moment the device loses its network.
    game.Run(1.1f);
    EXPECT_FALSE(APIManager::Instance().HasNetwork());
}

TEST(APIManager, ABuildWithoutASecretSaysSoAndStaysOffline) {
    TestGame game;
    // Replaces the settings before the manager is first asked for. Without a secret it counts as
    // having no network, though the device has one, and says so once and not at every check.
    game.assets.Put("Settings/ConfigurationController.json", R"({"API_Server_URL_Beta": "http://127.0.0.1"})");
    APIManager& api = APIManager::Instance();
    game.Run(1.1f);
    EXPECT_FALSE(api.HasNetwork());
    EXPECT_THAT(game.errors, testing::ElementsAre(testing::HasSubstr("no server secret")));
}

TEST(APIManager, TheServersTimeRunsOnUnlessTheDevicesClockJumps) {
    TestGame game;
    APIManager& api = APIManager::Instance();
    game.clock.utcMs = 9'000'000;
    // Until a server time is saved, the device's own clock is given.
    EXPECT_EQ(api.GetServerTime(), 9'000'000u);
    api.SaveServerTime(5'000'000);
    // Two hours on, 5,000,000 + 7,200,000 is given. One millisecond more, or a step backwards,
    // counts as a jump, and the saved time is returned unchanged.
    for (auto [passed, serverTime] : {std::pair{7'200'000, 12'200'000u}, {7'200'001, 5'000'000}, {-1, 5'000'000}}) {
        // Set from the same start each time, so the cases do not add up.
        game.clock.utcMs = 9'000'000 + passed;
        EXPECT_EQ(api.GetServerTime(), serverTime);
    }
}

}  // namespace net
