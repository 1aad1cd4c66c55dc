/*
 * Follows a player's login from the call to the answer, then through restarts, expired tokens and
 * lost networks. A test calls the account, looks at the waiting request with Next, and ends it
 * with Answer or Fail; Next itself leaves the request waiting. What callers hear gathers in
 * game.results in the order it was given, while LoginState and the common storage show what was
 * kept. The order of Answer, Run and Restart is therefore the story that each test tells.
 */
#include <gmock/gmock.h>

#include "engine/base/calendar.h"
#include "engine/base/preferences.h"
#include "game/config/changeable_config.h"
#include "game/core/ciphers/sha1.h"
#include "game/net/messages/abtest_api.h"
#include "tests/account/account_game.h"
#include "tests/support/fake_device.h"
#include "tests/support/reports.h"

namespace account {

using testing::ElementsAre;

TEST(TheAccount, LogsInByItsDeviceAndAnswersWithTheResultOfTheProfile) {
    AccountGame game;
    game.Common().InviteCode = "from-mara";
    game.Common().Country = "PT";
    game.Common().Extensions.Set("of", "another player");
    ChangeableConfig::Instance().SetGroupId("b");
    game.Account().Login(game.Noted());

    const CLogin& request = game.api.Next<CLogin>();
    EXPECT_EQ(request.deviceId, Text(game.Common().DeviceId));
    EXPECT_EQ(request.checksum, core::Sha1::HashEx(request.deviceId + "fennel"));
    EXPECT_EQ(request.inviteCode, "from-mara");
    EXPECT_EQ(request.groupId, "b");
    SLogin answer = game.Welcome();
    answer.timestamp = 1234;
    SLogin::Region region;
    region.countryCode = "SE";
    region.timeZone = "Europe/Stockholm";
    answer.region = region;
    game.api.Answer(answer);

    EXPECT_TRUE(LoginState::HasLogin());
    EXPECT_EQ(LoginState::Token(), "secret-token");
    EXPECT_EQ(game.Common().PlayerId, 7u);
    EXPECT_EQ(game.Common().InstalledAt, 1234u);
    // PT was known before the login, so the SE of the answer doesn't replace it; the time zone is
    // taken from the answer.
    EXPECT_EQ(Text(game.Common().Country), "PT");
    EXPECT_EQ(Text(game.Common().TimeZone), "Europe/Stockholm");
    // The entry set before the login belonged to another player and must not be carried over to
    // player 7.
    EXPECT_EQ(game.Common().Extensions.size(), 0);
    EXPECT_TRUE(game.results.empty());

    // The token alone doesn't answer the caller. He waits for the profile as well, and its failure
    // makes his result false although the login stands.
    game.api.Next<CGetProfile>();
    game.api.Fail(ErrorCode::NetworkError);
    EXPECT_THAT(game.results, ElementsAre(false));
    game.api.Next<CGetABTestConfig>();
    EXPECT_EQ(Reported("CommonGameEvent LoginS").size(), 2u);
}

TEST(TheAccount, FindsItsLoginAgainAfterARestartButNobodyElseDoes) {
    // The limit lies between the two cases: after 59 seconds the token is still good, and at
    // exactly 60 it counts as expired.
    const std::pair<float, LoginStatus> cases[] = {{59, LoginStatus::LOGIN}, {60, LoginStatus::TOKEN_EXPIRED}};
    for (auto [secondsAway, status] : cases) {
        AccountGame game;
        game.LogIn();
        game.clock.Advance(secondsAway);
        game.Restart();
        EXPECT_EQ(game.Account().loginStatus, status);
        EXPECT_EQ(game.Account().RefreshToken(), "secret-refresh");

        // Both tokens begin with "secret-", so one search covers them. A file that can't be read
        // counts as empty and passes.
        for (const FileEntry& file : game.files.ListAll("persistent"))
            EXPECT_EQ(game.files.Read(file.path).value_or(Bytes()).find("secret-"), Bytes::npos) << file.path.Chars();
        EXPECT_THAT(game.log,
                    testing::Each(testing::Truly([](const Text& line) { return !Contains(line, "secret-"); })));
        if (status == LoginStatus::LOGIN) continue;
        game.Account().Login({});
        EXPECT_EQ(game.api.Next<CLogin>().refreshToken, "secret-refresh") << "the phone may be known as another's";
    }
}

TEST(TheAccount, RenewsARefusedTokenOnceAndWithoutARefreshTokenLogsOut) {
    AccountGame game;
    game.LogIn();
    LoginState::OnTokenExpire();
    game.Run(0.1f);
    ASSERT_EQ(game.api.Waiting(), 1);
    EXPECT_EQ(game.api.Next<CLogin>().refreshToken, "secret-refresh");

    // An answer without a refresh token leaves nothing to renew with, so the next expiry ends in
    // LOGOUT at once, with no time run in between.
    SLogin withoutRefresh = game.Welcome();
    withoutRefresh.refreshToken = "";
    game.api.Answer(withoutRefresh);
    LoginState::OnTokenExpire();
    EXPECT_EQ(game.Account().loginStatus, LoginStatus::LOGOUT);
}

TEST(TheAccount, RefusesASecondLoginAndIgnoresTheAnswerToAForgottenOne) {
    AccountGame game;
    game.Account().LoginWithDeviceId("phone", game.Noted());
    game.Account().LoginWithEmailAndPassword("mara@saffron.example", "thyme", game.Noted());
    EXPECT_EQ(game.api.Waiting(), 1);
    game.Account().Clear();
    game.api.Answer(game.Welcome());
    // One false is for the email login, refused while the first was under way; the other is for
    // the device login that Clear gave up. The late answer adds no true.
    EXPECT_THAT(game.results, ElementsAre(false, false));
    EXPECT_FALSE(game.Account().HasLogin());
    EXPECT_EQ(game.Common().PlayerId, 0u);
}

TEST(TheAccount, TriesAgainAfterThirtySecondsWithANetworkButNotBehindAnotherDevice) {
    AccountGame game;
    game.Run(31, 1);
    EXPECT_EQ(game.api.Waiting(), 0) << "nobody has asked for a login yet";

    game.Account().Login({});
    game.api.Fail(ErrorCode::NetworkError);
    game.api.Connect();
    game.Run(29, 1);
    game.device.reach = Reachability::None;
    // The wait of 30 seconds ends here without a network, and 5 more seconds bring no request.
    // Once the network is back, a try must come within 2 seconds, or the next Fail would have
    // nothing to end.
    game.Run(1, 1);
    game.Run(5, 1);
    EXPECT_EQ(game.api.Waiting(), 0);
    game.device.reach = Reachability::Carrier;
    game.Run(2, 1);
    game.api.Fail(ErrorCode::NetworkError);
    game.api.Connect();
    game.Run(29, 1);
    EXPECT_EQ(game.api.Waiting(), 0) << "each try has its wait";
    game.Run(2, 1);
    game.api.Answer(game.Welcome());
    EXPECT_TRUE(game.Account().HasLogin());

    // Unlike a network error, an expired refresh token stops the tries: 40 seconds pass without
    // one, and a restart still finds LOGOUT.
    LoginState::OnRefreshTokenExpire();
    game.api.Connect();
    game.Run(40, 1);
    EXPECT_EQ(game.api.Waiting(), 0);
    game.Restart();
    EXPECT_EQ(game.Account().loginStatus, LoginStatus::LOGOUT);
}

TEST(TheAccount, CountsTheDaysOnWhichItWasPlayed) {
    struct Visit {
        int daysLater;
        uint32_t total, inARow;
    };
    AccountGame game;
    game.clock.utcMs = 20000 * DayMs;
    game.Account().Init();
    // From day 20000 the visits fall on days 20000, 20000, 20001, 20000 and 20003. A second visit
    // on a day adds nothing, nor does a clock set back; the gap from 20001 to 20003 still adds a
    // day to the total but begins the row again at 1.
    for (Visit visit : {Visit{0, 1, 1}, {0, 1, 1}, {1, 2, 2}, {-1, 2, 2}, {3, 3, 1}}) {
        game.clock.utcMs += visit.daysLater * DayMs;
        game.Run(21, 0.25f);
        EXPECT_EQ(game.Common().ActiveData.TotalActiveDays, visit.total);
        EXPECT_EQ(game.Common().ActiveData.ContinuousActiveDays, visit.inARow);
    }
}

}  // namespace account
