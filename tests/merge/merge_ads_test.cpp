/*
 * Checks which rows of the ad tables hold for a player and how videos, interstitials and tasks
 * follow them. UseAdTables installs a variant as if the server had sent it, and the tests then
 * change the player's payments, age or clock and ask again. It needs a running game and has to
 * come before the first question, since the answers depend on its tables. The player's sub group
 * is shared state that carries over from one step to the next within a test.
 */
#include "engine/base/strings.h"
#include "game/config/hub/ad_config_manager.h"
#include "game/framework/audio_logic_manager.h"
#include "game/merge/ads/ad_config_handle.h"
#include "game/merge/ads/merge_ad_sub_system.h"
#include "game/merge/ads/user_group_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "tests/merge/merge_game.h"
#include "tests/support/videos.h"

namespace merge {

// A variant from the server with these tables; GROUPS stands for the columns that make a row hold for a new player.
static void UseAdTables(const Map<Text, Text>& tables) {
    Text json = R"({"rules": [])";
    // Every table is written out, an unnamed one as an empty list, so a test names just the tables
    // it needs.
    for (const char* name : {"rvad",
                             "consumeextend",
                             "bonus",
                             "rvshoplist",
                             "rvshopresource",
                             "dailyshop",
                             "tablepack",
                             "dailytask",
                             "taskresource",
                             "blendresource",
                             "common",
                             "difficulty",
                             "production",
                             "mysterygift",
                             "flashsale",
                             "flashsalebox",
                             "buyresource",
                             "interstitialad",
                             "global",
                             "giftbaglinklist",
                             "giftbaglinkresource",
                             "mastercardlist",
                             "mastercardresource"})
        json = json + Format(", \"{0}\": [{1}]", name, tables.Get(name, ""));
    // Replaced after the rows are in place, so GROUPS works in any table. Sub group 101 is the one
    // a new player starts in.
    json = Replace(json, "GROUPS", R"("PlatformGroup": [11, 12, 21, 22], "SubUserGroup": [101])") + "}";
    AdConfigManager::Instance().InitConfig(config::MetaData(), json);
    // Makes sure that the tables above are in use and not built-in ones. A failed ASSERT leaves
    // just this function, and the test goes on.
    ASSERT_TRUE(AdConfigManager::Instance().IsRemote);
}

TEST(MergeAds, APlayersRowGoesByWhatHeHasPaidAndHisSubGroupOnlyRises) {
    AtTheFair game;
    // In MaxpayGroup a pair is a range without its upper end: 4.99 falls in [1, 5] and 5 in [5,
    // -1], where -1 means no limit. A lone 0 is for those who have paid nothing and a lone -1 for
    // everybody. A payment of 0.5 fits no row, which gives 0.
    UseAdTables({{"common", R"({"Id": 1, GROUPS, "MaxpayGroup": [0]}, {"Id": 2, GROUPS, "MaxpayGroup": [1, 5]},
                               {"Id": 3, GROUPS, "MaxpayGroup": [5, -1]},
                               {"Id": 4, "PlatformGroup": [11, 12, 21, 22], "SubUserGroup": [301], "MaxpayGroup": [-1]})"}});
    for (auto [paid, row] : {std::pair{0.f, 1}, {0.5f, 0}, {4.99f, 2}, {5.f, 3}}) {
        MergeHome().PayMaxAmount = paid;
        EXPECT_EQ(AdConfigHandle::GetCommonID(), row) << paid;
    }
    using enum CommercialUserType;
    for (CommercialUserType type : {FirstPayBetween24To48Hours, JustEntered, FirstPayWithin24hours})
        KD4::UserGroupManager::SetSubUserGroup(type);
    // Rows 1 to 3 want sub group 101 and row 4 wants 301, so a 4 shows that the player ended in
    // 301 after all three requests.
    EXPECT_EQ(AdConfigHandle::GetCommonID(), 4);
}

TEST(MergeAds, VideosPayTheirBonusInTurnUntilTheDaysLimit) {
    const Text place = "Gems";
    AtTheFair game;
    ads::OfferVideos(game);
    UseAdTables({{"common", R"({"Id": 1, GROUPS, "MaxpayGroup": [-1]})"},
                 {"rvad", R"({GROUPS, "PlaceId": "Gems", "IfOpen": 1, "ShowInterval": 5, "LimitPerDay": 3, "Bonus": 7,
                      "Price_idex": [1, 2]})"},
                 {"bonus", R"({"Id": 7, "RewardFormat": 1, "Rewardid": [102, 102], "Num": [5, 20]})"}});
    MergeAdSubSystem& videos = MergeAdSubSystem::Instance();
    videos.Init();
    // Price_idex asks for one video for the first bonus and two for the second. The first pays 5,
    // the one broken off counts for nothing, the next is half of the second price, and the last
    // completes it: 5 + 20 = 25.
    for (auto [isWatched, diamonds] : {std::pair{true, 5}, {false, 5}, {true, 5}, {true, 25}}) {
        game.RunUntil([&] { return videos.CanPlayRV(place); });
        videos.PlayRV(place, {}, false);
        // The video has to be on the screen before it can be ended.
        game.Run(0.5f, 0.1f);
        ads::EndVideo(game, isWatched);
        EXPECT_EQ(MergeUserData::GetRes(ResourceType::Diamond), diamonds);
        // A watched video starts the pause of ShowInterval, while one broken off can be tried
        // again at once.
        EXPECT_EQ(videos.CanPlayRVFilterFill(place), !isWatched) << "it rests";
        EXPECT_FALSE(AudioLogicManager::Instance().MusicClose());
    }
    // Waits for a loaded video, so that the refusal below is due to the limit of three watched
    // videos and not to an empty stock.
    game.RunUntil(MergeAdSubSystem::IsRVReady);
    EXPECT_FALSE(videos.CanPlayRV(place));
    game.PassTime(DayMs);
    EXPECT_TRUE(videos.CanPlayRV(place));
}

TEST(MergeAds, TheFirstPurchaseSetsTheSubGroupByItsHour) {
    AtTheFair game;
    UseAdTables({{"common", R"({"Id": 1, "PlatformGroup": [11, 12, 21, 22], "MaxpayGroup": [-1],
                                "SubUserGroup": [101, 201, 301, 302, 303, 304, 401]})"}});
    StorageCommon& common = GetStorage<StorageCommon>();
    // Moves the installation back instead of the clock forward, so each call is independent of the
    // time that passed before. The event is dispatched immediately, so the group is already set
    // when it is read.
    auto buyAfter = [&](double hours, uint64_t purchases) {
        common.InstalledAt = uint64_t(game.clock.utcMs - int64_t(hours * HourMs));
        common.RevenueCount = purchases;
        Bus().DispatchEventImmediately(EventEnum::OnIAPItemPaid);
        return KD4::UserGroupManager::SubUserGroup();
    };
    EXPECT_EQ(buyAfter(30, 2), 101) << "not the first";
    // In the order of the groups, as nobody goes back.
    for (auto [hours, group] : {std::pair{30., 301}, {48., 301}, {48.5, 302}, {72.5, 303}, {200., 304}, {24., 401}})
        EXPECT_EQ(buyAfter(hours, 1), group) << hours;
}

TEST(MergeAds, ThePlayersSubGroupChangesAfterFourDaysAndWithTheFirstPurchase) {
    AtTheFair game;
    UseAdTables({{"common", R"({"Id": 1, GROUPS, "MaxpayGroup": [-1]},
                               {"Id": 2, "PlatformGroup": [11, 12, 21, 22], "SubUserGroup": [201], "MaxpayGroup": [-1]},
                               {"Id": 3, "PlatformGroup": [11, 12, 21, 22], "SubUserGroup": [304], "MaxpayGroup": [-1]})"}});
    EXPECT_EQ(AdConfigHandle::GetCommonID(), 1);
    // Five days are 120 hours, so the purchase below falls in the last span and gives group 304,
    // which row 3 asks for.
    GetStorage<StorageCommon>().InstalledAt = uint64_t(game.clock.utcMs - 5 * DayMs);
    // The group isn't worked out when it is asked for, so the new age shows after this reset.
    Activity().Reset();
    EXPECT_EQ(AdConfigHandle::GetCommonID(), 2) << "five days without a purchase";

    Activity().GetStorageActivityData().IsFree = true;
    game.Lay({});
    game.TapCell(MachineCell);
    game.Use("Root/BuyButton");
    game.CloseRewards();
    EXPECT_EQ(AdConfigHandle::GetCommonID(), 3);
}

TEST(MergeAds, ABonusInTurnBeginsAnewAtMidnightAlsoInSummer) {
    AtTheFair game;
    UseAdTables({{"common", R"({"Id": 1, GROUPS, "MaxpayGroup": [-1]})"},
                 {"bonus", R"({"Id": 7, "RewardFormat": 1, "Rewardid": [102, 102, 102], "Num": [5, 20, 40]})"}});
    game.clock.summerTime = true;
    game.clock.utcMs = 21'000 * DayMs + 22 * HourMs;  // in July, an hour before midnight
    // Each call moves on to the next amount of the bonus, so asking is not without effect.
    auto paid = [] { return AdConfigHandle::GetBonus(7, true)[0].count; };
    EXPECT_EQ(paid(), 5);
    EXPECT_EQ(paid(), 20);
    // It is now 23:00 in UTC but midnight for the player. Days counted in UTC or without summer
    // time would go on to the third amount, 40.
    game.clock.utcMs += HourMs;
    EXPECT_EQ(paid(), 5);
}

TEST(MergeAds, InterstitialsKeepTheirPausesAndTheDaysLimit) {
    const Text place = "Between";
    AtTheFair game;
    ads::LoadAds(game);
    // The place's limit of 9 is set too high to matter, so the total of 2 decides. Its own pause
    // of 100 seconds is longer than the general 60.
    UseAdTables(
        {{"common", R"({"Id": 1, GROUPS, "MaxpayGroup": [-1], "IntTotalPerDay": 2, "AdsMinInterval": 60,
                                "AdOpenTime": 300})"},
         {"interstitialad", R"({GROUPS, "PlaceId": "Between", "IfOpen": 1, "LimitPerDay": 9, "Interval": 100})"}});
    MergeAdSubSystem& system = MergeAdSubSystem::Instance();
    system.Init();
    // Tries to show one ad and tells whether it was shown. The ad is ended before the return
    // because the callback writes to the local isShown.
    auto shows = [&] {
        game.Run(2, 0.1f);
        if (!system.CanPlayInterstitial(place)) return false;
        bool isShown = false;
        system.PlayInterstital(place, [&](bool success) { isShown = success; });
        game.Run(0.5f, 0.1f);
        ads::EndVideo(game);
        return isShown;
    };
    EXPECT_FALSE(shows()) << "the day has just begun";
    game.PassTime(300 * SecondMs);
    EXPECT_TRUE(shows());
    // About 70 seconds are more than the general pause but less than the place's. The next 40 take
    // it past 100.
    game.PassTime(70 * SecondMs);
    EXPECT_FALSE(shows()) << "the place's own pause";
    game.PassTime(40 * SecondMs);
    EXPECT_TRUE(shows());
    game.PassTime(HourMs);
    EXPECT_FALSE(shows()) << "two a day";
    // The new day lifts the limit, so the refusal that follows is due to GotNoAds alone.
    game.PassTime(DayMs);
    MergeHome().ShopData.GotNoAds = true;
    EXPECT_FALSE(shows());
    MergeHome().ShopData.GotNoAds = false;
    EXPECT_TRUE(shows());
}

TEST(MergeAds, InEachRunSoManyTasksAskForLessAndPayMore) {
    AtTheFair game;
    UseAdTables(
        {{"common", R"({"Id": 1, GROUPS, "MaxpayGroup": [-1], "Difficulty": 1, "Production": 1})"},
         {"difficulty", R"({"Id": 1, "ContinuousNum": 4, "ChangeNum": 1, "ItemLevel": [-1], "ItemChange": [1]})"},
         {"production", R"({"Id": 1, "ContinuousNum": 4, "ChangeNum": 3, "StarLevel": 10})"}});
    // Only sums are kept, as the tables say how many tasks of a run change but not which. Of each
    // four, one is eased, which makes 2 in 8. Three of each four pay 10 stars more, so 6 x 10 are
    // added to the one star that each task pays anyway.
    int eased = 0, stars = 0;
    for (int task = 0; task < 8; ++task) {
        StorageTaskItem& made =
            TaskModule().AddTask({.item_id = {Bread, Bread}, .item_num = {1, 1}, .rewardNum = 1}, false);
        eased += made.ItemIds[0] == Croissant;
        stars += made.StarNum;
        // ItemChange has one entry, so just the first item of a task is lowered.
        EXPECT_EQ(made.ItemIds[1], Bread);
    }
    EXPECT_EQ(eased, 2);
    EXPECT_EQ(stars, 8 + 60);
}

}  // namespace merge
