/*
 * Defines the tour's stops at the race's windows. A stop prepares a player and then either taps
 * its way to the window, as a player would, or opens it directly when no button leads there.
 * Nearly all of them start from InMidRace, so the same scores stand behind what they show.
 */
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/events/race/windows/race_main_window.h"
#include "game/events/race/windows/race_spares.h"
#include "game/events/shared/level_tour.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"

namespace events::race {

// In second place, with two boxes behind him.
static TourPlayer InMidRace() {
    return {.pastLevel = PastAllEventConditions, .before = [] {
                ListEvent(EActivityType::OPS_EVENT_TYPE_EXPRESS_COMPETE);
                Race().LookAtTrack();
                Race().AddPlayerScore(340);
                // The rewards for the 340 points are claimed here, so the track finds none due.
                // Otherwise it would play its boxes open and hold the touch lock meanwhile.
                Race().GetScoreReward();
                Race().AddEnterGameTimes(LevelWithEvents);
                auto& record = Race().GetExpressCompete2021Storage();
                // True means seen, whatever the names suggest. With the rules marked as seen, a
                // tap on the race's button leads straight to the track.
                record.IsFirstOpenHelp = record.IsFirstOpenNotice = true;
                // The robots are numbered from 1 and their scores are not sorted. With the
                // player's 340 the order is 410, 340, 250, 150, 60, which puts him second.
                for (int lane = 1; uint64_t score : {410, 150, 60, 250}) Race().SetRobotScore(lane++, score);
            }};
}

static void OpenTrack(Tour& tour) {
    tour.Home(InMidRace());
    // The button is tapped only once the home screen takes clicks.
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("ExpressCompeteButton(Clone)");
}

template <class Window>
static void OpenSpare(Tour& tour, TextView name, const UIWindowData& data = {}) {
    tour.Home(InMidRace());
    OpenOfRace<Window>(name, data);
}

TOUR_STOP(Race, ExpressCompeteRankingListMainUIController) {
    OpenTrack(tour);
    tour.leftBy = {"ButtonGroup/CloseButton"};
}

TOUR_STOP(RaceHelp, ExpressCompeteHelpController) {
    OpenTrack(tour);
    // Goes through the track, whose help button closes it before the rules open.
    tour.Tap("HelpButton");
}

TOUR_STOP(TipOfRace, ExpressCompeteTipsController) {
    OpenTrack(tour);
    tour.Tap("GiftCell4");
}

TOUR_STOP(RaceNotice, ExpressCompeteNoticeController) {
    // Only lists the race. InMidRace would not do here, because it marks the announcement as seen.
    tour.Home({.pastLevel = PastAllEventConditions,
               .before = [] { ListEvent(EActivityType::OPS_EVENT_TYPE_EXPRESS_COMPETE); },
               .meetsIt = true});
}

TOUR_STOP(RaceOnWin, LevelWinUIController) {
    tour.Level(LevelWithEvents, InMidRace());
    // Replaces the whole list, so the race is its only entry.
    EventButtons::Instance().InGameActivityButtonList = {Race().ActivityType};
    WinAtOnce();
    // The badge waits 0.8 seconds and grows for 0.7, which makes 1.5, so two seconds let it come
    // to rest.
    tour.settleSeconds = 2;
    tour.leftBy = {"Button/UpgradeButton"};
}

TOUR_STOP(RaceWarning, ExpressCompeteCandyDiscontinueWarningController) {
    tour.Level(LevelWithEvents, InMidRace());
    // Open refuses unless the race is open, so the player has to be prepared first.
    ExpressCompeteCandyDiscontinueWarningController::Open({.level = &LevelOnTour()});
}

TOUR_STOP(RaceSecondNotice, ExpressCompeteIllustratetUIController) {
    tour.Home(InMidRace());
    ExpressCompete2021ActivityController::OpenNoticeUI();
}

TOUR_STOP(RaceStart, ExpressCompeteStartUIController) {
    OpenSpare<ExpressCompeteStartUIController>(tour, "ExpressCompeteStartUI");
}

TOUR_STOP(RacePoster, ExpressCompeteGuideUIController) {
    OpenSpare<ExpressCompeteGuideUIController>(tour, "ExpressCompeteGuideUI");
}

TOUR_STOP(RaceReward, ExpressCompeteGetRewardController) {
    // Sample items. The window displays what it is opened with, so nothing has to be won for this
    // stop.
    OpenSpare<ExpressCompeteGetRewardController>(tour, "ExpressCompeteGetReward",
                                                 List<UIItemData>{{ResourceId::Gem, 40}, {ResourceId::Coin, 2000}});
}

}  // namespace events::race
