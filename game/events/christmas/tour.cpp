/*
 * Leads a tour to each Christmas window in turn. The stops all begin with MeetChristmas, which
 * lists both events for a home screen whose level is past the event conditions. The stops for the
 * tasks then set up progress through OpenTasks and reach their window by tapping, as a player
 * would, while the announcement needs no tap at all.
 */
#include "game/ui/tour.h"

#include "game/events/christmas/christmas_gift_controller.h"
#include "game/events/christmas/christmas_main_controller.h"
#include "game/events/christmas/christmas_notices.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"

namespace events::christmas {

static void MeetChristmas(Tour& tour, bool meetsIt = false) {
    tour.Home({.pastLevel = PastAllEventConditions,
               .before =
                   [] {
                       ListEvent(EActivityType::OPS_EVENT_TYPE_XMAS2022);
                       ListEvent(EActivityType::OPS_EVENT_TYPE_CHRISTMAS_BUNDLE);
                   },
               .meetsIt = meetsIt});
}

// One task is claimed, one done, and the third begun.
static void OpenTasks(Tour& tour) {
    MeetChristmas(tour);
    Christmas().SetCurrentTaskDone();
    Christmas().SetCurrentTaskDone();
    // Set after the two tasks above are done, so that the 14 counts for the third.
    Christmas().SetCurrentNumber(14);
    // Of the two finished tasks only number 1 is entered here, which leaves the second done but
    // unclaimed.
    Christmas().Storage().FinishTaskList.Add(1);
    // The tap must wait until the home screen accepts clicks.
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    // The engine adds "(Clone)" to the name of a node made from a prefab, here
    // Christmas2021Button.
    tour.Tap("Christmas2021Button(Clone)");
}

TOUR_STOP(ChristmasNotice, ChristmasNoticeController) { MeetChristmas(tour, true); }

TOUR_STOP(Christmas, ChristmasMainController) {
    OpenTasks(tour);
    tour.leftBy = {"Root/CloseButton"};
}

TOUR_STOP(ChristmasPreview, ChristmasPreviewController) {
    OpenTasks(tour);
    // This button belongs to the main window, so OpenTasks has to come first.
    tour.Tap("Root/PreviewButton");
}

TOUR_STOP(ChristmasGift, ChristmasGiftController) {
    MeetChristmas(tour);
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("ChristmasCarnivalButton(Clone)");
    tour.leftBy = {"Root/CloseButton"};
}

}  // namespace events::christmas
