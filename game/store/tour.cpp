#include "game/ui/tour.h"

#include "game/store/buy_defeated_notice_controller.h"
#include "game/store/buy_prop_notice_controller.h"

namespace store {

TOUR_STOP(BuyBoost, BuyPropNoticeController) {
    tour.Home({.pastLevel = 1053, .has = "101,50"});
    BuyPropNoticeController::Open(BoostTypeEnum::SupperCook, {}, false);
}

TOUR_STOP(StoreUnavailable, BuyDefeatedNoticeController) {
    tour.Home({.pastLevel = 1053});
    BuyDefeatedNoticeController::Open();
}

}  // namespace store
