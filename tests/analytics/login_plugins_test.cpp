/*
 * Drives the two login plugins of a started hub against fake networks and checks what reaches
 * their listeners. The fixture turns the callbacks of both dispatchers into one line of text,
 * which a test reads and clears through Answer. A test sets up the fake network or the clock,
 * makes a request and compares the line. A newer callback overwrites an older one, so an answer
 * that matters has to be taken before the next request.
 */
#include "engine/base/ciphers.h"
#include "engine/base/preferences.h"
#include "engine/base/strings.h"
#include "game/analytics/plugins/facebook_sdk_plugin.h"
#include "tests/analytics/plugin_game.h"

namespace analytics {

class LoginPlugins : public PluginGame, public Object {
protected:
    using enum SocialAnswer::Outcome;

    LoginPlugins() {
        // Set before the hub starts, so that it already holds while the plugins start.
        services.systemSignIn.isSupported = true;
        StartHub();
        for (UserLoginDispatcher* dispatcher : {Hub().loginDispatcher.get(), Hub().AppleLoginDispatcher.get()}) {
            Listen(dispatcher->onLoginOver, "login");
            Listen(dispatcher->onLogoutOver, "logout");
            Listen(dispatcher->onRefreshUserInfoOver, "refresh");
            Listen(dispatcher->onChangePermissionOver, "permission");
            Listen(dispatcher->onReauthAccessTokenOver, "reauth");
        }
    }
    void Listen(UserLoginCallbacks& event, const char* name) {
        event.Add(this, [this, name](const Text& plugin, const UserInfo* user, const SDKError& error) {
            // Reads as plugin, event, the two error numbers, message and user: "FaceBook login 0/0
            // [test-user 324]" is a success whose user holds the permissions 3, 2 and 4. A null
            // user leaves the brackets out.
            heard = Format("{0} {1} {2}/{3} {4}{5}", plugin, name, error.err, error.channelErrno, error.errmsg,
                           user ? Format("[{0} {1}]", user->userId, Join(user->userPermissions, "")) : "");
        });
    }
    // Gives an answer that comes in a later frame 0.3 seconds to arrive, and empties the text, so
    // that silence after the next request can't pass for the old answer.
    std::string Answer() {
        Run(0.3f);
        return std::exchange(heard, "").ToString();
    }
    static FacebookSDKPlugin& Social() { return *Hub().facebookPlugin; }

    FakeSocialNetwork& network = services.social;
    Text heard;
};

TEST_F(LoginPlugins, AnswerEachRequestByItsOwnOrderOfTests) {
    using Request = void (IUserLogin::*)(const List<int>&);
    // The outcome shows whether the network was asked. Login with a token succeeds although the
    // network would cancel, and stays at 32 without the requested 4. ReauthToken asks first and
    // falls back on the token after a failure, but not after a cancel. ChangePermission depends on
    // the network's answer even with a token.
    struct Case {
        Request request;
        bool hasToken;
        SocialAnswer::Outcome outcome;
        const char* answer;
    } cases[] = {
        {&IUserLogin::Login, false, Done, "login 0/0 [test-user 324]"},
        {&IUserLogin::Login, false, Cancelled, "login 3/0 user canceled"},
        {&IUserLogin::Login, false, Failed, "login 8/-1 the test says so"},
        {&IUserLogin::Login, true, Cancelled, "login 0/0 [test-user 32]"},
        {&IUserLogin::ReauthToken, true, Cancelled, "reauth 3/0 ReAuthCallback user canceled"},
        {&IUserLogin::ReauthToken, true, Failed, "reauth 0/0 [test-user 32]"},
        {&IUserLogin::ReauthToken, false, Failed, "reauth 8/-1 the test says so"},
        {&IUserLogin::ChangePermission, true, Cancelled, "permission 3/0 user canceled"},
        {&IUserLogin::ChangePermission, true, Failed, "permission 8/-1 the test says so"},
        {&IUserLogin::ChangePermission, true, Done, "permission 0/0 [test-user 324]"},
    };
    for (const Case& c : cases) {
        Social().Logout();
        EXPECT_EQ(Answer(), "FaceBook logout 0/0 ");
        network.isLoggedIn = c.hasToken;
        network.account.permissions = {"public_profile", "email"};
        network.outcome = c.outcome;
        (Social().*c.request)({2, 4});
        EXPECT_EQ(Answer(), "FaceBook " + std::string(c.answer));
        // A token at the network is not enough: after a cancelled ChangePermission the plugin
        // counts as logged out, though hasToken was true.
        EXPECT_EQ(Social().CheckLoggedIn(), Contains(c.answer, "0/0")) << c.answer;
    }
    for (const Text& line : log) EXPECT_FALSE(Contains(line, network.account.text)) << line.View();
}

TEST_F(LoginPlugins, UseAStoredTokenOnlyWhileItIsGoodForAllThatIsAsked) {
    network.isLoggedIn = true;
    network.account.permissions = {"public_profile", "email"};
    Social().Login({1, 2});
    // Read without running a frame, as a stored token is answered inside the call.
    EXPECT_EQ(heard, "FaceBook login 0/0 [test-user 32]");
    EXPECT_TRUE(network.logins.empty());

    Social().Login({3});
    // The moment of expiry is already too late: permission 2, which the token served above, now
    // sends the login to the network.
    clock.utcMs = network.account.expiresUtcMs;
    Social().Login({2});
    EXPECT_EQ(network.logins, (List<Text>{"publish", "read"}));
}

TEST_F(LoginPlugins, FetchNameAndAddressOfWhoIsLoggedIn) {
    network.isLoggedIn = true;
    network.graph["/me?fields=name,id,email,picture"] = {.outcome = Done, .body = R"({"name": "Ada"})"};
    // That the network is logged in doesn't help here; the plugin wants a login of its own first.
    Social().RefreshUserInfo();
    EXPECT_EQ(Answer(), "FaceBook refresh 10/0 should login first");
    Social().Login({});
    Social().RefreshUserInfo();
    EXPECT_EQ(Answer(), "FaceBook refresh 0/0 [test-user 3]");
    EXPECT_EQ(Social().GetUserInfo()->userName, "Ada");
}

TEST_F(LoginPlugins, TakeALimitedTokenOnlyWithItsOwnNonceAndInItsTime) {
    Social().isLimitedLoginMode = true;
    clock.utcMs = 5'000'000;
    struct Case {
        Text token;
        bool isTaken;
    };
    auto signedToken = [](TextView claims) { return "head." + Base64Url(claims) + ".signature"; };
    // The clock stands at 5000 seconds, so exp 4000 is over and 9000 is still to come. The other
    // refused tokens have no expiry, a middle part whose five characters can't be Base64, or one
    // part too few.
    for (const Case& c : {Case{signedToken(R"({"exp":4000})"), false}, Case{signedToken("{}"), false},
                          Case{"a.bbbbb.c", false}, Case{"a.b", false}, Case{signedToken(R"({"exp":9000})"), true}}) {
        network.limitedTokenText = c.token;
        Social().Login({2});
        EXPECT_EQ(Answer(), c.isTaken ? "FaceBook login 0/0 [test-user ]" : "FaceBook login 8/-1 ") << c.token.View();
    }
    // Puts the token of an earlier request back after a newer request and a logout. Were it taken,
    // the login would answer 0/0; instead the network is asked and its cancel comes through.
    LimitedToken captured = *network.limitedToken;
    Social().ReauthToken({2});
    Answer();
    Social().Logout();
    network.limitedToken = captured;
    network.outcome = Cancelled;
    Social().Login({2});
    EXPECT_EQ(Answer(), "FaceBook login 3/0 user canceled");
}

TEST_F(LoginPlugins, StopTheGameBehindTheNetworksScreenAndTellItOfAds) {
    engine->clock.timeScale = 0.5f;
    network.gameShown(false);
    // Hiding twice must not store the already stopped clock as the speed to go back to, or the
    // game would stay at 0 after the screen closes.
    network.gameShown(false);
    EXPECT_EQ(engine->clock.timeScale, 0);
    network.gameShown(true);
    EXPECT_EQ(engine->clock.timeScale, 0.5f);

    Social().LogAdEvent(AD_Type::Banner, AD_Event_Type::Impression);
    Social().LogAdEvent(AD_Type::RewardVideo, AD_Event_Type::Click);
    // The banner's impression is not passed on, so the click on the rewarded video is the single
    // event.
    ASSERT_EQ(network.appEvents.size(), 1);
    EXPECT_EQ(network.appEvents[0].name, "AdClick");
    EXPECT_EQ(network.appEvents[0].parameters[0], (AnalyticsParameter{"ad_type", "Rewarded"}));
    EXPECT_EQ(network.activations, 1);
}

TEST_F(LoginPlugins, SignInWithTheSystemsAccountAndForgetOneThatWasRevoked) {
    FakeSystemSignIn& system = services.systemSignIn;
    IUserLogin& plugin = *Hub().AppleLoginService;
    system.credential.outcome = Cancelled;
    plugin.Login({});
    EXPECT_EQ(Answer(), "Apple login 3/0 ");
    system.credential.outcome = Done;
    // The credential arrives with outcome Done and is refused all the same, because it belongs to
    // another request.
    system.replays = true;
    plugin.Login({});
    EXPECT_EQ(Answer(), "Apple login 5/0 the credential answers another request");
    system.replays = false;
    plugin.Login({});
    EXPECT_EQ(Answer(), "Apple login 0/0 [test-user ]");
    EXPECT_EQ(plugin.GetUserInfo()->appleIdentityToken, "test-identity");

    // Authorised has to come first: the id must outlive that restart for the revoked state to have
    // something to remove in the next.
    for (CredentialState state : {CredentialState::Authorised, CredentialState::Revoked}) {
        system.state = state;
        Restart();
        StartHub();
        EXPECT_EQ(engine->preferences.Has("AppleUserId"), state == CredentialState::Authorised);
    }
}

}  // namespace analytics
