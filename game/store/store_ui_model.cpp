/*
 * Keeps the player's boosts in the cooking save, answers prices and reports which products are
 * shown. Boost counts lie in maps keyed by the id as text, and both adding and using go through
 * CountUp. The save changes first and events and reports follow, so a listener that asks for the
 * count gets the new one.
 */
#include "game/store/store_ui_model.h"

#include "game/analytics/bi_util.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/core/events/resource_events.h"
#include "game/core/events/store_events.h"
#include "game/core/utils/math_util.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/ui/common_windows.h"

namespace store {

// A negative count takes away: 3 and -2 leave 1. The sum stops at the limits of int instead of
// wrapping round.
static void CountUp(SavedMap<Text, int>& counts, int boostId, int count) {
    counts.Set(ToText(boostId), MathUtil::SaturatedSum(counts.Get(ToText(boostId)), count));
}

int StoreUIModel::BoostCount(int boostId) const { return GetStorage<StorageCook>().BoostsData.Get(ToText(boostId)); }

void StoreUIModel::AddBoost(int boostId, int count, const ItemChangeReasonArgs& args, bool disEvent) {
    // The table's size serves as the highest id: with 12 boosts, 12 passes and 13 doesn't.
    if (count < 1 || boostId < 1 || boostId > GameConfigManager::Instance().BoostConfigs.size()) return;
    StorageCook& cook = GetStorage<StorageCook>();
    CountUp(cook.BoostsData, boostId, count);
    // A separate tally of boosts bought for money, which UseBoost doesn't lower.
    if (args.reason == ItemChangeReason::Iap) CountUp(cook.BoostsFromIAPData, boostId, count);
    analytics::BiUtil::SendItemChangeEvent(Item::Boost, count, BoostCount(boostId), args);
    if (disEvent) EventDispatcher::Instance().DispatchEvent(RefreshBoostStoreEvent());
}

void StoreUIModel::AddBoostBuyCount(int boostId, int addCount) {
    CountUp(GetStorage<StorageCook>().BoostsBuyData, boostId, addCount);
}

bool StoreUIModel::UseBoost(int boostId, int useCount, const ItemChangeReasonArgs& args, bool disEvent) {
    // CountUp has no floor at zero, so this check is what keeps the count from going negative.
    if (useCount < 1 || BoostCount(boostId) < useCount) return false;
    CountUp(GetStorage<StorageCook>().BoostsData, boostId, -useCount);
    if (disEvent) EventDispatcher::Instance().DispatchEvent(RefreshBoostStoreEvent());
    // Sent whatever `disEvent` says; that silences only the refresh of the shop.
    EventDispatcher::Instance().DispatchEvent(UseItemEvent(boostId));
    analytics::BiUtil::SendItemChangeEvent(Item::Boost, -useCount, BoostCount(boostId), args);
    return true;
}

Text StoreUIModel::GetPrice(int shopId) const {
    if (Text told = GetProductPrice(shopId); !told.IsEmpty()) return told;
    const TableShop* row = GameConfigManager::Instance().GetShopConfig(shopId);
    // The dollar sign is fixed, whatever the player's own currency.
    return row ? Format("${0}", row->price) : "";
}

void StoreUIModel::Purchase(int, const IAPBIPara&) { CommonUtils::ShowCommonTip("&key.UI_store_closed"); }

void StoreUIModel::SendMonetizationDisplayBI(MonetizationIAPEventPlacement placement, const TableShop& shopConfig) {
    BiUtil::SendIAPEvent(MonetizationIAPEventType::MonetizationEventIapPurchaseDisplay, placement, {}, {}, 0,
                         shopConfig.product_id);
}

}  // namespace store
