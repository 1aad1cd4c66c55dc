/*
 * Stages three stops of the tour, one for each tab of the returning player's window. All share one
 * made-up save, prepared before the home screen is shown, and differ only in the tab tapped.
 */
#include "game/ui/tour.h"

#include "game/events/back_reward/return_ui_controller.h"
#include "game/home/daily/local_day.h"
#include "game/live/activity_entity.h"
#include "game/save/storage_common.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/ui/home_screen.h"

namespace events::back_reward {

// On his third day back, and three levels further.
static void OpenWelcome(Tour& tour, TextView tab) {
    tour.Home({.pastLevel = 2023, .before = [] {
                   GetStorage<StorageCommon>().InstalledAt = 1;
                   // Ten days away. This has to be set before the call below, which is made for
                   // its effect on the record, as its result is dropped.
                   GetStorage<StorageGlobal>().DailyBonus.LastLoginDay = LocalDay() - 10;
                   Welcome().IsActivityOpened();
                   StorageBackReward& record = BackRewardModel::Storage();
                   record.AutoOpenDay = ActivityEntity::Today();
                   // Changed relative to what the record holds by then, so the player seems to
                   // have moved on by three levels.
                   record.StartLevelIdx = record.StartLevelIdx - 3;
                   record.ConsecutiveLoginDays = 2;
                   for (int id : {1, 2}) record.ClaimedSiginInRewardStages.Add(id);
                   record.ClaimedHelpRewardStages.Add(1);
               }});
    // Taps wait until the home screen accepts clicks.
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("ReturnButton");
    tour.Tap(tab);
    tour.leftBy = {"ReturnUI(Clone)/Root/CloseButton"};
}

TOUR_STOP(WelcomeBack, ReturnUIController) { OpenWelcome(tour, "SignInToggle"); }

TOUR_STOP(WelcomeBackGoals, ReturnUIController) { OpenWelcome(tour, "HelpToggle"); }

TOUR_STOP(WelcomeBackBundle, ReturnUIController) { OpenWelcome(tour, "GiftBagToggle"); }

}  // namespace events::back_reward
