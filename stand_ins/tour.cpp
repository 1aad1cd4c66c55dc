/*
 * Opens a placard and a login sheet for the tour, without waiting for either.
 */
#include "game/ui/tour.h"

#include "stand_ins/ads.h"
#include "stand_ins/sheet.h"
#include "stand_ins/sign_in.h"

namespace stand_ins {

TOUR_STOP(StandInAd, Sheet) {
    tour.Home();
    DemoAds::ShowPlacard(AdKind::Rewarded, "DoubleCoinCooking");
    tour.leftBy = {"Choices/Skip"};
}

TOUR_STOP(StandInSheet, Sheet) {
    tour.Home();
    // Both temporaries may end with this line: the coroutine behind LogIn uses neither.
    DemoSocialNetwork(Signer()).LogIn({});
    tour.leftBy = {"Choices/Cancel"};
}

}  // namespace stand_ins
