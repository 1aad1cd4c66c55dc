/*
 * Signs in through the demo sheets and checks what the game gets back. Both services share the
 * sheet that TapOnSheet answers, and the Signer that issues a token can name its account again,
 * which is how the tests look into one.
 */
#include "stand_ins/sign_in.h"

#include <gmock/gmock.h>

#include "engine/base/json.h"
#include "tests/support/test_game.h"

namespace stand_ins {

static void TapOnSheet(TestGame& game, TextView choice) {
    // The sheet needs time to come up before it can be tapped, and the task a moment more to
    // receive the answer.
    game.Run(0.5f);
    game.Tap(Text("StandIn/Root/Choices/") + choice);
    game.Run(0.1f);
}

TEST(TheDemoSocialNetwork, LogsInWhomThePlayerChoosesAndKeepsHimWithoutStoringHisToken) {
    TestGame game;
    Signer signer;
    DemoSocialNetwork network(signer);
    Task<SocialAnswer> refused = network.LogIn({});
    TapOnSheet(game, "Cancel");
    EXPECT_EQ(refused.Result().outcome, SocialAnswer::Cancelled);
    EXPECT_FALSE(network.Token());

    network.LogIn({});
    TapOnSheet(game, "Jun Okada");
    // The login has to outlast a restart, with a token that still leads to the same account.
    game.Restart();
    ASSERT_TRUE(network.Token());
    EXPECT_EQ(signer.AccountOf(SignInKind::Social, network.Token()->text)->name, "Jun Okada");
    Task<SocialAnswer> friends = network.Ask({.path = "me/friends?fields=id,name,picture"});
    Task<SocialAnswer> shared = network.ShareLink("https://saffron.example");
    game.Run(0.1f);
    EXPECT_EQ(Json::Parse(friends.Result().body)["data"].size(), 4);
    EXPECT_EQ(shared.Result().outcome, SocialAnswer::Failed);
    network.LogOut();
    EXPECT_FALSE(network.Token());
}

TEST(TheDemoSystemSignIn, AnswersItsRequestWithASignedTokenAlsoWhileTheGameStandsStill) {
    TestGame game;
    Signer signer;
    DemoSystemSignIn system(signer);
    // Signing in may happen while the game is paused, so the sheet has to appear and answer with
    // the clock at zero.
    game.engine->clock.timeScale = 0;
    Task<SystemCredential> signedIn = system.SignIn({.nonce = "once", .state = "mine"});
    TapOnSheet(game, "Ines Duarte");
    ASSERT_TRUE(signedIn.IsDone());
    EXPECT_EQ(signedIn.Result().nonce + signedIn.Result().state, "oncemine");
    EXPECT_TRUE(signer.AccountOf(SignInKind::System, signedIn.Result().identityToken));
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

}  // namespace stand_ins
