// What analytics are told of the spring day, the summer day and their tickets.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/net/messages/item_changes.h"

namespace events::season_day {

inline void ReportTicketsSpent(int count, int left, const ItemChangeReasonArgs& args) {
    BiUtil::SendItemChangeEvent(Item::Ticket, -count, left, args);
}

// Analytics know them under the name of endless lives.
inline void ReportUnlimitedTickets(int64_t seconds, int64_t secondsLeft, const ItemChangeReasonArgs& args) {
    BiUtil::SendItemChangeEvent(Item::EnergyInfinite, seconds, secondsLeft, args);
}

inline void ReportLevelEntered(int levelId) {
    BiUtil::SendGameEvent(GameEventType::GameEventLevelEntryPlay, ToText(levelId));
    GameBIManager::Instance().EnterLevel(levelId, false);
}

// Analytics know the spring day by the name of an earlier event, and hear of it in two ways.
inline void ReportOfSpring(OpsEventAction action, CommonOpsEventAction commonAction, const Text& activityId) {
    BiUtil::SendOpsEvent(OpsEventType::Xmas20191, action, activityId);
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::Xmas20191, commonAction, activityId, {});
}

inline void ReportSpringEntryShown(const Text& activityId) {
    ReportOfSpring(OpsEventAction::ShowIcon, CommonOpsEventAction::ShowEntry, activityId);
}

inline void ReportSpringOpened(const Text& activityId) {
    ReportOfSpring(OpsEventAction::PopMain, CommonOpsEventAction::Play, activityId);
}

inline void ReportSpringNoticeAccepted(const Text& activityId) {
    ReportOfSpring(OpsEventAction::PopLevelEntry, CommonOpsEventAction::ShowEntry, activityId);
}

inline void ReportSpringAnnounced(const Text& activityId) {
    BiUtil::SendOpsEvent(OpsEventType::Xmas20191, OpsEventAction::PopEventPromotion, activityId, {}, {},
                         /*isAuto=*/true);
}

inline void ReportSpringBuildingGiven(const Text& activityId, int itemId) {
    BiUtil::SendOpsEvent(OpsEventType::Xmas20191, OpsEventAction::ClaimReward, activityId, ToText(itemId));
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::Xmas20191, CommonOpsEventAction::Reward, activityId,
                               {ToText(itemId)});
}

inline void ReportOfSummer(CommonOpsEventAction action, const Text& activityId, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::Summer, action, activityId, args);
}

}  // namespace events::season_day
