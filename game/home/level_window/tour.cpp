/*
 * Lists the stops at which a tour visits the level window, its upgrade pages and their notices.
 * Each stop names the window it is after, puts a player with chosen progress on the home screen
 * and taps its way there. Two helpers share the common path, to the levels and on to the cookers.
 * The last three stops open their dialogs directly with a made-up upgrade.
 */
#include "game/ui/tour.h"

#include "game/cooking/start/level_property_tip_box_controller.h"
#include "game/framework/user_data_moudule.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/home/upgrades/upgrade_dialogs.h"
#include "game/home/upgrades/upgrade_notices.h"
#include "game/ui/home_screen.h"

namespace home {

static void OpenLevelsOnTour(Tour& tour, const TourPlayer& player) {
    tour.Home(player);
    // The home screen must accept clicks first, or the tap on the next line would be lost.
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("NextLevelButton/NextLevelButton");
    // Looking for the tab here means that the stops carry on from a window that is already built.
    tour.Find("LevelToggle");
}

static void OpenCookersOnTour(Tour& tour, TextView has) {
    OpenLevelsOnTour(tour, {.pastLevel = 1041, .has = has});
    tour.Tap("CookerToggle");
    // Gives the cooker page time to settle, as several stops tap its UpgradeButton right after
    // this.
    tour.Wait(1.5f);
}

TOUR_STOP(LevelWindowFirst, LevelPropertyController) {
    OpenLevelsOnTour(tour, {});
    tour.leftBy = {"Root/close"};
}

TOUR_STOP(LevelWindow, LevelPropertyController) {
    OpenLevelsOnTour(tour, {.pastLevel = 1042, .has = "201,12000#12,600"});
    tour.Tap("Prop1");
    tour.leftBy = {"Root/close"};
}

TOUR_STOP(LevelWindowUnlocking, LevelPropertyController) {
    OpenLevelsOnTour(tour, {.pastLevel = 1021});
    tour.settleSeconds = 1;
    tour.leftBy = {"Root/close"};
}

TOUR_STOP(LevelWindowHard, LevelPropertyController) {
    OpenLevelsOnTour(tour, {.pastLevel = 1032});
    // Picks a level below the player's progress by hand instead of keeping the one the window
    // chose itself.
    tour.Tap("Level1031");
    // Opens the explanation of the reward box, so that it is part of what the stop shows.
    tour.Tap("RewardIconGroup");
    tour.settleSeconds = 0.6f;
    tour.leftBy = {"Root/close"};
}

TOUR_STOP(LevelWindowMastered, LevelPropertyController) {
    OpenLevelsOnTour(tour, {.pastLevel = 2031});
    tour.Tap("Level2011");
    tour.leftBy = {"Root/close"};
}

TOUR_STOP(LevelWindowBoosts, LevelPropertyController) {
    OpenLevelsOnTour(tour, {});
    tour.Tap("TitleGroup/IconImage");
    // The notice lies over the level window, so it has to be left before the window's own close
    // button can be used.
    tour.leftBy = {"LevelPropertyBoostsNotice", "Root/close"};
}

TOUR_STOP(LevelWindowRebuild, LevelPropertyController) {
    OpenLevelsOnTour(tour, {});
    // Makes the same call as a tap on the coming soon entry, without having to scroll the strip to
    // it. The window must be open by then, which the helper sees to.
    LevelPropertyController::CanShowRebuildNode(true);
    tour.leftBy = {"RebuildButton"};
}

TOUR_STOP(LevelWindowTip, LevelPropertyTipBoxController) {
    OpenLevelsOnTour(tour, {});
    tour.Tap("Prop2");
}

TOUR_STOP(UpgradeCookers, LevelPropertyController) {
    OpenCookersOnTour(tour, "201,12000");
    tour.leftBy = {"Root/close"};
}

TOUR_STOP(UpgradeRunning, LevelPropertyController) {
    OpenCookersOnTour(tour, "201,300");
    // Stops with the upgrade still under way; UpgradeFinished takes the same step and then speeds
    // it up.
    tour.Tap("UpgradeButton");
    tour.leftBy = {"Root/close"};
}

TOUR_STOP(UpgradeDishes, LevelPropertyController) {
    OpenLevelsOnTour(tour, {.pastLevel = 1011, .has = "201,100"});
    tour.Tap("FoodToggle");
    tour.leftBy = {"Root/close"};
}

TOUR_STOP(UpgradeLocked, LevelPropertyController) {
    OpenLevelsOnTour(tour, {.pastLevel = 2011});
    tour.Tap("CookerToggle");
    tour.Tap("Item208");
    tour.leftBy = {"Root/close"};
}

TOUR_STOP(UpgradeLacksCoins, LevelPropertyBuyNoticeController) {
    OpenCookersOnTour(tour, "");
    // Set after the page is open and just before the tap, so that 60 coins are what the upgrade is
    // weighed against and the buy notice appears.
    UserDataMoudule::SetRes(ResourceId::Coin, 60);
    tour.Tap("UpgradeButton");
}

TOUR_STOP(UpgradeFinished, LevelPropertyUpgradeNoticeController) {
    OpenCookersOnTour(tour, "201,1000#101,10");
    tour.Tap("UpgradeButton");
    // SpeedButton belongs to an upgrade that is running, so the page needs a moment after the
    // first tap.
    tour.Wait(0.6f);
    tour.Tap("SpeedButton");
}

// Nothing leads a player to these three.
template <class Dialog>
static void OpenUpgradeDialogOnTour(Tour& tour, int level) {
    constexpr int Grill = 102;
    tour.Home({.pastLevel = 1041});
    // The level goes in before the models are made, because the dialog takes its price and details
    // from them.
    FCUpgradeManager::Instance().SetUpgradeItemLevel(1, Grill, level);
    auto grill = std::make_shared<UpgradeDetailModel>(std::make_shared<UpgradeShopItemModel>(1, Grill));
    // The coin price is the item's own at that level, while the 5 diamonds are just a figure to
    // show.
    grill->UseCoin = grill->TheItemModel->CostCoin;
    grill->UseDiamond = 5;
    UIManager::OpenWindow<Dialog>(Dialog::Path, UpgradeDialog::Data{grill});
}

// Starts from level 2, where the two stops below use an item still at level 0.
TOUR_STOP(UpgradeDetails, UpgradeUI3Controller) { OpenUpgradeDialogOnTour<UpgradeUI3Controller>(tour, 2); }

TOUR_STOP(UpgradePrice, UpgradeUI2Controller) { OpenUpgradeDialogOnTour<UpgradeUI2Controller>(tour, 0); }

TOUR_STOP(UpgradeByExperience, CookerLevelUpAtRestaurantUIController) {
    OpenUpgradeDialogOnTour<CookerLevelUpAtRestaurantUIController>(tour, 0);
}

}  // namespace home
