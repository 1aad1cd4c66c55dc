/*
 * Brings each window of the combo master up on a tour, with a known number of spoons. A stop
 * begins at home or in a level, then opens its window directly or gets to it as a player would, by
 * tapping or winning. WithSpoons prepares the event and its stored count.
 */
#include "game/cooking/level/combo_manager.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/events/combo_master/combo_master_reward_controller.h"
#include "game/events/shared/level_tour.h"
#include "game/live/activity_type.h"

namespace events::combo_master {

static TourPlayer WithSpoons(uint32_t spoons) {
    // Captured by value, as the function runs after WithSpoons has returned.
    return {.pastLevel = PastAllEventConditions, .before = [spoons] {
                ListEvent(EActivityType::OPS_EVENT_TYPE_COMBO_MASTER);
                Master().GetStorageActivityData().SpoonCount = spoons;
            }};
}

static void MakeComboOnTour(Tour& tour, uint32_t spoons) {
    tour.Level(LevelWithEvents, WithSpoons(spoons));
    // Exactly the target, the least that counts as reached. It can be set only once the level is
    // there.
    LevelOnTour().ComboMgr->MaxComboRecord = Master().GetTargetComboCount(LevelWithEvents);
}

TOUR_STOP(Combo, ComboMasterProgressDescriptionController) {
    tour.Home(WithSpoons(2));
    ComboMasterProgressDescriptionController::Open();
    tour.Tap("__percentFlagImage2/__BackgroundButton");
}

TOUR_STOP(ComboHelp, ComboMasterHelpController) {
    tour.Home(WithSpoons(0));
    ComboMasterProgressDescriptionController::Open();
    tour.Tap("HelpButton");
}

TOUR_STOP(ComboNotice, ComboMasterNoticeController) {
    tour.Home(WithSpoons(0));
    ComboMasterNoticeController::CheckActivityNoticePop();
}

TOUR_STOP(ComboWarning, ComboMasterDiscontinueWarningController) {
    MakeComboOnTour(tour, 0);
    TapExitInPause(tour);
}

TOUR_STOP(ComboSpoon, ComboMasterRewardController) {
    MakeComboOnTour(tour, 1);
    WinAtOnce();
}

TOUR_STOP(ComboChest, ComboMasterRewardController) {
    // Starts with 2 spoons, so the win makes 3 and should open a chest; ComboSpoon goes from 1 to
    // 2.
    MakeComboOnTour(tour, 2);
    WinAtOnce();
    tour.Find("__ClaimButton");
}

}  // namespace events::combo_master
