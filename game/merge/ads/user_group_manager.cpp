/*
 * Sorts the player into two ad groups kept in the saved AdData, and paces offers by cooldown and
 * daily limit. Init fills in the group, enters the lowest sub group and then listens: a first
 * purchase moves the sub group, a new config may replace the group. Sub group changes here pass
 * through SetSubUserGroup, which refuses any step down. The offer checks find a config row by id,
 * then share one saved record for each PlaceId.
 */
#include "game/merge/ads/user_group_manager.h"

#include "game/config/hub/ad_config_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/merge/ads/ad_config_handle.h"
#include "game/merge/common/common_utils.h"
#include "game/merge/common/merge_events.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace merge {

constexpr int UsualUserGroup = 100;

int KD4::UserGroupManager::UserGroup() {
    const auto& loaded = AdConfigManager::Instance().MetaData;
    return loaded && loaded->GroupId != 0 ? loaded->GroupId : UsualUserGroup;
}

int KD4::UserGroupManager::SubUserGroup() {
    int saved = MergeHome().AdData.SubUserGroup;
    // Reading saves nothing: 101 is merely reported until a sub group has been set.
    return saved != 0 ? saved : int(CommercialUserType::JustEntered);
}

int64_t KD4::UserGroupManager::TimeAfterInstall() {
    int64_t installed = int64_t(*GetStorage<StorageCommon>().InstalledAt);
    return ::CommonUtils::GetTimeStamp() - (installed != 0 ? installed : *MergeHome().LocalFirstRunTimeStamp);
}

void KD4::UserGroupManager::Init() {
    if (MergeHome().AdData.UserGroup == 0) MergeHome().AdData.UserGroup = UserGroup();
    SetSubUserGroup(CommercialUserType::JustEntered);
    // A second Init may repeat the lines above without harm, but would register the listeners
    // twice.
    if (std::exchange(isAddEvent, true)) return;
    Bus().AddEventListener(EventEnum::OnIAPItemPaid, this, &UserGroupManager::OnIAPItemPaid);
    Bus().AddEventListener(EventEnum::OnConfigHubUpdated, this, &UserGroupManager::OnConfigHubUpdated);
}

void KD4::UserGroupManager::SetSubUserGroup(CommercialUserType type) {
    SavedNow<int>& saved = MergeHome().AdData.SubUserGroup;
    // From 201 a player can still go to 301, but nobody leaves 401, the highest.
    if (saved >= int(type) || !AdConfigHandle::GetCommon(int(type))) return;
    DebugUtil::Log("Set New SubUserGroup {0} for Old type {1} userServerGroup{2}", NameOf(type), *saved, "False");
    saved = int(type);
}

void KD4::UserGroupManager::UpdateSubUserGroup() {
    if (TimeAfterInstall() >= 4 * DayMs && GetStorage<StorageCommon>().RevenueUSDCents == 0u)
        SetSubUserGroup(CommercialUserType::NotPaidWithin96hours);
}

void KD4::UserGroupManager::OnIAPItemPaid() {
    // Later purchases change nothing. The count must already include this purchase when the event
    // arrives.
    if (GetStorage<StorageCommon>().RevenueCount != 1u) return;
    using enum CommercialUserType;
    constexpr CommercialUserType byDay[] = {FirstPayWithin24hours, FirstPayBetween24To48Hours,
                                            FirstPayBetween48To72Hours, FirstPayBetween72To96Hours,
                                            FirstPayOver96Hours};
    // The minus one keeps exactly 24 hours in the first slot. 30 hours give slot 1; 200 hours
    // would give 8 and are clamped to 4.
    SetSubUserGroup(byDay[std::clamp<int64_t>((TimeAfterInstall() - 1) / DayMs, 0, std::size(byDay) - 1)]);
}

void KD4::UserGroupManager::OnConfigHubUpdated() {
    SavedNow<int>& saved = MergeHome().AdData.UserGroup;
    // A config that isn't remote can fill an empty group but not replace a saved one.
    if (saved == 0 || AdConfigManager::Instance().IsRemote) saved = UserGroup();
}

// --- offers ----------------------------------------------------------------------------------------------------------

static SavedMap<Text, StorageConsumeExtendRecord>& OfferRecords() {
    return MergeHome().ConsumeExtendData.ConsumeRecords;
}

bool ConsumeExtendManager::IsFailedByCDOK(int id) {
    std::optional<Ad::ConsumeExtend> row = AdConfigHandle::GetConsumeExtendID(id);
    const StorageConsumeExtendRecord* record = row ? OfferRecords().Find(row->PlaceId) : nullptr;
    // Through abs, a clock set back by more than the interval doesn't block the offer until time
    // catches up.
    return record && std::abs(KD4::CommonUtils::GetTimeStamp() - record->LastPlayTime) < row->ShowInterval * SecondMs;
}

bool ConsumeExtendManager::IsFailedWithinLimit(int id) {
    std::optional<Ad::ConsumeExtend> row = AdConfigHandle::GetConsumeExtendID(id);
    if (!row) return false;
    StorageConsumeExtendRecord& record = OfferRecords().GetOrAdd(row->PlaceId);
    // Asking is what starts the new day's count, so it has to happen before ADConsumeRecord moves
    // LastPlayTime to today.
    if (KD4::CommonUtils::IsBeforeToday(record.LastPlayTime)) record.PlayCount = 0;
    return record.PlayCount >= row->LimitPerDay;
}

void ConsumeExtendManager::ADConsumeRecord(int id) {
    if (std::optional<Ad::ConsumeExtend> row = AdConfigHandle::GetConsumeExtendID(id)) ADConsumeRecord(row->PlaceId);
}

void ConsumeExtendManager::ADConsumeRecord(const Text& placement) {
    StorageConsumeExtendRecord& record = OfferRecords().GetOrAdd(placement);
    record.LastPlayTime = KD4::CommonUtils::GetTimeStamp();
    ++record.PlayCount;
}

}  // namespace merge
