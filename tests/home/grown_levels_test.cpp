/*
 * Runs one test of a player who is past level 3013 but whose saved level results for restaurants 1
 * and 2 are empty. The upgrade shop's items, the daily and hourly bonus, the story, the like
 * button and the ad offer must be open all the same, so none may hang on a recorded win.
 */
#include "game/home/daily/daily_bonus_model.h"
#include "game/progress/client_mgr.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/save/storage_cook.h"
#include "game/services/friends/fb_model.h"
#include "game/services/hourly_bonus_model.h"
#include "game/services/story/restaurant_story_manager.h"
#include "game/store/personal_offers/remove_ad_model.h"
#include "tests/home/at_home.h"

namespace home {

// A restaurant may get new levels, and a save be past them that has never won them.
TEST(WhoWasPastLevelsBeforeTheyExisted, KeepsWhatTheyOpen) {
    auto forgetWins = [] {
        HaveNoPresentsDue();
        // Only the results are emptied; the entries of both restaurants stay in the save.
        for (int mapId : {1, 2}) GetStorage<StorageCook>().FindMap(mapId)->LevelResults.Clear();
    };
    AtHome game({.pastLevel = 3013, .before = forgetWins});
    ClientMgr::Instance().EneterUpgradeShop(1);
    for (const auto& upgrade : ClientMgr::Instance().UpgradeShopModel->ShopItemList)
        EXPECT_NE(upgrade->ItemState, progress::UpgradeShopItemState::Locked) << upgrade->ID;
    EXPECT_TRUE(DailyBonusModel::Instance().IsOpen());
    EXPECT_TRUE(HourlyBonusModel::Instance().ShouldShowHourlyBonusIcon());
    EXPECT_TRUE(RestaurantStoryManager::Instance().CheckIfCanOpen());
    EXPECT_TRUE(FBModel::Instance().CanShowFBLikeButton());
    EXPECT_TRUE(store::RemoveAdModel::Instance().CanShow());
}

}  // namespace home
