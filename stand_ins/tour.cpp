#include "game/ui/tour.h"

#include "stand_ins/sheet.h"
#include "stand_ins/sign_in.h"

namespace stand_ins {

TOUR_STOP(StandInSheet, Sheet) {
    tour.Home();
    DemoSocialNetwork(Signer()).LogIn({});
    tour.leftBy = {"Choices/Cancel"};
}

}  // namespace stand_ins
