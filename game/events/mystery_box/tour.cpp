/*
 * Drives the game to the windows of the mystery box, one stop for each. A stop names the window it
 * expects, seeds the event through WithWins, and loads the home screen or a level. It then reaches
 * the window by a tap, through the pause, or by opening it directly. The seeding has to be handed
 * to Home or Level, since the windows read the run of wins from the box's stored data.
 */
#include "game/ui/tour.h"

#include "game/events/mystery_box/mystery_box_spare_windows.h"
#include "game/events/shared/level_tour.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"

namespace events::mystery_box {

constexpr float UntilTheBoxIsOpen = 2.2f;

// The lambda runs after this function has returned, so it keeps its own copy of the count.
static TourPlayer WithWins(int wins) {
    return {.pastLevel = PastAllEventConditions, .before = [=] {
                ListEvent(EActivityType::OPS_EVENT_TYPE_MYSTERY_BOX);
                Box().GetStorageActivityData().WinLevelContinuousAmount = wins;
                // Fixes the boost, so that a stop shows the same picture whatever the storage held
                // before.
                Box().GetStorageActivityData().ActivedBoostId = int(BoostTypeEnum::InstantCook);
            }};
}

TOUR_STOP(MysteryBox, MysteryBoxUIController) {
    tour.Home(WithWins(2));
    // The button is tapped only once the home screen takes clicks.
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("MysteryBoxButton(Clone)");
}

TOUR_STOP(MysteryBoxOpens, MysteryBoxUIController) {
    tour.Home(WithWins(3));
    MysteryBoxUIController::Open(true);
    // The opening takes time to play, so the stop settles for 2.2 seconds.
    tour.settleSeconds = UntilTheBoxIsOpen;
}

TOUR_STOP(MysteryBoxOnTheLevelWindow, LevelPropertyController) {
    tour.Home(WithWins(2));
    OpenLevelWindow(tour);
}

TOUR_STOP(MysteryBoxWarning, MysteryBoxWarningUIController) {
    tour.Level(LevelWithEvents, WithWins(4));
    TapExitInPause(tour);
}

TOUR_STOP(MysteryBoxDisabledWarning, MysteryBoxDisabledWarningController) {
    tour.Level(LevelWithEvents, WithWins(1));
    // Opened directly, without a lost level behind it, so the warning is given the toured level
    // and no follow-up actions.
    OpenOfBox<MysteryBoxDisabledWarningController>("MysteryBoxDisabledWarning", FailWarning{.level = &LevelOnTour()});
}

TOUR_STOP(MysteryBoxNotice, MysteryBoxNoticeController) {
    tour.Home(WithWins(0));
    MysteryBoxNoticeController::CheckActivityNoticePop();
}

TOUR_STOP(MysteryBoxDescription, MysteryBoxActivityDescriptionController) {
    tour.Home(WithWins(1));
    OpenOfBox<MysteryBoxActivityDescriptionController>("MysteryBoxActivityDescription");
    tour.Tap("__BoxBubble");
    tour.leftBy = {"Root/CloseButton"};
}

TOUR_STOP(MysteryBoxHelp, MysteryBoxHelpController) {
    tour.Home(WithWins(1));
    OpenOfBox<MysteryBoxHelpController>("MysteryBoxHelp");
}

TOUR_STOP(MysteryBoxReward, MysteryBoxGetBuffRewardController) {
    tour.Home(WithWins(3));
    OpenOfBox<MysteryBoxGetBuffRewardController>("MysteryBoxGetBuffReward");
    tour.settleSeconds = UntilTheBoxIsOpen;
}

}  // namespace events::mystery_box
