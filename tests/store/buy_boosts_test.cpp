/*
 * Opens the offer of a boost in the middle of a level and leaves it by the back key, by buying,
 * and by buying without enough gems. The level must stand still while the offer is open and go on
 * after the first two.
 */
#include <gtest/gtest.h>

#include "game/config/cooking/play_rows.h"
#include "game/framework/user_data_moudule.h"
#include "game/store/buy_prop_notice_controller.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/ui_manager.h"
#include "tests/cooking/level_game.h"

namespace cooking {

TEST(TheOfferOfABoost, HoldsTheLevelUntilItIsLeftInAnyWay) {
    LevelGame game({.levelId = 1051});
    game.Run(5);
    StoreUIModel& hub = StoreUIModel::Instance();
    const BoostConfig& boost = *hub.GetBoostConfig(int(BoostTypeEnum::BigFood));
    int owned = hub.BoostCount(boost.Id);
    // Waits for the window to finish opening before it is used, and checks the pause each time.
    auto open = [&] {
        BuyPropNoticeController::Open(BoostTypeEnum::BigFood, {}, true);
        game.Run(0.6f);
        EXPECT_TRUE(game.Play().IsPause);
        return UIManager::GetOpenedWindow<BuyPropNoticeController>();
    };
    auto buy = [&](Ref<BuyPropNoticeController> window) {
        game.Tap(game.PixelOf(window->node->Path() + "/notice/MiddleGroup/ButtonObject/Button"));
        game.Run(0.6f);
    };

    open();
    game.PressBack();
    game.Run(0.6f);
    EXPECT_FALSE(game.Play().IsPause);

    // Holds exactly the price, so the purchase leaves zero gems and the next attempt must fail.
    UserDataMoudule::SetRes(ResourceId::Gem, boost.CostDiamond);
    buy(open());
    EXPECT_FALSE(game.Play().IsPause);
    EXPECT_EQ(hub.BoostCount(boost.Id), owned + boost.BuyCount);
    EXPECT_EQ(UserDataMoudule::GetRes(ResourceId::Gem), 0);

    buy(open());
    // The store now covers the level, so the pause has to last beyond the offer.
    EXPECT_TRUE(game.Play().IsPause);
    EXPECT_TRUE(StoreUIController::GetUI()) << "who lacks gems is shown where they are sold";
    EXPECT_EQ(hub.BoostBuyCount(boost.Id), 1);
}

}  // namespace cooking
