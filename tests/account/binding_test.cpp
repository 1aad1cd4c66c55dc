/*
 * Binds a login to Facebook, Apple or an email address, undoes it, and asks Facebook for friends.
 * A binding takes two steps: the sign-in on the device answers first, which needs a short Run, and
 * only then does a request wait at the server. A bind that the server accepts is followed by a
 * profile request, so the tests answer both. The outcomes of the sign-ins are set in game.services
 * before the call, and the answers to the caller are compared in order.
 */
#include <gmock/gmock.h>

#include "game/account/facebook_manager.h"
#include "game/core/events/sdk_events.h"
#include "tests/account/account_game.h"
#include "tests/support/fake_device.h"
#include "tests/support/reports.h"

namespace account {

using testing::ElementsAre;

TEST(ABinding, IsSavedAndCanBeUndoneWithAllThatCameWithIt) {
    AccountGame game;
    game.LogIn();
    game.Account().BindFacebook(game.Noted());
    game.Run(0.3f);
    EXPECT_EQ(game.api.Next<CBindFacebook>().facebookToken, "test-token");
    SBindFacebook bound;
    bound.facebookId = "1001";
    bound.facebookName = "Mara";
    game.api.Answer(bound);
    game.api.Answer(SGetProfile());
    EXPECT_EQ(game.Account().GetFacebookId(), "1001");

    game.Account().BindFacebook(game.Noted());
    game.Account().LogoutWithFacebook(game.Noted());
    game.api.Fail(ErrorCode::NetworkError);
    EXPECT_TRUE(game.Account().HasBindFacebook());
    game.Account().LogoutWithFacebook(game.Noted());
    game.api.Answer(SUnbindFacebook());
    // In order: the first bind, a second bind while already bound, the unbinding that the network
    // failed, and the one that the server accepted. The failed one must leave the binding in
    // place, or there would be nothing left to undo.
    EXPECT_THAT(game.results, ElementsAre(true, true, false, true));
    EXPECT_EQ(Text(game.Common().FacebookName), "");
    // Both must be false: the binding is gone from the account, and the session with the social
    // network has ended too. The login of the game itself goes on.
    EXPECT_FALSE(game.Account().HasBindFacebook() || game.services.social.isLoggedIn);
    EXPECT_TRUE(game.Account().HasLogin());

    game.Account().BindApple(game.Noted());
    game.Run(0.3f);
    SBindApple system;
    system.appleAccountId = "3001";
    game.api.Answer(system);
    game.api.Answer(SGetProfile());
    EXPECT_TRUE(game.Account().HasBindApple());
    game.Account().LogoutWithApple(game.Noted());
    game.api.Answer(SUnbindApple());
    EXPECT_FALSE(game.Account().HasBindApple());
}

TEST(ABinding, EndsWithoutTheServerWhenTheSignInDoes) {
    struct Case {
        SocialAnswer::Outcome outcome;
        bool hearsCancel;
        int failures, cancels;
    };
    // Each case tries Facebook and Apple, hence the twos. A cancel goes to the cancel callback
    // instead of the result; without such a callback it comes as a false result. A failure is a
    // false result even when a cancel callback is there.
    for (Case one : {Case{SocialAnswer::Cancelled, true, 0, 2},
                     {SocialAnswer::Cancelled, false, 2, 0},
                     {SocialAnswer::Failed, true, 2, 0}}) {
        AccountGame game;
        game.LogIn();
        game.services.social.outcome = game.services.systemSignIn.credential.outcome = one.outcome;
        int cancels = 0;
        // Stays empty unless the case hears cancels, which is how a caller without a cancel
        // callback looks to the account.
        Function<void()> cancelled;
        if (one.hearsCancel) cancelled = [&] { ++cancels; };
        game.Account().BindFacebook(game.Noted(), cancelled);
        game.Account().BindApple(game.Noted(), cancelled);
        game.Run(0.3f);
        EXPECT_EQ(game.results.size(), one.failures);
        EXPECT_FALSE(game.results.Contains(true));
        EXPECT_EQ(cancels, one.cancels);
        EXPECT_EQ(game.api.Waiting(), 0);
    }
}

TEST(ABinding, OfAnotherPlayersAccountLogsInAsHimAndClaimsNoVersionOfHisProfile) {
    AccountGame game;
    game.LogIn();
    // The version belongs to the first player's save. His profile below has version 40 too, so
    // sending this number after the change of player would claim his save for a phone that still
    // holds another one.
    game.Storage().SetRemoteVersionACK(40);
    game.Account().BindApple(game.Noted());
    game.Run(0.3f);
    game.api.Next<CBindApple>();
    // The refusal isn't passed to the caller. The account goes on by itself with a login by the
    // same Apple identity, which answers as player 8.
    game.api.Fail(ErrorCode::AppleIdAlreadyBindedError);
    EXPECT_EQ(game.api.Next<CLogin>().appleIdentityToken, "test-identity");
    SLogin other = game.Welcome(8);
    other.appleAccountId = "his";
    game.api.Answer(other);
    EXPECT_EQ(game.api.Next<CGetProfile>().oldVersion, 0u);

    SGetProfile his;
    Profile profile;
    profile.json = R"({"StorageCommon":{"playerId":8}})";
    profile.version = 40;
    his.profile = profile;
    game.api.Fail(ErrorCode::ProfileVersionConflictionError, his);
    EXPECT_TRUE(game.results.empty()) << "the two saves are in conflict";
    // The caller has waited through the refused bind, the login and the conflict; choosing the
    // server's save is what finally gives him his single true.
    game.Storage().ResolveProfileConfictWithServer();
    EXPECT_THAT(game.results, ElementsAre(true));
    EXPECT_TRUE(game.Account().HasBindApple());
}

TEST(ABinding, IsALoginWhileLoggedOutAndTheWayInFromThenOn) {
    AccountGame game;
    game.Account().BindFacebook({});
    game.Run(0.3f);
    EXPECT_EQ(game.api.Next<CLogin>().facebookToken, "test-token");
    // Ends the first login, since a second one is refused while the first still waits.
    game.api.Fail(ErrorCode::NetworkError);

    // With an Apple id in the storage, a plain Login goes through the system sign-in instead of
    // sending the device alone.
    game.Common().AppleAccountId = "mine";
    game.Account().Login({});
    game.Run(0.3f);
    EXPECT_EQ(game.api.Next<CLogin>().appleAuthorizationCode, "test-code");
}

TEST(ABinding, IsNotAskedForEveryHalfMinuteOfWhoHasClosedTheSheet) {
    for (auto outcome : {SocialAnswer::Cancelled, SocialAnswer::Failed}) {
        AccountGame game;
        game.Common().AppleAccountId = "mine";
        game.services.systemSignIn.credential.outcome = outcome;
        game.Account().Login(game.Noted());
        game.Run(1);
        EXPECT_EQ(game.results, List<bool>{false});

        // From here the sheet would succeed if it were opened again. 33 seconds in all pass the
        // half minute, so after a failure the new try is left waiting at the server as
        // LOGIN_LOCKING, while after a cancel nothing is tried.
        game.services.systemSignIn.credential.outcome = SocialAnswer::Done;
        game.Run(32, 0.1f);
        EXPECT_EQ(game.Account().loginStatus == LoginStatus::LOGIN_LOCKING, outcome == SocialAnswer::Failed);
    }
}

TEST(ABinding, OfAnAddressPassesTheServersErrorOn) {
    AccountGame game;
    game.LogIn();
    List<int> errors;
    auto note = [&](bool, int error) { errors.push_back(error); };
    game.Account().EmailAccountC2SSendAddress("mara", note);
    game.api.Fail(ErrorCode::EmailFormatError);
    game.Account().EmailAccountBindEmailVerify("mara@saffron.example", "123", note);
    SBindEmailVerify bound;
    bound.email = "mara@saffron.example";
    game.api.Answer(bound);
    game.api.Answer(SGetProfile());
    // 34 is the server's EmailFormatError, handed on as a number; 0 comes with the bind that
    // succeeded, after its profile was answered.
    EXPECT_THAT(errors, ElementsAre(34, 0));
    EXPECT_TRUE(game.Account().HasBindEmail());
    game.Account().LogoutWithEmailAccount({});
    game.api.Answer(SUnbindEmailVerify());
    EXPECT_FALSE(game.Account().HasBindEmail());
}

TEST(Friends, ComeFromTheNetworkAndAFailureGivesNone) {
    struct Case {
        SocialAnswer answer;
        std::string friends;
        int tokenAlarms;
    };
    const Case cases[] = {
        {{SocialAnswer::Done, {}, R"({"data":[{"id":"1","name":"Bo","picture":{"data":{"url":"https://a/b"}}},
                                              {"id":"2","name":"Jun","picture":{"data":{"url":"file:///b"}}}]})"},
         "Bo https://a/b;Jun ;",
         0},
        {{SocialAnswer::Done, {}, "{}"}, "", 0},
        {{SocialAnswer::Failed, "no", R"({"error":{"type":"OAuthException","code":190,"error_subcode":460}})"}, "", 1},
        {{SocialAnswer::Failed, "no", R"({"error":{"type":"OAuthException","code":190,"error_subcode":463}})"}, "", 0},
    };
    for (const Case& one : cases) {
        AccountGame game;
        game.native.isPresent = false;
        game.Common().FacebookId = "1001";
        game.services.social.isLoggedIn = true;
        game.services.social.graph["me/friends?fields=id,name,picture"] = one.answer;
        int alarms = 0;
        EventManager::Instance().Subscribe<ReauthFacebookAccessTokenComfirmEvent>([&](const auto&) { ++alarms; });
        // Tells a callback that never came from one that came with an empty list.
        std::string friends = "no answer";
        FacebookManager::Instance().GetFBFriendInGame([&](const List<FacebookFriendInfoModel>& all) {
            friends = "";
            for (const auto& person : all) friends += Format("{0} {1};", person.Name, person.AvatarUrl).Chars();
        });
        game.Run(0.3f);
        EXPECT_EQ(friends, one.friends);
        EXPECT_EQ(alarms, one.tokenAlarms);
        // The comparison gives 1 or 0: one report for a failed call, none for an answer, even an
        // empty one.
        EXPECT_EQ(Reported("FacebookGraphAPIError").size(), one.answer.outcome == SocialAnswer::Failed);
    }
}

TEST(Friends, AreAskedToPlayOnlyByAnIdOfDigits) {
    AccountGame game;
    // This id would change the path of the request, so nothing is sent for it. Of the next two ids
    // the first stands in the path, and both share a single request.
    FacebookManager::Instance().SendRequest({"../me/feed?x="});
    FacebookManager::Instance().SendRequest({"2001", "2002"});
    ASSERT_EQ(game.services.social.requests.size(), 1);
    EXPECT_EQ(game.services.social.requests[0].path, "2001/apprequests");
}

}  // namespace account
