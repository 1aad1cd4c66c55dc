/*
 * Keeps a bank's progress in its saved record: the present piggy, the gems of each piggy, and how
 * many were broken. Wins come in through AddDiamond until the piggy is full; RereshPiggy then
 * breaks it and moves the record to the next one. The free piggy leads to the entry of the
 * player's spending group, which also sets the limit, and each paid break counts towards that
 * limit until the bank closes. Most methods work on the present piggy, so changing PiggyId changes
 * what they all answer.
 */
#include "game/events/piggy_bank/piggy_bank_model.h"

#include "game/config/events/event_config.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/events/piggy_bank/piggy_bank_reports.h"
#include "game/framework/rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::piggy_bank {

PiggyBank* PiggyBank::Opened() {
    // The order does no harm to the second bank, since the first counts as closed while the second
    // is open.
    if (PiggyBankActivityModel::Instance().IsActivityOpened()) return &PiggyBankActivityModel::Instance();
    return PiggyBank2ActivityModel::Instance().IsActivityOpened() ? &PiggyBank2ActivityModel::Instance() : nullptr;
}

bool PiggyBank::IsActivityOpened() {
    if (!ActivityEntity::IsActivityOpened() || !MeetsConditions(FirstRowOf(Configs.GetAllPiggyBankActivityConfigs())))
        return false;
    const StorageCookPiggyBankActivity& record = GetStorageActivityData();
    // A MaxDeep of 0 means that the free piggy is still whole, so there is no limit yet. Later the
    // bank closes when Deep reaches it.
    return record.MaxDeep == 0 || record.Deep < record.MaxDeep;
}

Text PiggyBank::GetResFolder() const {
    return Format("Prefabs/UI/Activities/PiggyBank{0}{1}", IsSecondVariant ? "2" : "", SubActivityType);
}

StorageCookPiggyBankActivity& PiggyBank::GetStorageActivityData() {
    // A new record starts at the free piggy. Without one in the config, PiggyId keeps its default.
    return RecordIn(GetStorage<StorageActivity>().ActivityPiggyBank, [this](StorageCookPiggyBankActivity& made) {
        if (const PiggyBankActivityConfig* free = Configs.GetFreePiggyBankActivityConfig())
            made.PiggyId = free->PiggyId;
    });
}

void PiggyBank::Reset() { GetStorage<StorageActivity>().ActivityPiggyBank.Remove(StorageKey()); }

// --- the present piggy -----------------------------------------------------------------------------------------------

const PiggyBankActivityConfig* PiggyBank::GetPiggyBankActivityConfig() {
    return Configs.GetPiggyBankActivityConfig(GetStorageActivityData().PiggyId);
}

// Made at the first call for each piggy. The reference belongs to the piggy that is present now,
// so take it before PiggyId changes.
StorageCookPiggyBankData& PiggyBank::GetPiggyBankData() {
    StorageCookPiggyBankActivity& record = GetStorageActivityData();
    StorageCookPiggyBankData& data = record.AllPiggyBankData.GetOrAdd(record.PiggyId);
    data.PiggyId = *record.PiggyId;
    return data;
}

int PiggyBank::GetCurrentPiggyReward() { return GetPiggyBankActivityConfig() ? *GetPiggyBankData().Diamond : 0; }

int PiggyBank::GetDropPiggyReward() {
    const PiggyBankActivityConfig* piggy = GetPiggyBankActivityConfig();
    return piggy ? piggy->DropDiamond : 0;
}

int PiggyBank::GetNeedDiamond() {
    const PiggyBankActivityConfig* piggy = GetPiggyBankActivityConfig();
    // Cut at 0 because the last drop may overshoot: 105 gems of 100 need 0, not -5.
    return piggy ? std::max(0, piggy->RewardUp - GetCurrentPiggyReward()) : 0;
}

PiggyBankState PiggyBank::GetPiggyBankState() {
    int deep = GetPiggyBankLevelState();
    if (deep == 0) return PiggyBankState::Normal;
    // After one break both variants are Better. After two the first is still Better and the second
    // already Best.
    return deep <= (IsSecondVariant ? 1 : 2) ? PiggyBankState::Better : PiggyBankState::Best;
}

// --- filling ---------------------------------------------------------------------------------------------------------

void PiggyBank::AddDiamond() {
    // A need of 0 means a full piggy or none at all, so below this line there is a piggy with
    // room.
    if (!IsActivityOpened() || GetNeedDiamond() == 0) return;
    // The whole drop goes in, so 95 and 10 make 105 of 100. A break still pays RewardUp.
    GetPiggyBankData().Diamond = GetCurrentPiggyReward() + GetDropPiggyReward();
    // A full piggy was turned away above, so this is the win that filled it, and FullCount rises
    // once for each filling.
    if (IsFull()) {
        GetStorageActivityData().FullCount = GetStorageActivityData().FullCount + 1;
        ReportFull(*this);
    }
    ReportDrop(*this);
}

bool PiggyBank::TryShowPiggyPopWhenFull() {
    if (!IsActivityOpened() || !IsFull()) return false;
    StorageCookPiggyBankData& data = GetPiggyBankData();
    if (data.IsAutoPopWhenFull || data.IsGetPiggy) return false;
    data.IsAutoPopWhenFull = true;
    return true;
}

// --- breaking --------------------------------------------------------------------------------------------------------

void PiggyBank::RereshPiggy() {
    // IsFull also proves that the config has the present piggy, which is dereferenced below.
    if (!IsFull()) return;
    GetStorageActivityData().RewardCount = GetStorageActivityData().RewardCount + 1;
    // Reported before the break, while the record still names the piggy that is being broken.
    ReportBroken(*this);
    const PiggyBankActivityConfig& piggy = *GetPiggyBankActivityConfig();
    if (piggy.IsFreePiggy() ? BreakFree(piggy) : BreakPaid(piggy))
        EventDispatcher::Instance().DispatchEvent(EventEnum::ClaimPiggyBankReward);
}

const PiggyBankActivityConfig* PiggyBank::EntryOfPlayersGroup() {
    const UserGroupConfig* group = Configs.GetUserGroupConfig(GetStorageActivityData().UserGroup);
    if (!group) return nullptr;
    DebugUtil::Log("GetUserGroupConfig id = {0}", group->Id);
    // Once stored, the group is found by its id at later calls and no longer by spending.
    GetStorageActivityData().UserGroup = group->Id;
    return Configs.GetPiggyBankActivityConfig(group->PiggyId);
}

bool PiggyBank::BreakFree(const PiggyBankActivityConfig& piggy) {
    const PiggyBankActivityConfig* entry = EntryOfPlayersGroup();
    if (!entry) return false;
    StorageCookPiggyBankActivity& record = GetStorageActivityData();
    // Marks the free piggy, so it must come before PiggyId moves to the entry.
    GetPiggyBankData().IsGetPiggy = true;
    record.PiggyId = entry->PiggyId;
    // The free break counts as 1, hence the extra one. An entry with a Deep of 3 gives a limit of
    // 4: Deep starts at 1, and three paid breaks bring it to 4 and close the bank.
    if (record.MaxDeep == 0) record.MaxDeep = entry->Deep + 1;
    record.Deep = 1;
    CommonUtils::AddReward(ResourceId::Gem, piggy.RewardUp, {ItemChangeReason::PiggyGet, ToText(piggy.PiggyId)}, false);
    StorageManager::Instance().SaveToLocal();
    return true;
}

// Pays no gems itself; GrantPiggy returns them with the sale.
bool PiggyBank::BreakPaid(const PiggyBankActivityConfig& piggy) {
    StorageCookPiggyBankActivity& record = GetStorageActivityData();
    if (record.Deep >= record.MaxDeep) return false;
    record.Deep = record.Deep + 1;
    StorageCookPiggyBankData& data = GetPiggyBankData();
    data.IsGetPiggy = true;
    // At the limit the record stays on the broken piggy, as the bank is closed now.
    if (record.Deep == record.MaxDeep) return true;
    // The last piggy follows itself and so keeps the same data, which has to be emptied for it to
    // fill and pop up again.
    if (piggy.IsLastPiggy()) {
        data.IsGetPiggy = false;
        data.IsAutoPopWhenFull = false;
        data.Diamond = 0;
    }
    record.PiggyId = piggy.NextPiggyId;
    return true;
}

}  // namespace events::piggy_bank
