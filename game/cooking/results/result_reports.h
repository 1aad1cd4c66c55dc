// What analytics hear from the windows at a level's end.
#pragma once

#include "game/ads/ad_logic_manager.h"

namespace cooking {

// Of the game's first level, when it was won at the first try.
void ReportFirstLevelWon(int levelId);
// Of the levels by which advertisers judge a player.
void ReportMilestoneWon(int levelId);
// The steps of a newcomer's way that end with leaving a won level.
void ReportWinLeft(int levelId);
void ReportWayHome();
void ReportVideoTap(VideoPosition placement);

}  // namespace cooking
