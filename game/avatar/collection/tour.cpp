/*
 * Registers the tour's stops for the gachapon, its prize list, the collection, one model's popup
 * and the reward preview. The helpers build on each other: the first prepares the player and opens
 * the machine, the second goes on from there to the collection, and each stop adds the last taps
 * that its own window needs.
 */
#include "game/ui/tour.h"

#include "game/avatar/collection/food_model_utils.h"
#include "game/avatar/collection/gachapon_controller.h"
#include "game/avatar/collection/ui_award_details_controller.h"
#include "game/avatar/collection/ui_food_model_controller.h"
#include "game/framework/user_data_moudule.h"

namespace avatar {

static void GoToGachaponOnTour(Tour& tour) {
    tour.Home({.pastLevel = 2033, .has = "801,240"});
    UserDataMoudule::AddRes(ResourceId::ModelPiece, 130, {});
    for (int modelId : {10101, 10102, 10104, 10105, 10107, 10109}) FoodModelUtils::AddModel(101, modelId, 1);
    // Clears the models just added from the list of those waiting for their reveal, so that the
    // collection opens without playing it.
    FoodModelUtils::FlushWaitAnimModel(101);
    tour.Wait(3);
    tour.Tap("GachaButton/ButtonBg");
}

static void GoToCollectionOnTour(Tour& tour) {
    GoToGachaponOnTour(tour);
    tour.Tap("FoodModelButton");
}

TOUR_STOP(Gachapon, GachaponController) {
    GoToGachaponOnTour(tour);
    tour.leftBy = {"BackButton"};
}

TOUR_STOP(GachaponPrizes, UIAwardDetailsController) {
    GoToGachaponOnTour(tour);
    tour.Tap("HelpButton");
}

TOUR_STOP(FoodModels, UIFoodModelController) {
    GoToCollectionOnTour(tour);
    tour.leftBy = {"BackButton"};
}

TOUR_STOP(FoodModelDetails, UIAwardDetailsPopupController) {
    GoToCollectionOnTour(tour);
    // Gives the collection a moment to open before something inside it is tapped.
    tour.Wait(1);
    tour.Tap("Model10/FG");
    tour.leftBy = {"Root/close"};
}

TOUR_STOP(FoodModelReward, UIFoodModelPreviewBuildingController) {
    GoToCollectionOnTour(tour);
    tour.Wait(1);
    tour.Tap("PreviewBtn");
}

}  // namespace avatar
