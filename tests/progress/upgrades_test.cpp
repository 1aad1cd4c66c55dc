/*
 * Buys, waits for, speeds up and recommends kitchen upgrades in restaurant 1. A test writes prices
 * and times into the config row, builds an item model on it and acts through that model, then
 * compares the purse with the level held by FCUpgradeManager. Time comes from the clock of
 * RunningGame, moved by frames or by hand. The item keeps its own view of the level, which can lag
 * behind the saved one until it is refreshed.
 */
#include <gtest/gtest.h>

#include "game/config/cooking/map_config_manager.h"
#include "game/core/events/progress_events.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/upgrades/upgrade_detail_model.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "tests/support/purse.h"
#include "tests/support/running_game.h"

namespace progress {
namespace {

constexpr int Patty = 101, Grill = 102;

// Asks the manager and not an item model, so a step that ended in the meantime counts.
int SavedLevel(int id) { return FCUpgradeManager::Instance().GetUpgradeItemLevel(1, id); }

// The first restaurant, with prices and times that the test sets.
struct Upgrades : testing::Test, Object {
    Upgrades() {
        // Members are built before this body runs, so the game is already there. The win also
        // creates the save record of map 1, which FindMap(1) later relies on.
        Win(1011);
        EventDispatcher::Instance().AddEventListener(
            this, [this](const FCUpgradeEvent& upgrade) { heardLevels.push_back(upgrade.Level); });
    }

    // Writes the win straight into the save. MaxLevel is set and not raised, so winning an earlier
    // level later would lower it.
    static void Win(int levelId) {
        StorageCook& cook = GetStorage<StorageCook>();
        cook.UpgradeData.MapUpgradeData.GetOrAdd("1").LevelResults.GetOrAdd(ToText(levelId)).Success = true;
        cook.MaxLevel = levelId;
    }
    static void Own(int coins, int gems) {
        UserDataMoudule::SetRes(ResourceId::Coin, coins);
        UserDataMoudule::SetRes(ResourceId::Gem, gems);
    }
    // Casts const away to change the shared row in place, so whatever reads the config afterwards
    // sees the change. The row must exist, since the pointer is not checked.
    static UpgradeConfig& Row(int id, int level = 0) {
        return const_cast<UpgradeConfig&>(*FCUpgradeManager::Instance().GetUpgradeConfig(1, id, level));
    }
    // Sets the price and time of the first step alone, level 0; the second keeps what the table
    // says. The exchange rate and instant time are fixed here so that the gem amounts can be
    // worked out by hand.
    static UpgradeShopItemModel Priced(int coins, int gems, int seconds) {
        Row(Grill).Cash = coins;
        Row(Grill).Diamond = gems;
        Row(Grill).Gradetime = seconds;
        UpgradeShopItemModel grill(1, Grill);
        grill.CoinGemExchangeRate = 100;
        grill.InstantTime = 60;
        return grill;
    }
    // A new shop for each question, so that it reflects the levels, money and rows of that moment.
    static UpgradeShopModel Shop() { return {MapConfigManager::Instance().MapConfigDict.at(1)->UpgradeConfigs(), 1}; }

    RunningGame game;
    List<int> heardLevels;
};

TEST_F(Upgrades, ArePaidOnceAndEndByThemselvesWhenTheirTimeIsUp) {
    Own(1000, 10);
    UpgradeShopItemModel grill = Priced(300, 2, 60);
    grill.ReadyUpgrade();
    // The second call finds the upgrade under way and takes nothing: 1000 - 300 coins and 10 - 2
    // gems are paid once.
    grill.ReadyUpgrade();
    EXPECT_EQ(Coins(), 700);
    EXPECT_EQ(Gems(), 8);

    game.Run(58, 0.5f);
    EXPECT_TRUE(grill.CanShowUpgrading());
    game.Run(5, 0.5f);
    // 63 of 60 seconds have passed, but the level is not given until OnGameResReady has been
    // called and frames run again.
    EXPECT_EQ(SavedLevel(Grill), 0) << "not before the home is there";
    FCUpgradeManager& upgrades = FCUpgradeManager::Instance();
    upgrades.OnGameResReady();
    game.Run(3, 0.5f);
    // The event is heard twice, with level 0 at the start and level 1 at the end.
    EXPECT_EQ(heardLevels, (List<int>{0, 1}));
    EXPECT_EQ(GetStorage<StorageCook>().FindMap(1)->UpgradeLevels.Get(ToText(Grill)), 1);

    grill.ReadyUpgrade();
    EXPECT_EQ(Coins(), 700) << "the price of the first step doesn't buy the second";
    EXPECT_EQ(upgrades.CheckShowUpgradeFinishedPopupData().size(), 1);
    // The finished upgrade stays on the list for the popup until this call marks it as shown.
    upgrades.UpdateShowUpgradeFinishedPopupData();
    EXPECT_TRUE(upgrades.CheckShowUpgradeFinishedPopupData().empty());
}

TEST_F(Upgrades, TakeNoLongerWhenTheClockIsSetBack) {
    Own(1000, 10);
    UpgradeShopItemModel grill = Priced(300, 2, 60);
    grill.ReadyUpgrade();
    game.clock.utcMs -= 5 * 3'600'000;
    EXPECT_TRUE(grill.CanShowUpgrading());
    // Five hours back would leave five hours and a minute to wait. Instead the wait is the full 60
    // seconds again, counted from the new time, so 61 seconds later it is over.
    EXPECT_EQ(grill.LeftAutoUpgradeTime(), 60'000);
    // No frame runs in this test; asking the item is enough to end an upgrade whose time is up.
    game.clock.utcMs += 61'000;
    EXPECT_FALSE(grill.CanShowUpgrading());
    EXPECT_EQ(SavedLevel(Grill), 1);
}

TEST_F(Upgrades, LackingCoinsAreBoughtWithGemsOrNothingHappens) {
    struct Case {
        int coins, gems;
        bool buysCoins;
        int level, coinsLeft, gemsLeft;
    };
    // With 50 coins, 250 are lacking. At 100 coins a gem that takes 3 gems, and the price itself
    // takes 2, so 5 gems do and 4 don't. With 400 coins nothing is lacking, and the purchase
    // through gems is refused. A refusal leaves both amounts as they were.
    for (Case c : {Case{299, 9, false, 0, 299, 9}, Case{300, 1, false, 0, 300, 1}, Case{300, 2, false, 1, 0, 0},
                   Case{50, 5, true, 1, 0, 0}, Case{50, 4, true, 0, 50, 4}, Case{400, 2, true, 0, 400, 2}}) {
        // The cases share one game, so the level bought by an earlier one has to go.
        FCUpgradeManager::Instance().ResetFCUpgradeData();
        Own(c.coins, c.gems);
        UpgradeShopItemModel grill = Priced(300, 2, 0);
        // CanBuyCoinWithDiamond does more than answer: when it can, it pays and upgrades at once.
        // The time of 0 lets the level be read straight away.
        if (c.buysCoins)
            EXPECT_EQ(grill.CanBuyCoinWithDiamond(), c.level == 1);
        else
            grill.ReadyUpgrade();
        EXPECT_EQ((List<int>{SavedLevel(Grill), Coins(), Gems()}), (List<int>{c.level, c.coinsLeft, c.gemsLeft}))
            << c.coins << " coins, " << c.gems << " gems";
    }
}

TEST_F(Upgrades, ASpeedUpCostsByTheMinutesLeft) {
    // Minutes are rounded up: 90 seconds cost 2 gems, 599 and 600 both cost 10. Beyond ten minutes
    // the price climbs more slowly, 14 for 21 minutes and 36 for 120. The longest wait costs 0, so
    // there is no amount that falls one short of it.
    for (auto [seconds, price] : {std::pair{90, 2}, {599, 10}, {600, 10}, {1201, 14}, {7200, 36}, {700'000, 0}}) {
        FCUpgradeManager::Instance().ResetFCUpgradeData();
        UpgradeShopItemModel grill = Priced(0, 0, seconds);
        grill.ReadyUpgrade();
        if (price > 0) {
            Own(0, price - 1);
            // The result is the number of gems paid, and 0 also stands for a refusal or for
            // nothing under way. The saved level tells these apart.
            EXPECT_EQ(grill.SpeedUpgrade(), 0);
            EXPECT_EQ(SavedLevel(Grill), 0);
        }
        Own(0, 50);
        EXPECT_EQ(grill.SpeedUpgrade(), price) << seconds;
        EXPECT_EQ(grill.SpeedUpgrade(), 0);
        EXPECT_EQ(SavedLevel(Grill), 1);
        EXPECT_EQ(Gems(), 50 - price);
    }
}

TEST_F(Upgrades, AVideoHalvesTheWaitOrEndsAShortOneAndGivesNoLevelBeyond) {
    UpgradeShopItemModel grill = Priced(0, 0, 200);
    grill.ReadyUpgrade();
    // 200 seconds are halved to 100 and then to 50. The third video ends the wait instead of
    // leaving 25.
    for (int left : {100'000, 50'000}) {
        grill.SpeedUpgradeWithRV();
        EXPECT_EQ(grill.LeftAutoUpgradeTime(), left);
    }
    grill.SpeedUpgradeWithRV();
    EXPECT_EQ(SavedLevel(Grill), 1);
    // Brings the item up to level 1. With no upgrade under way, a further video leaves the level
    // alone.
    grill.Refresh();
    grill.SpeedUpgradeWithRV();
    EXPECT_EQ(SavedLevel(Grill), 1);
}

TEST_F(Upgrades, GemsStandInForMissingExperience) {
    Row(Grill).CookerExp = 30;
    SavedMap<Text, int>& experience = GetStorage<StorageCook>().FindMap(1)->CookerExps;
    experience.Set(ToText(Grill), 22);
    UpgradeShopItemModel grill(1, Grill);
    // 30 are needed and 22 are there, so 8 gems fill the gap. 7 are too few, 9 leave 1, and the
    // experience is used up.
    Own(0, 7);
    EXPECT_FALSE(grill.UpgradeWithDiamond());
    Own(0, 9);
    EXPECT_TRUE(grill.UpgradeWithDiamond());
    EXPECT_EQ((List<int>{SavedLevel(Grill), Gems(), experience.Get(ToText(Grill))}), (List<int>{1, 1, 0}));
}

TEST_F(Upgrades, TheShopTellsWhatIsNewAffordableAndRecommended) {
    using enum UpgradeShopModel::UpgradeShopToggleState;
    EXPECT_TRUE(UpgradeShopModel::HasNewItem(1));
    EXPECT_TRUE(Shop().FindShowRecommendItems().empty());
    // An item that is yet to unlock counts as new until it has been introduced.
    for (const auto& item : Shop().ShopItemList)
        if (item->ItemState == UpgradeShopItemState::WillUnlock) item->SaveIntroduced();
    EXPECT_FALSE(UpgradeShopModel::HasNewItem(1));

    Row(Grill).RecommendPriority = 1;
    ASSERT_EQ(Shop().FindShowRecommendItems().size(), 1);
    EXPECT_EQ(Shop().FindShowRecommendItems()[0]->ID, Grill);
    Row(Grill).RecommendPriority = 99;
    EXPECT_EQ(Shop().FindRecommendUpgradeConfigId(UpgradeConfigType::Cooker, 1021), Grill);
    // 1011 is already won by the fixture and 1021 is the level after it.
    EXPECT_EQ(Shop().FindRecommendUpgradeConfigId(UpgradeConfigType::Cooker, 1011), -1);

    EXPECT_EQ(Shop().GetUpgradeShopToggleState(true), Normal);
    Own(5000, 0);
    UpgradeShopItemModel(1, Patty).ReadyUpgrade();
    // The two flags ask about separate groups of items. Patty's upgrade shows in its own group,
    // while the other reports that something can be bought with the coins left.
    EXPECT_EQ(Shop().GetUpgradeShopToggleState(true), Upgrading);
    EXPECT_EQ(Shop().GetUpgradeShopToggleState(false), CanUpgrade);

    EXPECT_FALSE(UpgradeShopModel::IsAll3Star(1));
    // Levels count from 0, so level 2 is the third star. The loop holds on to a member of the
    // temporary shop, which keeps the shop alive until it ends.
    for (const auto& item : Shop().ShopItemList) item->SaveLevel(2);
    EXPECT_TRUE(UpgradeShopModel::IsAll3Star(1));
}

TEST_F(Upgrades, EveryShippedStepImprovesSomething) {
    for (const auto& [mapId, map] : MapConfigManager::Instance().MapConfigDict)
        for (const auto& item : UpgradeShopModel(map->UpgradeConfigs(), mapId).ShopItemList)
            for (item->Level = 0; !item->IsMaxLevel(); ++item->Level) {
                UpgradeDetailModel step(item);
                EXPECT_TRUE(step.CoinTo > step.CoinFrom || step.TimeTo < step.TimeFrom ||
                            step.TrenchTo > step.TrenchFrom)
                    << item->ID << " from level " << item->Level;
            }
}

}  // namespace
}  // namespace progress
