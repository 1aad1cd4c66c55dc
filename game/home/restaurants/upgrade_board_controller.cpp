/*
 * Switches a board between four marks, one for each state it knows, and writes the key progress.
 */
#include "game/home/restaurants/upgrade_board_controller.h"

namespace home {

void UpgradeBoardController::Init(RestaurantState state, int needkey, int haskey) {
    Refresh(state);
    // The text turns the order of the parameters round: needkey 5 and haskey 3 read "3/5".
    view.keyProgress->SetText(Format("{0}/{1}", haskey, needkey));
}

void UpgradeBoardController::Refresh(RestaurantState rstate) {
    view.key->SetActive(rstate == RestaurantState::Locked);
    view.upgrade->SetActive(rstate == RestaurantState::Unlocked);
    view.fresh->SetActive(rstate == RestaurantState::HasNewUnlockItem);
    view.star->SetActive(rstate == RestaurantState::All3Star);
}

}  // namespace home
