/*
 * Keeps a player's boosts in the saved StorageCook: how many there are, how many came from
 * purchases for money, and how often each was bought for gems. CountUp makes the changes to all
 * three maps, whose keys are the ids as text. BuyBoost pays, counts the purchase and hands the
 * goods to AddBoost, while UseBoost takes from the stock. Listeners and analytics are told after
 * the stock has changed.
 */
#include "game/analytics/bi_util.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/resource_events.h"
#include "game/core/events/store_events.h"
#include "game/core/utils/math_util.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_controller.h"

namespace store {

static void CountUp(SavedMap<Text, int>& counts, int boostId, int count) {
    // A sum beyond the range of int stays at its limit instead of turning negative. A negative
    // count takes away: 5 and -2 leave 3.
    counts.Set(ToText(boostId), MathUtil::SaturatedSum(counts.Get(ToText(boostId)), count));
}

static bool IsBoostId(int boostId) {
    // Ids run from 1 to the number of rows: with 6 rows, 0 and 7 fail. The rows themselves aren't
    // searched, so callers still test for a null row.
    return boostId >= 1 && boostId <= GameConfigManager::Instance().BoostConfigs.size();
}

static void OnBoostChanged(bool disEvent) {
    // disEvent silences this event alone; the others are sent regardless.
    if (disEvent) EventDispatcher::Instance().DispatchEvent(RefreshBoostStoreEvent());
}

int StoreUIModel::BoostCount(int boostId) const { return GetStorage<StorageCook>().BoostsData.Get(ToText(boostId)); }

void StoreUIModel::AddBoost(int boostId, int count, const ItemChangeReasonArgs& args, bool disEvent) {
    if (count < 1 || !IsBoostId(boostId)) return;
    StorageCook& cook = GetStorage<StorageCook>();
    CountUp(cook.BoostsData, boostId, count);
    // Using a boost doesn't lower this count, so it holds all that ever came this way.
    if (args.reason == ItemChangeReason::Iap) CountUp(cook.BoostsFromIAPData, boostId, count);
    analytics::BiUtil::SendItemChangeEvent(Item::Boost, count, BoostCount(boostId), args);
    OnBoostChanged(disEvent);
}

bool StoreUIModel::UseBoost(int boostId, int useCount, const ItemChangeReasonArgs& args, bool disEvent) {
    // The whole stock may be used, but never more, so the count can't fall below zero.
    if (useCount < 1 || BoostCount(boostId) < useCount) return false;
    CountUp(GetStorage<StorageCook>().BoostsData, boostId, -useCount);
    OnBoostChanged(disEvent);
    EventDispatcher::Instance().DispatchEvent(UseItemEvent(boostId));
    analytics::BiUtil::SendItemChangeEvent(Item::Boost, -useCount, BoostCount(boostId), args);
    return true;
}

bool StoreUIModel::BuyBoost(int boostId, bool disEvent, const IAPBIPara& iAPBIPara) {
    // Tested before paying: AddBoost drops an unknown id without a word, and the gems would be
    // gone.
    const BoostConfig* row = IsBoostId(boostId) ? GetBoostConfig(boostId) : nullptr;
    if (!row) return false;
    if (!UserDataMoudule::CanAford(ResourceId::Gem, row->CostDiamond)) {
        DebugUtil::Log("Diamond is not enough !");
        StoreUIController::Open(iAPBIPara, {{"level", OpenStoreSource::Level}}, ItemEffectType::Diamond);
        return false;
    }
    UserDataMoudule::CostRes(ResourceId::Gem, row->CostDiamond, {ItemChangeReason::BuyBoost, ToText(boostId)}, true);
    // Counts purchases, not pieces: with a BuyCount of 3 this rises by 1 and the stock by 3.
    AddBoostBuyCount(boostId, 1);
    AddBoost(boostId, row->BuyCount, {ItemChangeReason::BuyBoost}, disEvent);
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::Gem, ResHostUI::None));
    return true;
}

int StoreUIModel::BoostBuyCount(int boostId) const {
    return GetStorage<StorageCook>().BoostsBuyData.Get(ToText(boostId));
}

bool StoreUIModel::AddBoostBuyCount(int boostId, int addCount) {
    if (addCount < 1 || !IsBoostId(boostId)) return false;
    CountUp(GetStorage<StorageCook>().BoostsBuyData, boostId, addCount);
    return true;
}

const BoostConfig* StoreUIModel::GetBoostConfig(int boostId) {
    return FindRow(GameConfigManager::Instance().BoostConfigs, &BoostConfig::Id, boostId);
}

bool StoreUIModel::IsBoostUnlocked(int boostId) const {
    const BoostConfig* row = IsBoostId(boostId) ? GetBoostConfig(boostId) : nullptr;
    return row && row->IsUnlock();
}

bool StoreUIModel::IsBoostFreeBuy(int boostId) const {
    // An unlocked boost has a row, so the pointer needs no test after the first condition. One
    // counted purchase ends the offer.
    return IsBoostUnlocked(boostId) && GetBoostConfig(boostId)->IsFreeinTutorial && BoostBuyCount(boostId) == 0;
}

}  // namespace store
