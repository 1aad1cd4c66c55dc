/*
 * Brings the game to chosen lines of several stories, to the story list and to the rating window.
 * The stories share TellStory, which starts one by its id and taps past a number of lines; the
 * other two stops open their windows by a direct call.
 */
#include "game/ui/tour.h"

#include "game/services/rate_us_model.h"
#include "game/services/rating/rate_us_controller.h"
#include "game/services/story/ui_story_controller.h"
#include "game/services/story/ui_story_list_controller.h"
#include "game/services/story_sub_system.h"

namespace services {

static void TellStory(Tour& tour, int storyId, int linesBefore) {
    tour.Home();
    StorySubSystem::Instance().DEBUG_StartStory(storyId);
    for (int line = 0; line < linesBefore; ++line) {
        // The story window ignores taps for the first 0.5 seconds of a line, so an earlier tap
        // would be lost.
        tour.Wait(0.6f);
        tour.Tap("MaskButton");
    }
    tour.leftBy = {"SkipButton"};
}

TOUR_STOP(StoryInTown, UIStoryController) { TellStory(tour, 10100101, 1); }
TOUR_STOP(StoryOfGuest, UIStoryController) { TellStory(tour, 10100201, 0); }
TOUR_STOP(StoryAtHarbour, UIStoryController) { TellStory(tour, 10910301, 2); }
TOUR_STOP(StoryAtFeast, UIStoryController) { TellStory(tour, 20220001, 1); }

TOUR_STOP(StoryList, UIStoryListController) {
    tour.Home({.pastLevel = 2021});
    UIStoryListController::Open();
}

TOUR_STOP(RateUs, RateUsController) {
    tour.Home();
    RateUsModel::Instance().PopUpRateUs();
}

}  // namespace services
