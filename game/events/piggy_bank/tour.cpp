/*
 * Puts the piggy bank into chosen states and taps through to the window that each stop names. All
 * stops but the last go through OpenPiggy, which lists the event, plays wins into the model and
 * taps the home button. The last one lists four events and wins a level instead.
 */
#include "game/ui/tour.h"

#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/events/piggy_bank/piggy_bank_reward_controller.h"
#include "game/events/shared/level_tour.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"

namespace events::piggy_bank {

using enum EActivityType;

// Counts wins, not gems: it is how often AddDiamond is called for a bank that is to be full.
constexpr int UntilFull = 100;

static void OpenPiggy(Tour& tour, EActivityType kind, int broken, int wins) {
    // The numbers are captured by value, so the step still has them if it runs after OpenPiggy has
    // returned.
    tour.Home({.pastLevel = PastAllEventConditions, .before = [=] {
                   ListEvent(kind);
                   // Dereferenced at once, so the event has to be listed before this line.
                   PiggyBank& bank = *PiggyBank::Opened();
                   // With broken 1 and wins 100 it runs twice: the first bank gets 100 wins and is
                   // refreshed, the second gets 100 and stays. With broken 0 and wins 2 the single
                   // pass adds two wins.
                   for (int piggy = 0; piggy <= broken; ++piggy) {
                       for (int win = 0; win < (piggy < broken ? UntilFull : wins); ++win) bank.AddDiamond();
                       if (piggy < broken) bank.RereshPiggy();
                   }
                   bank.TryShowPiggyPopWhenFull();
               }});
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("PiggyBankButton(Clone)");
}

TOUR_STOP(PiggyFull, PiggyBankMainController) {
    OpenPiggy(tour, OPS_EVENT_TYPE_NEW_PIGGY_BANK, 1, UntilFull);
    tour.leftBy = {"Root/CloseButton"};
}

TOUR_STOP(PiggyOfSecondBank, PiggyBankMainController) {
    OpenPiggy(tour, OPS_EVENT_TYPE_PIGGY_BANK_2, 2, UntilFull);
    tour.leftBy = {"Root/CloseButton"};
}

TOUR_STOP(PiggyNotFull, PiggyBankLackOfResourcesNoticeController) {
    OpenPiggy(tour, OPS_EVENT_TYPE_NEW_PIGGY_BANK, 0, 2);
    tour.Tap("CanNotLevelUpFreeButton");
}

TOUR_STOP(PiggyHelp, PiggyBankHelpController) {
    // With no wins the single pass adds nothing, and the window opens on an untouched bank.
    OpenPiggy(tour, OPS_EVENT_TYPE_PIGGY_BANK_2, 0, 0);
    tour.Tap("PromptButton");
}

TOUR_STOP(PiggyBroken, PiggyBankRewardController) {
    OpenPiggy(tour, OPS_EVENT_TYPE_NEW_PIGGY_BANK, 0, UntilFull);
    tour.Tap("LevelUpFreeButton");
    tour.settleSeconds = 2;
}

TOUR_STOP(PiggyNext, PiggyBankRewardGetNewLevelController) {
    OpenPiggy(tour, OPS_EVENT_TYPE_PIGGY_BANK_2, 0, UntilFull);
    tour.Tap("LevelUpFreeButton");
    tour.Wait(2);
    tour.Tap("RewardButton");
    tour.stays = true;
}

TOUR_STOP(PiggyAmongOthersAfterAWin, LevelWinUIController) {
    tour.Home({.pastLevel = PastAllEventConditions, .before = [] {
                   for (EActivityType kind : {OPS_EVENT_TYPE_NEW_PIGGY_BANK, OPS_EVENT_TYPE_MAGIC_HAT,
                                              OPS_EVENT_TYPE_DAILY_LOGIN_MISSION, OPS_EVENT_TYPE_ROULETTE_DRAW_DIAMOND})
                       ListEvent(kind);
               }});
    tour.Tap("NextLevelButton/NextLevelButton");
    tour.Wait(1);
    tour.Tap("State1/PlayButton");
    WaitForKitchen(tour);
    WinAtOnce();
    tour.settleSeconds = 3;
}

}  // namespace events::piggy_bank
