/*
 * Offers a configured list of buildings to a player past one level and gives them past a second.
 * What is left to claim is worked out anew from the buildings themselves, so owning them ends the
 * offer. Buildings and Build are static because the welcome week's last day hands out the same
 * list through them.
 */
#include "game/home/daily/old_user_reward_model.h"

#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_manager.h"
#include "game/core/utils/string_utils.h"
#include "game/deco/deco_manager.h"
#include "game/framework/audio_logic_manager.h"
#include "game/home/daily/daily_reports.h"
#include "game/home/daily/ui_welfare_controller.h"

namespace home {

int OldUserRewardModel::UnlockLevel() {
    return GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::old_user_unlock_level);
}

int OldUserRewardModel::RewardUnlockLevel() {
    return GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::old_user_reward_level);
}

List<int> OldUserRewardModel::BuildingList() {
    return StringUtils::ParseToIntList(
        GlobalConfigManager::Instance().GetGlobalStringConfig(GlobalStringConfigKey::old_user_reward));
}

List<Ref<DecoItem>> OldUserRewardModel::Buildings() {
    List<Ref<DecoItem>> items;
    // An id that the library doesn't know is dropped, so callers never meet a null item.
    for (int id : BuildingList())
        if (Ref<DecoItem> item = DecoWorld::ItemLib().Get(id)) items.push_back(item);
    return items;
}

void OldUserRewardModel::Build(DecoItem& item) {
    item.Buy();
    item.Node->ChangeItem(item.Id);
    AudioLogicManager::Instance().PlaySound("sfx_room_item_confirm");
}

bool OldUserRewardModel::IsUnlock() const { return CommonUtils::IsLevelBehind(UnlockLevel()); }

bool OldUserRewardModel::IsRewardUnlock() const { return CommonUtils::IsLevelBehind(RewardUnlockLevel()); }

// A building unlocked in advance is already promised to the player, so it doesn't keep the offer
// alive.
int OldUserRewardModel::CanClaimNum() const {
    return std::ranges::count_if(Buildings(),
                                 [](Ref<DecoItem> item) { return !item->IsOwned() && !item->IsAdvanceUnlock(); });
}

bool OldUserRewardModel::CanClaim() const {
    return IsUnlock() && CanClaimNum() > 0 && !BeginnerSignInModel::Instance().IsOpen();
}

bool OldUserRewardModel::TryAutoOpen() {
    if (!IsOpen()) return false;
    UIWelfareController::Open();
    return true;
}

// IsOpen is not tested here, so ask it before calling. Buildings unlocked in advance but not yet
// owned are built as well, though CanClaimNum leaves them out.
void OldUserRewardModel::Claim() {
    DecoManager::Current()->CurrentWorld->FocusOnModelRewardItems(BuildingList(), DecoWorld::CAMERA_ACTIVITY_PREVIEW);
    for (Ref<DecoItem> item : Buildings())
        if (!item->IsOwned()) Build(*item);
    ReportWelfareClaimed();
}

void OldUserRewardModel::OnPreview() {
    DecoManager::Current()->CurrentWorld->PreviewItemList(BuildingList(), DecoWorld::CAMERA_ACTIVITY_PREVIEW);
}

}  // namespace home
