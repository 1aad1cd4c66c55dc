// Popups that could be stages of the sequence (ui/popup_manager.h), and have no place in it. Those that answer with a
// flag tell whether a window has opened.
#pragma once

#include "game/ui/popup_manager.h"

namespace home::HomeStages {

PopResult CheckAutoOpenFBLike();
PopResult CheckOpenFBLikeReward();
PopResult CheckFBLogin();

bool CheckNewChef();
// The special offers that could open by themselves count as shown today.
void saveSaleBagLastPopTime();

// Only raises the events that ask for that level's window.
void AutoOpenLevelStartUI(int levelid);

}  // namespace home::HomeStages
