#include <gtest/gtest.h>

#include "engine/base/preferences.h"
#include "game/analytics/player_properties_manager.h"
#include "game/analytics/spare/tracking_consent.h"
#include "game/core/firebase_state.h"
#include "game/net/messages/others.h"
#include "game/net/messages/personas_api.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "tests/support/fake_services.h"
#include "tests/support/saved_game.h"
#include "tests/support/server_stand_in.h"

namespace analytics {

static SGetConfig ConfigAnswer(const char* json) {
    SGetConfig answer;
    // The text goes in unparsed, so a test can also send empty or unusable settings.
    answer.config.Make().json = json;
    return answer;
}

TEST(PlayerProperties, AreFetchedOneAtATimeAndKept) {
    SavedGame game;
    ServerStandIn api;
    PlayerPropertiesManager& properties = PlayerPropertiesManager::Instance();
    std::string outcomes;
    auto note = [&](bool synced) { outcomes += synced ? "yes " : "no "; };
    properties.Sync(note);
    properties.Sync(note);
    // The second call makes no request of its own while the first is open, yet its callback still
    // hears "no".
    ASSERT_EQ(api.Waiting(), 1);
    // An answer without personas counts as a failure, like the refused request after it. Neither
    // blocks the next attempt.
    api.Answer(SGetPersonas());
    properties.Sync(note);
    api.Fail(ErrorCode::NetworkError);
    EXPECT_FALSE(properties.IsInitialized());
    SGetPersonas answer;
    answer.personas.Make().loginDays = 9;
    properties.Sync(note);
    api.Answer(answer);
    EXPECT_EQ(outcomes, "no no no yes ");

    game.Restart();
    // No answer is given after the restart, so the 9 days come from what was kept.
    PlayerPropertiesManager::Instance().Load();
    EXPECT_EQ(PlayerPropertiesManager::Instance().PlayerProperties().loginDays, 9u);
}

TEST(PlayerProperties, AreUploadedFiveMinutesAfterTheLastTime) {
    SavedGame game;
    ServerStandIn api;
    GetStorage<StorageCommon>().FacebookId = "f1";
    PlayerPropertiesManager::Instance();
    game.Run(100, 1);
    // Restarts the five minutes. Counted from the start of the game, the next upload would come
    // after 200 more seconds instead of 300.
    PlayerPropertiesManager::Instance().ManualUpload();
    EXPECT_EQ(api.Next<CUpdatePersonas>().personas->playerType, 1u);
    api.Answer(SUpdatePersonas());
    game.Run(299, 1);
    // A fetch has come up in the meantime. It is taken out of the way so that the count of zero
    // speaks of uploads.
    api.Next<CGetPersonas>();
    api.Fail(ErrorCode::NetworkError);
    EXPECT_EQ(api.Waiting(), 0);
    game.Tick(1);
    EXPECT_EQ(api.Next<CUpdatePersonas>().personas->facebookId, "f1");
}

TEST(PlayerProperties, ClassThePlayerByPaymentCampaignAndPrediction) {
    using enum PlayerPurchaseType;
    struct Case {
        uint64_t cents;
        const char* campaigns;  // null: the server is not asked
        PlayerPurchaseType type;
        bool isOverridden;
    };
    // A single cent makes a payer without a request for campaigns. An empty answer leaves the
    // class to the predictions. The third answer has a key that is not in the campaign, others
    // that differ in case and spacing, and a number written as text. In the last, "high" is no
    // number, and the readable "fb" beside it doesn't take effect either.
    for (Case c : {Case{1, nullptr, PAID, false}, Case{0, "", LOW_POSSIBILITY_TO_PAY, false},
                   Case{0, R"({"winter": 2, "sale": 0, "summer SALE2024": "4", "fb": 2})", NO_POSSIBILITY_TO_PAY, true},
                   Case{0, R"({"sale": "high", "fb": 2})", LOW_POSSIBILITY_TO_PAY, false}}) {
        SCOPED_TRACE(c.campaigns ? c.campaigns : "");
        SavedGame game;
        ServerStandIn api;
        FirebaseState::Instance().Initialized = true;
        game.services.settings.values = {{"purchase_probability_middle", "true"},
                                         {"purchase_probability_least_likely", "true"}};
        StorageCommon& player = GetStorage<StorageCommon>();
        player.RevenueUSDCents = c.cents;
        player.Marketing.Campaign = "Summer Sale 2024 FB";
        PlayerPropertiesManager& properties = PlayerPropertiesManager::Instance();
        properties.FetchPlayerPurchaseType();
        // The type is first asked for without a connection; the requests are answered after
        // Connect, and the second call below then gives the result.
        game.Run(110, 1);
        api.Connect();
        game.Run(10, 1);
        api.Answer(SGetPersonas());
        ASSERT_EQ(api.Waiting(), c.campaigns ? 1 : 0);
        if (c.campaigns) Guarded("the answer", [&] { api.Answer(ConfigAnswer(c.campaigns)); });
        properties.FetchPlayerPurchaseType();
        EXPECT_EQ(properties.PurchaseType(), c.type);
        EXPECT_EQ(properties.PlayerPurchaseTypeMarketingOverride(), c.isOverridden);
        // The save gets the class only when a campaign overrides it. For payers and plain
        // predictions it stays 0.
        EXPECT_EQ(player.AdsPredictUserGroup, c.isOverridden ? int(c.type) : 0);
    }
}

TEST(TrackingConsent, AsksForItsConfigurationUntilAUsableOneHasCome) {
    SavedGame game;
    ServerStandIn api;
    IDFAManager& consent = IDFAManager::Instance();
    // The first two answers can't be used, so each next call asks again. After the third there is
    // no further request.
    for (const char* json : {"", R"({"show": "FALSE", "showIntervalHour": "soon", "showLevelId": 5})",
                             R"({"rewards": {"301": {"count": 2}}, "showVersion": 15})"}) {
        consent.GetServerConfig();
        EXPECT_EQ(api.Next<CGetConfig>().route, "idfa");
        Guarded("the answer", [&] { api.Answer(ConfigAnswer(json)); });
    }
    consent.GetServerConfig();
    EXPECT_EQ(api.Waiting(), 0);
    EXPECT_FALSE(consent.idfaSwitch);
    // The 5 came in the refused answer, so nothing of that answer may remain, not even its
    // readable fields.
    EXPECT_EQ(consent.showLevelId, 1);
    EXPECT_EQ(consent.rewardsDic, (Map<int, int>{{301, 2}}));
    EXPECT_EQ(consent.minVersion, "15");
}

TEST(TrackingConsent, ShowsItsIconFromALevelOnAndNeverAsksOnThisPhone) {
    SavedGame game;
    game.assets.Put("Configs/GlobalAndDecoration/idfaconfig.json", R"([{"id": 1, "unlockLevel": 1031}])");
    // The unlock level itself is included: 1023 is below it and 1031 shows the icon.
    for (int level : {1023, 1031}) {
        GetStorage<StorageCook>().MaxLevel = level;
        EXPECT_EQ(IDFAManager::Instance().CanShowIDFAIcon(), level == 1031);
        EXPECT_FALSE(IDFAManager::Instance().canRequestPermission());
    }
}

TEST(TrackingConsent, KeepsAShortRemoteStateAndNoFailure) {
    TestGame game;
    // The long reply comes first and is cut to 256 bytes. The 404 and the empty reply must then
    // leave that text alone, and each adds one error.
    for (HttpReply reply : {HttpReply{.body = Bytes(5000, 'x')}, {.status = 404, .body = "gone"}, {.body = ""}}) {
        game.server.Answer(":8470/att.version", reply);
        iOSATTManager::Instance().Start(iOSATTManager::Instance().RequestATTState());
        game.Run(1);
        EXPECT_EQ(game.engine->preferences.GetText("ATTSTATEVALUE"), Bytes(256, 'x'));
    }
    EXPECT_EQ(game.errors.size(), 2u);
}

}  // namespace analytics
