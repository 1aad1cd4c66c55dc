// What analytics are told of the kitchen's upgrades.
#pragma once

#include "game/rooms.h"

namespace progress {

class UpgradeShopItemModel;

// It has risen by experience, or by gems in place of that.
void ReportKitchenUpgrade(const UpgradeShopItemModel& item);
void ReportSpeedUpForGems(const UpgradeShopItemModel& item, int secondsLeft, int gems);
void ReportSpeedUpVideoTapped();
void ReportSpeedUpByVideo(const UpgradeShopItemModel& item, int secondsLeft, bool isFinished);

}  // namespace progress
