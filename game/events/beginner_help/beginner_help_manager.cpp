/*
 * Decides when a new player's gifts are open, which can be claimed, and hands them out. Progress
 * lives in the save and the gifts in the config tables, so each state is worked out when asked for
 * and nothing is cached. CheckIfCanOpen starts the clock on which the time left depends, so it has
 * to come before the other time calls.
 */
#include "game/events/beginner_help/beginner_help_manager.h"

#include "engine/base/record.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/utils/string_utils.h"
#include "game/events/beginner_help/cooking_fund_main_controller.h"
#include "game/framework/rewards.h"
#include "game/live/activity_entity.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/product_kinds.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::beginner_help {

using enum BeginnerHelpClaimRewardState;

// A reference into the save, so writing through it changes the record itself.
static StorageBeginnerHelp& HelpRecord() { return GetStorage<StorageGlobal>().BeginnerHelp; }

static const List<TableBeginnerHelp>& HelpRows() { return GameConfigManager::Instance().BeginnerHelpConfigs; }

static int HelpSetting(TextView key) { return GlobalConfigManager::Instance().GetGlobalNumberConfig(key); }

List<UIItemData> BeginnerHelpStateModel::Rewards() const {
    return StringUtils::StringToAwards(BeginnerHelpConfig.itemlist);
}

bool BeginnerHelpManager::CheckIfCanOpen() {
    if (!CommonUtils::IsLevelBehind(HelpSetting(GlobalNumberConfigKey::beginnerhelp_unlocklevel))) return false;
    // A start time of 0 means not started. It is set only once, so later calls don't prolong the
    // offer.
    if (HelpRecord().StartTime == 0) HelpRecord().StartTime = ActivityEntity::ServerTime();
    // Open while there is time left and at least one gift is unclaimed, whether or not its level
    // has been reached.
    return GetBeginnerHelpLeftTime() > 0 && std::ranges::any_of(HelpRows(), [](const TableBeginnerHelp& row) {
               return !HelpRecord().ClaimedRewardStages.Contains(row.id);
           });
}

bool BeginnerHelpManager::CheckIfCanShowBeginnerHelpPopup() {
    // CheckIfCanOpen goes first because it also starts the clock; it must run even if the popup
    // has been shown.
    if (!CheckIfCanOpen() || HelpRecord().IsOpenedPopup) return false;
    HelpRecord().IsOpenedPopup = true;
    CookingFundMainController::Open();
    return true;
}

uint64_t BeginnerHelpManager::GetBeginnerHelpLeftTime() const {
    // The setting is in hours and is turned into milliseconds: a setting of 48 ends the offer 48 *
    // HourMs after the start.
    return ActivityEntity::TimeUntil(HelpRecord().StartTime +
                                     HelpSetting(GlobalNumberConfigKey::beginnerhelp_duration) * HourMs);
}

Text BeginnerHelpManager::GetBeginnerHelpLeftTimeString() const {
    uint64_t left = GetBeginnerHelpLeftTime();
    return left == 0 ? Text("") : CommonUtils::FormatLongToTimeStr(left, false);
}

BeginnerHelpClaimRewardState BeginnerHelpManager::GetClaimRewardState(const TableBeginnerHelp& row) const {
    // The level is tested before the claim, so a row whose level isn't behind the player is
    // CanntClaim whatever the record says.
    if (!CommonUtils::IsLevelBehind(row.level_id)) return CanntClaim;
    return HelpRecord().ClaimedRewardStages.Contains(row.id) ? Claimed : CanClaim;
}

List<BeginnerHelpStateModel> BeginnerHelpManager::GetBeginnerHelpStateModels() const {
    List<BeginnerHelpStateModel> models;
    for (const TableBeginnerHelp& row : HelpRows()) models.push_back({row, GetClaimRewardState(row)});
    return models;
}

int BeginnerHelpManager::GetCanClaimRewardCount() const {
    return std::ranges::count_if(HelpRows(), [this](const auto& row) { return GetClaimRewardState(row) == CanClaim; });
}

int BeginnerHelpManager::GetCanClaimIndex() const {
    // The first in table order, which is also the order of the models, so the index fits both.
    for (int i = 0; i < HelpRows().size(); ++i)
        if (GetClaimRewardState(HelpRows()[i]) == CanClaim) return i;
    return -1;
}

void BeginnerHelpManager::OnClaimReward(const BeginnerHelpStateModel& model, Ref<Node> source) {
    const TableBeginnerHelp& row = model.BeginnerHelpConfig;
    // The state is worked out again instead of using model.State, which may be out of date, so a
    // second tap on the same gift gives nothing.
    if (GetClaimRewardState(row) != CanClaim) return;
    // Recorded before anything is granted or announced, so listeners already find the gift
    // claimed.
    HelpRecord().ClaimedRewardStages.Add(row.id);
    RewardSet rewards = RewardSetOf(row.itemlist);
    for (auto [id, count] : rewards)
        CommonUtils::AddReward(id, count, {ItemChangeReason::Newchef, ToText(row.id)}, !model.IsFinalGift());

    auto tell = [] { EventDispatcher::Instance().DispatchEvent(EventEnum::ClaimBeginnerHelpRewards); };
    // The final gift passes tell on to the reward window instead of calling it here; other gifts
    // announce the claim at once.
    if (model.IsFinalGift())
        return CommonGetRewardController::Open(rewards, RewardSource::CookingFundMainController, {}, true, tell);
    // Only gems fly to the bar; with none in the gift this step is skipped.
    if (int gems = rewards.Get(ResourceId::Gem))
        ResUtil::FlyToResBar(ResHostUI::BeginnerHelp, ResourceId::Gem, gems, source);
    tell();
}

// Start time, claimed ids and the popup flag share this record, so they are cleared together.
void BeginnerHelpManager::ResetBeginnerHelp() { ClearSaved(HelpRecord()); }

}  // namespace events::beginner_help
