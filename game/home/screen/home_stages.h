// The stages of the popups (ui/popup_manager.h) whose rules are the home's own.
#pragma once

#include "game/ui/popup_manager.h"

namespace home::HomeStages {

// What the box of a won level held flies from the Play button to the bars.
PopResult FlyLevelCompletedRewards(const HomeArrival&);
// The upgrades of the level that was lost, if the player has asked for them.
PopResult CheckIfCanAutoOpenCookingStart(const HomeArrival& arrival);
// A present after days away, once in each version of the game.
PopResult checkUserReturn(const HomeArrival&);
PopResult checkFacebookBindReward(const HomeArrival&);
// The announcement of an update, and its button.
PopResult CheckNewEvent(const HomeArrival&);
// Tells the buttons of mail, daily bonus and update what the stages would: not on every way home do they run.
void AnnounceWhatWaits();
// Two repairs, which pay: they grant the keys that an area lacks when all are won, and unlock the restaurant of the
// first world's last area.
PopResult checkKeyMissing(const HomeArrival&);
PopResult CheckMapUnlock(const HomeArrival&);
PopResult CheckAutoNewWorldNotice(const HomeArrival& arrival);
PopResult CheckUnlock109AreaStory(const HomeArrival&);
PopResult CheckWorld2Guide(const HomeArrival& arrival);

// The first world is finished, and the second still locked.
bool IsBetweenWorlds();

}  // namespace home::HomeStages
