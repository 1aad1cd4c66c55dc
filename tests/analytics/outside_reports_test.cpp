/*
 * Checks which outside services hear of an event, and with what values, by reading the lists that
 * the fake analytics, attribution and social services fill. Events enter through the game's own
 * calls, are routed by the configuration of their name and end in those lists. Told empties the
 * lists as it reads them, so each comparison covers what happened since the last one. Other tests
 * follow the sums and ids that have to outlast single events in the save or the preferences.
 */
#include "engine/base/preferences.h"
#include "engine/base/strings.h"
#include "game/analytics/bi_manager.h"
#include "game/analytics/bi_util.h"
#include "game/analytics/plugins/adjust_plugin.h"
#include "game/analytics/plugins/firebase_plugin.h"
#include "game/config/changeable_config.h"
#include "game/net/api_manager.h"
#include "game/save/storage_common.h"
#include "game/sorting_puzzle/control/tessart_bi.h"
#include "tests/analytics/plugin_game.h"
#include "tests/support/reports.h"

namespace analytics {

class OutsideReports : public PluginGame {
protected:
    // StartHub also marks Firebase as initialized, so a test begins with the services ready and
    // has to switch off what it wants missing.
    OutsideReports() { StartHub(); }

    // What each of the three services was told since the last time: "name | token | name".
    std::string Told() {
        List<Text> analytics, attribution, social;
        // Every ad sends ad_impression besides the events of its sum; it is dropped here so that
        // the routes stay readable.
        for (const auto& event : std::exchange(services.analytics.events, {}))
            if (event.name != "ad_impression") analytics.push_back(event.name);
        for (const auto& event : std::exchange(services.attribution.events, {})) attribution.push_back(event.token);
        for (const auto& event : std::exchange(services.social.appEvents, {})) social.push_back(event.name);
        return Format("{0}|{1}|{2}", Join(analytics, " "), Join(attribution, " "), Join(social, " ")).ToString();
    }
    // Looks the token up in the live configuration, so that no test repeats its value. The name
    // must be configured.
    static std::string TokenOf(TextView name) {
        return BIManager::Instance().GetThirdPartyTrackingConfig(name)->adjustEventToken.ToString();
    }
    static void Earn(double dollars) { Hub().firebasePlugin->TrackAdRevenue(dollars, "net", "unit", "place", "video"); }
};

TEST_F(OutsideReports, GoWhereTheRouteOfTheirNameSays) {
    sorting_puzzle::TessartBi::PassLevelFirstTime(10);
    // Names are matched without regard to case and underscores, which is why the lower-case
    // spelling finds the same token. What the services hear is the name as it was sent.
    EXPECT_EQ(Told(), "GAME_EVENT_PASS_Loop_LV10|" + TokenOf("gameeventpasslooplv10") + "|GAME_EVENT_PASS_Loop_LV10");
    BiUtil::onThirdPartyTracking("GameEventPassLv151");
    // LV15_1 and Lv151 are the same name once the underscore is gone.
    EXPECT_EQ(Told(), "GameEventPassLv151|" + TokenOf("GAME_EVENT_PASS_LV15_1") + "|");
    BiUtil::onThirdPartyTracking("hello");
    EXPECT_EQ(Told(), "|" + TokenOf("hello") + "|");
    // Neither this name nor a game event without a configured route reaches a service, and neither
    // counts as an error.
    BiUtil::onThirdPartyTracking("gems_small");
    for (int type = 0; type <= 378; ++type) BiUtil::SendGameEvent(GameEventType(type));
    EXPECT_EQ(Told(), "||");

    BIManager::Instance().AddThirdPartyTrackingConfig("GAME_EVENT_SHOP_OPEN", {.enableFirebase = true});
    BiUtil::SendGameEvent(GameEventType::GameEventShopOpen);
    EXPECT_EQ(Told(), "GameEventShopOpen||");
    // Equals "hello" without its case and underscore. A second entry under the same name is
    // refused, since the route would be ambiguous.
    EXPECT_THROW(BIManager::Instance().AddThirdPartyTrackingConfig("HEL_LO", {}), Error);
    EXPECT_TRUE(errors.empty());
}

TEST_F(OutsideReports, AreHeldBackFromServicesThatAreNotReady) {
    services.social.starts = services.push.hasDependencies = false;
    Restart();
    // Called directly because StartHub would mark Firebase as initialized and undo the set-up. The
    // event below reaches all three services in a normal start, and here attribution alone.
    Hub().Initialize(false);
    Run(0.3f);
    BiUtil::onThirdPartyTracking("GAME_EVENT_PASS_Loop_LV10");
    EXPECT_EQ(Told(), "|" + TokenOf("GAME_EVENT_PASS_Loop_LV10") + "|");
}

TEST_F(OutsideReports, TellOfHeartBeatsTestGroupsAndLikelyPayers) {
    APIManager::Instance().HeartBeat();
    ChangeableConfig::Instance().SetGroupId("b");
    services.settings.values[ChangeableConfig::REMOTE_CONFIG_PREDICT_KEY_FOR_MARKETING] = "true";
    ChangeableConfig::Instance().FetchDataAsync();
    Run(1);
    EXPECT_EQ(Told(), "prediction_payer|" + TokenOf("heart_beat") + "|");
    EXPECT_EQ(services.attribution.partnerParameters.Get("abtests"), "b");
}

TEST_F(OutsideReports, OfAPayerBeginAtAThresholdAndEndAfterHisFirstDays) {
    struct Case {
        uint64_t total;
        int64_t age;
        const char* value;
    };
    StorageCommon& player = GetStorage<StorageCommon>();
    // The totals include this purchase of 650 cents. 1550 was 900 before it, so the threshold of
    // 1000 is crossed and the whole 15.5 dollars are told. 2500 was past it already, so 6.5 is
    // told. 800 is still below. In the last case the player is exactly two days old, which is too
    // late.
    for (Case c : {Case{1550, DayMs, "15.5"}, {2500, DayMs, "6.5"}, {800, DayMs, ""}, {1550, 2 * DayMs, ""}}) {
        player.RevenueUSDCents = c.total;
        player.InstalledAt = 1000;
        player.UpdatedAt = 1000 + c.age;
        BIManager::Instance().TrackIAPLTV("renew", 650, 1000, 2);
        List<AttributedEvent> events = std::exchange(services.attribution.events, {});
        EXPECT_EQ(events.empty() ? "" : events[0].partnerParameters.Get("value"), c.value) << c.total;
    }
}

TEST_F(OutsideReports, OfAPurchaseCarryRevenueUnlessItWasATest) {
    GetStorage<StorageCommon>().PlayerId = 77;
    // Price and test flag may come as text or as their own type. The last three have no readable
    // price and send nothing, which leaves two events. The test purchase keeps its price as a
    // parameter but has no revenue.
    for (const char* info : {R"({"price":1.99,"currency":"EUR","transactionId":"t","isTest":"False"})",
                             R"({"price":"1.99","currency":"EUR","transactionId":"t","isTest":true})",
                             R"({"price":"much","currency":"EUR","transactionId":"t","isTest":false})", "{}", "[]"})
        Hub().adjustPlugin->TrackEvent("purchase", 0, info);
    Hub().adjustPlugin->TrackEvent("unheard of", 0, "{}");

    const List<AttributedEvent>& events = services.attribution.events;
    ASSERT_EQ(events.size(), 2);
    EXPECT_EQ(Format("{0} {1} {2}", *events[0].revenue, events[0].currency, events[0].transactionId), "1.99 EUR t");
    EXPECT_EQ(events[0].callbackParameters.Get("playerId"), "77");
    EXPECT_FALSE(events[1].revenue);
    EXPECT_EQ(events[1].partnerParameters.Get("price"), "1.99");
}

TEST_F(OutsideReports, OfAdRevenueComeForEveryCentAlsoOverRestartsAndLate) {
    const std::string cent = "Total_Ads_Revenue_001|" + TokenOf("Total_Ads_Revenue_001") + "|";
    Earn(0.004);
    Earn(0.004);
    // Must be ignored: added to the sum, it would keep the next cent from ever being reached here.
    Earn(-1);
    Restart();
    StartHub();
    EXPECT_EQ(Told(), "||");
    // The restart kept 0.008, so this makes 0.012. The event carries the full sum and not just the
    // cent that was crossed.
    Earn(0.004);
    EXPECT_NEAR(std::get<double>(services.analytics.events[0].parameters[1].value), 0.012, 1e-6);
    EXPECT_EQ(services.attribution.events[0].partnerParameters.Get("fb_content_id"), "taichi_3.0");
    EXPECT_EQ(services.analytics.events[1].parameters[3], (AnalyticsParameter{"ad_format", "video"}));
    EXPECT_EQ(Told(), cent);
    Earn(0.01);
    EXPECT_EQ(Told(), cent);

    // Revenue is still added up while Firebase is not ready. An ad worth nothing is then enough to
    // send what is due, as one event for all five cents.
    FirebaseState::Instance().Initialized = false;
    Earn(0.05);
    FirebaseState::Instance().Initialized = true;
    EXPECT_EQ(Told(), "||");
    Earn(0);
    EXPECT_EQ(Told(), cent);
}

// The thresholds that hold without remote settings are 0.97, 0.64, 0.46, 0.35 and 0.26 dollars.
TEST_F(OutsideReports, OfADaysAdRevenueComeOnceForEachThresholdCrossed) {
    auto milestones = [&](double dollars) {
        Earn(dollars);
        std::string tops;
        // The prefix has 16 characters, so the character at 16 is the first digit of the
        // threshold's name.
        for (const auto& event : std::exchange(services.analytics.events, {}))
            if (StartsWith(event.name, "AdLTV_OneDay_Top")) tops += event.name.View()[16];
        return tops;
    };
    clock.utcMs = 100 * DayMs + 20 * HourMs;
    // Two hours ahead of UTC, so the day begins at 22:00 on the clock. 0.2 and 0.2 make 0.4 and
    // cross 0.26 and 0.35 at once; another 0.1 crosses 0.46.
    clock.zoneMinutes = 120;
    EXPECT_EQ(milestones(0.2), "");
    EXPECT_EQ(milestones(0.2), "45");
    EXPECT_EQ(milestones(0.1), "3");
    clock.utcMs += 2 * HourMs;  // midnight where he is
    // The sum starts again at 0.3. Had it gone on to 0.8, or had the UTC day counted, the answer
    // would be "2".
    EXPECT_EQ(milestones(0.3), "5");
}

TEST_F(OutsideReports, LeaveTheIdsAndTheOriginOfThePlayerInTheSave) {
    StorageCommon& player = GetStorage<StorageCommon>();
    EXPECT_EQ(player.AdjustId, "test-attribution-id");
    EXPECT_EQ(player.Gaid, "test-advertising-id");
    EXPECT_EQ(player.Adid, "test-advertising-id");

    services.attribution.ownId = "a new id";
    services.attribution.advertisingId = "another";
    // The network's name is compared with its case, so "invite" brings no code while "Invite"
    // below does.
    services.attribution.ReportOrigin({.network = "invite", .campaign = "spring", .clickLabel = "no code"});
    Tick();
    EXPECT_EQ(player.InviteCode, "");
    services.attribution.ReportOrigin({.network = "Invite", .campaign = "autumn", .clickLabel = "FRIEND"});
    Run(0.3f);
    EXPECT_EQ(player.InviteCode, "FRIEND");
    // The first campaign stays in the save, while the preferences checked below hold the latest
    // origin. The attribution id follows its service, but the advertising id stays as first
    // stored.
    EXPECT_EQ(player.Marketing.Campaign, "spring");
    EXPECT_EQ(player.AdjustId, "a new id");
    EXPECT_EQ(player.Gaid, "test-advertising-id");
    EXPECT_EQ(Reported("AdjustId"), Lines(2, "CommonGameEvent AdjustIdUpdated params=[test-attribution-id]"));
    EXPECT_TRUE(StartsWith(engine->preferences.GetText("__AdjustAttributionData"),
                           R"({"adid":"test-attribution-id","network":"Invite","adgroup":null,"campaign":"autumn")"));
}

}  // namespace analytics
