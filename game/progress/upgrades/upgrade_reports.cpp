/*
 * Turns what happened to an upgrade into analytics events, with the values as text in a fixed
 * order. ReportKitchenUpgrade sends the level the item has at the call, so it belongs after the
 * rise, while the speed-up reports get the seconds left from their caller.
 */
#include "game/progress/upgrades/upgrade_reports.h"

#include "game/analytics/bi_util.h"
#include "game/progress/upgrades/upgrade_shop_item_model.h"

namespace progress {

void ReportKitchenUpgrade(const UpgradeShopItemModel& item) {
    // The item's id goes first here and the restaurant second.
    BiUtil::SendGameEvent(GameEventType::GameEventUpgradeKitchen, ToText(item.ID), ToText(item.Mapid),
                          ToText(item.Level));
}

void ReportSpeedUpForGems(const UpgradeShopItemModel& item, int secondsLeft, int gems) {
    BiUtil::SendGameEvent(GameEventType::GameEventUpgradeInstantDiamond, ToText(item.Mapid),
                          ToText(item.StaticData->Type), ToText(secondsLeft), ToText(gems));
}

void ReportSpeedUpVideoTapped() { BiUtil::SendGameEvent(GameEventType::GameEventRewardVideoTap, "CookUpgradeSpeedUp"); }

void ReportSpeedUpByVideo(const UpgradeShopItemModel& item, int secondsLeft, bool isFinished) {
    BiUtil::SendGameEvent(GameEventType::GameEventUpgradeSpeedupAd, ToText(item.Mapid), ToText(item.StaticData->Type),
                          ToText(secondsLeft), isFinished ? "true" : "false");
}

}  // namespace progress
