/*
 * Keeps a player's progress through the sign-in days and grants the one that is due. Init reads
 * the table once and works out each day's state from the save; IsOpen, IsRealOpen and Claim run it
 * first, because CanClaim and DueDay only read the states it left. Claim writes the save and then
 * grants either items or buildings.
 */
#include "game/home/daily/beginner_sign_in_model.h"

#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_manager.h"
#include "game/config/table_manager.h"
#include "game/core/utils/string_utils.h"
#include "game/deco/deco_manager.h"
#include "game/framework/rewards.h"
#include "game/home/daily/local_day.h"
#include "game/home/daily/old_user_reward_model.h"
#include "game/home/daily/ui_beginner_sign_in_controller.h"
#include "game/net/messages/item_changes.h"
#include "game/save/deco/storage_decoration.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace home {

using SignInState = BeginnerSignInModel::BeginnerSignInRewardState;

StorageBeginnerSignIn& BeginnerSignInModel::Storage() const { return GetStorage<StorageGlobal>().BeginnerSignIn; }

void BeginnerSignInModel::Init() {
    // A Deco row gets no items: its present is the buildings that GrantBuildings hands out.
    auto rewardsOf = [](const TableBeginnerSignIn& row) {
        return row.type == int(RewardStyle::Deco) ? List<UIItemData>() : StringUtils::StringToAwards(row.itemlist);
    };
    if (SignInUIModels.empty())
        for (const TableBeginnerSignIn& row : TableManager::Instance().GetTable<TableBeginnerSignIn>())
            SignInUIModels.push_back({row, SignInUIModels.size(), rewardsOf(row)});
    // Runs on each call, unlike the reading of the table, since states change with the date and
    // the save.
    for (BeginnerSignInUIModel& day : SignInUIModels) day.RewardState = GetRewardState(day.Config, day.Day);
}

// TotalLoginDays grows only with a claim. After two claims it is 2, so the third row, whose Day is
// 2, falls due once the date has passed LastLoginDay; until then it is CanntClaim. DayOfPresent
// may correct a noted day that lies ahead, so asking can write to the save.
SignInState BeginnerSignInModel::GetRewardState(const TableBeginnerSignIn& config, int day) const {
    StorageBeginnerSignIn& record = Storage();
    if (record.ClaimedSiginInRewardStages.Contains(config.id)) return SignInState::Claimed;
    bool isDue = DayOfPresent(record.LastLoginDay) < LocalDay() && record.TotalLoginDays >= day;
    return isDue ? SignInState::CanClaim : SignInState::CanntClaim;
}

bool BeginnerSignInModel::IsPassedLevel() const {
    return CommonUtils::IsLevelBehind(
        GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::beginner_sign_in_level));
}

// Counts days that are not due yet as well; DueDay tells whether one can be taken now.
bool BeginnerSignInModel::CanClaim() const {
    return std::ranges::any_of(SignInUIModels, [](const auto& day) { return day.RewardState != SignInState::Claimed; });
}

bool BeginnerSignInModel::IsOpen() {
    Init();
    return Storage().IsOpened && IsPassedLevel() && CanClaim();
}

bool BeginnerSignInModel::IsRealOpen() { return IsOpen() && DueDay(); }

// Points into SignInUIModels, so Claim can change the state in place.
BeginnerSignInModel::BeginnerSignInUIModel* BeginnerSignInModel::DueDay() {
    BeginnerSignInUIModel* last = nullptr;
    for (BeginnerSignInUIModel& day : SignInUIModels)
        if (day.RewardState == SignInState::CanClaim) last = &day;
    return last;
}

bool BeginnerSignInModel::TryAutoOpen() {
    if (!IsRealOpen()) return false;
    UIBeginnerSignInController::Open();
    return true;
}

void BeginnerSignInModel::SaveLoginDays() {
    Storage().LastLoginDay = LocalDay();
    Storage().TotalLoginDays = Storage().TotalLoginDays + 1;
}

void BeginnerSignInModel::Claim() {
    UIBeginnerSignInController::Close();
    Init();  // the clock may have been set back under the open window
    BeginnerSignInUIModel* day = DueDay();
    // Closing the window comes through here too, and with nothing due it ends without counting a
    // login.
    if (!day) return;
    SaveLoginDays();
    Storage().ClaimedSiginInRewardStages.Add(day->Config.id);
    day->RewardState = SignInState::Claimed;
    if (day->Is(RewardStyle::Deco)) return GrantBuildings();

    for (UIItemData reward : day->RewardList)
        CommonUtils::AddReward(reward.id, reward.count,
                               {ItemChangeReason::BeginnerSignInReward, ToText(day->Config.id)}, false);
    CommonGetRewardController::Open(day->RewardList);
}

// One whose place isn't built yet waits there for the player.
void BeginnerSignInModel::GrantBuildings() {
    // DailyBonusModel reads this to stay silent for the rest of the day on which the buildings
    // were given.
    Storage().ClaimLastDay = LocalDay();
    List<int> built;
    for (Ref<DecoItem> item : OldUserRewardModel::Buildings()) {
        if (!item->Node->IsOwned()) {
            // Checked first so that an item already unlocked in advance is not added twice.
            if (!item->IsAdvanceUnlock()) item->Node->Area().Data.Storage().AdvanceUnlockItems.Add(item->Id);
        } else if (!item->IsOwned()) {
            OldUserRewardModel::Build(*item);
            built.push_back(item->Id);
        }
    }
    DecoManager::Current()->CurrentWorld->FocusOnModelRewardItems(built, DecoWorld::CAMERA_ACTIVITY_PREVIEW);
}

void BeginnerSignInModel::Reset() {
    StorageBeginnerSignIn& record = Storage();
    record.ClaimLastDay = 0;
    record.LastLoginDay = 0;
    record.TotalLoginDays = 0;
    // SignInUIModels still holds the old states until the next Init.
    record.ClaimedSiginInRewardStages.Clear();
    record.IsOpened = false;
}

}  // namespace home
