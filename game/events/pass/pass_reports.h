// What analytics are told of the pass.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/pass/battle_pass_activity_model.h"

namespace events::pass {

// The other reports go through here, so each carries the id of the pass that runs when it is sent.
inline void ReportOfPass(CommonOpsEventAction action, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::CookingPass, action, Pass().ActivityId, args);
}

inline void ReportEntryShown() { ReportOfPass(CommonOpsEventAction::ShowEntry); }
inline void ReportNoticeAccepted() { ReportOfPass(CommonOpsEventAction::Play); }
inline void ReportLevelShown(int level) { ReportOfPass(CommonOpsEventAction::Progress, {ToText(level)}); }
inline void ReportProductBought(const Text& productId) { ReportOfPass(CommonOpsEventAction::Purchase, {productId}); }

// Shares the Purchase action with ReportProductBought and differs by its arguments: going from 4
// to 7 for 30 gems sends 4, 7 and 30, where a product sends one id.
inline void ReportLevelsBought(int from, int to, int gems) {
    ReportOfPass(CommonOpsEventAction::Purchase, {ToText(from), ToText(to), ToText(gems)});
}

// Free and Normal rewards are told by their reward text, a paid stage by its number.
inline void ReportClaim(const BattlePassRewardModel& reward) {
    bool isByText = reward.IsFree || reward.RewardType() == BattlePassRewardType::Normal;
    ReportOfPass(CommonOpsEventAction::Reward,
                 {isByText ? reward.Rewards() : ToText(reward.LevelConfig.ActivityAreaStageId)});
}

}  // namespace events::pass
