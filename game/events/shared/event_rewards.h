// How events show and hand out items.
//
//     ShowRewards(view.prizes, StringUtils::StringToAwards(row.Rewards));
//     ClaimAndReturn(RewardSetOf(row.Rewards), {ItemChangeReason::FairReward}, &FairMainController::Open);
#pragma once

#include "engine/scene/node.h"
#include "game/analytics/item_change_reason_args.h"
#include "game/core/ui_item_data.h"
#include "game/store/product_kinds.h"
#include "game/ui/rewards/reward_rows.h"

namespace events {

List<UIItemData> ItemsOf(const RewardSet& rewards);

// The bars are not told: a reward window does that. Where the reason has no data1, it is each resource's name.
void Grant(const RewardSet& rewards, const ItemChangeReasonArgs& reason);

// For a window that has closed for a claim. Grants and shows the rewards; when they have flown to the home screen's
// bars and been counted there, `reopen` runs. Meanwhile nothing takes touches.
void ClaimAndReturn(const RewardSet& rewards, const ItemChangeReasonArgs& reason, Function<void()> reopen);
// The same for what has been granted already.
void ShowAndReturn(const RewardSet& rewards, Function<void()> reopen);

}  // namespace events
