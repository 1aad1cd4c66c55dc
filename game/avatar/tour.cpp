/*
 * Registers tour stops that show the wardrobe and the figure-making window, each in a fixed
 * condition. Two helpers do the shared work: one starts from a home state, sets the gender in the
 * save and taps its way through the wardrobe, the other opens the creation window and turns its
 * pages. Both leave in leftBy the buttons that are still to be tapped.
 */
#include "game/ui/tour.h"

#include "game/avatar/creation/create_role_ui_controller.h"
#include "game/avatar/creation/create_role_ui_model.h"
#include "game/avatar/dress/dress_ui_controller.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace avatar {

static void EnterWardrobeOnTour(Tour& tour, RoleManager::RoleGender gender, std::initializer_list<TextView> taps) {
    tour.Home({.pastLevel = 1043, .has = "201,12280#101,310"});
    GetStorage<StorageGlobal>().Role.Gender = int(gender);
    tour.Wait(3);
    tour.Tap("PersonalBg");
    // The paths are tapped in the order given, with a pause after each; an empty list shows the
    // wardrobe as it first opens.
    for (TextView path : taps) tour.Tap(path), tour.Wait(1.1f);
    tour.leftBy = {"Root/CloseButton"};
}

TOUR_STOP(Wardrobe, DressUIController) { EnterWardrobeOnTour(tour, RoleManager::RoleGender::male, {}); }

TOUR_STOP(WardrobeClothes, DressUIController) {
    EnterWardrobeOnTour(tour, RoleManager::RoleGender::femal, {"FittingToogle", "ClothToogle"});
    tour.settleSeconds = 3.1f;  // until she waves
}

TOUR_STOP(WardrobeHats, DressUIController) {
    EnterWardrobeOnTour(tour, RoleManager::RoleGender::femal, {"2003", "FittingToogle", "HeadDecoToogle"});
}

TOUR_STOP(WardrobeHair, DressUIController) {
    EnterWardrobeOnTour(tour, RoleManager::RoleGender::femal, {"2002", "HairStyleToogle", "203"});
}

TOUR_STOP(WardrobeFace, DressUIController) {
    EnterWardrobeOnTour(tour, RoleManager::RoleGender::male, {"FaceToogleLeft", "104", "BeardToogle", "10702"});
}

static void MakeFigureOnTour(Tour& tour, int pagesTurned) {
    tour.Home();
    CreateRoleUIModel::Instance().OpenWindow({});
    tour.leftBy = {"__SelectSex/NextButton", "__RightUI/NextButton", "__SelectName/RandomButton", "FinishButton"};
    // Each page turned uses up the front button. With pagesTurned = 2 both NextButtons are tapped,
    // and leftBy keeps RandomButton and FinishButton. The count must not exceed the four buttons
    // listed.
    for (int page = 0; page < pagesTurned; ++page) {
        tour.Tap(tour.leftBy.front());
        tour.leftBy.RemoveAt(0);
    }
}

TOUR_STOP(CreateRoleGender, CreateRoleUIController) { MakeFigureOnTour(tour, 0); }
TOUR_STOP(CreateRoleLook, CreateRoleUIController) { MakeFigureOnTour(tour, 1); }
TOUR_STOP(CreateRoleName, CreateRoleUIController) { MakeFigureOnTour(tour, 2); }

}  // namespace avatar
