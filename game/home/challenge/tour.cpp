/*
 * Prepares the tour's stops for challenges. Two of them share a helper that writes experience and
 * plays into the challenge state and then opens the level window, so they differ only in those
 * numbers; the third opens the challenge's own window.
 */
#include "game/ui/tour.h"

#include "game/home/challenge/infinite_level_ui_controller.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/extra_mode_manager.h"

namespace home {

static void OpenChallengeOnTour(Tour& tour, int experience, int plays) {
    tour.Home({.pastLevel = 2011});
    ExtraModeManager& challenges = ExtraModeManager::Instance();
    challenges.SetCurrentExp(1, experience, false);
    challenges.ResetTime();
    challenges.SetCurrentUsedTime(1, plays);
    CookingDataUtils::OpenCookingStart(1);
    tour.settleSeconds = 1.6f;
    tour.leftBy = {"Root/close"};
}

TOUR_STOP(Challenge, LevelPropertyController) { OpenChallengeOnTour(tour, 50, 1); }
TOUR_STOP(ChallengeMastered, LevelPropertyController) { OpenChallengeOnTour(tour, 1000, 3); }

TOUR_STOP(ChallengeAlone, InfiniteLevelUIController) {
    tour.Home({.pastLevel = 2011});
    // The level is drawn for id 1, and the same id goes along as its map.
    InfiniteLevelUIController::Open(ExtraModeManager::Instance().GetRandomLevel(1), 1);
}

}  // namespace home
